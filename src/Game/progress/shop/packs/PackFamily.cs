namespace Lanternhold;

/// <summary>
/// A family of packs: what it offers, what the player took of it, and whom it tells. All of them are rows of <see cref="PackFamilies"/>;
/// one with rules of its own derives from this.
/// </summary>
public class PackFamily(string source, OfferType offer, Func<ShopOfferBase?> catalogue, Func<PlayerPackBase> bought)
{
    PurchaseType[] toldWays = [];
    Event told;

    /// <summary>Where its rewards are said to come from.</summary>
    public string Source => source;
    public OfferType Offer => offer;
    public PlayerPackBase Bought => bought();

    /// <summary>What is there now, sold out or not.</summary>
    public virtual IReadOnlyList<PackTemplateConfig> Packs => catalogue()?.GetTemplateConfig() ?? [];

    /// <summary>Emits an event after a pack was had in one of these ways.</summary>
    public PackFamily Tells(Event happening, params PurchaseType[] ways)
    {
        (told, toldWays) = (happening, ways);
        return this;
    }

    /// <summary>It is there for this player now.</summary>
    public virtual bool IsOffered => true;

    // ---- packs

    /// <summary>How a pack can be had now; nothing when it is sold out.</summary>
    public PackData? GetWay(PackTemplateConfig pack) => Array.Find(pack.purchaseList, way => CountLeft(pack, way) > 0 && WaysToPay.Open.Contains(way.purchaseType));

    public int CountLeft(PackTemplateConfig pack, PackData way) => Math.Max(0, Math.Max(1, way.purchaseCount) - Bought.GetPurchasePackCount(pack.id, way.purchaseType));

    /// <summary>What this player gets with it.</summary>
    public virtual Reward[] GetRewards(PackTemplateConfig pack) => pack.Rewards;

    /// <summary>The player wants a pack: it is his at once, or after he has paid, shaken hands or watched a film.</summary>
    public void Purchase(PackTemplateConfig pack)
    {
        if (GetWay(pack) is not { } way) return;
        switch (way.purchaseType)
        {
            case PurchaseType.Ads: AdsService.ShowRewardedVideo(SourceId(pack), () => HandOver(pack, way)); break;
            case PurchaseType.IAP: ShopPurchase.Buy(pack.packAndroid, () => HandOver(pack, way)); break;
            case PurchaseType.Currency when !MoneyService.IsEnoughMoney(pack.GetResource(), showPopup: true): break;
            default: HandOver(pack, way); break;
        }
    }

    string SourceId(PackTemplateConfig pack) => $"{source}_{pack.id}";

    /// <summary>Price, goods and the count of them change in one step, so that nobody ever has only a part of it.</summary>
    void HandOver(PackTemplateConfig pack, PackData way)
    {
        // he may have asked for it twice
        if (CountLeft(pack, way) == 0) return;
        var rewards = GetRewards(pack);
        Bought.PurchasePack(pack.id, way.purchaseType);
        if (way.purchaseType == PurchaseType.Currency) MoneyService.SubOne(pack.GetResource(), source, SourceId(pack));
        OnPurchased(pack);
        RewardsService.RecieveManyRewards(rewards, way.purchaseType, source, SourceId(pack), this);
        if (toldWays.Contains(way.purchaseType)) EventManager.Emit(told);
        EventManager.Emit(EventName.Shop.PackPurchased);
        PublisherService.NotifyListener(SubjectType.PurchaseInShop, conditions: (float)offer);
    }

    /// <summary>A pack is paid for: whatever it changes beside its rewards changes now.</summary>
    protected virtual void OnPurchased(PackTemplateConfig pack) { }

    // ---- gifts for handshakes

    public IReadOnlyList<TotalPurchasedDWMConfig> Milestones => catalogue()?.GetTotalPurchaseDWMConfig() ?? [];

    public int CountHandshakes() => Bought.GetPurchaseCount(PurchaseType.IAP);

    public bool IsReached(TotalPurchasedDWMConfig milestone) => CountHandshakes() >= milestone.mileStone;

    /// <summary>Hands a gift over, or says why not.</summary>
    public void Claim(TotalPurchasedDWMConfig milestone)
    {
        if (!IsReached(milestone)) UILoader.ShowNotification(Texts.Get("shop", "is_not_reached_progress"));
        else if (Bought.GetClaimedReward(milestone.mileStone)) UILoader.ShowNotification(Texts.Get("shop", "is_claimed_reward"));
        else
        {
            Bought.SetClaimedReward(milestone.mileStone);
            RewardsService.RecieveManyRewards(milestone.GetRewards(), PurchaseType.Free, source, $"{source}_{milestone.mileStone}", this);
            EventManager.Emit(EventName.Shop.PackPurchased);
        }
    }

    /// <summary>What can be taken at once, for nothing or a film: the badge on every door to it.</summary>
    public int CountNews() => !IsOffered ? 0 : Packs.Count(pack => GetWay(pack)?.purchaseType is PurchaseType.Free or PurchaseType.Ads)
        + Milestones.Count(milestone => IsReached(milestone) && !Bought.GetClaimedReward(milestone.mileStone));
}
