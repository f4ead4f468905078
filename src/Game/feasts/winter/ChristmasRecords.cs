namespace Lanternhold;

[Kept(DataPlayerType.PlayerChristmasRoll)]
public sealed class PlayerChristmasRoll() : FeastRecord(GameEvent.EventType.Christmas)
{
    /// <summary>How often each plate was won in this feast.</summary>
    public Dictionary<int, int> rewardDict = [];

    /// <summary>Turns since the last winter thing.</summary>
    [Range(0, 1e6)] public int numberGacha;
}

[Kept(DataPlayerType.PlayerChristmasDailyChecking)]
public sealed class PlayerChristmasDailyCheckin() : FeastRecord(GameEvent.EventType.Christmas)
{
    /// <summary>The next door. It waits until somebody opens it.</summary>
    [Key("0"), Range(0, 100)] public int rewardIndex;

    /// <summary>It was opened today.</summary>
    [Key("1")] public bool isClaim;

    public override void OnNewDay()
    {
        if (isClaim) (rewardIndex, isClaim) = (rewardIndex + 1, false);
    }
}

public static partial class PackFamilies
{
    const GameEvent.EventType christmas = GameEvent.EventType.Christmas;

    public static readonly PackFamily
        ChristmasEquipment = Stall<PlayerChristmasExchangeEquipment>(christmas, "ChristmasShopExchangeEquipmentCollection", "christmas_exchange", OfferType.ChristmasExchange),
        ChristmasMaterial = Stall<PlayerChristmasExchangeMaterial>(christmas, "ChristmasShopExchangeMaterialCollection", "christmas_exchange", OfferType.ChristmasExchange),
        ChristmasPacks = Feast<PlayerChristmasPack, PackConfig>(christmas, "ChristmasPackCollection", "christmas_pack", OfferType.ChristmasPack);
}

[Kept(DataPlayerType.PlayerChristmasExchangeEquipment)] public sealed class PlayerChristmasExchangeEquipment() : PlayerFeastPack(GameEvent.EventType.Christmas);
[Kept(DataPlayerType.PlayerChristmasExchangeMaterial)] public sealed class PlayerChristmasExchangeMaterial() : PlayerFeastPack(GameEvent.EventType.Christmas);
[Kept(DataPlayerType.PlayerChristmasPack)] public sealed class PlayerChristmasPack() : PlayerFeastPack(GameEvent.EventType.Christmas);
