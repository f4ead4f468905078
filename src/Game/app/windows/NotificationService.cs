namespace Lanternhold;

/// <summary>
/// Knows which windows were opened since the game started, and what waited behind them then: the badge on a door is for what is new.
/// What is worth a look each time, such as an offer, has a badge until then:
/// <c>News = () => NotificationService.CheckContainNotificationOpenApp(Window) ? 1 : 0</c>
/// </summary>
public static class NotificationService
{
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
        seen[window] = Features.CountRest(window);
        asked.Clear();
    }

    /// <summary>Still to be looked at: the window was not opened yet.</summary>
    public static bool CheckContainNotificationOpenApp(string window) => !seen.ContainsKey(window);

    /// <summary>Something is to be taken behind a door that the button for all of it does not take, or more waits there than when the player was last there.</summary>
    public static bool HasNews(string window) => HasNews(window, IsHeap ? Waiting : []);

    static bool HasNews(string window, List<Feature> heap)
    {
        if (Features.Behind(window) is { } feature && !heap.Contains(feature) && feature.Pays?.Invoke() == true) return true;
        var count = Features.CountRest(window);
        var before = seen.GetValueOrDefault(window);
        // what is gone must not hide what comes next
        if (count < before) seen[window] = count;
        return count > before;
    }

    /// <summary>
    /// Who has something that is the player's already and only has to be taken. Whom he has not met yet keeps it for him.
    /// </summary>
    public static List<Feature> Waiting => Features.All.FindAll(static feature => feature is { Collect: not null, IsOn: true, IsMet: true } && feature.Pays?.Invoke() == true);

    /// <summary>Home has one button for all of that: where more than one pays, or one in many places.</summary>
    public static bool IsHeap => Waiting is { Count: > 1 } or [{ PaysInPieces: true }];

    /// <summary>
    /// The same for a door at home. All of them look in the same step, so that is found out once.
    /// </summary>
    public static bool Calls(string window)
    {
        // a door that asks again wants to know anew
        if (asked.Count == 0 || askedAt != Time.Frame || !asked.Add(window))
        {
            var heap = IsHeap ? Waiting : [];
            calling = Features.All.FindAll(feature => IsAtHome(feature) && HasNews(feature.Window, heap));
            asked.Clear();
            asked.Add(window);
            askedAt = Time.Frame;
        }
        return Features.Behind(window) is { } behind && IsAtHome(behind) ? calling.Contains(behind) : HasNews(window);
    }

    /// <summary>It has a door or a banner there, or is one of the five places.</summary>
    static bool IsAtHome(Feature feature) => feature.IsOn && (feature.Door == null ? feature.IsUnlocked : feature.IsMet)
        && (feature is FeastFeature ? feature == FeastFeature.Now : feature.Door is { } door ? door.Side != HomeSide.Modes && door.IsThere?.Invoke() != false : feature.Window is ModalKey.IdleReward or ModalKey.Quest or ModalKey.Card or ModalKey.ItemInventory or ModalKey.Shop);
}
