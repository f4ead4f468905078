namespace Lanternhold;

public static partial class EventName
{
    public static class ItemInventory
    {
        public static readonly Event<int> EquipItemWeapon = new("EquipItem"), UpgradeItemSuccess = new("UpgradeItemSuccess");
        public static readonly Event MergeAllSuccess = new("MergeAllSuccess");
    }
}

public static partial class ModalKey
{
    public const string ItemInventory = "screen_item_inventory", ItemFusion = "screen_item_fusion", ItemInfo = "screen_item_info";
}

/// <summary>An item that a window shall tell of.</summary>
public sealed record ItemInfoProperty(Resource item);
