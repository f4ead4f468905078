namespace Lanternhold;

public static partial class EventName { public static partial class Shop { public const string CheckAutoShowOffer = "CheckAutoShowOffer"; } }

public static partial class ModalKey
{
    public const string OfferStaminaPack = "screen_stamina_pack", Shop = "screen_shop";
}
