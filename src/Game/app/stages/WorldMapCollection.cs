namespace Lanternhold;

/// <summary>A stage in all its difficulties: a file of its own, beside its map.</summary>
[Content(Folder + "/stage_*")]
public sealed class StageFile
{
    public const string Folder = "GamePlay/Maps/stages";

    /// <param name="stage">In Easy.</param>
    public static string Of(string stage) => $"{Folder}/stage_{stage}";

    public WorldMapConfig[] dataGroups = [];
}

/// <summary>All stages of the campaign. In each map the Easy ones come first, numbered without gaps.</summary>
public sealed class WorldMapCollection
{
    const int none = GameConstant.NULL_NUMBER;

    static WorldMapCollection? all;

    /// <summary>Map by map, in each difficulty by difficulty.</summary>
    public readonly WorldMapConfig[] dataGroups =
    [
        .. Assets.LoadAll<StageFile>(StageFile.Folder).SelectMany(file => file.dataGroups).DistinctBy(stage => stage.stageId)
            .OrderBy(stage => stage.Origin / 1000).ThenBy(stage => WorldMapService.GetDifficulty(stage.stageId)).ThenBy(stage => stage.Origin),
    ];

    Dictionary<int, WorldMapConfig>? byStage;
    Dictionary<int, int>? mileStones;
    SortedDictionary<int, SortedDictionary<int, List<WorldMapConfig>>>? worlds;

    static WorldMapCollection() => Assets.AtForget(() => all = null);

    public static WorldMapCollection All => all ??= new();

    /// <summary>A file of a stage was written.</summary>
    public static void Renew() => all = null;

    Dictionary<int, WorldMapConfig> ByStage => byStage ??= dataGroups.ToDictionary(stage => stage.stageId);

    SortedDictionary<int, SortedDictionary<int, List<WorldMapConfig>>> Worlds
    {
        get
        {
            if (worlds != null) return worlds;
            worlds = [];
            foreach (var stage in dataGroups)
            {
                var (world, map) = (U.GetMode(stage.Origin), U.GetMap(stage.Origin));
                if (!worlds.TryGetValue(world, out var maps)) worlds[world] = maps = [];
                if (!maps.TryGetValue(map, out var stages)) maps[map] = stages = [];
                stages.Add(stage);
            }
            return worlds;
        }
    }

    /// <summary>The highest stage of all, without its difficulty.</summary>
    public int maxStage => dataGroups.Max(stage => stage.Origin);

    public IEnumerable<int> GetWorlds() => Worlds.Keys;
    public IEnumerable<int> GetMaps(int world) => Worlds.TryGetValue(world, out var maps) ? maps.Keys : [];

    /// <summary>All stages of a map, in all difficulties.</summary>
    public IReadOnlyList<WorldMapConfig> GetStages(int world, int map) =>
        Worlds.TryGetValue(world, out var maps) && maps.TryGetValue(map, out var stages) ? stages : [];

    public int GetFirstStage(int world, int map) => GetStages(world, map) is [var first, ..] ? first.stageId : none;

    /// <summary>The last Easy stage of a map.</summary>
    public int GetLastStageId(int world, int map) => GetStages(world, map) is { Count: > 0 } stages ? stages.Max(stage => stage.Origin) : none;

    public WorldMapConfig? Find(int stage) => ByStage.GetValueOrDefault(stage);

    /// <summary>The record of a stage. A battle always has one: the first of all when there is none.</summary>
    public WorldMapConfig GetGamePlayData(int stage)
    {
        if (Find(stage) is { } found) return found;
        Log.Error($"Map not valid: {stage}");
        return dataGroups[0];
    }

    /// <summary>How far along its world a stage is: the number of Easy stages up to it, where those of a map come before its harder ones. 0 for what is no stage.</summary>
    public int GetMileStone(int stage)
    {
        if (mileStones == null)
        {
            mileStones = [];
            foreach (var world in dataGroups.GroupBy(config => U.GetMode(config.Origin)))
            {
                var number = 0;
                foreach (var config in world) mileStones[config.stageId] = WorldMapService.GetDifficulty(config.stageId) == Difficulty.Easy ? ++number : number;
            }
        }
        return mileStones.GetValueOrDefault(stage);
    }

    /// <summary>The Easy stage after a stage, across maps; only Easy goes on into the next world.</summary>
    public int GetNextStage(int stage)
    {
        var origin = WorldMapService.StageDifficultyOriginId(stage);
        var (world, map) = (U.GetMode(origin), U.GetMap(origin));
        if (GetStages(world, map).Count == 0) return none;
        if (origin < GetLastStageId(world, map)) return origin + 1;
        var next = GetFirstStage(world, map + 1);
        return next == none && WorldMapService.GetDifficulty(stage) == Difficulty.Easy ? GetFirstStage(world + 1, 1) : next;
    }
}

public enum ChallengeId { None = -1, HpUp = 1, AttackUp = 2, MoveUp = 3, SilverDropDown = 4, MoreEnemy = 5, HpRegenUp = 8 }

/// <summary>A hardship of a stage.</summary>
public sealed class ChallengeConfig
{
    public int level;
    public ChallengeId challengeId = ChallengeId.None;
}

/// <summary>One stage of the campaign.</summary>
public sealed class WorldMapConfig : IMapConfig
{
    /// <summary>World, two digits of map, three of number; a last digit for the difficulties above Easy.</summary>
    public int stageId;
    public int theme;

    /// <summary>The boss whose trick some of the guests show, where he does not come himself.</summary>
    [Field(Names = typeof(Unit))] public int? teacher;

    /// <summary>How likely it is on each of its days that somebody stands beside the road.</summary>
    public float rateShowNpc;
    public float ratePower, silverStart;
    public ChallengeConfig[] challengeConfigs = [];
    public SpawnDataConfig[] dataRounds = [];

    int[]? enemies;

    internal int Origin => WorldMapService.StageDifficultyOriginId(stageId);

    /// <summary>Who comes, in the order in which they first appear.</summary>
    [NotStored] public int[] Enemies => enemies ??= [.. dataRounds.SelectMany(wave => wave.enemies).Select(entry => entry.enemyId).Distinct()];

    /// <summary>That of who comes in the first night: the last ones may be harder.</summary>
    [NotStored] public int Level => dataRounds.FirstOrDefault()?.enemies.Max(static entry => (int?)entry.enemyLevel) ?? 0;

    [NotStored] public int Teacher => teacher ?? Array.Find(Enemies, U.IsBoss);
    [NotStored] public bool HasBoss => Array.Exists(Enemies, U.IsBoss);

    public int GetStage() => stageId;
    public SpawnDataConfig? GetSpawnData(int wave) => SpawnDataConfig.Of(dataRounds, wave);
    public int GetMaxWave() => dataRounds[^1].waveNumber;
    [NotStored] public float RatePower => ratePower;
    [NotStored] public float RateShowNpc => rateShowNpc;
    [NotStored] public int Theme => theme;
    [NotStored] public int EnvironmentId => Assets.Load<EnvironmentWorldMapCollection>()?.GetEnvironmentId(U.GetMode(Origin), U.GetMap(Origin)) ?? 0;
}
