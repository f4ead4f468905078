namespace Lanternhold;

/// <summary>What is wrong with a map, in words for whoever draws it. The tests ask the same of all stages.</summary>
public static class MapFaults
{
    const int land = 1 << GameConstant.Faction.Layer.Land;

    /// <summary>So much of each way to the castle stays open, from the wood on, and this far to its sides.</summary>
    const float way = .3f, aside = .45f;

    /// <summary>Of a plot, and of a gate, which may stand on a bridge.</summary>
    const float plot = .9f, gate = .7f;

    /// <summary>How near the hero has to come to a plot.</summary>
    const float near = .6f;

    /// <summary>All of the edited map, which lies in the scene.</summary>
    public static IEnumerable<string> Of(MapEditorConfig map)
    {
        var stage = WorldMapService.GetWorldMapConfigWithStageId(MapEditorService.Stage);
        foreach (var road in stage.dataRounds.SelectMany(static night => night.enemies).Select(static entry => entry.spawnLocation).Distinct().Order())
            if (road > map.layout.spawnPoints.Length) yield return $"The nights of {stage.stageId} send somebody on road {road}, which is not there";
        foreach (var item in MapItem.All(map)) if (!item.Fits) yield return $"{item.Title} stands in another building";
        foreach (var building in map.layout.buildings)
            if (MapLinks.OpenerOf(building.unitId) is not UnitTag.Castle and var kind && MapLinks.Opener(map.layout, building.gId)?.unitId.Is(kind) != true)
                yield return $"{Texts.Get("building", $"building_name_{building.unitId}")} {building.gId} belongs to no {kind.ToString().ToLowerInvariant()}";
        foreach (var (other, isSaved) in MapEditorService.Names)
            if (isSaved && other != map.name && Assets.Load<StageMapData>($"{StageMapData.Folder}map_{other}")?.layout == map.map.layout) yield return $"Its town is that of the map {other}, too: both change";
        foreach (var fault in InTheWay(map.layout)) yield return fault;
    }

    /// <summary>Ponds and rocks stand where nobody builds, and leave the straight ways to the castle open: distances are part of the balance. The hero comes to each plot.</summary>
    public static IEnumerable<string> InTheWay(StageLayout layout)
    {
        var (found, corners) = (new List<Collider>(), new List<Vector2>());
        for (var i = 0; i < layout.spawnPoints.Length; i++)
            for (var part = 1f; part > way; part -= .02f)
                if (Vector2.Lerp(layout.Castle, layout.spawnPoints[i], part) is var place && Physics.OverlapCircle(place, aside, land, found) > 0) { yield return $"Something stands in the way from road {i + 1}, at {place}"; break; }
        foreach (var building in layout.buildings)
        {
            if (Physics.OverlapCircle(building.pos, building.unitId.Is(UnitTag.Gate) ? gate : plot, land, found) > 0) yield return $"Something stands on the plot {building.gId}, at {building.pos}";
            corners.Clear();
            PathGrid.Current?.Route(layout.Castle + StageMap.Door, building.pos, corners);
            if (!building.unitId.Is(UnitTag.Castle) && (corners.Count == 0 || Vector2.Distance(corners[^1], building.pos) > near)) yield return $"Nobody comes to the plot {building.gId}, at {building.pos}";
        }
    }
}
