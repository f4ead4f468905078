namespace Lanternhold;

/// <summary>What Pim has today that is worth the most more than it costs, wherever it stands. The template is "Prefabs/pack_deal".</summary>
public sealed class BestDeals : Column
{
    /// <summary>As many as he shakes hands a day.</summary>
    const int most = ShopPurchase.Daily;

    /// <summary>Whoever saves fewer Glowstones is told of no deal.</summary>
    const float least = 15;

    [Field(Required = true)] public Element rows = null!;

    List<(PackFamily Family, PackTemplateConfig Pack)> chosen = [];

    /// <summary>The day for which they were; and whether it is their page that is open.</summary>
    long day;
    bool isThere;

    /// <summary>They are chosen once a day, and keep their places for as long as he is in the shop.</summary>
    public void Choose(bool isThere)
    {
        this.isThere = isThere;
        if (isThere && (chosen.Count == 0 || day != ShopService.Today)) (day, chosen) = (ShopService.Today, [.. Find().OrderByDescending(static deal => deal.Family.GetGain(deal.Pack)).Take(most)]);
        Object.SetActive(isThere && chosen.Count > 0);
        Show();
    }

    public void Look() { if (isThere && day != ShopService.Today) Choose(isThere: true); else Show(); }

    void Show() => rows.Fill<PackView, (PackFamily Family, PackTemplateConfig Pack)>("Prefabs/pack_deal", chosen, static (view, deal) => view.SetData(deal.Family, deal.Pack));

    /// <summary>All that he can have now. What gold buys is offered below.</summary>
    static IEnumerable<(PackFamily Family, PackTemplateConfig Pack)> Find() => PackFamilies.All.Where(static family => family is { IsDeal: true, IsOffered: true })
        .SelectMany(static family => family.OnShelf, static (family, pack) => (Family: family, Pack: pack))
        .Where(static deal => deal.Family.CanHave(deal.Pack) && !deal.Family.IsFaceDown(deal.Pack) && deal.Family.GetGain(deal.Pack) >= least);
}
