namespace Lanternhold;

/// <summary>
/// Saves a battle at the beginning of each day, so that it can go on there when the game was closed in the middle: one of the campaign, and one of
/// each other mode that wants it.
/// Winning, losing and leaving end the saved battle.
/// </summary>
public static class ResumeCampaignService
{
    static SavedBattle Of(ModeType mode) => mode switch { ModeType.Adventure => Player.Get<PlayerResumeWalk>(), ModeType.DailyChallenge => Player.Get<PlayerResumeIdea>(), _ => Player.Get<PlayerResumeCampaign>() };

    static SavedBattle Change(ModeType mode)
    {
        var saved = Of(mode);
        saved.Save();
        return saved;
    }

    /// <summary>That of the mode that is played.</summary>
    static SavedBattle Saved => Of(ModeService.ModeType);
    static SavedBattle Changed => Change(ModeService.ModeType);

    /// <summary>This battle is saved no more: it has ended, or the player is on the way home.</summary>
    public static bool BlockUpdate { get; set; }

    /// <summary>This battle goes on from a saved one.</summary>
    public static bool IsResumed { get; private set; }

    /// <summary>This is the morning on which it goes on: the player has seen it before.</summary>
    public static bool IsSameMorning => IsResumed && Saved.wave == ModeService.CurrentWave;

    /// <summary>Picked in this battle, in that order. What they keep is saved with each day.</summary>
    public static List<FavorResumeData> Favors { get; private set; } = [];

    /// <summary>What cards count over several nights, by their ids. It is saved with each day.</summary>
    public static Dictionary<int, float> Counted { get; private set; } = [];

    /// <summary>See <see cref="SavedBattle.luck"/>. It is saved with each day.</summary>
    public static float Luck { get; set; }

    /// <summary>See <see cref="SavedBattle.eager"/>. It is saved with each day.</summary>
    public static float Eager { get; set; }

    static ResumeCampaignService() => Host.AtEnd(() => (BlockUpdate, IsResumed, Favors, Counted, Luck, Eager) = (false, false, [], [], 0, 0));

    static readonly Listeners battle = new() { { EventName.GamePlay.Trait.Picked, AddTrait } };

    internal sealed class Service() : BattleService(Begin, battle.End, Beginning.Saved);

    static ModeRules Rules => ModeService.ModeGamePlay.Rules;

    /// <summary>Battles like this one are saved.</summary>
    static bool IsSaved => Rules.IsKept && ModeService.IsPlayed;

    /// <summary>The saved battle is the one that is played.</summary>
    public static bool IsThis => IsSaved && (Saved.mode, Saved.currentStage) == (ModeService.ModeType, ModeService.CurrentStage);

    /// <summary>This battle is kept, and goes on.</summary>
    static bool IsKept => !BlockUpdate && IsSaved && !ModeService.IsShowBattleResult;

    /// <summary>
    /// A battle was paid for. Until its first day is saved it waits as one that is to begin, so that no kill takes the price without a battle.
    /// What an older one left in the save must not reach it.
    /// </summary>
    public static void Reserve(ModeType mode, int stage, int rate = 0, float price = 0)
    {
        GiveUp(mode);
        var saved = Change(mode);
        (saved.mode, saved.currentStage, saved.rewardRate, saved.price, saved.playedAt) = (mode, stage, rate, price, TimeService.GetCurrentTime());
    }

    static void Begin()
    {
        // one without buildings was never played
        IsResumed = IsThis && Saved.buildingDataDict.Count > 0;
        if (IsSaved && !IsResumed) Reserve(ModeService.ModeType, ModeService.CurrentStage, Saved.rewardRate, Saved.price);
        (Favors, Counted, Luck, Eager) = IsResumed ? (Json.Clone(Saved.listFavors), Json.Clone(Saved.counted), Saved.luck, Saved.eager) : ([], [], 0, 0);
        BlockUpdate = !IsSaved;
        battle.Begin(EventGamePlayManager);
        BattleDay.At(Beginning.Resume, Init);
    }

    /// <summary>A battle that goes on gets back what it had. From now on each day is saved as it begins, this one too.</summary>
    public static void Init()
    {
        if (IsResumed) ResumeData();
        UpdateResumeData();
        BattleDay.At(Morning.Save, UpdateResumeData);
    }

    public static void UpdateResumeData()
    {
        if (!IsKept) return;
        var saved = Changed;
        (saved.wave, saved.askedOn, saved.playedAt) = (ModeService.CurrentWave, 0, TimeService.GetCurrentTime());
        (saved.currentCoin, saved.earned) = (EconomyInGameService.coinInGamePlay + EconomyInGameService.CoinHeld, EconomyInGameService.coinGainInGamePlay);
        saved.buildingDataDict = BuildingService.buildingDict.ToDictionary(b => b.Key, b => Json.Clone(b.Value.buildingData));
        saved.gardens = BuildingService.buildingDict.Where(static b => b.Value.buildingData.garden is not { helpers: 0, growth: 0 }).ToDictionary(b => b.Key, b => Json.Clone(b.Value.buildingData.garden));
        (saved.listFavors, saved.counted, saved.luck, saved.eager) = (Json.Clone(Favors), Json.Clone(Counted), Luck, Eager);
        (saved.damageStatistics, saved.defeated) = (StatisticInGameService.GetDealDamageStatistic(), StatisticInGameService.EnemyDefeated);
        (saved.mode, saved.currentStage) = (ModeService.ModeType, ModeService.CurrentStage);
    }

