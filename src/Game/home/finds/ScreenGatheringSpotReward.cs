namespace Lanternhold;

/// <summary>The place of a find.</summary>
public sealed record ScreenGatheringSpotRewardProperty(int spawnPointId) : IModalProperty;

/// <summary>What lies at a place, how long it takes, and what can be done about that.</summary>
public sealed class ScreenGatheringSpotReward : ModalGeneric<ScreenGatheringSpotRewardProperty>
{
    [Field(Required = true)] public Text title = null!, words = null!, textTimeRequire = null!, textTimeSkipGem = null!, use = null!;
    [Field(Required = true)] public Figure figure = null!;
    [Field(Required = true)] public RewardsView views = null!;
    [Field(Required = true)] public Bar sliderTimeRunning = null!;
    [Field(Required = true)] public Button buttonUpgrade = null!, buttonStart = null!, buttonWatchAds = null!, buttonSkipGem = null!, buttonClaim = null!, leave = null!;

    /// <summary>Of the button that sends a team, alone and beside the other choice.</summary>
    const float alone = 620, beside = 400, aside = 210;

    /// <summary>Of what lies there, alone and beside what it is good for.</summary>
    const float whole = 800, half = 440;

    int Place => Property.spawnPointId;
    HomeGatheringSpotProgress? Spot => HomeGatheringSpotService.GetProgressPlayerData(Place);

    protected override void OnPrepareSet()
    {
        buttonUpgrade.Clicked = () => UILoader.ShowModal(ModalKey.ScreenGatheringSpotRewardUpgrade, Property).Forget();
        // they need nobody to look on
        buttonStart.Clicked = () => Send(this, Place).Forget("A team has set out");
        leave.Clicked = () => { if (HomeGatheringSpotService.Leave(Place)) OnPressPop().Forget("A find is left alone"); };
        buttonWatchAds.Clicked = () => HomeGatheringSpotService.WatchAds(Place);
        buttonSkipGem.Clicked = () => HomeGatheringSpotService.SkipGem(Place);
        buttonClaim.Clicked = () => HomeGatheringSpotService.ClaimProgressReward(Place);
        UpdateOn(EventName.HomeMap.UpdateUnits);
    }

    protected override void OnPropertySet() => UpdateView();

    protected override void OnSecond() { if (Property != null && Spot != null) UpdateView(); }

    /// <summary>Whether somebody can go; if not, when the next team is back, and the way to it.</summary>
    /// <param name="bright">The colour of the button while somebody can.</param>
    public static void ShowTeams(Button start, string bright)
    {
        var next = HomeGatheringSpotService.NextTeam;
        (start.text, start.colours) = next != null ? (Texts.Get("home", "gathering_team"), "main=blue") : (Texts.Get("home", "gathering_start"), bright);
        (start.coin, start.price) = next is { TimeLeft: > 0 and var left } ? ("hourglass", TimeUtils.ToTimeSpanString2(left)) : ("", "");
    }

    /// <summary>A team goes there. While all are out he sees the one that is back first: there he can shorten the wait.</summary>
    public static async Task Send(Window from, int place)
    {
        var next = HomeGatheringSpotService.NextTeam;
        if (next == null && !HomeGatheringSpotService.StartProgress(place)) return;
        await from.OnPressPop();
        if (next != null) HomeGatheringSpotService.Show(next.spawnPointId);
    }

    protected override void UpdateView()
    {
        // what was fetched is gone
        if (Spot is not { Config: { } config, RewardConfig: { } reward } spot) { OnPressPop().Forget("A find that is gone"); return; }
        (title.text, words.text) = (Texts.Get("home", $"gathering_title_{spot.gatheringSpotId}"), Texts.Find("home", $"gathering_words_{spot.gatheringSpotId}") ?? "");
        (figure.rig, figure.clip) = ($"gather-{config.viewId}", spot.IsReady ? "ready" : spot.IsDoing ? "work" : "idle");
        // then he reads why nobody goes there, and sees only what he can do about that
        var isLeft = spot.IsWaiting && HomeGatheringSpotService.NextTeam != null;
        use.Object.SetActive(!isLeft && GoToService.CanGo(config.goodFor));
        use.text = Texts.Get("home", $"gathering_use_{config.goodFor}");
        views.width = use.Object.ActiveSelf ? half : whole;
        views.InitOrUpdateView(spot.GetRewards());
        textTimeRequire.text = isLeft ? Texts.Get("home", "no_gathering_team_available") : spot.IsReady ? Texts.Get("home", "gathering_ready")
            : spot.IsDoing ? Texts.Get("home", "gathering_time", TimeUtils.ToTimeSpanString2(spot.TimeLeft))
            : spot.IsGrowing ? Texts.Get("home", "gathering_grows", TimeUtils.ToTimeSpanString3(spot.TimeToGrow))
            : Texts.Get("home", "gathering_time", TimeUtils.ToTimeSpanString3(reward.duration));
        sliderTimeRunning.Object.SetActive(spot.IsDoing);
        sliderTimeRunning.value = 1 - (float)spot.TimeLeft / reward.duration;

        var hasFilm = spot is { IsDoing: true, numberWatchAds: 0 } && WaysToPay.Has(PurchaseType.Ads);
        buttonUpgrade.Object.SetActive(spot.IsIdle && !isLeft && config.GetNext(spot.gatheringSpotLevel) != null);
        buttonStart.Object.SetActive(spot.IsIdle);
        ShowTeams(buttonStart, "main=orange");
        var grown = spot.IsWaiting ? config.GetNext(spot.gatheringSpotLevel)?.GetRewardArr(HomeArrivals.Reached) : null;
        leave.Object.SetActive(grown != null);
        if (grown is [var most, ..]) (leave.coin, leave.price) = (most.GetResource().ResourceKey,
            Texts.Get("home", "gathering_gain", U.FormatAmount(most.resNumber), TimeUtils.ToTimeSpanString3(HomeGatheringSpotService.Common.timeToGrow)));
        (buttonStart.width, buttonStart.x) = leave.Object.ActiveSelf ? (beside, aside) : (alone, 0);
        buttonWatchAds.Object.SetActive(hasFilm);
        buttonWatchAds.icon = AdsService.Icon;
        var isLong = spot.IsDoing && !hasFilm && spot.TimeLeft > GameConstant.WorthSkipping;
        buttonSkipGem.Object.SetActive(isLong);
        textTimeSkipGem.Object.SetActive(isLong);
        buttonClaim.Object.SetActive(spot.IsReady);
        if (hasFilm) buttonWatchAds.text = Texts.Get("home", "gathering_film", TimeUtils.ToTimeSpanString3(HomeGatheringSpotService.Common.timeReduceWatchAds));
        if (HomeGatheringSpotService.GetSkipPrice(Place) is { } price) buttonSkipGem.ShowPrice(price);
    }
}

