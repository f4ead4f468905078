namespace Lanternhold;

/// <summary>The quick quill: a line straight at its target, faster when its wielder is.</summary>
public sealed class WeaponPassive1003 : StraightWeaponPassive
{
    public WeaponPassive1003() => type = WeaponType.Weapon3;

    protected override float Speed => 15 * unit.GetStat(RPGStatType.AttackSpeed);
}

/// <summary>A stroke at several at once, and for a while its wielder writes faster.</summary>
public sealed class WeaponActive1003 : HasteWeaponActive
{
    const float Speed = 30;

    readonly MoveToUnit flight = new();

    public WeaponActive1003() => type = WeaponType.Weapon3;

    float attackPercent => dActive;
    int Strokes => (int)eActive;
    public override StruckPlace Struck => Around(unit.GetStat(RPGStatType.AttackRange), Strokes);

    protected override void OnActive()
    {
        base.OnActive();
        var damage = attackPercent * lastAttack;
        foreach (var target in unit.GetDetectTargetToAttackList(Strokes))
            Throw(flight, target, unit.View.Place(UnitView.PassivePoint), Speed, () => Hit(target, damage, AttackType.Active), objectPath + "_stroke");
    }
}
