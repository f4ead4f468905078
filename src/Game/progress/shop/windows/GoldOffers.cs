namespace Lanternhold;

/// <summary>What the player's gold makes stronger today, the most first, each with one press. The template is "Prefabs/stronger_offer".</summary>
public sealed class GoldOffers : Column
{
    /// <summary>More would be a list to read.</summary>
    const int most = 3;

    /// <summary>Hands that stand still come after what helps in the next battle, and before what the shop sells.</summary>
    const float idle = .003f;

    [Field(Required = true)] public Element rows = null!;

    readonly List<(StrongerRow Row, QuickHelp Help)> offers = [];

    /// <summary>They are chosen when the page opens, and stay below his finger until he has seen another.</summary>
    public void Choose(bool isThere)
    {
        offers.Clear();
        var works = Features.GetIdle(static feature => feature.Help?.Invoke() == null).Select(static work => work with { Name = work.Press, Gain = idle });
        List<QuickHelp> chosen = isThere ? [.. Features.GetHelps(static feature => feature.IsMet).Concat(works).Where(IsForGold).Concat(GetWares().Where(static ware => ware.Gain == 0)).OrderByDescending(static help => help.Gain).Take(most)] : [];
        rows.Fill<StrongerRow, QuickHelp>("Prefabs/stronger_offer", chosen, (row, help) =>
        {
            row.go.Object.SetActive(true);
            row.done.Object.SetActive(false);
            row.Offer(help);
            offers.Add((row, help));
        });
        Object.SetActive(chosen.Count > 0);
    }

    /// <summary>What he has bought meanwhile may have taken the gold for another.</summary>
    public void Look() { foreach (var (row, help) in offers) (row.go.interactable, row.go.colours) = MoneyService.IsEnoughMoney(help.Price!) ? (true, "main=orange") : (false, "main=grey"); }

    static bool IsForGold(QuickHelp help) => help.Price is { type: ResourceType.MoneyType, id: (int)MoneyType.Gold, number: > 0 } price && MoneyService.IsEnoughMoney(price);

    // ---- the shop's own

    /// <summary>Both come after all that grows at once: with the one something will, of the other nobody knows yet what it is.</summary>
    const float missing = .002f, dear = .001f;

    /// <summary>Of what Pim has for gold: enough of what one of his things lacks to grow, or else what one saves for.</summary>
    internal static QuickHelp? GetBest() => GetWares().FirstOrDefault(static ware => ware.Gain > 0);

    internal static QuickHelp? Find(MoneyType lacks) => GetWares().FirstOrDefault(ware => ware.Picture == new Resource(lacks, 1).ResourceKey);

    /// <summary>Food and scrolls make nobody stronger before something lacks just these.</summary>
    static bool Helps(PackFamily family, PackTemplateConfig pack) => pack == family.Prize || pack.rewards[0].reward.resType != ResourceType.MoneyType || Usefulness.GetNeed(pack) != null;

    /// <summary>All that helps and that he can pay there, the most useful first and then the dearest.</summary>
    static IEnumerable<QuickHelp> GetWares() => ShopPage.Today.Families.Where(static family => family.IsOffered).SelectMany(static family => family.Wares, static (family, pack) => (Family: family, Pack: pack))
        .Where(static ware => ware.Pack.idCurrency == MoneyType.Gold && ware.Family.GetWay(ware.Pack)?.purchaseType == PurchaseType.Currency && !ware.Family.IsFaceDown(ware.Pack)
            && ware.Family.GetLock(ware.Pack) == null && MoneyService.IsEnoughMoney(ware.Pack.GetResource()) && Helps(ware.Family, ware.Pack))
        .Select(static ware => Offer(ware.Family, ware.Pack)).OrderByDescending(static ware => (ware.Gain, ware.Price!.number));

    /// <summary>As many as take his thing a step further, or as he can have.</summary>
    static QuickHelp Offer(PackFamily family, PackTemplateConfig pack)
    {
        var (thing, price, (name, needed)) = (family.GetRewards(pack)[0], pack.GetResource(), Usefulness.GetNeed(pack) ?? ("", 0));
        var count = Math.Clamp((int)MathF.Ceiling(needed / thing.resNumber), 1, family.CountPayable(pack));
        (thing.resNumber, price.number) = (thing.resNumber * count, price.number * count);
        var gain = needed > 0 && thing.resNumber >= needed ? missing : pack == family.Prize ? dear : 0;
        // these words stay when it is bought
        var words = needed == 0 ? Usefulness.GetWords(pack, thing) : thing.resNumber < needed ? Usefulness.Tell(name, needed, thing.resNumber) : Texts.Get("shop", "enough", name);
        return new(thing.GetResource().ResourceKey, $"{family.GetName(pack)}{(thing.resNumber > 1 ? $" ×{U.FormatAmount(thing.resNumber)}" : "")}", words, Texts.Get("shop", "buy"), () => family.Buy(pack, count), price, gain);
    }
}
