namespace Lanternhold;

public static partial class BuildingService
{
    /// <summary>The silver is enough for something.</summary>
    public static bool IsAnythingToBuild()
    {
        foreach (var building in buildingDict.Values) if (CanBuild(building)) return true;
        return false;
    }

    /// <summary>It can be built or grow now, and the silver is there.</summary>
    public static bool CanBuild(BuildingDataContainer building) =>
        !building.Is(UnitTag.SmallWall) && !BuildingIdLockList.Contains(building.UnitId) && FirstBattle.CanBuild(building.UnitId)
        && building.Unit is { Object.ActiveInHierarchy: true } && CanShowUpgradeBuilding(CurrentSet, building.UniqueId, building.UnitId, building.Level)
        && GetUpgradeCost(CurrentSet, building.UniqueId, BuildingStatTypeInCsv.BuildingCost) <= EconomyInGameService.coinInGamePlay;
}
