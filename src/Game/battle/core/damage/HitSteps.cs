namespace Lanternhold;

/// <summary>What can happen to a hit. <see cref="HitKinds"/> says which of it happens to whose, and when.</summary>
static class HitSteps
{
    static bool Tell(UnitBattleInterface? unit, Event<TakeDamageBaseDelivery> name, in Hit hit)
    {
        unit?.Observer.Emit(name, hit.Delivery);
        return true;
    }

    // ---- whether it hits

    public static bool Dodge(ref Hit hit)
    {
        var dodge = hit.Defender.GetStat(RPGStatType.Dodge);
        if (dodge == -1) return false;
        if (!Rng.Game.Chance(dodge)) return true;
        hit.Defender.Observer.Emit(UnitEventName.Dodge);
        SoundManager.PlaySoundGamePlay("dodge");
        return false;
    }

    public static bool AskDefender(ref Hit hit) => Tell(hit.Defender, UnitEventName.PreTakeDamage, hit);
    public static bool AskAttacker(ref Hit hit) => Tell(hit.Attacker, UnitEventName.PreAttack, hit);

    /// <summary>Somebody who was asked said no.</summary>
    public static bool Cancel(ref Hit hit) => !hit.Delivery.isIgnoreAttack || !Tell(hit.Defender, UnitEventName.IgnoreTakeDamage, hit);

    /// <summary>Nobody rolls or counts with it.</summary>
    public static bool IsNoBlow(ref Hit hit)
    {
        hit.Delivery.isBlow = false;
        return true;
    }

    // ---- how hard

    public static bool RollCritical(ref Hit hit)
    {
        var (attacker, delivery) = (hit.Attacker!, hit.Delivery);
        delivery.isCritical = Rng.Game.Chance(attacker.GetStat(RPGStatType.CritChance) + delivery.criticalRateBonus) || delivery.isForceCritical;
        if (!delivery.isCritical) return true;
        attacker.Observer.Emit(UnitEventName.CritDmg);
        hit.Critical = attacker.GetStat(RPGStatType.CritDamage) + delivery.criticalDamageBonus;
        return true;
    }

    public static bool AskArmour(ref Hit hit) => Tell(hit.Defender, UnitEventName.ReduceDamageBossCard50067, hit);

    public static bool Resist(ref Hit hit)
    {
        var stat = hit.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeResistance : RPGStatType.RangeResistance;
        hit.Resistance = StatLimits.Hold(stat, hit.Defender.GetStat(stat) + hit.Delivery.reduceDamagePercent);
        return true;
    }

    public static bool Compute(ref Hit hit)
    {
        var by = hit.Delivery;
        hit.Dread = Dread.Times(hit.Attacker, hit.Defender);
        by.finalDamage = Sound((1 - hit.Resistance) * ((1 - hit.Defender.GetStat(RPGStatType.Defense)) *
            ((hit.Critical + 1) * (by.totalFlatDamageStatMod + by.baseDamage * (by.totalPercentDamageStatMod + 1))) * hit.Rate * hit.Dread));
        return true;
    }

    public static bool NeverHeal(ref Hit hit)
    {
        hit.Delivery.finalDamage = Math.Max(0, hit.Delivery.finalDamage);
        return true;
    }

    public static bool TakeAsSaid(ref Hit hit)
    {
        hit.Dealt = hit.Delivery.finalDamage = Sound(hit.Delivery.baseDamage * hit.Rate);
        return true;
    }

    /// <summary>A killing blow may be as large as numbers get: no unit's health must become something that is no number.</summary>
    static float Sound(float damage) => float.IsNaN(damage) ? 0 : Math.Clamp(damage, float.MinValue, float.MaxValue);

    // ---- who has done it, in the list of damage

    static bool Credit(DamageSource source, int id, float damage, int name = 0)
    {
        StatisticInGameService.Add(source, id, damage, name);
        return true;
    }

    public static bool CreditFighter(ref Hit hit) => hit.Attacker!.Unit.unitType switch
    {
        UnitType.Hero => Credit(DamageSource.hero, hit.Attacker.UnitId, hit.Delivery.finalDamage),
        UnitType.Ally => Credit(DamageSource.ally, hit.Attacker.UnitId, hit.Delivery.finalDamage),
        _ => true,
    };

    public static bool CreditWeapon(ref Hit hit) => hit.Attacker!.Unit.unitType switch
    {
        UnitType.Hero => Credit(DamageSource.hero_weapon, hit.ItemId, hit.Delivery.finalDamage),
        UnitType.Ally => Credit(DamageSource.ally_weapon, hit.ItemId, hit.Delivery.finalDamage, hit.Attacker.UnitId),
        _ => true,
    };

