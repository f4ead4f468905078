namespace Lanternhold;

/// <summary>The buildings of the battle.</summary>
public static partial class BuildingService
{
    /// <summary>By their numbers, which stay the same all battle.</summary>
    public static readonly SortedList<int, BuildingDataContainer> buildingDict = [];

    /// <summary>Pieces of walls, which fall without a sound of their own.</summary>
    public static IReadOnlyList<int> HashSetChildBuilding => BattleManager.SmallWallList;

    static readonly BuildingStatConfig nothing = new();

    public static int CurrentSet => BuildingSetService.CurrentSet();

    internal sealed class Service() : BattleService(Init, Destroy);

    public static void Init()
    {
        buildingDict.Clear();
        FenceLine.Clear();
        BattleManager.buildings = buildingDict.Values;
    }

    public static void Destroy()
    {
        foreach (var building in buildingDict.Values) building.RemoveUnit();
        buildingDict.Clear();
        ClearLocks();
        IncomeService.Reset();
    }

    public static void AddBuilding(Unit building, int level)
    {
        if (buildingDict.ContainsKey(building.uniqueId)) return;
        if (building.uniqueId == 0) building.uniqueId = BattleManager.NextUniqueId();
        var data = new BuildingData { level = building.unitId.Is(UnitTag.Farm) ? 1 : level, isMain = U.IsMainBuilding(building.unitId) };
        var added = buildingDict[building.uniqueId] = new BuildingDataContainer(building, building.Object.Get<BuildingBaseUnitView>(), data);
        if (added.Is(UnitTag.Wall)) FenceLine.Add(added);
    }

    public static BuildingDataContainer? Keep => BattleManager.mainBuilding as BuildingDataContainer;
    public static BuildingDataContainer? GetBuilding(int uniqueId) => buildingDict.GetValueOrDefault(uniqueId);

    /// <summary>All of that kind, built or not.</summary>
    public static List<BuildingDataContainer> GetBuildings(int unitId) => [.. buildingDict.Values.Where(b => b.UnitId == unitId)];

    /// <summary>Those that stand.</summary>
    public static List<BuildingDataContainer> GetStanding(int unitId) => [.. buildingDict.Values.Where(b => b.UnitId == unitId && b.IsStanding)];

    // ---- what they are worth

    static BuildingStatCollection? Rows => WorldTable<BuildingStatCollection>.Current;
    static BuildingStatSubContainer? Config(int set, int id) => Rows?.Of(set, id);

    /// <summary>What all buildings have, at any level.</summary>
    public static Dictionary<RPGStatType, float> CommonStats => Rows?.stats ?? [];

    /// <summary>Whether there are numbers for a set of buildings.</summary>
    public static bool HasRows(int set) => Rows?.dataGroups.Any(group => group.setId == set) == true;

    public static BuildingStatConfig GetBuildingStatConfig(int set, int id, int level)
    {
        foreach (var row in Config(set, id)?.configs ?? []) if (row.level == level) return row;
        return nothing;
    }

    public static float GetBaseStatWithType(int set, int id, int level, int indexPick, BuildingStatTypeInCsv stat) =>
        GetBuildingStatConfig(set, id, level).Form(indexPick)?.GetStat(stat) ?? 0;

    public static float GetBaseStatWithType(int set, int unique, BuildingStatTypeInCsv stat) =>
        GetBuilding(unique) is { } b ? GetBaseStatWithType(set, b.UnitId, b.Level, b.buildingData.GetStraitWithLevel(b.Level), stat) : 0;

    /// <summary>The price of the next level, with all that changes it.</summary>
    public static int GetUpgradeCost(int set, int unique, BuildingStatTypeInCsv stat)
    {
        if (GetBuilding(unique) is not { Stats: { } stats, buildingData.discount: var discount } || stats.GetStat(U.ConvertBuildingStatCsvTo(stat)) is not { } price) return 999;
        var now = GetBaseStatWithType(set, unique, stat);
        if (price.StatBaseValue != now) price.StatBaseValue = now;
        return price.StatValue is var value && float.IsInfinity(value) ? 0 : (int)Math.Max(0, value - discount);
    }

