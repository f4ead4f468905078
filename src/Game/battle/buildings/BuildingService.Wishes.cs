namespace Lanternhold;

public static partial class BuildingService
{
    /// <summary>The silver is enough for something that pays.</summary>
    public static bool IsAnythingToBuild()
    {
        foreach (var building in buildingDict.Values) if (CanBuild(building) && Pays(building)) return true;
        return false;
    }

    /// <summary>Before the last night silver is no gain any more: only a mill can still do something else.</summary>
    public static bool Pays(BuildingDataContainer building) => !ModeService.IsMaxWave() || !building.Is(UnitTag.Income)
        || Choices(building).Exists(static form => form.traitInfo.strait is not (EnumBase.Trait.None or EnumBase.Trait.ProsperousFarm));

    /// <summary>Something can be built or grow, for whatever silver.</summary>
    public static bool IsAnythingLeft() => buildingDict.Values.Any(static building =>
        !building.Is(UnitTag.SmallWall) && building.Unit is { Object.ActiveInHierarchy: true } && building.MayGrow);

    /// <summary>Places with nothing on them: those that are open, and those that the others can still open in this battle.</summary>
    public static List<BuildingDataContainer> PlacesToCome() =>
        ToCome(BattleManager.mainBuilding is { } castle ? Highest(castle.UnitId) : int.MaxValue).FindAll(static place => place is { Level: 0, isDependency: false } && Highest(place.UnitId) > 0);

    static int Highest(int id) => GetLevelMaxBuilding(CurrentSet, id);

    /// <summary>All that is there, and all that it opens as it grows.</summary>
    /// <param name="top">The level of the keep: no other grows higher.</param>
    /// <param name="of">Only buildings of a kind, which open each other.</param>
    public static List<BuildingDataContainer> ToCome(int top, Func<BuildingDataContainer, bool>? of = null)
    {
        List<BuildingDataContainer> open = [.. buildingDict.Values.Where(building => building.Unit is { Object.ActiveInHierarchy: true } && of?.Invoke(building) != false)];
        var known = open.ToHashSet();
        for (var i = 0; i < open.Count; i++)
            foreach (var group in open[i].Unit.Object.Get<BuildingBaseUnitView>()?.openBuildings ?? [])
                if (group.level <= Math.Min(top, Highest(open[i].UnitId)))
                    foreach (var unit in group.buildings)
                        if (GetBuilding(unit.uniqueId) is { } next && of?.Invoke(next) != false && Highest(next.UnitId) > 0 && !BuildingIdLockList.Contains(next.UnitId) && !BuildingDataContainerLockList.Contains(next) && known.Add(next)) open.Add(next);
        return open;
    }

    /// <summary>It can be built or grow now, and the silver is there.</summary>
    public static bool CanBuild(BuildingDataContainer building) => IsOpen(building) && building.Price <= EconomyInGameService.coinInGamePlay;

    /// <summary>It can be built or grow now, for whatever silver.</summary>
    public static bool IsOpen(BuildingDataContainer building) =>
        !building.Is(UnitTag.SmallWall) && !BuildingIdLockList.Contains(building.UnitId) && FirstBattle.CanBuild(building.UnitId)
        && building.Unit is { Object.ActiveInHierarchy: true } && building.MayGrow;

    /// <summary>It stands as high as the keep lets it, and could be higher.</summary>
    public static bool WaitsForKeep(BuildingDataContainer building) => building is { Level: > 0, isDependency: false } && building != Keep && !building.IsHighest && !building.MayGrow;

    /// <summary>The signs of all that pays, and first that of a keep that does not stand yet.</summary>
    public static IEnumerable<BuildSlot> SignsToPay => buildingDict.Values.Where(static building => CanBuild(building) && Pays(building)).OrderByDescending(static building => building.Is(UnitTag.Castle) && building.Level == 0)
        .Select(static building => building.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown).OfType<BuildSlot>();
}
