namespace Lanternhold;

/// <summary>
/// Knows which windows were opened since the game started, and what waited behind them then: the badge on a door is for what is new.
/// What is worth a look each time, such as an offer, has a badge until then:
/// <c>News = () => NotificationService.CheckContainNotificationOpenApp(Window) ? 1 : 0</c>
/// </summary>
public static class NotificationService
{
    static readonly Dictionary<string, int> seen = [];

    static NotificationService() => Host.AtEnd(seen.Clear);

    /// <summary>The player is there, or was until now.</summary>
    internal static void Look(string window) => seen[window] = Features.CountNews(window);

    /// <summary>Still to be looked at: the window was not opened yet.</summary>
    public static bool CheckContainNotificationOpenApp(string window) => !seen.ContainsKey(window);

    /// <summary>More waits behind a door than when the player was last there.</summary>
    public static bool HasNews(string window)
    {
        var count = Features.CountNews(window);
        var before = seen.GetValueOrDefault(window);
        // what is gone must not hide what comes next
        if (count < before) seen[window] = count;
        return count > before;
    }
}
