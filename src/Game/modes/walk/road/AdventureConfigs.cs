namespace Lanternhold;

[Content("Collection/adventure_mode/adventure_common_config")]
public sealed class AdventureCommonConfigCollection { public AdventureCommonConfig[] dataGroups = []; }

public sealed class AdventureCommonConfig
{
    public int maxTicket;

    /// <summary>The row to which diamond shoes lead.</summary>
    public int diamondSkipStep;

    /// <summary>Of a battle, for whoever has no ticket left.</summary>
    public int gemEnterDungeonPrice;

    /// <summary>How the Gloam grow with the hero: <see cref="OutingStage.Level"/>.</summary>
    public float scaleEnemyLevelX, scaleEnemyLevelY;
}

[Content("Collection/adventure_mode/adventure_stage_config")]
public sealed class AdventureModeCollection
{
    public OutingStage[] dataGroups = [];

    /// <summary>The last one stands for a stage that does not exist.</summary>
    public OutingStage GetAdventureConfig(int stage) => Array.Find(dataGroups, row => row.stageId == stage) ?? dataGroups[^1];
}

/// <summary>How much stronger everybody is: in most battles, and in hard ones.</summary>
[Content("Collection/adventure_mode/adventure_power_config")]
public sealed class AdventurePowerStageCollection { public AdventurePowerStageConfig[] dataGroups = []; }

public sealed class AdventurePowerStageConfig
{
    public int id;
    public Difficulty difficulty;
    public float statAtk, statHp;
}

[Content("Collection/adventure_mode/adventure_stage_reward_config")]
public sealed class AdventureStageRewardCollection { public AdventureStageRewardData[] dataGroups = []; }
public sealed class AdventureStageRewardData { public int stageId; public Reward[] rewards = []; }

[Content("Collection/adventure_mode/adventure_chest_reward_config")]
public sealed class AdventureChestRewardCollection { public AdventureChestRewardData[] dataGroups = []; }

[Content("Collection/adventure_mode/adventure_hero_reward_config")]
public sealed class AdventureHeroRewardCollection { public AdventureChestRewardData[] dataGroups = []; }
public sealed class AdventureChestRewardData { public int id; public Reward[] rewards = []; }

[Content("Collection/adventure_mode/gate_time_config")]
public sealed class GateTimeConfigCollection { public GateTimeConfig[] dataGroups = []; }

public sealed class GateTimeConfig
{
    public int id;

    /// <summary>Seconds until it opens.</summary>
    public long gateTime;

    /// <summary>So many films help, and each by so many seconds.</summary>
    public int adsTime, timeSpeedUpPerAds;

    /// <summary>For all of its time; the rest of it costs its part.</summary>
    public float gemSkipPrice;
}
