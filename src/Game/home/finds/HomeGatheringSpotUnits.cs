namespace Lanternhold;

/// <summary>Finds where they lie. One can see whether a team is at them, or has done.</summary>
sealed class HomeGatheringSpotUnits : HomeMapUnits
{
    /// <summary>How near he rides past what he takes along, and how far that shines.</summary>
    const float near = 2.2f, shines = 5;

    /// <summary>Seconds after which teams that are ready come home by themselves.</summary>
    const int comeHome = 5;

    /// <summary>Seconds for which a little lies there for him when he comes home: he can ride past it himself.</summary>
    const int lies = 30;

    int ready;

    /// <summary>When to say that somebody is back; 0 for not at all.</summary>
    long tellAt;

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var places = Assets.Load<HomeMapData>()!.gatheringPoints;
        foreach (var spot in HomeGatheringSpotService.GetProgressPlayerDataList())
            if (spot.Config is { } config && spot.spawnPointId >= 0 && spot.spawnPointId < places.Length)
            {
                HomeMapUnit find = new($"GatheringSpot/deco_resource_{config.viewId}", places[spot.spawnPointId], () => HomeGatheringSpotService.Show(spot.spawnPointId))
                {
                    // the rarest is what one comes for
                    Clip = spot.IsDoing ? "work" : "idle", IsForGood = !spot.IsIdle, Title = spot.GetRewards() is [.., var best] ? HomeGatheringSpotService.TellUse(best) : "",
                };
                yield return !spot.IsReady ? find : find with
                {
                    Interact = () => HomeGatheringSpotService.TakeAlong(spot.spawnPointId), IsMetInPassing = true, Reach = near, Clip = "ready", Light = shines, Title = Texts.Get("home", "gathering_ready"),
                };
            }
    }

    public override void OnHome()
    {
        HomeGatheringSpotService.CheckSpawn();
        (ready, tellAt) = (Ready, !NotificationService.IsHeap && HomeGatheringSpotService.IsLittleReady ? TimeService.GetCurrentTime() + lies : 0);
    }

    static int Ready => HomeGatheringSpotService.GetProgressPlayerDataList().Count(static spot => spot.IsReady);

    public override void OnSecond()
    {
        HomeGatheringSpotService.CheckSpawn();
        // nobody is stopped on his way for it
        if (tellAt > 0 && TimeService.GetCurrentTime() >= tellAt && !Joystick.IsAsked && HomeGatheringSpotService.ComeHome()) tellAt = 0;
        if (ready == Ready) return;
        if (Ready > ready)
        {
            SoundManager.Play("gathering_ready");
            EventManager.Emit(EventName.Ui.CheckHomeNoti);
            tellAt = TimeService.GetCurrentTime() + comeHome;
        }
        ready = Ready;
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }
}
