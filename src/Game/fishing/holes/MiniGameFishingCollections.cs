namespace Lanternhold;

[Content("Collection/mini_game_fishing/mini_game_fishing_common_config")]
public sealed class MiniGameFishingCommonCollection { public MiniGameFishingCommonConfig dataGroups = new(); }

public sealed class MiniGameFishingCommonConfig : FishingRules
{
    public BuffScaleCatchFish[] buffScaleCatchFish = [];
    public BuffFishPointPercent[] buffFishPointPercent = [];

    /// <summary>Seconds of an outing, from the first cast.</summary>
    public float timeFishing = 60;

    /// <summary>How much more all rewards are for who watches a film.</summary>
    public float bonusReward;

    /// <summary>How fast a fish comes nearer or gets away, in a second.</summary>
    public float speedCatchFish = 20;
}

public sealed class BuffScaleCatchFish
{
    public int levelBuffScaleCatchFish;

    /// <summary>Of the net, of its track.</summary>
    public float valueBuffScaleCatchFish;
}

public sealed class BuffFishPointPercent
{
    public int levelBuffFishPointPercent;
    public float valueBuffFishPointPercent;
}

/// <summary>What bites, how often, and what it counts.</summary>
[Content("Collection/mini_game_fishing/mini_game_fishing_rate_config")]
public sealed class MiniGameFishingRateCollection { public MiniGameFishingRateConfig[] dataGroups = []; }

public sealed class MiniGameFishingRateConfig
{
    public int environmentId;
    public MiniGameFishingRateSubConfig[] miniGameFishingRateSubConfigs = [];
}

public sealed class MiniGameFishingRateSubConfig
{
    public float rarityFishRate, rarityFishRateLevel1, rarityFishRateLevel2;
    public FishRarity fishRarity;
    public InfoFishMiniGame[] infoFish = [];

    /// <summary>With the smell that the player has bought.</summary>
    public float GetWeighRarityFish() => MiniGameFishingService.CheckActiveBuff(MiniGameFishingService.smell) switch { 1 => rarityFishRateLevel1, 2 => rarityFishRateLevel2, _ => rarityFishRate };
}

public sealed class InfoFishMiniGame
{
    public int idFish;
    public float point;
}

/// <summary>The steps of a place. Each is paid once.</summary>
[Content("Collection/mini_game_fishing/mini_game_fishing_reward_config")]
public sealed class MiniGameFishingRewardCollection { public MiniGameFishingRewardConfig[] dataGroups = []; }

public sealed class MiniGameFishingRewardConfig
{
    public int pointUnlock;
    public Reward reward = new();
}

/// <summary>What a day with an outing pays.</summary>
[Content("Collection/mini_game_fishing/mini_game_fishing_reward_daily_config")]
public sealed class MiniGameFishingRewardDailyCollection { public MiniGameFishingRewardDailyConfig[] dataGroups = []; }

public sealed class MiniGameFishingRewardDailyConfig
{
    public int id;
    public Reward[] rewards = [];
}

/// <summary>Who else fishes here, and how many points he has. The first one is the easiest to beat.</summary>
[Content("Collection/mini_game_fishing/mini_game_fishing_point_ranking_config")]
public sealed class MiniGameFishingPointRankingCollection { public MiniGameFishingPointRankingConfig[] dataGroups = []; }

public sealed class MiniGameFishingPointRankingConfig
{
    public int pointUnlock;

    /// <summary>The text that names him.</summary>
    public string stringDesRarity = "";
}

/// <summary>What helps for one outing.</summary>
[Content("Collection/mini_game_fishing/mini_game_fishing_upgrade_config")]
public sealed class MiniGameFishingUpgradeCollection { public MiniGameFishingUpgradeConfig[] dataGroups = []; }

public sealed class MiniGameFishingUpgradeConfig
{
    public int idBuff;

    /// <summary>In their order.</summary>
    public MiniGameFishingUpgradeSubConfig[] miniGameFishingUpgradeSubConfigs = [];
}

public sealed class MiniGameFishingUpgradeSubConfig
{
    public int levelBuff, idCurrencyRequired;
    public float currencyNumberRequired;
    public PurchaseType purchaseType;

    public Resource GetResource() => new((MoneyType)idCurrencyRequired, currencyNumberRequired);
}
