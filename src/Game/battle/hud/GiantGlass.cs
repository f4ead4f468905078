namespace Lanternhold;

/// <summary>
/// Whoever would hide what matters by night thins out: a giant of the hold before a boss or the hero, each soldier, or a giant hero, over a mark of a boss, and the crowd as long as one lies there.
/// In a fight with a boss that is everybody before him, but for who strikes the hero, and each soldier, most of all beside that one.
/// So does the keep, for a boss, the hero and whoever takes its light behind it, and each other building for a boss; and for the hero a boss who stands before him, and each guest and soldier in a heap around him, but for the guest whom he strikes.
/// Where that one looks, what he is about to do and where the hero is has to be seen at a glance.
/// </summary>
public sealed class GiantGlass : BattleListener
{
    /// <summary>World units from his feet to the tip of his hat, which is half of some.</summary>
    const float giant = 2.6f;

    /// <summary>Whoever has grown so much hides the hero's neighbours, and with them where he is.</summary>
    const float large = 1.2f;

    /// <summary>How much is seen of him then, of the keep, and of a soldier beside the hero, who is drawn before all others; and how quickly that changes.</summary>
    const float clear = .35f, throughWalls = .55f, besideHero = .45f, hurry = 8;

    /// <summary>Frames from one look to the next: in a crowd it costs something, and nobody sees the difference.</summary>
    const int look = 2;

    /// <summary>The same of each other soldier in a fight with a boss, if more than so many fight there: nobody looks for one of them.</summary>
    const float others = .45f;
    const int many = 12;

    /// <summary>So many soldiers so near to a boss, or his twin, are a throng, until only a few are left; and how much is seen then of those who stand before him, before the hero or on a mark, and of a heap around the hero while something is asked of him.</summary>
    const int throng = 7, few = 5;
    const float near = 4, barely = .15f;
    bool isThrong;

    /// <summary>The hero is looked for more than what lies below him, but not more than a boss behind him.</summary>
    const float clearHero = .8f;

    /// <summary>How much is seen of a guest while a boss sends the hero somewhere: a hundred of them would hide where.</summary>
    const float crowd = .5f;

    /// <summary>So many guests and soldiers around the hero are a heap, in which one looks for him; and how much is seen of a boss before him, or of him before a boss.</summary>
    const int heap = 4;
    const float beforeHero = .6f;
    bool isHeap;

    /// <summary>So far beside a boss, and below his feet or above them, a giant hides him; and beside the hero, in whose crowd one looks for him.</summary>
    static readonly Vector2 hides = new(2.2f, 4), crowds = new(1.3f, 2);

    /// <summary>So wide is a boss beside his middle: whose hat is above his feet there hides something of him. A soldier also hides what lies so far below them, and the hero nothing with the tip of his.</summary>
    const float broad = 1.6f, feet = .5f, tip = .5f;

    /// <summary>Around the feet of a hero who is hidden in a fight with a boss, and over all who hide him; for so many seconds more, or it would flicker in a crowd.</summary>
    const float circle = .75f, thick = .09f, stays = .8f;
    RangeView? ring;
    double hidden = double.MinValue;

    /// <summary>Something is asked of the hero, or he sees what has struck him.</summary>
    bool isMarked;

