namespace Lanternhold;

public enum Difficulty { Easy = 0, Hard = 1, Nightmare = 2 }
public enum StageStatus { Lock = 0, Open = 1, Passed = 2 }

public sealed class StageInfoData
{
    public StageStatus stageStatus = StageStatus.Open;
    public int passedCount;
}

/// <summary>How far the player has come in the campaign.</summary>
public sealed class PlayerCampaignData : DataBase
{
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
}

/// <summary>The player's progress. <see cref="WorldMapService"/> is the only one who changes it.</summary>
public sealed class PlayerWorldMap : DataPlayerBaseGeneric<PlayerCampaignData>
{
    /// <summary>Last stages of worlds, and what opens behind them.</summary>
    static readonly (int Last, int Next)[] links = [(112005, 201001), (212005, 301001)];

    public PlayerWorldMap() => type = DataPlayerType.PlayerWorldMap;

    /// <summary>The stage that is played next. Each start begins with the farthest one.</summary>
    public int StagePlaying { get; private set; }

    protected override void InitData() => SetStagePlaying(WorldMapService.firstStage);

    protected override void Validate()
    {
        dataBase.enemy2ndMetList ??= [];
        dataBase.stageInfoDataDict ??= [];
        // a save may be older than the stage, or the world, behind what it has won
        var won = dataBase.stageInfoDataDict.Where(stage => stage.Value.stageStatus == StageStatus.Passed).Select(stage => stage.Key).ToList();
        foreach (var (last, next) in won.Select(stage => (stage, WorldMapService.GetNextStage(stage))).Concat(links))
        {
            if (next == WorldMapService.none || GetStageStatus(last) != StageStatus.Passed || GetStageStatus(next) != StageStatus.Lock) continue;
            AddStageInfo(next, StageStatus.Open);
            dataBase.nextStageMax = Math.Max(dataBase.nextStageMax, WorldMapService.StageDifficultyOriginId(next));
        }
        StagePlaying = dataBase.nextStageMax;
    }

    public StageStatus GetStageStatus(int stage) =>
        dataBase.stageInfoDataDict.TryGetValue(stage, out var info) ? info.stageStatus : stage == WorldMapService.firstStage ? StageStatus.Open : StageStatus.Lock;

    public int GetPassedCount(int stage) => dataBase.stageInfoDataDict.GetValueOrDefault(stage)?.passedCount ?? 0;

    /// <summary>Chooses the stage to play. A locked one is refused.</summary>
    public bool SetStagePlaying(int stage)
    {
        if (stage == GameConstant.NULL_NUMBER || GetStageStatus(stage) == StageStatus.Lock) return false;
        dataBase.nextStageMax = Math.Max(dataBase.nextStageMax, WorldMapService.StageDifficultyOriginId(stage));
        StagePlaying = stage;
        Save();
        return true;
    }

    /// <summary>Sets the status of a stage; Passed counts one more win, and stays. The first win of a map's last stage announces the map.</summary>
    public void AddStageInfo(int stage, StageStatus status)
    {
        if (!dataBase.stageInfoDataDict.TryGetValue(stage, out var info)) dataBase.stageInfoDataDict[stage] = info = new() { stageStatus = status };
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
        if (difficulty == Difficulty.Hard) dataBase.stageHardMax = Math.Max(dataBase.stageHardMax, stage);
        if (difficulty == Difficulty.Nightmare) dataBase.stageNightMareMax = Math.Max(dataBase.stageNightMareMax, stage);
        if (origin <= dataBase.stageMax) return;
        TrackingService.Send("max_stage", ("stage", stage));
        dataBase.stageMax = origin;
        dataBase.nextStageMax = Math.Max(dataBase.nextStageMax, origin);
    }

    public void AddEnemyMetSecond(IEnumerable<int> enemies)
    {
        foreach (var enemy in enemies) if (!dataBase.enemy2ndMetList.Contains(enemy)) dataBase.enemy2ndMetList.Add(enemy);
        Save();
    }
}

/// <summary>The enemies that were introduced to the player.</summary>
public sealed class PlayerUnlockEnemyNew : DataPlayerBaseGeneric<PlayerUnlockEnemyNewData>
{
    public PlayerUnlockEnemyNew() => type = DataPlayerType.PlayerUnlockEnemyNew;

    protected override void Validate() => dataBase.listEnemyUnlock ??= [];

    public bool CheckUnlockEnemy(int enemy) => dataBase.listEnemyUnlock.Contains(enemy);

    public void AddEnemyNew(int enemy)
    {
        if (CheckUnlockEnemy(enemy)) return;
        dataBase.listEnemyUnlock.Add(enemy);
        Save();
    }
}

public sealed class PlayerUnlockEnemyNewData : DataBase
{
    [Key("3")] public List<int> listEnemyUnlock = [];
}
