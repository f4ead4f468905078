namespace Lanternhold;

/// <summary>Where soldiers are posted against those who come by a road.</summary>
public static class RoadPosts
{
    /// <summary>So far from the keep they stand, and so far from there a flag still belongs to that road.</summary>
    const float outside = 8, around = 6;

    /// <summary>Who was told to stay somewhere meets those who come by as near as that, also around the end of a fence.</summary>
    public const float Meets = 9;

    /// <summary>So far before a house.</summary>
    const float before = 2;

    public static IEnumerable<SpawnPoint> Gates(IndicatorCluster road) => Scenes.Find<SpawnPointManager>()!.spawnPoints.Where(gate => road.listElement.Exists(from => from.spawnPointId == gate.id));

    public static bool Passes(IndicatorCluster road, Vector2 place, float near) => Gates(road).Any(gate => gate.Way.Exists(step => Vector2.Distance(step, place) < near));

    /// <summary>So many go for the houses tonight that soldiers can be posted against those alone, also where others walk to the keep.</summary>
    public static bool HasGardens { get; set; }

    /// <summary>Before its houses is a place of their own.</summary>
    public static bool IsForGardens(IndicatorCluster road) => !road.IsStraight || HasGardens;

    static RoadPosts() => Host.AtEnd(static () => HasGardens = false);

    public static bool IsForHouses(IndicatorCluster road) => road.Coming.Any(static entry => RoadGuard.IsForHouses(entry.enemyId));

    /// <summary>In front of the first house to which they come, or where they come out of the wood. Who flies passes towers and halls.</summary>
    public static Vector2 PlaceAt(IndicatorCluster road, bool houses)
    {
        var first = houses ? HouseFrom(road.centerPosition, road.Coming.Any(static entry => entry.enemyId.Is(UnitTag.Fly)), []) : null;
        return first?.UnitTransform.Position is { } place ? place + (road.centerPosition - place).UpTo(before) : EndOf(road);
    }

    /// <summary>To which house they go first from there, when some have fallen.</summary>
    public static BuildingDataContainer? HouseFrom(Vector2 place, bool flies, IReadOnlyCollection<BuildingDataContainer> fallen) => BuildingService.buildingDict.Values
        .Where(one => one.IsBuilt && (flies ? one.Is(UnitTag.House) : one.IsTown()) && !fallen.Contains(one)).MinBy(one => Vector2.Distance(one.UnitTransform.Position, place));

    /// <summary>To which houses those would get, one after the other, who come by that road for them: whoever stands beside one defends it.</summary>
    static List<BuildingDataContainer> HousesOf(IndicatorCluster road)
    {
        List<BuildingDataContainer> houses = [];
        var guests = road.Coming.Where(static entry => RoadGuard.IsForHouses(entry.enemyId)).ToList();
        var (from, flies, many) = (road.centerPosition, guests.Exists(static entry => entry.enemyId.Is(UnitTag.Fly)), RoadForecast.Felled(guests.Sum(SpawnPointThread.CountOf)));
        for (; houses.Count < many && HouseFrom(from, flies, houses) is { } house; from = house.UnitTransform.Position) houses.Add(house);
        return houses;
    }

    /// <summary>Where its guests come out of the wood.</summary>
    static Vector2 EndOf(IndicatorCluster road) => Gates(road).MaxBy(static gate => gate.IsStraight) is { } gate
        ? gate.Way.FindLast(static step => Vector2.Distance(step, ModeService.CenterPoint) > outside) : road.centerPosition;

    public static bool IsAt(Vector2 flag, Vector2 post) => Vector2.Distance(flag, post) < around;

    /// <summary>Against whom a flag stands: at the place of a road against those who come by it, and anywhere else against all who pass; before a house mostly only against who comes for the houses.</summary>
    public static (List<IndicatorCluster> Roads, bool IsForAll) Of(Vector2 flag)
    {
        var roads = EnemyIndicatorService.GetListActiveCluster().FindAll(static road => road.Coming.Any(static entry => RoadGuard.IsThief(entry.enemyId)));
        var places = roads.Select(static road => (Road: road, At: PlaceAt(road, houses: false))).Concat(roads.Where(IsForHouses).Select(static road => (Road: road, At: PlaceAt(road, houses: true))));
        if (places.OrderBy(place => Vector2.Distance(flag, place.At)).FirstOrDefault() is not { Road: { } own } nearest || !IsAt(flag, nearest.At))
            return roads.FindAll(road => Passes(road, flag, Meets)) is { Count: > 0 } passed ? (passed, true) : (roads.FindAll(road => IsForHouses(road) && HousesOf(road).Exists(house => IsAt(flag, house.UnitTransform.Position))), false);
        return ([own], IsAt(flag, PlaceAt(own, houses: false)) || Passes(own, nearest.At, RoadGuard.Near));
    }

    /// <summary>So far a tower sings, whatever its form does besides; and so near to a gate somebody passes it.</summary>
    const float song = 8, door = 3;
    public static float ReachOf(BuildingDataContainer building) => building.Is(UnitTag.Gate) ? door : song;

    /// <summary>Which road a tower or a gate guards: the nearest that it reaches, those first by which somebody comes whom it can stop.</summary>
    public static IndicatorCluster? RoadOf(BuildingDataContainer building)
    {
        var (place, reach) = (building.UnitTransform.Position, ReachOf(building));
        return EnemyIndicatorService.GetListActiveCluster().Select(road => (Road: road, Far: Far(road, place))).Where(one => one.Far < reach)
            .OrderByDescending(one => one.Road.Coming.Any(guest => RoadForecast.IsThief(guest) && RoadGuard.Stops(building, guest.enemyId))).ThenBy(static one => one.Far).FirstOrDefault().Road;
    }

    /// <summary>From the way of a road, before it comes to the keep.</summary>
    static float Far(IndicatorCluster road, Vector2 place)
    {
        var (keep, far) = (ModeService.CenterPoint, float.PositiveInfinity);
        foreach (var gate in Gates(road))
            foreach (var step in gate.Way)
                if (Vector2.DistanceSquared(step, place) is var near && near < far && Vector2.DistanceSquared(step, keep) > outside * outside) far = near;
        return MathF.Sqrt(far);
    }

    /// <summary>Against whom a building stands that has its soldiers there, or is there itself.</summary>
    public static (List<IndicatorCluster> Roads, bool IsForAll) Of(BuildingDataContainer building, Vector2 place) => !RoadGuard.IsWatch(building) ? Of(place) : (RoadOf(building) is { } road ? [road] : [], true);

    /// <summary>By which of them somebody has come. Asked at each blow.</summary>
    public static IndicatorCluster? RoadFrom(Vector2 place)
    {
        var (nearest, least) = ((IndicatorCluster?)null, float.PositiveInfinity);
        foreach (var road in EnemyIndicatorService.ListCluster)
            foreach (var from in road.listElement)
                if (from.indicatorDelivery is { enemyDatas.Length: > 0 } && Vector2.DistanceSquared(from.spawnPointPosition, place) is var far && far < least) (nearest, least) = (road, far);
        return nearest;
    }
}
