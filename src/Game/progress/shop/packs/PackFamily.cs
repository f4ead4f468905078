namespace Lanternhold;

/// <summary>
/// A family of packs: what it offers, what the player took of it, and whom it tells. All of them are rows of <see cref="PackFamilies"/>;
/// one with rules of its own derives from this.
/// </summary>
public partial class PackFamily(string source, OfferType offer, Func<ShopOfferBase?> catalogue, Func<PlayerPackBase> bought) : IShowsItsGoods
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

    /// <summary>It may be one of the best deals of the day.</summary>
    public virtual bool IsDeal => Page != null;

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

    /// <summary>Something that can be done with all of them at once.</summary>
    public virtual ShelfDeal? Together => null;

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
