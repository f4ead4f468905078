namespace Lanternhold;

/// <summary>A shelf of the shop: the family on it, and the texts "NAME" and "NAME_heading". One without a name belongs to the shelf above.</summary>
public sealed record Shelf(string Name, PackFamily Family);

/// <summary>A page of the shop, by the text "page_NAME". What stands there says each family: <see cref="PackFamily.On"/>.</summary>
public sealed class ShopPage(string name)
{
    /// <summary>Pim knows so many things to say on each page, a day each.</summary>
    const int jokes = 3;

    public static readonly ShopPage Today = new("today"), Stores = new("stores"), Deals = new("deals"), Exchange = new("exchange");

    public string Title => Texts.Get("shop", $"page_{name}");

    /// <summary>What Pim says to who opens it: that he has what the player needs, or something of no use at all. Until he has shaken a hand he tells of that instead.</summary>
    public string Words
    {
        get
        {
            var isStranger = Player.Get<PlayerShop>().purchaseIap == 0 && WaysToPay.Has(PurchaseType.IAP);
            if (isStranger && this == Deals) return Texts.Get("shop", "pim_first", ShopPurchase.Daily);
            if (GetOffered().SelectMany(static shelf => shelf.Family.Needs).FirstOrDefault() is (var thing, > 0)) return Texts.Get("shop", "pim_needs", thing);
            return Texts.Get("shop", isStranger ? "pim_ask" : $"pim_{name}_{ShopService.Today % jokes + 1}");
        }
    }

    /// <summary>Everybody's first, then feature by feature.</summary>
    public IReadOnlyList<PackFamily> Families => field ??= [.. PackFamilies.All.Where(family => family.Page == this).OrderBy(family => family.Feature ?? 0)];

    /// <summary>Where others show their names alone, this one is seen at once, and needs no name above its one thing.</summary>
    public bool IsSeen(PackFamily family) => Families.Where(other => other.Shelf == family.Shelf).All(static other => other.LeavesWhenTaken);

    public int CountNews() => Families.Sum(family => family.CountNews());

    static int Rank(PackFamily[] shelf) => Array.FindIndex(
    [
        Array.TrueForAll(shelf, static family => family.LeavesWhenTaken && !family.IsEmpty),
        Array.Exists(shelf, static family => family.Needs.Any()),
        Array.Exists(shelf, static family => family.GetEndTime() > 0 && !family.IsEmpty),
        Array.Exists(shelf, static family => family.OnShelf.Any(family.CanHave)),
        Array.Exists(shelf, static family => !family.IsEmpty),
        true,
    ], static isSo => isSo);

    /// <summary>Nothing of it can be paid now, and it is not one of those stalls for which one saves.</summary>
    static bool IsDear(PackFamily family) => family.OwnMoney == null && !family.OnShelf.Any(family.CanHave);

    /// <summary>
    /// What stands there for this player: first what is gone once he has it, then who has what he needs just now, then who leaves again, then where he can have something, the best deal before all others, last where nothing is left. The first of those that belong together has their name, and those that he has for good stand last.
    /// </summary>
    /// <param name="seen">While he looks at these they keep their places, and nobody comes between them.</param>
    public IEnumerable<Shelf> GetOffered(IReadOnlyList<PackFamily>? seen = null)
    {
        int Place(PackFamily family) => seen?.TakeWhile(one => one != family).Count() ?? 0;
        return Families.Where(family => seen == null ? family is { IsOffered: true, Wares.Count: > 0, IsClosed: false } : seen.Contains(family) && !family.IsGone).GroupBy(family => family.Shelf)
            .OrderBy(together => together.Min(Place)).ThenBy(static together => Rank([.. together]))
            .ThenByDescending(static together => together.Max(static family => family.OnShelf.Where(family.CanHave).Select(family.GetGain).DefaultIfEmpty().Max()))
            .SelectMany(together => together.OrderBy(Place).ThenBy(family => family.IsSoldOut).ThenBy(family => !family.Needs.Any()).ThenBy(IsDear).Select((family, place) => new Shelf(place == 0 && !IsSeen(family) ? together.Key : "", family)));
    }
}

/// <summary>Pim's shop: its pages, and what waits there.</summary>
public static class ShopService
{
    /// <summary>The number of the day on which there are these wares.</summary>
    public static long Today => TimeService.GetCurrentTime() / TimeUtils.Day;

    /// <summary>Nothing opens by itself before the player has had so many days of fun.</summary>
    const int daysOfPeace = 3;

    public static readonly ShopPage[] Pages = [ShopPage.Today, ShopPage.Stores, ShopPage.Deals, ShopPage.Exchange];

    public static int CountNews() => Pages.Sum(page => page.CountNews());

    /// <summary>All that Pim gives away just now, and how it is taken.</summary>
    public static IEnumerable<Action> Free => Pages.SelectMany(static page => page.Families).SelectMany(static family => family.Free);

    public static void TakeFree() { foreach (var take in Free.ToList()) take(); }

    /// <summary>A window of the shop that has just become worth a look: it opens when the player is home again.</summary>
    public static string? Due;

    static ShopService() => Host.AtEnd(static () => Due = null);

    /// <summary>Opens an offer by itself over the game that it is for, unless the player can't have it in time, or goes on at once: then his press was for the game.</summary>
    public static async Task Offer(PackFamily family, string window, Window game)
    {
        if (!family.IsInTime) return;
        var asked = Time.UnscaledNow;
        await Wait.Seconds(FirstSight.Surprise, Clock.Unscaled, game.WhileAlive);
        if (Input.PressedAt < asked && game.IsInFront()) await UILoader.ShowModal(window);
    }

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
            if (!family.IsInTime || Player.Get<PlayerShop>().shownOffers.Contains(window)) continue;
            Player.Change<PlayerShop>().shownOffers.Add(window);
            await UILoader.ShowModal(window);
            return true;
        }
        return false;
    }
}