/// <summary>The same place, looked at more closely: what there is now, and what there would be.</summary>
public sealed class ScreenGatheringSpotRewardUpgrade : ModalGeneric<ScreenGatheringSpotRewardProperty>
{
    [Field(Required = true)] public Text textTimeBefore = null!, textTimeAfter = null!;
    [Field(Required = true)] public RewardsView rewardsViewBefore = null!, rewardsViewAfter = null!;
    [Field(Required = true)] public Element after = null!, best = null!;
    [Field(Required = true)] public Button buttonUpgrade = null!, buttonStart = null!;

    protected override void OnPrepareSet()
    {
        buttonUpgrade.Clicked = () => HomeGatheringSpotService.Upgrade(Property.spawnPointId);
        buttonStart.Clicked = () => ScreenGatheringSpotReward.Send(this, Property.spawnPointId).Forget("A team has set out");
        UpdateOn(EventName.HomeMap.UpdateUnits);
    }

    protected override void OnPropertySet() => UpdateView();

    protected override void UpdateView()
    {
        if (HomeGatheringSpotService.GetProgressPlayerData(Property.spawnPointId) is not { Config: { } config, RewardConfig: { } now } spot) return;
        var next = config.GetNext(spot.gatheringSpotLevel);
        Show(now, rewardsViewBefore, textTimeBefore);
        if (next != null) Show(next, rewardsViewAfter, textTimeAfter);
        after.Object.SetActive(next != null);
        best.Object.SetActive(next == null);
        buttonUpgrade.Object.SetActive(next != null);
        if (next != null) buttonUpgrade.ShowPrice(new(MoneyType.Gem, next.numberGemToUpgrade));
        OnSecond();
    }

    protected override void OnSecond() => ScreenGatheringSpotReward.ShowTeams(buttonStart, "main=blue");

    static void Show(HomeGatheringSpotRewardConfig config, RewardsView rewards, Text time)
    {
        rewards.InitOrUpdateView(config.GetRewardArr(HomeArrivals.Reached));
        time.text = TimeUtils.ToTimeSpanString3(config.duration);
    }
}

/// <summary>What the teams have brought home, and what else went on meanwhile.</summary>
public sealed record ScreenGatheringSpotRewardAutoProperty(IReadOnlyList<Reward> rewards, NightWork? work = null) : IModalProperty;

/// <summary>All teams that are ready are back, with all that they have found.</summary>
public sealed class ScreenGatheringSpotRewardAuto : ModalGeneric<ScreenGatheringSpotRewardAutoProperty>
{
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button btnClaimReward = null!;
    [Field(Required = true)] public Text words = null!, workWords = null!;
    [Field(Required = true)] public Element found = null!, work = null!;
    [Field(Required = true)] public Toggle goesOn = null!;

    /// <summary>So many different things they have to say, each for as long as the shortest way takes.</summary>
    const int greetings = 7, shortest = 5 * TimeUtils.Minute;

    protected override void OnPrepareSet() => btnClaimReward.Clicked = () => Claim().Forget("What the teams have found");

    protected override void OnPropertySet()
    {
        rewardsView.InitOrUpdateView(Property.rewards);
        words.text = Texts.Get("home", $"gathering_back_des_{TimeService.GetCurrentTime() / shortest % greetings}");
        work.Object.SetActive(Property.work != null);
        if (Property.work is not { } done) return;
        found.height -= work.height + 12;
        (workWords.text, goesOn.on) = (done.Words, done.IsOn());
        goesOn.Changed = done.Switch;
    }

    async Task Claim()
    {
        if (Leaves) return;
        var from = rewardsView.OnWindow.Centre;
        await OnPressPop();
        // what it was is said here: it flies to where it is counted, and needs no other window
        foreach (var reward in HomeGatheringSpotService.ClaimSeen())
            EventManager.Emit(EventName.Resources.CoinFly, new FlyCoinData(reward.GetResource(), from, PosType.UI, (int)Math.Min(reward.resNumber, 5)));
        // they know the way, and nobody has to tell them
        HomeGatheringSpotService.SendTeams();
    }
}
