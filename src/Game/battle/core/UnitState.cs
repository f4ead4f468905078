namespace Lanternhold;

/// <summary>What currently holds a character back, kept up to date by its own events.</summary>
public sealed class UnitState
{
    UnitBattleInterface unit = null!;
    Listeners? heard;

    /// <summary>False while it is afraid: it then aims at nobody.</summary>
    public bool canGetTarget = true;
    public bool blockRegen, isUnderGround, isTimeStop;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        (canGetTarget, blockRegen, isUnderGround, isTimeStop) = (true, false, false, false);
        (heard ??= new()
        {
            { UnitEventName.Fear, IsFear }, { UnitEventName.RemoveFear, RemoveFear },
            { UnitEventName.BlockRegen, BlockRegen }, { UnitEventName.RemoveBlockRegen, RemoveBlockRegen },
            { UnitEventName.TimeStop, TimeStop }, { UnitEventName.RemoveTimeStop, RemoveTimeStop },
        }).Begin(unit.Observer);
    }

    public void RemoveUnit() => heard?.End();

    void IsFear()
    {
        canGetTarget = false;
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitFear, unit);
    }

    // it has courage again when nothing frightens it any more
    void RemoveFear()
    {
        canGetTarget = !EffectInGameService.HasEffect(unit, EnumBase.EffectID.Fear);
        EventGamePlayManager.Emit(EventName.GamePlay.Effect.UnitRemoveFear, unit);
    }

    void BlockRegen() => blockRegen = true;
    void RemoveBlockRegen() => blockRegen = false;
    void TimeStop() => isTimeStop = true;

    // overlapping time stops end with the last one
    void RemoveTimeStop() => isTimeStop = EffectInGameService.HasEffect(unit, EnumBase.EffectID.TimeStop);
}
