namespace Lanternhold;

/// <summary>The card of a map: its land with the flags of its stages, its name, and how much of it is lit. A closed one says what opens it.</summary>
public sealed class WorldMapContainer : Group
{
    [Field(Required = true)] public MapLand land = null!;
    [Field(Required = true)] public Element allMiniMap = null!, lockedStatus = null!;
    [Field(Required = true)] public Panel name = null!;
    [Field(Required = true)] public Text mapTxt = null!, localizeMap = null!;
    [Field(Required = true)] public Bar lit = null!;

    /// <summary>Where the player has last seen the hero.</summary>
    static int seen;

    static WorldMapContainer() => Host.AtEnd(() => seen = 0);

    public void SetData(int world, int map)
    {
        var all = WorldMapService.levelGamePlayCollection.GetStages(world, map).Select(stage => stage.stageId).ToList();
        var (first, isOpen) = (all[0], WorldMapService.IsMapOpen(world, map));
        land.SetData(world, map, isClosed: !isOpen);
        mapTxt.text = WorldMapService.MapName(first);
        name.colours = isOpen ? "main=blue" : "main=slate";
        lockedStatus.Object.SetActive(!isOpen);
        lit.Object.SetActive(isOpen);
        if (!isOpen) localizeMap.text = Texts.Get("world_map", "win_first", WorldMapService.GetFullLocalizeWithoutDiff(WorldMapService.GetStageBefore(first)));
        var passed = all.Count(WorldMapService.IsPassed);
        (lit.value, lit.text) = ((float)passed / all.Count, Texts.Get("world_map", "lit_all", passed, all.Count));

        var places = MapLand.Card(map)?.stages ?? [];
        List<int> stages = isOpen ? [.. all.Where(stage => WorldMapService.GetDifficulty(stage) == Difficulty.Easy).Take(places.Length)] : [];
        allMiniMap.Fill<WorldMapInMiniMap, int>("Prefabs/map_stage", stages, (flag, stage) => flag.SetData(stage, places[stages.IndexOf(stage)]));
        StageMark.Ride(allMiniMap.Object.GetAll<StageMark>(), ref seen);
    }
}
