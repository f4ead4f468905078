using static Lanternhold.PurchaseType;

namespace Lanternhold;

/// <summary>
/// All families of packs: the collection that names their packs, the record of what was bought, which also says when they renew, their source,
/// their offer, and their shelf. What is everybody's stands here, with its records in PackRecords. A feature keeps its own in its own folder:
/// <c>partial class PackFamilies</c> with its rows, and its records below them.
/// </summary>
public static partial class PackFamilies
{
    const long day = TimeUtils.Day, week = 7 * day, month = 30 * day;

    // ---- what is new again and again

    public static readonly PackFamily
        DailyDeals = new DailyDeals().Tells("ClaimDailyDealAdsFree", Free, Ads).Counts(SubjectType.EasterEggPurchaseInShop).On("today", ShopPage.Today),
        Market = Of<PlayerSaleMarket>("SaleMarketCollection", "sale_market", OfferType.SaleMarket).Tells("UpdateViewPurchasedSaleMarket", Free, Ads, IAP).IsSavedFor().On("shelf_market", ShopPage.Today),
        Daily = Of<PlayerDailyPack>("DailyPackCollection", "daily_pack", OfferType.DailyPack).Tells("UpdateViewPurchasedDailyPack", Free, Ads, IAP).On("shelf_daily", ShopPage.Today),
        Stairs = new Stairs().Tells("PurchasedStepUpDeal", Free, Ads, Currency, IAP).On("shelf_stepup", ShopPage.Today),
        Suprise = new SupriseDeals().Tells("PurchasedSupriseDeal", Currency).On("shelf_suprise", ShopPage.Today),
        Gem = Of<PlayerGemPack>("GemPackCollection", "gem_pack", OfferType.GemPack).Tells("ClaimShopGemPack", Free, Ads).On("stores", ShopPage.Stores),
        Gold = Of<PlayerGoldPack>("GoldPackCollection", "gold_pack", OfferType.GoldPack).Tells("ClaimShopGoldPack", Free, Ads).On("stores", ShopPage.Stores),
        Stamina = Of<PlayerStaminaPack>("StaminaPackCollection", "stamina_pack", OfferType.StaminaPack).Tells("ClaimShopStaminaPack", Free, Ads).On("stores", ShopPage.Stores),
        Raw = Of<PlayerRawPack, RawPackConfig>("RawPackCollection", "raw_pack", OfferType.RawPack).On("shelf_raw", ShopPage.Stores),
        Weekly = Of<PlayerWeeklyPack>("WeeklyPackCollection", "weekly_pack", OfferType.WeeklyPack).Tells("UpdateViewPurchasedWeeklyPack", Free, Ads, IAP).On("shelf_weekly", ShopPage.Stores),
        Monthly = Of<PlayerMonthlyPack>("MonthlyPackCollection", "monthly_pack", OfferType.MonthlyPack).Tells("UpdateViewPurchasedMonthlyPack", Free, Ads, IAP).On("shelf_monthly", ShopPage.Stores),
        CardExchange = new CardExchange().On("shelf_crumbs", ShopPage.Exchange);

    // ---- comforts, for a time or for good

