namespace Lanternhold;

// The stats of fighting units, and what is added to them for a while or for good.
public static partial class BattleManager
{
    /// <summary>What a fighter begins with at a level. Buildings have theirs in the rows of their forms, the hero in his own.</summary>
    public static CharacterStats GetStatUnit(int unitId, int level) => CharacterService.GetCharacterStats(U.GetUnitType(unitId), unitId, level);

    public static Dictionary<RPGStatType, float> ConvertRPGStat(CharacterStats stats) => new()
    {
        [RPGStatType.Attack] = stats.attack, [RPGStatType.MeleeDamage] = stats.meleeDamage, [RPGStatType.RangeDamage] = stats.rangeDamage,
        [RPGStatType.AttackSpeed] = stats.attackSpeed, [RPGStatType.CritChance] = stats.critChance, [RPGStatType.CritDamage] = stats.critDamage,
        [RPGStatType.DetectRange] = stats.detectRange, [RPGStatType.AttackRange] = stats.attackRange, [RPGStatType.Health] = stats.health,
        [RPGStatType.HealthRegen] = stats.healthRegen, [RPGStatType.Dodge] = stats.dodge, [RPGStatType.MoveSpeed] = stats.moveSpeed,
        [RPGStatType.SilverGain] = stats.silverGain, [RPGStatType.RespawnCooldown] = stats.respawnCooldown, [RPGStatType.Defense] = stats.defense,
        [RPGStatType.TauntTime] = stats.TauntTime, [RPGStatType.Income] = stats.income, [RPGStatType.MoreEnemy] = stats.moreEnemy,
        [RPGStatType.ScaleUnit] = stats.scale, [RPGStatType.AttackCooldown] = stats.attackCooldown,
    };

    public static Dictionary<RPGStatType, float> ConvertRPGStat(IEnumerable<StatModel> stats)
    {
        var table = new Dictionary<RPGStatType, float>();
        foreach (var stat in stats) table.TryAdd(stat.statType, stat.statValue);
        return table;
    }

    /// <summary>
    /// Adds a bonus to a unit, for some seconds of game time or, with 0, until the same object is removed.
    /// Attack means the damage that the unit does; of the hero it is a stat of its own.
    /// </summary>
    public static void BonusStats(UnitBattleInterface? unit, RPGStatType type, RPGStatModifier? statMod, float duration = 0, bool update = true, Action? onComplete = null)
    {
        if (unit == null || statMod == null) return;
        if (HasNoStats(unit)) return;
        type = OwnStat(unit, type);
        unit.Stats!.AddStatModifier(type, statMod, update);
        TellStat(unit, type);
        if (duration > 0) End().Forget($"The end of a bonus of {unit}");

        async Task End()
        {
            await Wait.Seconds(duration, Clock.Scaled, SceneLoadAsync.WhileScene);
            RemoveStat(unit, type, statMod, update);
            onComplete?.Invoke();
        }
    }

    /// <summary>The pieces of a fence have none of their own; everybody else should.</summary>
    static bool HasNoStats(UnitBattleInterface unit)
    {
        if (unit.Stats == null && !unit.Is(UnitTag.Wall)) Log.Error($"stats null {unit.UnitId}");
        return unit.Stats == null;
    }

    public static void BonusStats(int uniqueId, RPGStatType type, RPGStatModifier? statMod, float duration = 0, bool update = true) =>
        BonusStats(GetUnitBattle(uniqueId), type, statMod, duration, update);

    public static void RemoveStat(UnitBattleInterface? unit, RPGStatType type, RPGStatModifier? statMod, bool update = true)
    {
        if (unit == null || statMod == null) return;
        if (HasNoStats(unit)) return;
        type = OwnStat(unit, type);
        unit.Stats!.RemoveStatModifier(type, statMod, update);
        TellStat(unit, type);
    }

    public static void RemoveStat(int uniqueId, RPGStatType type, RPGStatModifier? statMod, bool update = true) =>
        RemoveStat(GetUnitBattle(uniqueId), type, statMod, update);

    /// <summary>The stat that a bonus on that type means for a unit.</summary>
    internal static RPGStatType OwnStat(UnitBattleInterface unit, RPGStatType type) =>
        type != RPGStatType.Attack || unit is HeroDataContainer ? type : unit.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage;

    /// <summary>Lets a unit act on a change of its stats.</summary>
    internal static void TellStat(UnitBattleInterface unit, RPGStatType type)
    {
        switch (type)
        {
            case RPGStatType.Health: unit.Observer.Emit(UnitEventName.AddBuffHp); break;
            case RPGStatType.AttackRange: unit.Observer.Emit(UnitEventName.UpdateAttackRange); break;
            case RPGStatType.MoveSpeed: unit.Observer.Emit(UnitEventName.UpdateMoveSpeed); break;
            case RPGStatType.AttackSpeed: unit.Observer.Emit(UnitEventName.UpdateAttackSpeed); break;
            case RPGStatType.ScaleUnit: unit.Observer.Emit(UnitEventName.UpdateScale); break;
        }
    }

    /// <summary>-1 when nobody is registered under that number.</summary>
    public static float GetStat(int uniqueId, RPGStatType statType) => GetUnitBattle(uniqueId)?.GetStat(statType) ?? -1;
    public static RPGStatCollection? GetStats(int uniqueId) => GetUnitBattle(uniqueId)?.Stats;
    public static float GetCurrentHealth(int uniqueId) => GetUnitBattle(uniqueId)?.CurrentHealth ?? 0;
    public static float GetMaxHealth(int uniqueId) => GetUnitBattle(uniqueId)?.MaxHealth ?? 0;
}
