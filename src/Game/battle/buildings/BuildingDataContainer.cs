namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer(Unit unit, int level) : UnitContainer(unit)
{
    public BuildingData buildingData = new() { level = level, isMain = U.IsMainBuilding(unit.unitId) };

    public override int Level => buildingData.level;
    public override DamageType DamageType => DamageType.RangedDamage;

    public override void ResetHealth()
    {
        buildingData.isDie = false;
        base.ResetHealth();
    }

    protected override void Die(object? source)
    {
        buildingData.isDie = true;
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingDie, this);
        if (buildingData.isMain)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.StopFight);
            EventGamePlayManager.Emit(EventName.GamePlay.LoseInNight);
        }
        Observer.EmitEvent(UnitEventName.Die);
    }
}
