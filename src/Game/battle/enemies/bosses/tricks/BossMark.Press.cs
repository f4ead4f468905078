namespace Lanternhold;

// What a press beside it means: the picture widens just as one presses, so nobody has to meet it exactly.
public sealed partial class BossMark
{
    /// <summary>A press no more than a thumb beside a place means it, in units of the interface; and so many times as far from its middle as its rim it means a place to go to, from wherever the hero comes.</summary>
    const float thumb = 120, rim = 1.5f;

    /// <summary>So high is what stands in a place to go to, such as a candle: who is not there yet means it, too.</summary>
    const float stands = 1.5f;

    /// <summary>So high and wide is a boss: a press on him means the place at his feet to which his trick sends the hero.</summary>
    internal const float Tall = 3;
    const float wide = 1.4f, feet = 4.5f;

    /// <summary>So near he seems to be who is pressed in place of what lies at his feet: of two the nearer one is meant.</summary>
    const float narrow = .1f;

    /// <summary>Where somebody wants to go who has pressed there: into the middle of a place to go to, not to its rim, unless something is about to strike that.</summary>
    public static Vector2 Meant(Vector2 press)
    {
        foreach (var mark in Shown) if (mark.Exit is { } exit && Vector2.Distance(press, exit) < outside) return exit;
        var boss = BossAt(press);
        var (meant, nearest) = (press, float.MaxValue);
        foreach (var mark in Shown)
            if (mark.Inside > 0 && !mark.IsFollowing && mark.Threat is not { Safe: 0 } && mark.AwayFrom(press, boss) is var far && far < nearest && mark.Pulls(press, far)) (meant, nearest) = (mark.Place, far);
        return meant;
    }

    static UnitBattleInterface? BossAt(Vector2 press) => BattleManager.bossList.Find(one => one.UnitTransform.Position is var at && press.AwayFrom(at, at + new Vector2(0, Tall)) < wide);

    /// <summary>
    /// Where a finger leads as long as it rests that went down on a golden place, on the boss at whose feet one lies, or on a boss out of whose ring the hero has to get; and until when: the picture slides below it.
    /// With fire behind him it leads him on.
    /// </summary>
    public static (BossMark Mark, Vector2 Place)? Under(Vector2 finger) => IsBurning ? null
        : Past(finger) is { } past && Ring is { } ring ? (ring, past)
        : GoalAt(Meant(finger)) is { } gold && !BossTrick.HasReached(gold.Place, gold.Radius) && (BossAt(finger) != null || Vector2.Distance(finger, gold.Place) < gold.Wide) ? (gold, gold.Place) : null;

    /// <summary>Something is to be done with the feet: until then a press on a boss means the ground below it, and never how far a blow reaches.</summary>
    public static bool AsksForFeet => Shown.Exists(static mark => !mark.IsHidden);

    /// <summary>Fire runs after the hero.</summary>
    static bool IsBurning => Shown.Exists(static mark => mark.IsFire);

    /// <summary>He stands in it, and it lies still: one that goes with him is to be brought to somebody.</summary>
    static BossMark? Ring => Shown.Find(static mark => mark is { IsGoal: false, IsTurning: false } && mark.Covers(BossTrick.HeroPlace));

    /// <summary>So far beyond a boss he rides whose heels burn.</summary>
    const float onPast = 5;

    /// <summary>Who presses on a boss to get away from something does not stop there: out of a ring he rides that way until he is out of it, and with fire behind him on past, through the gold at the boss's feet if some lies there.</summary>
    public static Vector2? Past(Vector2 press)
    {
        if (BossAt(press) == null) return null;
        var (hero, through) = (BossTrick.HeroPlace, Meant(press));
        if (!IsBurning) return through == press && IsTight(press) && Ring != null ? WayOut(hero, (press - hero).Direction()) : null;
        return through + (BossTrick.HasReached(through, Beside) ? press - hero : through - hero).Direction() * onPast;
    }

    /// <summary>A press within the ring of a golden place that waits for the hero means that one before all others, whoever stands over it.</summary>
    float AwayFrom(Vector2 press, UnitBattleInterface? boss)
    {
        var (far, waits) = (Vector2.Distance(press, Place), IsGoal && !BossTrick.HasReached(Place, Radius));
        if (waits && far < Wide) return far - Wide;
        if (IsGoal && by != null && boss != null && Vector2.Distance(boss.UnitTransform.Position, Place) is var away && away < feet) return away / feet * narrow;
        return waits ? press.AwayFrom(Place, Place + new Vector2(0, stands)) : far;
    }

    /// <summary>A press so far away means it.</summary>
    bool Pulls(Vector2 press, float far)
    {
        if (far < Inside) return true;
        var isClose = far < Inside + thumb * Screen.Scale / Camera.PixelsPerUnit;
        // who is there already wants out of a place to go to, and to stay where it is calm
        if (BossTrick.HasReached(Place, Inside)) return !IsGoal && isClose;
        // anywhere in a storm one means its calm, but only where it leads the hero the same way
        return IsGoal && far < rim * Wide || (IsGoal ? isClose : far < Radius) && IsThatWay(press, Place);
    }

    /// <summary>As the hero sees both, the press lies no more than half a quarter turn beside it.</summary>
    static bool IsThatWay(Vector2 press, Vector2 place) => BattleManager.mainHero is { } hero && hero.UnitTransform.Position is var from && Vector2.Dot((press - from).Direction(), (place - from).Direction()) > .7f;
}
