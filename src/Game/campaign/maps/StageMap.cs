namespace Lanternhold;

/// <summary>Stages that are played on the map of another.</summary>
[Content("Collection/gameplay/world_map/map_alias_config")]
public sealed class MapAliasCollection { public MapAlias[] dataGroups = []; }

public sealed class MapAlias { public int stageId, map; }

/// <summary>Puts the map of a stage into the battle scene: ground, roads, the places where enemies come from, and the buildings.</summary>
public static class StageMap
{
    /// <summary>From the castle to where the hero begins.</summary>
    public static readonly Vector2 Door = new(0, -3.8f);

    /// <summary>So far from the castle a house belongs to a hamlet.</summary>
    const float hamlet = 9.5f;

    /// <summary>The paved place on which the castle stands.</summary>
    static readonly Vector2[] yard = [new(-2.7f, .4f), new(-1.5f, 1), new(1.5f, 1), new(2.7f, .4f), new(2.6f, -.8f), new(0, -1.3f), new(-2.6f, -.8f)];

    /// <summary>That of the battle.</summary>
    public static StageMapData Now { get; private set; } = new();

    static StageMap() => Host.AtEnd(static () => Now = new());

    /// <summary>The difficulties of a stage share its map.</summary>
    public static int MapOf(int stage) => Array.Find(Assets.Load<MapAliasCollection>()?.dataGroups ?? [], alias => alias.stageId == stage)?.map ?? WorldMapService.StageDifficultyOriginId(stage);

    public static Task Load(IMapConfig stage) => Load($"map_{MapOf(stage.GetStage())}", stage.Theme);

    /// <summary>A map by its name; the ground is that of one whose file is missing.</summary>
    public static Task Load(string name, int theme)
    {
        var data = Assets.Load<StageMapData>(StageMapData.Folder + name);
        if (data == null) Log.Error($"init map error:  {name}");
        data ??= new() { ground = theme, layout = "one_road" };
        var decor = StageMapData.DecorFolder + name;
        return Load(name, data, data.Layout(), Assets.File(decor, ".xml") != null ? Assets.Load<Template>(decor) : null);
    }

    /// <param name="decor">What lies on the ground, and what moves there.</param>
    public static async Task Load(string name, StageMapData data, StageLayout layout, Template? decor)
    {
        (Now, ModeService.CenterPoint) = (data, layout.Castle);

        var map = new SceneObject(name);
        (Camera.Position, Camera.Size) = (Vector2.Zero, 14);
        PathGrid.Current = new(MapEdge.Land = MapEdge.Field);
        for (var layer = 0; layer < 32; layer++) Physics.SetContact(GameConstant.Faction.Layer.Land, layer, false);
        LayLand(map, data, layout);
        var gates = map.Add<SpawnPointManager>();
        gates.Roads = [.. layout.spawnPoints.Select(gate => Bend(layout.Castle, gate - layout.Castle, data.bend))];
        gates.Add(layout.spawnPoints);
        await map.Add<BuildingContainer>().Load(layout.buildings);
        map.Add<BuildingPresses>();
        map.Add<PointedBuilding>();
        map.Add<KeepFirst>();
        Spawner.SpawnUnit<Hero>(GameConstant.HERO_ID, layout.Castle + Door);
        decor?.Create(map);
    }

    /// <summary>The ground, its roads and waters, and all that grows and stands there.</summary>
    public static void LayLand(SceneObject map, StageMapData data, StageLayout layout)
    {
        var ground = Paint(data, layout);
        SmallTalk.Teach(ground.Lay(map));
        map.Add<Treetops>().Grow(ground, World.Look!.border, data.seed);
    }

    static GroundPainter Paint(StageMapData data, StageLayout layout)
    {
        World.Look = MapLook.Load(data.ground).With(data.trees, data.props, data.weather, data.nightWeather);
        var ground = new GroundPainter(World.Look, -MapEdge.Half - MapEdge.Beyond, MapEdge.Half + MapEdge.Beyond, data.seed) { Border = MapEdge.Beyond + new Vector2(MapEdge.Wood), Solid = GameConstant.Faction.Layer.Land, ClosesWoods = true };
        var castle = layout.Castle;
        ground.Square([.. yard.Select(corner => castle + corner)]);
        foreach (var square in data.squares) ground.Square(square);
        foreach (var gate in layout.spawnPoints)
        {
            ground.Road(1.05f, Bend(castle, gate - castle, data.bend));
            // walkers take the shortest way, beside the bends too
            for (var part = .3f; part < 1; part += .04f) ground.Keep(Vector2.Lerp(castle, gate, part), new Vector2(.7f, .4f));
            // where they come out of the wood, also broad rocks make room
            ground.Keep(gate, new Vector2(1.4f, 1));
        }
        foreach (var home in layout.buildings.Where(b => IsHome(b.unitId)).DistinctBy(b => b.unitId))
        {
            // there the map's own roads lead
            if (Vector2.Distance(castle, home.pos) < hamlet) ground.Road(.4f, ToDoor(castle, home.pos - castle));
            ground.Square(Yard(home.pos));
        }
        foreach (var road in data.roads) ground.Road(road.width, road.points);
        foreach (var pool in data.pools) ground.Pool(pool);
        foreach (var thing in data.things) foreach (var place in thing.at) ground.Set(thing.look, place, thing.size);
        ground.Keep(castle, new Vector2(5.2f, 7));
        foreach (var building in layout.buildings) ground.Keep(building.pos, GroundPainter.Plot);
        return ground;
    }

    /// <summary>A slight bend makes it a path and not a ruler. The last part is straight, through the gate.</summary>
    static Vector2[] Bend(Vector2 castle, Vector2 gate, float bend)
    {
        var (aside, way) = (new Vector2(gate.Y, -gate.X) * .05f * bend, gate.Direction() * MathF.Min(7, gate.Length() * .3f));
        return [castle + gate * 1.3f, castle + gate * 1.1f, castle + gate * .75f + aside, castle + gate * .45f - aside, castle + way, castle + way * .57f, castle];
    }

    static bool IsHome(int building) =>
        building.Is(UnitTag.Income) && !building.Is(UnitTag.Farm);

    static Vector2[] Yard(Vector2 home) => [home + new Vector2(-.6f, -.2f), home + new Vector2(0, .05f), home + new Vector2(.6f, -.2f), home + new Vector2(0, -.45f)];

    /// <summary>A trodden path from the castle's square.</summary>
    static Vector2[] ToDoor(Vector2 castle, Vector2 home) => [castle + new Vector2(2.2f * MathF.Sign(home.X), -.3f), castle + new Vector2(home.X * .65f, home.Y * .4f - .5f), castle + home - new Vector2(0, .35f)];
}
