namespace Lanternhold;

/// <summary>A town that stands at once, for scenes, tests and measurements.</summary>
public static class Town
{
    /// <summary>Raises all that the map shows to a level, one floor after the other as a player would.</summary>
    /// <param name="whom">Only these.</param>
    public static void Grow(int level = 1, Func<BuildingDataContainer, bool>? whom = null)
    {
        for (var floor = 1; floor <= level; floor++)
            foreach (var building in BuildingService.buildingDict.Values.ToArray())
                if (building is { Unit.Object.ActiveInHierarchy: true, isDependency: false } && building.Level < floor && whom?.Invoke(building) != false) building.logic.UpgradeSuccess(0);
    }

    /// <summary>As far as somebody is who has only the last day left: towers first, then a keep that has just opened new places.</summary>
    public static void GrowInPart()
    {
        Grow();
        Grow(2, static building => building.buildingData.isMain || Whom.IsTower(building));
        Grow(3, static building => building.buildingData.isMain);
    }
}
