namespace Lanternhold;

// How far the player has come, and what a battle changes about it.
public static partial class WorldMapService
{
    /// <summary>Stages beyond the end of this version stay locked, whatever the save says.</summary>
    public static StageStatus GetStageStatus(int stage) =>
        StageDifficultyOriginId(stage) > limitStageId ? StageStatus.Lock : playerWorldMap.GetStageStatus(stage);

    public static bool IsPassed(int stage) => GetStageStatus(stage) == StageStatus.Passed;

    /// <summary>How many maps the player has come to; what grows with him grows by this.</summary>
    public static int MapsPassed => U.GetMapPassed(StageDifficultyOriginId(GetStageMaxReached()));

    /// <summary>The highest stage passed, without its difficulty.</summary>
    public static int GetStageMaxReached() => Math.Min(playerWorldMap.stageMax, limitStageId);

    /// <summary>The highest stage that was opened, without its difficulty.</summary>
    public static int GetNextStageMaxReached() => playerWorldMap.nextStageMax;

    /// <summary>The world the player has come to; tables of stats follow it.</summary>
    public static int GetWorldIdCurrentMapMax() => WorldId(GetNextStageMaxReached());

    public static bool IsOpen(int world) => GetWorldIdCurrentMapMax() >= world;

    /// <summary>The player has reached that map.</summary>
    public static bool IsMapOpen(int world, int map) => (world, map).CompareTo((GetWorldIdCurrentMapMax(), MapId(GetNextStageMaxReached()))) <= 0;

    /// <summary>Stages won and all there are in a world, over all difficulties.</summary>
    public static (int Passed, int All) GetWorldPassed(int world)
    {
        var stages = levelGamePlayCollection.dataGroups.Where(stage => WorldId(stage.stageId) == world).ToList();
        return (stages.Count(stage => IsPassed(stage.stageId)), stages.Count);
    }

    /// <summary>Maps whose last stage was won, over all worlds.</summary>
    public static int CountLitMaps() =>
        levelGamePlayCollection.GetWorlds().Sum(world => levelGamePlayCollection.GetMaps(world).Count(map => IsPassed(levelGamePlayCollection.GetLastStageId(world, map))));

    /// <summary>The first stage of a difficulty that was not won yet; <see cref="none"/> when all were, or where there is no such difficulty.</summary>
    public static int GetFirstUnlit(Difficulty difficulty) => GetStageIdList(difficulty, isCheckLimit: true).Find(stage => !IsPassed(stage)) is > 0 and var stage ? stage : none;

    /// <summary>The newest win has lit all of this difficulty, and the player has not seen the country so.</summary>
    public static Difficulty? NewlyLit => playerWorldMap.newlyLit is > 0 and var lit ? (Difficulty)(lit - 1) : null;

    public static void SetSeenLit() => Player.Change<PlayerWorldMap>().newlyLit = 0;

    public static bool SetStagePlaying(int stage) => playerWorldMap.SetStagePlaying(stage);

    /// <summary>Home always goes on with a stage that is still to be lit: that one, or the next if it is lit already; the furthest when all are.</summary>
    public static void GoOn(int stage)
    {
        var next = EnumService.Values<Difficulty>().Prepend(GetDifficulty(stage)).Select(GetFirstUnlit).Prepend(stage)
            .FirstOrDefault(static one => one != none && !IsPassed(one) && CanPlay(one), GetNextStageMaxReached());
        PickStage(StageDifficultyOriginId(next), GetDifficulty(next));
    }

    static bool CanPlay(int stage) => GetStageStatus(StageDifficultyOriginId(stage)) != StageStatus.Lock && GetRequiredStage(StageDifficultyOriginId(stage), GetDifficulty(stage)) == 0;

    /// <summary>The Easy stage whose win opens a stage; the first of all for itself.</summary>
    public static int GetStageBefore(int stage) => GetStageIdList(Difficulty.Easy, isCheckLimit: false).LastOrDefault(other => other < stage, firstStage);

    /// <summary>With which stage a player goes on in a map: where he is, or the first that he has not won, or the first of all.</summary>
    public static int GetStageToPlay(int world, int map)
    {
        var here = StageDifficultyOriginId(stagePlaying);
        if ((WorldId(here), MapId(here)) == (world, map)) return here;
        var stages = GetStageIdList(Difficulty.Easy, isCheckLimit: false, world).Where(stage => MapId(stage) == map).ToList();
        return stages.Find(stage => !IsPassed(stage)) is > 0 and var next ? next : stages[0];
    }

    // ---- difficulties

