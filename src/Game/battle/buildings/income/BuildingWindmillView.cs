namespace Lanternhold;

/// <summary>A mill can have a scarecrow, which draws the enemies to itself.</summary>
public sealed class BuildingWindmillView : BuildingIncomeView
{
    [Field(Names = typeof(Unit))] public int scarecrow;

    /// <summary>Where it stands.</summary>
    [Field(Required = true)] public SceneObject scareRowPoint = null!;

    protected override void Hear(Listeners battle, Listeners own)
    {
        base.Hear(battle, own);
        battle.Add(EventName.GamePlay.Trait.StartScareRowTrait, SpawnScareRow);
    }

    void SpawnScareRow(int building)
    {
        if (building != unitBattleInterface.UniqueId) return;
        EventGamePlayManager.Emit(EventName.GamePlay.Trait.SpawnScareRow, new SpawnUnitInBuildingDelivery
        {
            uniqueIdBuilding = unitBattleInterface.UniqueId, idBuilding = unitBattleInterface.UnitId, idAlly = scarecrow, level = Level + 1, posSpawn = scareRowPoint.Position,
        });
    }
}
