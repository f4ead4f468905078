namespace Lanternhold;

/// <summary>What is wrong with a map, in words for whoever draws it. The tests ask the same of all stages.</summary>
public static class MapFaults
{
    const int land = 1 << GameConstant.Faction.Layer.Land;

    const int lastOfMap = 5, usualNights = 5, tower = 4;

    /// <summary>So much of each way to the castle stays open, from the wood on, and this far to its sides.</summary>
    const float way = .3f, aside = .45f;

    /// <summary>Of a plot, and of a gate, which may stand on a bridge.</summary>
    const float plot = .9f, gate = .7f;

    /// <summary>How near the hero has to come to a plot.</summary>
    const float near = .6f;

    /// <summary>All of the edited map, which lies in the scene.</summary>
    public static IEnumerable<string> Of(MapEditorConfig map)
    {
        if (MapEditorService.OwnNights == null) foreach (var fault in WithoutRoad(MapEditorService.Nights, map.layout)) yield return fault;
        foreach (var fault in map.nights.SelectMany(stage => OfStage(stage, map.map, map.layout)).Distinct()) yield return fault;
        foreach (var item in MapItem.All(map)) if (!item.Fits) yield return $"{item.Title} stands in another building";
        foreach (var building in map.layout.buildings)
            if (MapLinks.OpenerOf(building.unitId) is not UnitTag.Castle and var kind && MapLinks.Opener(map.layout, building.gId)?.unitId.Is(kind) != true)
                yield return $"{Texts.Get("building", $"building_name_{building.unitId}")} {building.gId} belongs to no {kind.ToString().ToLowerInvariant()}";
        foreach (var (other, isSaved) in MapEditorService.Names)
            if (isSaved && other != map.name && Assets.Load<StageMapData>($"{StageMapData.Folder}map_{other}")?.layout == map.map.layout) yield return $"Its town is that of the map {other}, too: both change";
        foreach (var fault in InTheWay(map.layout)) yield return fault;
    }

    static IEnumerable<string> WithoutRoad(WorldMapConfig stage, StageLayout layout) =>
        stage.dataRounds.SelectMany(static night => night.enemies).Select(static entry => entry.spawnLocation).Distinct().Order().Where(road => road < 1 || road > layout.spawnPoints.Length)
            .Select(road => $"The nights of {stage.stageId} send somebody on road {road}, which is not there");

    /// <summary>What a stage lacks: somebody who comes, words, pay, its place among the others.</summary>
    public static IEnumerable<string> OfStage(WorldMapConfig stage, StageMapData map, StageLayout layout)
    {
        var difficulty = WorldMapService.GetDifficulty(stage.stageId).ToString().ToLowerInvariant();
        var (id, origin, nights) = (stage.stageId, WorldMapService.StageDifficultyOriginId(stage.stageId), stage.dataRounds);
        var number = origin % 1000;
        var enemies = nights.SelectMany(static night => night.enemies).Select(static entry => entry.enemyId).Distinct().ToList();
        foreach (var fault in WithoutRoad(stage, layout)) yield return fault;
        foreach (var night in nights) if (night.enemies.Length == 0) yield return $"Nobody comes in night {night.waveNumber + 1} of {id}";
        foreach (var enemy in enemies)
            if (!U.IsBoss(enemy) && Assets.File($"GamePlay/Unit/unit_{enemy}", ".xml") == null
                || Texts.Find("unit", $"unit_{enemy}") == null || CharacterService.GetStatConfig(U.GetUnitType(enemy), enemy, 1)[RPGStatType.Health] <= 0)
                yield return $"The enemy {enemy} is not whole";
        if (!nights.Select(static night => night.waveNumber).SequenceEqual(Enumerable.Range(0, nights.Length))) yield return $"The nights of {id} are not numbered from 0";
        if (stage.theme != map.ground) yield return $"{id} names the land {stage.theme}, its map {map.ground}";
        if (enemies.Exists(U.IsBoss) != (number == lastOfMap)) yield return number == lastOfMap ? $"No boss waits at the end of {id}, the last of its map" : $"A boss comes in {id}: they wait at the end of a map";
        if (nights.Length == usualNights && stage.silverStart + nights.Take(2).Sum(static night => night.silverDropMax) < Oaths + tower) yield return $"{id} has too little silver for the keep's oaths and a tower by the third day";

        foreach (var text in (string[])["twist", "hint"]) if (Texts.Find("world_map", $"{text}_{origin}") == null) yield return $"world_map.csv has no {text}_{origin}";
        if (StageRewardBonusService.GetRewardVitoryPreview(id).Length == 0) yield return $"stage_reward_{difficulty}.json pays nothing for {id}";
        if (!StageRewardBonusService.PaysLoser(id)) yield return $"lose_reward_{difficulty}.json pays nothing for {id}";
        if (MapLand.Card(U.GetMap(origin)) is not { } card || card.stages.Length < number || card.marks.Length < number) yield return $"map_cards.json has no place for {origin}";
    }

    /// <summary>The silver of all levels of the keep.</summary>
    static float Oaths => Enumerable.Range(0, 3).Sum(static level => BuildingService.GetBaseStatWithType(0, 31001, level, 0, EnumBase.BuildingStatTypeInCsv.BuildingCost));

    /// <summary>Ponds and rocks stand where nobody builds, and leave the straight ways to the castle open: distances are part of the balance. The hero comes to each plot.</summary>
    public static IEnumerable<string> InTheWay(StageLayout layout)
    {
        var (found, corners) = (new List<Collider>(), new List<Vector2>());
        for (var i = 0; i < layout.spawnPoints.Length; i++)
            for (var part = 1f; part > way; part -= .02f)
                if (Vector2.Lerp(layout.Castle, layout.spawnPoints[i], part) is var place
                    && Physics.OverlapCircle(place, aside, land, found) > 0) { yield return $"Something stands in the way from road {i + 1}, at {place}"; break; }
        foreach (var building in layout.buildings)
        {
            if (Physics.OverlapCircle(building.pos, building.unitId.Is(UnitTag.Gate) ? gate : plot, land, found) > 0) yield return $"Something stands on the plot {building.gId}, at {building.pos}";
            corners.Clear();
            PathGrid.Current?.Route(layout.Castle + StageMap.Door, building.pos, corners);
            if (!building.unitId.Is(UnitTag.Castle) && (corners.Count == 0 || Vector2.Distance(corners[^1], building.pos) > near)) yield return $"Nobody comes to the plot {building.gId}, at {building.pos}";
        }
    }
}
