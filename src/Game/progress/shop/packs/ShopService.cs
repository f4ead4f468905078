namespace Lanternhold;

/// <summary>A shelf of the shop: the family on it, and the texts "shelf_NAME" and "shelf_NAME_heading".</summary>
public sealed record Shelf(string Name, PackFamily Family);

/// <summary>A page of the shop, by the text that names it.</summary>
public sealed record ShopPage(string Name, Shelf[] Shelves)
{
    public int CountNews() => Shelves.Sum(shelf => shelf.Family.CountNews());
}

/// <summary>Pim's shop: what is on which shelf, and what waits there.</summary>
public static class ShopService
{
    public static readonly ShopPage[] Pages =
    [
        new("today", [new("today", PackFamilies.DailyDeals), new("shelf_daily", PackFamilies.Daily)]),
        new("stores", [new("stores", PackFamilies.Gem), new("", PackFamilies.Gold), new("", PackFamilies.Stamina)]),
        new("calendar", [new("shelf_weekly", PackFamilies.Weekly), new("shelf_monthly", PackFamilies.Monthly)]),
    ];

    public static int CountNews() => Pages.Sum(page => page.CountNews());
}
