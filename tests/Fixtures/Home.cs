namespace Lanternhold.Tests;

/// <summary>A new player between battles, without the home scene itself.</summary>
static class Home
{
    public static void Begin()
    {
        Host.Start();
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

    /// <summary>The calendar has a run of a feast that ends in an hour.</summary>
    public static void Celebrate(GameEvent.EventType feast, int run) => Assets.Load<EventCollection>()!.dataGroups =
        [new() { eventType = feast, eventId = run, startTime = TimeService.GetCurrentTime() - TimeUtils.Hour, endTime = TimeService.GetCurrentTime() + TimeUtils.Hour }];
}
