namespace Lanternhold;

// Every hit of the battle. Whoever takes part may change it on its way: the delivery goes through the channels of both units.
public static partial class BattleManager
{
    /// <summary>The one road that all hits go. What happens on it says the row of their kind, see <see cref="HitKinds"/>.</summary>
    static void Strike(HitStep[] kind, Hit hit)
    {
        foreach (var step in kind) if (!step(ref hit)) break;
        // a kill is a kill, whatever struck
        if (!hit.IsLast) return;
        hit.Attacker?.Observer.Emit(UnitEventName.Kill, hit.Delivery);
        EventGamePlayManager.Emit(EventName.GamePlay.LastHit, hit);
    }

    /// <summary>A unit strikes another with its own damage.</summary>
    public static void TakeDamage(UnitBattleInterface? attacker, UnitBattleInterface? defender, float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var damage = attacker.GetStat(attacker.DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage);
        Strike(HitKinds.Blow, new(ByUnit(attacker, defender, damage, attackType), attacker.DamageType, dmgRate));
    }

    /// <summary>The same with a damage that an effect brings along: poison.</summary>
    public static void TakeDamageRawWithEffect(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, AttackType attackType,
        float dmgRate, DamageType damageType)
    {
        if (!IsDie(defender) && !IsDie(attacker)) Strike(HitKinds.Effect, new(ByUnit(attacker, defender, damageRaw, attackType), damageType, dmgRate));
    }

    /// <summary>Damage of a weapon's skill.</summary>
    public static void TakeDamageByWeapon(UnitBattleInterface? attacker, UnitBattleInterface? defender, int weaponId, float damageRaw, DamageType damageType,
        float dmgRate = 1, AttackType attackType = AttackType.BasicAttack, bool isBlow = true)
    {
        if (IsDie(defender) || IsDie(attacker)) return;
        var by = ByItem(attacker, defender, damageRaw, damageType, attackType);
        by.isBlow = isBlow;
        Strike(HitKinds.Weapon, new(by, damageType, dmgRate) { ItemId = weaponId });
    }

    /// <summary>Damage that no blow made: of the ground, of effects, skills and favors. The source may name the unit behind it.</summary>
    public static void TakeDamageRaw(float damageRaw, UnitBattleInterface? defender, float critDmg = 0, DamageType damageType = DamageType.MeleeDamage,
        bool isCrit = false, float dmgRate = 1, object? source = null, UnitBattleInterface? attackUnitBattleInterface = null)
    {
        if (!IsDie(defender))
            Strike(HitKinds.Raw, new(Raw(attackUnitBattleInterface ?? TryGetUnitBattleInterface(source), defender, damageRaw, damageType, isCrit), damageType, dmgRate) { Critical = critDmg, Source = source as ICredited });
    }

    /// <summary>Damage that nobody can cancel, and only shields soften if that is wanted.</summary>
    public static void TakeDamageInstantKill(UnitBattleInterface? defender, float damageInstantKill, float critDmg = 0, DamageType damageType = DamageType.MeleeDamage,
        bool isCrit = false, float dmgRate = 1, bool activeEventSubHpInstantKill = false)
    {
        if (!IsDie(defender))
            Strike(HitKinds.Kill, new(Raw(null, defender, damageInstantKill, damageType, isCrit), damageType, dmgRate) { Critical = critDmg, IsHard = !activeEventSubHpInstantKill });
    }

    public static void TakeDamageByPet(UnitBattleInterface? attacker, float damageRaw, UnitBattleInterface? defender, float critDmg, DamageType damageType,
        bool isCrit = false, float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (!IsDie(defender) && !IsDie(attacker))
            Strike(HitKinds.Pet, new(Raw(attacker, defender, damageRaw, damageType, isCrit, attackType), damageType, dmgRate) { Critical = critDmg });
    }

    /// <summary>A tower hits. Its critical hits follow its own stats.</summary>
    public static void TakeDamageByBuilding(UnitBattleInterface? tower, float damageRaw, UnitBattleInterface? defender, DamageType damageType = DamageType.RangedDamage,
        float dmgRate = 1, AttackType attackType = AttackType.BasicAttack)
    {
        if (!IsDie(defender) && !IsDie(tower)) Strike(HitKinds.Tower, new(Raw(tower, defender, damageRaw, damageType, attackType: attackType), damageType, dmgRate));
    }

    /// <summary>Damage of an item's perk: it takes what it says, whatever protects the defender.</summary>
    public static void TakeDamageByPerk(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, int itemId, int rarityPerk, float dmgRate = 1)
    {
        if (!IsDie(defender) && !IsDie(attacker)) Strike(HitKinds.Perk, ByPerk(attacker, defender, damageRaw, itemId, rarityPerk, dmgRate));
    }

    /// <summary>The same when the attacker may have fallen.</summary>
    public static void TakeDamageByPerkHeroDie(UnitBattleInterface? attacker, UnitBattleInterface? defender, float damageRaw, int itemId, int rarityPerk, float dmgRate = 1)
    {
        if (!IsDie(defender)) Strike(HitKinds.LastPerk, ByPerk(attacker, defender, damageRaw, itemId, rarityPerk, dmgRate));
    }

    // ---- what is delivered

    static TakeDamageByUnitDelivery ByUnit(UnitBattleInterface attacker, UnitBattleInterface defender, float damage, AttackType attackType) =>
        new() { attacker = attacker, defender = defender, baseDamage = damage, attackType = attackType };

    static TakeDamageByWeaponDelivery ByItem(UnitBattleInterface? attacker, UnitBattleInterface defender, float damage, DamageType damageType, AttackType attackType) =>
        new() { attacker = attacker, defender = defender, damageType = damageType, baseDamage = damage, attackType = attackType };

    static TakeDamageRawDelivery Raw(UnitBattleInterface? attacker, UnitBattleInterface defender, float damage, DamageType damageType, bool isCrit = false,
        AttackType attackType = AttackType.Other) =>
        new() { attacker = attacker, defender = defender, damageType = damageType, baseDamage = damage, isCritical = isCrit, attackType = attackType };

    static Hit ByPerk(UnitBattleInterface? attacker, UnitBattleInterface defender, float damage, int itemId, int rarity, float rate) =>
        new(ByItem(attacker, defender, damage, DamageType.MeleeDamage, AttackType.Perk), DamageType.MeleeDamage, rate) { ItemId = itemId, Rarity = rarity };

    /// <summary>The unit itself, or the one that a card, a weapon or an effect says it belongs to.</summary>
    public static UnitBattleInterface? TryGetUnitBattleInterface(object? source) =>
        source as UnitBattleInterface ?? (source as IUnitBattleInterfaceSource)?.GetUnitSource();
}

/// <summary>A source of damage that has a line of its own in the list of damage.</summary>
public interface ICredited
{
    (DamageSource Source, int Id) Credit { get; }

    /// <summary>What the name of its line depends on beside the id.</summary>
    int Name => 0;
}

/// <summary>A source of damage that acts for a unit.</summary>
public interface IUnitBattleInterfaceSource
{
    UnitBattleInterface? GetUnitSource();
}
