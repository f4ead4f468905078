namespace Lanternhold;

/// <summary>The popping wand: it goes off where its target stands, and from Unique on sometimes twice as hard.</summary>
public sealed class WeaponPassive1007 : CrowdWeaponPassive
{
    const float attackBonus = 2;

    public WeaponPassive1007() => (type, damageType) = (WeaponType.Weapon7, DamageType.RangedDamage);

    protected override float Radius => bPassive;
    float chancePercent => cPassive;

    protected override float Damage => base.Damage * (weapon.rarity >= EnumBase.Rarity.Unique && U.IsTrigger(chancePercent) ? attackBonus : 1);
}

public sealed class WeaponActive1007 : HasteWeaponActive
{
    public WeaponActive1007() => type = WeaponType.Weapon7;
}
