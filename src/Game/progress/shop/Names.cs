namespace Lanternhold;

public static partial class EventName
{
    public static partial class Shop
    {
        /// <summary>A pack or a gift was taken, or other wares are there.</summary>
        public static readonly Event PackPurchased = new("PackPurchased");
        /// <summary>The time of a pack that lasted for a while is over, and its benefits are gone.</summary>
        public static readonly Event<LastingPacks> PackEnded = new("PackEnded");
    }
}

public static partial class ModalKey
{
    public const string OfferStaminaPack = "screen_stamina_pack", Shop = "screen_shop", BuildingSet = "screen_building_set_selection", BuyMultiple = "screen_buy_multiple", BuyMultipleLimit = "screen_buy_multiple_limit",
        StarterPack = "screen_starter_pack", NewStarterPack = "screen_new_starter_pack", FirstPurchased = "screen_first_purchased", ChainedPack = "screen_chained_pack";
}
