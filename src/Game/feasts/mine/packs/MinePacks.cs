namespace Lanternhold;

public static partial class PackFamilies
{
    const GameEvent.EventType halloween = GameEvent.EventType.Halloween;

    public static readonly PackFamily
        HalloweenExchange = Stall<PlayerHalloweenExchangeEquipment>(halloween, "HalloweenShopExchangeEquipmentCollection", "halloween_exchange", OfferType.HalloweenExchange),
        HalloweenPickaxes = new ToolShed().During(halloween);
}

[Kept(DataPlayerType.PlayerHalloweenExchangeEquipment)] public sealed class PlayerHalloweenExchangeEquipment() : PlayerFeastPack(GameEvent.EventType.Halloween);
[Kept(DataPlayerType.PlayerHalloweenPickaxePack)] public sealed class PlayerHalloweenPickaxePack() : PlayerFeastPack(GameEvent.EventType.Halloween);
