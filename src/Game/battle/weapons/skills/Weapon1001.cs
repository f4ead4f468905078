namespace Lanternhold;

/// <summary>The firefly bow: one arrow; none while the fireflies help.</summary>
public sealed class WeaponPassive1001 : RangeWeaponPassive
{
    public WeaponPassive1001() => type = WeaponType.Weapon1;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!isInDurationActive) base.Execute(target, attackPoint);
    }
}

/// <summary>For a while its wielder shoots faster, and at several at once, with fireflies all around him.</summary>
public sealed class WeaponActive1001 : LastingWeaponActive
{
    readonly BezierAttack attack = new();

    public WeaponActive1001() => (type, damageType) = (WeaponType.Weapon1, DamageType.RangedDamage);

    float activeAttackSpeedPercent => aActive;
    float activeProtejectileCount => bActive;
    int Arrows => (int)activeProtejectileCount + 1;
    float activeDurationAtkSpeedBuff => cActive;
    float activeRangeDamagePercent => dActive;
    protected override float duration => activeDurationAtkSpeedBuff;
    public override StruckPlace Struck => Around(unit.GetStat(RPGStatType.AttackRange), Arrows);
    protected override string Light => objectPath + "_fireflies";

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.DoAttack, Volley);
        own.Add(UnitEventName.Perk1001DivineActive, Execute);
    }

    protected override void OnActive()
    {
        base.OnActive();
        Give(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, activeAttackSpeedPercent);
    }

    void Volley()
    {
        if (!isInDuration) return;
        var (damage, bow) = (activeRangeDamagePercent * lastAttack, unit.View.Place(UnitView.PassivePoint));
        foreach (var target in unit.GetDetectTargetToAttackList(Arrows)) Shoot(attack, target, bow, damage, AttackType.Active);
    }
}
