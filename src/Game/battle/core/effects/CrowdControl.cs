namespace Lanternhold;

/// <summary>
/// What takes control away from a unit. The effect announces when it begins and ends; the unit's own parts act on that.
/// Several of a kind on one unit each tell their end, while <see cref="EffectInGameService.IsCC"/> holds until the last.
/// </summary>
public abstract class EffectCrowControl(EnumBase.EffectID id, UnitView place, Event begins, Event ends) : EffectBase(id, EnumBase.EffectGroupID.CrowControl)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, place);
        on.unit.Observer.Emit(begins);
    }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on) => unit.Observer.Emit(ends);
}

public sealed class Stun() : EffectCrowControl(EnumBase.EffectID.Stun, UnitView.EffectHead, UnitEventName.Stun, UnitEventName.RemoveStun);

public sealed class EffectRoot() : EffectCrowControl(EnumBase.EffectID.Root, UnitView.EffectLeg, UnitEventName.Root, UnitEventName.RemoveRoot);

public sealed class Freeze() : EffectCrowControl(EnumBase.EffectID.Freeze, UnitView.EffectLeg, UnitEventName.Freeze, UnitEventName.RemoveFreeze)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        base.OnExecute(on);
        if (on.vfx.Thing is { } ice) on.unit.Observer.Emit(UnitEventName.AttachVfxToUnitTransform, ice);
        on.unit.Observer.Emit(UnitEventName.PauseAnimation);
    }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        base.OnRemove(unit, on);
        unit.Observer.Emit(UnitEventName.ResumeAnimation);
    }
}

/// <summary>The unit runs wild: it aims at nobody, and what hits it does not draw its anger.</summary>
public sealed class EffectFear() : EffectCrowControl(EnumBase.EffectID.Fear, UnitView.EffectHead, UnitEventName.Fear, UnitEventName.RemoveFear)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        base.OnExecute(on);
        ListenTo(on, UnitEventName.PreTakeDamage);
    }

    protected override void OnTrigger(EffectBaseDelivery on, TakeDamageBaseDelivery hit) => hit.isBlockTaunt = true;
}

/// <summary>Time stands still for the unit, until the last such effect is over or it dies.</summary>
public sealed class TimeStop() : EffectBase(EnumBase.EffectID.TimeStop, EnumBase.EffectGroupID.CrowControl)
{
    protected override void OnExecute(EffectBaseDelivery on)
    {
        Show(on, UnitView.EffectLeg);
        var observer = on.unit.Observer;
        observer.Emit(UnitEventName.TimeStop);
        observer.Emit(UnitEventName.Freeze);
        observer.Emit(UnitEventName.PauseAnimation);
        (on.heard = new() { { UnitEventName.Die, () => { if (on.isRunning) GoOn(on.unit); } } }).Begin(observer);
    }

    protected override void OnRemove(UnitBattleInterface unit, EffectBaseDelivery? on)
    {
        if (!EffectInGameService.HasEffect(unit, type)) GoOn(unit);
    }

    static void GoOn(UnitBattleInterface unit)
    {
        unit.Observer.Emit(UnitEventName.RemoveTimeStop);
        unit.Observer.Emit(UnitEventName.RemoveFreeze);
        unit.Observer.Emit(UnitEventName.ResumeAnimation);
    }
}

/// <summary>Tells that the unit is busy with a spell.</summary>
public sealed class EffectChanneling() : EffectBase(EnumBase.EffectID.Channeling, EnumBase.EffectGroupID.Buff);
