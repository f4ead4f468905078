namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer(Unit unit, int level) : UnitContainer(unit)
{
    public override int Level => level;
    public override DamageType DamageType => DamageType.RangedDamage;

    protected override void Die(object? source)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingDie, this);
        if (U.IsMainBuilding(UnitId))
        {
            EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
            EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        }
        Observer.EmitEvent(UnitEventName.Die);
    }
}
