/*
 * Shows the guild boss before a fight, with its difficulties, tickets, clocks and daily
 * milestones, and the result after one. On the first screen Look reads the boss through
 * GuildService, sets isKnown and calls UpdateView, which draws from the state that GuildService,
 * GuildBossRewardService and Player hold. Buying, fighting and a confirmed skip run through Do,
 * and buying and skipping end with another Look. OnSecond renews the clocks alone. The result
 * screen keeps its replay button off until a ReadBoss of its own has returned.
 */
namespace Lanternhold;

/// <summary>Before one goes to the great bed: who lies there, how badly it has slept, and what today has brought.</summary>
public sealed class ScreenGuildBoss : ModalCommon
{
    static readonly string[] drawings = ["effect-sleep", "moon", "witching", "kind-boss", "trophy"];

    [Field(Required = true)] public TabHelper difficultTab = null!;
    [Field(Required = true)] public Text difficultyName = null!, difficultyText = null!, textCurrentRequireValue = null!, endSeasonText = null!, seasonTime = null!, packTime = null!;
    [Field(Required = true)] public Element passives = null!, weeklyPackEndTimeAnchor = null!, milestones = null!;
    [Field(Required = true)] public ScrollView milestoneList = null!;
    [Field(Required = true)] public Button btnEnterGuildBossFight = null!, buyTicketByGem = null!, buyTicketByAds = null!, btnSkip = null!;

    readonly OneAtATime asks = new();
    /// <summary>
    /// False until the first ReadBoss has returned. Until then no ticket is offered and the fight
    /// button can't be pressed, since the tickets may not be there to look at. Nothing sets it
    /// back, so a later read leaves the last state on show while it runs.
    /// </summary>
    bool isKnown;

    /// <summary>
    /// A tab index below 0 counts as the first difficulty, so the cast can't give a negative one.
    /// </summary>
    GuildBossDifficulty Chosen => (GuildBossDifficulty)Math.Max(0, difficultTab.current);
    /// <summary>
    /// The highest index that is open, not a count: with 1, the difficulties 0 and 1 are open and 2
    /// is locked.
    /// </summary>
    static int Unlocked => Player.Get<PlayerGuildBoss>().difficultyUnlocked;

    protected override void OnPrepareSet()
    {
        CircleFight.IsInBattle = false;
        btnEnterGuildBossFight.Clicked = () => Do(Fight);
        buyTicketByGem.Clicked = () => Do(() => Buy(PurchaseType.Currency));
        // The ticket is bought in the callback of the video and not at the press. It goes through
        // Do there, like the purchase with gems.
        buyTicketByAds.Clicked = () => AdsService.ShowRewardedVideo("BuyTicketBoss", () => Do(() => Buy(PurchaseType.Ads)));
        btnSkip.Clicked = Skip;
        // One tab without words for each drawing. With Unlocked at 1 the icons are effect-sleep,
        // moon, lock, lock, lock. UpdateView can draw a locked choice too: it then tells what
        // opens it.
        difficultTab.Load([.. drawings.Select(static _ => "")], _ => Refresh(), Unlocked, [.. drawings.Select(static (drawing, index) => index <= Unlocked ? drawing : "lock")]);
        UpdateOn(EventName.Guild.RefreshData);
        // a day brings tickets, and a week begins anew
        foreach (var turn in (ReadOnlySpan<EventId>)[EventName.Time.ResetDailyFeatureGMT, EventName.Time.SeasonTurned]) Hear(turn, () => Look().Forget("The boss of a new day"));
        // Started without being awaited, so that the UpdateView below draws at once with what is
        // known already; Look draws again when the answer is there.
        Open().Forget("The boss of the circle");
        UpdateView();
    }

