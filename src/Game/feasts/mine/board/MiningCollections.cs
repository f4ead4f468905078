using System.Globalization;

namespace Lanternhold;

/// <summary>What things in the mine are like.</summary>
[Content("Collection/events/halloween/halloween_mining_cell_config")]
public sealed class HalloweenMiningCellCollection
{
    public HalloweenMiningCellConfig[] dataGroups = [];

    Dictionary<HalloweenMiningCellType, HalloweenMiningCellConfig>? byType;

    public HalloweenMiningCellConfig this[HalloweenMiningCellType type] => (byType ??= dataGroups.ToDictionary(row => row.cellType))[type];
}

public sealed class HalloweenMiningCellConfig
{
    public HalloweenMiningCellType cellType;

    /// <summary>What has a higher one lies on top.</summary>
    public int layerOrder;
    public int cellSizeColumnCount = 1, cellSizeRowCount = 1;

    /// <summary>Its template is "Halloween/mining_cell_container_" and this.</summary>
    public int cellContainerId;
    public int baseNumberPickaxeRequire;

    /// <summary>The Sniffer smells it, unless this is 0.</summary>
    public int radarPreviewContainerId;

    /// <summary>A rock lies on it.</summary>
    public bool isHasHardObject;

    /// <summary>It is taken along with all others that lie open.</summary>
    public bool isReward;
    public Reward[] arrReward = [];
    public int rankingPoint;
    public bool isAbleX2Reward;

    public IEnumerable<Reward> GetListReward(bool isDouble) => arrReward.Select(reward =>
    {
        var copy = reward.GetCopy();
        if (isDouble) copy.resNumber *= 2;
        return copy;
    });
}

[Content("Collection/events/halloween/halloween_mining_common_config")]
public sealed class HalloweenMiningCommonCollection { public HalloweenMiningCommonConfig dataGroups = new(); }

public sealed class HalloweenMiningCommonConfig
{
    public int columnCount = 5, rowCount = 7;

    /// <summary>How far the Sniffer smells, in places.</summary>
    public float radarRadius;

    /// <summary>So many fields of a floor may bring a gold rush, each with this chance; who has few pickaxes is luckier.</summary>
    public int goldRushNumberCheck;
    public float goldRushBaseRate, goldRushConditionPickaxe, goldRushBonusRatePickaxe;

    /// <summary>In seconds.</summary>
    public int goldRushDuration;

    /// <summary>After so many fields rewards count twice, and each further field takes this part of it.</summary>
    public int x2RewardNumberBreak;
    public float x2RewardUsagePercent;

    /// <summary>How often it helps to polish a sleeper once more.</summary>
    public float rateUpgradeWatchAds;

    /// <summary>Seconds from one field to the next, when the mine digs by itself.</summary>
    public float autoMiningInterval;

    /// <summary>What a sleeper brings for the fund.</summary>
    public int fundPoint;

    /// <summary>How likely a floor has an odd pot; who has many pickaxes is luckier.</summary>
    public float mysteryPotBaseRate, mysteryPotBonusRate, mysteryPotCondition;
}

/// <summary>What lies on the floors, and in the gold rush.</summary>
[Content("Collection/events/halloween/halloween_mining_level_config"), Content("Collection/events/halloween/halloween_mining_level_gold_rush_config")]
public sealed class HalloweenMiningLevelCollection
{
    public HalloweenMiningLevelConfig[] dataGroups = [];

    /// <summary>Whoever is deeper than the table finds what its last row has.</summary>
    public HalloweenMiningLevelConfig this[int level] => Array.Find(dataGroups, row => row.Holds(level)) ?? dataGroups[^1];
}

public sealed class HalloweenMiningLevelConfig
{
    /// <summary>A floor, or the first and last of several: "3~5".</summary>
    public string levelRange = "";
    public HalloweenMiningLevelCellConfig[] arrCellConfig = [];
    public HalloweenMiningStatueSpawnWeight[] arrStatueSpawnWeight = [];

    internal bool Holds(int level)
    {
        var ends = levelRange.Split('~');
        return int.Parse(ends[0], CultureInfo.InvariantCulture) <= level && int.Parse(ends[^1], CultureInfo.InvariantCulture) >= level;
    }
}

public sealed class HalloweenMiningLevelCellConfig
{
    public HalloweenMiningCellType cellType;
    public int cellQuantity;
}

public sealed class HalloweenMiningStatueSpawnWeight
{
    public HalloweenMiningCellType statueCellType;
    public int statueSpawnWeight;
}

/// <summary>What sleepers guard, and how likely they are polished to which rarity.</summary>
[Content("Collection/events/halloween/halloween_mining_upgrade_statue_config")]
public sealed class HalloweenMiningUpgradeStatueCollection
{
    public HalloweenMiningUpgradeStatueConfig[] dataGroups = [];

    /// <summary>Those of sleepers that begin with that rarity.</summary>
    public HalloweenMiningUpgradeStatueRate[] this[Rarity start] => dataGroups.First(group => group.rarityGroup == start).halloweenMiningUpgradeStatueRate;
}

public sealed class HalloweenMiningUpgradeStatueConfig
{
    public int idGroup;
    public Rarity rarityGroup;
    public HalloweenMiningUpgradeStatueRate[] halloweenMiningUpgradeStatueRate = [];
}

public sealed class HalloweenMiningUpgradeStatueRate
{
    public Rarity rarity;
    public int weightRarity;
    public Reward[] rewards = [];
}
