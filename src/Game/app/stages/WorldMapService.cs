namespace Lanternhold;

/// <summary>
/// The campaign: its stages, how far the player has come, which stage is played next, and the ways into its battles.
/// Worlds hold maps, maps hold stages; each stage can be played in three difficulties.
/// </summary>
public static partial class WorldMapService
{
    /// <summary>No such stage.</summary>
    public const int none = GameConstant.NULL_NUMBER;

    /// <summary>The first stage of all, and the last one that is open in this version.</summary>
    public const int firstStage = 101001, limitStageId = 106005;

    /// <summary>The stage that is played or will be next, with its difficulty.</summary>
    public static int stagePlaying => playerWorldMap.StagePlaying;

    public static PlayerWorldMap playerWorldMap => Player.Get<PlayerWorldMap>();
    static PlayerUnlockEnemyNew playerUnlockEnemyNew => Player.Get<PlayerUnlockEnemyNew>();
    public static WorldMapCollection levelGamePlayCollection => WorldMapCollection.All;

    // ---- ids: 101001 is the first stage in Easy, 1010011 in Hard, 1010012 in Nightmare

    public static int StageDifficultyOriginId(int stage) => stage < GameConstant.STAGE_DIFFICULTY_CONVERT ? stage : stage / 10;
    public static Difficulty GetDifficulty(int stage) => stage < GameConstant.STAGE_DIFFICULTY_CONVERT ? Difficulty.Easy : (Difficulty)(stage % 10);
    public static int StageDifficultyId(int origin, Difficulty difficulty) => difficulty == Difficulty.Easy ? origin : origin * 10 + (int)difficulty;
    public static int WorldId(int stage) => U.GetMode(StageDifficultyOriginId(stage));
    public static int MapId(int stage) => U.GetMap(StageDifficultyOriginId(stage));

    /// <summary>The last stage of the map on which that one lies, in Easy.</summary>
    public static int LastOfMap(int stage) => levelGamePlayCollection.GetLastStageId(WorldId(stage), MapId(stage));

    // ---- names

    /// <summary>A stage as players call it: 103001 is 3-1.</summary>
    public static string GetFullLocalizeWithoutDiff(int stage) => $"{MapId(stage)}-{U.GetStageId(StageDifficultyOriginId(stage))}";

    public static string MapName(int stage) => Texts.Get("map", $"map_name_{MapId(stage)}");

    /// <summary>What a victory lights: the stage, and with its last one the map.</summary>
    public static string GetBattleName(int stage) => MapId(GetNextStage(stage)) == MapId(stage) ? GetFullLocalizeWithoutDiff(stage) : MapName(stage);

    /// <summary>"2-4 Puddlewood", with the difficulty behind it when it is not the first.</summary>
    public static string GetFullLocalize(int stage)
    {
        var name = $"{GetFullLocalizeWithoutDiff(stage)} {MapName(stage)}";
        return GetDifficulty(stage) == Difficulty.Easy ? name : $"{name}, {DifficultyName(GetDifficulty(stage))}";
    }

    public static string DifficultyName(Difficulty difficulty) => Texts.Get("world_map", difficulty.ToString().ToLowerInvariant());

    // ---- stages

    /// <summary>The record of a stage; the last of all when it has none.</summary>
    public static WorldMapConfig GetWorldMapConfigWithStageId(int stage) => levelGamePlayCollection.GetGamePlayData(stage);

    public static IEnumerable<int> GetWorldMapCampaignList() => levelGamePlayCollection.GetWorlds();

    /// <summary>All stages of a difficulty, in all worlds or one; with <paramref name="isCheckLimit"/> those that are open in this version.</summary>
    public static List<int> GetStageIdList(Difficulty difficulty, bool isCheckLimit, int world = 0) =>
    [
        .. levelGamePlayCollection.dataGroups.Select(stage => stage.stageId)
            .Where(stage => GetDifficulty(stage) == difficulty && (world == 0 || WorldId(stage) == world) && (!isCheckLimit || StageDifficultyOriginId(stage) <= limitStageId)),
    ];

    /// <summary>The stage is the last of its map, or beyond.</summary>
    public static bool IsPassedChapter(int origin) => origin >= levelGamePlayCollection.GetLastStageId(U.GetMode(origin), U.GetMap(origin));

    /// <summary>The highest level of the enemies of a stage; 0 when it is not known.</summary>
    public static int GetEnemyLevelMaxWithStage(int stage) =>
        (levelGamePlayCollection.Find(stage) ?? (stage >= levelGamePlayCollection.maxStage ? levelGamePlayCollection.Find(levelGamePlayCollection.maxStage) : null))?.Level ?? 0;

    /// <summary>The same for the player's highest stage; other modes scale their enemies by it.</summary>
    public static int GetEnemyLevelMax() => GetEnemyLevelMaxWithStage(GetStageMaxReached());

    // ---- prices

    /// <summary>What a battle costs. A stage is free until it is won: whoever needs practice never has to wait.</summary>
    public static Resource GetRequireCost(int stage) => new(MoneyType.Stamina, IsPassed(stage) ? MoneyService.GetCampaignStamina() : 0);

    /// <summary>Seconds until the player can pay for a battle; 0 when he can.</summary>
    public static long TimeToPay(int stage) => MoneyService.TimeToStamina(GetRequireCost(stage).number);

    /// <summary>The same for the price of a button; empty when it is free.</summary>
    public static string GetPrice(int stage) => GetRequireCost(stage).number is > 0 and var number ? $"{number}" : "";

    // ---- enemies

    public static bool IsMetEnemy(int enemy) => playerWorldMap.enemy2ndMetList.Contains(enemy);
    public static void AddEnemyMetList(IEnumerable<int> enemies) => playerWorldMap.AddEnemyMetSecond(enemies);
    public static bool CheckUnlockEnemyNew(int enemy) => playerUnlockEnemyNew.CheckUnlockEnemy(enemy);
    public static void AddUnlockEnemyNew(int enemy) => playerUnlockEnemyNew.AddEnemyNew(enemy);
}
