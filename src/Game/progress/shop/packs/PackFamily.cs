namespace Lanternhold;

/// <summary>
/// A family of packs: what it offers, what the player took of it, and whom it tells. All of them are rows of <see cref="PackFamilies"/>;
/// one with rules of its own derives from this.
/// </summary>
public class PackFamily(string source, OfferType offer, Func<ShopOfferBase?> catalogue, Func<PlayerPackBase> bought) : IShowsItsGoods
{
    PurchaseType[] toldWays = [];
    FeatureType? feature;
    GameEvent.EventType? feast;
    OfferType? condition;
    Func<bool>? isThere;
    Func<PackTemplateConfig, string?>? reason;
    Func<long>? renewal;
    MoneyType useless = MoneyType.None;
    SubjectType? deed;
    bool isInNumbers, tellsLeft, isSavedFor;

    /// <summary>Where its rewards are said to come from.</summary>
    public string Source => source;
    public OfferType Offer => offer;
    public PlayerPackBase Bought => bought();

    /// <summary>What is there now, sold out or not.</summary>
    public virtual IReadOnlyList<PackTemplateConfig> Packs => catalogue()?.GetTemplateConfig() ?? [];

    /// <summary>Told after a pack was had in one of the ways that the row names.</summary>
    public Event? Taken { get; private set; }

    public PackFamily Tells(string name, params PurchaseType[] ways)
    {
        (Taken, toldWays) = (new(name), ways);
        return this;
    }

    /// <summary>It belongs to a feature: it is there from the moment that this exists and is open.</summary>
    public PackFamily For(FeatureType feature)
    {
        this.feature = feature;
        return this;
    }

    /// <summary>The shelf on which it stands, by its texts "NAME" and "NAME_heading", and the page of the shop; without one it is seen in windows of its own alone.</summary>
    public PackFamily On(string shelf, ShopPage? page = null)
    {
        (Shelf, Page) = (shelf, page);
        return this;
    }

    public string Shelf { get; private set; } = "title";
    internal ShopPage? Page { get; private set; }

    /// <summary>The feature that it belongs to; nothing for what is everybody's.</summary>
    internal FeatureType? Feature => feature;

    /// <summary>The feast that it belongs to; nothing for what is there all year.</summary>
    public GameEvent.EventType? Feast => feast;

    /// <summary>It is there only now and then, or for some players: during a feast, for leaders of a guild.</summary>
    public PackFamily While(Func<bool> isThere)
    {
        this.isThere = isThere;
        return this;
    }

    /// <summary>Says in words why the player can't have a pack yet, and nothing when he can.</summary>
    public PackFamily LockedBy(Func<PackTemplateConfig, string?> reason)
    {
        this.reason = reason;
        return this;
    }

    /// <summary>All of it can be had again at times of its own: in so many seconds.</summary>
    public PackFamily AnewIn(Func<long> renewal)
    {
        this.renewal = renewal;
        return this;
    }

    /// <summary>It is there while a feast is, and as long as its stalls trade.</summary>
    public PackFamily During(GameEvent.EventType feast)
    {
        this.feast = feast;
        return this;
    }

    /// <summary>It is there when the condition of an offer is met.</summary>
    public PackFamily When(OfferType condition)
    {
        this.condition = condition;
        return this;
    }

    /// <summary>It is there until the player has something that makes it useless.</summary>
    public PackFamily Unless(MoneyType has)
    {
        useless = has;
        return this;
    }

    /// <summary>He needs it once, and never sees it again.</summary>
    internal bool LeavesWhenTaken => useless != MoneyType.None;

    /// <summary>The player may take several of a pack at once. Where nothing else tells how many are left, the window that asks for a number does.</summary>
    public PackFamily InNumbers(bool tellsLeft = false)
    {
        (isInNumbers, this.tellsLeft) = (true, tellsLeft);
        return this;
    }

    /// <summary>Its wares are dear: one saves for them, also in money that is seen everywhere.</summary>
    public PackFamily IsSavedFor()
    {
        isSavedFor = true;
        return this;
    }

    /// <summary>Errands of this kind count each pack, too.</summary>
    public PackFamily Counts(SubjectType deed)
    {
        this.deed = deed;
        return this;
    }