    /// <summary>Keeps a picked trait at once; the level that it came with is kept with the next day.</summary>
    static void AddTrait(PickedTrait pick)
    {
        if (!IsKept) return;
        var picked = Changed.traitResumes;
        if (!picked.TryGetValue(pick.Building, out var traits)) picked[pick.Building] = traits = [];
        traits.Add(pick.Trait);
    }

    /// <summary>The same for a favor: what it gives at once belongs to the next day.</summary>
    public static void AddFavor(FavorResumeData favor)
    {
        Favors.Add(favor);
        if (IsKept) Changed.listFavors.Add(Json.Clone(favor));
    }

    /// <summary>What lay on the table when this morning was seen before.</summary>
    public static IEnumerable<FavorResumeData> Offers => IsThis ? Saved.offers.Where(static offer => offer.wave == ModeService.CurrentWave) : [];

    /// <summary>Whoever closes the game before he has picked finds the same cards again.</summary>
    public static void KeepOffers(IEnumerable<FavorResumeData> offers) { if (IsKept) Changed.offers = [.. offers]; }

    /// <summary>Those that a battle which goes on begins with.</summary>
    public static IReadOnlyDictionary<int, TroopPost> Posts => IsResumed ? Saved.posts : new Dictionary<int, TroopPost>();

    /// <summary>Posts count at once: nobody gives them twice.</summary>
    public static void KeepPosts(Dictionary<int, TroopPost> posts) { if (IsKept) Changed.posts = posts; }

    /// <summary>See <see cref="SavedBattle.paidNights"/>.</summary>
    public static int PaidNights => Of(ModeType.Campaign).paidNights;

    /// <summary>The day before the night that was lost can be played again.</summary>
    public static bool HasLastDay => Rules.HasLastDay && Saved is { wave: > 0, buildingDataDict.Count: > 0 } && IsThis;

    /// <summary>The battle is lost, and its nights are paid for. Its last day stays, until the player leaves or begins anew.</summary>
    public static void Lose(int held)
    {
        BlockUpdate = true;
        if (!HasLastDay)
        {
            End();
            return;
        }
        Changed.paidNights = held + 1;
        // what it gave belongs to the day that is played again: another one may be tried
        Changed.listFavors.RemoveAll(static favor => favor.wave == Saved.wave && !favor.isGiven);
    }

    /// <summary>What the battle cost, and how many times that was; from now on nothing. For the mode that gives it back.</summary>
    public static (float Price, int Rate) TakePrice(ModeType mode)
    {
        var saved = Change(mode);
        var paid = (saved.price, saved.rewardRate);
        saved.price = 0;
        return paid;
    }

    /// <summary>Goes on where the last day began.</summary>
    public static void PlayLastDay() => GoOn(ModeService.ModeType);

    /// <summary>The same for who is at home: with the battle of that mode.</summary>
    public static void GoOn(ModeType mode) => Battle(mode).Forget("Going on with the battle");

    /// <summary>What the nights bring that were won in the saved battle, if it ends now.</summary>
    public static Reward[] GetEarned(ModeType mode)
    {
        if (Of(mode) is not { currentStage: not 0, wave: > 0 } saved) return [];
        var rewards = Waiting(saved).Rewards;
        rewards.AddModeRequireRate(saved.rewardRate);
        return Array.ConvertAll(rewards.GetLeaveReward(saved.currentStage, saved.wave), rewards.Raised);
    }

    /// <summary>The saved battle ends before its time. The nights that were won are paid in the same step.</summary>
    static void GiveUp(ModeType mode, bool isShown = false)
    {
        var earned = GetEarned(mode);
        BlockUpdate = true;
        Of(mode).Clear();
        RewardsService.RecieveManyRewards(earned, source: "campaign", sourceId: "campaign", isShowPopup: isShown);
    }

    /// <summary>The player goes home from the battle that is played.</summary>
    public static void Leave() { if (IsSaved) GiveUp(ModeService.ModeType, isShown: true); }

    /// <summary>The battle that is played has ended, and with it its saving.</summary>
    public static void ClearData()
    {
        BlockUpdate = true;
        Saved.Clear();
    }

    /// <summary>The battle that is played has ended. One whose days are not saved leaves the saved one as it is.</summary>
    public static void End() { if (IsSaved) ClearData(); }

    static readonly ModeType[] modes = [ModeType.Campaign, ModeType.Adventure, ModeType.DailyChallenge];

    /// <summary>Whether a battle waits to go on, of that mode or of any. All of its silver may be spent.</summary>
    public static bool HaveResumeData(ModeType? mode = null) => mode is { } one ? Of(one).currentStage != 0 : Array.Exists(modes, static any => HaveResumeData(any));

