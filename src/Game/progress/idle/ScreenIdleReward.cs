using System.Globalization;

namespace Lanternhold;

/// <summary>The rent that waits, what raises it, and some hours of it in advance.</summary>
public sealed class ScreenIdleReward : ModalCommon
{
    [Field(Required = true)] public Text level = null!, rates = null!, words = null!;
    [Field(Required = true)] public Bar waiting = null!;
    [Field(Required = true)] public RewardsRow rewards = null!;
    [Field(Required = true)] public Button claim = null!, quick = null!, upgrade = null!;

    int minutes;

    protected override void OnPrepareSet()
    {
        IdleRewardService.Begin();
        UpdateOn(EventName.Resources.UpdateResource, EventName.Menu.IdleRewardUpgradeLevel, EventName.Time.ResetDailyFeature);
        claim.Clicked = () => { if (!IdleRewardService.Claim()) UILoader.ShowNotification(Texts.Get("idle", "nothing")); };
        quick.Clicked = () => IdleRewardService.QuickClaim();
        upgrade.Clicked = () => IdleRewardService.UpgradeIdleRewardLevel();
        UpdateView();
    }

    protected override void UpdateView()
    {
        var rent = IdleRewardService.GetCurrentIdleRewardConfig();
        level.text = string.Format(Texts.Get("idle", "level"), IdleRewardService.Level);
        rates.text = string.Format(CultureInfo.InvariantCulture, Texts.Get("idle", "rates"), rent.goldPerMin * 60 * MoneyService.CoinMultiplier, rent.scrollPerMin * 60);
        var price = IdleRewardService.GetUpgradeCostRequire();
        upgrade.Object.SetActive(price != null);
        if (price != null) (upgrade.price, upgrade.coin, upgrade.colours) = ($"{price.number}", price.ResourceKey, MoneyService.IsEnoughMoney(price) ? "main=green" : "main=grey");
        quick.text = string.Format(Texts.Get("idle", "quick"), IdleRewardService.QuickHours);
        (quick.price, quick.coin) = IdleRewardService.CanQuickClaimFree() ? (Texts.Get("idle", "free"), "") : ("1", new Resource(MoneyType.SkipTicket, 1).ResourceKey);
        minutes = -1;
        OnSecond();
    }

    protected override void OnSecond()
    {
        var (now, longest) = (IdleRewardService.Waiting, IdleRewardService.IdleDurationTime);
        (waiting.value, waiting.text) = ((float)now / longest, now >= longest ? Texts.Get("idle", "full") : TimeUtils.ToTimeSpanString2(now));
        if (IdleRewardService.GetMinutePass() == minutes) return;
        minutes = IdleRewardService.GetMinutePass();
        var list = IdleRewardService.GetRewardList(minutes);
        rewards.Show(list.ToArray());
        words.Object.SetActive(list.Count == 0);
        claim.colours = list.Count > 0 ? "main=orange" : "main=grey";
    }
}
