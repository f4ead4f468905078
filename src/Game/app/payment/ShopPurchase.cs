namespace Lanternhold;

/// <summary>
/// What would be a purchase is a handshake: Pim asks, the player shakes hands, and has it. No money is asked for anywhere.
/// For everything that depends on purchases, such as gifts for the first one, it is one.
/// </summary>
public static class ShopPurchase
{
    /// <summary>Asks the player. When he agrees, <paramref name="onSuccess"/> hands the product over in the same step that counts the purchase.</summary>
    public static void Buy(string productId, Action onSuccess)
    {
        if (!WaysToPay.Open.Contains(PurchaseType.IAP)) return;
        UILoader.ShowModal(ModalKey.Handshake, new ConfirmProperty(Texts.Get("shop", "handshake_title"), Texts.Get("shop", "handshake_text"), Shake)).Forget($"Asking for {productId}");

        void Shake()
        {
            onSuccess();
            Player.Change<PlayerShop>().purchaseIap++;
            EventManager.Emit(EventName.Shop.PurchasedIapSuccess);
        }
    }
}

[Kept(DataPlayerType.PlayerShop)]
public sealed class PlayerShop : PlayerRecord
{
    /// <summary>Handshakes, of all times.</summary>
    [Key("6")] public int purchaseIap;

    /// <summary>Windows with an offer that have opened by themselves.</summary>
    [Key("7")] public HashSet<string> shownOffers = [];
}
