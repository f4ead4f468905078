using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>The buildings of the battle.</summary>
public static class BuildingService
{
    /// <summary>By their numbers, which stay the same all battle.</summary>
    public static readonly SortedDictionary<int, BuildingDataContainer> buildingDict = [];

    /// <summary>Kinds of buildings, and single ones, that nobody can use in this battle.</summary>
    public static readonly List<int> BuildingIdLockList = [];
    public static readonly List<BuildingDataContainer> BuildingDataContainerLockList = [];

    /// <summary>Pieces of walls, which fall without a sound of their own.</summary>
    public static readonly HashSet<int> HashSetChildBuilding = [35001, 35003, 35004, 35005];

    public static int CurrentSet => BuildingSetService.CurrentSet();

    public static void Init() => buildingDict.Clear();
    public static void Destroy()
    {
        foreach (var building in buildingDict.Values) building.RemoveUnit();
        buildingDict.Clear();
        BuildingIdLockList.Clear();
        BuildingDataContainerLockList.Clear();
        IncomeService.Reset();
    }

    public static void AddBuilding(Unit building, int level)
    {
        if (building.uniqueId == 0) building.uniqueId = BattleManager.NextUniqueId();
        var data = new BuildingData { level = BattleManager.FarmList.Contains(building.unitId) ? 1 : level, isMain = U.IsMainBuilding(building.unitId) };
        buildingDict[building.uniqueId] = new BuildingDataContainer(building, building.Object.Get<IBuildingView>(), data);
    }

    public static BuildingDataContainer? GetBuilding(int uniqueId) => buildingDict.GetValueOrDefault(uniqueId);

    // ---- what they are worth

    static BuildingStatSubContainer? Config(int set, int id) => Array.Find(
        Array.Find(Assets.Load<BuildingStatCollection>(PathUtils.buildingStatConfigWorld1)?.dataGroups ?? [], c => c.setId == set)?.subContainers ?? [], b => b.idBuilding == id);

    public static BuildingStatConfig GetBuildingStatConfig(int set, int id, int level) => Array.Find(Config(set, id)?.configs ?? [], c => c.level == level) ?? new();

    public static float GetBaseStatWithType(int set, int id, int level, int indexPick, BuildingStatTypeInCsv stat) =>
        Array.Find(GetBuildingStatConfig(set, id, level).straitInfo, s => s.indexStrait == indexPick)?.GetStat(stat) ?? 0;

    public static float GetBaseStatWithType(int set, int unique, BuildingStatTypeInCsv stat) =>
        GetBuilding(unique) is { } b ? GetBaseStatWithType(set, b.UnitId, b.Level, b.buildingData.GetStraitWithLevel(b.Level), stat) : 0;

    public static int GetUpgradeCost(int set, int unique, BuildingStatTypeInCsv stat) => GetBuilding(unique) == null ? 999 : (int)GetBaseStatWithType(set, unique, stat);

    public static int GetLevelMaxBuilding(int set, int id)
    {
        var levels = Config(set, id)?.configs ?? [];
        var locked = Array.FindIndex(levels, c => c.isLockLevel);
        return levels.Length == 0 ? 0 : levels[locked < 0 ? ^1 : locked - 1].level;
    }

    public static bool CanShowUpgradeBuilding(int set, int unique, int id, int level) =>
        level < GetLevelMaxBuilding(set, id) && BattleManager.mainBuilding is { } castle && (castle.UniqueId == unique || level < castle.Level);

    public static string GetIconBuildingPath() => "Graphics/IconBuilding/unit_";

    // ---- locked ones

    public static void SpawnBlockedBuildingView(BuildingBaseUnitView view) { }
    public static void SpawnBlockedDieBuildingView(BuildingBaseUnitView view) { }
    public static void TrySetActiveBlockedBuildingView(BuildingBaseUnitView view, bool status) { }
}

/// <summary>The set of buildings that the player has chosen; 0 is the plain one.</summary>
public static class BuildingSetService
{
    public static int CurrentSet() => 0;
    public static string GetCurrentBuildingPath(int unitId) => $"GamePlay/Building/Sets/Set{CurrentSet()}/unit_{unitId}";
}
