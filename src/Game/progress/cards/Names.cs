namespace Lanternhold;

public static partial class EventName
{
    public static partial class Shop { public static readonly Event GachaCard = new("GachaCard"); }

    /// <summary>What the player does with his cards. Those about a single one carry its id.</summary>
    public static class CardInventory
    {
        public static readonly Event<int> UpgradeCardSuccess = new("UpgradeCardSuccess"), EquipCard = new("EquipCard"), UnEquipCard = new("UnEquipCard");
        public static readonly Event UpgradeAllCardSuccess = new("UpgradeAllCardSuccess"), AddSlotCard = new("AddSlotCard");
    }

    public static class CardSet
    {
        /// <summary>The player has taken up another hand, the one of that number.</summary>
        public static readonly Event<int> EquipSet = new("CardSet.EquipSet");
    }
}

public static partial class ModalKey { public const string Card = "screen_card", CardInfo = "screen_card_info", CardUpgrade = "screen_card_upgrade_equip", CardSetPack = "screen_card_set_pack"; }
