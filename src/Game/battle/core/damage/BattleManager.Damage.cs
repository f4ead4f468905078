namespace Lanternhold;

// Every hit of the battle. Whoever takes part may change it on its way: the delivery goes through the channels of both units.
public static partial class BattleManager
{
    /// <summary>A unit strikes another with its own damage.</summary>
    public static void TakeDamage(UnitBattleInterface? attacker, UnitBattleInterface? defender, float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var isMelee = attacker.DamageType == DamageType.MeleeDamage;
        Strike(attacker, defender, attacker.GetStat(isMelee ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage), dmgRate, attackType, attacker.DamageType, isOwnBlow: true);
    }

    /// <summary>The same with a damage that an effect brings along: poison.</summary>
    public static void TakeDamageRawWithEffect(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, AttackType attackType,
        float dmgRate, DamageType damageType)
    {
        if (!IsDie(defender) && !IsDie(attacker)) Strike(attacker, defender, damageRaw, dmgRate, attackType, damageType, isOwnBlow: false);
    }

    static void Strike(UnitBattleInterface attacker, UnitBattleInterface defender, float damage, float rate, AttackType attackType, DamageType damageType, bool isOwnBlow)
    {
        var dodge = defender.GetStat(RPGStatType.Dodge);
        if (dodge == -1) return;
        if (Rng.Game.Chance(dodge))
        {
            defender.Observer.EmitEvent(UnitEventName.Dodge);
            return;
        }
        var hit = new TakeDamageByUnitDelivery { attacker = attacker, defender = defender, baseDamage = damage, attackType = attackType };
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        Tell(attacker, UnitEventName.PreAttack, hit);
        if (IsCancelled(hit)) return;
        var critical = RollCritical(attacker, hit);
        hit.finalDamage = Compute(hit, critical, Resistance(hit, damageType), rate);
        Credit(attacker, hit.finalDamage);
        if (IsKept(hit)) return;
        if (isOwnBlow)
        {
            Tell(attacker, UnitEventName.CalculateSuccessFinalDamage, hit);
            Tell(defender, UnitEventName.CalculateSuccessFinalDamage, hit);
        }
        SubHp(defender, hit, hit.isCritical ? HealChangeTypes.CritDamage : HealChangeTypes.Normal);
        Landed(attacker, hit);
    }

    /// <summary>Damage of a weapon's skill.</summary>
    public static void TakeDamageByWeapon(UnitBattleInterface? attacker, UnitBattleInterface? defender, int weaponId, float damageRaw, DamageType damageType,
        float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var hit = new TakeDamageByWeaponDelivery { attacker = attacker, defender = defender, damageType = damageType, baseDamage = damageRaw, attackType = attackType };
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        Tell(attacker, UnitEventName.PreAttack, hit);
        if (IsCancelled(hit)) return;
        var critical = RollCritical(attacker, hit);
        hit.finalDamage = Math.Max(0, Compute(hit, critical, Resistance(hit, damageType), dmgRate));
        if (attacker.Unit.unitType == UnitType.Hero) StatisticInGameService.Add(DamageSource.hero_weapon, weaponId, hit.finalDamage);
        else if (attacker.Unit.unitType == UnitType.Ally) StatisticInGameService.Add(DamageSource.ally_weapon, weaponId, hit.finalDamage, attacker.UnitId);
        if (IsKept(hit)) return;
        Tell(attacker, UnitEventName.CalculateSuccessFinalDamage, hit);
        SubHp(defender, hit, hit.isCritical ? HealChangeTypes.CritDamage : HealChangeTypes.Normal);
        Landed(attacker, hit);
        if (attackType == AttackType.Active) Tell(attacker, UnitEventName.ActiveSkill, hit);
    }

    /// <summary>Damage that no blow made: of the ground, of effects, skills and favors. The source may name the unit behind it.</summary>
    public static void TakeDamageRaw(float damageRaw, UnitBattleInterface? defender, float critDmg = 0, DamageType damageType = DamageType.MeleeDamage,
        bool isCrit = false, float dmgRate = 1, object? source = null, UnitBattleInterface? attackUnitBattleInterface = null)
    {
        if (IsDie(defender)) return;
        var attacker = attackUnitBattleInterface ?? TryGetUnitBattleInterface(source);
        var hit = new TakeDamageRawDelivery
        {
            attacker = attacker, defender = defender, damageType = damageType, baseDamage = damageRaw, isCritical = isCrit, attackType = AttackType.Other,
        };
        var resistance = Resistance(hit, damageType);
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        Tell(attacker, UnitEventName.PreAttack, hit);
        if (IsCancelled(hit)) return;
        hit.finalDamage = Math.Max(0, Compute(hit, critDmg, resistance, dmgRate));
        Tell(attacker, UnitEventName.CalculateSuccessFinalDamage, hit);
        Tell(defender, UnitEventName.CalculateSuccessFinalDamage, hit);
        if (IsKept(hit)) return;
        SubHp(defender, hit, HealChangeTypes.DamageUnDefined);
        Tell(attacker, UnitEventName.AttackTargetTakeDamageRaw, hit);
        Tell(defender, UnitEventName.TakeDamageSuccess, hit);
    }

