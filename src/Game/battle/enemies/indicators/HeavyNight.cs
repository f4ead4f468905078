namespace Lanternhold;

/// <summary>One of the nights that cost most: the third of a stage's in which most has to be put to bed. Small players lose most in the same ones.</summary>
public static class HeavyNight
{
    /// <summary>Which road brings tonight what makes the night heavy; none where it isn't.</summary>
    public static IndicatorCluster? Road
    {
        get
        {
            if (ModeService.GetCurrentWorldMapConfig() is not { } map) return null;
            var (night, all) = (ModeService.CurrentWave, map.GetMaxWave() + 1);
            return Enumerable.Range(0, all).OrderByDescending(other => Weight(map, other)).Take((all + 1) / 3).Contains(night) ? EnemyIndicatorService.ListCluster.MaxBy(road => Weight(map, night, road)) : null;
        }
    }

    /// <summary>The health of all guests of a night, or of those who come by one road.</summary>
    static float Weight(IMapConfig map, int night, IndicatorCluster? road = null) => (map.GetSpawnData(night)?.enemies ?? [])
        .Where(entry => !U.IsBoss(entry.enemyId) && road?.listElement.Exists(place => place.spawnPointId == entry.spawnLocation) != false)
        .Sum(static entry => entry.SpawnNumber * (Health(entry.enemyId, entry.enemyLevel) + Entourage.Led(entry.enemyId) * Entourage.Friends(entry.enemyId).Take(1).Sum(friend => Health(friend, entry.enemyLevel))));

    public static float Health(int enemy, int level) => CharacterService.GetStatConfig(UnitType.Enemy, enemy, level).GetValueOrDefault(RPGStatType.Health);
}
