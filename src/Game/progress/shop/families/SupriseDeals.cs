namespace Lanternhold;

/// <summary>What may lie under a card, and its price before the card's own sale.</summary>
[Content("Collection/shop/shop_suprise_reward_rate_config")]
public sealed class SupriseDealRewardRateConfig { public SupriseDealRewardRateConfigData[] dataGroups = []; }

public sealed class SupriseDealRewardRateConfigData
{
    public int id;
    public float rate, price;
    public RewardWithBonus[] rewards = [];
}

/// <summary>What is left of a price for each card, and of the sum for who takes all of them.</summary>
[Content("Collection/shop/suprise_sale_config")]
public sealed class SupriseDealsSaleConfig { public SupriseDealsSaleConfigData dataGroups = new(); }

public sealed class SupriseDealsSaleConfigData
{
    public float buyAllSalePercent = 1;
    public SlotSale[] slotSales = [];
}

public sealed class SlotSale
{
    public int slot;
    public float salePercent = 1;
}

[Kept(DataPlayerType.PlayerSupriseDeals)]
public sealed class PlayerSupriseDeals : PlayerRolledPack
{
    /// <summary>What lies under each card, by its number.</summary>
    public List<int> currentRandomPacks = [];
    /// <summary>Cards that were turned.</summary>
    public List<int> openedPack = [];

    public override void OnNew() => currentRandomPacks = SupriseDeals.Draw();

    public override void OnLoad()
    {
        // what may lie there changes between versions
        if (currentRandomPacks.Count == SupriseDeals.cards && currentRandomPacks.All(id => SupriseDeals.Of(id) != null)) return;
        openedPack.Clear();
        currentRandomPacks = SupriseDeals.Draw();
    }

    public override void Reset()
    {
        openedPack.Clear();
        currentRandomPacks = SupriseDeals.Draw();
        base.Reset();
    }
}

/// <summary>Five cards, face down. The player sees what is under them before he pays, and gets five others for a handshake.</summary>
public sealed class SupriseDeals() : RolledPackFamily("suprise_deal", OfferType.GameSupriseDeals, "", "lanternhold.suprise_deal", () => null, Player.Get<PlayerSupriseDeals>)
{
    internal const int cards = 5;

    static PlayerSupriseDeals Board => Player.Get<PlayerSupriseDeals>();
    static SupriseDealsSaleConfigData Sale => Assets.Load<SupriseDealsSaleConfig>()!.dataGroups;
    static IEnumerable<SupriseDealRewardRateConfigData> Rates => Assets.Load<SupriseDealRewardRateConfig>()!.dataGroups;

    internal static SupriseDealRewardRateConfigData? Of(int id) => Rates.FirstOrDefault(rate => rate.id == id);

    internal static List<int> Draw()
    {
        var rates = Rates.Where(rate => rate.rewards.All(reward => Usefulness.IsOfUse(reward.reward))).ToList();
        return [.. Enumerable.Range(0, cards).Select(_ => rates[U.GetIndexInRate([.. rates.Select(rate => rate.rate)])].id)];
    }

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        [.. (PackFamilies.Load<PackConfig>("SupriseDealsCollection")?.GetTemplateConfig() ?? []).Take(cards).Zip(Board.currentRandomPacks.Select(Of), Sale.slotSales).Select(card => Fill(card.First, card.Second, card.Third))];

    static PackTemplateConfig Fill(PackTemplateConfig card, SupriseDealRewardRateConfigData? under, SlotSale sale) => new()
    {
        id = card.id, purchaseList = card.purchaseList, idCurrency = card.idCurrency, sale = card.sale,
        rewards = under?.rewards ?? card.rewards, currencyNumber = MathF.Round((under?.price ?? card.currencyNumber) * sale.salePercent),
    };

    public override bool IsFaceDown(PackTemplateConfig pack) => !Board.openedPack.Contains(pack.id);

    public override void Turn(PackTemplateConfig pack)
    {
        if (!IsFaceDown(pack)) return;
        Player.Change<PlayerSupriseDeals>().openedPack.Add(pack.id);
        EventManager.Emit(EventName.Shop.PackPurchased);
    }

    /// <summary>Others come for a handshake, when all were looked at.</summary>
    public override PackData? GetRoll() => Packs.Any(IsFaceDown) || !WaysToPay.Open.Contains(PurchaseType.IAP) ? null : new() { purchaseType = PurchaseType.IAP };

    public override int CountRollsLeft(PackData way) => 1;

    public override ShelfDeal? Together
    {
        get
        {
            if (Packs.Any(IsFaceDown)) return new(Texts.Get("shop", "turn_all"), null, () => { foreach (var card in Packs) Turn(card); });
            var left = Packs.Where(card => GetWay(card) != null).ToList();
            if (left.Count < 2) return null;
            var price = new Resource(left[0].idCurrency, MathF.Round(left.Sum(card => card.currencyNumber) * Sale.buyAllSalePercent));
            return new(Texts.Get("shop", "take_all"), price, () => HandOver(left, PurchaseType.Currency, price, 1, "purchase_all_with_gem_suprise_pack"));
        }
    }
}
