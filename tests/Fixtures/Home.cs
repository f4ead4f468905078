using System.Globalization;

namespace Lanternhold.Tests;

/// <summary>A new player between battles, without the home scene itself.</summary>
static class Home
{
    /// <param name="folder">For who comes back.</param>
    public static void Begin(string? folder = null)
    {
        Host.Start();
        if (folder != null) Preferences.Open(folder);
        DataPlayer.InitNew();
        TimeService.Ask();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
    }

    /// <summary>He has won three maps, and every feature is open.</summary>
    public static void OpenAll()
    {
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(15)) WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.SetUnlockFeature(feature, 0, true);
    }

    /// <summary>It is noon on the third day of a feast, in the next run that begins after now or in a later year.</summary>
    public static void Celebrate(GameEvent.EventType feast, int year = 2026) =>
        GoTo(Assets.Load<EventCollection>()!.dataGroups.First(row => row.eventType == feast).In(year, 0).StartTime + 2 * TimeUtils.Day + TimeUtils.Day / 2);

    /// <summary>Goes to a day of the calendar, such as "2026-10-20", at some hour of GMT.</summary>
    public static void GoTo(string time) => GoTo(TimeUtils.TotalSecondTimeStamp(DateTime.Parse(time, CultureInfo.InvariantCulture)));

    static void GoTo(long time)
    {
        var then = TimeUtils.ToDate(time).AddSeconds(-Time.RealNow);
        TimeService.Source = () => Task.FromResult<DateTime?>(then.AddSeconds(Time.RealNow));
        TimeService.Ask();
    }
}
