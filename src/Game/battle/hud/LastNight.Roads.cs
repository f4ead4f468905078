namespace Lanternhold;

// From where they came who did harm: a road has the name of the side of the keep on which it ends.
public static partial class LastNight
{
    internal static string Side(Vector2 way) => Compass.Side(way) switch { "east" => "from_east", "west" => "from_west", "north" => "from_north", _ => "from_south" };
    static Vector2 Middle(string side) => side switch { "from_east" => Vector2.UnitX, "from_west" => -Vector2.UnitX, "from_north" => Vector2.UnitY, _ => -Vector2.UnitY };

    /// <summary>The side of the keep to which a way leads from there.</summary>
    public static string From(Vector2 way) => Texts.Get("battle", Side(way));

    /// <summary>From where most of these came who did harm.</summary>
    public static string From(int enemy) => From(Way(enemy));

    /// <summary>From where most of those came who felled these.</summary>
    public static string Felled(IEnumerable<UnitBattleInterface> houses) =>
        Texts.Get("battle", houses.CountBy(static house => Side(struck.TryGetValue(house, out var last) ? last.Way : house.UnitTransform.Position - ModeService.CenterPoint)).MaxBy(static side => side.Value).Key);

    /// <summary>Under which name the day has announced him.</summary>
    internal static int KindOf(UnitBattleInterface guest) => (guest as EnemyDataContainer)?.CameAs ?? guest.UnitId;

    /// <summary>From the keep to where somebody came from: who was not on any road belongs to the nearest, and has its words.</summary>
    public static Vector2 RoadOf(UnitBattleInterface guest) => RoadAt((guest as EnemyDataContainer)?.CameFrom ?? guest.UnitTransform.Position);
    static Vector2 RoadAt(Vector2 place) => (RoadPosts.RoadFrom(place)?.centerPosition ?? place) - ModeService.CenterPoint;

    /// <summary>From the keep to where an enemy of this night came from, on the road from which most harm was done; who did none is met where the day has announced him.</summary>
    static Vector2 Way(int enemy)
    {
        var harm = hurt.Where(one => one.Key.Kind == enemy).OrderByDescending(static one => one.Value.Health).Select(static one => one.Value.Way)
            .Concat(struck.Values.Where(one => one.By == enemy).CountBy(static one => one.Way).OrderByDescending(static way => way.Value).Select(static way => way.Key)).FirstOrDefault(static way => way != default);
        if (harm != default) return harm;
        var wave = ModeService.GetSpawnDataByWave()?.enemies ?? [];
        return wave.OrderByDescending(entry => entry.enemyId == enemy).Select(static entry => Scenes.Find<SpawnPointManager>()?.spawnPoints.ElementAtOrDefault(entry.spawnLocation - 1)).OfType<SpawnPoint>()
            .Select(static gate => RoadAt(gate.Object.Position)).FirstOrDefault();
    }
}
