namespace Lanternhold;

/// <summary>Pim's shop: today's deals, and what he always has.</summary>
public sealed class ScreenShop : ModalCommon
{
    static readonly (string Name, Shelf[] Shelves)[] pages = [("today", [ShopService.dailyDeals]), ("stores", [ShopService.gold, ShopService.stamina])];

    /// <summary>The page that opens first.</summary>
    [Field] public int page;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Element packs = null!;
    [Field(Required = true)] public Text heading = null!, time = null!;
    [Field(Required = true)] public Button reroll = null!, attic = null!;
    [Field(Required = true)] public Badge chests = null!;

    int Page => Math.Max(0, tabs.current);

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Time.ResetDailyFeature, EventName.Ui.PopModalHomeCheck);
        reroll.Clicked = () => { if (ShopService.Reroll()) Refresh(); };
        attic.Clicked = () => UILoader.ShowModal(ModalKey.Draws).Forget();
        tabs.Load([.. pages.Select(page => Texts.Get("shop", page.Name))], _ => UpdateView(), page);
    }

    protected override void UpdateView()
    {
        for (var i = 0; i < pages.Length; i++) tabs.Tabs[i].badge?.Count = pages[i].Shelves.Sum(shelf => shelf.CountFree());
        heading.text = Texts.Get("shop", $"{pages[Page].Name}_heading");
        packs.Fill<PackView, (Shelf, PackTemplateConfig Pack)>("Prefabs/pack_view", [.. pages[Page].Shelves.SelectMany(shelf => shelf.Packs.Select(pack => (shelf, pack)))],
            (view, ware) => view.SetData(ware.Item1, ware.Pack));
        reroll.Object.SetActive(Page == 0);
        var way = ShopService.GetReroll();
        var price = ShopService.GetRerollPrice();
        (reroll.coin, reroll.price) = way?.purchaseType == PurchaseType.Currency ? (price.ResourceKey, U.FormatAmount(price.number)) : ("", "");
        reroll.colours = way == null || (way.purchaseType == PurchaseType.Currency && !MoneyService.IsEnoughMoney(price)) ? "main=grey" : "main=blue";
        chests.Count = GachaService.Of(GachaMode.Item).CountWaiting();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    protected override void OnSecond() => time.text = string.Format(Texts.Get("shop", "new"), TimeUtils.ToTimeSpanString2(TimeService.TimeToTomorrow()));
}

/// <summary>A pack with its price. The template is "Prefabs/pack_view".</summary>
public sealed class PackView : Panel
{
    [Field(Required = true)] public Text title = null!, news = null!;
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Button buy = null!;
    [Field(Required = true)] public Element sold = null!;
    /// <summary>Says how cheap it is, or how many are left.</summary>
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(Shelf shelf, PackTemplateConfig pack)
    {
        var reward = pack.rewards[0].Grown();
        title.text = reward.GetResource().GetNameLocalize();
        icon.SetData(reward.GetResource(), rarity: reward.resRarity);
        var way = shelf.GetWay(pack);
        var price = pack.GetResource();
        var isFree = way?.purchaseType == PurchaseType.Free;
        sold.Object.SetActive(way == null);
        badge.Count = isFree ? 1 : 0;
        tag.Object.SetActive(way != null && (pack.sale > 1 || way.purchaseCount > 1));
        (tag.colours, news.text) = pack.sale > 1 ? ("main=red", $"−{MathF.Round(100 - 100 / pack.sale)} %")
            : ("main=teal", $"{way?.purchaseCount - shelf.Bought().GetPurchasePackCount(pack.id, way?.purchaseType ?? PurchaseType.None)}/{way?.purchaseCount}");
        (buy.text, buy.icon) = way == null ? (Texts.Get("shop", "sold"), "") : isFree ? (Texts.Get("shop", "free"), "") : (U.FormatAmount(price.number), price.ResourceKey);
        buy.colours = way == null ? "main=grey" : isFree ? "main=orange" : MoneyService.IsEnoughMoney(price) ? "main=green" : "main=grey";
        buy.Clicked = () => shelf.Purchase(pack);
    }
}
