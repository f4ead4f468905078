namespace Lanternhold;

/// <summary>
/// Knows which windows were opened since the game started. What is worth a look each time, such as an offer, has a badge until then:
/// <c>News = () => NotificationService.CheckContainNotificationOpenApp(Window) ? 1 : 0</c>
/// </summary>
public static class NotificationService
{
    static readonly HashSet<string> notificationsOpenApp = [];

    static NotificationService() => Host.AtEnd(notificationsOpenApp.Clear);

    internal static void AddNotificationOpenApp(string window) => notificationsOpenApp.Add(window);

    /// <summary>Still to be looked at: the window was not opened yet.</summary>
    public static bool CheckContainNotificationOpenApp(string window) => !notificationsOpenApp.Contains(window);
}
