namespace Lanternhold;

[Content(PathUtils.worldMapConfig)]
public sealed class WorldMapCollection { public WorldMapConfig[] dataGroups = []; }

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
    public int stageId, theme;
    public float rateShowNpc, ratePower, silverStart;
    public SpawnDataConfig[] dataRounds = [];
    public ChallengeConfig[] challengeConfigs = [];

    public int GetStage() => stageId;
    public SpawnDataConfig? GetSpawnData(int wave) => Array.Find(dataRounds, w => w.waveNumber == wave);
    public int GetMaxWave() => dataRounds[^1].waveNumber;
    public float RatePower => ratePower;
    public float RateShowNpc => rateShowNpc;
    public int Theme => theme;
    public int EnvironmentId => 0;
}

/// <summary>A battle of the campaign.</summary>
public sealed class CampaignInterface(int stage = 101001) : IModeGamePlay
{
    readonly WorldMapConfig map = Assets.Load<WorldMapCollection>(PathUtils.worldMapConfig)!.dataGroups.First(s => s.stageId == stage);

    /// <summary>Where enemies come from, in the order in which stages begin to use it.</summary>
    static ReadOnlySpan<Vector2> Roads => new Vector2[] { new(0, 19), new(0, -19), new(16, 7), new(-16, -7) };

    public override ModeType ModeType => ModeType.Campaign;
    public override int CurrentStage => map.stageId;
    public override IMapConfig GetCurrentWorldMapConfig() => map;
    public override int GetMaxWave() => map.dataRounds.Length;
    protected override ReadOnlySpan<ModeCondition> Without =>
        [ModeCondition.ShowBossSkillInfo, ModeCondition.ShowBtnSurrenderInPause, ModeCondition.ShowBtnGoNightGuildBoss];

    public override void AddSilverGame() => EconomyInGameService.AddCoin(map.silverStart);

    public override Task InitMap()
    {
        var ground = new SceneObject("map");
        var roads = Roads[..map.dataRounds.Max(wave => wave.enemies.Max(enemy => enemy.spawnLocation))];
        BattleGround.Lay(ground, map.theme, map.stageId, roads);
        ground.Add<SpawnPointManager>().Add(roads);
        if (Spawner.SpawnUnit<Unit>(31001) is { } castle) BuildingService.AddBuilding(castle, 1);
        Spawner.SpawnUnit<Hero>(41001, new(0, -3));
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        return Task.CompletedTask;
    }

    public override void Replay(Resource? require) => SceneLoadAsync.LoadAndShowLoading(SceneConstant.BattleHome).Forget("The battle's scene");
}
