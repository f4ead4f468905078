namespace Lanternhold;

/// <summary>Places along the roads on which the Gloam come.</summary>
static class Roadside
{
    const float aside = 1.9f, corner = 5.3f, room = 1.5f, step = .25f;

    /// <summary>A place where somebody can wait for the hero; each number has its own.</summary>
    public static Vector2 Corner(int number)
    {
        var places = On(corner);
        return places.Count == 0 ? new(aside, -corner) : Beside(places[number % places.Count], number / places.Count % 2 == 0 ? 1 : -1);
    }

    /// <summary>On each road, so far from the keep.</summary>
    public static List<Vector2> On(float distance) => [.. (Scenes.Find<SpawnPointManager>()?.spawnPoints ?? []).Select(gate => On(gate.Object.Position, distance))];

    static Vector2 On(Vector2 gate, float distance)
    {
        var corners = new List<Vector2>();
        PathGrid.Current?.Route(gate, Vector2.Zero, corners);
        // the first step from the gate that is near enough
        var at = gate;
        foreach (var next in corners)
        {
            var way = next - at;
            for (var gone = 0f; gone < way.Length(); gone += step)
                if ((at + way.Direction() * gone).Length() <= distance) return at + way.Direction() * gone;
            at = next;
        }
        return gate.Direction() * distance;
    }

    /// <summary>Next to a place on the road: on the side that is wanted, if there is room.</summary>
    public static Vector2 Beside(Vector2 road, int side = 1)
    {
        var across = new Vector2(road.Y, -road.X).Direction() * aside;
        foreach (var way in (ReadOnlySpan<float>)[side, -side, side * 1.5f, -side * 1.5f])
            if (HasRoom(road + across * way)) return road + across * way;
        return PathGrid.Current?.NearestFree(road + across * side) ?? road;
    }

    static bool HasRoom(Vector2 place) => PathGrid.Current?.IsFree(place) != false
        && BuildingService.buildingDict.Values.All(building => Vector2.Distance(building.UnitTransform.Position, place) > room);
}
