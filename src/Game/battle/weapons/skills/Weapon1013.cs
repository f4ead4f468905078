namespace Lanternhold;

/// <summary>The doorstopper: a heavy thud for everybody at the door.</summary>
public sealed class WeaponPassive1013 : CrowdWeaponPassive
{
    public WeaponPassive1013() => type = WeaponType.Weapon13;
}

/// <summary>Three iron dogs fall across the way, like a wall.</summary>
public sealed class WeaponActive1013 : StunWeaponActive
{
    /// <summary>How far in front of its wielder.</summary>
    const float Ahead = 1.4f;

    public WeaponActive1013() => type = WeaponType.Weapon13;

    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Line, .5f);

    protected override void OnActive()
    {
        var way = Way;
        var (middle, aside, struck) = (unit.UnitTransform.Position + way * Ahead, new Vector2(-way.Y, way.X) * (radius * 2 / 3), new HashSet<UnitBattleInterface>());
        for (var dog = -1; dog <= 1; dog++) Land(middle + aside * dog, radius / 2, struck: struck);
    }
}
