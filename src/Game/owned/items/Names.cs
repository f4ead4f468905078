namespace Lanternhold;

public static partial class EventName
{
    public static class ItemInventory
    {
        /// <summary>Something was put on or taken off. Where one thing takes the place of another, the old one is told of first.</summary>
        public static readonly Event<EquipOrUnEquipDelivery> EquipItemWeapon = new("EquipItem"), UnEquipItemWeapon = new("UnEquipItem");

        /// <summary>The place where this item is worn has a new level.</summary>
        public static readonly Event<int> UpgradeItemSuccess = new("UpgradeItemSuccess");
        public static readonly Event MergeAllSuccess = new("MergeAllSuccess");
    }
}

public static partial class ModalKey
{
    public const string ItemInventory = "screen_item_inventory", ItemFusion = "screen_item_fusion", ItemInfo = "screen_item_info", ItemUpgrade = "screen_item_upgrade";
}

/// <summary>The place where an item is or was worn, which is its kind, and its number in the bag.</summary>
public readonly record struct EquipOrUnEquipDelivery(ItemType index, int inventoryId);

/// <summary>An item that a window shall tell of. One of another player's is as strong as its own level says.</summary>
public sealed record ItemInfoProperty(Resource item, bool isOther = false);

/// <summary>An item of the player's that a window shall tell all about.</summary>
public sealed record ItemUpgradeProperties(ItemResource item);
