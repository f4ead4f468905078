namespace Lanternhold;

public enum Difficulty { Easy = 0, Hard = 1, Nightmare = 2 }
public enum StageStatus { Lock = 0, Open = 1, Passed = 2 }

public sealed class StageInfoData
{
    public StageStatus stageStatus = StageStatus.Open;
    [Range(0, 1e6)] public int passedCount;
}

/// <summary>How far the player has come in the campaign. <see cref="WorldMapService"/> is the only one who changes it.</summary>
[Kept(DataPlayerType.PlayerWorldMap)]
public sealed class PlayerWorldMap : PlayerRecord
{
    /// <summary>Last stages of worlds, and what opens behind them.</summary>
    static readonly (int Last, int Next)[] links = [(112005, 201001), (212005, 301001)];

    /// <summary>The highest stage passed, without its difficulty; stage 0 of the first map for none.</summary>
    [Key("3")] public int stageMax = 101000;

    /// <summary>The highest stage that was opened, without its difficulty.</summary>
    [Key("5")] public int nextStageMax;
    [Key("6")] public int battleId;

    /// <summary>Enemies of the stages that were begun.</summary>
    [Key("7")] public List<int> enemy2ndMetList = [];
    [Key("8")] public int stageNightMareMax;
    [Key("9")] public int stageHardMax;

    /// <summary>Each stage whose status was ever set.</summary>
    [Key("10")] public Dictionary<int, StageInfoData> stageInfoDataDict = [];

    /// <summary>How many battles of the first two maps were lost since the last one was won for the first time.</summary>
    [Key("11"), Range(0, 1e6)] public int firstDefeats;

    /// <summary>Nobody stays in bed for his sake: he has said so after a defeat.</summary>
    [Key("14")] public bool allCome;

    /// <summary>The newest win has lit the last lamp of this difficulty, counted from 1, and the player has not seen the country so; 0 for none.</summary>
    [Key("15"), Range(0, 3)] public int newlyLit;

    /// <summary>How many battles of each stage beyond those were lost before the first one was won.</summary>
    [Key("13")] public Dictionary<int, int> defeats = [];

    /// <summary>Stages whose last night was lost, and not won since.</summary>
    [Key("16")] public HashSet<int> lostEndings = [];

    /// <summary>The stage that is played next. Each start begins with the farthest one.</summary>
    public int StagePlaying { get; private set; }

    public override void OnNew() => SetStagePlaying(WorldMapService.firstStage);

    public override void OnLoad()
    {
        // a save may be older than the stage, or the world, behind what it has won
        var won = stageInfoDataDict.Where(stage => stage.Value.stageStatus == StageStatus.Passed).Select(stage => stage.Key).ToList();
        foreach (var (last, next) in won.Select(stage => (stage, WorldMapService.GetNextStage(stage))).Concat(links))
        {
            if (next == WorldMapService.none || GetStageStatus(last) != StageStatus.Passed || GetStageStatus(next) != StageStatus.Lock) continue;
            AddStageInfo(next, StageStatus.Open);
            nextStageMax = Math.Max(nextStageMax, WorldMapService.StageDifficultyOriginId(next));
        }
        // damage must not send him where nothing is
        if (GetStageStatus(stageMax) != StageStatus.Passed) stageMax = Highest(StageStatus.Passed, 101000);
        if (GetStageStatus(nextStageMax) == StageStatus.Lock) nextStageMax = Math.Max(stageMax, Highest(StageStatus.Open, WorldMapService.firstStage));
        StagePlaying = nextStageMax;
    }

    int Highest(StageStatus status, int none) =>
        stageInfoDataDict.Where(stage => stage.Value.stageStatus == status).Select(stage => WorldMapService.StageDifficultyOriginId(stage.Key)).Append(none).Max();

    public StageStatus GetStageStatus(int stage) =>
        stageInfoDataDict.TryGetValue(stage, out var info) ? info.stageStatus : stage == WorldMapService.firstStage ? StageStatus.Open : StageStatus.Lock;

    public int GetPassedCount(int stage) => stageInfoDataDict.GetValueOrDefault(stage)?.passedCount ?? 0;

    /// <summary>Chooses the stage to play. A locked one is refused.</summary>
    public bool SetStagePlaying(int stage)
    {
        if (stage == GameConstant.NULL_NUMBER || GetStageStatus(stage) == StageStatus.Lock) return false;
        nextStageMax = Math.Max(nextStageMax, WorldMapService.StageDifficultyOriginId(stage));
        StagePlaying = stage;
        Save();
        return true;
    }

    /// <summary>Sets the status of a stage; Passed counts one more win, and stays. The first win of a map's last stage announces the map.</summary>
    public void AddStageInfo(int stage, StageStatus status)
    {
        if (!stageInfoDataDict.TryGetValue(stage, out var info)) stageInfoDataDict[stage] = info = new() { stageStatus = status };
        if (info.stageStatus != StageStatus.Passed) info.stageStatus = status;
        Save();
        if (status != StageStatus.Passed) return;
        info.passedCount++;
        SetStageMax(stage);
        EventManager.Emit(EventName.WorldMap.PassedStage);
        var origin = WorldMapService.StageDifficultyOriginId(stage);
        if (info.passedCount > 1 || !WorldMapService.IsPassedChapter(origin)) return;
        EventManager.Emit(EventName.WorldMap.PassedMapWithStage, stage);
        EventManager.Emit(EventName.WorldMap.PassedMap, U.GetMap(origin));
    }

    void SetStageMax(int stage)
    {
        var (origin, difficulty) = (WorldMapService.StageDifficultyOriginId(stage), WorldMapService.GetDifficulty(stage));
        if (difficulty == Difficulty.Hard) stageHardMax = Math.Max(stageHardMax, stage);
        if (difficulty == Difficulty.Nightmare) stageNightMareMax = Math.Max(stageNightMareMax, stage);
        if (origin <= stageMax) return;
        TrackingService.Send("max_stage", ("stage", stage));
        stageMax = origin;
        nextStageMax = Math.Max(nextStageMax, origin);
    }

    public void AddEnemyMetSecond(IEnumerable<int> enemies)
    {
        foreach (var enemy in enemies) if (!enemy2ndMetList.Contains(enemy)) enemy2ndMetList.Add(enemy);
        Save();
    }
}

/// <summary>The enemies that were introduced to the player.</summary>
[Kept(DataPlayerType.PlayerUnlockEnemyNew)]
public sealed class PlayerUnlockEnemyNew : PlayerRecord
{
    [Key("3")] public List<int> listEnemyUnlock = [];

    public bool CheckUnlockEnemy(int enemy) => listEnemyUnlock.Contains(enemy);

    public void AddEnemyNew(int enemy)
    {
        if (CheckUnlockEnemy(enemy)) return;
        listEnemyUnlock.Add(enemy);
        Save();
    }
}
