namespace Lanternhold;

/// <summary>
/// Finds in the country: a team is sent there, and after a while its reward can be fetched. Who looks closer before gets more; a film and gems
/// shorten the wait. New ones come by themselves.
/// </summary>
public static class HomeGatheringSpotService
{
    const string source = "home_gathering_spot";

    static PlayerHomeGatheringSpot Data => Player.Get<PlayerHomeGatheringSpot>();
    static HomeGatheringSpotConfig[] Kinds => Assets.Load<HomeGatheringSpotCollection>()?.dataGroups ?? [];

    public static HomeGatheringSpotCommonConfig Common => Assets.Load<HomeGatheringSpotCommonCollection>()?.dataGroups.FirstOrDefault() ?? new();
    public static HomeGatheringSpotConfig? GetConfig(int id) => Array.Find(Kinds, kind => kind.gatheringSpotId == id);

    /// <summary>All that lies there.</summary>
    public static IReadOnlyList<HomeGatheringSpotProgress> GetProgressPlayerDataList() => Data.currentProgressList;
    public static HomeGatheringSpotProgress? GetProgressPlayerData(int spawnPointId) => Data.currentProgressList.Find(spot => spot.spawnPointId == spawnPointId);
    public static int GetMaxNumberGatheringSpot() => HomeArrivals.Now(Common.unlockConfigArr)?.maxNumberSpot ?? 0;

    /// <summary>Seconds until more may come, and how many lie between two arrivals.</summary>
    public static (long Left, int Of) GetNextRandomDuration() => (Data.nextRandomTimeStamp - TimeService.GetCurrentTime(), HomeArrivals.Now(Common.unlockConfigArr)?.intervalRandomSpot ?? 0);

    /// <summary>In two words what it is, and what it is good for.</summary>
    public static string TellUse(Reward found) => Texts.Get("home", $"find_money_{found.resId}");

    // ---- teams

    public static int GetNumberMaxGatheringTeam() => Common.defaultNumberTeam + (int)MoneyService.GetMoney(MoneyType.BonusGatheringTeam).number;
    public static int GetNumberInUseGatheringTeam() => Data.currentProgressList.Count(static spot => !spot.IsIdle);
    public static int GetNumberFreeGatheringTeam() => Math.Max(0, GetNumberMaxGatheringTeam() - GetNumberInUseGatheringTeam());

    /// <summary>The find from which a team is back first, while all are out.</summary>
    public static HomeGatheringSpotProgress? NextTeam => GetNumberFreeGatheringTeam() > 0 ? null : Data.currentProgressList.Where(static spot => !spot.IsIdle).MinBy(static spot => spot.TimeLeft);

    /// <summary>Something can be fetched, or somebody could be sent out.</summary>
    public static int CountNews() => Data.currentProgressList.Count(static spot => spot.IsReady)
        + Math.Min(GetNumberFreeGatheringTeam(), Data.currentProgressList.Count(static spot => spot.IsWaiting));

    // ---- what comes

    /// <summary>Looks whether something has come. Nothing happens before its time.</summary>
    public static void CheckSpawn()
    {
        if (!TimeService.IsKnown) return;
        var came = CheckFirstSpawn();
        var next = Data.nextRandomTimeStamp;
        var random = HomeArrivals.Come(Common.unlockConfigArr, ref next, [.. Data.currentProgressList.Select(static spot => spot.spawnPointId)],
            Kinds.Select(static kind => kind.gatheringSpotId).Except(Data.currentProgressList.Select(static spot => spot.gatheringSpotId)));
        if (next != Data.nextRandomTimeStamp) Player.Change<PlayerHomeGatheringSpot>().nextRandomTimeStamp = next;
        foreach (var (place, kind) in random) AddGatheringSpot(place, kind);
        HoldTimes();
        if (Grow() || came || random.Count > 0) EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }

    static void AddGatheringSpot(int place, int kind) =>
        Player.Change<PlayerHomeGatheringSpot>().currentProgressList.Add(new() { gatheringSpotId = kind, spawnPointId = place });

