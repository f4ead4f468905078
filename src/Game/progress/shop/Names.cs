namespace Lanternhold;

public static partial class EventName
{
    public static partial class Shop
    {
        public static readonly Event CheckAutoShowOffer = new("CheckAutoShowOffer");
        /// <summary>A pack or a gift was taken, or other wares are there.</summary>
        public static readonly Event PackPurchased = new("PackPurchased");
    }
}

public static partial class ModalKey
{
    public const string OfferStaminaPack = "screen_stamina_pack", Shop = "screen_shop";
}
