namespace Lanternhold;

// What a battle locks: kinds of buildings, or single ones once they have fallen. Something stands in their place, so that the player sees it.
public static partial class BuildingService
{
    const string blocked = "GamePlay/Building/blocked_building_view";

    static readonly Dictionary<BuildingBaseUnitView, BlockedBuildingView> blockedViews = [];

    /// <summary>Kinds of buildings, and single ones, that nobody can use in this battle.</summary>
    public static readonly List<int> BuildingIdLockList = [];
    public static readonly List<BuildingDataContainer> BuildingDataContainerLockList = [];

    public static void AddLockBuildingId(int id) { if (!BuildingIdLockList.Contains(id)) BuildingIdLockList.Add(id); }
    public static void RemoveLockBuildingId(int id) => BuildingIdLockList.Remove(id);
    public static void AddLockBuilding(BuildingDataContainer building) { if (!BuildingDataContainerLockList.Contains(building)) BuildingDataContainerLockList.Add(building); }
    public static void RemoveLockBuilding(BuildingDataContainer building) => BuildingDataContainerLockList.Remove(building);

    /// <summary>A plot with a lock.</summary>
    public static void SpawnBlockedBuildingView(BuildingBaseUnitView view) => Block(view, isRuin: false);

    /// <summary>What is left of a building that nobody may repair.</summary>
    public static void SpawnBlockedDieBuildingView(BuildingBaseUnitView view) => Block(view, isRuin: true);

    static void Block(BuildingBaseUnitView view, bool isRuin)
    {
        if (blockedViews.ContainsKey(view) || PoolService.Spawn<BlockedBuildingView>(blocked, view.Object.Position) is not { } shown) return;
        blockedViews[view] = shown;
        shown.SetData(view, isRuin);
    }

    /// <summary>Plots that are locked are seen by day only, as all plots are.</summary>
    public static void TrySetActiveBlockedBuildingView(BuildingBaseUnitView view, bool status)
    {
        if (BuildingIdLockList.Contains(view.unitBattleInterface.UnitId) && blockedViews.TryGetValue(view, out var shown)) shown.SetActiveView(status);
    }

    static void ClearLocks()
    {
        BuildingIdLockList.Clear();
        BuildingDataContainerLockList.Clear();
        foreach (var shown in blockedViews.Values) PoolService.Despawn(shown);
        blockedViews.Clear();
    }
}
