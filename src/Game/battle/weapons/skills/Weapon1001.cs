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

/// <summary>For a while its wielder shoots faster, and at several at once.</summary>
public sealed class WeaponActive1001 : ActiveWeaponBase
{
    readonly BezierAttack attack = new();
    bool isInDuration;

    public WeaponActive1001() => (type, damageType) = (WeaponType.Weapon1, DamageType.RangedDamage);

    float activeAttackSpeedPercent => aActive;
    float activeProtejectileCount => bActive;
    float activeDurationAtkSpeedBuff => cActive;
    float activeRangeDamagePercent => dActive;

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.DoAttack, Volley);
        own.Add(UnitEventName.Perk1001DivineActive, Execute);
    }

    protected override void OnActive()
    {
        isInDuration = true;
        Last(activeDurationAtkSpeedBuff);
        // one of its own for each cast: the end of one that a short day cut off must not take this one away
        BattleManager.BonusStats(unit, RPGStatType.AttackSpeed, U.GetRpgStatModifier(RPGStatModType.BasePercent, activeAttackSpeedPercent, this), activeDurationAtkSpeedBuff);
    }

    void Volley()
    {
        if (!isInDuration) return;
        var (damage, bow) = (activeRangeDamagePercent * lastAttack, unit.View.Place(UnitView.PassivePoint));
        foreach (var target in unit.GetDetectTargetToAttackList((int)activeProtejectileCount + 1)) Shoot(attack, target, bow, damage, AttackType.Active);
    }

    protected override void OnFinishDuration() => isInDuration = false;

    public override void Dispose()
    {
        base.Dispose();
        isInDuration = false;
    }
}