    /// <summary>Damage that nobody can cancel.</summary>
    public static void TakeDamageInstantKill(UnitBattleInterface? defender, float damageInstantKill, float critDmg = 0, DamageType damageType = DamageType.MeleeDamage,
        bool isCrit = false, float dmgRate = 1, bool activeEventSubHpInstantKill = false)
    {
        if (IsDie(defender)) return;
        var hit = new TakeDamageRawDelivery { defender = defender, damageType = damageType, baseDamage = damageInstantKill, isCritical = isCrit, attackType = AttackType.Other };
        var resistance = Resistance(hit, damageType);
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        hit.finalDamage = Math.Max(0, Compute(hit, critDmg, resistance, dmgRate));
        SubHp(defender, hit, HealChangeTypes.DamageUnDefined, activeEventSubHpInstantKill);
        Tell(defender, UnitEventName.TakeDamageSuccess, hit);
    }

    public static void TakeDamageByPet(UnitBattleInterface? attacker, float damageRaw, UnitBattleInterface? defender, float critDmg, DamageType damageType,
        bool isCrit = false, float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var hit = new TakeDamageRawDelivery
        {
            attacker = attacker, defender = defender, damageType = damageType, baseDamage = damageRaw, isCritical = isCrit, attackType = attackType,
        };
        var resistance = Resistance(hit, damageType);
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        if (IsCancelled(hit)) return;
        hit.finalDamage = Math.Max(0, Compute(hit, critDmg, resistance, dmgRate));
        if (IsKept(hit)) return;
        if (attacker.Unit.unitType == UnitType.Npc) StatisticInGameService.Add(DamageSource.pet, attacker.UnitId, hit.finalDamage);
        SubHp(defender, hit, HealChangeTypes.DamageUnDefined);
        Tell(defender, UnitEventName.TakeDamageSuccess, hit);
        if (attackType == AttackType.BasicAttack) Tell(attacker, UnitEventName.BasicAttackTrigger, hit);
    }

    /// <summary>A tower hits. Its critical hits follow its own stats.</summary>
    public static void TakeDamageByBuilding(UnitBattleInterface? tower, float damageRaw, UnitBattleInterface? defender, DamageType damageType = DamageType.RangedDamage,
        float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (IsDie(defender) || IsDie(tower)) return;
        var hit = new TakeDamageRawDelivery { attacker = tower, defender = defender, damageType = damageType, baseDamage = damageRaw, attackType = attackType };
        Tell(defender, UnitEventName.ReduceDamageBossCard50067, hit);
        var critical = RollCritical(tower, hit);
        var resistance = LimitedResistance(hit, damageType);
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        if (IsCancelled(hit)) return;
        hit.finalDamage = Math.Max(0, Compute(hit, critical, resistance, dmgRate));
        Tell(tower, UnitEventName.CalculateSuccessFinalDamage, hit);
        StatisticInGameService.Add(DamageSource.building, tower.UnitId, hit.finalDamage);
        if (IsKept(hit)) return;
        SubHp(defender, hit, HealChangeTypes.DamageUnDefined);
        Tell(tower, UnitEventName.AttackTarget, hit);
    }

