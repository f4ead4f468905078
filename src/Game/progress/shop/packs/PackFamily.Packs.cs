namespace Lanternhold;

// One of its packs: how it can be had now, what is in it, and how it becomes the player's.
public partial class PackFamily
{
    /// <summary>How a pack can be had now; nothing when it is sold out.</summary>
    public virtual PackData? GetWay(PackTemplateConfig pack) =>
        IsOwned(pack) ? null : Array.Find(pack.purchaseList, way => CountLeft(pack, way) > 0 && WaysToPay.Has(way.purchaseType));

    /// <summary>Why he can't have a pack yet, in words; nothing when he can.</summary>
    public virtual string? GetLock(PackTemplateConfig pack) => reason?.Invoke(pack);

    /// <summary>What he can do about it, as a button says it; nothing when he has to wait.</summary>
    public virtual string? Remedy => null;

    /// <summary>He wanted it all the same.</summary>
    protected virtual void ShowLock(string reason) => UILoader.ShowNotificationWithIcon(reason, "lock");

    /// <summary>What one has only once is of no use to somebody who got it elsewhere.</summary>
    protected virtual bool IsOwned(PackTemplateConfig pack) =>
        pack.rewards is [{ reward: { resType: ResourceType.MoneyType } only }] && MoneyService.MoneyNotShowValueList.Contains((MoneyType)only.resId) && MoneyService.GetMoney((MoneyType)only.resId).number > 0;

    public int CountLeft(PackTemplateConfig pack, PackData way) => Math.Max(0, Math.Max(1, way.purchaseCount) - Bought.GetPurchasePackCount(pack.id, way.purchaseType));

    /// <summary>What this player gets with it.</summary>
    public virtual Reward[] GetRewards(PackTemplateConfig pack)
    {
        var rewards = pack.Rewards;
        if (rewards.Length > 0) rewards[0].resNumber += GetFirstBonus(pack);
        return rewards;
    }

    /// <summary>What is in it has grown as far as it can with this player: he would only get something else for it.</summary>
    public virtual bool IsFull(PackTemplateConfig pack) => false;

    /// <summary>How its contents are shown.</summary>
    public virtual Reward[] GetShown(PackTemplateConfig pack) => GetRewards(pack);

    /// <summary>So much more comes with the first one.</summary>
    public float GetFirstBonus(PackTemplateConfig pack) => Bought.buyDict.GetValueOrDefault(pack.id) is { Count: > 0 } ? 0 : pack.bonusForFirst;

    public virtual string GetName(PackTemplateConfig pack) =>
        pack.localize != "" ? Texts.Get("shop", pack.localize) : GetRewards(pack) is [var first, ..] ? first.GetResource().GetNameLocalize() : "";

    /// <summary>The drawing of one that has a name of its own.</summary>
    public virtual string GetPicture(PackTemplateConfig pack) => $"Graphics/IconPack/{pack.localize}";

    /// <summary>The player wants a pack: it is his at once, or after he has paid, shaken hands or watched a film.</summary>
    public virtual void Purchase(PackTemplateConfig pack)
    {
        if (GetWay(pack) is not { } way) return;
        if (GetLock(pack) is { } reason)
        {
            ShowLock(reason);
            return;
        }
        switch (way.purchaseType)
        {
            case PurchaseType.Ads: AdsService.ShowRewardedVideo(SourceId(pack), () => HandOver(pack, way)); break;
            case PurchaseType.IAP: ShopPurchase.Buy(pack.packAndroid, () => HandOver(pack, way), GetName(pack)); break;
            case PurchaseType.Currency when !MoneyService.IsEnoughMoney(pack.GetResource(), showPopup: true): break;
            case PurchaseType.Currency when AsksHowMany(pack):
                UILoader.ShowModal(tellsLeft ? ModalKey.BuyMultipleLimit : ModalKey.BuyMultiple,
                    new ScreenBuyMultipleProperty(GetRewards(pack)[0], pack.GetResource(), CountLeft(pack, way), count => HandOver(pack, way, count)) { Limit = way.purchaseCount }).Forget($"How many of {SourceId(pack)}");
                break;
            default: HandOver(pack, way); break;
        }
    }

    /// <summary>Who can pay for one alone is not asked.</summary>
    internal bool AsksHowMany(PackTemplateConfig pack) => isInNumbers && CountPayable(pack) > 1;

