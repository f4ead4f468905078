namespace Lanternhold;

/// <summary>Stages of fights with a boss: a single night.</summary>
[Content("Collection/boss_guild_mode/boss_guild_stage_config")]
public sealed class BossGuildModeCollection { public OutingStage[] dataGroups = []; }

/// <summary>Factors on the attack and health of all who are fought here; the first row counts.</summary>
[Content("Collection/boss_guild_mode/boss_guild_power_config")]
public sealed class BossGuildPowerStageCollection { public BossGuildPowerStageConfig[] dataGroups = []; }

public sealed class BossGuildPowerStageConfig
{
    public int id;
    public Difficulty difficulty;
    public float statAtk, statHp, reward;
}

/// <summary>
/// The boss of a circle. By day the player builds around its bed, by night it gets up. There is no keep: the fight lasts until its time is over or the hero falls,
/// and what counts is what the boss has taken.
/// </summary>
public class BossGuildModeInterface : IModeGamePlay
{
    const int circle = 1001;

    readonly GuildBossDifficulty difficulty;
    readonly BossFightTerms terms;
    readonly OutingStage map;
    bool hasEnded;

    /// <summary>To be found by its type.</summary>
    public BossGuildModeInterface() : this(GuildBossDifficulty.Easy, new()) { }

    public BossGuildModeInterface(GuildBossDifficulty difficulty, BossFightTerms terms) : this(circle, difficulty, terms) { }

    protected BossGuildModeInterface(int stage, GuildBossDifficulty difficulty, BossFightTerms terms)
    {
        (this.difficulty, this.terms) = (difficulty, terms);
        map = Array.Find(Assets.Load<BossGuildModeCollection>()!.dataGroups, row => row.stageId == stage) ?? throw new ArgumentException($"There is no fight {stage}");
        (Rules, Rewards, Names) = (new BossRules(terms), new BossRewards(terms), new BossNames(stage));
    }

    public override ModeType ModeType => ModeType.BossGuild;
    public override string Scene => SceneConstant.BossGuild;
    public override IMapConfig GetCurrentWorldMapConfig() => map;
    protected virtual string Arena => "map_100";

    /// <summary>The same once more.</summary>
    protected virtual BossGuildModeInterface Again() => new(difficulty, terms);

    /// <summary>The boss is as strong as the difficulty says.</summary>
    public override SpawnDataConfig? GetSpawnDataByWave()
    {
        if (base.GetSpawnDataByWave() is not { } wave) return null;
        var level = (int)GuildBossGameplayService.GetDifficultyParamValue(GuildBossDifficultyParam.BossLevel);
        return new()
        {
            waveNumber = wave.waveNumber, silverDropMax = wave.silverDropMax, enemies = Array.ConvertAll(wave.enemies, entry =>
            {
                var boss = entry.Copy();
                boss.enemyLevel = level;
                return boss;
            }),
        };
    }

    public override void AddSilverGame() => EconomyInGameService.AddCoin(map.silverStart);

    // ---- its course

