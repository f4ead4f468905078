namespace Lanternhold;

/// <summary>The buildings of the battle.</summary>
public static class BuildingService
{
    /// <summary>By their numbers, which stay the same all battle.</summary>
    public static readonly SortedDictionary<int, BuildingDataContainer> buildingDict = [];

    /// <summary>The set in which buildings look and fight; 0 is the first.</summary>
    public static int CurrentSet => 0;

    public static void Init() => buildingDict.Clear();
    public static void Destroy() => buildingDict.Clear();

    public static void AddBuilding(Unit building, int level)
    {
        building.uniqueId = BattleManager.NextUniqueId();
        var container = buildingDict[building.uniqueId] = new BuildingDataContainer(building, level);
        if (U.IsMainBuilding(building.unitId)) BattleManager.mainBuilding = container;
    }
}
