namespace Lanternhold;

/// <summary>Each night brings more than the one before. Heavy is one that brings far more than any before it of the same stage.</summary>
public static class HeavyNight
{
    /// <summary>So many times as much has to be put to bed: from one night to the next it is mostly half as much again.</summary>
    const float far = 2;

    /// <summary>Which road brings tonight what makes the night heavy; none where it isn't.</summary>
    public static IndicatorCluster? Road
    {
        get
        {
            if (ModeService.GetCurrentWorldMapConfig() is not { } map) return null;
            var night = ModeService.CurrentWave;
            return night > 0 && Weight(map, night) > far * Enumerable.Range(0, night).Max(other => Weight(map, other)) ? EnemyIndicatorService.ListCluster.MaxBy(road => Weight(map, night, road)) : null;
        }
    }

    /// <summary>The health of all guests of a night, or of those who come by one road, whoever of them stays in bed.</summary>
    static float Weight(IMapConfig map, int night, IndicatorCluster? road = null) => (map.GetSpawnData(night)?.enemies ?? [])
        .Where(entry => !U.IsBoss(entry.enemyId) && road?.listElement.Exists(place => place.spawnPointId == entry.spawnLocation) != false)
        .Sum(static entry => entry.spawnNumber * (Health(entry.enemyId, entry.enemyLevel) + Entourage.Led(entry.enemyId) * Entourage.Friends(entry.enemyId).Take(1).Sum(friend => Health(friend, entry.enemyLevel))));

    public static float Health(int enemy, int level) => CharacterService.GetStatConfig(UnitType.Enemy, enemy, level).GetValueOrDefault(RPGStatType.Health);
}
