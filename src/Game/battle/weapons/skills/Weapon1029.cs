namespace Lanternhold;

/// <summary>The Sunday lid, which is thrown with care: quick and flat, from one guest to the next.</summary>
public sealed class WeaponPassive1029 : LidWeaponPassive
{
    public WeaponPassive1029() => type = WeaponType.Weapon29;

    protected override float Speed => unit.GetStat(RPGStatType.AttackSpeed) is > 0 and var speed ? 15 * speed : 150;

    protected override void Land(UnitBattleInterface target, float damage)
    {
        base.Land(target, damage);
        Bounce(target.UnitTransform.Position);
    }
}

public sealed class WeaponActive1029 : LidWeaponActive
{
    public WeaponActive1029() => type = WeaponType.Weapon29;
}
