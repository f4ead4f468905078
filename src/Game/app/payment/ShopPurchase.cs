namespace Lanternhold;

/// <summary>
/// What would be a purchase is a handshake: Pim asks the first time, the player shakes hands, and has it. No money is asked for anywhere.
/// For everything that depends on purchases, such as gifts for the first one, it is one.
/// What costs nothing would be worth nothing if it could be had without end: Pim's mitten takes a few handshakes a day, each for something else, so that one chooses.
/// </summary>
public static class ShopPurchase
{
    /// <summary>So many handshakes a day.</summary>
    public const int Daily = 3;

    /// <summary>Asks the player. When he agrees, <paramref name="onSuccess"/> hands the product over in the same step that counts the purchase.</summary>
    /// <param name="name">What it is called.</param>
    public static void Buy(string productId, Action onSuccess, string? name = null) => Buy(productId, () =>
    {
        onSuccess();
        return true;
    }, name);

    /// <summary>The same for what may be gone by the time that he agrees: then <paramref name="onSuccess"/> says no, and nothing is counted.</summary>
    public static void Buy(string productId, Func<bool> onSuccess, string? name = null)
    {
        if (!WaysToPay.Has(PurchaseType.IAP)) return;
        if (!CanShake(productId))
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("shop", HasToday(productId) ? "handshake_today" : "handshake_enough"), "mitten");
            return;
        }
        // whoever has shaken his hand once knows what it costs
        if (Player.Get<PlayerShop>().purchaseIap > 0) Shake();
        else UILoader.ShowModal(ModalKey.Handshake, new ConfirmProperty(name ?? Texts.Get("shop", "handshake_title"), Texts.Get("shop", "handshake_text", Daily), Shake)).Forget($"Asking for {productId}");

        void Shake()
        {
            if (!onSuccess())
            {
                UILoader.ShowNotificationWithIcon(Texts.Get("shop", "handshake_late"), "hourglass");
                return;
            }
            var shop = Player.Change<PlayerShop>();
            shop.purchaseIap++;
            if (shop.today != Today) (shop.today, shop.products, shop.handshakes) = (Today, [], 0);
            shop.handshakes++;
            if (!string.IsNullOrWhiteSpace(productId)) shop.products.Add(productId);
            EventManager.Emit(EventName.Shop.PurchasedIapSuccess);
        }
    }

    /// <summary>Handshakes that are left today.</summary>
    public static int Left => Player.Get<PlayerShop>() is var shop && shop.today == Today ? Math.Max(0, Daily - shop.handshakes) : Daily;

    /// <summary>Seconds until hands can be shaken on the same things again.</summary>
    public static long Tomorrow => Today - TimeService.GetCurrentTime();

    static long Today => TimeUtils.NextMidNightTimeStamp(TimeService.GetCurrentTime());

    /// <summary>Hands can be shaken on it now.</summary>
    public static bool CanShake(string productId) => Left > 0 && !HasToday(productId);

    /// <summary>Hands were shaken on it today: not before tomorrow.</summary>
    static bool HasToday(string productId) => Player.Get<PlayerShop>() is var shop && shop.today == Today && shop.products.Contains(productId);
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
    [Key("10")] public int handshakes;
}
