namespace Lanternhold;

// Buildings that become others in the middle of a battle.
public static partial class BuildingService
{
    /// <summary>
    /// By day, all buildings of a kind become another: at the same level, as far as that one goes, and with the same places behind them.
    /// A saved battle has them only after this was said again.
    /// </summary>
    public static void Replace(int kind, int other)
    {
        if (Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(other)) is not { } template) return;
        foreach (var old in GetBuildings(kind)) Replace(old, template.Create(old.Unit.Object.Parent).Get<Unit>()!, other);
    }

    static void Replace(BuildingDataContainer old, Unit unit, int kind)
    {
        unit.Object.Position = old.UnitTransform.Position;
        (unit.unitId, unit.gId, unit.uniqueId) = (kind, old.Unit.gId, old.UniqueId);
        if (old.Unit.Object.Get<BuildingBaseUnitView>() is { } before) unit.Object.Get<BuildingBaseUnitView>()!.openBuildings.AddRange(before.openBuildings);
        foreach (var building in buildingDict.Values)
            foreach (var group in building.Unit.Object.Get<BuildingBaseUnitView>()?.openBuildings ?? [])
                if (group.buildings.IndexOf(old.Unit) is >= 0 and var place) group.buildings[place] = unit;

        foreach (var troop in BattleManager.allyList.FindAll(troop => troop.BuildingSpawnUniqueId == old.UniqueId)) troop.DespawnUnitNotTroop();
        TraitService.Remove(old.Unit);
        old.RemoveUnit();
        buildingDict.Remove(old.UniqueId);
        unit.Object.SetActive(old.Unit.Object.ActiveSelf);
        AddBuilding(unit, Math.Min(old.Level, GetLevelMaxBuilding(CurrentSet, kind)));
        old.Unit.Object.Destroy();
        if (old.Level > 0) Show().Forget($"The new look of {old}");

        async Task Show()
        {
            // when it is bound to its view
            await Wait.Frames(2, SceneLoadAsync.WhileScene);
            unit.Observer.Emit(UnitEventName.UpdateView);
            PoolService.Spawn("GamePlay/Building/Effects/upgraded", unit.Object.Position);
        }
    }
}
