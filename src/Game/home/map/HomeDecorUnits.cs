namespace Lanternhold;

/// <summary>Where nothing is found and nobody waits, something grows or stands about. It stays for as long as the player does.</summary>
sealed class HomeDecorUnits : HomeMapUnits
{
    readonly Dictionary<Vector2, int> chosen = [];

    /// <summary>Places that were taken since he came: nothing grows there in a moment.</summary>
    readonly HashSet<Vector2> bare = [];

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points)
    {
        var map = Assets.Load<HomeMapData>()!;
        return Dress(map.gatheringPoints, map.gatheringDecor, HomeGatheringSpotService.GetProgressPlayerDataList().Select(static spot => spot.spawnPointId))
            .Concat(Dress(map.eventPoints, map.eventDecor, HomeEventService.GetHomeEventLocationPlayerDataList().Select(static one => one.spawnPointId)));
    }

    IEnumerable<HomeMapUnit> Dress(Vector2[] places, HomeDecorRange[] ranges, IEnumerable<int> taken)
    {
        foreach (var id in taken) if (id >= 0 && id < places.Length) bare.Add(places[id]);
        for (var id = 0; id < places.Length; id++)
        {
            if (bare.Contains(places[id]) || (Array.Find(ranges, range => id >= range.fromSpawnId && id <= range.toSpawnId) ?? ranges.FirstOrDefault()) is not { listDecorId.Length: > 0 } range) continue;
            if (!chosen.TryGetValue(places[id], out var decor)) chosen[places[id]] = decor = Rng.Game.Pick(range.listDecorId);
            yield return new($"DecoReplace/deco_replace_{decor}", places[id]);
        }
    }
}
