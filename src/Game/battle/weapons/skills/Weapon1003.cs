namespace Lanternhold;

/// <summary>The quick quill: a line straight at its target, faster when its wielder is.</summary>
public sealed class WeaponPassive1003 : StraightWeaponPassive
{
    public WeaponPassive1003() => type = WeaponType.Weapon3;

    protected override float Speed => 15 * unit.GetStat(RPGStatType.AttackSpeed);
}

public sealed class WeaponActive1003 : HasteWeaponActive
{
    public WeaponActive1003() => type = WeaponType.Weapon3;
}
