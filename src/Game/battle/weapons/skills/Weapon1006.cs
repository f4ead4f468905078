namespace Lanternhold;

/// <summary>The whistling sling: one stone, and from Unique on sometimes one for each of several.</summary>
public sealed class WeaponPassive1006 : StraightWeaponPassive
{
    public WeaponPassive1006() => type = WeaponType.Weapon6;

    protected override float Speed => 35;
    float trigger => bPassive;
    float stones => cPassive;

    protected override void Passive()
    {
        if (weapon.rarity < EnumBase.Rarity.Unique || !U.IsTrigger(trigger)) { base.Passive(); return; }
        foreach (var target in unit.GetDetectTargetList((int)stones)) Execute(target, unit.View.Place(UnitView.PassivePoint));
    }
}

public sealed class WeaponActive1006 : HasteWeaponActive
{
    public WeaponActive1006() => type = WeaponType.Weapon6;
}
