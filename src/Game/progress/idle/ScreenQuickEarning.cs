namespace Lanternhold;

/// <summary>Some hours of rent in advance: once a day for nothing, then for a film, and always for a ticket.</summary>
public sealed class ScreenQuickEarning : ModalCommon
{
    [Field(Required = true)] public Text des = null!, time = null!;
    [Field(Required = true)] public RewardsRow views = null!;
    [Field(Required = true)] public Button today = null!, quickClaim = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Menu.ClaimIdleReward);
        time.text = Texts.Get("idle", "tomorrow");
        des.text = Texts.Get("common", "quick_idle_earn_des", IdleRewardService.GetQuickEarnHours());
        today.Clicked = () =>
        {
            // the next press is for the rewards, and not for a ticket
            if (IdleRewardService.IsGift) OnPressPop().Forget("Rent in advance");
            IdleRewardService.QuickClaim();
        };
        quickClaim.Clicked = () => IdleRewardService.ClaimWithSkipTicket();
        UpdateView();
    }

    protected override void UpdateView()
    {
        var (way, ticket) = (IdleRewardService.GetQuickWay(), new Resource(MoneyType.SkipTicket, 1));
        views.Show(IdleRewardService.GetQuickEarnRewardList());
        today.Object.SetActive(way != PurchaseType.None);
        time.Object.SetActive(way == PurchaseType.None);
        (today.text, today.icon) = way == PurchaseType.Ads ? AdsService.Price : (Texts.Get("idle", "free"), "");
        (quickClaim.coin, quickClaim.price, quickClaim.colours) = (ticket.ResourceKey, "1", MoneyService.IsEnoughMoney(ticket) ? "main=blue" : "main=grey");
    }
}
