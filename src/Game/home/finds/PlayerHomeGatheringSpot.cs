namespace Lanternhold;

/// <summary>What lies in the country just now.</summary>
[Kept(DataPlayerType.PlayerHomeGatheringSpot)]
public sealed class PlayerHomeGatheringSpot : PlayerRecord
{
    [Key("1")] public long nextRandomTimeStamp;
    [Key("2")] public List<HomeGatheringSpotProgress> currentProgressList = [];

    /// <summary>Stages whose first find has come.</summary>
    [Key("3")] public List<int> listStageFirstSpawn = [];

    /// <summary>What still lies beside the roads today, and that it was laid there.</summary>
    [Key("5")] public List<RoadsideFind> roadside = [];
    [Key("6")] public bool isRoadsideLaid;

    /// <summary>All that lay there in the morning: the next day has other things, at other places.</summary>
    [Key("7")] public List<RoadsideFind> today = [];

    /// <summary>How often he has found each kind: next time something else is said about it.</summary>
    [Key("8"), Range(0, 1e9)] public Dictionary<int, int> found = [];

    public override void OnNewDay() => isRoadsideLaid = false;
}

/// <summary>A thing at one of the places beside the roads.</summary>
[StoresFields]
public sealed class RoadsideFind
{
    [Key("0")] public int id;
    [Key("1"), Range(0, 1000)] public int place;
}

/// <summary>Something that was found: it lies there, a team is at it, or it can be fetched.</summary>
[StoresFields]
public sealed class HomeGatheringSpotProgress
{
    [Key("0")] public int gatheringSpotId;
    [Key("1"), Range(0, 1000)] public int gatheringSpotLevel;

    /// <summary>When the team is ready; 0 before it has begun.</summary>
    [Key("2")] public long endTime;
    [Key("4")] public int spawnPointId;
    [Key("5"), Range(0, 1000)] public int numberWatchAds;

    /// <summary>The furthest stage that was won when the team set out.</summary>
    [Key("6")] public int stageIdStart;

    /// <summary>When it is more, for who has left it alone until then; 0 where nobody waits for that.</summary>
    [Key("7")] public long grownTime;

    public bool IsGrowing => IsIdle && grownTime > 0;
    public long TimeToGrow => IsGrowing ? Math.Max(0, grownTime - TimeService.GetCurrentTime()) : 0;

    /// <summary>A team may be sent there without asking.</summary>
    public bool IsWaiting => IsIdle && !IsGrowing;

    public bool IsIdle => endTime <= 0;
    public bool IsReady => !IsIdle && TimeService.IsKnown && TimeService.GetCurrentTime() >= endTime;
    public bool IsDoing => !IsIdle && !IsReady;
    public long TimeLeft => IsDoing ? endTime - TimeService.GetCurrentTime() : 0;

    public HomeGatheringSpotConfig? Config => HomeGatheringSpotService.GetConfig(gatheringSpotId);
    public HomeGatheringSpotRewardConfig? RewardConfig => Config?.GetRewardConfig(gatheringSpotLevel);

    /// <summary>What it brings; it is fixed when the team sets out.</summary>
    public List<Reward> GetRewards() => RewardConfig?.GetRewardArr(IsIdle ? HomeArrivals.Reached : stageIdStart) ?? [];
}
