namespace Lanternhold;

/// <summary>The very first battle, in which one thing comes after the other.</summary>
public static partial class FirstBattle
{
    static FirstBattle() => Host.AtEnd(Forget);

    sealed class Service() : BattleService(end: Forget);

    static void Forget() => (IsEvening, Lesson) = (false, null);

    public static bool IsOn => ModeService.IsFirstBattle;

    /// <summary>Before the first day the hero comes home, and a few are at his door already. That evening has its own guests, pays nothing, and counts for no night.</summary>
    public static bool IsEvening { get; set; }

    /// <summary>The kind of building that the player is shown now: the signs of all others wait so long, and so does the night.</summary>
    public static int? Lesson { get; set; }
}
