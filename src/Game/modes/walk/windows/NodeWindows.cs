/*
 * Runs the windows of the stations: the camp, the gifts of chest and hero, the stall and the gate.
 * AdventureSlotController opens them with an AdventureNodeProperty, whose Slot says what waits
 * there. CanPlay is fixed at opening and decides in the camp and the gifts whether a button or the
 * Closed text is seen, while IsCurrent compares with the player's place at the moment of the
 * press. The camp leads into a battle; the others pass the station through AdventureService and
 * then close by OnPressPop.
 */
namespace Lanternhold;

/// <summary>A camp: what it pays, and what the weather is like today.</summary>
public sealed class ScreenAdventureNodeBattle : ModalGeneric<AdventureNodeProperty>
{
    const string good = "#2A5F1E", bad = "#9C2530";

    /// <summary>The height of a line of weather, and of all else in the window.</summary>
    const float line = 100, around = 930;

    [Field(Required = true)] public AdventureSlotController adventureSlotController = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Element blessingAnchor = null!;
    [Field(Required = true)] public Button playButton = null!;
    [Field(Required = true)] public Text stageText = null!, closed = null!, again = null!;

    protected override void OnPropertySet()
    {
        // The station draws itself here as it does on the road, but without a press or the mark of
        // selection.
        adventureSlotController.UpdateUI(AdventureService.GetNode(Property.Node), Property.Slot, canPress: false);
        // UpdateUI may turn this icon on, so it is hidden only afterwards; the list below shows
        // the whole reward.
        adventureSlotController.reward.Object.SetActive(false);
        rewardsView.InitOrUpdateView(AdventureService.GetBattleReward(AdventureService.GetStageId(Property.Id)));
        var today = AdventureService.GetCurrentAdventureBlessing();
        // Grows with the weather: three lines make 930 + 3 * 100 = 1230, and a day without any
        // leaves 930.
        panel!.height = around + line * today.Count;
        blessingAnchor.Fill<BlessingCurseItem, BlessingCurseAdventureConfig>("Prefabs/blessing_line", today, static (view, weather) => view.SetData(weather, weather.option == BlessCurseOption.Bless ? good : bad));
        stageText.text = Texts.Get("walk", "road", Property.Node, AdventureService.GetNodeCount());
        // Closed is empty just when CanPlay is true, so either these two or the text is seen.
        foreach (var part in (Element[])[playButton, again]) part.Object.SetActive(Property.CanPlay);
        closed.text = Property.Closed;
        // Asked at the press, not at the opening, since the window may stay open while the
        // player's place changes.
        playButton.Clicked = () => { if (Property.IsCurrent) AdventureModeInterface.Battle().Forget("A camp of the Gloam"); };
        Hear(EventName.Resources.UpdateResource, ShowPrice);
        ShowPrice();
    }

    /// <summary>
    /// Called once at the opening and again whenever resources change, so the button keeps up with
    /// what the battle asks now. Nothing is paid here.
    /// </summary>
    void ShowPrice() => playButton.ShowPrice(AdventureService.GetBattleRequire(), "main=orange");
}

/// <summary>One line of the weather.</summary>
public sealed class BlessingCurseItem : Panel
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text content = null!;

    public void SetData(BlessingCurseAdventureConfig weather, string colour)
    {
        (icon.picture, content.text) = (weather.GetIconPath(), weather.GetLocalize(colour));
        tint = weather.option == BlessCurseOption.Bless ? Tint.White : Tint.Parse("#FFE3DC");
    }
}

/// <summary>What somebody left beside the road, and who waits at its end.</summary>
public abstract class GiftWindow : ModalGeneric<AdventureNodeProperty>
{
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button claimButton = null!;
    [Field(Required = true)] public Text closed = null!;

    /// <summary>
    /// Asked once to show the gift and again to give it, so it must yield the same both times.
    /// Those below look it up by Property.Id, which passing the station does not change.
    /// </summary>
    protected abstract Reward[] Rewards { get; }

