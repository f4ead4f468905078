namespace Lanternhold;

/// <summary>The kitchen bell: it rings in the ears of all around its target.</summary>
public sealed class WeaponPassive1015 : CrowdWeaponPassive
{
    public WeaponPassive1015() => type = WeaponType.Weapon15;
}

/// <summary>Dinner is ready: three quick rings that go with their wielder, and each stuns who is near.</summary>
public sealed class WeaponActive1015 : StunWeaponActive
{
    const int Rings = 3;

    public WeaponActive1015() => type = WeaponType.Weapon15;

    protected override float Interval => .3f;

    protected override void OnActive() => Land(unit.UnitTransform.Position, radius, 1f / Rings, unit.UnitTransform);
}