    static IEnumerable<StageDifficultyUnlockConfig> Unlocks => Assets.Load<StageDifficultyUnlockCollection>()?.dataGroups ?? [];

    /// <summary>The stage that opens a difficulty in a world.</summary>
    public static int GetUnlockDifficultyRequireStageId(int world, Difficulty difficulty) =>
        difficulty == Difficulty.Easy ? firstStage
            : Unlocks.FirstOrDefault(row => WorldId(row.unlockStageId) == world && GetDifficulty(row.unlockStageId) == difficulty)?.requireStageId ?? firstStage;

    public static bool IsUnlockDifficulty(int world, Difficulty difficulty) =>
        difficulty == Difficulty.Easy || IsPassed(GetUnlockDifficultyRequireStageId(world, difficulty));

    /// <summary>What must be won before a stage can be played at a difficulty: what opens that in the whole world, then the stage itself, one difficulty below. 0 for nothing.</summary>
    public static int GetRequiredStage(int origin, Difficulty difficulty)
    {
        if (difficulty == Difficulty.Easy || GetStageStatus(StageDifficultyId(origin, difficulty)) != StageStatus.Lock) return 0;
        var (world, below) = (GetUnlockDifficultyRequireStageId(WorldId(origin), difficulty), StageDifficultyId(origin, difficulty - 1));
        return !IsPassed(world) ? world : !IsPassed(below) ? below : 0;
    }

    /// <summary>Makes a stage the next one to play, at a difficulty if that can be played there, else as Easy.</summary>
    public static void PickStage(int origin, Difficulty difficulty)
    {
        var stage = GetRequiredStage(origin, difficulty) == 0 ? StageDifficultyId(origin, difficulty) : origin;
        if (GetStageStatus(stage) == StageStatus.Lock && stage != origin) playerWorldMap.AddStageInfo(stage, StageStatus.Open);
        SetStagePlaying(stage);
    }

    /// <summary>What the first win of a stage opens: a difficulty, or else a feature that the player does not know yet. Null for nothing.</summary>
    public static (string Icon, string Name, string Words)? GetOpened(int stage)
    {
        if (Unlocks.FirstOrDefault(row => row.requireStageId == stage) is { } row)
        {
            var difficulty = GetDifficulty(row.unlockStageId);
            return (difficulty == Difficulty.Hard ? "moon" : "witching", DifficultyName(difficulty), FeatureService.GetDescription(FeatureType.WorldDifficulty));
        }
        FeatureType[] unknown = [.. FeatureService.GetFeatureUnlockReward(stage).Where(feature => !FeatureService.IsShowedFeature(feature))];
        return unknown is [var feature, ..] ? (FeatureService.GetIcon(feature), FeatureService.GetName(feature), FeatureService.GetDescription(feature)) : null;
    }

    // ---- results of a battle

    /// <summary>Counts a win, and opens what follows: features, difficulties, and the next stage, which will be played next.</summary>
    public static void SetStagePlayingAfterWinning(int stage)
    {
        FeatureService.CheckUnlockFeature(stage, Condition.Win);
        var isFirst = !IsPassed(stage);
        playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
        Player.Change<PlayerWorldMap>().newlyLit = isFirst && GetFirstUnlit(GetDifficulty(stage)) == none ? (int)GetDifficulty(stage) + 1 : 0;
        foreach (var row in Unlocks)
            if (row.requireStageId == stage && GetStageStatus(row.unlockStageId) == StageStatus.Lock) playerWorldMap.AddStageInfo(row.unlockStageId, StageStatus.Open);
        if (GetNextStage(stage) is not (var next and not none)) return;
        playerWorldMap.AddStageInfo(next, StageStatus.Open);
        SetStagePlaying(next);
    }

    /// <summary>A battle was left without a win. What was won before stays won.</summary>
    public static void SetStagePlayingAfterLost(int stage)
    {
        FeatureService.CheckUnlockFeature(stage, Condition.Play);
        playerWorldMap.AddStageInfo(stage, StageStatus.Open);
    }

    /// <summary>The stage after a stage, at the same difficulty; <see cref="none"/> behind the last one.</summary>
    public static int GetNextStage(int stage)
    {
        var next = levelGamePlayCollection.GetNextStage(stage);
        return next == none ? none : StageDifficultyId(next, GetDifficulty(stage));
    }
}

/// <summary>Which win opens a difficulty of a world.</summary>
[Content("Collection/gameplay/world_map/stage_difficulty_unlock_config")]
public sealed class StageDifficultyUnlockCollection { public StageDifficultyUnlockConfig[] dataGroups = []; }
public sealed class StageDifficultyUnlockConfig { public int unlockStageId, requireStageId; }
