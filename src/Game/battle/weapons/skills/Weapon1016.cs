namespace Lanternhold;

/// <summary>The gong of lunch: a deep bong for all around its target.</summary>
public sealed class WeaponPassive1016 : CrowdWeaponPassive
{
    public WeaponPassive1016() => type = WeaponType.Weapon16;
}

/// <summary>One wide bong that takes its time; then everybody around stops.</summary>
public sealed class WeaponActive1016 : StunWeaponActive
{
    public WeaponActive1016() => type = WeaponType.Weapon16;
}
