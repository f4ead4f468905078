namespace Lanternhold;

/// <summary>
/// The moon feast is a lake, and who comes is at the water at once. What waits for him comes by itself, one after the other, whenever nothing else is open:
/// a cast that was cut short, small games from a hook, a new rod, a new lake.
/// </summary>
public sealed class ScreenMidAutumn : ModalCommon
{
    [Field(Required = true)] public AutumnLake currentLake = null!;
    [Field(Required = true)] public DailyIAABoat boat = null!;
    [Field(Required = true)] public VisualFishingController visuals = null!;
    [Field(Required = true)] public MidAutumnGoFishingController fishing = null!;
    [Field(Required = true)] public Element kingFishApearContainer = null!;
    [Field(Required = true)] public Image iconKingFish = null!;
    [Field(Required = true)] public Badge iconNotiKingFish = null!;
    [Field(Required = true)] public FeatureDoor limited = null!;
    [Field(Required = true)] public GrowthInMainMenu growth = null!;

    static PlayerGoFishing Record => Player.Get<PlayerGoFishing>();

    protected override void OnPrepareSet()
    {
        if (!Record.isFirstTimeOpenEvent && EventService.IsRunning(GameEvent.EventType.MidAutumn))
        {
            Player.Change<PlayerGoFishing>().isFirstTimeOpenEvent = true;
            MoneyService.AddOne(MoneyType.MidAutumnFishingLure, 1);
        }
        PublisherService.NotifyListener(SubjectType.Login, 1, QuestLocation.MidAutumnDailyQuest);
        Hear(EventName.MidAutumn.EquipFishRod, () => visuals.ShowRod(MidAutumnGoFishingService.GetCurrentFishRod()));
        Hear(EventName.MidAutumn.OnChangeLake, ShowLake);
        Hear(EventName.Ui.PopModalHomeCheck, () => ShowNext().Forget("What waits by the lake"));
        UpdateOn(EventName.Resources.UpdateResource, EventName.Ui.PopModalHomeCheck, EventName.Shop.PackPurchased);
        growth.SetData(GrowthFunds.MidAutumn);
        visuals.ShowRod(MidAutumnGoFishingService.GetCurrentFishRod());
        ShowLake();
        UpdateView();
    }

    protected override void OnFinishAnimation() => ShowNext().Forget("What waits by the lake");

    void ShowLake()
    {
        ShowFish();
        Refresh();
    }

    void ShowFish()
    {
        var lake = MidAutumnGoFishingService.GetLake(MidAutumnGoFishingService.GetCurrentLake());
        currentLake.Show(lake.idLake, MidAutumnFishCollectionService.GetListNormalFishId(lake.idLake),
            MidAutumnGoFishingService.IsKingUp(lake) ? MidAutumnFishCollectionService.GetListKingFishId(lake.idLake).FirstOrDefault() : 0, fish => Record.HasLanded(lake.idLake, fish));
    }

    protected override void UpdateView()
    {
        fishing.UpdateView();
        var lake = MidAutumnGoFishingService.GetLake(MidAutumnGoFishingService.GetCurrentLake());
        kingFishApearContainer.Object.SetActive(MidAutumnGoFishingService.IsKingUp(lake));
        iconKingFish.picture = $"Graphics/IconFishMidAutumn/icon_king_fish_show_{lake.idLake}";
        iconNotiKingFish.Count = Record.listLakeShowToDay.Contains(lake.idLake) ? 0 : 1;
        limited.Object.SetActive(PackFamilies.LimitedLures.IsOffered);
        boat.UpdateView();
    }

    /// <summary>Shows the next thing that waits. When that is closed, this is called again.</summary>
    async Task ShowNext()
    {
        await Wait.Until(static () => !UILoader.IsInTransition, WhileAlive);
        if (UILoader.TopModal != this || Leaves) return;
        var isOffered = boat.TakesOffer();
        if (fishing.IsFishing) return;
        ShowFish();
        if (fishing.GoOn()) return;
        if (MoonGames.Waiting is { } game) await UILoader.ShowModal(game);
        else if (MidAutumnGoFishingService.GetNewLake() is > 0 and var lake) await UILoader.ShowModal(ModalKey.UnlockLake, new UnlockLakeNewProperty(lake));
        else if (!MidAutumnGoFishingService.ClaimNewFishingRod() && isOffered) await ShopService.Offer(PackFamilies.LimitedLures, ModalKey.LimitedLures, this);
    }

    /// <summary>Who wants to go back while something is on the hook has to settle that first.</summary>
    public override Task OnPressPop()
    {
        if (!fishing.IsFishing) return base.OnPressPop();
        fishing.aim.Stop();
        return Task.CompletedTask;
    }
}

/// <summary>Captain Honk and his tub: once a day he has lures for who watches his film, and then something to sell.</summary>
public sealed class DailyIAABoat : Group
{
    const string source = "daily_iaa_boat";
    /// <summary>How long he keeps his lures ready for a handshake.</summary>
    const long open = 8 * TimeUtils.Hour;

    [Field(Required = true)] public Figure animator = null!;
    [Field(Required = true)] public Button button = null!;
    [Field(Required = true)] public IconView iconView = null!;
    /// <summary>Seconds of one crossing.</summary>
    [Field] public float duration = 16;

    bool isLeaving, hasOffer;

    static bool IsThere => !Player.Get<PlayerGoFishing>().isWatchedDailyIAABoat && EventService.IsRunning(GameEvent.EventType.MidAutumn) && WaysToPay.Has(PurchaseType.Ads);

    public override void OnCreate()
    {
        base.OnCreate();
        iconView.SetData(LimitedLures.GetBoatReward().GetResource());
        iconView.SetCallBack(Ask);
        button.Clicked = Ask;
    }

    public void UpdateView() => Object.SetActive(isLeaving || IsThere);

    public override void OnFrame()
    {
        base.OnFrame();
        var time = (float)(Time.UnscaledNow % (2 * duration)) / duration;
        // there and back again
        var edge = (Parent!.Inside.Width - width) / 2;
        x = float.Lerp(-edge, edge, time < 1 ? time : 2 - time);
        animator.left = time >= 1;
    }

    void Ask() { if (IsThere && !isLeaving) AdsService.ShowRewardedVideo(source, Watched); }

    void Watched()
    {
        if (!IsThere) return;
        var record = Player.Change<PlayerGoFishing>();
        (record.isWatchedDailyIAABoat, record.dailyIAABoatCount) = (true, record.dailyIAABoatCount + 1);
        Player.Change<PlayerFishingLureLimitedPack>().endTime = TimeService.GetCurrentTime() + open;
        RewardsService.RecieveManyRewards([LimitedLures.GetBoatReward()], PurchaseType.Ads, source, source, this);
        if (this.Exists()) Leave().Forget("The tub leaves");
    }

    async Task Leave()
    {
        (isLeaving, hasOffer) = (true, true);
        await animator.Play("boat_dissappear");
        isLeaving = false;
        UpdateView();
    }

    /// <summary>He has just been here and left something to look at: true once.</summary>
    public bool TakesOffer()
    {
        var had = hasOffer;
        hasOffer = false;
        return had;
    }
}
