namespace Lanternhold;

/// <summary>Puts the map of a stage into the battle scene: ground, roads, the places where enemies come from, and the buildings.</summary>
public static class StageMap
{
    /// <summary>Half of the map. The screen shows 16 x 28 units of it; enemies come from beyond that.</summary>
    static readonly Vector2 half = new(23, 25);

    static readonly Vector2 hero = new(0, -3);

    /// <summary>The nearest place that is on the map.</summary>
    public static Vector2 Inside(Vector2 place, float margin) => Inside(place, new Vector2(margin));

    /// <summary>The same for the middle of something; of what is larger than the map, the middle is the map's.</summary>
    public static Vector2 Inside(Vector2 place, Vector2 margin)
    {
        var room = Vector2.Max(half - margin, Vector2.Zero);
        return Vector2.Clamp(place, -room, room);
    }

    public static async Task Load(WorldMapConfig stage)
    {
        var name = $"map_{WorldMapService.StageDifficultyOriginId(stage.stageId)}";
        var data = Assets.Load<StageMapData>(PathResourceUtils.pathMap + name);
        if (data == null) Log.Error($"init map error:  {name}");
        data ??= new() { ground = stage.theme };
        var layout = Assets.Load<StageLayout>("GamePlay/Maps/layouts/" + data.layout) ?? throw new InvalidDataException($"{name} needs a layout");

        var map = new SceneObject(name);
        (Camera.Position, Camera.Size) = (Vector2.Zero, 14);
        PathGrid.Current = new(Rect.Between(-half, half));
        Paint(data, layout).Lay(map);
        map.Add<SpawnPointManager>().Add(layout.spawnPoints);
        await map.Add<BuildingContainer>().Load(layout.buildings);
        Spawner.SpawnUnit<Hero>(41001, hero);
        if (Assets.File(PathResourceUtils.pathDecorMap + name, ".xml") != null) Assets.Load<Template>(PathResourceUtils.pathDecorMap + name)?.Create(map);
    }

    static GroundPainter Paint(StageMapData data, StageLayout layout)
    {
        World.Look = MapLook.Load(data.ground);
        var ground = new GroundPainter(World.Look, -half, half, data.seed);
        ground.Square(new(-2.7f, .4f), new(-1.5f, 1), new(1.5f, 1), new(2.7f, .4f), new(2.6f, -.8f), new(0, -1.3f), new(-2.6f, -.8f));
        foreach (var square in data.squares) ground.Square(square);
        foreach (var road in data.roads) ground.Road(road.width, road.points);
        if (data.roads.Length == 0) foreach (var gate in layout.spawnPoints) ground.Road(1.05f, Bend(gate));
        foreach (var pool in data.pools) ground.Pool(pool);
        ground.Keep(Vector2.Zero, new Vector2(5.2f, 7));
        foreach (var building in layout.buildings) ground.Keep(building.pos, new Vector2(1.2f, 1));
        return ground;
    }

    /// <summary>A slight bend makes it a path and not a ruler. The last part is straight, through the gate.</summary>
    static Vector2[] Bend(Vector2 gate)
    {
        var (aside, way) = (new Vector2(gate.Y, -gate.X) * .05f, gate.Direction());
        return [gate * 1.1f, gate * .75f + aside, gate * .45f - aside, way * 7, way * 4, Vector2.Zero];
    }
}
