namespace Lanternhold;

[Content("Collection/gameplay/hidden_reward_config")]
public sealed class HiddenRewardConfig { public HiddenRewardConfigData[] dataGroups = []; }

public sealed class HiddenRewardConfigData
{
    public int id;
    public RewardWithBonus[] rewards = [];

    /// <summary>Films for which it is doubled; without any it is simply found.</summary>
    public int adsCount;
}

/// <summary>What is hidden on the maps; the difficulties of a stage share it.</summary>
[Content("Collection/gameplay/map_hidden_reward_config")]
public sealed class HiddenRewardOnMapConfig { public HiddenRewardOnMapConfigData[] dataGroups = []; }

public sealed class HiddenRewardOnMapConfigData
{
    public int mapId;
    public int[] hiddenRewardIds = [];
}

[Kept(DataPlayerType.PlayerHiddenReward)]
public sealed class PlayerHiddenReward : PlayerRecord
{
    /// <summary>What was found, by maps.</summary>
    public Dictionary<int, List<int>> claimDict = [];

    public bool CanClaimReward(int mapId, int rewardId) => claimDict.GetValueOrDefault(mapId)?.Contains(rewardId) != true;

    public void ClaimReward(int mapId, int rewardId)
    {
        if (!claimDict.TryGetValue(mapId, out var found)) claimDict[mapId] = found = [];
        found.Add(rewardId);
    }
}

/// <summary>Small things that lie about on the maps, each to be found once.</summary>
public static class HiddenRewardService
{
    /// <summary>Not so near to the keep that nobody could miss it, and not so far that nobody rides there.</summary>
    const float nearest = 6.5f, farthest = 13;

    /// <summary>Films watched in this battle, by what they were watched for.</summary>
    static readonly Dictionary<int, int> watchedAdsCache = [];

    static HiddenRewardService() => Host.AtEnd(watchedAdsCache.Clear);

    internal sealed class Service() : BattleService(Hide, watchedAdsCache.Clear, Beginning.Map);

    static int MapId => WorldMapService.StageDifficultyOriginId(ModeService.CurrentStage);

    static int[] GetHiddenRewards(int mapId) => Array.Find(Assets.Load<HiddenRewardOnMapConfig>()!.dataGroups, map => map.mapId == mapId)?.hiddenRewardIds.Where(static id => id >= 0).ToArray() ?? [];
    public static HiddenRewardConfigData GetHiddenRewardConfigData(int id) => Array.Find(Assets.Load<HiddenRewardConfig>()!.dataGroups, row => row.id == id) ?? Assets.Load<HiddenRewardConfig>()!.dataGroups[^1];
    public static Reward[] GetRewards(int id) => GetHiddenRewardConfigData(id).rewards.Grown();

    /// <summary>How many were found on a map, and how many there are.</summary>
    public static (int Found, int All) Count(int mapId) => (GetHiddenRewards(mapId).Count(id => !Player.Get<PlayerHiddenReward>().CanClaimReward(mapId, id)), GetHiddenRewards(mapId).Length);

    public static int GetWatchedAdsTime(int id) => watchedAdsCache.GetValueOrDefault(id);
    public static int AddWatchedAdsTime(int id) => watchedAdsCache[id] = GetWatchedAdsTime(id) + 1;

    /// <summary>Hands it over, once.</summary>
    public static void ClaimReward(int id, bool isAds)
    {
        if (!Player.Get<PlayerHiddenReward>().CanClaimReward(MapId, id)) return;
        var rewards = GetRewards(id);
        if (isAds) foreach (var reward in rewards) reward.resNumber *= 2;
        Player.Change<PlayerHiddenReward>().ClaimReward(MapId, id);
        RewardsService.RecieveManyRewards(rewards, isAds ? PurchaseType.Ads : PurchaseType.Free, "hidden_reward", $"{id}");
    }

    // ---- on the map

    static void Hide()
    {
        if (!ModeService.ModeGamePlay.Rules.HasSecrets) return;
        var places = Places();
        foreach (var id in GetHiddenRewards(MapId))
        {
            if (!Player.Get<PlayerHiddenReward>().CanClaimReward(MapId, id) || places.Count == 0) continue;
            var place = places[id * 7 % places.Count];
            places.RemoveAll(other => Vector2.Distance(other, place) < 3);
            if (Assets.Load<Template>("GamePlay/HiddenReward/hidden_reward")?.Create().Get<HiddenRewardUnitBase>() is not { } found) return;
            found.Object.Position = place;
            found.InitData(id);
        }
    }

    static readonly List<Collider> inTheWay = [];

    /// <summary>Beside what stands on the map, where the hero can ride.</summary>
    static List<Vector2> Places()
    {
        var things = StageMap.Now.things.SelectMany(static thing => thing.at);
        var beside = things.SelectMany(static thing => (Vector2[])[thing + new Vector2(1.1f, -.5f), thing + new Vector2(-1.1f, -.5f)]);
        return [.. beside.Where(static place => Vector2.Distance(place, ModeService.CenterPoint) is > nearest and < farthest && PathGrid.Current?.IsFree(place) == true && HasWay(place)
            && BuildingService.buildingDict.Values.All(building => Vector2.Distance(building.UnitTransform.Position, place) > 2))];
    }

    static bool HasWay(Vector2 place)
    {
        const float step = .5f;
        var (corners, at) = (new List<Vector2>(), ModeService.CenterPoint - new Vector2(0, 4));
        PathGrid.Current!.Route(at, place, corners);
        if (corners.Count == 0 || Vector2.Distance(corners[^1], place) >= .6f) return false;
        // others find a way through the woods, the hero does not
        foreach (var corner in corners)
            for (; Vector2.Distance(at, corner) > step; at += (corner - at).Direction() * step)
                if (Physics.OverlapPoint(at, 1 << GameConstant.Faction.Layer.Land, inTheWay) > 0) return false;
        return Physics.OverlapPoint(place, 1 << GameConstant.Faction.Layer.Land, inTheWay) == 0;
    }
}
