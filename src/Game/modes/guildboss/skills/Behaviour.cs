namespace Lanternhold;

/// <summary>The skills and habits of bosses that a circle fights, by the numbers that their records name.</summary>
public enum BossGuildAbilityType
{
    PoisonBreath = 10013, IronTail = 10014, Predator = 10015, VenomSwamp = 10016, PoisonMist = 10017, SwampBlossom = 10018, AbyssGate = 10019,
    PoisonBreath2 = 10020, IronTail2 = 10021, Predator2 = 10022,

    PoisonResistance = 10023, BurnResistance = 10024, HardenScale = 10025, PresenceOfGod = 10026, FreezingPoison = 10027,
}

/// <summary>Numbers of a skill. Damage is a part of the boss's attack, everything that lasts is in seconds.</summary>
public enum BossGuildAbilityParam
{
    Duration_Skill = 0, Number_Projectile = 4, Speed_Projectile = 5, Speed_Follow_Hero = 6, Duration_Follow_Hero = 7, Duration_Indicator = 8, Damage_Percent = 9,
    Interval_Deal_Damage = 10, Duration_Anim_Skill_Loop = 11, Duration_Anim_Execute_Skill_Loop = 12, Duration_Poison = 14, Duration_Poison_Stack = 15,
    Interval_Poison_Execute = 16, Slow_Percent = 17, Duration_Slow = 18, Interval_Move = 19, X_Min = 21, X_Max = 22, Duration_Exits_Projectile = 25,
    Rate_Top = 26, Rate_Mid = 27, Rate_Bot = 28, Y_Top = 29, Y_Mid = 30, Y_Bot = 31, Reduce_Percent = 32, Reduce_Move_Speed_Percent = 33,
    Reduce_Attack_Speed_Percent = 34,
}

/// <summary>What each boss casts in each phase.</summary>
[Content("Collection/boss_guild_mode/boss_guild_behaviour_config")]
public sealed class BossGuildBehaviourCollection
{
    public BossGuildBehaviourConfig[] dataGroups = [];

    public BossGuildBehaviourConfig? GetBehaviourConfig(int id) => Array.Find(dataGroups, boss => boss.id == id);
}

public sealed class BossGuildBehaviourConfig
{
    [Field(Names = typeof(Unit))] public int id;
    public BossGuildPhaseConfig[] phaseConfigs = [];
}

public sealed class BossGuildPhaseConfig
{
    /// <summary>From 1.</summary>
    public int phaseId;

    /// <summary>Seconds between the end of one skill and the next one.</summary>
    public float interval;

    /// <summary>In the order in which they are cast.</summary>
    public BossGuildAbilityConfig[] abilityConfigs = [];
}

public sealed class BossGuildAbilityConfig
{
    /// <summary>For those who read the file.</summary>
    public string skillName = "";

    /// <summary>A <see cref="BossGuildAbilityType"/>.</summary>
    public int skillId;

    /// <summary>Seconds from its end until it can be cast again.</summary>
    public float cooldown;
    public BossGuildAbilityStatConfig[] abilityStatConfigs = [];
}

public sealed class BossGuildAbilityStatConfig
{
    public BossGuildAbilityParam statParam;
    public float statValue;
}
