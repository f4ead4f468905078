namespace Lanternhold;

/// <summary>The frying pan of fate: it sizzles for all around its target.</summary>
public sealed class WeaponPassive1020 : CrowdWeaponPassive
{
    public WeaponPassive1020() => type = WeaponType.Weapon20;
}

/// <summary>A pan from the sky. It is always right: unless the player says where, it finds the one who hits hardest of those whom its wielder strikes first.</summary>
public sealed class WeaponActive1020 : StunWeaponActive
{
    public WeaponActive1020() => type = WeaponType.Weapon20;

    public override float Reach => 2 * radius;
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Area, radius);

    public override StruckPlace Struck => new(Aim ?? Meant.MaxBy(static one => one.GetStat(RPGStatType.Attack))?.UnitTransform.Position ?? unit.UnitTransform.Position + Way * radius, radius);
}