    /// <summary>It is there for this player now.</summary>
    public virtual bool IsOffered => (feature is not { } needed || Features.IsOpen(needed)) && isThere?.Invoke() != false && (feast is not { } run || EventService.IsActiveEvent(run))
        && (condition is not { } offer || ConditionService.IsUnlocked(offer)) && (useless == MoneyType.None || MoneyService.GetMoney(useless).number <= 0);

    /// <summary>The packs that are of use to somebody and can be had in some way, sold out or not.</summary>
    public IReadOnlyList<PackTemplateConfig> Wares => [.. Packs.Where(pack => IsOfUse(pack) && Array.Exists(pack.purchaseList, way => WaysToPay.Has(way.purchaseType)))];

    /// <summary>What the shop shows of it; a window of its own shows everything.</summary>
    public virtual IReadOnlyList<PackTemplateConfig> OnShelf => Wares;

    /// <summary>Its places mean something; others show first what the player needs, and last what is sold.</summary>
    public virtual bool IsInOrder => false;

    /// <summary>Nothing of it can be had just now.</summary>
    public bool IsEmpty => Wares.All(pack => GetWay(pack) == null);

    /// <summary>For which of his things he lacks something that he can have here now, and how much. What lies face down tells nothing.</summary>
    public IEnumerable<(string Name, float Missing)> Needs => OnShelf.Where(pack => CanHave(pack) && !IsFaceDown(pack)).Select(Usefulness.GetNeed).OfType<(string, float)>();

    /// <summary>He can have nothing of it yet, and nothing there helps against that: it is locked, or asks for money of which he has none.</summary>
    public bool IsClosed => Remedy == null && Wares.All(pack => GetLock(pack) != null || GetWay(pack)?.purchaseType == PurchaseType.Currency && GetOwnMoney(pack) is { } money && MoneyService.GetMoney(money).number <= 0);

    /// <summary>The currency that its wares ask for, where that is none of those that are seen everywhere.</summary>
    public MoneyType? OwnMoney => Wares.Select(GetOwnMoney).Distinct().ToArray() is [var only] ? only : null;

    /// <summary>What one saves for: something that is more than counted, if he can have such a thing, and of these the dearest.</summary>
    public virtual PackTemplateConfig? Prize => OwnMoney == null && !isSavedFor ? null : OnShelf.Where(pack => pack.localize == "" && GetWay(pack)?.purchaseType == PurchaseType.Currency)
        .MaxBy(pack => (GetLock(pack) == null, pack.rewards[0].reward.resType != ResourceType.MoneyType, pack.currencyNumber));

    static MoneyType? GetOwnMoney(PackTemplateConfig pack) =>
        Array.Exists(pack.purchaseList, static way => way.purchaseType == PurchaseType.Currency) && pack.idCurrency is not (MoneyType.Gold or MoneyType.Gem) ? pack.idCurrency : null;

    protected virtual bool IsOfUse(PackTemplateConfig pack) => Usefulness.IsOfUse(pack);

    /// <summary>He has all of it, and no day brings more.</summary>
    public bool IsSoldOut => renewal == null && Bought.GetRenews() == Renews.Never && Wares.All(pack => GetWay(pack) == null);

    /// <summary>When it leaves again; 0 for what stays.</summary>
    public virtual long GetEndTime() => feast is { } run ? EventService.GetCloseTime(run) : 0;

    /// <summary>Its time is over.</summary>
    internal bool IsGone => feast is { } run && !EventService.IsActiveEvent(run) || GetEndTime() is > 0 and var end && end <= TimeService.GetCurrentTime();

    /// <summary>Seconds until all of it can be had again; 0 where each pack has a time of its own, and for never.</summary>
    public long GetTimeToRenew() => renewal?.Invoke() ?? (Bought is PlayerMixedPack ? 0 : Bought.GetRenews().TimeLeft());

    /// <summary>Seconds until a pack can be had again, where the packs of the family differ in that; 0 elsewhere.</summary>
    public long GetTimeToNext(PackTemplateConfig pack) => Bought is PlayerMixedPack ? pack.packResetType.TimeLeft() : 0;

