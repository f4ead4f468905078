namespace Lanternhold;

/// <summary>Whether anybody who fights stands on a road, or on that side of the keep.</summary>
static class Sentries
{
    /// <summary>So many soldiers are a guard, wherever their hall is.</summary>
    const int guard = 3;
    const float bends = .5f;

    /// <summary>They stand where this way leads from the keep, or no farther aside than a road bends: also beyond the corner of a side.</summary>
    static bool HasSoldiers(Vector2 way)
    {
        var soldiers = 0;
        foreach (var troop in BattleManager.allyList) if (IsPosted(troop) && Vector2.Dot((troop.UnitTransform.Position - ModeService.CenterPoint).Direction(), way.Direction()) > bends) soldiers++;
        return soldiers >= guard;
    }

    /// <summary>The same for a road: of those who stand where its guests pass one is enough.</summary>
    public static bool HasSoldiers(IndicatorCluster road)
    {
        foreach (var troop in BattleManager.allyList) if (IsPosted(troop) && IsPassed(road, troop.UnitTransform.Position)) return true;
        return HasSoldiers(WaveMarkers.Way(road));
    }

    /// <summary>By day they take no part in a battle yet, but stand there.</summary>
    static bool IsPosted(TroopsDataContainer troop) => troop is { BuildingSpawnUniqueId: not 0 } or { move.IsMiniMapLuring: true };

    /// <summary>So near to their way somebody meets them; what stands at the keep is there for all roads.</summary>
    const float beside = 3, keeps = 4;

    /// <summary>A tower meets whom it reaches before he has come so near to the keep.</summary>
    const float outside = 8;

    internal static bool IsPassed(IndicatorCluster road, Vector2 place, float reach = 0)
    {
        if (Vector2.Distance(place, ModeService.CenterPoint) < keeps || Scenes.Find<SpawnPointManager>() is not { } gates) return false;
        foreach (var from in road.listElement)
            foreach (var gate in gates.spawnPoints)
                if (gate.id == from.spawnPointId && from.indicatorDelivery is { enemyDatas.Length: > 0 })
                    foreach (var step in gate.Way)
                        if (Vector2.Distance(step, place) is var far && (far < beside || far < reach && Vector2.Distance(step, ModeService.CenterPoint) > outside)) return true;
        return false;
    }

    /// <summary>It fights on that side of the keep, or would.</summary>
    public static bool IsGuard(BuildingDataContainer building, string side) => RoadGuard.Turn(building) >= 0 && LastNight.Side(building.UnitTransform.Position - ModeService.CenterPoint) == side;

    /// <summary>Soldiers stand where this way leads from the keep, or a building fights on that side.</summary>
    public static bool IsGuarded(Vector2 way) => HasSoldiers(way) || LastNight.Side(way) is var side && RoadGuard.All.Any(one => IsGuard(one, side));

    /// <summary>Nobody fights on that side of the keep, nor stands where the guests of this road pass, but elsewhere.</summary>
    public static bool IsGap(IndicatorCluster road) => IsOpen(road) || !HasSoldiers(road) && !IsGuarded(WaveMarkers.Way(road))
        && RoadGuard.All.ToList() is { Count: > 0 } all && !all.Exists(one => IsPassed(road, one.UnitTransform.Position, one.Is(UnitTag.Tower) ? one.GetStat(RPGStatType.AttackRange) : 0));

    /// <summary>Before a boss thieves come for the keep by it, and all get past, though others are stopped elsewhere.</summary>
    static bool IsOpen(IndicatorCluster road)
    {
        if (BattleManager.IsNight || !BattleManager.IsForetold) return false;
        var (isThere, isAnyStopped) = (false, false);
        foreach (var crowd in RoadForecast.Now.crowds)
        {
            isAnyStopped |= crowd.past < crowd.all;
            if (crowd.road != road || crowd.IsForHouses) continue;
            if (crowd.past < crowd.all) return false;
            isThere = true;
        }
        return isThere && isAnyStopped;
    }
}
