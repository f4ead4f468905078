namespace Lanternhold;

/// <summary>The long table: its plates in their order.</summary>
[Content("Collection/events/christmas/christmas_roll_config")]
public sealed class ChristmasRollConfigCollection { public BaseEventRollConfigData[] dataGroups = []; }

public sealed class BaseEventRollConfigData
{
    /// <summary>Its place at the table.</summary>
    public int id;
    public Reward reward = new();
    public int rarity;

    /// <summary>Only whole weights count.</summary>
    public float weight;

    /// <summary>How often it can be won in one feast; 0 for any number.</summary>
    public int limit;

    /// <summary>One of the things of this feast, of which one comes for certain after a while.</summary>
    [NotStored] public bool IsItem => reward.resType == ResourceType.Item;
}

/// <summary>What so many turns cost together.</summary>
[Content("Collection/events/christmas/christmas_roll_cost")]
public sealed class ChristmasRollCostCollection { public BaseEventRollCostData[] dataGroups = []; }

public sealed class BaseEventRollCostData
{
    public int gachaCount;
    public CostRequire cost = new();
}

/// <summary>Behind the small doors.</summary>
[Content("Collection/events/christmas/christmas_daily_checkin_rewards")]
public sealed class ChristmasDailyCheckinRewardsCollection { public BaseEventDailyCheckinData[] dataGroups = []; }

public sealed class BaseEventDailyCheckinData
{
    public int id;
    public Reward reward = new();
}
