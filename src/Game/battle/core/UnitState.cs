namespace Lanternhold;

/// <summary>What currently holds a character back, kept up to date by its own events.</summary>
public sealed class UnitState
{
    UnitBattleInterface unit = null!;

    /// <summary>False while it is afraid: it then aims at nobody.</summary>
    public bool canGetTarget = true;
    public bool blockRegen, isUnderGround, isTimeStop;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        (canGetTarget, blockRegen, isUnderGround, isTimeStop) = (true, false, false, false);
        var observer = unit.Observer;
        observer.StartListening(UnitEventName.Fear, IsFear);
        observer.StartListening(UnitEventName.RemoveFear, RemoveFear);
        observer.StartListening(UnitEventName.BlockRegen, BlockRegen);
        observer.StartListening(UnitEventName.RemoveBlockRegen, RemoveBlockRegen);
        observer.StartListening(UnitEventName.TimeStop, TimeStop);
        observer.StartListening(UnitEventName.RemoveTimeStop, RemoveTimeStop);
    }

    public void RemoveUnit()
    {
        var observer = unit.Observer;
        observer.StopListening(UnitEventName.Fear, IsFear);
        observer.StopListening(UnitEventName.RemoveFear, RemoveFear);
        observer.StopListening(UnitEventName.BlockRegen, BlockRegen);
        observer.StopListening(UnitEventName.RemoveBlockRegen, RemoveBlockRegen);
        observer.StopListening(UnitEventName.TimeStop, TimeStop);
        observer.StopListening(UnitEventName.RemoveTimeStop, RemoveTimeStop);
    }

    void IsFear()
    {
        canGetTarget = false;
        Buses.EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitFear, unit);
    }

    void RemoveFear()
    {
        canGetTarget = true;
        Buses.EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitRemoveFear, unit);
    }

    void BlockRegen() => blockRegen = true;
    void RemoveBlockRegen() => blockRegen = false;
    void TimeStop() => isTimeStop = true;

    // overlapping time stops end with the last one
    void RemoveTimeStop() => isTimeStop = EffectInGameService.HasEffect(unit, EnumBase.EffectID.TimeStop);
}
