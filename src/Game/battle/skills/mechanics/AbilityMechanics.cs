namespace Lanternhold;

/// <summary>Units in the area take more damage, by a part of it.</summary>
public class DamageAmpMechanic : AbilityMechanicBase
{
    readonly DamageAmplifier damageAmplifier = new();

    public DamageAmpMechanic() => type = AbilityMechanicType.DamageApm;

    protected override void OnEnable() => damageAmplifier.Init(delivery.a, DamageAmplifierType.Percent);
    protected override void Trigger(UnitBattleInterface target) { if (target.Unit.unitType is EnumBase.UnitType.Enemy or EnumBase.UnitType.Boss) damageAmplifier.Execute(target); }
    protected override void EndTrigger(UnitBattleInterface target) => damageAmplifier.Remove(target);
    protected override void OnDisable() => damageAmplifier.RemoveAll();
}

/// <summary>The same by the amount that the owner's perk began with.</summary>
public sealed class DamageApmInjection : DamageAmpMechanic
{
    public DamageApmInjection() => type = AbilityMechanicType.InitPerk;
}

/// <summary>Units in the area burn: a part of the owner's attack at an interval, for some seconds or until they leave. It is the ground that burns them, not he.</summary>
public sealed class BurningMechanic : AbilityMechanicBase
{
    readonly EffectBase burning = EffectFactory.Get(EnumBase.EffectID.Burning)!;

    public BurningMechanic() => type = AbilityMechanicType.Burning;

    protected override void Trigger(UnitBattleInterface target)
    {
        burning.SetValue(delivery.a * (unit?.GetStat(RPGStatType.Attack) ?? 0), delivery.c, this, delivery.b);
        EffectInGameService.AddEffect(burning, target);
    }

    protected override void EndTrigger(UnitBattleInterface target) => EffectInGameService.RemoveEffect(burning, target);
}

/// <summary>The owner hears of each enemy who comes into the area, and sets him on fire.</summary>
public sealed class BurningEnemyMechanic : AbilityMechanicBase
{
    public BurningEnemyMechanic() => type = AbilityMechanicType.BurningEnemy;

    protected override void Trigger(UnitBattleInterface target)
    {
        if (target.Unit.unitType is EnumBase.UnitType.Enemy or EnumBase.UnitType.Boss) unit?.Observer.Emit(UnitEventName.CaughtInSkill, target);
    }
}

/// <summary>The skill object stays longer, by a part of its time.</summary>
public sealed class DurationMechanic : AbilityMechanicBase
{
    float timerOrigin;

    public DurationMechanic() => type = AbilityMechanicType.Duration;

    protected override void OnEnable()
    {
        timerOrigin = battleComponent.timer;
        if (delivery.a > 0) battleComponent.SetDirtyTimer((delivery.a + 1) * MathF.Max(timerOrigin, battleComponent.defaultConfig.existTime));
    }

    // the pooled object does not keep it
    protected override void OnDisable() => battleComponent.SetDirtyTimer(timerOrigin);
}