    /// <summary>What today can still bring is seen at once, however much lies before it.</summary>
    async Task Open()
    {
        // Look comes first because its UpdateView fills the milestones, and the daily progress it
        // reads decides which of them is shown.
        await Look();
        await Wait.Frames();
        if (!this.Exists()) return;
        // The first milestone not yet reached: shares of 1, 1 and 0.4 give index 2. If all are
        // reached, FindIndex gives -1 and the last row is shown. The index is used on the rows, so
        // they must stand in the order of the config.
        var next = Array.FindIndex(GuildBossRewardService.GetAllDailyRewardConfig(), static milestone => GuildBossRewardService.GetShare(milestone) < 1);
        milestoneList.Show(milestones.Object.Children[next < 0 ? ^1 : next].Get<Element>()!);
    }

    async Task Look()
    {
        // If this throws, isKnown and the drawing stay as they were.
        await GuildService.ReadBoss();
        isKnown = true;
        if (this.Exists()) UpdateView();
    }

    /// <summary>
    /// Buying, fighting and skipping share the one asks object instead of having one each, so a new
    /// action that spends or wins something belongs here too.
    /// </summary>
    void Do(Func<Task> what) => asks.Do(what, "The boss of the circle");

    async Task Buy(PurchaseType way)
    {
        await GuildService.BuyTicket(way);
        // What BuyTicket achieved is not asked here: the state read afterwards decides which
        // button stands there next.
        await Look();
    }

    async Task Fight()
    {
        // Read once more before entering, since the season or the tickets may have changed after
        // the last drawing. The season is tested first: if it is over and no ticket is left
        // either, the player hears of the season.
        await GuildService.ReadBoss();
        if (!GuildService.IsSeason) UILoader.ShowNotification("common", "season_ended");
        else if (GuildService.MayFight) await CircleFight.Enter(Chosen);
        else UILoader.ShowNotification("logic_code", "max_play_time_a_day");
    }

    void Skip()
    {
        // The order of the tests decides what the player is told: without the pack he is shown the
        // pack, with it but without damage today he is sent to fight first, and then he is asked
        // to confirm. Nothing is skipped before that confirmation.
        if (!GuildService.IsActiveGuildBossPack) { UILoader.ShowModal(ModalKey.GuildBossPack).Forget(); return; }
        if (GuildService.DamageToday < 1) { UILoader.ShowNotification("guild", "play_manual_one_time_to_skip"); return; }
        var best = (long)GuildService.currentGuildMemberData!.BiggestDailyBossDamage;
        // Reckoned once from the best daily damage. The same array is shown in the question and
        // handed to SkipBattle, so both speak of the same rewards.
        var rewards = GuildBossRewardService.GetBattleRewards(best);
        UILoader.ShowModal("screen_confirm_with_reward", new ConfirmWithRewardProperty(Texts.Get("guild", "confirm_skip_battle_title"),
            Texts.Get("guild", "confirm_skip_battle_desc", ColorUtils.GetStringWithColor("#43A926", U.FormatStrength(best))), rewards, () => Do(async () =>
            {
                await GuildService.SkipBattle(rewards);
                await Look();
            }))).Forget();
    }

    protected override void UpdateView()
    {
        // May be null. The damage to unlock then reads as 0 and no passives are listed.
        var config = GuildBossGameplayService.GetDifficultySubConfig(Chosen);
        var isOpen = (int)Chosen <= Unlocked;
        difficultyName.text = Texts.Get("guild", $"difficulty_{(int)Chosen}");
        // An open Easy has a description and the other open ones have none. A locked one names the
        // damage needed and the difficulty before it: with Unlocked at 1 and 2 chosen, the text
        // speaks of difficulty_1.
        difficultyText.text = isOpen ? Chosen == GuildBossDifficulty.Easy ? Texts.Get("guild", "boss_des") : ""
            : Texts.Get("guild", "deal_0_damage_to_unlock", U.FormatStrength(config?.damageRequire ?? 0), Texts.Get("guild", $"difficulty_{(int)Chosen - 1}"));
        // A locked difficulty gets an empty list, which keeps what the boss is good at hidden
        // until it is open.
        passives.Fill<GuildBossPassiveViewItem, GuildBossPassiveConfig>("Prefabs/guild_boss_passive", isOpen ? config?.arrPassiveConfig ?? [] : [], static (view, passive) => view.SetData(passive.passiveId));
        ShowButtons(isOpen);
        textCurrentRequireValue.text = U.FormatStrength(GuildBossRewardService.GetDailyRewardProgress());
        milestones.Fill<GuildBossRewardViewItem, GuildBossRewardConfig>("Prefabs/guild_boss_reward", GuildBossRewardService.GetAllDailyRewardConfig(), static (view, milestone) => view.SetData(milestone));
        // Called by hand so that the clocks are right with the first drawing and don't wait for
        // the next second.
        OnSecond();
    }

