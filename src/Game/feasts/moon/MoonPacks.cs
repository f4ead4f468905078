namespace Lanternhold;

public static partial class PackFamilies
{
    const GameEvent.EventType moon = GameEvent.EventType.MidAutumn;

    public static readonly PackFamily
        MoonExchange = Stall<PlayerMidAutumnExchangeEquipment>(moon, "MidAutumnShopExchangeEquipmentCollection", "mid_autumn_exchange", OfferType.MidAutumnExchange),
        MoonPremium = new FishingRods("mid_autumn_exchange_premium", OfferType.MidAutumnExchangePremium,
            static () => Load<PackGroupConfig>("MidAutumnShopExchangePremiumEquipmentCollection"), Player.Get<PlayerMidAutumnExchangePremiumEquipment>).During(moon).InNumbers(),
        MoonHampers = Feast<PlayerMidAutumnExchangePack, PackConfig>(moon, "MidAutumnExchangePackCollection", "midAutumn_exchange_pack", OfferType.MidAutumnExchangePack).LockedBy(WhilePlayed(moon, MoneyType.MidAutumnFishingLure)),
        FishingLures = Feast<PlayerFishingLurePack, PackConfig>(moon, "FishingLurePackCollection", "fishing_lure_pack", OfferType.FishingLurePack).LockedBy(WhilePlayed(moon, MoneyType.MidAutumnFishingLure)),
        SingleLures = Stall<PlayerMidAutumnBuyFishingLure>(moon, "MidAutumnShopBuyFishingLureCollection", "mid_autumn_buy_fishing_lure", OfferType.MidAutumnBuyFishingLure)
            .InNumbers(tellsLeft: true).LockedBy(WhilePlayed(moon, MoneyType.MidAutumnFishingLure)),
        FishingRods = new FishingRods("mid_autumn_fishing_rod_pack", OfferType.MidAutumnFishingRodPack, static () => Load<PackConfig>("MidAutumnFishingRodPackCollection"), Player.Get<PlayerMidAutumnFishingRodPack>).During(moon),
        LimitedLures = new LimitedLures().During(moon).LockedBy(WhilePlayed(moon, MoneyType.MidAutumnFishingLure));
}

[Kept(DataPlayerType.PlayerMidAutumnExchangeEquipment)] public sealed class PlayerMidAutumnExchangeEquipment() : PlayerFeastPack(GameEvent.EventType.MidAutumn);
[Kept(DataPlayerType.PlayerMidAutumnExchangePremiumEquipment)] public sealed class PlayerMidAutumnExchangePremiumEquipment() : PlayerFeastPack(GameEvent.EventType.MidAutumn);
[Kept(DataPlayerType.PlayerMidAutumnExchangePack)] public sealed class PlayerMidAutumnExchangePack() : PlayerFeastPack(GameEvent.EventType.MidAutumn);
[Kept(DataPlayerType.PlayerFishingLurePack)] public sealed class PlayerFishingLurePack() : PlayerFeastPack(GameEvent.EventType.MidAutumn);
[Kept(DataPlayerType.PlayerMidAutumnBuyFishingLure)] public sealed class PlayerMidAutumnBuyFishingLure() : PlayerFeastPack(GameEvent.EventType.MidAutumn);
[Kept(DataPlayerType.PlayerMidAutumnFishingRodPack)] public sealed class PlayerMidAutumnFishingRodPack() : PlayerFeastPack(GameEvent.EventType.MidAutumn);

[Kept(DataPlayerType.PlayerFishingLureLimitedPack)]
public sealed class PlayerFishingLureLimitedPack() : PlayerFeastPack(GameEvent.EventType.MidAutumn)
{
    /// <summary>Until when the captain keeps one ready.</summary>
    public long endTime;
}

/// <summary>What the captain left: one jar after the other, each for some hours after his film. For a good friend he leaves the last one for good.</summary>
public sealed class LimitedLures() : PackFamily("fishing_lure_limited_pack", OfferType.FishingLureLimitedPack, () => null, Player.Get<PlayerFishingLureLimitedPack>)
{
    /// <summary>Who has seen more of his films is a good friend.</summary>
    const int strangers = 2;

    static IReadOnlyList<PackTemplateConfig> All => PackFamilies.Load<PackConfig>("FishingLureLimitedPackCollection")?.GetTemplateConfig() ?? [];

    /// <summary>The first one is what he gives for his film.</summary>
    public static Reward GetBoatReward() => All[0].Rewards[0];

    /// <summary>The last one is left, and stays.</summary>
    bool Stays => Packs[0] == All[^1] && Player.Get<PlayerGoFishing>().dailyIAABoatCount > strangers;

    public override long GetEndTime() => Stays ? 0 : Player.Get<PlayerFishingLureLimitedPack>().endTime;

    /// <summary>The next one that he has not had; the last one stays.</summary>
    public override IReadOnlyList<PackTemplateConfig> Packs => [All.Skip(1).FirstOrDefault(pack => base.GetWay(pack) != null) ?? All[^1]];

    public override PackData? GetWay(PackTemplateConfig pack) => Stays || GetEndTime() > TimeService.GetCurrentTime() ? base.GetWay(pack) : null;

    public override bool IsOffered => base.IsOffered && GetWay(Packs[0]) != null && GetLock(Packs[0]) == null;

    protected override void OnPurchased(PackTemplateConfig pack) => Player.Change<PlayerFishingLureLimitedPack>().endTime = 0;
}

/// <summary>Who buys a better rod holds it at once, wherever it is sold.</summary>
public sealed class FishingRods(string source, OfferType offer, Func<ShopOfferBase?> catalogue, Func<PlayerPackBase> bought) : PackFamily(source, offer, catalogue, bought)
{
    protected override void OnPurchased(PackTemplateConfig pack) => MidAutumnGoFishingService.TryEquipNewRod(pack.Rewards);
}
