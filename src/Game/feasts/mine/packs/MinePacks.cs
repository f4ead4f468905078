namespace Lanternhold;

public static partial class PackFamilies
{
    const GameEvent.EventType halloween = GameEvent.EventType.Halloween;

    public static readonly PackFamily
        HalloweenExchange = Stall<PlayerHalloweenExchangeEquipment>(halloween, "HalloweenShopExchangeEquipmentCollection", "halloween_exchange", OfferType.HalloweenExchange),
        HalloweenPickaxes = new ToolShed().During(halloween).LockedBy(WhileMined).On("shelf_tools"),
        HalloweenMornings = new MorningGifts().During(halloween).LockedBy(WhileMined),
        HalloweenCarts = Feast<PlayerHalloweenLuckyMinerPack, PackConfig>(halloween, "HalloweenLuckyMinerPackCollection", "halloween_lucky_miner_pack", OfferType.HalloweenLuckyMinerPack).LockedBy(WhileMined).On("shelf_carts"),
        HalloweenFinds = new MineFinds().During(halloween).LockedBy(WhileMined).On("shelf_finds");

    // ---- the diggers' shop

    public static readonly PackFamily
        HalloweenToday = new DiggersShelf().During(halloween).LockedBy(WhileMined).On("today"),
        HalloweenBreakfast = Feast<PlayerHalloweenShopDailyIap, PackGroupConfig>(halloween, "HalloweenShopDailyIapCollection", "halloween_shop_daily_iap", OfferType.HalloweenShopDailyIap).LockedBy(WhileMined).On("shelf_daily"),
        HalloweenWishes = new Wishes().During(halloween).On("shelf_wish"),
        HalloweenGear = Feast<PlayerHalloweenShopEquipment, PackGroupConfig>(halloween, "HalloweenShopEquipmentCollection", "halloween_shop_equipment", OfferType.HalloweenShopEquipment).On("shelf_hero");

    static Func<PackTemplateConfig, string?> WhileMined => WhilePlayed(halloween, MoneyType.HalloweenPickaxe, MoneyType.HalloweenBoosterRadar, MoneyType.HalloweenBoosterDynamite, MoneyType.HalloweenMinerTicket);
}

[Kept(DataPlayerType.PlayerHalloweenExchangeEquipment)] public sealed class PlayerHalloweenExchangeEquipment() : PlayerFeastPack(GameEvent.EventType.Halloween);
[Kept(DataPlayerType.PlayerHalloweenPickaxePack)] public sealed class PlayerHalloweenPickaxePack() : PlayerFeastPack(GameEvent.EventType.Halloween);
[Kept(DataPlayerType.PlayerHalloweenCheckinDaily)] public sealed class PlayerHalloweenCheckinDaily() : PlayerFeastPack(GameEvent.EventType.Halloween);
[Kept(DataPlayerType.PlayerHalloweenLuckyMinerPack)] public sealed class PlayerHalloweenLuckyMinerPack() : PlayerFeastPack(GameEvent.EventType.Halloween);
[Kept(DataPlayerType.PlayerHalloweenShopDailyIap)] public sealed class PlayerHalloweenShopDailyIap() : PlayerFeastPack(GameEvent.EventType.Halloween, Renews.Daily);
[Kept(DataPlayerType.PlayerHalloweenShopEquipment)] public sealed class PlayerHalloweenShopEquipment() : PlayerFeastPack(GameEvent.EventType.Halloween);

[Kept(DataPlayerType.PlayerHalloweenShopDaily)]
public sealed class PlayerHalloweenShopDaily() : PlayerFeastPack(GameEvent.EventType.Halloween, Renews.Daily)
{
    /// <summary>Whose turn it is. It comes with the player's own day, as what renews does: by the feast's, some places would have two a day.</summary>
    [Key("5"), Range(0, 1e9)] public int group;

    public override void OnNewDay()
    {
        base.OnNewDay();
        group++;
    }
}

/// <summary>Other things each day, in turn.</summary>
sealed class DiggersShelf() : PackFamily("halloween_shop_daily", OfferType.HalloweenShopDaily, () => null, Player.Get<PlayerHalloweenShopDaily>)
{
    public override IReadOnlyList<PackTemplateConfig> Packs =>
        PackFamilies.Load<PackGroupConfig>("HalloweenShopDailyCollection")?.dataGroups is { Length: > 0 } rows ? rows[Player.Get<PlayerHalloweenShopDaily>().group % rows.Length].pack : [];
}
