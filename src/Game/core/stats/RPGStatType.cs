namespace Lanternhold;

/// <summary>What a unit has numbers for. Stored in collections and saves; the values never change.</summary>
public enum RPGStatType
{
    None = -2, Attack = 0, AttackSpeed = 1, CritChance = 2, CritDamage = 3, DetectRange = 4, AttackRange = 5,
    Health = 6, HealthRegen = 7, Dodge = 8, MoveSpeed = 9, SilverGain = 10, RespawnCooldown = 11,
    Defense = 12, TauntTime = 13, Income = 14, BuildingCost = 15, MoreEnemy = 100, MeleeDamage = 102,
    RangeDamage = 103, MeleeResistance = 104, RangeResistance = 105, LifeSteal = 106, SpawnTime = 107,
    SpawnUnitBonus = 108, SilverDrop = 109, ReductionActiveCooldown = 110, ReductionAttackCooldown = 111,
    ReductionEnemyCount = 112, Slow = 113, HpHealAllSource = 114, MultiShoot = 115, BuildingTargetCount = 117,
    BuildingSpawnBonusByLevel = 118, BonusMaxStackPoison = 119, BuildingSpawnBonus = 120, SkillRadius = 121,
    ScaleUnit = 122, RatePower = 123, BonusMaxStackBurningDOT = 124, AttackCooldown = 125,
}