    /// <summary>Who has a ticket fights. Others first get one for a film, then for gems.</summary>
    void ShowButtons(bool isOpen)
    {
        var (tickets, most) = (GuildService.Tickets, GuildBossConfigData.Now);
        // Everything that reads tickets with "!" below stands behind this value, and so behind
        // isKnown. Take isKnown out and the first drawing may meet tickets that are null.
        var hasNone = isKnown && !GuildService.MayFight;
        var isFilm = hasNone && tickets!.BuyByAds < most.MaxBuyTicketByAds && WaysToPay.Has(PurchaseType.Ads);
        // Gems are offered when no film is. With 2 bought, a maximum of 2 and a bonus of 1, 2 < 3
        // still offers one; at 3 bought the offer ends.
        var isGem = hasNone && !isFilm && tickets!.BuyByGem < most.MaxBuyTicketByGem + tickets.BonusBuyTicket;
        buyTicketByAds.Object.SetActive(isFilm);
        buyTicketByAds.icon = AdsService.Icon;
        buyTicketByGem.Object.SetActive(isGem);
        buyTicketByGem.ShowPrice(GuildService.TicketPrice);
        // it does again what he has done today
        btnSkip.colours = GuildService.IsActiveGuildBossPack && GuildService.DamageToday < 1 ? "main=grey" : "main=blue";
        // It gives way to an offer and stays otherwise, even if no ticket is left and none can be
        // bought. A press then leads to Fight, which says that today's fights are used up.
        btnEnterGuildBossFight.Object.SetActive(!isFilm && !isGem);
        btnEnterGuildBossFight.interactable = isKnown && isOpen && GuildService.IsSeason;
        btnEnterGuildBossFight.colours = btnEnterGuildBossFight.interactable ? "main=orange" : "main=grey";
        (btnEnterGuildBossFight.coin, btnEnterGuildBossFight.price) = (new Resource(MoneyType.GuildBossTicket, 1).ResourceKey, $"{(tickets?.TicketNumber ?? 0) + (Player.Get<PlayerGuildBoss>().isOwed ? 1 : 0)}");
    }

    protected override void OnSecond()
    {
        var (words, left) = GuildService.GetSeasonTime();
        (endSeasonText.text, seasonTime.text) = (words, left > 0 ? TimeUtils.ToTimeSpanString2(left) : "");
        weeklyPackEndTimeAnchor.Object.SetActive(GuildService.IsActiveGuildBossPack);
        // Whole seconds, with the fraction cut off. Without the pack the anchor is hidden, so the
        // text can stay as it is.
        if (GuildService.IsActiveGuildBossPack) packTime.text = TimeUtils.ToTimeSpanString2((long)(GuildService.BossPackEnd - TimeService.CurrentGmtTime).TotalSeconds);
    }
}

/// <summary>What the boss is good at: "Prefabs/guild_boss_passive".</summary>
public sealed class GuildBossPassiveViewItem : Group
{
    [Field(Required = true)] public Image imageIconPassive = null!;
    [Field(Required = true)] public Text textPassiveName = null!, textPassiveDes = null!;

    public void SetData(int passive) => (imageIconPassive.picture, textPassiveName.text, textPassiveDes.text) =
        ($"Graphics/IconBossGuildPassive/passive_{passive}", Texts.Get("guild", $"boss_passive_{passive}_title"), Texts.Get("guild", $"boss_passive_{passive}_des"));
}

/// <summary>Gifts for so much damage in a day: "Prefabs/guild_boss_reward". A press takes all that can be had, or says how much is missing.</summary>
public sealed class GuildBossRewardViewItem : Button
{
    [Field(Required = true)] public Element rewards = null!, claimedContainer = null!, ableToClaimContainer = null!;
    [Field(Required = true)] public Bar share = null!;

