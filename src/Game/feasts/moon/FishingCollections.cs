namespace Lanternhold;

public enum RarityRod { RodRare, RodEpic, RodLegendary }

/// <summary>What lives in the lakes. There are three of them: the better the needle was stopped, the higher their number, and the likelier rare fish are.</summary>
[Content("Collection/events/mid_autumn/go_fishing/go_fishing_config_*")]
public sealed class GoFishingCollection { public GoFishingConfig[] dataGroups = []; }

public sealed class GoFishingConfig
{
    public int idLake;

    /// <summary>So many kilograms of fish open it; and so many bring its king up.</summary>
    public float expToUnlock, kgUnlockKing;
    public FishRarityConfig[] fishRarityConfigs = [];

    public FishRarityConfig? Of(FishRarity rarity) => Array.Find(fishRarityConfigs, row => row.fishRarity == rarity);
}

public sealed class FishRarityConfig
{
    /// <summary>A weight; for special ones and kings a chance from 0 to 1, which comes before all weights.</summary>
    public float rarityFishRate;
    public FishRarity fishRarity;
    public FishRewardConfig[] fishRewardConfigs = [];
    public InfoFish[] infoFishs = [];

    [NotStored] public bool IsWeighed => fishRarity is not (FishRarity.Special or FishRarity.King);
}

public sealed class FishRewardConfig
{
    public Reward reward = new();
    public int rewardFishRate;
}

public sealed class InfoFish
{
    public int idFish, fishVisualWeight;
    public float minKg, maxKg;
}

[Content("Collection/events/mid_autumn/go_fishing/fish_rod_config")]
public sealed class FishRodCollection { public FishRodConfig[] dataGroups = []; }

public sealed class FishRodConfig
{
    public int idRod;

    /// <summary>So many kilograms of fish earn it; 0 for one that is had in other ways.</summary>
    public float kgUnlockRod;
    public RarityRod rarityRod;

    /// <summary>How wide the green bar is, of its track.</summary>
    public float scale;
    public FishRodBonusWithLake[] fishRodBonusWithLake = [];
}

public sealed class FishRodBonusWithLake
{
    public int idLake;
    public FishRodBonusWeighRarity[] listBonusWeigh = [];
}

public sealed class FishRodBonusWeighRarity
{
    public FishRarity fishRarity;

    /// <summary>Makes fish of the rarity so much likelier.</summary>
    public int bonusWeigh;

    /// <summary>Brings them in so much faster.</summary>
    public float speedCatchFish = 1;
}

[Content("Collection/events/mid_autumn/mid_autumn_common_config")]
public sealed class MidAutumnCommonCollection { public MidAutumnCommonConfig dataGroups = new(); }

public sealed class MidAutumnCommonConfig : FishingRules
{
    /// <summary>Of the fund, for each lure.</summary>
    public int growthFundPoint;
}
