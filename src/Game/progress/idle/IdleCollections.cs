namespace Lanternhold;

/// <summary>What a level of the rent pays each minute.</summary>
[Content("Collection/idle/idle_reward_level_config")]
public sealed class IdleRewardLevelCollection { public IdleRewardLevelConfig[] dataGroups = []; }

public sealed class IdleRewardLevelConfig
{
    public int level;
    public float goldPerMin, scrollPerMin;

    /// <summary>Rent Stamps for the next level; 0 for the last one.</summary>
    public int numberRequireToUpgrade;
}

[Content("Collection/idle/quick_earn_idle_reward_config")]
public sealed class QuickEarnIdleRewardCollection { public QuickEarnIdleRewardConfigData dataGroups = new(); }

public sealed class QuickEarnIdleRewardConfigData
{
    /// <summary>Hours that are paid at once, and what their text calls them.</summary>
    public int quickEarnTotal, intervalIdle;

    /// <summary>The longest time, in seconds, for which rent waits.</summary>
    public int maxIdle;

    /// <summary>The currencies in which it is paid, in this order.</summary>
    public RewardWithBonus[] rewards = [];
}

[Content("Collection/idle/idle_card_config")]
public sealed class IdleCardCollection { public IdleCardConfigData dataGroups = new(); }

public sealed class IdleCardConfigData
{
    /// <summary>Seconds for which a card is good.</summary>
    public float duration;

    /// <summary>How much longer rent waits with one, in units of so many seconds.</summary>
    public int numberBonusMaxIdle;
    public float timePerBonusMaxIdle;
}
