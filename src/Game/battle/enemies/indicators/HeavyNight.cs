namespace Lanternhold;

/// <summary>
/// A night that needs more than a day's silver: half as much has to be put to bed again as in the one before. Early nights grow as fast, but the hold is still ahead of them, so only those count that bring most of what a stage has; and all that are nearly as heavy as its heaviest.
/// Whoever comes with a boss is expected.
/// </summary>
public static class HeavyNight
{
    const float more = 1.5f, most = .6f, nearly = .85f;

    /// <summary>Which road brings tonight what makes the night heavy; none where it isn't.</summary>
    public static IndicatorCluster? Road
    {
        get
        {
            if (ModeService.GetCurrentWorldMapConfig() is not { } map || ModeService.CurrentWave is not (> 0 and var night)) return null;
            var (tonight, heaviest) = (Weight(map, night), Enumerable.Range(0, map.GetMaxWave() + 1).Max(other => Weight(map, other)));
            return tonight < nearly * heaviest && (tonight < more * Weight(map, night - 1) || tonight < most * heaviest) ? null
                : EnemyIndicatorService.ListCluster.MaxBy(road => Weight(map, night, road));
        }
    }

    /// <summary>The health of all guests of a night, or of those who come by one road.</summary>
    static float Weight(IMapConfig map, int night, IndicatorCluster? road = null) => (map.GetSpawnData(night)?.enemies ?? [])
        .Where(entry => !U.IsBoss(entry.enemyId) && road?.listElement.Exists(place => place.spawnPointId == entry.spawnLocation) != false)
        .Sum(static entry => entry.SpawnNumber * (Health(entry.enemyId, entry.enemyLevel) + Entourage.Led(entry.enemyId) * Entourage.Friends(entry.enemyId).Take(1).Sum(friend => Health(friend, entry.enemyLevel))));

    public static float Health(int enemy, int level) => CharacterService.GetStatConfig(UnitType.Enemy, enemy, level).GetValueOrDefault(RPGStatType.Health);
}
