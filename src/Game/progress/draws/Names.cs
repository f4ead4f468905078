namespace Lanternhold;

public static partial class EventName { public static partial class Shop { public static readonly Event GachaItem = new("GachaItem"), GachaPet = new("GachaPet"); } }
public static partial class ModalKey { public const string Gacha = "screen_gacha", Draws = "screen_draws", RateInfo = "screen_rate_info"; }
