namespace Lanternhold;

/// <summary>The candle tongs: a hot coal in an arc. It bursts among several, and they burn.</summary>
public sealed class WeaponPassive1024 : PassiveWeaponBase
{
    const float Speed = 15;

    readonly BezierAttack attack = new();
    readonly EffectBase burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;

    public WeaponPassive1024() => (type, damageType) = (WeaponType.Weapon24, DamageType.RangedDamage);

    float damagePercent => aPassive;
    float radius => bPassive;
    float dotDamagePercent => cPassive;
    float intervalDealdamage => dPassive;
    float duration => ePassive;

    protected override void Execute(UnitBattleInterface? target, SceneObject attackPoint)
    {
        if (BattleManager.IsDie(target) || PoolService.Spawn<AutoDisable>(objectPath, attackPoint.Position) is not { } coal) return;
        attack.Run(target, coal.Object, Speed, () =>
        {
            PoolService.Despawn(coal);
            Burst(target.UnitTransform.Position);
        }, () => PoolService.Despawn(coal));
    }

    void Burst(Vector2 place)
    {
        var damage = damagePercent * lastAttack;
        burn.SetValue(dotDamagePercent * lastAttack, duration, unit, intervalDealdamage);
        PoolService.Spawn<BattleComponent>(objectPath + "_explosion", place).StartLogic(unit.Unit, radius: radius, isShowImpact: false, OnTriggerAction: one =>
        {
            Hit(one, damage, AttackType.BasicAttack);
            EffectInGameService.AddEffect(burn, one);
        });
    }
}

/// <summary>A burst of fire. Worse for those who burn already; the others do from now on.</summary>
public sealed class WeaponActive1024 : AimedWeaponActive
{
    readonly EffectBase burn = EffectFactory.Get(EnumBase.EffectID.Burning)!;

    public WeaponActive1024() => (type, damageType) = (WeaponType.Weapon24, DamageType.MeleeDamage);

    float damagePercent => aActive;
    float radius => bActive;
    public override float Reach => radius;
    public override StruckPlace Struck => new(Among, radius);
    float increasesDamagePercent => cActive;
    float dotDamagePercent => dActive;
    float intervalDealdamage => eActive;
    float duration => fActive;
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Area, radius);

    protected override void OnActive()
    {
        var attack = lastAttack;
        burn.SetValue(dotDamagePercent * attack, duration, unit, intervalDealdamage);
        if (PoolService.Spawn<BattleComponent>(objectPath, Among) is not { } burst) return;
        burst.StartLogic(unit.Unit, radius: radius, isShowImpact: false, OnTriggerAction: one =>
        {
            var burns = EffectInGameService.HasEffect(one, EnumBase.EffectID.Burning) || EffectInGameService.HasEffect(one, EnumBase.EffectID.BurningDOT);
            Hit(one, (damagePercent + (burns ? increasesDamagePercent : 0)) * attack, AttackType.Active);
            burst.ShowImpact(one, weapon.id);
            if (!burns) EffectInGameService.AddEffect(burn, one);
        });
    }
}
