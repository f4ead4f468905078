namespace Lanternhold;

public static partial class EventName
{
    public static partial class Shop
    {
        /// <summary>Hands were shaken.</summary>
        public static readonly Event PurchasedIapSuccess = new("PurchasedIapSuccess");
    }
}

public static partial class ModalKey { public const string Handshake = "screen_handshake", Advert = "screen_advert"; }
