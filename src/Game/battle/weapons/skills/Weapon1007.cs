namespace Lanternhold;

/// <summary>The popping wand: it goes off where its target stands, and with perks sometimes a good deal harder.</summary>
public sealed class WeaponPassive1007 : CrowdWeaponPassive
{
    public WeaponPassive1007() => (type, damageType) = (WeaponType.Weapon7, DamageType.RangedDamage);

    protected override float Radius => bPassive;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target)) return;
        var (often, loud) = (Told(UnitEventName.Perk1007Unique), Told(UnitEventName.Perk1007Divine));
        var (chance, times) = loud.IsTold ? (loud.a, loud.b) : (often.a, 2);
        var place = target.UnitTransform.Position;
        if (U.IsTrigger(chance)) Strike(place, times * Damage, "_loud"); else Strike(place, Damage);
    }
}

public sealed class WeaponActive1007 : HasteWeaponActive
{
    public WeaponActive1007() => type = WeaponType.Weapon7;
}
