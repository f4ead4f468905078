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
    /// <summary>Cards that were turned.</summary>
    [Key("7")] public HashSet<int> openedPack = [];

    /// <summary>What lies under the cards, by its numbers in the table; nothing before somebody looks.</summary>
    [Key("8")] public List<int> board = [];

    public override void Reset()
    {
        openedPack.Clear();
        board.Clear();
        base.Reset();
    }
}

/// <summary>Five cards, face down. The player sees what is under them before he pays, and gets five others for a handshake.</summary>
public sealed class SupriseDeals() : RolledPackFamily("suprise_deal", OfferType.GameSupriseDeals, "", "lanternhold.suprise_deal", () => null, Player.Get<PlayerSupriseDeals>)
{
    const int cards = 5;

    static PlayerSupriseDeals Board => Player.Get<PlayerSupriseDeals>();
    static SupriseDealsSaleConfigData Sale => Assets.Load<SupriseDealsSaleConfig>()!.dataGroups;

    /// <summary>What lies under the cards stays there until the next board, whatever becomes of use meanwhile.</summary>
    static IEnumerable<SupriseDealRewardRateConfigData> GetBoard()
    {
        var rates = Assets.Load<SupriseDealRewardRateConfig>()!.dataGroups;
        if (Board.board.Count != cards || Board.board.Exists(id => !Array.Exists(rates, rate => rate.id == id)))
            Player.Change<PlayerSupriseDeals>().board = [.. Draw([.. rates.Where(rate => rate.rewards.All(reward => Usefulness.IsOfUse(reward.reward)))])];
        return Board.board.Select(id => Array.Find(rates, rate => rate.id == id)!);
    }

    static IEnumerable<int> Draw(SupriseDealRewardRateConfigData[] rates)
    {
        var chance = new Rng((ulong)(Player.Get<PlayerTime>().firstTimeOnline + Board.group));
        for (var i = 0; i < cards; i++) yield return rates[U.GetIndexInRate([.. rates.Select(rate => rate.rate)], chance)].id;
    }

    static PackTemplateConfig[] Cards => PackFamilies.Load<PackConfig>("SupriseDealsCollection")?.GetTemplateConfig() ?? [];

    /// <summary>The handshakes of a day that bring new cards, in their order.</summary>
    static PackTemplateConfig[] Renewals => Array.FindAll(Cards, static pack => pack.purchaseList is [{ purchaseType: PurchaseType.IAP }, ..]);

    static int Renewed => Board.rerollDictionary.GetValueOrDefault(PurchaseType.IAP);

    public override IReadOnlyList<PackTemplateConfig> Packs =>
        [.. Cards.Zip(GetBoard(), Sale.slotSales).Select(card => Fill(card.First, card.Second, card.Third))];

    static PackTemplateConfig Fill(PackTemplateConfig card, SupriseDealRewardRateConfigData under, SlotSale sale) => new()
    {
        id = card.id, purchaseList = card.purchaseList, idCurrency = card.idCurrency, sale = card.sale,
        rewards = under.rewards, currencyNumber = MathF.Round(under.price * sale.salePercent),
    };

    public override bool IsFaceDown(PackTemplateConfig pack) => !Board.openedPack.Contains(pack.id);

    public override void Turn(PackTemplateConfig pack)
    {
        if (!IsFaceDown(pack)) return;
        Player.Change<PlayerSupriseDeals>().openedPack.Add(pack.id);
        EventManager.Emit(EventName.Shop.PackPurchased);
    }

    /// <summary>Others come for a handshake, when all were looked at; not more often than there are handshakes for it.</summary>
    public override PackData? GetRoll() => Packs.Any(IsFaceDown) || !WaysToPay.Has(PurchaseType.IAP) || Renewed >= Renewals.Length ? null : new() { purchaseType = PurchaseType.IAP };

    public override int CountRollsLeft(PackData way) => Renewals.Length - Renewed;

    protected override string RollProduct => Renewals[Renewed].packAndroid;

    public override bool IsInOrder => true;

    public override ShelfDeal? Together
    {
        get
        {
            if (Packs.Any(IsFaceDown)) return new(Texts.Get("shop", "turn_all"), null, () => { foreach (var card in Packs) Turn(card); });
            var left = Packs.Where(card => GetWay(card) != null).ToList();
            if (left.Count < 2) return null;
            var price = new Resource(left[0].idCurrency, MathF.Round(left.Sum(card => card.currencyNumber) * Sale.buyAllSalePercent));
            return new(Texts.Get("shop", "buy_all"), price, () => HandOver(left, PurchaseType.Currency, price, 1, "purchase_all_with_gem_suprise_pack"));
        }
    }
}
