namespace Lanternhold;

public static partial class EventName
{
    public static class ItemSet
    {
        /// <summary>The hero wears another set, the one of that number.</summary>
        public static readonly Event<int> EquipSet = new("ItemSet.EquipSet");
    }
}

public static partial class ModalKey
{
    public const string ScreenItemSetPack = "screen_item_set_pack";
}