    protected override void OnPropertySet()
    {
        rewardsView.InitOrUpdateView(Rewards);
        claimButton.Object.SetActive(Property.CanPlay);
        closed.text = Property.Closed;
        claimButton.Clicked = Claim;
        // Claim sends this window along as the source of its rewards, and their toast brings it
        // back. Toasts with another source leave the window open.
        Hear(EventName.Ui.ToastRewardPopSuccess, source => { if (source == this) OnPressPop().Forget($"Closing {Object.Name}"); });
    }

    /// <summary>The gift and the way on in one step: nobody ever has only one of them, or one of them twice.</summary>
    void Claim()
    {
        // A second press before the window has closed ends here, because the station is passed
        // before the rewards are given.
        if (!Property.IsCurrent) return;
        AdventureService.SetPassNode(slot: Property.Slot.slot);
        // Comes before the rewards, so what it sets is already there when their toast closes the
        // window.
        OnClaim();
        RewardsService.RecieveManyRewards(Rewards, source: "adventure_mode", sourceObject: this);
    }

    /// <summary>
    /// For what a claim brings beside the rewards; the chest has nothing to add.
    /// </summary>
    protected virtual void OnClaim() { }
}

public sealed class ScreenAdventureNodeChest : GiftWindow { protected override Reward[] Rewards => AdventureService.GetChestReward(Property.Id); }

public sealed class ScreenAdventureNodeHero : GiftWindow
{
    [Field(Required = true)] public Figure hero = null!;
    [Field(Required = true)] public Text textReward = null!;

    protected override Reward[] Rewards => AdventureService.GetHeroReward(Property.Id);

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        textReward.text = Texts.Get("common", "adventure_reach_stage_reward", Property.Node);
        // The first item among the rewards is what the hero wears here. Without one his figure
        // stays as it was.
        if (Array.Find(Rewards, static reward => reward.resType == ResourceType.Item) is { } outfit) hero.rig = ItemService.GetHero([ItemService.Make(outfit.resId)], over: "joy");
    }

    /// <summary>He has a stall from now on. Its door opens beside the road, before the player's eyes, so it needs no notice.</summary>
    protected override void OnClaim()
    {
        FeatureService.AddFeatureShowed(FeatureType.AdventureHeroPack);
        FeatureService.SetUnlockFeature(FeatureType.AdventureHeroPack, 0, isUnlock: true);
        ShopService.Due = WalkHeroesFeature.Stall;
    }
}

/// <summary>A stall beside the road. Whoever has bought everything goes on by himself.</summary>
public sealed class ScreenAdventureNodeShop : ModalGeneric<AdventureNodeProperty>
{
    [Field(Required = true)] public Element shelf = null!;
    [Field(Required = true)] public Button skipButton = null!;

    static PackFamily Stall => PackFamilies.AdventureStalls;

    protected override void OnPropertySet()
    {
        // Static, so it outlives the window; OnDestroy sets it back to 0. It is set before Show
        // fills the shelf.
        AdventureStalls.Here = AdventureService.GetShopId(Property.Id);
        skipButton.Clicked = GoOn;
        Hear(EventName.Shop.PackPurchased, Show);
        Hear(EventName.Resources.UpdateResource, Show);
        // Waits for the toast, not for the purchase, so the player sees what he got before the
        // window goes. It leaves only if the toast came from this stall and GetWay has nothing
        // left for any of its wares.
        Hear(EventName.Ui.ToastRewardPopSuccess, source => { if (source == Stall && Stall.Wares.All(static pack => Stall.GetWay(pack) == null)) GoOn(); });
        Show();
    }

    public override void OnDestroy()
    {
        AdventureStalls.Here = 0;
        base.OnDestroy();
    }

    void Show() => shelf.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", [Stall], static (view, stall) => view.SetData(new("", stall)));

    void GoOn()
    {
        // The button and the toast of the last purchase can both lead here; the second call stops,
        // so the station is not passed twice.
        if (Leaves) return;
        // If the station is no longer current, the window still closes, but nothing is passed.
        if (Property.IsCurrent) AdventureService.SetPassNode(slot: Property.Slot.slot);
        OnPressPop().Forget("Walking on");
    }
}

