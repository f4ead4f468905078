namespace Lanternhold;

public static partial class EventName { public static partial class Shop { public static readonly Event GachaCard = new("GachaCard"); } }
public static partial class ModalKey { public const string CardInventory = "screen_card_inventory"; }
