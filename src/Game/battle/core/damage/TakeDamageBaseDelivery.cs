namespace Lanternhold;

/// <summary>A byte, so that a hit takes less memory.</summary>
public enum AttackType : byte
{
    BasicAttack, Active, Perk41001Rare, Other, Perk, Perk1018Rare,
}

/// <summary>One hit on its way. Everybody concerned may change it before it lands.</summary>
public class TakeDamageBaseDelivery
{
    public UnitBattleInterface defender = null!;

    /// <summary>The damage as computed; those who hear of it late may still change it.</summary>
    public float finalDamage;

    /// <summary>Sum of percent bonuses: 0.25 is a quarter more.</summary>
    public float totalPercentDamageStatMod;
    public float totalFlatDamageStatMod;
    public bool isCritical;
    public float baseDamage;
    public float criticalRateBonus, criticalDamageBonus;

    /// <summary>Set to cancel the hit.</summary>
    public bool isIgnoreAttack;
    public AttackType attackType;

    /// <summary>It counts as a blow for whoever rolls a die, counts, or adds something each time. Poison and fire do not, nor does a beam between two moments that do.</summary>
    public bool isBlow = true;
    public bool isForceCritical;
    public bool isHideTextDamage;

    /// <summary>Set so that the defender does not turn on the attacker.</summary>
    public bool isBlockTaunt;

    /// <summary>Set to keep the hit but take no health.</summary>
    public bool isIgnoreSubHp;

    /// <summary>Added to the defender's resistance before it is limited.</summary>
    public float reduceDamagePercent;

    public virtual DamageType GetDamageType() => defender.DamageType;
    public virtual UnitBattleInterface? GetAttacker() => null;
    public virtual void SetAttacker(UnitBattleInterface attacker) { }
    public AttackType GetAttackType() => attackType;
    public bool DefenderIsDie() => BattleManager.IsDie(defender);
    public TakeDamageBaseDelivery GetCopy() => (TakeDamageBaseDelivery)MemberwiseClone();
}

public sealed class TakeDamageByUnitDelivery : TakeDamageBaseDelivery
{
    public UnitBattleInterface? attacker;
    public override DamageType GetDamageType() => attacker?.DamageType ?? base.GetDamageType();
    public override UnitBattleInterface? GetAttacker() => attacker;
    public override void SetAttacker(UnitBattleInterface attacker) => this.attacker = attacker;
}

/// <summary>Damage that no blow of a unit made: effects, towers, favors, pets.</summary>
public sealed class TakeDamageRawDelivery : TakeDamageBaseDelivery
{
    public DamageType damageType;
    public UnitBattleInterface? attacker;
    public override UnitBattleInterface? GetAttacker() => attacker;
    public override DamageType GetDamageType() => damageType;
}

public sealed class TakeDamageByWeaponDelivery : TakeDamageBaseDelivery
{
    public DamageType damageType;
    public UnitBattleInterface? attacker;
    public override UnitBattleInterface? GetAttacker() => attacker;
    public override DamageType GetDamageType() => damageType;
}
