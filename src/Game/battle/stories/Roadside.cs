namespace Lanternhold;

/// <summary>Places along the roads on which the Gloam come.</summary>
static class Roadside
{
    const float aside = 1.9f, corner = 7.2f, room = 1.8f, step = .25f;

    /// <summary>Where somebody waits for the hero: on the side of the keep on which he begins, now on one side of the road, now on the other.</summary>
    public static Vector2 Corner(int number) => Beside(On(corner).Append(ModeService.CenterPoint - new Vector2(0, corner)).MinBy(static place => place.Y), number % 2 == 0 ? 1 : -1);

    /// <summary>On each road, so far from the keep.</summary>
    public static List<Vector2> On(float distance) => [.. (Scenes.Find<SpawnPointManager>()?.spawnPoints ?? []).Select(gate => On(gate.Object.Position, distance))];

    static Vector2 On(Vector2 gate, float distance)
    {
        var corners = new List<Vector2>();
        PathGrid.Current?.Route(gate, ModeService.CenterPoint, corners);
        // the first step from the gate that is near enough
        var at = gate;
        foreach (var next in corners)
        {
            var way = next - at;
            for (var gone = 0f; gone < way.Length(); gone += step)
                if (Vector2.Distance(at + way.Direction() * gone, ModeService.CenterPoint) <= distance) return at + way.Direction() * gone;
            at = next;
        }
        return ModeService.CenterPoint + (gate - ModeService.CenterPoint).Direction() * distance;
    }

    /// <summary>Next to a place on the road, where most room is; if there is as much on both sides, on the one that is wanted.</summary>
    public static Vector2 Beside(Vector2 road, int side = 1)
    {
        var way = road - ModeService.CenterPoint;
        var (across, farther, nearer) = (new Vector2(way.Y, -way.X).Direction() * aside * side, way * .2f, way * -.15f);
        Vector2[] places = [road + across, road - across, road + farther + across, road + farther - across, road + nearer + across, road + nearer - across];
        return places.MaxBy(Room);
    }

    static IEnumerable<Vector2> Things => StageMap.Now.things.SelectMany(static thing => thing.at);

    /// <summary>How much of the ground around is free, and clear of buildings.</summary>
    static int Room(Vector2 place)
    {
        if (BuildingService.buildingDict.Values.Any(building => Vector2.Distance(building.UnitTransform.Position, place) < room)) return -1;
        // what stands there would hide him
        var free = -10 * Things.Count(thing => Vector2.Distance(thing, place) < room);
        for (var x = -2; x <= 2; x++)
            for (var y = -2; y <= 2; y++) if (PathGrid.Current?.IsFree(place + new Vector2(x, y) * .7f) != false) free++;
        return free;
    }
}
