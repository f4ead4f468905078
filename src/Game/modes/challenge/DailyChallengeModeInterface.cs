namespace Lanternhold;

/// <summary>A battle with today's bad ideas. It costs its ticket when it is won; whoever loses may try again.</summary>
public sealed class DailyChallengeModeInterface : OutingInterface
{
    public DailyChallengeModeInterface() : this(DailyChallengeModeService.StagePlaying) { }

    DailyChallengeModeInterface(int stage) : this(Assets.Load<DailyChallengeStageCollection>()!.GetDailyChallengeConfig(stage), Level) { }

    DailyChallengeModeInterface(OutingStage stage, int level) : base(stage, level) => (Rules, Rewards, Names) = (new ChallengeRules(level), new ChallengeRewards(), new ChallengeNames());

    public override ModeType ModeType => ModeType.DailyChallenge;
    public override string Scene => SceneConstant.DailyChallenge;
    public override IModeGamePlay On(int stage) => new DailyChallengeModeInterface(stage);

    static int Level => Assets.Load<DailyChallengeCommonConfigCollection>()?.dataGroups.FirstOrDefault() is { } common ? OutingStage.Level(common.scaleEnemyLevelX, common.scaleEnemyLevelY) : 1;

    public override void TrackingFirstTimePlayMode()
    {
        if (Preferences.GetInt("PlayDailyChallengeFirst") != 0) return;
        Preferences.Set("PlayDailyChallengeFirst", 1);
        TrackingService.Send("play_first_daily_challenge");
    }

    public override void SetStagePlayingAfterWinning(int stage)
    {
        DailyChallengeModeService.OnWin();
        EventManager.Emit(EventName.WorldMap.PassedStage);
        if (DailyChallengeMutatorService.Current.Count > 0) PublisherService.NotifyListener(SubjectType.WinMutatorActive);
    }

    public override void NotifyListenerAfterWin() => PublisherService.NotifyListener(SubjectType.DailyChallengeWin);

    /// <summary>Whoever has a ticket begins, with the troubles that he has switched on.</summary>
    public static async Task Battle()
    {
        if (!await DailyChallengeModeService.MayBattle() || !DailyChallengeModeService.IsChosenToday) return;
        DailyChallengeModeService.SetStagePlaying();
        // who comes from the neighbours sees them again afterwards, whatever came of it; who was asked at home is at home again
        var isFromNeighbours = DailyChallengeModeService.IsInDailyChallenge || UILoader.IsShowModal(ModalKey.DailyChallengeLeaderBoard);
        await Begin(ModeType.DailyChallenge, null, "daily_challenge", () =>
        {
            DailyChallengeModeService.IsInDailyChallenge = isFromNeighbours;
            Player.Change<PlayerDailyChallenge>().ideas = DailyChallengeMutatorService.Current.ToDictionary();
        });
    }

    public override void Replay(Resource? require) => Again().Forget("The same bad idea again");

    /// <summary>After midnight there are others: he goes back to choose among those.</summary>
    static async Task Again()
    {
        await Battle();
        if (!DailyChallengeModeService.IsChosenToday) await SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene);
    }

    sealed class ChallengeRules(int level) : OutingRules(level)
    {
        readonly Dictionary<RPGStatType, RPGStatModifier> bonus = !DailyChallengeModeService.IsActiveWeeklyPack ? []
            : (Assets.Load<DailyChallengeWeeklyPackStatCollection>()?.dataGroups ?? []).ToDictionary(static row => row.statType, static row => new RPGStatModifier(RPGStatModType.BasePercent, row.bonusPercent));

        public override IReadOnlyDictionary<RPGStatType, RPGStatModifier> GetHeroBonusStat() => bonus;
        public override bool IsKept => true;
    }

    sealed class ChallengeRewards : ModeRewards
    {
        public override bool IsShowRequireCostToReplay() => false;
        public override Reward[] GetMapBonusReward(int stage) => DailyChallengeModeService.GetStageRewards(stage);
    }

    sealed class ChallengeNames : ModeNames
    {
        public override string GetStageBattleResult(int stageId) => Texts.Get("daily_challenge", $"place_{stageId}");
        public override string GetFullLocalize(int stage) => GetStageBattleResult(stage);
        public override string GetTwist() => DailyChallengeMutatorService.Current switch
        {
            [] => "",
            [var (id, tier)] => $"{DailyChallengeMutatorService.GetLocalizeName(id)}: {DailyChallengeStatCollection.Current?.GetDailyChallengeConfig(id)?.GetDailyChallengeConfig(tier).GetLocalize(id)}",
            var ideas => $"{Texts.Get("daily_challenge", "ideas_today")}: {string.Join(", ", ideas.Select(static idea => DailyChallengeMutatorService.GetLocalizeName(idea.Id)))}",
        };
        public override string GetOutcome() => ModeService.IsWin ? Texts.Get("daily_challenge", "worth", (int)DailyChallengeMutatorService.GetTotalPoint()) : "";
    }
}
