namespace Lanternhold;

/// <summary>
/// Knows which windows were opened since the game started, and what waited behind them then: the badge on a door is for what is new.
/// What is worth a look each time, such as an offer, has a badge until then:
/// <c>News = () => NotificationService.CheckContainNotificationOpenApp(Window) ? 1 : 0</c>
/// </summary>
public static class NotificationService
{
    /// <summary>So many doors call at home at the same time: one thing after the other.</summary>
    const int most = 2;

    static readonly Dictionary<string, int> seen = [];

    /// <summary>Those that call at home, found once for all doors that look in the same step; and the doors that have asked.</summary>
    static List<Feature> calling = [];
    static readonly HashSet<string> asked = [];
    static long askedAt;

    static NotificationService() => Host.AtEnd(() =>
    {
        seen.Clear();
        asked.Clear();
    });

    /// <summary>The player is there, or was until now.</summary>
    internal static void Look(string window)
    {
        seen[window] = Features.CountNews(window);
        asked.Clear();
    }

    /// <summary>Still to be looked at: the window was not opened yet.</summary>
    public static bool CheckContainNotificationOpenApp(string window) => !seen.ContainsKey(window);

    /// <summary>More waits behind a door than when the player was last there.</summary>
    public static bool HasNews(string window)
    {
        var count = Features.CountNews(window);
        if (count > 0 && Features.Behind(window)?.Pays?.Invoke() == true) return true;
        var before = seen.GetValueOrDefault(window);
        // what is gone must not hide what comes next
        if (count < before) seen[window] = count;
        return count > before;
    }

    /// <summary>The same for a door at home: only those call that are most worth the way, first where something is to be taken.</summary>
    public static bool Calls(string window)
    {
        // a door that asks again wants to know anew
        if (asked.Count == 0 || askedAt != Time.Frame || !asked.Add(window))
        {
            calling = [.. Features.All.Where(IsAtHome).OrderByDescending(static feature => feature.Pays?.Invoke() == true).Where(static feature => HasNews(feature.Window)).Take(most)];
            asked.Clear();
            asked.Add(window);
            askedAt = Time.Frame;
        }
        return Features.Behind(window) is { } behind && IsAtHome(behind) ? calling.Contains(behind) : HasNews(window);
    }

    /// <summary>It has a door there, or is one of the five places.</summary>
    static bool IsAtHome(Feature feature) => feature.IsOn && (feature.Needs is not { } needed || FeatureService.IsUnlockFeature(needed) && (feature.Door == null || FeatureService.IsShowedFeature(needed)))
        && (feature.Door is { } door ? door.Side != HomeSide.Modes && door.IsThere?.Invoke() != false : feature.Window is ModalKey.IdleReward or ModalKey.Quest or ModalKey.Card or ModalKey.ItemInventory or ModalKey.Shop);
}
