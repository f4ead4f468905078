namespace Lanternhold;

/// <summary>Pim's shop: pages of shelves, what he says to them, and the way up to the attic.</summary>
public sealed class ScreenShop : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Element shelves = null!;
    [Field(Required = true)] public BestDeals best = null!;
    [Field(Required = true)] public GoldOffers gold = null!;
    [Field(Required = true)] public Button attic = null!;
    /// <summary>Where it says how many handshakes are left today, and Pim himself: both lead to what he gives for them.</summary>
    [Field(Required = true)] public Button deals = null!, pim = null!;
    [Field(Required = true)] public Text words = null!, shakes = null!;
    [Field(Required = true)] public Badge chests = null!;

    /// <summary>What stands on the page, since it was opened.</summary>
    PackFamily[]? seen;
    /// <summary>The shelves whose wares are seen; of the others a page shows names alone.</summary>
    readonly HashSet<string> open = [];

    /// <summary>A stall with money of its own shows first what he can have there, if it has more things than these.</summary>
    const int few = 6;
    /// <summary>The stalls of which he wanted to see all.</summary>
    readonly HashSet<string> whole = [];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Ui.PopModalHomeCheck);
        deals.Clicked = pim.Clicked = () => tabs.UpdateView(Array.IndexOf(ShopService.Pages, ShopPage.Deals));
        attic.Clicked = () => UILoader.ShowModal(ModalKey.Draws).Forget();
        tabs.Load([.. ShopService.Pages.Select(static page => page.Title)], _ =>
        {
            scroll.GoTo(Vector2.Zero);
            seen = null;
            best.Choose(Page == ShopPage.Today);
            gold.Choose(Page == ShopPage.Today);
            open.Clear();
            whole.Clear();
            // a page of nothing but names would be a riddle
            if (!gold.Object.ActiveSelf && Page.GetOffered().FirstOrDefault(static shelf => shelf.Name != "") is { } first) open.Add(first.Name);
            UpdateView();
        });
        TurnTo(Object.Name);
    }

    /// <summary>Who wants more gold, here or up in the attic, is in the right shop already.</summary>
    protected internal override bool TurnTo(string key)
    {
        var wanted = key switch { ModalKey.GoldPack => PackFamilies.Gold, ModalKey.GemPack => PackFamilies.Gem, ModalKey.OfferStaminaPack => PackFamilies.Stamina, _ => null };
        if (wanted == null) return key == ModalKey.Shop;
        tabs.UpdateView(Array.IndexOf(ShopService.Pages, ShopPage.Stores));
        open.Clear();
        open.Add(wanted.Shelf);
        UpdateView();
        if (shelves.Object.GetAll<ShelfView>().FirstOrDefault(shelf => shelf.Shows(wanted)) is { } view) Reveal(view, glides: false);
        return true;
    }

    ShopPage Page => ShopService.Pages[Math.Max(0, tabs.current)];

    protected override void UpdateView()
    {
        List<Shelf> shown = [.. Page.GetOffered(seen)];
        seen = [.. shown.Select(static shelf => shelf.Family)];
        bool IsOpen(Shelf shelf) => Page.IsSeen(shelf.Family) || open.Contains(shelf.Family.Shelf);
        var folded = shown.GroupBy(static shelf => shelf.Family.Shelf).Where(stall => !whole.Contains(stall.Key) && stall.First().Family.OwnMoney != null && stall.Sum(static shelf => shelf.Family.OnShelf.Count) > few)
            .Select(static stall => stall.Key).ToHashSet();
        // what belongs to the shelf above is seen with it
        shelves.Fill<ShelfView, Shelf>("Prefabs/shelf_view", [.. shown.Where(shelf => shelf.Name != "" || IsOpen(shelf) && !folded.Contains(shelf.Family.Shelf))],
            (view, shelf) => view.SetData(shelf, isOpen: IsOpen(shelf), turn: () => Turn(view, shelf.Name), more: folded.Contains(shelf.Family.Shelf) ? () => ShowAll(shelf.Name) : null));
        words.text = Page.Words;
        best.Look();
        gold.Look();
        shakes.text = Texts.Get("shop", "handshakes_left", ShopPurchase.Left);
        chests.Count = NotificationService.HasNews(ModalKey.Draws) ? 1 : 0;
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    /// <summary>Opens or closes a shelf, and brings into view what was below the edge.</summary>
    void Turn(ShelfView view, string shelf)
    {
        var opens = !open.Remove(shelf);
        if (opens) open.Add(shelf);
        UpdateView();
        if (opens) Reveal(view, glides: true);
    }

    void ShowAll(string stall)
    {
        whole.Add(stall);
        UpdateView();
    }

    /// <param name="glides">Not where he has just come: nothing slides away below his first press.</param>
    void Reveal(ShelfView view, bool glides)
    {
        var (content, place) = (shelves.Parent!, view.OnWindow);
        var (top, bottom) = (content.FromWindow(place.Min).Y, content.FromWindow(place.Max).Y);
        scroll.GoTo(new(0, Math.Max(scroll.Way.Y, Math.Min(top, bottom - scroll.Inside.Height))), glide: glides);
    }

    protected override void OnSecond()
    {
        var shown = shelves.Object.GetAll<ShelfView>().ToList();
        if (shown.Exists(static shelf => shelf.IsGone)) UpdateView();
        else foreach (var shelf in shown) shelf.ShowTime();
    }
}
