using static Lanternhold.EnumBase;

namespace Lanternhold;

// Who is posted against whom, and to whom each of those is given who come.
public sealed partial class RoadGuard
{
    static readonly Func<BuildingDataContainer, Vector2?> nowhere = static _ => null;
    static readonly Action<BuildingDataContainer> nobody = static _ => { };

    /// <summary>Where the soldiers of a hall were posted; the small map knows.</summary>
    public static Func<BuildingDataContainer, Vector2?> PostOf { get; set; } = nowhere;

    /// <summary>And lets them go where they are needed.</summary>
    public static Action<BuildingDataContainer> Free { get; set; } = nobody;

    /// <summary>Where a building stops somebody: at the flag of its soldiers, or before a boss where it stands itself.</summary>
    public static Vector2? PlaceOf(BuildingDataContainer building) => !IsWatch(building) ? PostOf(building)
        : BattleManager.IsKept && (building.IsStanding || !BattleManager.IsNight) ? building.UnitTransform.Position : null;

    /// <summary>A flag, against whom it stands, and how many are stopped there.</summary>
    readonly record struct Post(Vector2 Flag, List<IndicatorCluster> Roads, bool IsForAll, int Most);

    /// <summary>Those that have one now, and all that had one this night; and how much of each one's room is taken.</summary>
    readonly Dictionary<BuildingDataContainer, Post> posts = [];
    readonly HashSet<BuildingDataContainer> posted = [];
    readonly Dictionary<BuildingDataContainer, float> given = [];

    /// <summary>So many of that kind those could have stopped who were posted nowhere this night.</summary>
    public int Idle(int guest) => Halls.Where(hall => !posted.Contains(hall) && Stops(hall, guest)).Sum(hall => Fit(hall, guest, Most(hall)));

    /// <summary>A flag stays where it is when its hall has fallen.</summary>
    void FindPosts()
    {
        foreach (var building in BuildingService.buildingDict.Values)
        {
            if (!building.IsBuilt || Turn(building) < 0) continue;
            if (PlaceOf(building) is not { } place) posts.Remove(building);
            else if (!posts.TryGetValue(building, out var known) || known.Flag != place)
            {
                var (roads, isForAll) = RoadPosts.Of(building, place);
                posts[building] = new(place, roads, isForAll, Most(building));
                posted.Add(building);
            }
        }
    }

    /// <summary>Whoever is first on his road and still has room for him, unless he is there already.</summary>
    void Give(EnemyDataContainer guest, Thief thief)
    {
        // who was called away leaves the road to others
        if (thief.by is { } left && !posts.ContainsKey(left))
        {
            Fill(left, guest, -1);
            (thief.by, thief.sleeps) = (null, null);
        }
        if (thief.by != null || thief.isThere || thief.isSly || First(guest.UnitId, thief.road) is not { } first) return;
        thief.by = first;
        Fill(first, guest, 1);
        if (guest.Thirst != null) Daze(guest);
    }

    /// <summary>Why a house has fallen to somebody though soldiers were posted beside it: he flew over them, or they had others; null where none stand, or they have lost a fight.</summary>
    public string? Excuse(UnitBattleInterface house, int guest)
    {
        if (!IsThief(guest)) return null;
        var (name, flown) = (Texts.Get("building", $"building_name_{house.UnitId}"), false);
        foreach (var (hall, post) in posts)
        {
            if (!Whom.IsHall(hall) || Vector2.Distance(post.Flag, house.UnitTransform.Position) > expected || !BattleManager.allyList.Exists(troop => IsThere(troop, hall, post.Flag))) continue;
            if (!Stops(hall, guest)) flown = true;
            // they may keep their room for who is still to come for the light
            else if (Math.Max(thieves.Values.Count(thief => thief.by == hall), post.IsForAll ? post.Roads.Sum(road => ToCome(road)) : 0) is > 0 and var others) return Texts.Get("battle", "house_busy", name, others);
        }
        return flown ? Texts.Get("battle", "house_flown", name, Texts.Get("unit", $"unit_{guest}")) : null;
    }

