namespace Lanternhold;

/// <summary>A battle of the campaign, on the stage that is played next or on the one given.</summary>
public sealed class CampaignInterface : IModeGamePlay
{
    /// <summary>Once this one is won, the battle offers the next stage and videos.</summary>
    const int nextFrom = 103001;

    /// <summary>Stays the same when the win makes another stage the next one.</summary>
    readonly WorldMapConfig map;

    public CampaignInterface() : this(WorldMapService.stagePlaying) { }

    public CampaignInterface(int stage)
    {
        map = WorldMapService.GetWorldMapConfigWithStageId(stage);
        (Rules, Rewards, Names) = (new CampaignRules(CurrentStage), new CampaignRewards(CurrentStage), new CampaignNames(this));
    }

    public override ModeType ModeType => ModeType.Campaign;
    public override IModeGamePlay On(int stage) => new CampaignInterface(stage);
    public override int CurrentStage => map.stageId;
    public override IMapConfig GetCurrentWorldMapConfig() => map;
    public override int GetMaxWave() => map.dataRounds.Length;
    public override void AddSilverGame() => EconomyInGameService.AddCoin(map.silverStart);

    public override async Task InitMap()
    {
        EventGamePlayManager.Emit(EventName.GamePlay.InitGamePlay);
        await StageMap.Load(map);
        WorldMapService.AddEnemyMetList(map.Enemies);
        PublisherService.NotifyListener(SubjectType.PlayCampaign);
    }

    public override void InitPrivateService()
    {
        Introductions.Begin();
        ChallengeService.Init(map.challengeConfigs);
    }

    public override void NotifyListenerAfterWin() => PublisherService.NotifyListener(SubjectType.CampaignWin);
    public override void SetStagePlayingAfterWinning(int stage) => WorldMapService.SetStagePlayingAfterWinning(stage);
    public override void SetStagePlayingAfterLost(int stage) => WorldMapService.SetStagePlayingAfterLost(stage);

    public override void GiveBackPrice()
    {
        if (ResumeCampaignService.TakePrice(ModeType) is not (> 0 and var price, var rate)) return;
        MoneyService.AddOne(MoneyType.Stamina, price);
        if (rate > 1) PlayerStaminaX3Service.GiveBack();
    }

    // ---- the next battle

    public override void Replay(Resource? require) => WorldMapService.Battle(CurrentStage, require, "campaign_replay").Forget("Playing the stage again");

    int NextStageId => WorldMapService.GetNextStage(CurrentStage);

    public override bool CanNextStage() => WorldMapService.IsPassed(nextFrom) && IsExistNextStage();
    public override bool IsExistNextStage() => WorldMapService.GetStageStatus(NextStageId) != StageStatus.Lock;

    public override void NextStage(Resource? require)
    {
        if (!IsExistNextStage()) UILoader.ShowNotification("world_map", "cant_next_stage");
        else if (BringsNews) ScreenPreBattle.Look(WorldMapService.StageDifficultyOriginId(NextStageId), WorldMapService.GetDifficulty(NextStageId));
        else WorldMapService.Battle(NextStageId, require, "campaign_next").Forget("The next stage");
    }

    /// <summary>A boss waits there, or somebody whom the player has never met. After his first battle everybody is new, and he goes straight on.</summary>
    bool BringsNews => !Rules.CanShowTut() && WorldMapService.GetWorldMapConfigWithStageId(NextStageId).Enemies.Any(static enemy => U.IsBoss(enemy) || !WorldMapService.IsMetEnemy(enemy));

    sealed class CampaignRules(int stage) : ModeRules
    {
        public override ModeCondition[] Without => [ModeCondition.ShowBossSkillInfo, ModeCondition.ShowBtnSurrenderInPause, ModeCondition.ShowBtnGoNightGuildBoss];
        public override int GetEnemyLevelMax(int stage) => WorldMapService.GetEnemyLevelMaxWithStage(stage) + 1;
        public override bool CanShowStory() => WorldMapService.WorldId(stage) > 1 || WorldMapService.MapId(stage) > 1;
        public override bool HasFavors => true;
        public override bool HasSecrets => true;
        public override bool IsKept => true;
        public override bool HasLastDay => true;
        public override bool HasWeather => true;
        public override bool HasLuck => WorldMapService.GetDifficulty(stage) == Difficulty.Easy;
        public override float KeepHolds => HasLuck ? RidersLuck.KeepHolds : 0;
        /// <summary>Who still learns to ride falls for nothing.</summary>
        public override bool LendsLight => stage > WorldMapService.firstStage + 1;
        public override bool CanShowTut() => stage == WorldMapService.firstStage;
        public override bool IsFirstBattle => CanShowTut() && !WorldMapService.IsPassed(stage);
    }

    sealed class CampaignRewards(int stage) : ModeRewards
    {
        int rate = 1;

        public override Resource GetRequireCost() => WorldMapService.GetRequireCost(stage);

        /// <summary>With the last lamp the way leads home: there is something to see.</summary>
        public override Resource? GetNextCost() => WorldMapService.NewlyLit != null ? null
            : WorldMapService.GetNextStage(stage) is var next && WorldMapService.GetStageStatus(next) != StageStatus.Lock ? WorldMapService.GetRequireCost(next) : GetRequireCost();
        public override void AddModeRequireRate(int modeRequireRate) => rate = Math.Max(1, modeRequireRate);
        public override Reward[] GetMapBonusReward(int stage) => StageRewardBonusService.GetRewardVitory(stage, rate);
        public override float GoldToWin => StageRewardBonusService.GetRewardVitoryPreview(stage, rate)
            .Where(static reward => reward is { resType: ResourceType.MoneyType, resId: (int)MoneyType.Gold }).Sum(static reward => reward.resNumber);
        public override Reward[] GetWaveLoseBonusReward(int stage, int wave) => StageRewardBonusService.GetRewardLose(stage, wave, rate, ResumeCampaignService.PaidNights);
        public override Reward[] GetLeaveReward(int stage, int wave) => StageRewardBonusService.GetRewardLose(stage, wave, rate, ResumeCampaignService.PaidNights, isLost: false);
        public override float GetModeBonus() => MoneyService.GetMoney(MoneyType.BonusCampaign).number;
        public override bool IsAdsEnabledInScreenVictory() => WorldMapService.IsPassed(nextFrom);
        public override int ClearTime(int stage) => StageRewardBonusService.GetMileStone(stage);
    }

    sealed class CampaignNames(CampaignInterface mode) : ModeNames
    {
        public override string GetFullLocalize(int stage) => WorldMapService.GetFullLocalize(stage);
        public override string GetStageBattleResult(int stageId) =>
            WorldMapService.GetBattleName(stageId);
        public override string GetStageNextBattleResult() => mode.IsExistNextStage() ? GetStageBattleResult(mode.NextStageId) : "";
        public override string GetHint(int stage) => Texts.Get("world_map", $"hint_{WorldMapService.StageDifficultyOriginId(stage)}");
        public override string ModeName() => WorldMapService.GetDifficulty(mode.CurrentStage).ToString().ToLowerInvariant();

        public override int GetLastBattleInfo()
        {
            var origin = WorldMapService.StageDifficultyOriginId(mode.CurrentStage);
            return U.GetBattleId(U.GetMode(origin), U.GetMap(origin), U.GetStageId(origin), ModeService.CurrentWave);
        }
    }
}
