namespace Lanternhold;

/// <summary>A camp beside the road. With it come the weather of the day, the player's candles, and what he carries.</summary>
public sealed class AdventureModeInterface : OutingInterface
{
    /// <summary>The station on which it stands.</summary>
    readonly (int Node, int Slot) station = AdventureService.Selected;

    /// <summary>The walk on which it stands: the next season may begin while it is fought.</summary>
    readonly string walk = AdventureService.Walk;

    public AdventureModeInterface() : this(AdventureService.GetStageId()) { }

    AdventureModeInterface(int stage) : this(Assets.Load<AdventureModeCollection>()!.GetAdventureConfig(stage), Level) { }

    AdventureModeInterface(OutingStage stage, int level) : base(stage, level) =>
        (Rules, Rewards, Names) = (new WalkRules(stage, level, station), new WalkRewards(), new WalkNames(station.Node));

    public override ModeType ModeType => ModeType.Adventure;
    public override string Scene => SceneConstant.Adventure;
    public override IModeGamePlay On(int stage) => new AdventureModeInterface(stage);

    static int Level => Assets.Load<AdventureCommonConfigCollection>()?.dataGroups.FirstOrDefault() is { } common ? OutingStage.Level(common.scaleEnemyLevelX, common.scaleEnemyLevelY, first: 1) : 1;

    // ---- its course

    public override void TrackingFirstTimePlayMode()
    {
        if (Preferences.GetInt("PlayAdventureFirst") != 0) return;
        Preferences.Set("PlayAdventureFirst", 1);
        TrackingService.Send("play_first_adventure");
    }

    // what was used in a night counts when that has ended for good: a day that is played again still has it
    public override void OnWinWave() => RelicAdventureService.Book();
    public override void OnLose()
    {
        if (!ResumeCampaignService.HasLastDay) RelicAdventureService.Book();
        // he may want to try again, or something else
        AdventureService.IsInAdventureMode = true;
    }

    /// <summary>Only the row on which he stands lies behind him now, and only once.</summary>
    public override void SetStagePlayingAfterWinning(int stage)
    {
        RelicAdventureService.Book();
        if (walk == AdventureService.Walk && station.Node == AdventureService.GetHighestNode()) AdventureService.SetPassNode(slot: station.Slot);
        EventManager.Emit(EventName.WorldMap.PassedStage);
    }

    public override void NotifyListenerAfterWin() => PublisherService.NotifyListener(SubjectType.CampaignWin);

    // ---- the ways in and on

    /// <summary>Pays, and begins the battle of the station that was chosen. Whoever begins it anew has used what he used.</summary>
    public static Task Battle() => Begin(ModeType.Adventure, AdventureService.GetBattleRequire(), "adventure", RelicAdventureService.Book);

    public override void Replay(Resource? require) => Battle().Forget("The same camp again");

    public override void GiveBackPrice() { if (!AdventureService.IsActiveDiamond()) MoneyService.AddOne(MoneyType.AdventureTicket, 1); }

    /// <summary>After a win the road goes on.</summary>
    public override bool IsExistNextStage() => true;

    public override void NextStage(Resource? require)
    {
        AdventureService.IsInAdventureMode = true;
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget("Back to the road");
    }

    sealed class WalkRules(OutingStage stage, int level, (int Node, int Slot) station) : OutingRules(level)
    {
        static AdventurePowerStageConfig[] Powers => Assets.Load<AdventurePowerStageCollection>()?.dataGroups ?? [];
        AdventurePowerStageConfig? Power => Powers.ElementAtOrDefault(stage.IsHard ? 1 : 0);

        public override float EnemyAtkStatBonusBase() => Power?.statAtk ?? 1;
        public override float EnemyHpStatBonusBase() => Power?.statHp ?? 1;
        public override ulong? Seed => AdventureService.WeatherSeed;
        public override bool HasFavors => true;

        /// <summary>Not in those that are for who rides well.</summary>
        public override bool HasLuck => AdventureService.GetSlotData(station.Node, station.Slot).Value(3) < 2;

        /// <summary>From the first morning of a camp on.</summary>
        public override int TellsBoss => stage.GetMaxWave();
        public override float KeepHolds => HasLuck ? RidersLuck.KeepHolds : 1;
        public override bool IsKept => true;
        public override bool HasLastDay => true;
    }

    sealed class WalkRewards : ModeRewards
    {
        public override Resource? GetRequireCost() => AdventureService.GetBattleRequire();
        public override Resource GetNextCost() => new(MoneyType.Gem, 0);
        public override bool IsAdsEnabledInScreenVictory() => true;
        public override Reward[] GetMapBonusReward(int stage) => AdventureService.GetBattleReward(stage);
        public override float GetModeBonus() => MoneyService.GetMoney(MoneyType.BonusAdventure).number;
    }

    sealed class WalkNames(int node) : ModeNames
    {
        /// <summary>One that has waited since the last season lies on no row of this road.</summary>
        public override string GetStageBattleResult(int stageId) => node > 0 ? $"{Texts.Get("common", "node")} {node}" : Texts.Get("feature", "adventuremode");
        public override string GetFullLocalize(int stage) => GetStageBattleResult(stage);
        public override string GetTwist() => AdventureService.GetCurrentAdventureBlessing() is { Count: > 0 } weather ? $"{Texts.Get("walk", "luck")}: {string.Join(' ', weather.Select(static one => one.GetLocalize(null)))}" : "";
        public override int GetLastBattleInfo() => ModeService.CurrentWave + node * 10_000;
    }
}
