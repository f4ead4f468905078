namespace Lanternhold;

/// <summary>
/// Whoever hides what matters by night thins out. As long as something lies there for the hero, the crowd is a shadow of itself, soldiers, helpers and guests alike: he, the mark and the boss are seen at a glance, and so is who strikes him.
/// Between marks only those are faint who stand around him in a heap, but for the one whom he strikes, and giants beside him.
/// So is the keep, for a boss, the hero and whoever takes its light behind it, and each other building for a golden place; and he himself, if he is a giant, for a boss and a mark.
/// </summary>
public sealed class GiantGlass : BattleListener
{
    /// <summary>World units from his feet to the tip of his hat, which is half of some.</summary>
    const float giant = 2.6f;

    /// <summary>Whoever has grown so much hides the hero's neighbours, and with them where he is.</summary>
    const float large = 1.2f;

    /// <summary>How much is seen then of the crowd, of those in a heap around the hero, of a building, and of a giant, who is still to be known.</summary>
    const float shadow = .35f, crowd = .5f, throughWalls = .55f, known = .6f;

    /// <summary>How quickly somebody goes, at once, and comes back.</summary>
    const float goes = 16, comes = 5;

    /// <summary>Frames from one look to the next: in a crowd it costs something, and nobody sees the difference.</summary>
    const int look = 2;

    /// <summary>So many guests and soldiers around the hero are a heap, in which one looks for him; and how much is seen of a boss before him, and of him before a boss or, as a giant, over a mark: with less of either, the two become one.</summary>
    const int heap = 4;
    const float nearly = .85f;
    bool isHeap;

    /// <summary>So far beside a boss, and below his feet or above them, a giant hero hides him; and beside the hero, in whose crowd one looks for him.</summary>
    static readonly Vector2 hides = new(2.2f, 4), crowds = new(1.3f, 2);

    /// <summary>So wide is a boss beside his middle: whose hat is above his feet there hides something of him, but for its tip.</summary>
    const float broad = 1.6f, tip = .5f;

    /// <summary>For so many seconds more he counts as hidden, or he would flicker in a crowd.</summary>
    const float stays = .8f;
    static double hidden = double.MinValue;

    static GiantGlass() => Host.AtEnd(static () =>
    {
        hidden = double.MinValue;
        Helpers.Clear();
    });

    /// <summary>Who else runs about on the hero's side.</summary>
    public static List<UnitBattleInterface> Helpers { get; } = [];

    /// <summary>He stands in a heap, or behind a boss, or did so only just now.</summary>
    public static bool IsHeroHidden => BattleManager.IsNight && !BattleManager.IsDie(BattleManager.mainHero) && Time.Now < hidden + stays;

    /// <summary>Something is asked of the hero, or he sees what has struck him.</summary>
    bool isMarked;

    /// <summary>Somebody is not yet whole again.</summary>
    bool isAnyThin;

    /// <summary>Whom the hero strikes: to find that out takes a look at all around him.</summary>
    UnitBattleInterface? struck;

    /// <summary>Where a boss has just fallen: the end of him is to be seen as well.</summary>
    Vector2? lies;

