namespace Lanternhold;

/// <summary>The thunder rattle: a thunderclap right on its target.</summary>
public sealed class WeaponPassive1012 : CrowdWeaponPassive
{
    public WeaponPassive1012() => (type, damageType) = (WeaponType.Weapon12, DamageType.RangedDamage);

    protected override float Radius => bPassive;
}

/// <summary>A great deal of noise. It does nothing by itself; but what its wielder wears hears of a skill.</summary>
public sealed class WeaponActive1012 : LastingWeaponActive
{
    public WeaponActive1012() => (type, damageType) = (WeaponType.Weapon12, DamageType.RangedDamage);

    protected override float duration => bActive;
}
