namespace Lanternhold;

/// <summary>Who waits beside the road just now.</summary>
[Kept(DataPlayerType.PlayerHomeEvent)]
public sealed class PlayerHomeEvent : PlayerRecord
{
    [Key("0")] public long nextRandomTimeStamp;
    [Key("2")] public List<HomeEventLocation> currentHomeEventLocation = [];

    /// <summary>Places where one did: whoever told it has left a lamp there.</summary>
    [Key("4")] public HashSet<int> lamps = [];

    /// <summary>Who has told his story, the last one at the end. He comes again after all others.</summary>
    [Key("5")] public List<int> told = [];
}

public sealed class HomeEventLocation
{
    [Key("0")] public int homeEventId;
    [Key("1")] public int spawnPointId;
}

/// <summary>Meetings: somebody waits beside the road with a story, until the player has brought it to an end. New ones come by themselves.</summary>
public static class HomeEventService
{
    /// <summary>So many stories lie between two that may make the same of him.</summary>
    const int apart = 3;

    static PlayerHomeEvent Data => Player.Get<PlayerHomeEvent>();
    static HomeEventConfig[] Kinds => Assets.Load<HomeEventCollection>()?.dataGroups ?? [];
    static HomeEventUnlockConfig[] Unlocks => Assets.Load<HomeEventCommonCollection>()?.dataGroups.FirstOrDefault()?.unlockConfigArr ?? [];

    /// <summary>One of them has come to the player with his story, unless a quest has. Whoever has heard it finds the others beside the roads.</summary>
    internal static bool Calls(HomeEventLocation one) => one == Data.currentHomeEventLocation[0] && HomeHiddenRewardQuestService.Calling == null;

    public static HomeEventConfig? GetHomeEventConfig(int id) => Array.Find(Kinds, kind => kind.homeEventId == id);

    /// <summary>The places at which the player has helped somebody.</summary>
    public static IReadOnlyCollection<int> Lamps => Data.lamps;

    /// <summary>All who wait.</summary>
    public static IReadOnlyList<HomeEventLocation> GetHomeEventLocationPlayerDataList() => Data.currentHomeEventLocation;
    public static int GetMaxNumberEvent() => Math.Max(HomeArrivals.Now(Unlocks)?.maxNumberEvent ?? 0, Data.currentHomeEventLocation.Count);

    /// <summary>Seconds until somebody else may come, and how many lie between two arrivals.</summary>
    public static (long Left, int Of) GetNextRandomEventDuration() => (Data.nextRandomTimeStamp - TimeService.GetCurrentTime(), HomeArrivals.Now(Unlocks)?.intervalRandomEvent ?? 0);

    /// <summary>Looks whether somebody has come. Nothing happens before the time.</summary>
    public static void TryAddRandomHomeEvent()
    {
        var next = Data.nextRandomTimeStamp;
        var waiting = Data.currentHomeEventLocation.ConvertAll(static one => one.homeEventId);
        // nobody is a ghost twice in a few stories
        var known = Data.told.TakeLast(apart).Concat(waiting).SelectMany(Disguises).ToHashSet();
        var came = HomeArrivals.Come(Unlocks, ref next, [.. Data.currentHomeEventLocation.Select(static one => one.spawnPointId)],
            Kinds.Select(static kind => kind.homeEventId).Except(waiting), kind => 2 * Data.told.IndexOf(kind) + (Disguises(kind).Any(known.Contains) ? 1 : 0));
        if (next == Data.nextRandomTimeStamp) return;
        var data = Player.Change<PlayerHomeEvent>();
        data.nextRandomTimeStamp = next;
        data.currentHomeEventLocation.AddRange(came.Select(static one => new HomeEventLocation { spawnPointId = one.Place, homeEventId = one.Kind }));
        if (came.Count > 0) EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }

    /// <summary>The player knows him.</summary>
    public static bool IsKnown(int id) => Data.told.Contains(id);

    /// <summary>What his story may make of the hero.</summary>
    static IEnumerable<HomeHiddenRewardResultParamType> Disguises(int id) =>
        GetHomeEventConfig(id)?.dialogConfig.resultConfigArr.SelectMany(static result => result.resultParamConfigArr).Where(static param => param.IsDisguise).Select(static param => param.resultParamType) ?? [];

    /// <summary>Lets whoever waits at a place tell his story.</summary>
    public static void GotoEvent(int spawnPointId)
    {
        if (Data.currentHomeEventLocation.Find(one => one.spawnPointId == spawnPointId) is { } there && GetHomeEventConfig(there.homeEventId) is { } config)
            UILoader.ShowModal(ModalKey.ScreenHomeEventDialog, new ScreenHomeEventDialogProperty(config, spawnPointId)).Forget();
    }

    /// <summary>The story ends, once: whoever has told it is gone.</summary>
    public static void ShowScreenDialogResult(int spawnPointId, HomeEventConfig config, int resultId)
    {
        if (config.dialogConfig.GetResultConfig(resultId) is not { } result || Player.Change<PlayerHomeEvent>().currentHomeEventLocation.RemoveAll(one => one.spawnPointId == spawnPointId) == 0) return;
        foreach (var param in result.resultParamConfigArr)
            if (param.IsDisguise) HomeDisguise.Await(param.resultParamType, (int)param.resultParamValue * TimeUtils.Minute);
        var data = Player.Change<PlayerHomeEvent>();
        data.told.Remove(config.homeEventId);
        data.told.Add(config.homeEventId);
        data.lamps.Add(spawnPointId);
        PublisherService.NotifyListener(SubjectType.HomeEventCount);
        var key = $"story_{config.viewId}_result_{resultId}_des";
        DialogResults.Show(ModalKey.ScreenHomeDialogResult, result, Texts.Get("home", key), Texts.Find("home", key + "_detail") ?? "");
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }
}

/// <summary>Those who wait, where they wait; and beside them what others have left there as thanks.</summary>
sealed class HomeEventUnits : HomeMapUnits
{
    static readonly Vector2 beside = new(-1.5f, -.3f);

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var places = Assets.Load<HomeMapData>()!.eventPoints;
        var lamps = from place in HomeEventService.Lamps where place >= 0 && place < places.Length select new HomeMapUnit("thanks-lamp", places[place] + beside) { Light = 3 };
        return lamps.Concat(from one in HomeEventService.GetHomeEventLocationPlayerDataList()
            where one.spawnPointId >= 0 && one.spawnPointId < places.Length
            let story = HomeEventService.GetHomeEventConfig(one.homeEventId)
            where story != null
            select new HomeMapUnit($"Event/deco_event_{one.homeEventId}", places[one.spawnPointId], () => HomeEventService.GotoEvent(one.spawnPointId)) { Calls = HomeEventService.Calls(one), Title = story.Name });
    }

    public override void OnHome() => HomeEventService.TryAddRandomHomeEvent();
    public override void OnSecond() => HomeEventService.TryAddRandomHomeEvent();
}
