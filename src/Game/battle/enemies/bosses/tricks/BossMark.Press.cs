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
    const float wide = 1.4f, feet = 3.7f;

    /// <summary>Where somebody wants to go who has pressed there: into the middle of a place to go to, not to its rim, unless something is about to strike that.</summary>
    public static Vector2 Meant(Vector2 press)
    {
        foreach (var mark in Shown) if (mark.Exit is { } exit && Vector2.Distance(press, exit) < outside) return exit;
        var boss = BattleManager.bossList.Find(one => one.UnitTransform.Position is var at && press.AwayFrom(at, at + new Vector2(0, Tall)) < wide);
        var (meant, nearest) = (press, float.MaxValue);
        foreach (var mark in Shown)
            if (mark.Inside > 0 && !mark.IsFollowing && mark.Threat is not { Safe: 0 } && mark.AwayFrom(press, boss) is var far && far < nearest && mark.Pulls(press, far)) (meant, nearest) = (mark.Place, far);
        return meant;
    }

    float AwayFrom(Vector2 press, UnitBattleInterface? boss) => boss != null && by != null && IsGoal && Vector2.Distance(boss.UnitTransform.Position, Place) < feet ? 0
        : IsGoal && !BossTrick.HasReached(Place, Radius) ? press.AwayFrom(Place, Place + new Vector2(0, stands)) : Vector2.Distance(press, Place);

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
