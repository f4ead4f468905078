namespace Lanternhold;

/// <summary>A battle of the campaign, on the stage that is played next or on the one given.</summary>
public sealed class CampaignInterface(int stage = WorldMapService.none) : IModeGamePlay
{
    /// <summary>Once this one is won, the battle offers the next stage and videos.</summary>
    const int nextFrom = 103001;

    /// <summary>Stays the same when the win makes another stage the next one.</summary>
    readonly WorldMapConfig map = WorldMapService.GetWorldMapConfigWithStageId(stage == WorldMapService.none ? WorldMapService.stagePlaying : stage);

    /// <summary>How many times the price was paid, for as many times the rewards.</summary>
    int rate = 1;

    public override ModeType ModeType => ModeType.Campaign;
    public override int CurrentStage => map.stageId;
    public override IMapConfig GetCurrentWorldMapConfig() => map;
    public override int GetMaxWave() => map.dataRounds.Length;
    public override void AddSilverGame() => EconomyInGameService.AddCoin(map.silverStart);
    public override int GetEnemyLevelMax(int stage) => WorldMapService.GetEnemyLevelMaxWithStage(stage) + 1;

    protected override ReadOnlySpan<ModeCondition> Without =>
        [ModeCondition.ShowBossSkillInfo, ModeCondition.ShowBtnSurrenderInPause, ModeCondition.ShowBtnGoNightGuildBoss];

    public override bool CanShowStory() => CurrentStage != WorldMapService.firstStage;
    public override bool CanShowTut() => CurrentStage == WorldMapService.firstStage;
    public override bool IsFirstBattle => CanShowTut() && !WorldMapService.IsPassed(CurrentStage);

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load(map);
        WorldMapService.AddEnemyMetList(map.Enemies);
    }

    public override void InitPrivateService()
    {
        Introductions.Begin();
        ChallengeService.Init(map.challengeConfigs);
    }

    // ---- results

    public override void SetStagePlayingAfterWinning(int stage) => WorldMapService.SetStagePlayingAfterWinning(stage);
    public override void SetStagePlayingAfterLost(int stage) => WorldMapService.SetStagePlayingAfterLost(stage);
    public override int ClearTime(int stage) => StageRewardBonusService.GetMileStone(stage);
    public override Reward[] GetMapBonusReward(int stage) => StageRewardBonusService.GetRewardVitory(stage, rate);
    public override Reward[] GetWaveLoseBonusReward(int stage, int wave) => StageRewardBonusService.GetRewardLose(stage, rate);
    public override float GetModeBonus() => MoneyService.GetMoney(MoneyType.BonusCampaign).number;
    public override bool IsAdsEnabledInScreenVictory() => WorldMapService.IsPassed(nextFrom);

    // ---- the next battle

    public override Resource GetRequireCost() => WorldMapService.GetRequireCost(CurrentStage);
    public override void AddModeRequireRate(int modeRequireRate) => rate = Math.Max(1, modeRequireRate);
    public override void Replay(Resource? require) => WorldMapService.Battle(CurrentStage, require, "campaign_replay").Forget("Playing the stage again");

    int NextStageId => WorldMapService.GetNextStage(CurrentStage);

    public override bool CanNextStage() => WorldMapService.IsPassed(nextFrom) && IsExistNextStage();
    public override bool IsExistNextStage() => WorldMapService.GetStageStatus(NextStageId) != StageStatus.Lock;

    public override void NextStage(Resource? require)
    {
        if (IsExistNextStage()) WorldMapService.Battle(NextStageId, require, "campaign_next").Forget("The next stage");
        else UILoader.ShowNotification(Texts.Get("world_map", "cant_next_stage"));
    }

    // ---- texts

    public override string GetFullLocalize(int stage) => WorldMapService.GetFullLocalize(stage);
    public override string GetStageBattleResult(int stageId) => WorldMapService.MapName(stageId);
    public override string GetStageNextBattleResult() => IsExistNextStage() ? GetStageBattleResult(NextStageId) : "";
    public override string ModeName() => WorldMapService.GetDifficulty(CurrentStage).ToString().ToLowerInvariant();

    public override int GetLastBattleInfo()
    {
        var origin = WorldMapService.StageDifficultyOriginId(CurrentStage);
        return U.GetBattleId(U.GetMode(origin), U.GetMap(origin), U.GetStageId(origin), ModeService.CurrentWave);
    }
}
