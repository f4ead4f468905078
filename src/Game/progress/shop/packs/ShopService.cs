namespace Lanternhold;

/// <summary>A shelf of the shop: the family on it, and the texts "shelf_NAME" and "shelf_NAME_heading". One without a name belongs to the shelf above.</summary>
public sealed record Shelf(string Name, PackFamily Family);

/// <summary>A page of the shop, by its drawing.</summary>
public sealed record ShopPage(string Drawing, Shelf[] Shelves)
{
    public int CountNews() => Shelves.Sum(shelf => shelf.Family.CountNews());

    /// <summary>What stands there for this player. The first of those that belong together has their name, and those that he has for good stand last.</summary>
    public IEnumerable<Shelf> GetOffered()
    {
        var name = "";
        return Shelves.Select(shelf => shelf with { Name = name = shelf.Name != "" ? shelf.Name : name })
            .Where(shelf => shelf.Family.IsOffered && shelf.Family.Wares.Count > 0)
            .GroupBy(shelf => shelf.Name)
            .SelectMany(together => together.OrderBy(shelf => shelf.Family.IsSoldOut).Select((shelf, place) => place == 0 ? shelf : shelf with { Name = "" }));
    }
}

/// <summary>Pim's shop: what is on which shelf, and what waits there.</summary>
public static class ShopService
{
    /// <summary>Nothing opens by itself before the player has had so many days of fun.</summary>
    const int daysOfPeace = 3;

    public static readonly ShopPage[] Pages =
    [
        new("lamp", [new("today", PackFamilies.DailyDeals), new("shelf_daily", PackFamilies.Daily), new("shelf_stepup", PackFamilies.Stairs), new("shelf_suprise", PackFamilies.Suprise)]),
        new("gold", [new("stores", PackFamilies.Gem), new("", PackFamilies.Gold), new("", PackFamilies.Stamina), new("shelf_raw", PackFamilies.Raw)]),
        new("calendar", [new("shelf_weekly", PackFamilies.Weekly), new("shelf_monthly", PackFamilies.Monthly), new("shelf_market", PackFamilies.Market)]),
        new("pillow",
        [
            new("shelf_card", PackFamilies.Cards), new("shelf_comfort", PackFamilies.CoinX2), new("", PackFamilies.CoinX3), new("", PackFamilies.NoAds), new("", PackFamilies.TrialNoAds),
            new("", PackFamilies.FilmLovers), new("", PackFamilies.PlayReward),
        ]),
        new("mitten",
        [
            new("shelf_limited", PackFamilies.Chained), new("", PackFamilies.Tailor), new("", PackFamilies.Guest), new("", PackFamilies.CardFriend), new("", PackFamilies.Gambler), new("", PackFamilies.Wanderer),
            new("shelf_starter", PackFamilies.FirstHandshake), new("", PackFamilies.Starter), new("", PackFamilies.StarterBundle1), new("", PackFamilies.StarterBundle2), new("", PackFamilies.StarterBundle3),
            new("shelf_chapter", PackFamilies.Chapters), new("shelf_hero", PackFamilies.Heroes),
        ]),
        new("card-crumb",
        [
            new("shelf_crumbs", PackFamilies.CardExchange), new("shelf_yard", PackFamilies.Eggs), new("", PackFamilies.Pets),
            new("shelf_challenge", PackFamilies.ChallengeExchange), new("", PackFamilies.ChallengeDaily), new("", PackFamilies.ChallengeQuests), new("", PackFamilies.ChallengeWeekly), new("", PackFamilies.ChallengeHeroes),
            new("shelf_circle", PackFamilies.GuildExchange), new("", PackFamilies.GuildBoss), new("", PackFamilies.GuildExtend), new("", PackFamilies.GuildMember), new("", PackFamilies.GuildLeader),
            new("shelf_walk", PackFamilies.AdventurePasses), new("", PackFamilies.AdventureHeroes), new("", PackFamilies.AdventureStalls),
        ]),
    ];

    public static int CountNews() => Pages.Sum(page => page.CountNews());

    /// <summary>The text that names the shelf on which a family stands.</summary>
    public static string GetShelfName(PackFamily family)
    {
        foreach (var page in Pages)
        {
            var name = "";
            foreach (var shelf in page.Shelves)
            {
                if (shelf.Name != "") name = shelf.Name;
                if (shelf.Family == family) return name;
            }
        }
        return "title";
    }

    /// <summary>Opens an offer that the player should know of: each of them once, and none in his first days.</summary>
    public static async Task<bool> ShowAutoOffer()
    {
        if (Player.Get<PlayerTime>().GetDayLogin() < daysOfPeace || !FeatureService.IsUnlockFeature(FeatureType.Shop)) return false;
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