    public override void Init()
    {
        BossFight.Reset(difficulty);
        BossFight.TimeLeft = GuildBossGameplayService.GetDifficultyParamValue(GuildBossDifficultyParam.GameplayDuration);
        MayLeave(true);
    }

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load(Arena, map.theme);
        Assets.Load<Template>("GamePlay/Hud/boss_guild")?.Create(Scenes.Find<BattleSceneInit>()?.Object);
    }

    public override void InitPrivateService()
    {
        // it is paid for: who went home now would have nothing of it
        EventGamePlayManager.Listen(EventName.GamePlay.FinishDay, () => UpdateCondition(ModeCondition.ShowBtnHomeInPause, false));
        EventGamePlayManager.Listen(EventName.GamePlay.StartNight, () => MayLeave(false));
    }

    public override Task<bool> CanBeginNight() => terms.Pay();

    /// <summary>By day the player goes home, by night he gives up, and what he has done counts.</summary>
    void MayLeave(bool isDay)
    {
        UpdateCondition(ModeCondition.ShowBtnHomeInPause, isDay);
        UpdateCondition(ModeCondition.ShowBtnSurrenderInPause, !isDay);
    }

    public override void SetStagePlayingAfterWinning(int stage) => EventManager.Emit(EventName.WorldMap.PassedStage);

    public override Task ShowVictory() => End(hasLasted: true);
    public override Task ShowLose() => End(hasLasted: false);

    /// <summary>There is one end, whoever comes too late with another.</summary>
    async Task End(bool hasLasted)
    {
        if (hasEnded) return;
        hasEnded = true;
        var result = BossFight.Result(hasLasted);
        await BossGuildBattleManager.Farewell();
        await terms.End(result);
    }

    public override void Replay(Resource? require) => BossFight.Enter(Again()).Forget("Fighting the boss again");

    sealed class BossRules(BossFightTerms terms) : ModeRules
    {
        public override ModeCondition[] Without =>
            [ModeCondition.ShowBossSkillInfo, ModeCondition.ShowBtnReplayInPause, ModeCondition.ShowBtnGoNightNormal, ModeCondition.HasMainBuilding, ModeCondition.IsNormalBgm, ModeCondition.ShowEnemyIndicator];

        static BossGuildPowerStageConfig? Power => Assets.Load<BossGuildPowerStageCollection>()?.dataGroups.FirstOrDefault();

        public override UnitBattleInterface? GetDefaultTarget() => BattleManager.mainHero;
        public override float EnemyAtkStatBonusBase() => Power?.statAtk ?? 1;
        public override float EnemyHpStatBonusBase() => Power?.statHp ?? 1;
        public override IReadOnlyDictionary<RPGStatType, RPGStatModifier>? GetHeroBonusStat() => terms.HeroBonus;
        public override int GetEnemyLevelMax(int stage) => WorldMapService.GetEnemyLevelMax() + 1;

        // nobody strolls through a bedroom
        public override bool CanShowStory() => false;
        public override bool CanShowTakeDamage() => true;
    }

    sealed class BossNames(int stage) : ModeNames
    {
        public override string GetStageBattleResult(int stageId) => Texts.Get("guild", stage == circle ? "boss" : "world_boss");
        public override string GetOutcome() => Texts.Get("guild", "boss_result", U.FormatStrength(BossFight.Damage));
        public override string GetReason() => BossFight.Reason;
        public override string GetHint(int stageId) => Texts.Get("guild", stage == circle ? "boss_des" : "world_boss_des");
    }

    sealed class BossRewards(BossFightTerms terms) : ModeRewards
    {
        /// <summary>A price of nothing offers the fight once more.</summary>
        public override Resource GetRequireCost() => terms.Price ?? new(MoneyType.GuildBossTicket, 0);
    }
}

/// <summary>The one whom all circles meet on Evening Hill, as strong as their own was last. He brings nothing and costs nothing, and nobody pays for houses there.</summary>
public sealed class BossWorldModeInterface() : BossGuildModeInterface(1002, BossFight.Difficulty, new())
{
    public override ModeType ModeType => ModeType.BossWorld;
    public override string Scene => SceneConstant.BossWorld;
    protected override string Arena => "map_boss_guild";
    protected override BossGuildModeInterface Again() => new BossWorldModeInterface();

    public override void AddSilverGame() { }

    public override async Task InitMap()
    {
        await base.InitMap();
        foreach (var plot in BuildingService.buildingDict.Values) plot.Unit.Object.SetActive(false);
    }
}

/// <summary>The way to him: a button. Whoever presses it hears first what he is for.</summary>
public sealed class BossWorld1Button : Component
{
    public override void OnCreate() { if (Get<Button>() is { } button) button.Clicked = Ask; }

    static void Ask() => UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("guild", "world_boss"), Texts.Get("guild", "world_boss_ask"),
        static () => BossFight.Enter(new BossWorldModeInterface()).Forget("The way to Evening Hill")) { yesText = Texts.Get("guild", "world_boss_go"), noText = Texts.Get("guild", "deny") }).Forget("A look at Evening Hill");
}
