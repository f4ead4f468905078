namespace Lanternhold;

/// <summary>A stage of another mode, played on a map of the campaign. Who comes is as strong as the hero's things: see <see cref="Level"/>.</summary>
public class OutingStage : IMapConfig
{
    public int stageId, theme;

    /// <summary>Greater than 0: everybody in it is stronger.</summary>
    public int isHard;
    public float ratePower, rateShowNpc, silverStart;
    public SpawnDataConfig[] dataRounds = [];

    /// <summary>The boss whose trick some of the guests have learned.</summary>
    [Field(Names = typeof(Unit))] public int teacher;
    [NotStored] public int Teacher => teacher;

    [NotStored] public bool IsHard => isHard > 0;

    public int GetStage() => stageId;
    public SpawnDataConfig? GetSpawnData(int wave) => SpawnDataConfig.Of(dataRounds, wave);
    public int GetMaxWave() => dataRounds.Length == 0 ? 0 : dataRounds[^1].waveNumber;
    [NotStored] public float RatePower => ratePower;
    [NotStored] public float RateShowNpc => rateShowNpc;
    [NotStored] public int Theme => theme;

    /// <summary>No weather of the campaign.</summary>
    [NotStored] public int EnvironmentId => 0;

    /// <summary>
    /// The level of the Gloam for what the hero wears: (x + y times the rarities of his things) times the levels of their places, at least 1.
    /// </summary>
    /// <param name="first">What the first level of a place counts.</param>
    public static int Level(float x, float y, int first = 0)
    {
        var worn = ItemService.GetAllEquips();
        return Math.Max(1, (int)((x + y * worn.Sum(item => item.rarity)) * worn.Sum(item => ItemService.Level(item) + first)));
    }
}