    public override void OnCreate() => Hear(EventName.GamePlay.EnemyBeforeDie, enemy => { if (BattleManager.IsBoss(enemy)) lies = enemy.UnitTransform.Position; });

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        if (!BattleManager.IsNight) lies = null;
        if (!BattleManager.IsNight && !isAnyThin || BattleManager.mainHero is not { } hero) return;
        // a guest's own gust is small, and no reason to hide the others
        (isMarked, isAnyThin, var wasThin) = (BattleManager.IsNight && HeroGround.IsRead && (BossMark.Shown.Count > 0 || BattleManager.bossList.Count > 0), false, isAnyThin);
        var around = 0;
        foreach (var guest in BattleManager.enemyList) if (IsBeside(guest.UnitTransform.Position, hero)) around++;
        foreach (var troop in BattleManager.allyList) if (IsBeside(troop.UnitTransform.Position, hero)) around++;
        isHeap = around >= heap;
        LookAtHero(hero);
        foreach (var troop in BattleManager.allyList) LookAt(troop, hero);
        foreach (var helper in Helpers) LookAt(helper, hero);
        if (BattleManager.mainBuilding is { } keep && keep.UnitTransform.GetBelow<Animator>() is { } walls) Thin(walls, BattleManager.IsNight && IsBefore(keep, walls, hero) ? throughWalls : 1);
        if (!isMarked && !wasThin && BattleManager.bossList.Count == 0 && !isHeap) return;
        LookThroughHouses();
        struck = hero.GetTargetToAttack();
        foreach (var guest in BattleManager.enemyList) if (guest.Unit.Get<Animator>() is { } figure) Thin(figure, OfGuest(guest, figure, hero));
    }

    /// <summary>He is drawn before all: only a giant hides anybody, and his hat may be as tall as a boss.</summary>
    void LookAtHero(UnitBattleInterface hero)
    {
        if (hero.Unit.Get<Animator>() is not { } figure) return;
        var (place, size, isGiant) = (figure.Stand, hero.GetStat(RPGStatType.ScaleUnit), figure.Top >= giant);
        Thin(figure, !BattleManager.IsNight ? 1 : (IsBeforeBoss(figure), isGiant && (Hides(place) || IsOnMark(place, size))) switch { (true, true) => known, (false, false) => 1, _ => nearly });
        if (isHeap || figure.Clear < 1 || BattleManager.bossList.Exists(static boss => boss.Unit.Get<Animator>() is { } figure && IsBefore(figure, BossTrick.HeroPlace))) hidden = Time.Now;
    }

    /// <summary>Who was sent somewhere is looked for there.</summary>
    void LookAt(UnitBattleInterface troop, UnitBattleInterface hero)
    {
        if (troop.Unit.Get<Animator>() is not { } figure) return;
        Thin(figure, !BattleManager.IsNight || HeroLure.IsSent(troop) ? 1
            : isMarked ? shadow
            : !IsBeside(figure.Stand, hero) ? 1
            : isHeap && BattleManager.bossList.Count > 0 ? crowd
            : troop.GetStat(RPGStatType.ScaleUnit) > large ? known : 1);
    }

    float OfGuest(EnemyDataContainer guest, Animator figure, UnitBattleInterface hero)
    {
        if (BattleManager.IsBoss(guest)) return IsBeforeGold(figure) ? known : IsBefore(figure, hero.UnitTransform.Position) ? nearly : 1;
        if (guest == BossMark.By || guest.IsWanted || figure.IsShining) return 1;
        if (BossTrace.IsSeen) return shadow;
        var isFaint = isHeap && IsBeside(figure.Stand, hero) ? guest != struck : isMarked && guest.GetTargetToAttack() != hero;
        return !isFaint ? 1 : isMarked ? shadow : crowd;
    }

    /// <summary>Bosses are drawn before them. Where none is wanted behind them any more, all that were thin become whole again.</summary>
    void LookThroughHouses()
    {
        if (!isMarked && !isAnyHouseThin) return;
        isAnyHouseThin = false;
        foreach (var house in BattleManager.buildings)
        {
            if (house == BattleManager.mainBuilding || house.UnitTransform.GetBelow<Animator>() is not { } front) continue;
            Thin(front, BattleManager.IsNight && IsBeforeGold(front) ? throughWalls : 1);
            isAnyHouseThin |= front.Clear < 1;
        }
    }
    bool isAnyHouseThin;

    /// <summary>Half the width of the keep, and how high its lantern stands over the roofs: whose feet are beside that is seen.</summary>
    const float hold = 1.6f, spire = 1;

    bool IsBefore(UnitBattleInterface keep, Animator walls, UnitBattleInterface hero)
    {
        if (IsBehind(walls, hero.UnitTransform.Position) || IsBeforeGold(walls)) return true;
        foreach (var boss in BattleManager.bossList) if (IsBehind(walls, boss.UnitTransform.Position)) return true;
        foreach (var guest in BattleManager.enemyList) if (IsBehind(walls, guest.UnitTransform.Position) && guest.GetTargetToAttack() == keep) return true;
        return false;
    }

    static bool IsBehind(Animator walls, Vector2 place) => place - walls.Stand is var way && MathF.Abs(way.X) < hold && way.Y > 0 && way.Y < walls.Top - spire;

    static bool IsBeside(Vector2 place, UnitBattleInterface hero) => Vector2.Abs(place - hero.UnitTransform.Position) is var apart && apart.X < crowds.X && apart.Y < crowds.Y;

    static bool IsBeforeBoss(Animator hero)
    {
        foreach (var boss in BattleManager.bossList) if (IsBefore(hero, boss.UnitTransform.Position, tip)) return true;
        return false;
    }

    /// <summary>It hides where the hero is wanted.</summary>
    static bool IsBeforeGold(Animator figure)
    {
        foreach (var mark in BossMark.Shown) if (mark.IsGoal && IsBefore(figure, mark.Place) && !mark.IsHidden) return true;
        return false;
    }

    /// <param name="less">So much of its top hides nothing.</param>
    static bool IsBefore(Animator figure, Vector2 place, float less = 0) => place - figure.Stand is var way && MathF.Abs(way.X) < broad && way.Y > 0 && way.Y < figure.Top - less;

    void Thin(Animator figure, float wanted)
    {
        figure.Clear = MathF.Abs(wanted - figure.Clear) < .02f ? wanted : float.Lerp(figure.Clear, wanted, Math.Min(1, (wanted < figure.Clear ? goes : comes) * look * Time.Delta));
        isAnyThin |= figure.Clear < 1;
    }

    /// <summary>So wide is a figure beside its middle, for each time its size.</summary>
    const float half = .3f;

    /// <summary>Of one that is calm in the middle only that has to be seen.</summary>
    static bool IsOnMark(Vector2 feet, float size)
    {
        foreach (var mark in BossMark.Shown)
            if (mark.Place.AwayFrom(feet, feet + size * Vector2.UnitY) < (mark.Safe > 0 ? mark.Safe : mark.Radius) + half * size || mark.Safe == 0 && mark.Covers(feet, half * size)) return true;
        return false;
    }

    bool Hides(Vector2 place)
    {
        if (lies is { } bed && Vector2.Distance(bed, place) < hides.Y) return true;
        foreach (var boss in BattleManager.bossList) if (Vector2.Abs(boss.UnitTransform.Position - place) is var apart && apart.X < hides.X && apart.Y < hides.Y) return true;
        return false;
    }
}
