namespace Lanternhold;

public enum MiniGameType { MiniGameFishing }

/// <summary>Where there are small games in the country, and from which stage on.</summary>
[Content("Collection/mini_game_campain/mini_game_common_config")]
public sealed class MiniGameCommonCollection { public MiniGameCommonConfig[] dataGroups = []; }

public sealed class MiniGameCommonConfig
{
    public int stageId;
    public MiniGameSpawnPointConfig[] miniGameSpawnPointConfig = [];
}

public sealed class MiniGameSpawnPointConfig
{
    public int spawnPointId;
    public MiniGameType miniGameType;
}

/// <summary>What the places of small games have paid. Each step of a place is paid once.</summary>
[Kept(DataPlayerType.PlayerMiniGameCampain)]
public sealed class PlayerMiniGameCampain : PlayerRecord
{
    /// <summary>By the number of the place.</summary>
    [Key("2")] public Dictionary<int, MiniGameCampainSubData> dicMiniGameCampain = [];
}

public sealed class MiniGameCampainSubData
{
    public MiniGameType typeMiniGame;

    /// <summary>There is nothing left to win.</summary>
    public bool claimFullReward;

    /// <summary>Steps that were paid.</summary>
    public List<int> listRewardIdClaim = [];
}

/// <summary>The places in the country at which there is a small game, and what is still to be won there.</summary>
public static class MiniGameCampainService
{
    static PlayerMiniGameCampain Record => Player.Get<PlayerMiniGameCampain>();

    static MiniGameCommonConfig[] All => Assets.Load<MiniGameCommonCollection>()?.dataGroups ?? [];

    /// <summary>All that the campaign has opened, in their order.</summary>
    public static List<MiniGameSpawnPointConfig> GetMiniGameSpawnPointConfig() =>
        [.. All.Where(static group => WorldMapService.GetStageMaxReached() >= group.stageId).SelectMany(static group => group.miniGameSpawnPointConfig)];

    /// <summary>On the island of which map a place is.</summary>
    public static int GetMap(int place) => WorldMapService.MapId(Array.Find(All, group => group.miniGameSpawnPointConfig.Any(one => one.spawnPointId == place))?.stageId ?? WorldMapService.firstStage);

    /// <summary>The stage that opens the next place; nothing when all are open.</summary>
    public static int? GetNextStage() => Array.Find(All, static group => WorldMapService.GetStageMaxReached() < group.stageId)?.stageId;

    /// <summary>Writes down the places that have opened.</summary>
    public static void AddMiniGameUnlock()
    {
        foreach (var place in GetMiniGameSpawnPointConfig())
            if (!Record.dicMiniGameCampain.ContainsKey(place.spawnPointId)) Of(place.spawnPointId).typeMiniGame = place.miniGameType;
    }

    /// <summary>Of a place, to change it.</summary>
    static MiniGameCampainSubData Of(int place)
    {
        var places = Player.Change<PlayerMiniGameCampain>().dicMiniGameCampain;
        return places.TryGetValue(place, out var known) ? known : places[place] = new();
    }

    public static void ShowMiniGame(int place) => UILoader.ShowModal(ModalKey.MiniGameFishing, new FishingHoleProperty(place)).Forget("A fishing hole");

    /// <summary>Something, at any place.</summary>
    public static bool HasWon => Record.dicMiniGameCampain.Values.Any(static place => place.listRewardIdClaim.Count > 0);

    /// <summary>Places where nothing was won yet, and the gift of the day.</summary>
    public static int CountNews() => GetMiniGameSpawnPointConfig().Count(static place => Record.dicMiniGameCampain.GetValueOrDefault(place.spawnPointId) is not { listRewardIdClaim.Count: > 0 })
        + (MiniGameFishingService.CheckCanClaimRewardDaily() ? 1 : 0);

    /// <summary>A step was paid at a place.</summary>
    public static bool CheckMiniGameCampainRewardClaim(int place, int step) => Record.dicMiniGameCampain.GetValueOrDefault(place)?.listRewardIdClaim.Contains(step) == true;

    /// <summary>All steps were.</summary>
    public static bool CheckClaimFullReward(int place) => Record.dicMiniGameCampain.GetValueOrDefault(place)?.claimFullReward == true;

    /// <summary>Marks a step as paid.</summary>
    public static void AddRewardClaimMiniGameCampain(int place, int step, int steps)
    {
        var paid = Of(place);
        if (!paid.listRewardIdClaim.Contains(step)) paid.listRewardIdClaim.Add(step);
        paid.claimFullReward = paid.listRewardIdClaim.Count >= steps;
    }
}
