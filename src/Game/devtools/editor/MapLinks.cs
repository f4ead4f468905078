namespace Lanternhold;

/// <summary>What opens what on a map. Each building is opened by one other: a fence by its gate, a field by its mill, and all else by the keep, until somebody says otherwise.</summary>
static class MapLinks
{
    /// <summary>The levels of a mill, each of which can open a field.</summary>
    const int levels = 3;

    public static UnitTag OpenerOf(int unitId) => unitId.Is(UnitTag.SmallWall) ? UnitTag.Gate : unitId.Is(UnitTag.Farm) ? UnitTag.Windmill : UnitTag.Castle;

    public static BuildingMapData? Opener(StageLayout layout, int gId) => Array.Find(layout.buildings, other => Array.Exists(other.linkingBuildings, link => link.gIdList.Contains(gId)));

    /// <summary>Whoever is opened by nobody, as what is new or has lost its gate, is opened by the nearest who can.</summary>
    public static void Adopt(StageLayout layout)
    {
        foreach (var building in layout.buildings)
        {
            if (building.unitId.Is(UnitTag.Castle) || Opener(layout, building.gId) != null) continue;
            var kind = OpenerOf(building.unitId);
            if (layout.buildings.Where(other => other.unitId.Is(kind)).MinBy(other => Vector2.DistanceSquared(other.pos, building.pos)) is not { } opener) continue;
            var level = kind == UnitTag.Windmill ? Enumerable.Range(1, levels).FirstOrDefault(level => !Array.Exists(opener.linkingBuildings, link => link.level == level), 1) : 1;
            Open(layout, opener, building.gId, level);
        }
    }

    public static void Open(StageLayout layout, BuildingMapData main, int gId, int level)
    {
        Close(layout, gId);
        if (!Array.Exists(main.linkingBuildings, link => link.level == level))
            main.linkingBuildings = [.. main.linkingBuildings.Append(new() { level = level }).OrderBy(static link => link.level)];
        var group = Array.Find(main.linkingBuildings, link => link.level == level)!;
        group.gIdList = [.. group.gIdList.Append(gId).Order()];
    }

    public static void Close(StageLayout layout, int gId)
    {
        foreach (var other in layout.buildings)
        {
            foreach (var link in other.linkingBuildings) link.gIdList = [.. link.gIdList.Where(id => id != gId)];
            other.linkingBuildings = [.. other.linkingBuildings.Where(static link => link.gIdList.Length > 0)];
        }
    }
}
