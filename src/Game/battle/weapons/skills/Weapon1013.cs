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
    const float Front = 1.4f;

    public WeaponActive1013() => type = WeaponType.Weapon13;

    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Line, .5f);

    public override StruckPlace Struck
    {
        get
        {
            var way = Way;
            var (middle, aside) = (unit.UnitTransform.Position + way * Front, new Vector2(-way.Y, way.X) * (radius * 2 / 3));
            return new(middle - aside, middle + aside, radius / 2);
        }
    }

    protected override void OnActive()
    {
        var (wall, struck) = (Struck, new HashSet<UnitBattleInterface>());
        for (var dog = 0; dog <= 2; dog++) Land(Vector2.Lerp(wall.From, wall.To, dog / 2f), wall.Near, struck: struck);
    }
}
