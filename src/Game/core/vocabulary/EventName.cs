namespace Lanternhold;

/// <summary>
/// Names of the events by which features talk to each other, on the global bus or on that of a battle. Here are those that everybody hears;
/// a feature's own stand in its folder's Names.cs. Equal texts are the same event on one bus; spellings stay as they are.
/// </summary>
public static partial class EventName
{
    public static readonly Event<int> PickStar = new("PickStar");

    public static partial class WorldMap { public static readonly Event<int> ScrollMap = new("ScrollMap"); }

    public static class Time
    {
        public static readonly Event
            ResetDailyFeature = new("ResetDailyFeature"), ResetDailyFeatureGMT = new("ResetDailyFeatureGMT"),
            ResetWeeklyFeature = new("ResetWeeklyFeature"), ResetMonthlyFeature = new("ResetMonthlyFeature"),
            ConnectTimeSuccess = new("ConnectTimeSuccess"), DayPlayed = new("DayPlayed"),
            UpdateTimeAfterApplicationPause = new("UpdateTimeAfterApplicationPause");

        /// <summary>A week of a ranking has ended, or the next has begun.</summary>
        public static readonly Event SeasonTurned = new("SeasonTurned");
    }

    public static class ApplicationStatus { public static readonly Event Pause = new("AppPause"), Quit = new("AppQuit"), Destroy = new("AppDestroy"); }

    public static partial class Resources
    {
        public static readonly Event UpdateResource = new("UpdateResource");
        /// <summary>Equal items became one of a higher rarity.</summary>
        public static readonly Event<FusedItem> ItemFused = new("ItemFused");
    }

    public static partial class Ui
    {
        public static readonly Event<object?> ToastRewardPopSuccess = new("ToastRewardPopSuccess");
        public static readonly Event
            CloseWaiting = new("Waiting"), LoginCloseWaiting = new("LoginEvent_CloseWaiting"), PopModalHomeCheck = new("PopModalCheck"),
            CheckHomeNoti = new("CheckHomeNoti");
        public static readonly Event<float> UpdateLoading = new("UpdateLoading");
    }

    public static class Scene { public static readonly Event ShowLoading = new("ShowLoading"), LoadSceneStart = new("LoadSceneStart"), HideLoading = new("HideLoading"); }
    public static class CloudServices
    {
        public static readonly Event InitRemoteConfig = new("InitRemoteConfig"), ForceUpdate = new("ForceUpdate");

        /// <summary>The game began offline, and somebody answers now.</summary>
        public static readonly Event Joined = new("JoinedServices");
    }
}
