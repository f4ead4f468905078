namespace Lanternhold;

public static partial class EventName
{
    public static class ItemInventory
    {
        public const string EquipItemWeapon = "EquipItem", UpgradeItemSuccess = "UpgradeItemSuccess", MergeAllSuccess = "MergeAllSuccess";
    }
}

public static partial class ModalKey
{
    public const string ItemInventory = "screen_item_inventory", ItemFusion = "screen_item_fusion", ItemInfo = "screen_item_info";
}
