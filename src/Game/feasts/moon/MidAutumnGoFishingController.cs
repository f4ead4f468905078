namespace Lanternhold;

/// <summary>
/// A cast from its first press to its last: lures, needle, bite, reel, and what came out of the water. One thumb or one key does all of it. Beside that stand
/// the lakes, and what comes next.
/// </summary>
public sealed class MidAutumnGoFishingController : FishingController
{
    const string hint = "mid_autumn";

    [Field(Required = true)] public BensionBarController aim = null!;
    [Field(Required = true)] public Element bensionBarContainer = null!, nextGoalContainer = null!;
    [Field(Required = true)] public Button btnMultiple = null!, btnBuyFishingLure = null!, btnPrevLake = null!, btnNextLake = null!, info = null!;
    [Field(Required = true)] public Badge iconNotiBtnPrev = null!, iconNotiBtnNext = null!;
    [Field(Required = true)] public MoneyBarRequireView moneyBarRequireView = null!;
    [Field(Required = true)] public Text multipleText = null!, currentLakeText = null!, totalKgFishText = null!, nextGoalKgFishText = null!, desUnlockNextGoal = null!;

    /// <summary>How many lures the player can throw at once.</summary>
    [Field(Required = true)] public List<int> multipleStep = [];
    /// <summary>What hangs on the hook when the fish has got away.</summary>
    [Field(Required = true)] public List<int> listIdFishFail = [];
    /// <summary>What gives way to the lake while he fishes.</summary>
    [Field(Required = true)] public List<Element> listHideFishing = [];

    int multiple;

    public override void OnCreate()
    {
        base.OnCreate();
        // as many as last time
        multiple = multipleStep.FindLast(static step => step <= Player.Get<PlayerGoFishing>().luresAtOnce);
        btnStartFishing.Clicked = () => StartFishing().Forget("A cast");
        btnMultiple.Clicked = () =>
        {
            Player.Change<PlayerGoFishing>().luresAtOnce = multiple = multipleStep[(multipleStep.IndexOf(multiple) + 1) % multipleStep.Count];
            UpdateView();
        };
        btnBuyFishingLure.Clicked = static () =>
        {
            var lure = PackFamilies.SingleLures.Packs[0];
            if (PackFamilies.SingleLures.GetWay(lure) == null) UILoader.ShowNotification(MidAutumnLocalizeService.Get("no_more_lures"));
            else PackFamilies.SingleLures.Purchase(lure);
        };
        btnPrevLake.Clicked = static () => MidAutumnGoFishingService.SetCurrentLake(MidAutumnGoFishingService.GetCurrentLake() - 1);
        btnNextLake.Clicked = static () => MidAutumnGoFishingService.SetCurrentLake(MidAutumnGoFishingService.GetCurrentLake() + 1);
        info.Clicked = static () => UILoader.ShowModal(ModalKey.FishingInfo).Forget();
    }

    /// <summary>While the needle swings, a press stops it.</summary>
    protected override bool Aims()
    {
        if (!bensionBarContainer.IsActive) return false;
        aim.Stop();
        return true;
    }

    public async Task StartFishing()
    {
        if (IsFishing) return;
        if (MidAutumnGoFishingService.Begin(multiple) is not { } cast) { TellMissing(); return; }
        var points = MidAutumnGoFishingService.GetPoints(cast.Lures);
        UILoader.ShowNotificationWithIcon($"+{points.resNumber} {points.GetResource().GetNameLocalize()}", points.GetResource().ResourceKey);
        await Play(cast);
    }

    /// <summary>Goes on with a cast that was cut short, and says whether there was one.</summary>
    public bool GoOn()
    {
        if (MidAutumnGoFishingService.GetOpen() is not { } cast) return false;
        Play(cast).Forget("A cast that was cut short");
        return true;
    }

    /// <summary>What had bitten before got away meanwhile: nobody closes the game to pull once more.</summary>
    async Task Play(GoFishingResultData cast)
    {
        IsFishing = true;
        foreach (var hidden in listHideFishing) hidden.opacity = 0;
        try
        {
            var isGone = cast.infoFishRarityMax != null;
            if (!isGone)
            {
                bensionBarContainer.Object.SetActive(true);
                var grade = await aim.Aim();
                bensionBarContainer.Object.SetActive(false);
                MidAutumnGoFishingService.Draw(cast, grade);
            }
            var (won, isCaught) = await Fish(cast, isGone);
            await UILoader.ShowModal(ModalKey.FishingResult, new ToastFishingRewardProperties(cast, won, isCaught));
        }
        finally
        {
            IsFishing = false;
            if (this.Exists()) Rest();
        }
    }