    public static readonly PackFamily
        Cards = Lasting<PlayerMonthlyCard, PackConfig>("MonthlyCardCollection", "game_monthly_pack", OfferType.GameMonthlyPack, card => card.id == (int)MonthlyCardType.LifetimeCard ? 0 : month)
            .Tells("PurchasedMonthlyCardDuration", IAP).On("shelf_card", ShopPage.Deals),
        CoinX2 = Of<PlayerCoinX2Pack>("CoinX2PackCollection", "coin_x2_pack", OfferType.CoinX2Pack).Tells("CoinX2Pack", Currency, IAP).On("shelf_comfort", ShopPage.Deals),
        CoinX3 = Of<PlayerCoinX3Pack>("CoinX3PackCollection", "coin_x3_pack", OfferType.CoinX3Pack).Tells("CoinX3Pack", Currency, IAP).On("shelf_comfort", ShopPage.Deals),
        NoAds = Of<PlayerNoAdsPack>("NoAdsPackCollection", "no_ads", OfferType.NoAds).Unless(MoneyType.RemoveAds).Tells("NoAdsPack", IAP).On("shelf_comfort", ShopPage.Today),
        TrialNoAds = Lasting<PlayerTrialNoAdsPack>("TrialNoAdsPackCollection", "trial_no_ads", OfferType.TrialNoAds)
            .When(OfferType.TrialNoAds).Unless(MoneyType.RemoveAds).Tells("TrialNoAdsPack", IAP).On("shelf_comfort", ShopPage.Deals),
        FilmLovers = Of<PlayerLimitedWatchAds>("LimitedPackWatchAdsCollection", "limited_pack_watch_ads", OfferType.LimitedPackWatchAds)
            .When(OfferType.WatchAds).Unless(MoneyType.RemoveAds).Tells("PurchasedLimitedWatchAds", IAP).On("shelf_comfort", ShopPage.Deals),
        PlayReward = Lasting<PlayerPlayRewardPack>("PlayRewardPackCollection", "PlayRewardPack", OfferType.PlayRewardPack).Tells("PurchasedPlayRewardPack", Currency, IAP).On("shelf_comfort", ShopPage.Deals),
        SlotCard = Of<PlayerSlotCard>("SlotCardCollection", "slot_card", OfferType.QuestGrowthFund),
        ItemSets = new SetPacks("item_set_pack", OfferType.ItemSetPack, "ItemSetPackCollection", Player.Get<PlayerItemSetPack>).Tells("ItemSet.AfterPurchasePack", Currency, IAP),
        CardSets = new SetPacks("card_set_pack", OfferType.CardSetPack, "CardSetPackCollection", Player.Get<PlayerCardSetPack>),
        // each speed is everybody's anyway, so these stand on no shelf
        GameSpeedX2 = Of<PlayerGameSpeedPackX2>("GameSpeedPackX2Collection", "game_speed_x2", OfferType.GameSpeedX2).Tells("PurchasedGameSpeedPackX2", IAP),
        GameSpeedX3 = Of<PlayerGameSpeedPackX3>("GameSpeedPackX3Collection", "game_speed_x3", OfferType.GameSpeedX3).Tells("PurchasedGameSpeedPackX3", IAP);

    // ---- for newcomers, and who comes by