    /// <summary>So many of it for money, without asking how many.</summary>
    internal void Buy(PackTemplateConfig pack, int count) { if (GetWay(pack) is { purchaseType: PurchaseType.Currency } way) HandOver(pack, way, count); }

    /// <summary>How many of it are left that he can pay.</summary>
    internal int CountPayable(PackTemplateConfig pack) =>
        GetWay(pack) is { purchaseType: PurchaseType.Currency } way ? Math.Min(CountLeft(pack, way), (int)(MoneyService.GetMoney(pack.idCurrency).number / pack.GetResource().number)) : 0;

    string SourceId(PackTemplateConfig pack) => $"{source}_{pack.id}";

    bool HandOver(PackTemplateConfig pack, PackData way, int count = 1)
    {
        var price = pack.GetResource();
        price.number *= count;
        return HandOver([pack], way.purchaseType, price, count, SourceId(pack));
    }

    /// <summary>Price, goods and the count of them change in one step, so that nobody ever has only a part of it. False when he can't have them any more.</summary>
    protected bool HandOver(IReadOnlyList<PackTemplateConfig> packs, PurchaseType type, Resource price, int count, string sourceId)
    {
        // he may have asked for it twice, and things may have changed while he shook hands
        if (IsGone || !packs.All(pack => GetWay(pack) is { } way && way.purchaseType == type && CountLeft(pack, way) >= count && GetLock(pack) == null)) return false;
        if (type == PurchaseType.Currency && !MoneyService.Pay(price, source, sourceId)) return false;
        var rewards = RewardsService.FixDuplicateRewardsListMail(packs.SelectMany(GetRewards));
        foreach (var reward in rewards) reward.resNumber *= count;
        foreach (var pack in packs)
        {
            for (var i = 0; i < count; i++) Bought.PurchasePack(pack.id, type);
            OnPurchased(pack);
        }
        RewardsService.RecieveManyRewards(rewards, type, source, sourceId, this);
        if (Taken is { } taken && toldWays.Contains(type)) EventManager.Emit(taken);
        EventManager.Emit(EventName.Shop.PackPurchased);
        for (var i = 0; i < packs.Count * count; i++)
        {
            PublisherService.NotifyListener(SubjectType.PurchaseInShop, conditions: (float)offer);
            if (deed is { } other) PublisherService.NotifyListener(other);
        }
        return true;
    }

    /// <summary>It lies there like a card, and nobody has looked under it yet.</summary>
    public virtual bool IsFaceDown(PackTemplateConfig pack) => false;
    public virtual void Turn(PackTemplateConfig pack) { }

    /// <summary>A pack is paid for: whatever it changes beside its rewards changes now.</summary>
    protected virtual void OnPurchased(PackTemplateConfig pack) { }

    /// <summary>He can have something of it before it leaves, and not only look at it: worth a window that opens by itself.</summary>
    internal bool IsInTime => IsOffered && Packs.Any(pack => GetWay(pack) is { } way && GetLock(pack) == null
        && (way.purchaseType != PurchaseType.IAP || ShopPurchase.CanShake(pack.packAndroid) || GetEndTime() is var end && (end == 0 || end > TimeService.GetCurrentTime() + ShopPurchase.Tomorrow)));

    /// <summary>It is there, he may have it, and he can pay it.</summary>
    internal bool CanHave(PackTemplateConfig pack) => GetWay(pack) is { } way && GetLock(pack) == null && (way.purchaseType != PurchaseType.Currency || MoneyService.IsEnoughMoney(pack.GetResource()));

    /// <summary>How much more a pack is worth than it costs, in Glowstones: a handshake costs none.</summary>
    internal float GetGain(PackTemplateConfig pack) => GetWay(pack)?.purchaseType switch
    {
        PurchaseType.IAP when IsWanted(pack) && ShopPurchase.CanShake(pack.packAndroid) => Worth.Of(GetRewards(pack)),
        PurchaseType.Currency when pack.idCurrency == MoneyType.Gem => Worth.Of(GetRewards(pack)) - pack.GetResource().number,
        _ => 0,
    };

    /// <summary>What still runs for long invites nobody.</summary>
    internal virtual bool IsWanted(PackTemplateConfig pack) => true;
}
