namespace Lanternhold;

/// <summary>Finds where they lie. One can see whether a team is at them, or has done.</summary>
sealed class HomeGatheringSpotUnits : HomeMapUnits
{
    int ready;

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var places = Assets.Load<HomeMapData>()!.gatheringPoints;
        foreach (var spot in HomeGatheringSpotService.GetProgressPlayerDataList())
            if (spot.Config is { } config && spot.spawnPointId >= 0 && spot.spawnPointId < places.Length)
                yield return new($"GatheringSpot/deco_resource_{config.viewId}", places[spot.spawnPointId], () => HomeGatheringSpotService.Show(spot.spawnPointId))
                {
                    Clip = spot.IsReady ? "ready" : spot.IsDoing ? "work" : "idle",
                };
    }

    public override void OnHome()
    {
        HomeGatheringSpotService.CheckSpawn();
        ready = Ready;
    }

    static int Ready => HomeGatheringSpotService.GetProgressPlayerDataList().Count(static spot => spot.IsReady);

    public override void OnSecond()
    {
        HomeGatheringSpotService.CheckSpawn();
        if (ready == Ready) return;
        if (Ready > ready)
        {
            SoundManager.Play("gathering_ready");
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
        }
        ready = Ready;
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }
}
