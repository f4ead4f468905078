namespace Lanternhold;

/// <summary>What a card is made of.</summary>
[Content("Collection/shop/shop_idle_card_pack")]
public sealed class IdleCardShopCollection { public IdleCardShopConfig[] dataGroups = []; }
public sealed class IdleCardShopConfig { public IdleCardPackConfig config = new(); }

public sealed class IdleCardPackConfig
{
    public int id;
    public RewardWithBonus[] rewards = [];
    public PackData[] purchaseList = [];
    /// <summary>What it is called where a store sells it, and in the texts of the shop.</summary>
    public string packAndroid = "", packIos = "", localize = "";
}

[Kept(DataPlayerType.PlayerIdleCardPack)]
public sealed class PlayerIdleCardPack : PlayerRecord
{
    /// <summary>How often he had each card, by the way he had it.</summary>
    [Key("0")] public Dictionary<int, Purchases> buyDict = [];

    /// <summary>When the card runs out; 0 for who never had one, -1 when it has run out and nothing of it is left.</summary>
    public long bonusIdleCardEndTime;

    public override void OnNewDay() => IdleCard.BeginDay();
}

/// <summary>
/// The Landlord's Card: for a month rent is higher and waits longer, and each day brings a ticket. Its boosts are currencies,
/// handed over with the first card and taken back when its time is over; a second card only makes that longer.
/// </summary>
public static class IdleCard
{
    const string source = "idle_earn";

    static PlayerIdleCardPack Saved => Player.Get<PlayerIdleCardPack>();

    public static IdleCardConfigData Config => Assets.Load<IdleCardCollection>()?.dataGroups ?? new();
    static IdleCardPackConfig? Pack => Assets.Load<IdleCardShopCollection>()?.dataGroups.FirstOrDefault()?.config;

    /// <summary>How much of a currency a card holds.</summary>
    public static float GetNumber(MoneyType money) => Contents.Where(reward => reward.resId == (int)money).Sum(reward => reward.resNumber);

    static Reward[] Contents => Array.ConvertAll(Pack?.rewards ?? [], row => row.reward.GetCopy());
    static bool IsTicket(Reward reward) => reward.resId == (int)MoneyType.SkipTicket;

    /// <summary>Seconds for which the player's card is still good.</summary>
    public static long TimeLeft => TimeService.IsKnown ? Math.Max(0, Saved.bonusIdleCardEndTime - TimeService.GetCurrentTime()) : 0;

    /// <summary>Nobody knows how long a card is good while nobody knows the time.</summary>
    public static bool IsOffered => TimeService.IsKnown && Pack != null && WaysToPay.Has(PurchaseType.IAP);

    public static void Purchase()
    {
        if (IsOffered) ShopPurchase.Buy(Pack!.packAndroid, HandOver);
    }

    static void HandOver()
    {
        EndIfOver();
        var rewards = TimeLeft > 0 ? Array.FindAll(Contents, IsTicket) : Contents;
        var saved = Player.Change<PlayerIdleCardPack>();
        saved.bonusIdleCardEndTime = TimeService.GetCurrentTime() + TimeLeft + (long)Config.duration;
        if (!saved.buyDict.TryGetValue(Pack!.id, out var bought)) saved.buyDict[Pack.id] = bought = [];
        bought.Add(PurchaseType.IAP);
        RewardsService.RecieveManyRewards(rewards, PurchaseType.IAP, source, $"{source}_{Pack.id}");
        PublisherService.NotifyListener(SubjectType.PurchaseInShop, conditions: (float)OfferType.IdleCardPack);
        EventManager.Emit(EventName.Menu.PurchaseIdleCard);
    }

    /// <summary>Takes back the boosts of a card that has run out.</summary>
    public static void EndIfOver()
    {
        if (!TimeService.IsKnown || TimeLeft > 0 || Saved.bonusIdleCardEndTime <= 0) return;
        Player.Change<PlayerIdleCardPack>().bonusIdleCardEndTime = -1;
        foreach (var boost in Contents.Where(reward => !IsTicket(reward))) MoneyService.SubOne((MoneyType)boost.resId, boost.resNumber);
    }

    /// <summary>A new day: the card brings its ticket, or is over.</summary>
    internal static void BeginDay()
    {
        EndIfOver();
        if (TimeLeft > 0) MoneyService.AddDailyReward(Contents.Where(IsTicket));
    }
}
