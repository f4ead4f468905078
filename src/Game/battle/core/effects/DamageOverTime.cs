namespace Lanternhold;

/// <summary>Burns a unit: the same damage at each interval, as long as it lasts.</summary>
public abstract class EffectDOT(EnumBase.EffectID id) : EffectBase(id, EnumBase.EffectGroupID.DOT)
{
    /// <summary>Seconds between two hurts.</summary>
    protected virtual float Interval => config.intervalDOT > 0 ? config.intervalDOT : 1;

    protected override void OnExecute(EffectBaseDelivery on) => Tick(on, Interval);

    protected override void OnTick(EffectBaseDelivery on) => BattleManager.TakeDamageRaw(config.value, on.unit, damageType: DamageType.Burn, source: source);
}

public sealed class EffectBurning() : EffectDOT(EnumBase.EffectID.Burning)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectLeg);
        base.OnExecute(on);
    }
}

/// <summary>Burns each second, unseen: on ground that is on fire already.</summary>
public sealed class BurnNoVfx() : EffectDOT(EnumBase.EffectID.BurningNoVfx)
{
    protected override float Interval => 1;
}

/// <summary>
/// Hurts by its stacks: the damage at each interval is their number times the effect's value. Each time it comes again it has one more, and its whole
/// time before it; the interval keeps its rhythm.
/// </summary>
public abstract class EffectDOTStack(EnumBase.EffectID id, UnitView place = UnitView.Torso, RPGStatType bonusStacks = RPGStatType.BonusMaxStackPoison)
    : EffectBase(id, EnumBase.EffectGroupID.DOTStack)
{
    protected virtual Event<UnitBattleInterface> Added => EventName.GamePlay.Effect.UnitPoison;
    protected virtual Event<EffectBaseDelivery> Changed => EventName.GamePlay.Effect.UpdateStackPoison;
    protected virtual Event<UnitBattleInterface> Removed => EventName.GamePlay.Effect.UnitRemovePoison;

    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, place);
        (on.stack, on.stackMax) = (config.currentStack, config.stackMax + (int)(sourceUnit?.GetStat(bonusStacks) ?? 0));
        Tick(on, config.intervalExecute);
        EventGamePlayManager.Emit(Added, on.unit);
    }

    protected override bool OnAgain(EffectBaseDelivery on)
    {
        if (on.tick is not { IsRunning: true }) return false;
        AddStack(on);
        return true;
    }

    protected void AddStack(EffectBaseDelivery on)
    {
        on.stack = Math.Min(on.stack + 1, on.stackMax);
        EventGamePlayManager.Emit(Changed, on);
    }

    protected override void OnTick(EffectBaseDelivery on) => BattleManager.TakeDamageRaw(on.stack * config.value, on.unit, damageType: DamageType.Poison, source: source);

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        if (on != null) EventGamePlayManager.Emit(Removed, unit);
    }

    /// <summary>What all its stacks on a unit do each time.</summary>
    public float DamageTo(UnitBattleInterface unit) => unit.Unit.Effects?.Find(this) is { } on ? on.stack * config.value : 0;

    /// <summary>Passes it on, as when its victim dies: the next one begins with a single stack.</summary>
    public void CloneEffectTo(UnitBattleInterface currentTarget, UnitBattleInterface nextTarget)
    {
        if (currentTarget.Unit.Effects?.Find(this) is not { } on) return;
        on.tick?.Dispose();
        var copy = EffectFactory.Get(type)!;
        copy.SetDataStack(RPGStatType.None, RPGStatModType.BaseAdd, config.value, config.duration, currentTarget, config.stackMax, 1, config.intervalExecute);
        EffectInGameService.AddEffect(copy, nextTarget);
    }
}

public sealed class EffectPoison() : EffectDOTStack(EnumBase.EffectID.Poison);

public sealed class EffectBurningDOT() : EffectDOTStack(EnumBase.EffectID.BurningDOT, UnitView.EffectLeg, RPGStatType.BonusMaxStackBurningDOT)
{
    protected override Event<UnitBattleInterface> Added => EventName.GamePlay.Effect.UnitBurningDOT;
    protected override Event<EffectBaseDelivery> Changed => EventName.GamePlay.Effect.UpdateStackBurningDOT;
    protected override Event<UnitBattleInterface> Removed => EventName.GamePlay.Effect.UnitRemoveBurningDOT;

    protected override void OnTick(EffectBaseDelivery on) => BattleManager.TakeDamageRaw(on.stack * config.value, on.unit, damageType: DamageType.Burn, source: source);
}

/// <summary>A poison that counts as its source's own blow.</summary>
public abstract class EffectPoisonOfUnit(EnumBase.EffectID id) : EffectDOTStack(id)
{
    protected override void OnTick(EffectBaseDelivery on) =>
        BattleManager.TakeDamageRawWithEffect(sourceUnit, on.unit, on.stack * config.value, AttackType.Other, 1, DamageType.MeleeDamage);
}

/// <summary>Grows by itself, a stack with each hurt. Its user only begins its time anew.</summary>
public sealed class EffectPoison22009AutoStack() : EffectPoisonOfUnit(EnumBase.EffectID.Poison22009AutoStack)
{
    protected override bool OnAgain(EffectBaseDelivery on) => true;

    protected override void OnTick(EffectBaseDelivery on)
    {
        base.OnTick(on);
        if (on.isRunning) AddStack(on);
    }
}

/// <summary>Further stacks make it stronger but not longer, and each puts off its next hurt.</summary>
public sealed class EffectUniquePoison() : EffectPoisonOfUnit(EnumBase.EffectID.PoisonUnique)
{
    protected override bool OnAgain(EffectBaseDelivery on)
    {
        if (base.OnAgain(on)) on.tick!.Restart();
        return false;
    }
}
