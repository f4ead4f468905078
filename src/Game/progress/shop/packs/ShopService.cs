namespace Lanternhold;

/// <summary>A shelf of the shop: the family on it, and the texts "NAME" and "NAME_heading". One without a name belongs to the shelf above.</summary>
public sealed record Shelf(string Name, PackFamily Family);

/// <summary>A page of the shop, by its drawing. What stands there says each family: <see cref="PackFamily.On"/>.</summary>
public sealed class ShopPage(string drawing)
{
    public static readonly ShopPage
        Today = new("lamp"), Stores = new("gold"), Weeks = new("calendar"), Comforts = new("pillow"), Offers = new("mitten"), Exchange = new("card-crumb");

    public string Drawing => drawing;

    /// <summary>Everybody's first, then feature by feature.</summary>
    public IReadOnlyList<PackFamily> Families => field ??= [.. PackFamilies.All.Where(family => family.Page == this).OrderBy(family => family.Feature ?? 0)];

    public int CountNews() => Families.Sum(family => family.CountNews());

    /// <summary>What stands there for this player. The first of those that belong together has their name, and those that he has for good stand last.</summary>
    public IEnumerable<Shelf> GetOffered() => Families.Where(family => family.IsOffered && family.Wares.Count > 0).GroupBy(family => family.Shelf)
        .SelectMany(together => together.OrderBy(family => family.IsSoldOut).Select((family, place) => new Shelf(place == 0 ? together.Key : "", family)));
}

/// <summary>Pim's shop: its pages, and what waits there.</summary>
public static class ShopService
{
    /// <summary>Nothing opens by itself before the player has had so many days of fun.</summary>
    const int daysOfPeace = 3;

    public static readonly ShopPage[] Pages = [ShopPage.Today, ShopPage.Stores, ShopPage.Weeks, ShopPage.Comforts, ShopPage.Offers, ShopPage.Exchange];

    public static int CountNews() => Pages.Sum(page => page.CountNews());

    /// <summary>All that Pim gives away just now, and how it is taken.</summary>
    public static IEnumerable<Action> Free => Pages.SelectMany(static page => page.Families).SelectMany(static family => family.Free);

    public static void TakeFree() { foreach (var take in Free.ToList()) take(); }

    /// <summary>A window of the shop that has just become worth a look: it opens when the player is home again.</summary>
    public static string? Due;

    static ShopService() => Host.AtEnd(static () => Due = null);

    /// <summary>Opens an offer that the player should know of: each of them once, and none in his first days.</summary>
    public static async Task<bool> ShowAutoOffer()
    {
        if (Player.Get<PlayerTime>().GetDayLogin() < daysOfPeace || !FeatureService.IsUnlockFeature(FeatureType.Shop)) return false;
        if (Due is { } due)
        {
            Due = null;
            await UILoader.ShowModal(due);
            return true;
        }
        foreach (var (family, window) in new[] { (PackFamilies.FirstHandshake, ModalKey.FirstPurchased), (PackFamilies.Chained, ModalKey.ChainedPack) })
        {
            // what he can't have yet would only be a nuisance
            if (!family.IsOffered || family.Packs.All(pack => family.GetLock(pack) != null) || !Player.Get<PlayerShop>().shownOffers.Add(window)) continue;
            Player.Change<PlayerShop>();
            await UILoader.ShowModal(window);
            return true;
        }
        return false;
    }
}
