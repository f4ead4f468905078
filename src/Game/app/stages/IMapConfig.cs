namespace Lanternhold;

public enum ModeType { Campaign = 0, Adventure = 1, DailyChallenge = 2, BossGuild = 3, BossWorld = 4, PlayTest = 5 }

/// <summary>The stage that is played, whatever the mode.</summary>
public interface IMapConfig
{
    int GetStage();
    SpawnDataConfig? GetSpawnData(int wave);

    /// <summary>Number of the last wave, counted from 0.</summary>
    int GetMaxWave();
    float RatePower { get; }
    float RateShowNpc { get; }
    int Theme { get; }
    int EnvironmentId { get; }

    /// <summary>The boss whose trick some guests of the other nights have learned; 0 for nobody.</summary>
    int Teacher => 0;
}

/// <summary>One wave: what comes, and what is paid when it is beaten.</summary>
public sealed class SpawnDataConfig
{
    /// <summary>From 0.</summary>
    public int waveNumber;
    public float silverDropMax;

    /// <summary>Those who come for the keep or the houses are counted by day, and stopped as it was promised, as in the night of a boss.</summary>
    public bool isForetold;
    public EnemyData[] enemies = [];

    /// <summary>Asked for many times a second: it leaves nothing behind.</summary>
    public static SpawnDataConfig? Of(SpawnDataConfig[] rounds, int wave)
    {
        foreach (var round in rounds) if (round.waveNumber == wave) return round;
        return null;
    }

    public EnemyData[] GetAllEnemyByLocation(int id) => Array.FindAll(enemies, e => e.spawnLocation == id);
}

/// <summary>Enemies of one kind that come from one place, one after another.</summary>
public sealed class EnemyData
{
    [Field(Names = typeof(Unit))] public int enemyId;
    public int enemyLevel, spawnNumber, spawnLocation;

    /// <summary>Outside of the campaign, how many times the level of that battle they have, if not once: few may be worth many.</summary>
    public float? timesLevel;

    /// <summary>Seconds between two of them.</summary>
    public float spawnDelay;

    /// <summary>Seconds from the start of the night until the first interval begins.</summary>
    public float indicatorTime;
    public bool isIgnoreDamage, isElite;

    /// <summary>They walk past everybody, to the keep.</summary>
    public bool IsStraight => enemyId.Is(UnitTag.BaseDestroyer);

    public EnemyData Copy() => (EnemyData)MemberwiseClone();
}
