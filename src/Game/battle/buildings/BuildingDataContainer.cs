namespace Lanternhold;

/// <summary>A building in battle.</summary>
public class BuildingDataContainer : UnitContainer
{
    public BuildingData buildingData;

    public BuildingDataContainer(Unit unit, int level) : base(unit)
    {
        buildingData = new() { level = level, isMain = U.IsMainBuilding(unit.unitId) };
        Stats = StatManager.InitNewStatCollection(new Dictionary<RPGStatType, float> { [RPGStatType.Health] = 1000 });
        ResetHealth();
        unit.Parts.physic?.SetUnit(this);
    }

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
