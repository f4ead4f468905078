namespace Lanternhold;

/// <summary>The plain numbers of a kind of unit at a level, before anything in the battle changes them.</summary>
public sealed class CharacterStats
{
    public float attack, meleeDamage, rangeDamage, attackSpeed, critChance, critDamage, detectRange, attackRange, health, healthRegen, dodge, moveSpeed,
        silverGain, respawnCooldown, defense, moreEnemy, TauntTime, SpawnTime, slow, income, scale, attackCooldown;
}

/// <summary>Makes the living stats of a unit from plain ones.</summary>
public static class StatManager
{
    /// <summary>A collection with every stat there is. Power multiplies health and attack; a mini boss is twice as large.</summary>
    public static RPGStatCollection InitNewStatCollection(IReadOnlyDictionary<RPGStatType, float> defaultData, float ratePower = 1, bool isMiniBoss = false)
    {
        if (ratePower <= 0)
        {
            Log.Error("Rate GetPower <= 0");
            ratePower = 1;
        }
        var stats = new RPGStatCollection();
        foreach (var type in EnumService.Values<RPGStatType>())
        {
            var value = defaultData.GetValueOrDefault(type);
            if (type == RPGStatType.Health)
            {
                var health = stats.CreateStat<RPGVital>(type);
                health.StatBaseValue = ratePower * value;
                health.SetCurrentValueToMax();
            }
            else stats.CreateStat<RPGAttribute>(type).StatBaseValue =
                type == RPGStatType.Attack ? ratePower * value : type == RPGStatType.ScaleUnit && isMiniBoss ? 2 : value;
        }
        return stats;
    }
}