    /// <summary>The first find of a land lies there as soon as that opens.</summary>
    static bool CheckFirstSpawn()
    {
        var came = false;
        foreach (var row in Common.unlockConfigArr)
        {
            if (row.firstTimeSpawnSpotId < 0 || row.stageId > HomeArrivals.Reached || Data.listStageFirstSpawn.Contains(row.stageId) || row.spawnPointConfigArr is not [var first, ..]) continue;
            if (GetProgressPlayerData(first.unlockedSpawnPointId) != null) continue;
            AddGatheringSpot(first.unlockedSpawnPointId, row.firstTimeSpawnSpotId);
            Player.Change<PlayerHomeGatheringSpot>().listStageFirstSpawn.Add(row.stageId);
            came = true;
        }
        return came;
    }

    /// <summary>No team is out for longer than it needs, even if the clock was put back meanwhile.</summary>
    static void HoldTimes()
    {
        foreach (var spot in Data.currentProgressList)
        {
            if (spot.RewardConfig is { } config && spot.TimeLeft > config.duration) Change(spot).endTime = TimeService.GetCurrentTime() + config.duration;
            if (spot.TimeToGrow > Common.timeToGrow) Change(spot).grownTime = TimeService.GetCurrentTime() + Common.timeToGrow;
        }
    }

    /// <summary>What was left alone for long enough is more now.</summary>
    static bool Grow()
    {
        var grown = Data.currentProgressList.FindAll(static spot => spot is { IsGrowing: true, TimeToGrow: 0 });
        foreach (var spot in grown) (Change(spot).grownTime, spot.gatheringSpotLevel) = (0, spot.Config?.GetNext(spot.gatheringSpotLevel)?.gatheringSpotLevel ?? spot.gatheringSpotLevel);
        return grown.Count > 0;
    }

    static HomeGatheringSpotProgress Change(HomeGatheringSpotProgress spot)
    {
        Player.Change<PlayerHomeGatheringSpot>();
        return spot;
    }

    // ---- what the player does there

