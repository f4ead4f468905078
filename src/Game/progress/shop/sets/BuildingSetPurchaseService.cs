namespace Lanternhold;

/// <summary>The offer of one building set.</summary>
public sealed class BuildingSetPurchaseConfig : PackConfig { public int setId; }

/// <summary>Sells building sets. One that was bought is worn at once.</summary>
public static class BuildingSetPurchaseService
{
    const string source = "building_set_purchase";

    public static BuildingSetPurchaseConfig? GetBuildingSetPurchaseConfig(int setId) =>
        Array.Find(PackFamilies.Load<BuildingSetPurchaseConfig>("BuildingSetPurchaseCollection")?.dataGroups ?? [], offer => offer.setId == setId);

    /// <summary>How a set can be had; nothing for one that is the player's already, or that nobody sells.</summary>
    public static PackData? GetWay(int setId) => BuildingSetService.IsUnlockSet(setId) ? null
        : Array.Find(GetBuildingSetPurchaseConfig(setId)?.config.purchaseList ?? [], way => WaysToPay.Has(way.purchaseType));

    public static void Purchase(int setId)
    {
        if (GetWay(setId) is not { } way) return;
        var pack = GetBuildingSetPurchaseConfig(setId)!.config;
        var sourceId = $"{source}_{pack.id}";
        switch (way.purchaseType)
        {
            case PurchaseType.Ads: AdsService.ShowRewardedVideo(sourceId, HandOver); break;
            case PurchaseType.IAP: ShopPurchase.Buy(pack.packAndroid, HandOver); break;
            case PurchaseType.Currency when !MoneyService.IsEnoughMoney(pack.GetResource(), showPopup: true): break;
            default: HandOver(); break;
        }

        void HandOver()
        {
            // he may have asked for it twice
            if (BuildingSetService.IsUnlockSet(setId)) return;
            if (way.purchaseType == PurchaseType.Currency) MoneyService.SubOne(pack.GetResource(), source, sourceId);
            RewardsService.RecieveReward(new(ResourceType.BuildingSet, setId, 1, (int)Rarity.Legendary), way.purchaseType, source, sourceId);
            PublisherService.NotifyListener(SubjectType.PurchaseInShop, conditions: (float)OfferType.BuildingSetPurchase);
        }
    }
}
