namespace Lanternhold;

/// <summary>
/// Whoever hides what matters by night thins out: a soldier before a boss or on a mark, one beside the hero if he is a giant or a mark lies anywhere, and a giant hero. All others of the hold stay whole: who fights where is looked for as well.
/// So does the crowd as long as a mark lies there, and before a boss, but for who strikes the hero.
/// So does the keep, for a boss, the hero and whoever takes its light behind it, and each other building for a boss; all of them, and he himself, for a golden place behind them; and for the hero a boss who stands before him, and each guest in a heap around him, but for the one whom he strikes.
/// Where that one looks, what he is about to do and where the hero is has to be seen at a glance.
/// </summary>
public sealed class GiantGlass : BattleListener
{
    /// <summary>World units from his feet to the tip of his hat, which is half of some.</summary>
    const float giant = 2.6f;

    /// <summary>Whoever has grown so much hides the hero's neighbours, and with them where he is.</summary>
    const float large = 1.2f;

    /// <summary>How much is seen then of a guest, of the keep, and of a soldier or a giant hero before a boss, who are still to be known; and how quickly that changes.</summary>
    const float clear = .35f, throughWalls = .55f, known = .6f, hurry = 8;

    /// <summary>The same of a soldier on a mark, or beside the hero as long as one lies anywhere: where it ends matters more than who he is.</summary>
    const float marked = .42f;

    /// <summary>Frames from one look to the next: in a crowd it costs something, and nobody sees the difference.</summary>
    const int look = 2;

    /// <summary>How much is seen of a guest while a boss sends the hero somewhere: a hundred of them would hide where.</summary>
    const float crowd = .5f;

    /// <summary>So many guests and soldiers around the hero are a heap, in which one looks for him; and how much is seen of a boss before him, and of him before a boss or, as a giant, over a mark: with less of either, the two become one.</summary>
    const int heap = 4;
    const float nearly = .85f;
    bool isHeap;

    /// <summary>So far beside a boss, and below his feet or above them, a giant hides him; and beside the hero, in whose crowd one looks for him.</summary>
    static readonly Vector2 hides = new(2.2f, 4), crowds = new(1.3f, 2);

    /// <summary>So wide is a boss beside his middle: whose hat is above his feet there hides something of him. A soldier also hides what lies so far below them, and the hero nothing with the tip of his.</summary>
    const float broad = 1.6f, feet = .5f, tip = .5f;

    /// <summary>Around the feet of a hero who is hidden in a fight with a boss, and over all who hide him, unless a mark lies there already; for so many seconds more, or it would flicker in a crowd.</summary>
    const float circle = .75f, thick = .09f, stays = .8f;
    RangeView? ring;
    static double hidden = double.MinValue;

    static GiantGlass() => Host.AtEnd(static () => hidden = double.MinValue);

    /// <summary>He stands in a heap, or behind a boss, or did so only just now.</summary>
    public static bool IsHeroHidden => BattleManager.IsNight && !BattleManager.IsDie(BattleManager.mainHero) && Time.Now < hidden + stays;

    /// <summary>Something is asked of the hero, or he sees what has struck him.</summary>
    bool isMarked;

    /// <summary>Somebody is not yet whole again.</summary>
    bool isAnyThin;

    /// <summary>Where they are, and how much nearer they are drawn than they stand: only who stands farther in front hides anything of them.</summary>
    readonly List<(Vector2 Place, float Nearer)> bosses = [];

    /// <summary>Whom the hero strikes: to find that out takes a look at all around him.</summary>
    UnitBattleInterface? struck;

    /// <summary>Where one has just fallen: the end of him is to be seen as well.</summary>
    Vector2? lies;

    public override void OnCreate() => Hear(EventName.GamePlay.EnemyBeforeDie, enemy => { if (BattleManager.IsBoss(enemy)) lies = enemy.UnitTransform.Position; });

    public override void OnFrame()
    {
        if (Time.Frame % look != 0) return;
        if (!BattleManager.IsNight)
        {
            lies = null;
            ring?.Enabled = false;
        }
        if (!BattleManager.IsNight && !isAnyThin || BattleManager.mainHero is not { } hero) return;
        (isMarked, isAnyThin, var wasThin) = (BossMark.Shown.Count > 0 || BossTrace.IsSeen, false, isAnyThin);
        bosses.Clear();
        foreach (var boss in BattleManager.bossList) bosses.Add((boss.UnitTransform.Position, boss.Unit.Get<Animator>()?.nearer ?? 0));
        var around = 0;
        foreach (var guest in BattleManager.enemyList) if (IsBeside(guest.UnitTransform.Position, hero)) around++;
        foreach (var troop in BattleManager.allyList) if (IsBeside(troop.UnitTransform.Position, hero)) around++;
        isHeap = around >= heap;
        Look(hero, hero);
        Encircle(hero);
        foreach (var troop in BattleManager.allyList) Look(troop, hero);
        if (BattleManager.mainBuilding is { } keep && keep.UnitTransform.GetBelow<Animator>() is { } walls) Thin(walls, BattleManager.IsNight && IsBefore(keep, walls, hero) ? throughWalls : 1);
        if (!isMarked && !wasThin && bosses.Count == 0 && !isHeap) return;
        LookThroughHouses();
        struck = hero.GetTargetToAttack();
        foreach (var guest in BattleManager.enemyList)
            if (guest.Unit.Get<Animator>() is { } figure) Thin(figure, BattleManager.IsBoss(guest) ? IsBeforeGold(figure) ? known : IsBefore(figure, hero.UnitTransform.Position) ? nearly : 1 : BossTrace.IsSeen ? figure.IsShining ? 1 : clear : IsFaint(guest, figure, hero) ? crowd : 1);
    }

