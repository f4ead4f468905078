namespace Lanternhold;

/// <summary>
/// The stall of a feast: what its families offer, a page for each money that they take.
/// <c>&lt;ScreenFeastStall like="feast_stall" families="halloween_exchange" /&gt;</c> is all of one.
/// </summary>
public class ScreenFeastStall : ModalCommon
{
    /// <summary>The sources of its families, as their rows in PackFamilies name them.</summary>
    [Field(Required = true)] public List<string> families = [];
    /// <summary>Without tabs all of it stands on one page.</summary>
    [Field] public TabHelper? tabs;
    [Field(Required = true)] public Element shelves = null!;

    List<IGrouping<MoneyType, PackFamily>> pages = [];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased);
        pages = [.. families.SelectMany(source => PackFamilies.All.Where(family => family.Source == source)).Where(family => family.Packs.Count > 0)
            .GroupBy(family => tabs == null ? MoneyType.None : family.Packs[0].idCurrency)];
        if (tabs == null) { UpdateView(); return; }
        tabs.Object.SetActive(pages.Count > 1);
        tabs.Load([.. pages.Select(_ => "")], _ => UpdateView(), drawings: [.. pages.Select(page => new Resource(page.Key, 1).ResourceKey)]);
    }

    protected override void UpdateView()
    {
        if (pages.Count == 0) return;
        for (var i = 0; i < pages.Count && tabs != null; i++) tabs.Tabs[i].badge?.Count = pages[i].Sum(family => family.CountNews());
        PackFamily[] shown = [.. pages[Math.Max(0, tabs?.current ?? 0)].Where(family => family.Wares.Count > 0)];
        // one shelf alone needs no name
        shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", shown, (view, family) => view.SetData(new(shown.Length > 1 ? family.Shelf : "", family)));
    }

    protected override void OnSecond() { foreach (var shelf in shelves.Object.GetAll<ShelfView>()) shelf.ShowTime(); }
}