    /// <summary>Somebody is not yet whole again.</summary>
    bool isAnyThin;
    readonly List<Vector2> bosses = [];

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
        foreach (var boss in BattleManager.bossList) bosses.Add(boss.UnitTransform.Position);
        var (around, beside) = (0, 0);
        foreach (var guest in BattleManager.enemyList) if (IsBeside(guest.UnitTransform.Position, hero)) around++;
        foreach (var troop in BattleManager.allyList)
        {
            if (IsBeside(troop.UnitTransform.Position, hero)) around++;
            foreach (var boss in bosses)
                if (Vector2.Distance(troop.UnitTransform.Position, boss) < near)
                {
                    beside++;
                    break;
                }
        }
        (isHeap, isThrong) = (around >= heap, beside >= (isThrong ? few : throng));
        Look(hero, hero);
        Encircle(hero);
        foreach (var troop in BattleManager.allyList) Look(troop, hero);
        if (BattleManager.mainBuilding is { } keep && keep.UnitTransform.GetBelow<Animator>() is { } walls) Thin(walls, BattleManager.IsNight && IsBefore(keep, walls, hero) ? throughWalls : 1);
        if (!isMarked && !wasThin && bosses.Count == 0 && !isHeap) return;
        LookThroughHouses();
        struck = hero.GetTargetToAttack();
        foreach (var guest in BattleManager.enemyList)
            if (guest.Unit.Get<Animator>() is { } figure) Thin(figure, BattleManager.IsBoss(guest) ? IsBefore(figure, hero.UnitTransform.Position) ? beforeHero : 1 : BossTrace.IsSeen ? figure.IsShining ? 1 : clear : IsFaint(guest, figure, hero) ? crowd : 1);
    }

    void Encircle(UnitBattleInterface hero)
    {
        if (isHeap || hero.Unit.Get<Animator>() is { Clear: < 1 }
            || BattleManager.bossList.Exists(boss => boss.Unit.Get<Animator>() is { } figure && IsBefore(figure, hero.UnitTransform.Position))) hidden = Time.Now;
        var isSeen = bosses.Count > 0 && !BattleManager.IsDie(hero) && Time.Now < hidden + stays;
        if (isSeen && ring == null)
        {
            ring = new SceneObject("hero ring", hero.UnitTransform) { LocalPosition = Vector2.Zero }.Add<RangeView>();
            (ring.radius, ring.rim, ring.filled, ring.layer) = (circle, thick, 0, View.Over);
        }
        ring?.Enabled = isSeen;
    }

    /// <summary>Only a boss is seen through them: without one, all that were thin become whole again.</summary>
    void LookThroughHouses()
    {
        if (bosses.Count == 0 && !isAnyHouseThin) return;
        isAnyHouseThin = false;
        foreach (var house in BattleManager.buildings)
        {
            if (house == BattleManager.mainBuilding || house.UnitTransform.GetBelow<Animator>() is not { } front) continue;
            Thin(front, BattleManager.IsNight && IsBeforeBoss(front) ? throughWalls : 1);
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
        var (place, size, isGiant, isBefore) = (figure.Stand, one.GetStat(RPGStatType.ScaleUnit), figure.Top >= giant, IsBeforeBoss(figure, one == hero ? -tip : feet));
        var wanted = !BattleManager.IsNight || HeroLure.IsSent(one) ? 1
            // only what has struck him matters then
            : BossTrace.IsSeen && one != hero ? barely
            : one != hero && (isThrong && (isBefore || IsBefore(figure, hero.UnitTransform.Position) || IsOnMark(place, size)) || isMarked && isHeap && IsBeside(place, hero)) ? barely
            : isGiant && Hides(place) || (isGiant || one != hero) && IsOnMark(place, size) ? one != hero ? clear : isBefore ? besideHero : clearHero
            : one != hero && ((size > large || isHeap || bosses.Count > 0) && IsBeside(place, hero) || isBefore) ? besideHero
            // his hat may be as tall as he
            : isBefore ? beforeHero
            : one != hero && bosses.Count > 0 && BattleManager.allyList.Count + BattleManager.enemyList.Count > many ? others : 1;
        Thin(figure, wanted);
    }

    /// <summary>Half the width of the keep, and how high its lantern stands over the roofs: whose feet are beside that is seen.</summary>
    const float hold = 1.6f, spire = 1;

    bool IsBefore(UnitBattleInterface keep, Animator walls, UnitBattleInterface hero)
    {
        if (IsBehind(walls, hero.UnitTransform.Position)) return true;
        foreach (var boss in bosses) if (IsBehind(walls, boss)) return true;
        foreach (var guest in BattleManager.enemyList) if (IsBehind(walls, guest.UnitTransform.Position) && guest.GetTargetToAttack() == keep) return true;
        return false;
    }

    static bool IsBehind(Animator walls, Vector2 place) => place - walls.Stand is var way && MathF.Abs(way.X) < hold && way.Y > 0 && way.Y < walls.Top - spire;

    static bool IsBeside(Vector2 place, UnitBattleInterface hero) => Vector2.Abs(place - hero.UnitTransform.Position) is var apart && apart.X < crowds.X && apart.Y < crowds.Y;

    /// <param name="below">Also of what lies so far below his feet.</param>
    bool IsBeforeBoss(Animator figure, float below = 0)
    {
        foreach (var boss in bosses) if (IsBefore(figure, boss, below)) return true;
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
        foreach (var boss in bosses) if (MathF.Abs(boss.X - place.X) < hides.X && MathF.Abs(boss.Y - place.Y) < hides.Y) return true;
        return false;
    }
}
