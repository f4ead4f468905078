namespace Lanternhold;

/// <summary>
/// Names of the events by which features talk to each other, on the global bus or on that of a battle. Here are those that everybody hears;
/// a feature's own stand in its folder's Names.cs. Equal texts are the same event on one bus; spellings stay as they are.
/// </summary>
public static partial class EventName
{
    public const string PickStar = "PickStar";

    public static partial class WorldMap { public const string ScrollMap = "ScrollMap"; }

    public static class Time
    {
        public const string
            ResetDailyFeature = "ResetDailyFeature", ResetDailyFeatureGMT = "ResetDailyFeatureGMT",
            ResetWeeklyFeature = "ResetWeeklyFeature", ResetMonthlyFeature = "ResetMonthlyFeature", ConnectTimeSuccess = "ConnectTimeSuccess", DayPlayed = "DayPlayed",
            UpdateTimeAfterApplicationPause = "UpdateTimeAfterApplicationPause";
    }

    public static class ApplicationStatus { public const string Pause = "AppPause", Quit = "AppQuit", Destroy = "AppDestroy"; }
    public static class Resources { public const string UpdateResource = "UpdateResource", CoinFly = "CoinFly"; }

    public static partial class Ui
    {
        public const string
            ToastRewardPopSuccess = "ToastRewardPopSuccess", CloseWaiting = "Waiting", LoginCloseWaiting = "LoginEvent_CloseWaiting",
            UpdateLoading = "UpdateLoading", PopModalHomeCheck = "PopModalCheck", CheckHomeNoti = "CheckHomeNoti";
    }

    public static class Scene { public const string ShowLoading = "ShowLoading", LoadSceneStart = "LoadSceneStart", HideLoading = "HideLoading"; }
    public static class CloudServices { public const string InitRemoteConfig = "InitRemoteConfig", ForceUpdate = "ForceUpdate"; }
}