    public void SetData(GuildBossRewardConfig milestone)
    {
        // Both are taken once, at filling, and the press below goes by them. The row must be
        // filled again before it knows of a claim or of new damage.
        var (isClaimed, isReady) = (Player.Get<PlayerGuildBoss>().IsClaimedDailyReward(milestone.id), GuildBossRewardService.IsAbleToClaimDailyReward(milestone));
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", milestone.Rewards, (view, reward) =>
        {
            view.SetData(reward);
            // what is ready is taken, wherever somebody presses on it; else each thing says what it is
            view.Touch.Wants = isReady ? static _ => false : null;
        });
        rewards.opacity = isClaimed ? .5f : 1;
        (share.text, share.value) = (U.FormatStrength(milestone.rewardRequired), GuildBossRewardService.GetShare(milestone));
        claimedContainer.Object.SetActive(isClaimed);
        ableToClaimContainer.Object.SetActive(isReady);
        Clicked = () =>
        {
            // ClaimDailyReward is not told which milestone was pressed, so each ready row makes
            // the same call.
            if (isReady) GuildBossRewardService.ClaimDailyReward();
            else UILoader.ShowNotification(isClaimed ? Texts.Get("common", "claimed")
                : $"{Texts.Get("guild", "boss_today")}: {U.FormatStrength(GuildBossRewardService.GetDailyRewardProgress())} / {U.FormatStrength(milestone.rewardRequired)}");
        };
    }
}

/// <param name="Rewards">The player has them already.</param>
/// <param name="HasOpened">The next difficulty is open since this fight.</param>
public sealed record ScreenGuildBossBattleResultProperty(BossFightResult Result, Reward[] Rewards, bool HasOpened) : IModalProperty;

/// <summary>It has nodded off, at least for tonight.</summary>
public sealed class ScreenGuildBossBattleResult : ModalGeneric<ScreenGuildBossBattleResultProperty>
{
    [Field(Required = true)] public Text textCurrentDamage = null!, textBattleDescription = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button btnHome = null!, btnReplay = null!;

    protected override void OnPropertySet()
    {
        var result = Property.Result;
        textCurrentDamage.text = U.FormatStrength(result.Damage);
        // A newly opened difficulty goes before the description of the result, and the thanks are
        // for an empty description. After a fight on difficulty 1 the news names difficulty_2.
        textBattleDescription.text = Property.HasOpened ? Texts.Get("guild", "difficulty_opened", Texts.Get("guild", $"difficulty_{(int)result.Difficulty + 1}"))
            : result.Description != "" ? result.Description : Texts.Get("guild", "boss_thanks");
        rewardsView.InitOrUpdateView(Property.Rewards);
        btnHome.Clicked = () => OnPressPop().Forget("Coming home");
        btnReplay.Clicked = static () => ModeService.Replay(null);
        // nobody waits for it: home is always open. It has its place from the beginning, so that no door moves below a finger
        btnReplay.interactable = false;
        // Asked now and again at each daily reset, so a window left open overnight can offer
        // another fight.
        Look();
        Hear(EventName.Time.ResetDailyFeatureGMT, Look);

        void Look() => LookForTickets().Forget("Tickets for another fight");
    }

    async Task LookForTickets()
    {
        await GuildService.ReadBoss();
        if (this.Exists()) UpdateView();
    }

    protected override void UpdateView()
    {
        // Tickets that are null don't match the pattern, so they keep the button off just as 0
        // tickets do.
        btnReplay.interactable = GuildService.IsSeason && GuildService.Tickets is { TicketNumber: > 0 };
        btnReplay.colours = btnReplay.interactable ? "main=orange" : "main=grey";
    }

    public override async Task OnPressPop()
    {
        // The window is popped before the home scene is loaded. The home button comes through here
        // as well, so both ways out end in the same scene.
        await UILoader.PopModal(Object.Name);
        await SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene);
    }
}
