namespace Lanternhold;

/// <summary>How the maps look from near: on sheets of 860 x 1240.</summary>
[Content("Collection/gameplay/world_map/map_cards")]
public sealed class MapCardCollection { public List<MapCard> maps = []; }

public sealed class MapCard
{
    /// <summary>From which its trees grow.</summary>
    public int seed;

    /// <summary>The road comes from the one, leads through all stages, and ends at the other.</summary>
    public Vector2 begin, boss;

    /// <summary>The stages in order, and where their landmarks stand.</summary>
    public Vector2[] stages = [], marks = [];
    public Vector2[] coast = [];
    public Vector2[][] pools = [];
}

/// <summary>One map as an island of its own: its ground, its road, the landmarks of its stages and its boss. A closed one lies in the dark.</summary>
public sealed class MapLand : Land
{
    /// <summary>Of the sheet, for a unit of the world.</summary>
    const float unit = 72;

    /// <summary>Trees stand along the coast.</summary>
    static readonly Vector2 wood = new(3.2f, 4);

    const float markWide = 150, markHigh = 130, bossSize = .78f;

    static readonly Vector2 sheet = new(860, 1240), edge = new(30);
    static readonly Tint dark = Tint.Parse("#6C7CC8"), darkThings = Tint.Parse("#7383D0");

    /// <summary>What was painted once is the same for all who show it.</summary>
    static readonly Dictionary<int, (Picture Ground, List<IslandThing> Things)> made = [];

    static MapLand() => Host.AtEnd(made.Clear);

    Picture? ground;
    List<IslandThing> things = [];
    bool closed;

    /// <summary>Where its stages are.</summary>
    public static MapCard? Card(int map) => Assets.Load<MapCardCollection>("Collection/gameplay/world_map/map_cards")?.maps.ElementAtOrDefault(map - 1);

    public void SetData(int world, int map, bool isClosed)
    {
        closed = isClosed;
        var key = U.CombineToStageId(world, map, 0);
        if (!made.TryGetValue(key, out var land) && Card(map) is { } card) made[key] = land = Make(world, map, card);
        (ground, things) = (land.Ground, land.Things ?? []);
    }

    static Vector2 ToWorld(Vector2 place) => (place - sheet / 2) * new Vector2(1, -1) / unit;
    static Vector2 FromWorld(Vector2 place) => place * new Vector2(1, -1) * unit + sheet / 2;

    static (Picture, List<IslandThing>) Make(int world, int map, MapCard card)
    {
        var stages = WorldMapService.levelGamePlayCollection.GetStages(world, map).Where(stage => WorldMapService.GetDifficulty(stage.stageId) == Difficulty.Easy).ToList();
        var half = (sheet / 2 + edge) / unit;
        var painter = new GroundPainter(MapLook.Load(map), -half, half, card.seed) { Border = wood };
        painter.Coast([.. card.coast.Select(ToWorld)]);
        painter.Road(.95f, [.. card.stages.Prepend(card.begin).Append(card.boss).Select(ToWorld)]);
        foreach (var pool in card.pools) painter.Pool([.. pool.Select(ToWorld)]);
        foreach (var place in card.stages) painter.Keep(ToWorld(place) + new Vector2(.2f, .4f), new(.5f, .6f));
        painter.Keep(ToWorld(card.boss), new(1.2f, 1.2f));
        foreach (var (stage, place) in stages.Zip(card.marks))
            if (StageMapData.Landmark(stage.stageId) is not "" and var look && Pictures.Get(look) is { } mark)
                painter.Set(look, ToWorld(place), Math.Min(markWide / mark.Box.Width, markHigh / mark.Box.Height) * 100 / unit);

        List<IslandThing> things = [.. painter.Plants().Select(plant => Thing(plant.Picture, FromWorld(plant.At), plant.Size * unit / 100))];
        if (stages.SelectMany(stage => stage.Enemies).FirstOrDefault(U.IsBoss) is > 0 and var boss)
        {
            var one = Thing($"unit-{boss}", card.boss, bossSize);
            one.left = card.boss.X > sheet.X / 2;
            things.Add(one);
        }
        return (painter.Ground(), [.. things.OrderBy(thing => thing.y)]);
    }

    static IslandThing Thing(string look, Vector2 at, float size) => new() { look = look, x = at.X, y = at.Y, size = size };

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (ground == null) return;
        brush.List.Add(ground, Matrix3x2.CreateScale(unit / 100) * Matrix3x2.CreateTranslation(sheet / 2) * brush.Place, brush.Fade(closed ? dark : Tint.White));
        Show(brush, things, closed ? darkThings : Tint.White);
    }
}
