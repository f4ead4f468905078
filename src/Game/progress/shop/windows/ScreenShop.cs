namespace Lanternhold;

/// <summary>Pim's shop: pages of shelves, and the way up to the attic.</summary>
public sealed class ScreenShop : ModalCommon
{
    /// <summary>The page that opens first.</summary>
    [Field] public int page;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Element shelves = null!;
    [Field(Required = true)] public Button attic = null!;
    [Field(Required = true)] public Badge chests = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Ui.PopModalHomeCheck);
        attic.Clicked = () => UILoader.ShowModal(ModalKey.Draws).Forget();
        tabs.Load([.. ShopService.Pages.Select(_ => "")], _ =>
        {
            scroll.GoTo(Vector2.Zero);
            UpdateView();
        }, page, [.. ShopService.Pages.Select(page => page.Drawing)]);
    }

    protected override void UpdateView()
    {
        for (var i = 0; i < ShopService.Pages.Length; i++) tabs.Tabs[i].badge?.Count = ShopService.Pages[i].CountNews();
        shelves.Fill<ShelfView, Shelf>("Prefabs/shelf_view", [.. ShopService.Pages[Math.Max(0, tabs.current)].GetOffered()], (view, shelf) => view.SetData(shelf));
        chests.Count = GachaService.Of(GachaMode.Item).CountWaiting();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    protected override void OnSecond()
    {
        var shown = shelves.Object.GetAll<ShelfView>().ToList();
        if (shown.Exists(static shelf => shelf.IsGone)) UpdateView();
        else foreach (var shelf in shown) shelf.ShowTime();
    }
}