    public static readonly PackFamily
        Chained = new ChainedPacks().Tells("PurchasedChainedPack", IAP).On("shelf_limited", ShopPage.Deals),
        Tailor = Visitor<PlayerLimitedPackHero>("LimitedPackHeroCollection", "limited_pack_hero", OfferType.LimitedPackHero, OfferType.LimitedHero).Tells("PurchasedLimitedHero", IAP).On("shelf_limited", ShopPage.Deals),
        Guest = Visitor<PlayerLimitedPackLogin>("LimitedPackLoginDayCollection", "limited_pack_login", OfferType.LimitedPackLogin, OfferType.LimitedLogin).Tells("PurchasedLimitedLogin", IAP).On("shelf_limited", ShopPage.Deals),
        CardFriend = Visitor<PlayerLimitedOwnedCard>("LimitedPackOwnedCardCollection", "limited_pack_owned_card", OfferType.LimitedPackOwnedCard, OfferType.LimitedOwnedXCard)
            .Tells("PurchasedLimitedOwnedCard", IAP).On("shelf_limited", ShopPage.Deals),
        Gambler = Visitor<PlayerLimitedGacha>("LimitedPackGachaCollection", "limited_pack_gacha", OfferType.LimitedPackGacha, OfferType.LimitedGachaXCard).Tells("PurchasedLimitedGacha", IAP).On("shelf_limited", ShopPage.Deals),
        Wanderer = Visitor<PlayerLimitedPack>("LimitedPackCollection", "limited_pack", OfferType.LimitedOffer, OfferType.LimitedOffer).Tells("PurchasedLimitedPassXStage", IAP).On("shelf_limited", ShopPage.Deals),
        FirstHandshake = new FirstHandshake().When(OfferType.FirstPurchase).Tells("ClaimFirstPurchased", Free).On("shelf_starter", ShopPage.Deals),
        Starter = Of<PlayerStarterPack>("StarterPackCollection", "starter_pack", OfferType.StarterPack).When(OfferType.StarterPack).Tells("PurchasedStarterPack", IAP).On("shelf_starter", ShopPage.Deals),
        StarterBundle1 = new StarterBundle(0).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free).On("shelf_starter", ShopPage.Deals),
        StarterBundle2 = new StarterBundle(1).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free).On("shelf_starter", ShopPage.Deals),
        StarterBundle3 = new StarterBundle(2).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free).On("shelf_starter", ShopPage.Deals),
        Chapters = new ChapterPacks().On("shelf_chapter", ShopPage.Deals),
        Heroes = new Wardrobe("hero_shop_pack", OfferType.HeroShopPack, "HeroShopCollection", Player.Get<PlayerHeroShopPack>, GameEvent.EventType.HeroPack).For(FeatureType.HeroShop).On("shelf_hero", ShopPage.Deals);

    /// <summary>Looked for when first asked: nobody knows whether the families of another file have been made while those of this one are.</summary>
    public static IReadOnlyList<PackFamily> All => field ??= [.. typeof(PackFamilies).GetFields().Select(row => row.GetValue(null)).OfType<PackFamily>()];

    static PackFamily Of<TBought>(string collection, string source, OfferType offer) where TBought : PlayerPackBase => Of<TBought, PackConfig>(collection, source, offer);

    static PackFamily Of<TBought, TRow>(string collection, string source, OfferType offer) where TBought : PlayerPackBase where TRow : ShopOfferBaseData =>
        new(source, offer, () => Load<TRow>(collection), Player.Get<TBought>);

    /// <summary>What a feast offers.</summary>
    static PackFamily Feast<TBought, TRow>(GameEvent.EventType feast, string collection, string source, OfferType offer) where TBought : PlayerPackBase where TRow : ShopOfferBaseData =>
        Of<TBought, TRow>(collection, source, offer).During(feast);

    /// <summary>What the stall of a feast has for its money: any number at once.</summary>
    static PackFamily Stall<TBought>(GameEvent.EventType feast, string collection, string source, OfferType offer) where TBought : PlayerPackBase =>
        Feast<TBought, PackGroupConfig>(feast, collection, source, offer).InNumbers();

    static PackFamily Lasting<TBought, TRow>(string collection, string source, OfferType offer, Func<PackTemplateConfig, long> duration) where TBought : PlayerLastingPack where TRow : PackConfig =>
        new LastingPacks(source, offer, () => Load<TRow>(collection), Player.Get<TBought>, duration);

    /// <summary>Its rows say how long each pack lasts.</summary>
    static PackFamily Lasting<TBought>(string collection, string source, OfferType offer) where TBought : PlayerLastingPack =>
        Lasting<TBought, LastingPackConfig>(collection, source, offer, pack => (long)(Array.Find(Load<LastingPackConfig>(collection)?.dataGroups ?? [], row => row.config.id == pack.id)?.duration ?? 0));

    static PackFamily Visitor<TBought>(string collection, string source, OfferType offer, OfferType condition) where TBought : PlayerLimitedPackBase =>
        new Visitor(source, offer, condition, () => Load<PackConfig>(collection), Player.Get<TBought>);

    /// <summary>What a family offers. One that is missing offers nothing.</summary>
    internal static ShopOfferBase<TRow>? Load<TRow>(string collection) where TRow : ShopOfferBaseData
    {
        if (Assets.Load<ShopAllDataCollection>()?.shopDict.GetValueOrDefault(collection) is { } path) return Assets.Load<ShopOfferBase<TRow>>(path);
        Log.Error($"{collection} stands nowhere");
        return null;
    }
}
