namespace Lanternhold;

// Whom the horn leaves where he stands. Who blows it in need wants those who have nothing to do there, and no road opened behind his back.
public sealed partial class RoadGuard
{
    /// <summary>Which road each squad holds that would be open without it; looked up when somebody asks.</summary>
    readonly Dictionary<BuildingDataContainer, IndicatorCluster> holds = [];
    double weighed = double.MinValue;

    /// <summary>The road of a tower or a gate stays the same all night.</summary>
    readonly Dictionary<BuildingDataContainer, IndicatorCluster?> watched = [];

    /// <summary>The road that he would leave open. Guests of the keep have none, and beside a boss everybody is needed.</summary>
    int HeldBy(UnitBattleInterface troop)
    {
        if (!BattleManager.IsNight || BattleManager.IsBossThere || troop is not TroopsDataContainer soldier || BuildingService.GetBuilding(soldier.BuildingSpawnUniqueId) is not { } hall) return 0;
        if (Time.Now >= weighed + look || Time.Now < weighed) Weigh();
        return holds.TryGetValue(hall, out var road) ? EnemyIndicatorService.NumberOf(road) : 0;
    }

    void Weigh()
    {
        weighed = Time.Now;
        holds.Clear();
        FindPosts();
        var roads = EnemyIndicatorService.GetListActiveCluster();
        foreach (var road in roads)
            foreach (var (hall, post) in posts)
                if (Whom.IsHall(hall) && post.Roads.Contains(road) && AreThievesFor(hall, post, road)) holds.TryAdd(hall, road);
        // where all come by one road he leads everybody to it
        roads.RemoveAll(road => !IsAwaited(road));
        if (roads.Count < 2) return;
        foreach (var road in roads)
        {
            if (holds.ContainsValue(road) || IsWatched(road)) continue;
            foreach (var hall in Halls)
                if (!holds.ContainsKey(hall) && StandsAt(hall, road))
                {
                    holds[hall] = road;
                    break;
                }
        }
    }

    /// <summary>However many they have stopped already: some are still to come by that road, or on their way to the flag.</summary>
    bool AreThievesFor(BuildingDataContainer hall, Post post, IndicatorCluster road)
    {
        bool IsFor(int guest) => IsThief(guest) && (post.IsForAll || IsForHouses(guest)) && Stops(hall, guest);
        foreach (var entry in road.Coming) if (IsFor(entry.enemyId) && road.Left(entry) > 0) return true;
        var far = Vector2.Distance(post.Flag, ModeService.CenterPoint);
        foreach (var (guest, thief) in thieves)
            if (thief.road == road && !thief.isThere && !BattleManager.IsDie(guest) && IsFor(guest.UnitId) && (thief.by == hall || Vector2.Distance(guest.UnitTransform.Position, ModeService.CenterPoint) > far)) return true;
        return false;
    }

    static bool IsAwaited(IndicatorCluster road) => road.Guests > 0 || BattleManager.enemyList.Exists(guest => !BattleManager.IsDie(guest) && guest.CameFrom is { } from && RoadPosts.RoadFrom(from) == road);

    bool IsWatched(IndicatorCluster road)
    {
        foreach (var building in All)
        {
            if (!IsWatch(building) || !building.IsStanding) continue;
            if (!watched.TryGetValue(building, out var own)) watched[building] = own = RoadPosts.RoadOf(building);
            if (own == road) return true;
        }
        return false;
    }

    /// <summary>Who follows the hero has left already.</summary>
    static bool StandsAt(BuildingDataContainer hall, IndicatorCluster road)
    {
        var isThere = false;
        foreach (var troop in BattleManager.allyList)
        {
            if (troop.BuildingSpawnUniqueId != hall.UniqueId || BattleManager.IsDie(troop)) continue;
            if (HeroLure.IsHis(troop)) return false;
            isThere |= Sentries.IsPassed(road, HeroLure.PostOf(troop) ?? troop.UnitTransform.Position);
        }
        return isThere;
    }
}