    /// <summary>The highest level that can be built: that below the first one which research has yet to open.</summary>
    public static int GetLevelMaxBuilding(int set, int id)
    {
        var levels = Config(set, id)?.configs ?? [];
        var max = 0;
        foreach (var level in levels)
        {
            if (level.isLockLevel && !BuildingResearchInGameService.IsUnlockBuildingLevel(id, level.level)) break;
            max = level.level;
        }
        return max;
    }

    public static bool BuildingIsUpgradeMax(int set, int unique, int id) => (GetBuilding(unique)?.Level ?? 0) >= GetLevelMaxBuilding(set, id);

    public static bool CanShowUpgradeBuilding(int set, int unique, int id, int level) =>
        level < GetLevelMaxBuilding(set, id) && (BattleManager.mainBuilding is { } castle ? castle.UniqueId == unique || level < castle.Level : !ModeService.CheckCondition(ModeCondition.HasMainBuilding))
        && GetBuilding(unique) is not { isDependency: true };

    // ---- the forms of a level

    /// <summary>The forms that a level offers, in the order of its row.</summary>
    public static List<TraitInfoContainer> GetStraitInfos(int set, int id, int level) =>
        [.. GetBuildingStatConfig(set, id, level).straitInfo.Select(form => new TraitInfoContainer(form, id, level))];

    /// <summary>The form in which a building comes to a level: that of its earlier choice. None when the level has no such form.</summary>
    public static TraitInfoContainer? GetStraitInfo(int set, int unique, int id, int level)
    {
        var forms = GetBuildingStatConfig(set, id, level).straitInfo;
        var pick = GetBuilding(unique)?.buildingData.GetStraitWithLevel(level - 1) ?? 0;
        return forms.ElementAtOrDefault(forms.Length == 1 ? 0 : pick) is { } form ? new(form, id, level) : null;
    }

    /// <summary>What the player can choose from for the next level: all forms where it brings a new trait, else the one that goes on.</summary>
    public static List<TraitInfoContainer> Choices(BuildingDataContainer building)
    {
        var next = building.Level + 1;
        if (building.At(next).isNewTrait) return GetStraitInfos(CurrentSet, building.UnitId, next);
        return GetStraitInfo(CurrentSet, building.UniqueId, building.UnitId, next) is { } form ? [form] : [];
    }

    /// <summary>A form that research has yet to open. What was once chosen goes on in later levels.</summary>
    public static bool IsLocked(BuildingDataContainer building, TraitInfoContainer form) =>
        form.traitInfo.isLock && building.At(building.Level + 1).isNewTrait && !BuildingResearchInGameService.IsUnlockBuildingTrait(building.UnitId, building.Level + 1, form.traitInfo.indexStrait);

    /// <summary>Pays for the next level in one of its forms, unless that was done, and builds it; says why not.</summary>
    public static BuildResult Build(BuildingDataContainer building, TraitInfoContainer form, bool isPaid = false)
    {
        if (!building.MayGrow) return BuildResult.NotNow;
        if (!isPaid && !Pays(building)) return BuildResult.TooLate;
        if (IsLocked(building, form)) return BuildResult.Locked;
        var price = isPaid ? 0 : building.Price;
        if (EconomyInGameService.coinInGamePlay < price) return BuildResult.NotEnoughSilver;
        var isNewTrait = building.At(building.Level + 1).isNewTrait;
        // whoever hears of it counts the silver that is left
        if (isPaid) EconomyInGameService.SpendHeld(); else EconomyInGameService.SubCoin(price);
        building.logic.UpgradeSuccess(form.traitInfo.indexStrait);
        SignRound.Buy(building);
        TraitService.AddTrait(building.Unit, form, isNewTrait);
        return BuildResult.Built;
    }

    public static string GetIconBuildingPath() => "Graphics/IconBuilding/unit_";
}

public enum BuildResult { Built, TooLate, Locked, NotEnoughSilver, NotNow }