    public static bool CreditPet(ref Hit hit) => hit.Attacker is not ICredited { Credit: var (source, id) } || Credit(source, id, hit.Delivery.finalDamage);
    public static bool CreditTower(ref Hit hit) => Credit(DamageSource.building, hit.Attacker!.UnitId, hit.Delivery.finalDamage);
    public static bool CreditPerk(ref Hit hit) => Credit(DamageSource.perk_4, hit.ItemId, hit.Dealt, hit.Rarity);

    public static bool CreditSource(ref Hit hit) => hit.Source?.Credit is not var (source, id) || Credit(source, id, hit.Delivery.finalDamage, hit.Source.Name);

    // ---- the harm

    /// <summary>Somebody who was asked lets it hit, but without harm.</summary>
    public static bool Keep(ref Hit hit) => !hit.Delivery.isIgnoreSubHp || !Tell(hit.Defender, UnitEventName.IgnoreSubHp, hit);

    /// <summary>Its number tells whether it was critical.</summary>
    public static bool Wound(ref Hit hit) => SubHp(ref hit, hit.Delivery.isCritical ? HealChangeTypes.CritDamage : HealChangeTypes.Normal);
    public static bool Harm(ref Hit hit) => SubHp(ref hit, HealChangeTypes.DamageUnDefined);

    /// <summary>Takes the health, after the last who may still soften the hit: shields.</summary>
    static bool SubHp(ref Hit hit, HealChangeTypes type)
    {
        if (U.IsBoss(hit.Defender.UnitId)) EventGamePlayManager.Emit(EventName.GamePlay.BuffFinalDameBoss, hit.Delivery);
        if (!hit.IsHard)
        {
            Tell(hit.Defender, UnitEventName.AfterOnTakeDamage, hit);
            Tell(hit.Defender, UnitEventName.OnTakeDamage, hit);
        }
        TakeHealth(ref hit, hit.Delivery.finalDamage);
        return Show(hit, hit.Delivery.finalDamage, type);
    }

    public static bool HarmAsSaid(ref Hit hit)
    {
        if (!hit.Delivery.isIgnoreAttack) TakeHealth(ref hit, hit.Dealt = Math.Max(0, hit.Dealt));
        return true;
    }

    static void TakeHealth(ref Hit hit, float health)
    {
        var stood = hit.Defender.CurrentHealth > 0;
        hit.Taken = Math.Min(health, hit.Defender.CurrentHealth) / hit.Defender.MaxHealth;
        if (hit.Taken > 0) EventGamePlayManager.Emit(EventName.GamePlay.Wounded, hit);
        if (!CheatService.ignoreTakeDamage) hit.Defender.HealthChange(-health);
        hit.IsLast = stood && hit.Defender.CurrentHealth <= 0;
    }

    public static bool ShowAsSaid(ref Hit hit) => Show(hit, hit.Dealt, HealChangeTypes.Normal);

    static bool Show(in Hit hit, float damage, HealChangeTypes type)
    {
        Dread.Show(hit);
        if (!hit.Delivery.isHideTextDamage) BattleManager.ShowDamage(damage, hit.Defender.UnitTransform.Position, type);
        return true;
    }

    // ---- who is told

    /// <summary>The damage is known, and can still be changed.</summary>
    public static bool TellAttacker(ref Hit hit) => Tell(hit.Attacker, UnitEventName.CalculateSuccessFinalDamage, hit);
    public static bool TellDefender(ref Hit hit) => Tell(hit.Defender, UnitEventName.CalculateSuccessFinalDamage, hit);

    public static bool TellHurt(ref Hit hit) => Tell(hit.Defender, UnitEventName.TakeDamageSuccess, hit);
    public static bool TellHurtByPerk(ref Hit hit) => Tell(hit.Defender, UnitEventName.TakeDamageSuccessByPerk, hit);

    /// <summary>The defender may turn on the attacker.</summary>
    public static bool Provoke(ref Hit hit) => hit.Delivery.isBlockTaunt || Tell(hit.Defender, UnitEventName.WasAttacked, hit);

    /// <summary>A blow has landed. Whoever cares for the blows of many hears it from the battle.</summary>
    public static bool TellStruck(ref Hit hit)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.Struck, hit.Delivery);
        return Tell(hit.Attacker, UnitEventName.AttackTarget, hit);
    }

    public static bool TellStruckRaw(ref Hit hit) => Tell(hit.Attacker, UnitEventName.AttackTargetTakeDamageRaw, hit);
    public static bool TellBasicBlow(ref Hit hit) => !hit.Delivery.isBlow || hit.Delivery.attackType != AttackType.BasicAttack || Tell(hit.Attacker, UnitEventName.BasicAttackTrigger, hit);
    public static bool TellSkill(ref Hit hit) => hit.Delivery.attackType != AttackType.Active || Tell(hit.Attacker, UnitEventName.ActiveSkill, hit);
}
