namespace Lanternhold;

/// <summary>What can be found in the country, and what a team brings home from it.</summary>
[Content("Collection/home_map/gathering_spot_config")]
public sealed class HomeGatheringSpotCollection { public HomeGatheringSpotConfig[] dataGroups = []; }

public sealed class HomeGatheringSpotConfig
{
    public int gatheringSpotId;
    public Rarity spotRarity;

    /// <summary>The number of its look.</summary>
    public int viewId;

    /// <summary>Where what it brings is used.</summary>
    public QuestGoToType goodFor;

    /// <summary>One for each level, the first for who does not look closer.</summary>
    public HomeGatheringSpotRewardConfig[] rewardConfigArr = [];

    public HomeGatheringSpotRewardConfig GetRewardConfig(int level) => Array.Find(rewardConfigArr, row => row.gatheringSpotLevel == level) ?? rewardConfigArr[0];

    /// <summary>What a closer look would make of it.</summary>
    public HomeGatheringSpotRewardConfig? GetNext(int level) => Array.Find(rewardConfigArr, row => row.gatheringSpotLevel > level);
}

public sealed class HomeGatheringSpotRewardConfig
{
    /// <summary>Stages of a map: with each of them that the player has won, there is more to be found.</summary>
    const int growth = 5;

    /// <summary>How often there is more by now.</summary>
    public static int CountGrowth(int stage) => (HomeCampaignService.GetStageIndex(stage) + 1) / growth;

    public int gatheringSpotLevel, numberGemToUpgrade;

    /// <summary>Seconds that a team needs.</summary>
    public int duration;
    public RewardWithBonus[] rewardArr = [];

    /// <summary>What it brings to somebody who had won that stage when the team set out.</summary>
    public List<Reward> GetRewardArr(int stage)
    {
        var grown = CountGrowth(stage);
        return [.. rewardArr.Select(reward => reward.GetReward(grown))];
    }
}

[Content("Collection/home_map/home_gathering_spot_common_config")]
public sealed class HomeGatheringSpotCommonCollection { public HomeGatheringSpotCommonConfig[] dataGroups = []; }

public sealed class HomeGatheringSpotCommonConfig
{
    public int commonConfigId, defaultNumberTeam;

    /// <summary>Seconds that a film saves, and a price in gems.</summary>
    public int timeReduceWatchAds, skipGemNumberRequire, skipGemTimeReduce;

    /// <summary>Seconds after which a find that is left alone is as much as a closer look would make of it.</summary>
    public int timeToGrow;
    public HomeGatheringSpotUnlockConfig[] unlockConfigArr = [];
}

public sealed class HomeGatheringSpotUnlockConfig : HomeUnlockConfig
{
    public int intervalRandomSpot, maxNumberSpot, minNumberRandomSpot, maxNumberRandomSpot;

    /// <summary>What lies at the first of its places when the stage is won; below 0 for nothing.</summary>
    public int firstTimeSpawnSpotId;

    internal override (int, int, int, int) Rate => (intervalRandomSpot, maxNumberSpot, minNumberRandomSpot, maxNumberRandomSpot);
}
