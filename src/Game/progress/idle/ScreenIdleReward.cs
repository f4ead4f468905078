
namespace Lanternhold;

/// <summary>The rent that waits, what raises it, and the ways to some of it in advance and to a card that brings more.</summary>
public sealed class ScreenIdleReward : ModalCommon
{
    const float swell = 1.25f, swellTime = .4f, whole = 820;

    /// <summary>Widths beside another button.</summary>
    static readonly (float Claim, float Quick) half = (480, 402);

    [Field(Required = true)] public Text level = null!, rates = null!, words = null!, highest = null!;
    [Field(Required = true)] public Element house = null!, stronger = null!;
    [Field(Required = true)] public Bar waiting = null!;
    [Field(Required = true)] public RewardsRow rewards = null!;
    [Field(Required = true)] public Button claim = null!, twice = null!, quick = null!, card = null!, upgrade = null!;
    [Field(Required = true)] public Badge inAdvance = null!;

    int minutes;

    protected override void OnPrepareSet()
    {
        IdleRewardService.Begin();
        UpdateOn(EventName.Resources.UpdateResource, EventName.Menu.IdleRewardUpgradeLevel, EventName.Menu.PurchaseIdleCard);
        Hear(EventName.Menu.IdleRewardUpgradeLevel, Swell);
        claim.Clicked = () => Take(() => IdleRewardService.Claim());
        twice.Clicked = () => Take(IdleRewardService.ClaimWithAds);
        quick.Clicked = () => UILoader.ShowModal(ModalKey.QuickEarning).Forget();
        card.Clicked = () => UILoader.ShowModal(ModalKey.IdleCard).Forget();
        upgrade.Clicked = () => IdleRewardService.UpgradeIdleRewardLevel();
        UpdateView();
    }

    static void Take(Action claim)
    {
        if (IdleRewardService.GetWaitingList().Count > 0) claim();
        else UILoader.ShowNotification("idle", "nothing");
    }

    protected override void UpdateView()
    {
        level.text = Texts.Get("idle", "level", IdleRewardService.Level);
        rates.text = Texts.Get("idle", "rates", IdleRewardService.GetRate(MoneyType.Gold) * 60, IdleRewardService.GetRate(MoneyType.RandomScrollItem) * 60);
        var price = IdleRewardService.GetUpgradeCostRequire();
        upgrade.Object.SetActive(price != null);
        highest.Object.SetActive(price == null);
        if (price != null) (upgrade.price, upgrade.coin, upgrade.colours) = (U.FormatAmount(price.number), price.ResourceKey, IdleRewardService.CanUpgrade() ? "main=green" : "main=grey");
        twice.icon = IdleRewardService.IsFreeDoubleReward() ? "" : AdsService.Icon;
        twice.Object.SetActive(IdleRewardService.IsFreeDoubleReward() || WaysToPay.Has(PurchaseType.Ads));
        card.Object.SetActive(FeatureService.HasHandshakes);
        // who is alone has the whole line
        (claim.width, quick.width) = (twice.Object.ActiveSelf ? half.Claim : whole, card.Object.ActiveSelf ? half.Quick : whole);
        quick.text = Texts.Get("idle", "quick", IdleRewardService.GetQuickEarnHours());
        inAdvance.Count = IdleRewardService.IsGift ? 1 : 0;
        minutes = -1;
        OnSecond();
    }

    protected override void OnSecond()
    {
        IdleCard.EndIfOver();
        stronger.Object.SetActive(IdleCard.TimeLeft > 0);
        var (now, longest) = (IdleRewardService.Waiting, IdleRewardService.IdleDurationTime);
        (waiting.value, waiting.text) = ((float)now / longest, IdleRewardService.IsMax() ? Texts.Get("idle", "full") : $"{TimeUtils.ToTimeSpanString3(now)} / {longest / TimeUtils.Hour}h");
        if (IdleRewardService.GetMinutePass() == minutes) return;
        minutes = IdleRewardService.GetMinutePass();
        var list = IdleRewardService.GetWaitingList();
        rewards.Show(list);
        words.Object.SetActive(list.Count == 0);
        (claim.colours, twice.colours) = list.Count > 0 ? ("main=orange", "main=purple") : ("main=grey", "main=grey");
    }

    void Swell()
    {
        house.Object.LocalScale = new(swell);
        house.Object.ScaleTo(1, swellTime).With(Ease.OutBack).On(Clock.Unscaled);
    }
}
