namespace Lanternhold;

/// <summary>
/// All families of packs: the collection that names their packs, the record of what was bought, which also says when they renew,
/// their source and their offer. A new family is a row here, a line below, and its place in a shop.
/// </summary>
public static class PackFamilies
{
    public static readonly PackFamily
        Daily = Of<PlayerDailyPack>("DailyPackCollection", "daily_pack", OfferType.DailyPack),
        Weekly = Of<PlayerWeeklyPack>("WeeklyPackCollection", "weekly_pack", OfferType.WeeklyPack),
        Monthly = Of<PlayerMonthlyPack>("MonthlyPackCollection", "monthly_pack", OfferType.MonthlyPack),
        Gem = Of<PlayerGemPack>("GemPackCollection", "gem_pack", OfferType.GemPack),
        Gold = Of<PlayerGoldPack>("GoldPackCollection", "gold_pack", OfferType.GoldPack),
        Stamina = Of<PlayerStaminaPack>("StaminaPackCollection", "stamina_pack", OfferType.StaminaPack);

    public static readonly DailyDeals DailyDeals = new();

    static PackFamily Of<TBought>(string collection, string source, OfferType offer) where TBought : PlayerPackBase => Of<TBought, PackConfig>(collection, source, offer);

    static PackFamily Of<TBought, TRow>(string collection, string source, OfferType offer) where TBought : PlayerPackBase where TRow : ShopOfferBaseData =>
        new(source, offer, () => Load<TRow>(collection), Player.Get<TBought>);

    /// <summary>What a family offers. One that is missing offers nothing.</summary>
    internal static ShopOfferBase<TRow>? Load<TRow>(string collection) where TRow : ShopOfferBaseData
    {
        if (Assets.Load<ShopAllDataCollection>()?.shopDict.GetValueOrDefault(collection) is { } path) return Assets.Load<ShopOfferBase<TRow>>(path);
        Log.Error($"{collection} stands nowhere");
        return null;
    }
}

[Kept(DataPlayerType.PlayerDailyPack)] public sealed class PlayerDailyPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerWeeklyPack)] public sealed class PlayerWeeklyPack() : PlayerPackBase(Renews.Weekly);
[Kept(DataPlayerType.PlayerMonthlyPack)] public sealed class PlayerMonthlyPack() : PlayerPackBase(Renews.Monthly);
[Kept(DataPlayerType.PlayerGemPack)] public sealed class PlayerGemPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerGoldPack)] public sealed class PlayerGoldPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerStaminaPack)] public sealed class PlayerStaminaPack() : PlayerPackBase(Renews.Daily);
