namespace Lanternhold;

/// <summary>Today's bad ideas, as bad as one likes, and what a win with them would be worth.</summary>
public sealed class ScreenDailyChallenge : ModalCommon
{
    [Field(Required = true)] public Element cards = null!, weeklyPackEndTimeAnchor = null!;
    [Field(Required = true)] public Text totalBonusText = null!, opinion = null!, adsTimeText = null!, start = null!;
    [Field(Required = true)] public MoneyBarRequireView requireView = null!, gemPrice = null!;
    [Field(Required = true)] public Button enterDailyChallenge = null!, buyTicketByGem = null!, buyTicketByAds = null!, skipBattle = null!;
    [Field(Required = true)] public Bar progressView = null!;

    /// <summary>What the fox says to nothing, a little, and more and more.</summary>
    const int opinions = 6;

    bool isAsking, isOutdated;

    protected override void OnPrepareSet()
    {
        enterDailyChallenge.Clicked = () => Battle().Forget("A bad idea");
        buyTicketByGem.Clicked = () => Buy().Forget("A ticket");
        buyTicketByAds.Clicked = () => DailyChallengeModeService.WatchForTicket(Refresh);
        skipBattle.Clicked = () => Skip().Forget("The same as last time");
        UpdateOn(new Event("PurchasedDailyChallengeWeeklyPack"), EventName.Resources.UpdateResource, EventName.DailyChallenge.OnSkip);
        // nothing is offered before it is known what there is
        foreach (var button in (Button[])[enterDailyChallenge, buyTicketByGem, buyTicketByAds]) button.Object.SetActive(false);
        // he may think it over until midnight, or until the week is over
        Hear(EventName.Time.ResetDailyFeatureGMT, Choose);
        Hear(EventName.Time.SeasonTurned, LeaveAtEnd);
        Choose();
    }

    void Choose() => Begin().Forget("Today's bad ideas");

    async Task Begin()
    {
        if (!DailyChallengeModeService.IsToday) await DailyChallengeModeService.GetCurrentSeason();
        if (!this.Exists()) return;
        var ideas = DailyChallengeModeService.GetCurrentDailyMutators();
        // without any it would be a night like all others: the first is on until he has chosen himself
        var isNew = DailyChallengeMutatorService.Current.Count == 0;
        cards.Fill<MutatorItemView, DailyChallengeContainerConfig>("Prefabs/mutator_item", ideas, (card, idea) =>
        {
            card.onChangeDifficult = ShowWorth;
            card.SetData(idea, isNew && idea == ideas[0] ? Rarity.Rare : DailyChallengeMutatorService.GetTier(idea.id));
        });
        ShowWorth();
        UpdateView();
        LeaveAtEnd();
    }

    IEnumerable<(int Id, Rarity Tier)> Chosen => cards.Object.GetAll<MutatorItemView>().Select(static card => card.GetData()).OfType<(int, Rarity)>().Where(static one => one.Item2 > Rarity.Common);

    void ShowWorth()
    {
        totalBonusText.text = Texts.Get("common", "total_bonus_daily_challenge", ColorUtils.GetStringWithColor(ColorUtils.GreenSoft, $"{(int)DailyChallengeMutatorService.GetTotalPoint(Chosen)}"));
        opinion.text = Texts.Get("daily_challenge", $"opinion_{Math.Min(opinions - 1, (Chosen.Sum(static one => (int)one.Tier) + 3) / 4)}");
    }

    protected override void UpdateView()
    {
        // what has changed while somebody is asked is asked for after that
        isOutdated = isAsking;
        if (isAsking) return;
        isAsking = true;
        // it is named after what a press brings: the day once more, or the week that comes with it
        skipBattle.Object.SetActive(DailyChallengeModeService.IsActiveWeeklyPack || FeatureService.HasHandshakes);
        skipBattle.text = DailyChallengeModeService.IsActiveWeeklyPack ? Texts.Get("daily_challenge", "confirm_skip_battle_title") : Texts.Get("shop", "bad_idea_week");
        ShowTickets().Forget("The tickets for bad ideas");
    }

