namespace Lanternhold;

/// <summary>The whistling sling: one stone. Perks make it more, for several at once.</summary>
public sealed class WeaponPassive1006 : StraightWeaponPassive
{
    public WeaponPassive1006() => type = WeaponType.Weapon6;

    protected override float Speed => 35;

    protected override void Passive()
    {
        var stones = (U.IsTrigger(Told(UnitEventName.Perk1006UniqueSkill).a) ? 3 : 1) + (int)Told(UnitEventName.Perk1006Divine).a;
        if (stones == 1) base.Passive();
        else foreach (var target in unit.GetDetectTargetList(stones)) Execute(target, unit.View.Place(UnitView.PassivePoint));
    }
}

public sealed class WeaponActive1006 : HasteWeaponActive
{
    public WeaponActive1006() => type = WeaponType.Weapon6;
}
