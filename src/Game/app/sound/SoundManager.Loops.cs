namespace Lanternhold;

/// <summary>Holds when at least so many units of a kind are busy.</summary>
public sealed record SoundCombatLoopCondition(int conditionCount, UnitTag conditionUnit);

// A crowd is heard as three loops. Each frame its members are counted anew; a loop sounds while enough of them are busy, and louder the more they are.
public static partial class SoundManager
{
    const int MarchersHeard = 4, FullCrowd = 12;

    static SoundCombatLoopCondition[]? meleeCrowds, rangeCrowds;

    /// <summary>Seconds for which a loop goes on with nobody busy: between two blows it does not stutter.</summary>
    const float Linger = 0.5f;

    static readonly Dictionary<int, int> unitCombatLoopCountDict = [];
    static double meleeUntil, rangeUntil, marchUntil;
    static int countConditionTroopMove;

    static SoundChannel CrowdLoop(string name) => new(name) { Loop = true, Soften = 0.3f, IsOn = false };

    public static void SoundCombatLoopClearCondition() => unitCombatLoopCountDict.Clear();
    public static void SoundTroopMoveLoopClearCondition() => countConditionTroopMove = 0;

    /// <summary>Counts a unit that was told to attack in this frame.</summary>
    public static void SoundCombatLoopAddCondition(int unitId) => unitCombatLoopCountDict[unitId] = unitCombatLoopCountDict.GetValueOrDefault(unitId) + 1;

    public static void SoundTroopMoveLoopAddCondition() => countConditionTroopMove++;

    public static void SoundCombatLoopCheckPlay()
    {
        Check(SoundGamePlayCombatLoopMelee, ref meleeUntil, meleeCrowds ??= [.. Features.All.SelectMany(feature => feature.MeleeCrowds)]);
        Check(SoundGamePlayCombatLoopRange, ref rangeUntil, rangeCrowds ??= [.. Features.All.SelectMany(feature => feature.RangeCrowds)]);
    }

    public static void SoundTroopMoveLoopCheckPlay() => Sounds(SoundGamePlayTroopMove, ref marchUntil, countConditionTroopMove >= MarchersHeard, countConditionTroopMove);

    public static void SoundCombatLoopStop() => SoundGamePlayCombatLoopMelee.IsOn = SoundGamePlayCombatLoopRange.IsOn = false;

    public static void SoundTroopMoveStop() => SoundGamePlayTroopMove.IsOn = false;

    static void Check(SoundChannel channel, ref double until, SoundCombatLoopCondition[] rules)
    {
        var all = 0;
        var holds = false;
        foreach (var rule in rules)
        {
            var busy = 0;
            foreach (var (id, count) in unitCombatLoopCountDict) if (id.Is(rule.conditionUnit)) busy += count;
            all += busy;
            holds |= busy >= rule.conditionCount;
        }
        Sounds(channel, ref until, holds, all);
    }

    static void Sounds(SoundChannel channel, ref double until, bool on, int crowd)
    {
        if (on) until = Time.UnscaledNow + Linger;
        channel.IsOn = Time.UnscaledNow < until;
        if (!on) return;
        // -9 dB for a single one, 0 from twelve on
        var level = MathF.Pow(10, -9f * (FullCrowd - Math.Min(crowd, FullCrowd)) / (FullCrowd - 1) / 20);
        if (channel.Target != level) channel.FadeTo(level, 0.3f).Forget();
    }
}