    /// <summary>Until it is landed, or lost for good.</summary>
    async Task<(List<Reward> Won, bool IsCaught)> Fish(GoFishingResultData cast, bool isGone)
    {
        for (; cast.infoFishRarityMax != null; isGone = false)
        {
            List<Reward> won = [];
            if (!isGone && await Bring(MidAutumnGoFishingService.GetHooked(cast), MidAutumnGoFishingService.Common, () => won = MidAutumnGoFishingService.Land(cast))) return (won, true);
            if (!MidAutumnGoFishingService.Waits(cast) || !await WantsAgain(cast) || !MidAutumnGoFishingService.TryAgain(cast)) break;
        }
        return (MidAutumnGoFishingService.Lose(cast, listIdFishFail), false);
    }

    async Task<bool> WantsAgain(GoFishingResultData cast)
    {
        var price = MidAutumnGoFishingService.GetPriceAgain(cast);
        // who can't pay is not told what he might have had
        if (!MoneyService.IsEnoughMoney(price)) return false;
        bool? answer = null;
        await UILoader.ShowModal(ModalKey.FishingAgain, new FishingAgainProperty(cast.infoFishRarityMax!.id, price, () => answer = true, () => answer = false));
        await Wait.Until(() => answer != null, WhileAlive);
        return answer == true;
    }

    void Rest()
    {
        foreach (var hidden in listHideFishing) hidden.opacity = 1;
        bensionBarContainer.Object.SetActive(false);
        holdCatchFishController.Object.SetActive(false);
        visuals.Rest();
        // who has too few for as many again can go on with fewer
        if (MidAutumnGoFishingService.Lures is > 0 and var left && left < multiple) multiple = multipleStep.FindLast(step => step <= left);
        UpdateView();
    }

    void TellMissing()
    {
        if (FeastShow.IsOver(GameEvent.EventType.MidAutumn)) return;
        UILoader.ShowNotification(MidAutumnLocalizeService.Get("not_enough_go_fishing_lure", multiple - MidAutumnGoFishingService.Lures));
        if (Player.Get<PlayerMidAutumnDailyQuest>().CountWaiting() > 0) UILoader.ShowModal("screen_quest_mid_autumn").Forget(hint);
        else if (PackFamilies.FishingLures.CountNews() > 0) UILoader.ShowModal("screen_fishing_lure_pack").Forget(hint);
    }

    public void UpdateView()
    {
        var record = Player.Get<PlayerGoFishing>();
        var (lake, last) = (MidAutumnGoFishingService.GetCurrentLake(), MidAutumnGoFishingService.GetIdLakeUnlockMax());
        multipleText.text = $"x{multiple}";
        moneyBarRequireView.SetData(new(MoneyType.MidAutumnFishingLure, multiple));
        btnStartFishing.colours = MidAutumnGoFishingService.Lures >= multiple ? "main=orange" : "main=grey";
        currentLakeText.text = MidAutumnLocalizeService.GetLocalizeNameLake(lake);
        totalKgFishText.text = MidAutumnLocalizeService.Get("total_kg_fish", MidAutumnLocalizeService.Kg(record.totalKgFish));
        var goal = MidAutumnGoFishingService.GetNextGoalKgFish();
        nextGoalContainer.Object.SetActive(goal != null);
        if (goal is var (kg, _)) nextGoalKgFishText.text = MidAutumnLocalizeService.Get("next_goal_kg_fish", kg);
        desUnlockNextGoal.text = MidAutumnLocalizeService.Get(goal?.Text ?? "des_unlock_all");
        btnPrevLake.Object.SetActive(lake > 1);
        btnNextLake.Object.SetActive(lake < last);
        int Kings(Func<GoFishingConfig, bool> where) => MidAutumnGoFishingService.GetLakes().Count(one => one.idLake <= last && where(one) && MidAutumnGoFishingService.IsKingUp(one));
        iconNotiBtnPrev.Count = Math.Min(1, Kings(one => one.idLake < lake));
        iconNotiBtnNext.Count = Math.Min(1, Kings(one => one.idLake > lake));
    }
}

/// <summary>A rare fish has got away and is in no hurry: what it costs to try again.</summary>
public sealed record FishingAgainProperty(int fish, Resource cost, Action yes, Action no)
    : ConfirmProperty(MidAutumnLocalizeService.Get("warning_fishing_again"), MidAutumnLocalizeService.Get("content_warning_fishing_again"), yes, no);

/// <summary>Stays open for who has too few Glowstones: he may want to get some.</summary>
public sealed class ScreenConfirmFishingTryAgain : ConfirmWindow<FishingAgainProperty>
{
    [Field(Required = true)] public MoneyBarRequireView moneyBarRequireView = null!;
    [Field(Required = true)] public Figure figure = null!;

    protected override void OnPropertySet()
    {
        base.OnPropertySet();
        figure.rig = $"fish-{Property.fish}";
        moneyBarRequireView.SetData(Property.cost);
        UpdateOn(EventName.Resources.UpdateResource);
        UpdateView();
    }

    protected override void UpdateView() => buttonYes.colours = MoneyService.IsEnoughMoney(Property.cost) ? "main=green" : "main=grey";

    protected override Task OnYes() => MoneyService.IsEnoughMoney(Property.cost, showPopup: true) ? base.OnYes() : Task.CompletedTask;
}