    /// <summary>From so near anybody expects them to defend it.</summary>
    const float expected = 7.5f;

    void Fill(BuildingDataContainer building, EnemyDataContainer guest, int many) => given[building] = given.GetValueOrDefault(building) + Room(building, guest.UnitId, many);

    /// <summary>So many more of that kind it still stops.</summary>
    int Left(BuildingDataContainer building, Post post, int guest) => Fit(building, guest, post.Most - given.GetValueOrDefault(building));

    /// <summary>Archers are left for those whom nobody else stops, and room for those who are still to come for the keep.</summary>
    BuildingDataContainer? First(int guest, IndicatorCluster? road)
    {
        if (road == null) return null;
        BuildingDataContainer? first = null;
        var (isForHouses, room, others) = (IsForHouses(guest), 0, ForLight(road) is > 0 and var one ? one : guest);
        foreach (var (hall, post) in posts)
        {
            if (!post.Roads.Contains(road) || !post.IsForAll && !isForHouses) continue;
            if (post.IsForAll) room += Left(hall, post, others);
            if (Stops(hall, guest) && Left(hall, post, guest) > 0 && (first == null || Turn(hall) < Turn(first))) first = hall;
        }
        return first != null && isForHouses && posts[first].IsForAll && ToCome(road) is > 0 and var more && room <= more ? null : first;
    }

    /// <summary>Who comes by that road for the keep; 0 for nobody.</summary>
    static int ForLight(IndicatorCluster road)
    {
        foreach (var entry in road.Coming) if (RoadForecast.IsThief(entry) && !IsForHouses(entry.enemyId)) return entry.enemyId;
        return 0;
    }

    /// <summary>So many will still come by that road for the keep.</summary>
    /// <param name="all">And for the houses.</param>
    int ToCome(IndicatorCluster road, bool all = false)
    {
        if (BattleManager.IsSpawnEnemySuccess) return 0;
        var left = 0;
        foreach (var entry in road.Coming) if (RoadForecast.IsThief(entry) && (all || !IsForHouses(entry.enemyId))) left += SpawnPointThread.CountOf(entry);
        foreach (var (guest, thief) in thieves) if (thief.road == road && (all || !IsForHouses(guest.UnitId))) left--;
        return left;
    }

    /// <summary>Who has stopped all whom he can runs to where somebody is left as soon as nobody is near. Who was posted where no thief comes stays there until he is called.</summary>
    void LetGo()
    {
        done.Clear();
        foreach (var (hall, post) in posts) if (Whom.IsHall(hall) && !post.Roads.Exists(road => Awaits(hall, post, road))) done.Add(hall);
        foreach (var (guest, thief) in thieves) if (thief.by is { } by && !BattleManager.IsDie(guest)) done.Remove(by);
        if (thieves.Count == 0) return;
        foreach (var hall in done)
            if (posts[hall] is { Roads.Count: > 0 } post && IsOnRoad(post) && !BattleManager.enemyList.Exists(guest => Vector2.Distance(guest.UnitTransform.Position, post.Flag) < HomeGuard.Sight)) Free(hall);
    }
    readonly HashSet<BuildingDataContainer> done = [];

    /// <summary>And not beside a house that somebody might still want.</summary>
    static bool IsOnRoad(Post post) => post.IsForAll || post.Roads.Exists(road => RoadPosts.IsAt(post.Flag, RoadPosts.PlaceAt(road, houses: true)));

    /// <summary>Somebody will still come by that road whom those have room for.</summary>
    bool Awaits(BuildingDataContainer hall, Post post, IndicatorCluster road)
    {
        if (ToCome(road, all: true) <= 0) return false;
        foreach (var entry in road.Coming) if (RoadForecast.IsThief(entry) && (post.IsForAll || IsForHouses(entry.enemyId)) && Stops(hall, entry.enemyId) && Left(hall, post, entry.enemyId) > 0) return true;
        return false;
    }
}
