namespace Lanternhold;

/// <summary>What other wares cost: the ways are offered one after the other.</summary>
[Content("Collection/shop/shop_daily_deal_reroll")]
[Content("Collection/shop/shop_exchange_card_reroll")]
public sealed class RollCollection { public RollConfig dataGroups = new(); }

public sealed class RollConfig
{
    public int id;
    public CostRequire costRequire = new();
    public PackData[] packDatas = [];
}

/// <summary>A family whose wares change every day, and whenever the player wants to see others.</summary>
public abstract class PlayerRolledPack() : PlayerPackBase(Renews.Daily)
{
    /// <summary>Groups of wares that have been there.</summary>
    [Key("5"), Range(0, 1e6)] public int group;

    /// <summary>How often he wanted others today.</summary>
    [Key("6")] public Purchases rerollDictionary = [];

    public override void OnNewDay()
    {
        rerollDictionary.Clear();
        Reset();
    }

    public void Roll(PurchaseType way)
    {
        rerollDictionary.Add(way);
        Reset();
    }

    /// <summary>Other wares, none of them bought yet.</summary>
    public override void Reset()
    {
        group++;
        base.Reset();
    }
}

/// <inheritdoc cref="PlayerRolledPack"/>
public abstract class RolledPackFamily(string source, OfferType offer, string rolls, string rollSource, Func<ShopOfferBase?> catalogue, Func<PlayerRolledPack> bought)
    : PackFamily(source, offer, catalogue, bought)
{
    RollConfig Rolls => Assets.Load<RollCollection>(rolls)!.dataGroups;

    protected virtual int FreeRolls => 0;

    /// <summary>Nobody saves for what is gone tomorrow.</summary>
    public override PackTemplateConfig? Prize => null;

    /// <summary>What the next roll is called where a store sells it.</summary>
    protected virtual string RollProduct => rollSource;

    /// <summary>How others can be had now; nothing when that is all for today.</summary>
    public virtual PackData? GetRoll() => Array.Find(Rolls.packDatas, way => CountRollsLeft(way) > 0 && WaysToPay.Has(way.purchaseType));

    public virtual int CountRollsLeft(PackData way) =>
        Math.Max(0, way.purchaseCount + (way.purchaseType == PurchaseType.Free ? FreeRolls : 0) - bought().rerollDictionary.GetValueOrDefault(way.purchaseType));

    public Resource GetRollPrice() => Rolls.costRequire.GetResource();

    public void Roll()
    {
        if (GetRoll() is not { } way) return;
        if (way.purchaseType == PurchaseType.Ads) AdsService.ShowRewardedVideo(rollSource, () => Roll(way));
        else if (way.purchaseType == PurchaseType.IAP) ShopPurchase.Buy(RollProduct, () => Roll(way));
        else if (way.purchaseType != PurchaseType.Currency || MoneyService.IsEnoughMoney(GetRollPrice(), showPopup: true)) Roll(way);
    }

    bool Roll(PackData way)
    {
        if (CountRollsLeft(way) == 0) return false;
        if (way.purchaseType == PurchaseType.Currency) MoneyService.SubOne(GetRollPrice(), rollSource, rollSource);
        bought().Roll(way.purchaseType);
        EventManager.Emit(EventName.Shop.PackPurchased);
        return true;
    }
}
