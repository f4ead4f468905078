namespace Lanternhold;

/// <summary>
/// The hero is somebody else for a few minutes: a chicken, then a ghost. Nobody in the country knows him meanwhile. It runs while the game does,
/// whatever the clock says, and nobody is still a chicken tomorrow.
/// </summary>
public static class HomeDisguise
{
    static int durationBecomeChicken, durationBecomeGhost;
    static (bool IsGhost, double From, double Until) now;

    static HomeDisguise() => Host.AtEnd(static () => (durationBecomeChicken, durationBecomeGhost, now) = (0, 0, default));

    /// <summary>It happens when the story is over.</summary>
    public static void Await(bool isGhost, int seconds)
    {
        if (isGhost) durationBecomeGhost = seconds; else durationBecomeChicken = seconds;
    }

    /// <summary>The rig that he has; none when he is himself.</summary>
    public static string Look => Time.RealNow >= now.Until ? "" : now.IsGhost ? "home-ghost" : "home-chicken";

    /// <summary>How much of it is left, from 1 to 0.</summary>
    public static float Left => Time.RealNow >= now.Until ? 0 : (float)((now.Until - Time.RealNow) / (now.Until - now.From));

    /// <summary>Begins what waits, when nothing else lasts and the player sees it.</summary>
    public static void Check()
    {
        if (Time.RealNow < now.Until || !UILoader.IsNoModalShowed()) return;
        if (durationBecomeChicken > 0) (now, durationBecomeChicken) = ((false, Time.RealNow, Time.RealNow + durationBecomeChicken), 0);
        else if (durationBecomeGhost > 0) (now, durationBecomeGhost) = ((true, Time.RealNow, Time.RealNow + durationBecomeGhost), 0);
    }
}
