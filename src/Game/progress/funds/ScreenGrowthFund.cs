namespace Lanternhold;

/// <summary>Funds, a tab each: how far the player is, and the gifts along the way.</summary>
public sealed class ScreenGrowthFund : ModalCommon
{
    /// <summary>Rows above that of the next place, so that the last gifts are still seen.</summary>
    const int above = 1;

    static readonly RowKind row = new(GrowthView.rowHeight, static parent => Assets.Load<Template>("Prefabs/growth_view")!.Create(parent));

    /// <summary>The name of the only fund that it shows; without one it shows all that belong to no feast.</summary>
    [Field] public string fund = "";
    [Field(Required = true)] public Text title = null!, des = null!, time = null!, closed = null!, points = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Image drawing = null!, coin = null!;
    [Field(Required = true)] public Element there = null!, iconViews = null!, balance = null!;
    [Field(Required = true)] public Button premium = null!, claim = null!;
    [Field(Required = true)] public ListView list = null!;

    GrowthFund[] funds = [];

    GrowthFund Shown => funds[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        GrowthFunds.Quest.StartTime();
        funds = fund == "" ? [.. GrowthFunds.Lasting.Where(fund => fund.IsThere)] : [.. GrowthFunds.All.Where(one => one.Name == fund)];
        UpdateOn(EventName.Resources.UpdateResource, EventName.Funds.PurchaseGrowthPack, EventName.Funds.ClaimAllGrowth);
        premium.Clicked = () => Shown.Purchase();
        claim.Clicked = ClaimAll;
        tabs.Object.SetActive(funds.Length > 1);
        tabs.Load([.. funds.Select(_ => "")], _ => { UpdateView(); GoToNext(); }, Math.Max(0, Array.FindIndex(funds, fund => fund.CountNews() > 0)), [.. funds.Select(fund => $"Graphics/IconFund/{fund.Name}")]);
    }

    void ClaimAll()
    {
        if (!Shown.ClaimAll()) UILoader.ShowNotification("shop", "nothing_to_claim");
    }

    protected override void UpdateView()
    {
        var (shown, growths, isThere) = (Shown, Shown.Growths, Shown.IsThere);
        for (var i = 0; i < funds.Length; i++) tabs.Tabs[i].badge?.Count = funds[i].CountNews();
        (title.text, drawing.picture) = (Texts.Get("shop", $"fund_{shown.Name}"), $"Graphics/IconFund/{shown.Name}");
        des.text = Texts.Get("shop", $"fund_{shown.Name}_des");
        there.Object.SetActive(isThere);
        balance.Object.SetActive(isThere && shown is PointFund);
        if (shown is PointFund filled) (coin.picture, points.text) = (new Resource(filled.Points, 1).ResourceKey, $"{filled.GetProgress()}");
        closed.Object.SetActive(!isThere);
        if (!isThere) return;

        iconViews.Fill<IconView, Reward>("Prefabs/pack_reward", shown.GetTotalRewardList(), (view, reward) => view.SetData(reward.GetResource()));
        premium.Object.SetActive(!shown.GetIsPurchasePack() && WaysToPay.Has(PurchaseType.IAP));
        claim.colours = shown.CountNews() > 0 ? "main=orange" : "main=grey";
        list.Load(growths.Length, row, (view, i) => view.Get<GrowthView>()!.SetData(shown, growths[i], i == 0 ? 0 : shown.GetStartPoint(growths[i - 1]), ClaimAll));
        OnSecond();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    void GoToNext()
    {
        if (Shown.IsThere) list.GoTo(new(0, (Array.FindIndex(Shown.Growths, growth => Shown.GetStartPoint(growth) >= Shown.GetProgress()) is >= 0 and var next ? next - above : Shown.Growths.Length) * (GrowthView.rowHeight + list.gap)));
    }

    protected override void OnSecond()
    {
        var left = Shown.FinishTime - TimeService.GetCurrentTime();
        time.Object.SetActive(Shown.FinishTime > 0 && left > 0);
        time.text = Texts.Get("shop", Shown is EventFund ? "leaves" : "new", TimeUtils.ToTimeSpanString3(left));
    }
}
