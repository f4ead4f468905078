namespace Lanternhold;

/// <summary>A town that stands at once, for scenes, tests and measurements.</summary>
public static class Town
{
    /// <summary>Raises all that the map shows to a level, one floor after the other as a player would.</summary>
    public static void Grow(int level = 1)
    {
        for (var floor = 1; floor <= level; floor++)
            foreach (var building in BuildingService.buildingDict.Values.ToArray())
                if (building is { Unit.Object.ActiveInHierarchy: true, isDependency: false } && building.Level < floor) building.logic.UpgradeSuccess(0);
    }
}