    async Task ShowTickets()
    {
        try
        {
            var tickets = await DailyChallengeModeService.GetDailyChallengeTicketInfo();
            if (!this.Exists()) return;
            var (films, hasTicket) = (DailyChallengeModeService.GetBuyByAdsTime() - (int)tickets.BuyByAds, tickets.TicketNumber > 0 || IsWaiting);
            var byFilm = !hasTicket && films > 0 && WaysToPay.Has(PurchaseType.Ads);
            var byGem = !hasTicket && !byFilm && tickets.BuyByGem < DailyChallengeModeService.GetBuyByGemTime();
            buyTicketByAds.Object.SetActive(byFilm);
            buyTicketByGem.Object.SetActive(byGem);
            enterDailyChallenge.Object.SetActive(!byFilm && !byGem);
            enterDailyChallenge.colours = hasTicket ? "main=orange" : "main=grey";
            adsTimeText.text = $"{films}/{DailyChallengeModeService.GetBuyByAdsTime()}";
            gemPrice.SetData(DailyChallengeModeService.GetTicketPrice());
            // what is left of today's
            requireView.SetData(new(MoneyType.DailyChallengeTicket, tickets.TicketNumber));
        }
        catch (OperationCanceledException) when (this.Exists() && !buyTicketByAds.Object.ActiveSelf && !buyTicketByGem.Object.ActiveSelf)
        {
            // nobody answers: who presses it asks again
            enterDailyChallenge.Object.SetActive(true);
            throw;
        }
        finally
        {
            isAsking = false;
            if (isOutdated) Refresh();
        }
    }

    static bool IsWaiting => ResumeCampaignService.HaveResumeData(ModeType.DailyChallenge);

    protected override void OnSecond()
    {
        start.text = IsWaiting ? Texts.Get("common", "go_on") : Texts.Get("daily_challenge", "start");
        var pack = DailyChallengeModeService.GetWeeklyPackDuration();
        weeklyPackEndTimeAnchor.Object.SetActive(pack > 0);
        (progressView.value, progressView.text) = (Math.Min(1, pack / (7f * TimeUtils.Day)), TimeUtils.ToTimeSpanString3(pack));
    }

    void LeaveAtEnd()
    {
        if (Leaves || DailyChallengeModeService.seasonConfigData == null || DailyChallengeModeService.TimeLeft > 0) return;
        UILoader.RemoveModalsAbove(this);
        UILoader.ShowNotification("common", "season_ended");
        UILoader.PopModal(Object.Name).Forget("The week is over");
    }

    async Task Battle()
    {
        // it goes on with the ideas that it has
        if (ResumeCampaignService.Ask(ModeType.DailyChallenge)) return;
        DailyChallengeMutatorService.ClearMutators();
        foreach (var (id, tier) in Chosen) DailyChallengeMutatorService.AddMutator(id, tier);
        await DailyChallengeModeInterface.Battle();
    }

    async Task Buy()
    {
        using var waiting = UILoader.ShowWaitingScreenLogin();
        if (await DailyChallengeModeService.BuyTicket()) Refresh();
    }

    async Task Skip()
    {
        if (!DailyChallengeModeService.IsActiveWeeklyPack)
        {
            await UILoader.ShowModal(ModalKey.DailyChallengeWeeklyPack);
            return;
        }
        if (await DailyChallengeModeService.GetCurrentSeasonRankInfo() is not { LastUpdatePoint: > 0 and var points })
        {
            UILoader.ShowNotification("daily_challenge", "play_manual_one_time_to_skip");
            return;
        }
        await UILoader.ShowModal(ModalKey.ConfirmWithReward, new ConfirmWithRewardProperty(Texts.Get("daily_challenge", "confirm_skip_battle_title"),
            Texts.Get("daily_challenge", "confirm_skip_battle_desc", $"<color=#43A926>{points}</color>"), DailyChallengeModeService.GetStageRewards(),
            static () => DailyChallengeModeService.SkipBattle().Forget("The same as last time")));
    }
}
