namespace Lanternhold;

/// <summary>
/// The hero is somebody else for a few minutes: a chicken, then a ghost, then nobody at all. Nobody in the country knows him meanwhile. It runs while the game does,
/// whatever the clock says, and nobody is still a chicken tomorrow.
/// </summary>
public static class HomeDisguise
{
    /// <summary>What he will be, one after the other, and for how many seconds.</summary>
    static readonly SortedDictionary<HomeHiddenRewardResultParamType, int> awaited = [];
    static (string Look, double From, double Until) now = ("", 0, 0);

    static HomeDisguise() => Host.AtEnd(static () => { awaited.Clear(); now = ("", 0, 0); });

    /// <summary>It happens when the story is over.</summary>
    public static void Await(HomeHiddenRewardResultParamType type, int seconds) => awaited[type] = seconds;

    /// <summary>The rig that he has; none when he is himself.</summary>
    public static string Look => Time.RealNow >= now.Until ? "" : now.Look;

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public static float Left => Time.RealNow >= now.Until ? 0 : (float)((now.Until - Time.RealNow) / (now.Until - now.From));

    /// <summary>Begins what waits, when nothing else lasts and the player sees it.</summary>
    public static void Check()
    {
        if (awaited.Count == 0 || Time.RealNow < now.Until || !UILoader.IsNoModalShowed()) return;
        var (type, seconds) = awaited.First();
        awaited.Remove(type);
        now = ($"{type}".Replace("become_", "home-"), Time.RealNow, Time.RealNow + seconds);
    }
}
