namespace Lanternhold;

/// <summary>
/// The stall of a feast: what its families offer, a page for each money that they take.
/// <c>&lt;ScreenFeastStall like="feast_stall" families="halloween_exchange" /&gt;</c> is all of one.
/// </summary>
public sealed class ScreenFeastStall : ModalCommon
{
    /// <summary>The sources of its families, as their rows in PackFamilies name them.</summary>
    [Field(Required = true)] public List<string> families = [];
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Element shelves = null!;

    List<IGrouping<MoneyType, PackFamily>> pages = [];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Time.ResetDailyFeature);
        pages = [.. families.SelectMany(source => PackFamilies.All.Where(family => family.Source == source)).Where(family => family.Packs.Count > 0).GroupBy(family => family.Packs[0].idCurrency)];
        tabs.Object.SetActive(pages.Count > 1);
        tabs.Load([.. pages.Select(_ => "")], _ => UpdateView(), drawings: [.. pages.Select(page => new Resource(page.Key, 1).ResourceKey)]);
    }

    protected override void UpdateView()
    {
        for (var i = 0; i < pages.Count; i++) tabs.Tabs[i].badge?.Count = pages[i].Sum(family => family.CountNews());
        shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", [.. pages[Math.Max(0, tabs.current)]], (view, family) => view.SetData(new("", family)));
    }
}