    void Encircle(UnitBattleInterface hero)
    {
        if (isHeap || hero.Unit.Get<Animator>() is { Clear: < 1 }
            || BattleManager.bossList.Exists(static boss => boss.Unit.Get<Animator>() is { } figure && IsBefore(figure, BossTrick.HeroPlace))) hidden = Time.Now;
        var isSeen = bosses.Count > 0 && IsHeroHidden && !IsMarked(hero.UnitTransform.Position);
        if (isSeen && ring == null)
        {
            ring = new SceneObject("hero ring", hero.UnitTransform) { LocalPosition = Vector2.Zero }.Add<RangeView>();
            (ring.radius, ring.rim, ring.filled, ring.layer) = (circle, thick, 0, View.Over);
        }
        ring?.Enabled = isSeen;
    }

    static bool IsMarked(Vector2 feet)
    {
        foreach (var mark in BossMark.Shown) if (Vector2.Distance(mark.Place, feet) < circle) return true;
        return false;
    }

    /// <summary>Only a boss is seen through them: without one, all that were thin become whole again.</summary>
    void LookThroughHouses()
    {
        if (bosses.Count == 0 && !isAnyHouseThin) return;
        isAnyHouseThin = false;
        foreach (var house in BattleManager.buildings)
        {
            if (house == BattleManager.mainBuilding || house.UnitTransform.GetBelow<Animator>() is not { } front) continue;
            Thin(front, BattleManager.IsNight && (IsBeforeBoss(front) || IsBeforeGold(front)) ? throughWalls : 1);
            isAnyHouseThin |= front.Clear < 1;
        }
    }
    bool isAnyHouseThin;

    bool IsFaint(EnemyDataContainer guest, Animator figure, UnitBattleInterface hero) =>
        guest != BossMark.By && !guest.IsWanted && (isHeap && IsBeside(figure.Stand, hero) ? guest != struck
            : (isMarked || IsBeforeBoss(figure)) && !figure.IsShining && guest.GetTargetToAttack() != hero);

    void Look(UnitBattleInterface one, UnitBattleInterface hero)
    {
        if (one.Unit.Get<Animator>() is not { } figure) return;
        var (place, size, isGiant) = (figure.Stand, one.GetStat(RPGStatType.ScaleUnit), figure.Top >= giant);
        var wanted = !BattleManager.IsNight || HeroLure.IsSent(one) ? 1
            : one != hero ? isMarked && IsBeside(place, hero) || IsOnMark(place, size) ? marked : isGiant && Hides(place) || size > large && IsBeside(place, hero) || IsBeforeBoss(figure, feet) ? known : 1
            // his hat may be as tall as a boss
            : (IsBeforeBoss(figure, -tip), isGiant && (Hides(place) || IsOnMark(place, size))) switch { (true, true) => known, (false, false) => 1, _ => nearly };
        Thin(figure, wanted);
    }

    /// <summary>Half the width of the keep, and how high its lantern stands over the roofs: whose feet are beside that is seen.</summary>
    const float hold = 1.6f, spire = 1;

    bool IsBefore(UnitBattleInterface keep, Animator walls, UnitBattleInterface hero)
    {
        if (IsBehind(walls, hero.UnitTransform.Position) || IsBeforeGold(walls)) return true;
        foreach (var (boss, _) in bosses) if (IsBehind(walls, boss)) return true;
        foreach (var guest in BattleManager.enemyList) if (IsBehind(walls, guest.UnitTransform.Position) && guest.GetTargetToAttack() == keep) return true;
        return false;
    }

    static bool IsBehind(Animator walls, Vector2 place) => place - walls.Stand is var way && MathF.Abs(way.X) < hold && way.Y > 0 && way.Y < walls.Top - spire;

    static bool IsBeside(Vector2 place, UnitBattleInterface hero) => Vector2.Abs(place - hero.UnitTransform.Position) is var apart && apart.X < crowds.X && apart.Y < crowds.Y;

    /// <summary>The hero is drawn before all.</summary>
    /// <param name="below">Also of what lies so far below his feet.</param>
    bool IsBeforeBoss(Animator figure, float below = 0)
    {
        foreach (var (boss, nearer) in bosses) if (IsBefore(figure, boss, below) && (figure.lamplit || boss.Y - figure.Stand.Y > nearer)) return true;
        return false;
    }

    /// <summary>It hides where the hero is wanted.</summary>
    static bool IsBeforeGold(Animator figure)
    {
        foreach (var mark in BossMark.Shown) if (mark.IsGoal && IsBefore(figure, mark.Place) && !mark.IsHidden) return true;
        return false;
    }

    static bool IsBefore(Animator figure, Vector2 place, float below = 0) => place - figure.Stand is var way && MathF.Abs(way.X) < broad && way.Y > 0 && way.Y < figure.Top + below;

    void Thin(Animator figure, float wanted)
    {
        figure.Clear = MathF.Abs(wanted - figure.Clear) < .02f ? wanted : float.Lerp(figure.Clear, wanted, Math.Min(1, hurry * look * Time.Delta));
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
        foreach (var (boss, _) in bosses) if (MathF.Abs(boss.X - place.X) < hides.X && MathF.Abs(boss.Y - place.Y) < hides.Y) return true;
        return false;
    }
}
