namespace Lanternhold;

/// <summary>A part of the shop: its packs, and what the player bought of them today.</summary>
public sealed record Shelf(string Source, Func<PackTemplateConfig[]> Offer, Func<PlayerPackBase> Bought)
{
    public PackTemplateConfig[] Packs => Offer();

    /// <summary>How the pack can be had now; nothing when it is sold out for today.</summary>
    public PackData? GetWay(PackTemplateConfig pack) =>
        Array.Find(pack.purchaseList, way => Bought().GetPurchasePackCount(pack.id, way.purchaseType) < way.purchaseCount);

    public int CountFree() => Packs.Count(pack => GetWay(pack)?.purchaseType == PurchaseType.Free);

    /// <summary>Pays and hands over. False when it is sold out or too dear; the player is told what is missing.</summary>
    public bool Purchase(PackTemplateConfig pack)
    {
        if (GetWay(pack) is not { } way) return false;
        var (price, sourceId) = (pack.GetResource(), $"{Source}_{pack.id}");
        if (way.purchaseType == PurchaseType.Currency)
        {
            if (!MoneyService.IsEnoughMoney(price, showPopup: true)) return false;
            MoneyService.SubOne(price, Source, sourceId);
        }
        Bought().PurchasePack(pack.id, way.purchaseType);
        PublisherService.NotifyListener(SubjectType.PurchaseInShop);
        RewardsService.RecieveManyRewards(pack.rewards.Grown(), way.purchaseType, Source, sourceId);
        return true;
    }
}

public static class ShopService
{
    const string rerollSource = "ReRollDailyDealBtn";

    public static readonly Shelf dailyDeals = new("daily_deal", () => Assets.Load<DailyDealsCollection>()!.Of(playerDailyDeal.group), () => playerDailyDeal);
    public static readonly Shelf gold = new("gold_pack", () => Assets.Load<ShelfCollection>("Collection/shop/shop_gold_config")!.dataGroups, () => Player.Get<PlayerGoldPack>());
    public static readonly Shelf stamina = new("stamina_pack", () => Assets.Load<ShelfCollection>("Collection/shop/shop_stamina_config")!.dataGroups, () => Player.Get<PlayerStaminaPack>());

    static PlayerDailyDeal playerDailyDeal => Player.Get<PlayerDailyDeal>();
    static RollDailyDealsCollection rolls => Assets.Load<RollDailyDealsCollection>()!;

    /// <summary>Things that cost nothing today.</summary>
    public static int CountFree() => dailyDeals.CountFree() + gold.CountFree() + stamina.CountFree();

    // ---- other deals

    /// <summary>How other deals can be had now, and what that costs; nothing when that is all for today.</summary>
    public static PackData? GetReroll() => Array.Find(rolls.packDatas, way => playerDailyDeal.GetRollCount(way.purchaseType) < Limit(way));

    public static Resource GetRerollPrice() => rolls.costRequire.GetResource();

    static float Limit(PackData way) => way.purchaseCount + (way.purchaseType == PurchaseType.Free ? MoneyService.GetMoney(MoneyType.XDailyDealReset).number : 0);

    public static bool Reroll()
    {
        if (GetReroll() is not { } way) return false;
        if (way.purchaseType == PurchaseType.Currency)
        {
            if (!MoneyService.IsEnoughMoney(GetRerollPrice(), showPopup: true)) return false;
            MoneyService.SubOne(GetRerollPrice(), rerollSource, rerollSource);
        }
        playerDailyDeal.AddRerollPack(way.purchaseType);
        playerDailyDeal.RollToNextPoolGroup();
        return true;
    }
}
