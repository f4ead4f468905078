namespace Lanternhold;

/// <summary>The stats of enemies and bosses, by level.</summary>
[Content("Collection/gameplay/enemy/enemy_stat_config")]
public sealed class EnemyStatCollection
{
    public EnemyStatConfig[] dataGroups = [];

    /// <summary>The enemy's record; the last one for an enemy without.</summary>
    public EnemyStatConfig? GetData(int enemyId) => Array.Find(dataGroups, e => e.enemyId == enemyId) ?? dataGroups.LastOrDefault();
}

public sealed class EnemyStatConfig : UnitStatConfig
{
    [Field(Names = typeof(Unit))] public int enemyId;
}

/// <summary>What every elite enemy gets.</summary>
[Content("Collection/gameplay/world_map/bonus_enemy_elite")]
public sealed class BonusEnemyEliteCollection { public BonusEnemyEliteConfig[] dataGroups = []; }

public sealed class BonusEnemyEliteConfig
{
    public RPGStatModType modType;
    public RPGStatType statType;
    public float valueBonus;
}

/// <summary>What enemies go for, the first first, as windows tell it. The fighting follows the parts of each enemy's template.</summary>
[Content("Collection/gameplay/enemy/enemy_target_priority")]
public sealed class EnemyTargetPriorityCollection
{
    public EnemyTargetPriorityConfig[] dataGroups = [];

    /// <summary>The enemy's record; the last one for an enemy without.</summary>
    public EnemyTargetPriorityConfig? GetById(int enemyId) => Array.Find(dataGroups, e => e.enemyId == enemyId) ?? dataGroups.LastOrDefault();
}

public sealed class EnemyTargetPriorityConfig
{
    public int enemyId;
    public TargetPriorityConfig[] targetPriorityConfigs = [];
}

public enum TargetPriorityType { BaseCastle = 0, Hero = 1, ClosestUnit = 2, Barrier = 3, ClosestBuilding = 4 }

public sealed class TargetPriorityConfig
{
    public TargetPriorityType targetPriorityType;
    public int priority;
}
