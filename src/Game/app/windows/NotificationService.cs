namespace Lanternhold;

/// <summary>How much waited behind each door when the player was last there, by its window: what is no news today is none tomorrow.</summary>
[Kept(DataPlayerType.PlayerDoors)]
public sealed class PlayerDoors : PlayerRecord
{
    [Key("0"), Range(0, 1e6)] public Dictionary<string, int> seen = [];

    public override void OnNewDay() { foreach (var feature in Features.All) if (feature.CallsEachDay) seen.Remove(feature.Window); }
}

/// <summary>
/// Knows which windows were opened since the game started, and what waited behind them when they last were: the badge on a door is for what is new.
/// What is worth a look each time, such as an offer, has a badge until then:
/// <c>News = () => NotificationService.CheckContainNotificationOpenApp(Window) ? 1 : 0</c>
/// </summary>
public static class NotificationService
{
    static readonly HashSet<string> opened = [];

    /// <summary>Those that call at home, found once for all doors that look in the same step; and the doors that have asked.</summary>
    static List<Feature> calling = [];
    static readonly HashSet<string> asked = [];
    static long askedAt;

    static NotificationService() => Host.AtEnd(() =>
    {
        opened.Clear();
        asked.Clear();
    });

    /// <summary>The player is there, or was until now.</summary>
    internal static void Look(string window)
    {
        opened.Add(window);
        See(window, Features.CountRest(window));
        asked.Clear();
    }

    static void See(string window, int count)
    {
        if (Player.Get<PlayerDoors>().seen.GetValueOrDefault(window) != count) Player.Change<PlayerDoors>().seen[window] = count;
    }

    /// <summary>Still to be looked at: the window was not opened yet.</summary>
    public static bool CheckContainNotificationOpenApp(string window) => !opened.Contains(window);

    /// <summary>Something is to be taken behind a door that the button for all of it does not take, or more waits there than when the player was last there.</summary>
    public static bool HasNews(string window) => HasNews(window, IsHeap ? Waiting : []);

    /// <summary>What calls there only makes something stronger; nothing waits to be taken.</summary>
    public static bool IsForGrowth(string window) => Features.Behind(window) is { IsForGrowth: true } feature && feature.Opens?.Invoke() != true && (feature.Pays?.Invoke() != true || feature.Collect != null && IsHeap);

    static bool HasNews(string window, List<Feature> heap)
    {
        var behind = Features.Behind(window) switch { SharedDoor shared => shared.Open, { } feature => [feature], _ => [] };
        if (behind.Any(feature => !heap.Contains(feature) && feature.Pays?.Invoke() == true)) return true;
        var count = Features.CountRest(window);
        var before = Player.Get<PlayerDoors>().seen.GetValueOrDefault(window);
        // what is gone must not hide what comes next
        if (count < before) See(window, count);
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
            // who has not met Pim yet is offered what helps most before his next battle: doors are for who looks for more
            if (!FeatureService.IsUnlockFeature(FeatureType.Shop)) calling.RemoveAll(static feature => IsForGrowth(feature.Window));
            asked.Clear();
            asked.Add(window);
            askedAt = Time.Frame;
        }
        return Features.Behind(window) is { } behind && IsAtHome(behind) ? calling.Contains(behind) : HasNews(window);
    }

    /// <summary>It has a door or a banner there, or is one of the five places.</summary>
    static bool IsAtHome(Feature feature) => feature.IsOn && (feature.Door == null ? feature.IsUnlocked : feature.IsMet)
        && (feature is FeastFeature ? feature == FeastFeature.Now : feature.Door is { } door
            ? !door.IsShared && door.IsThere?.Invoke() != false : feature.Window is ModalKey.Quest or ModalKey.Card or ModalKey.ItemInventory or ModalKey.Shop);
}