    /// <summary>Damage of an item's perk: it takes what it says, whatever protects the defender.</summary>
    public static void TakeDamageByPerk(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, int itemId, int rarityPerk, float dmgRate = 1)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var hit = Perk(attacker, defender, damageRaw);
        Tell(defender, UnitEventName.PreTakeDamage, hit);
        var damage = hit.finalDamage = Sound(damageRaw * dmgRate);
        Tell(attacker, UnitEventName.CalculateSuccessFinalDamage, hit);
        if (!hit.isIgnoreAttack) defender.HealthChange(-(damage = Math.Max(0, damage)));
        Tell(defender, UnitEventName.TakeDamageSuccessByPerk, hit);
        Tell(attacker, UnitEventName.AttackTarget, hit);
        StatisticInGameService.Add(DamageSource.perk_4, itemId, damage, rarityPerk);
        if (!hit.isHideTextDamage) ShowDamage(damage, defender.UnitTransform.Position, HealChangeTypes.Normal);
    }

    /// <summary>The same when the attacker may have fallen.</summary>
    public static void TakeDamageByPerkHeroDie(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, int itemId, int rarityPerk, float dmgRate = 1)
    {
        if (IsDie(defender)) return;
        var hit = Perk(attacker, defender, damageRaw);
        hit.finalDamage = Sound(damageRaw * dmgRate);
        var damage = Math.Max(0, hit.finalDamage);
        defender.HealthChange(-damage);
        Tell(attacker, UnitEventName.AttackTarget, hit);
        StatisticInGameService.Add(DamageSource.perk_4, itemId, damage, rarityPerk);
        if (!hit.isHideTextDamage) ShowDamage(damage, defender.UnitTransform.Position, HealChangeTypes.Normal);
    }

    static TakeDamageByWeaponDelivery Perk(UnitBattleInterface? attacker, UnitBattleInterface defender, float damage) =>
        new() { attacker = attacker, defender = defender, damageType = DamageType.MeleeDamage, baseDamage = damage, attackType = AttackType.Perk };

    // ---- steps of a hit

    static void Tell(UnitBattleInterface? unit, EventId name, TakeDamageBaseDelivery hit) => unit?.Observer.EmitEventTakeDamageData(name, hit);

    static bool IsCancelled(TakeDamageBaseDelivery hit)
    {
        if (hit.isIgnoreAttack) Tell(hit.defender, UnitEventName.IgnoreTakeDamage, hit);
        return hit.isIgnoreAttack;
    }

    static bool IsKept(TakeDamageBaseDelivery hit)
    {
        if (hit.isIgnoreSubHp) Tell(hit.defender, UnitEventName.IgnoreSubHp, hit);
        return hit.isIgnoreSubHp;
    }

    /// <summary>What a critical hit adds to the damage: 0 when it is none.</summary>
    static float RollCritical(UnitBattleInterface attacker, TakeDamageBaseDelivery hit)
    {
        hit.isCritical = Rng.Game.Chance(attacker.GetStat(RPGStatType.CritChance) + hit.criticalRateBonus) || hit.isForceCritical;
        if (!hit.isCritical) return 0;
        attacker.Observer.EmitEvent(UnitEventName.CritDmg);
        return attacker.GetStat(RPGStatType.CritDamage) + hit.criticalDamageBonus;
    }

    static float Resistance(TakeDamageBaseDelivery hit, DamageType damageType)
    {
        Tell(hit.defender, UnitEventName.ReduceDamageBossCard50067, hit);
        return LimitedResistance(hit, damageType);
    }

    static float LimitedResistance(TakeDamageBaseDelivery hit, DamageType damageType)
    {
        var stat = damageType == DamageType.MeleeDamage ? RPGStatType.MeleeResistance : RPGStatType.RangeResistance;
        return StatLimits.Hold(stat, hit.defender.GetStat(stat) + hit.reduceDamagePercent);
    }

    static float Compute(TakeDamageBaseDelivery hit, float critical, float resistance, float rate) => Sound(
        (1 - resistance) * ((1 - hit.defender.GetStat(RPGStatType.Defense)) *
            ((critical + 1) * (hit.totalFlatDamageStatMod + hit.baseDamage * (hit.totalPercentDamageStatMod + 1))) * rate));

    /// <summary>A killing blow may be as large as numbers get: no unit's health must become something that is no number.</summary>
    static float Sound(float damage) => float.IsNaN(damage) ? 0 : Math.Clamp(damage, float.MinValue, float.MaxValue);

    static void Landed(UnitBattleInterface attacker, TakeDamageBaseDelivery hit)
    {
        Tell(hit.defender, UnitEventName.TakeDamageSuccess, hit);
        if (!hit.isBlockTaunt) Tell(hit.defender, UnitEventName.WasAttacked, hit);
        Tell(attacker, UnitEventName.AttackTarget, hit);
        if (hit.attackType == AttackType.BasicAttack) Tell(attacker, UnitEventName.BasicAttackTrigger, hit);
    }

    static void Credit(UnitBattleInterface attacker, float damage)
    {
        if (attacker.Unit.unitType == UnitType.Hero) StatisticInGameService.Add(DamageSource.hero, attacker.UnitId, damage);
        else if (attacker.Unit.unitType == UnitType.Ally) StatisticInGameService.Add(DamageSource.ally, attacker.UnitId, damage);
    }

    /// <summary>Takes the health, after the last who may still soften the hit: shields.</summary>
    public static void SubHp(UnitBattleInterface defender, TakeDamageBaseDelivery hit, HealChangeTypes type, bool canSoften = true)
    {
        if (U.IsBoss(defender.UnitId)) EventGamePlayManager.Emit(EventName.GamePlay.BuffFinalDameBoss, hit);
        if (canSoften)
        {
            Tell(defender, UnitEventName.AfterOnTakeDamage, hit);
            Tell(defender, UnitEventName.OnTakeDamage, hit);
        }
        defender.HealthChange(-hit.finalDamage);
        if (!hit.isHideTextDamage) ShowDamage(hit.finalDamage, defender.UnitTransform.Position, type);
    }

    /// <summary>The unit itself, or the one that a card, a weapon or an effect says it belongs to.</summary>
    public static UnitBattleInterface? TryGetUnitBattleInterface(object? source) =>
        source as UnitBattleInterface ?? (source as IUnitBattleInterfaceSource)?.GetUnitSource();
}

/// <summary>A source of damage that acts for a unit.</summary>
public interface IUnitBattleInterfaceSource
{
    UnitBattleInterface? GetUnitSource();
}
