namespace Lanternhold;

/// <summary>
/// What would be a purchase is a handshake: Pim asks the first time, the player shakes hands, and has it. No money is asked for anywhere.
/// For everything that depends on purchases, such as gifts for the first one, it is one.
/// What costs nothing can't be had without end: each product once a day.
/// </summary>
public static class ShopPurchase
{
    /// <summary>Asks the player. When he agrees, <paramref name="onSuccess"/> hands the product over in the same step that counts the purchase.</summary>
    public static void Buy(string productId, Action onSuccess) => Buy(productId, () =>
    {
        onSuccess();
        return true;
    });

    /// <summary>The same for what may be gone by the time that he agrees: then <paramref name="onSuccess"/> says no, and nothing is counted.</summary>
    public static void Buy(string productId, Func<bool> onSuccess) => Buy([productId], onSuccess);

    /// <summary>One question for several products. Each counts as if he had shaken hands on it alone.</summary>
    public static void Buy(IReadOnlyList<string> products, Func<bool> onSuccess)
    {
        if (!WaysToPay.Has(PurchaseType.IAP)) return;
        if (products.Any(HasToday))
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("shop", "handshake_today"), "mitten");
            return;
        }
        Agree(() => Shake(products, onSuccess));
    }

    /// <summary>Whoever has shaken his hand once knows what it costs, and is not asked again.</summary>
    internal static void Agree(Action shake)
    {
        if (Player.Get<PlayerShop>().purchaseIap > 0) shake();
        else UILoader.ShowModal(ModalKey.Handshake, new ConfirmProperty(Texts.Get("shop", "handshake_title"), Texts.Get("shop", "handshake_text"), shake)).Forget("Asking for a handshake");
    }

    /// <summary>He has agreed.</summary>
    internal static void Shake(IReadOnlyList<string> products, Func<bool> onSuccess)
    {
        if (!onSuccess())
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("shop", "handshake_late"), "hourglass");
            return;
        }
        var shop = Player.Change<PlayerShop>();
        shop.purchaseIap += products.Count;
        if (shop.today != Today) (shop.today, shop.products) = (Today, []);
        shop.products.UnionWith(products.Where(static product => !string.IsNullOrWhiteSpace(product)));
        EventManager.Emit(EventName.Shop.PurchasedIapSuccess);
    }

    /// <summary>Seconds until hands can be shaken on the same things again.</summary>
    public static long Tomorrow => Today - TimeService.GetCurrentTime();

    static long Today => TimeUtils.NextMidNightTimeStamp(TimeService.GetCurrentTime());

    /// <summary>Hands were shaken on it today: not before tomorrow.</summary>
    public static bool HasToday(string productId) => Player.Get<PlayerShop>() is var shop && shop.today == Today && shop.products.Contains(productId);
}

[Kept(DataPlayerType.PlayerShop)]
public sealed class PlayerShop : PlayerRecord
{
    /// <summary>Handshakes, of all times.</summary>
    [Key("6")] public int purchaseIap;

    /// <summary>Windows with an offer that have opened by themselves.</summary>
    [Key("7")] public HashSet<string> shownOffers = [];

    /// <summary>The end of the day of the last handshake, and what it and the others of that day were for.</summary>
    [Key("8")] public long today;
    [Key("9")] public HashSet<string> products = [];
}