    public static void Show(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) != null) UILoader.ShowModal(ModalKey.ScreenGatheringSpotReward, new ScreenGatheringSpotRewardProperty(spawnPointId)).Forget();
    }

    /// <summary>Sends a team there.</summary>
    public static bool StartProgress(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is not { IsIdle: true, RewardConfig: { } config } spot || !TimeService.IsKnown) return false;
        if (GetNumberFreeGatheringTeam() == 0)
        {
            UILoader.ShowNotification("home", "no_gathering_team_available");
            return false;
        }
        (Change(spot).endTime, spot.stageIdStart, spot.grownTime) = (TimeService.GetCurrentTime() + config.duration, HomeArrivals.Reached, 0);
        SoundManager.Play("gathering_starts");
        Tell();
        return true;
    }

    /// <summary>Leaves it alone, so that there is more another time. Meanwhile it keeps its place, and no team goes there by itself.</summary>
    public static bool Leave(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is not { IsWaiting: true } spot || spot.Config?.GetNext(spot.gatheringSpotLevel) == null || !TimeService.IsKnown) return false;
        Change(spot).grownTime = TimeService.GetCurrentTime() + Common.timeToGrow;
        UILoader.ShowNotification("home", "gathering_left");
        Tell();
        return true;
    }

    /// <summary>All teams that have nothing to do set out, to the best finds first.</summary>
    public static void SendTeams()
    {
        var left = Data.currentProgressList.Where(static spot => spot.IsWaiting).OrderByDescending(static spot => spot.Config?.spotRarity).Take(GetNumberFreeGatheringTeam()).ToList();
        foreach (var spot in left) StartProgress(spot.spawnPointId);
    }

    /// <summary>A film shortens the wait once.</summary>
    public static void WatchAds(int spawnPointId) => AdsService.ShowRewardedVideo("gathering_spot", () =>
    {
        if (GetProgressPlayerData(spawnPointId) is not { IsDoing: true, numberWatchAds: 0 } spot) return;
        Change(spot).endTime -= Common.timeReduceWatchAds;
        spot.numberWatchAds++;
        Tell();
    });

    /// <summary>What it costs now to be ready at once; nothing when it is.</summary>
    public static Resource? GetSkipPrice(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is not { IsDoing: true } spot) return null;
        var units = (spot.TimeLeft + Common.skipGemTimeReduce - 1) / Common.skipGemTimeReduce;
        return new(MoneyType.Gem, units * Common.skipGemNumberRequire);
    }

    public static void SkipGem(int spawnPointId)
    {
        if (GetSkipPrice(spawnPointId) is not { } price || !MoneyService.Pay(price, "gathering_spot", "skip_gem")) return;
        Change(GetProgressPlayerData(spawnPointId)!).endTime = TimeService.GetCurrentTime();
        Tell();
    }

    /// <summary>Looks closer, which costs gems: then there is more, and it takes another time. Only before a team has set out.</summary>
    public static void Upgrade(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is not { IsIdle: true } spot || spot.Config?.GetNext(spot.gatheringSpotLevel) is not { } next) return;
        var price = new Resource(MoneyType.Gem, next.numberGemToUpgrade);
        if (!MoneyService.Pay(price, "upgrade_gathering_spot")) return;
        (Change(spot).gatheringSpotLevel, spot.grownTime) = (next.gatheringSpotLevel, 0);
        UILoader.ShowNotification("common", "upgrade_success");
        Tell();
    }

    /// <summary>Fetches what is ready at a place.</summary>
    public static void ClaimProgressReward(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is { IsReady: true } spot) Claim([spot], spot.stageIdStart);
    }

    /// <summary>The same for who only rides past: it flies to where it is counted.</summary>
    public static void TakeAlong(int spawnPointId)
    {
        if (GetProgressPlayerData(spawnPointId) is { IsReady: true } spot) Fly(Claim([spot], HomeArrivals.Reached, isSeen: true));
    }

    static void Fly(List<Reward> got)
    {
        if (got.Count > 0 && Rider.Position is { } hero) SmallGifts.Fly(got, Camera.ToWindow(hero));
        SendTeams();
    }

    /// <summary>Teams come back while the player is at home: a little is handed over in passing. False when he has something else to do.</summary>
    public static bool ComeHome()
    {
        if (!UILoader.IsNoModalShowed() || !IsLittleReady) return CheckGatheringSpotRewardAuto();
        Fly(ClaimSeen());
        return true;
    }

    /// <summary>Something is ready that needs no window.</summary>
    public static bool IsLittleReady => SmallGifts.IsSmall(new(RewardsOf(Ready, HomeArrivals.Reached), null));

    /// <summary>Offers all that is ready at once; false when nothing is.</summary>
    public static bool CheckGatheringSpotRewardAuto()
    {
        if (!UILoader.IsNoModalShowed() || Ready is not { Count: > 0 } ready) return false;
        UILoader.ShowModal(ModalKey.ScreenGatheringSpotRewardAuto, new ScreenGatheringSpotRewardAutoProperty(RewardsOf(ready, HomeArrivals.Reached), Features.GetOvernight())).Forget();
        return true;
    }

    /// <summary>Fetches all that is ready. Whoever lets the teams come home by themselves gets as much as can be found by now.</summary>
    public static void ClaimProgressAuto() => Claim(Ready, HomeArrivals.Reached);

    /// <summary>The same for who has just seen what it is, and what came of it.</summary>
    public static List<Reward> ClaimSeen() => Claim(Ready, HomeArrivals.Reached, isSeen: true);

    static List<HomeGatheringSpotProgress> Ready => Data.currentProgressList.FindAll(static spot => spot.IsReady);

    static Reward[] RewardsOf(IEnumerable<HomeGatheringSpotProgress> spots, int stage) =>
        RewardsService.FixDuplicateRewards(spots.SelectMany(spot => spot.RewardConfig?.GetRewardArr(stage) ?? []));

    static List<Reward> Claim(List<HomeGatheringSpotProgress> ready, int stage, bool isSeen = false)
    {
        if (ready.Count == 0) return [];
        Player.Change<PlayerHomeGatheringSpot>().currentProgressList.RemoveAll(ready.Contains);
        var got = RewardsService.RecieveManyRewards(RewardsOf(ready, stage), source: source, isShowPopup: !isSeen,
            sourceId: string.Join(',', ready.Select(static spot => $"{spot.gatheringSpotId}_{spot.gatheringSpotLevel}")));
        PublisherService.NotifyListener(SubjectType.GatheringSpotCount, ready.Count);
        Tell();
        return got;
    }

    static void Tell() => EventManager.Emit(EventName.HomeMap.UpdateUnits);
}
