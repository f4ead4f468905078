namespace Lanternhold;

/// <summary>The comet crossbow: a bolt straight at its target; none while the comets come.</summary>
public sealed class WeaponPassive1018 : StraightWeaponPassive
{
    public WeaponPassive1018() => type = WeaponType.Weapon18;

    protected override float Speed => WeaponActive1018.Speed;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (!isInDurationActive) base.Execute(target, attackPoint);
    }
}

/// <summary>For a while its wielder shoots faster, and comets, which splash.</summary>
public sealed class WeaponActive1018 : LastingWeaponActive
{
    public const float Speed = 30;

    readonly MoveToUnit attack = new();

    public WeaponActive1018() => (type, damageType) = (WeaponType.Weapon18, DamageType.RangedDamage);

    float activeAttackSpeedPercent => aActive;
    float radius => bActive;
    protected override float duration => cActive;
    float activeRangeDamagePercent => dActive;

    protected override void Hear(Listeners own) => own.Add(UnitEventName.DoAttack, Shoot);

    protected override void OnActive()
    {
        base.OnActive();
        Give(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, activeAttackSpeedPercent);
    }

    void Shoot()
    {
        if (!isInDuration || unit.GetTargetToAttack() is not { } target) return;
        var damage = activeRangeDamagePercent * lastAttack;
        Throw(attack, target, unit.View.Place(UnitView.PassivePoint), Speed, () =>
        {
            // whom it hits, it hits once; the splash is for the others
            Hit(target, damage, AttackType.Active);
            PoolService.Spawn<BattleComponent>(objectPath + "_splash", target.UnitTransform.Position).StartLogic(unit.Unit, radius: radius, isShowImpact: false,
                OnTriggerAction: one => { if (one != target) Hit(one, damage, AttackType.Active); });
        }, objectPath + "_comet");
    }
}