/// <summary>The gatekeeper sleeps. He wakes by himself, sooner with films, and at once for Glowstones.</summary>
public sealed class ScreenAdventureNodeGate : ModalGeneric<AdventureNodeProperty>
{
    [Field(Required = true)] public Element speedUpPanel = null!;
    [Field(Required = true)] public Button openGateButton = null!, speedUpAdsButton = null!, speedUpGemButton = null!;
    [Field(Required = true)] public Text gateTimeText = null!, textAdsTime = null!, textSkipTime = null!;
    [Field(Required = true)] public Bar progressView = null!;

    protected override void OnPropertySet()
    {
        // Redrawn at once, without waiting for the next second.
        openGateButton.Clicked = () => { AdventureService.OpenCurrentGate(); UpdateView(); };
        speedUpAdsButton.Clicked = SpeedUpAds;
        speedUpGemButton.Clicked = SpeedUpGem;
        UpdateView();
    }

    /// <summary>
    /// Draws the gate as it is now, and passes it when its time is over. It runs at the opening,
    /// each second, and after a press or a film, so the gate needs no other check for its end.
    /// </summary>
    protected override void UpdateView()
    {
        // The seconds may go on while the window closes; without this the gate could be passed
        // once more.
        if (Leaves) return;
        var (gate, left, isRunning) = (AdventureService.GetCurrentGateConfig(), AdventureService.GateTimeLeft, AdventureService.IsGateRunning);
        // Both are needed: a gate whose time does not run yet is not passed from here.
        if (isRunning && left == 0)
        {
            AdventureService.PassGate();
            OnPressPop().Forget("The gate is open");
            return;
        }
        // Before the start there is the button with the waiting time, afterwards the bar with the
        // ways to hurry.
        foreach (var (part, isThere) in ((Element, bool)[])[(openGateButton, !isRunning), (gateTimeText, !isRunning), (speedUpPanel, isRunning), (progressView, isRunning)]) part.Object.SetActive(isThere);
        // The bar below fills as the time goes: with a gateTime of 3600 and 900 left it stands at
        // 1 - 900 / 3600 = .75.
        gateTimeText.text = TimeUtils.ToTimeSpanString2(left);
        (progressView.value, progressView.text) = (1 - (float)left / gate.gateTime, TimeUtils.ToTimeSpanString2(left));
        textAdsTime.text = $"{AdventureService.GateFilmsLeft}/{gate.adsTime}";
        textSkipTime.text = Texts.Get("common", "watch_ads", TimeUtils.ToTimeSpanString3(AdventureService.GateTimeByFilm));
        speedUpAdsButton.Object.SetActive(WaysToPay.Has(PurchaseType.Ads));
        // Grey is only a colour. The button can still be pressed, and SpeedUpAds then says that
        // there are no films left.
        speedUpAdsButton.colours = AdventureService.GateFilmsLeft > 0 ? "main=blue" : "main=grey";
        speedUpGemButton.ShowPrice(AdventureService.GetGatePrice());
    }

    /// <summary>
    /// A second may pass before the window has its property, and there is nothing to draw until
    /// then.
    /// </summary>
    protected override void OnSecond() { if (Property != null) UpdateView(); }

    void SpeedUpAds()
    {
        if (AdventureService.GateFilmsLeft == 0) UILoader.ShowNotification("common", "out_of_turn");
        else AdsService.ShowRewardedVideo("speed_up_gate", () =>
        {
            // Counts even if the window is gone when the film ends; only the redraw needs it. That
            // redraw also passes the gate if the film took the last of its time.
            AdventureService.SpeedUpAds();
            if (this.Exists()) UpdateView();
        });
    }

    void SpeedUpGem()
    {
        // Asked anew at the press, so it fits the time left now and not the last drawing.
        var price = AdventureService.GetGatePrice();
        // IsCurrent comes first, so nobody pays for a gate already behind him. If the payment
        // fails, the gate goes on waiting.
        if (!Property.IsCurrent || !MoneyService.Pay(price, "speed_up_gate", $"{Property.Node}")) return;
        AdventureService.PassGate();
        OnPressPop().Forget("The gatekeeper is awake");
    }
}