    // ---- packs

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
            case PurchaseType.IAP: ShopPurchase.Buy(pack.packAndroid, () => HandOver(pack, way)); break;
            case PurchaseType.Currency when !MoneyService.IsEnoughMoney(pack.GetResource(), showPopup: true): break;
            // who can pay for one alone is not asked how many
            case PurchaseType.Currency when isInNumbers && CountLeft(pack, way) > 1 && MoneyService.GetMoney((MoneyType)pack.GetResource().id).number >= 2 * pack.GetResource().number:
                UILoader.ShowModal(tellsLeft ? ModalKey.BuyMultipleLimit : ModalKey.BuyMultiple,
                    new ScreenBuyMultipleProperty(GetRewards(pack)[0], pack.GetResource(), CountLeft(pack, way), count => HandOver(pack, way, count)) { Limit = way.purchaseCount }).Forget($"How many of {SourceId(pack)}");
                break;
            default: HandOver(pack, way); break;
        }
    }

    /// <summary>One of it for money, without asking how many.</summary>
    internal void BuyOne(PackTemplateConfig pack) { if (GetWay(pack) is { purchaseType: PurchaseType.Currency } way) HandOver(pack, way); }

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
        var rewards = packs.SelectMany(GetRewards).ToList();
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

    /// <summary>Something that can be done with all of them at once.</summary>
    public virtual ShelfDeal? Together => null;

    /// <summary>A pack is paid for: whatever it changes beside its rewards changes now.</summary>
    protected virtual void OnPurchased(PackTemplateConfig pack) { }

    // ---- gifts for handshakes

    public IReadOnlyList<TotalPurchasedDWMConfig> Milestones =>
        [.. catalogue()?.GetTotalPurchaseDWMConfig().Where(milestone => WaysToPay.Has(PurchaseType.IAP) || IsReached(milestone)) ?? []];

    public int CountHandshakes() => Bought.GetPurchaseCount(PurchaseType.IAP);

    public bool IsReached(TotalPurchasedDWMConfig milestone) => CountHandshakes() >= milestone.mileStone;

    /// <summary>Hands a gift over, or says why not.</summary>
    public void Claim(TotalPurchasedDWMConfig milestone)
    {
        if (!IsReached(milestone)) UILoader.ShowNotification("shop", "is_not_reached_progress");
        else if (Bought.GetClaimedReward(milestone.mileStone)) UILoader.ShowNotification("shop", "is_claimed_reward");
        else
        {
            Bought.SetClaimedReward(milestone.mileStone);
            RewardsService.RecieveManyRewards(milestone.GetRewards(), PurchaseType.Free, source, $"{source}_{milestone.mileStone}", this);
            EventManager.Emit(EventName.Shop.PackPurchased);
        }
    }

    /// <summary>It is there, he may have it, and he can pay it.</summary>
    internal bool CanHave(PackTemplateConfig pack) => GetWay(pack) is { } way && GetLock(pack) == null && (way.purchaseType != PurchaseType.Currency || MoneyService.IsEnoughMoney(pack.GetResource()));

    /// <summary>What he has money enough for.</summary>
    public int CountPayable() => !IsOffered ? 0 : Wares.Count(pack => GetWay(pack)?.purchaseType == PurchaseType.Currency && CanHave(pack));

    /// <summary>What can be taken at once, for nothing: the badge on every door to it.</summary>
    public virtual int CountNews() => Free.Count();

    /// <summary>The same, each with the press that takes it.</summary>
    public virtual IEnumerable<Action> Free => !IsOffered ? [] : Wares.Where(IsNews).Select(pack => new Action(() => Purchase(pack)))
        .Concat(Milestones.Where(milestone => IsReached(milestone) && !Bought.GetClaimedReward(milestone.mileStone)).Select(milestone => new Action(() => Claim(milestone))));

    /// <summary>A pack can be taken at once, for nothing.</summary>
    public bool IsNews(PackTemplateConfig pack) => AdsService.IsFree(GetWay(pack)?.purchaseType) && GetLock(pack) == null;

    /// <summary>It has a badge of its own. In the shop all that is free is taken with one press.</summary>
    public virtual bool Calls(PackTemplateConfig pack) => Page == null && IsNews(pack);
}

/// <summary>A button for a whole shelf.</summary>
public sealed record ShelfDeal(string Text, Resource? Price, Action Do);
