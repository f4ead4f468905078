namespace Lanternhold;

/// <summary>For a while its wielder strikes faster.</summary>
public abstract class HasteWeaponActive : LastingWeaponActive
{
    protected HasteWeaponActive() => damageType = DamageType.RangedDamage;

    float percentAtkSpeed => aActive;
    protected override float duration => bActive;

    protected override void OnActive()
    {
        base.OnActive();
        Give(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, percentAtkSpeed);
    }
}