    /// <summary>Of the battles that wait the one that was played last.</summary>
    public static ModeType? Newest => modes.Where(static mode => HaveResumeData(mode)).Cast<ModeType?>().MaxBy(static mode => Of(mode!.Value).playedAt);

    /// <summary>What the player calls the battle of that mode that waits.</summary>
    public static string GetName(ModeType mode) => Waiting(Of(mode)).Names.GetFullLocalize(Of(mode).currentStage);

    /// <summary>Asks the player about the battle of that mode that waits; false when none does.</summary>
    public static bool Ask(ModeType mode)
    {
        if (!HaveResumeData(mode)) return false;
        LeaveForLater(mode);
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("common", "resume_title"), Texts.Get("common", "resume_des", GetName(mode)), () => GoOn(mode), () => AskToGiveUp(mode))
            { yesText = Texts.Get("common", "go_on"), noText = Texts.Get("battle", "surrender"), mayWait = true }).Forget("The saved battle");
        return true;
    }

    /// <summary>One in which nothing was built has nothing to lose.</summary>
    static void AskToGiveUp(ModeType mode)
    {
        if (Of(mode).IsUntouched) Drop(mode);
        else UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("battle", "surrender"), BattlePause.WhatIsPaid(GetEarned(mode)), () => Drop(mode), () => GoOn(mode))
            { yesText = Texts.Get("battle", "surrender"), noText = Texts.Get("common", "go_on"), isHarmful = true, mayWait = true }).Forget("Whether to give up the saved battle");
    }

    /// <summary>It counts as lost, also for what a first defeat opens.</summary>
    static void Drop(ModeType mode)
    {
        var saved = Of(mode);
        var (waiting, stage) = (Waiting(saved), saved.currentStage);
        if (saved.IsUntouched) waiting.GiveBackPrice();
        GiveUp(mode, isShown: true);
        waiting.SetStagePlayingAfterLost(stage);
        EventManager.Emit(EventName.Shop.CheckAutoShowOffer);
    }

    /// <summary>A battle of the campaign waits, and the player was not told today.</summary>
    public static bool IsUntold => HaveResumeData(ModeType.Campaign) && !(TimeService.IsKnown && Of(ModeType.Campaign).askedOn == Today);

    /// <summary>He is asked no more today.</summary>
    public static void LeaveForLater(ModeType mode) => Change(mode).askedOn = Today;

    static long Today => TimeService.GetCurrentTime() / TimeUtils.Day;

    /// <summary>The battle of the campaign that waits is that of this stage.</summary>
    public static bool Waits(int stage) => Of(ModeType.Campaign).currentStage == stage;

    static IModeGamePlay Waiting(SavedBattle saved) => ModeService.Create(saved.mode).On(saved.currentStage);

    static async Task Battle(ModeType mode)
    {
        // he has given it up meanwhile
        if (Of(mode) is not { currentStage: not 0 } saved) return;
        ModeService.SetModeGamePlay(Waiting(saved));
        ModeService.AddModeRequireRate(saved.rewardRate);
        UILoader.RemoveAllModals();
        await SceneLoadAsync.LoadAndShowLoading(ModeService.ModeGamePlay.Scene);
    }

    /// <summary>
    /// Puts the saved state into the battle that has just been set up, and begins its day anew. Buildings that the map no longer has are left out.
    /// </summary>
    public static void ResumeData()
    {
        ModeService.SetWave(Saved.wave);
        EconomyInGameService.GoOn(Saved.currentCoin, Saved.earned);
        foreach (var (uniqueId, data) in Saved.buildingDataDict)
        {
            if (!BuildingService.buildingDict.TryGetValue(uniqueId, out var building)) continue;
            building.buildingData = Json.Clone(data);
            if (Saved.gardens.TryGetValue(uniqueId, out var garden)) building.buildingData.garden = Json.Clone(garden);
            if (data.level < 1) continue;
            building.Observer.Emit(UnitEventName.UpdateView);
            building.Observer.Emit(UnitEventName.UpdateStat);
            building.Observer.Emit(UnitEventName.ShowCollider);
        }
        StatisticInGameService.SetDealDamageStatisticList(Saved.damageStatistics);
        StatisticInGameService.EnemyDefeated = Saved.defeated;
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        // last: what they bring each morning is in the saved state already
        ResumeTraits();
    }

    /// <summary>Starts the traits that the saved levels account for. One that was picked on the day the game was closed is forgotten, as is its level.</summary>
    static void ResumeTraits()
    {
        foreach (var (uniqueId, traits) in Changed.traitResumes)
        {
            var building = BuildingService.GetBuilding(uniqueId);
            traits.RemoveAll(trait => building == null || !HasPicked(building, trait));
            foreach (var trait in traits) TraitService.ResumeAddTrait(building!.Unit, trait);
        }
    }

    static bool HasPicked(BuildingDataContainer building, TraitInfoContainer trait)
    {
        for (var level = 1; level <= building.Level; level++)
        {
            var row = building.At(level);
            if (row.isNewTrait && Array.Exists(row.straitInfo, form => form.strait == trait.traitInfo.strait && form.indexStrait == building.buildingData.GetStraitWithLevel(level))) return true;
        }
        return false;
    }
}
