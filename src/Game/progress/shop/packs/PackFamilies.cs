using static Lanternhold.PurchaseType;

namespace Lanternhold;

/// <summary>
/// All families of packs: the collection that names their packs, the record of what was bought, which also says when they renew,
/// their source and their offer. A new family is a row here, a line in PackRecords, and its place in a shop.
/// A feast keeps its own in its own folder: <c>partial class PackFamilies</c> with its rows, and its records below them.
/// </summary>
public static partial class PackFamilies
{
    const long day = TimeUtils.Day, week = 7 * day, month = 30 * day;

    // ---- what is new again and again

    public static readonly PackFamily
        Daily = Of<PlayerDailyPack>("DailyPackCollection", "daily_pack", OfferType.DailyPack).Tells("UpdateViewPurchasedDailyPack", Free, Ads, IAP),
        Weekly = Of<PlayerWeeklyPack>("WeeklyPackCollection", "weekly_pack", OfferType.WeeklyPack).Tells("UpdateViewPurchasedWeeklyPack", Free, Ads, IAP),
        Monthly = Of<PlayerMonthlyPack>("MonthlyPackCollection", "monthly_pack", OfferType.MonthlyPack).Tells("UpdateViewPurchasedMonthlyPack", Free, Ads, IAP),
        Market = Of<PlayerSaleMarket>("SaleMarketCollection", "sale_market", OfferType.SaleMarket).Tells("UpdateViewPurchasedSaleMarket", Free, Ads, IAP),
        Gem = Of<PlayerGemPack>("GemPackCollection", "gem_pack", OfferType.GemPack).Tells("ClaimShopGemPack", Free, Ads),
        Gold = Of<PlayerGoldPack>("GoldPackCollection", "gold_pack", OfferType.GoldPack).Tells("ClaimShopGoldPack", Free, Ads),
        Stamina = Of<PlayerStaminaPack>("StaminaPackCollection", "stamina_pack", OfferType.StaminaPack).Tells("ClaimShopStaminaPack", Free, Ads),
        Raw = Of<PlayerRawPack, RawPackConfig>("RawPackCollection", "raw_pack", OfferType.RawPack),
        DailyDeals = new DailyDeals().Tells("ClaimDailyDealAdsFree", Free, Ads).Counts(SubjectType.EasterEggPurchaseInShop),
        Stairs = new Stairs().Tells("PurchasedStepUpDeal", Free, Ads, Currency, IAP),
        Suprise = new SupriseDeals().Tells("PurchasedSupriseDeal", Currency),
        CardExchange = new CardExchange();

    // ---- comforts, for a time or for good

    public static readonly PackFamily
        Cards = Lasting<PlayerMonthlyCard, PackConfig>("MonthlyCardCollection", "game_monthly_pack", OfferType.GameMonthlyPack, card => card.id == (int)MonthlyCardType.LifetimeCard ? 0 : month)
            .Tells("PurchasedMonthlyCardDuration", IAP),
        NoAds = Of<PlayerNoAdsPack>("NoAdsPackCollection", "no_ads", OfferType.NoAds).Unless(MoneyType.RemoveAds).Tells("NoAdsPack", IAP),
        TrialNoAds = Lasting<PlayerTrialNoAdsPack>("TrialNoAdsPackCollection", "trial_no_ads", OfferType.TrialNoAds)
            .When(OfferType.TrialNoAds).Unless(MoneyType.RemoveAds).Tells("TrialNoAdsPack", IAP),
        FilmLovers = Of<PlayerLimitedWatchAds>("LimitedPackWatchAdsCollection", "limited_pack_watch_ads", OfferType.LimitedPackWatchAds)
            .When(OfferType.WatchAds).Unless(MoneyType.RemoveAds).Tells("PurchasedLimitedWatchAds", IAP),
        // each speed is everybody's anyway, so these stand on no shelf
        GameSpeedX2 = Of<PlayerGameSpeedPackX2>("GameSpeedPackX2Collection", "game_speed_x2", OfferType.GameSpeedX2).Tells("PurchasedGameSpeedPackX2", IAP),
        GameSpeedX3 = Of<PlayerGameSpeedPackX3>("GameSpeedPackX3Collection", "game_speed_x3", OfferType.GameSpeedX3).Tells("PurchasedGameSpeedPackX3", IAP),
        CoinX2 = Of<PlayerCoinX2Pack>("CoinX2PackCollection", "coin_x2_pack", OfferType.CoinX2Pack).Tells("CoinX2Pack", Currency, IAP),
        CoinX3 = Of<PlayerCoinX3Pack>("CoinX3PackCollection", "coin_x3_pack", OfferType.CoinX3Pack).Tells("CoinX3Pack", Currency, IAP),
        PlayReward = Lasting<PlayerPlayRewardPack>("PlayRewardPackCollection", "PlayRewardPack", OfferType.PlayRewardPack).Tells("PurchasedPlayRewardPack", Currency, IAP),
        SlotCard = Of<PlayerSlotCard>("SlotCardCollection", "slot_card", OfferType.QuestGrowthFund),
        ItemSets = new SetPacks("item_set_pack", OfferType.ItemSetPack, "ItemSetPackCollection", Player.Get<PlayerItemSetPack>).Tells("ItemSet.AfterPurchasePack", Currency, IAP),
        CardSets = new SetPacks("card_set_pack", OfferType.CardSetPack, "CardSetPackCollection", Player.Get<PlayerCardSetPack>);

    // ---- for newcomers, and who comes by

    public static readonly PackFamily
        FirstHandshake = new FirstHandshake().When(OfferType.FirstPurchase).Tells("ClaimFirstPurchased", Free),
        Starter = Of<PlayerStarterPack>("StarterPackCollection", "starter_pack", OfferType.StarterPack).When(OfferType.StarterPack).Tells("PurchasedStarterPack", IAP),
        StarterBundle1 = new StarterBundle(0).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free),
        StarterBundle2 = new StarterBundle(1).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free),
        StarterBundle3 = new StarterBundle(2).When(OfferType.StarterPack).Tells("ClaimNewStarterPack", Free),
        Tailor = Visitor<PlayerLimitedPackHero>("LimitedPackHeroCollection", "limited_pack_hero", OfferType.LimitedPackHero, OfferType.LimitedHero).Tells("PurchasedLimitedHero", IAP),
        Guest = Visitor<PlayerLimitedPackLogin>("LimitedPackLoginDayCollection", "limited_pack_login", OfferType.LimitedPackLogin, OfferType.LimitedLogin).Tells("PurchasedLimitedLogin", IAP),
        CardFriend = Visitor<PlayerLimitedOwnedCard>("LimitedPackOwnedCardCollection", "limited_pack_owned_card", OfferType.LimitedPackOwnedCard, OfferType.LimitedOwnedXCard).Tells("PurchasedLimitedOwnedCard", IAP),
        Gambler = Visitor<PlayerLimitedGacha>("LimitedPackGachaCollection", "limited_pack_gacha", OfferType.LimitedPackGacha, OfferType.LimitedGachaXCard).Tells("PurchasedLimitedGacha", IAP),
        Wanderer = Visitor<PlayerLimitedPack>("LimitedPackCollection", "limited_pack", OfferType.LimitedOffer, OfferType.LimitedOffer).Tells("PurchasedLimitedPassXStage", IAP),
        Chained = new ChainedPacks().Tells("PurchasedChainedPack", IAP),
        Chapters = new ChapterPacks(),
        Heroes = new Wardrobe("hero_shop_pack", OfferType.HeroShopPack, "HeroShopCollection", Player.Get<PlayerHeroShopPack>).For(FeatureType.HeroShop);

    // ---- of other features: there from the moment that these exist

    public static readonly PackFamily
        Eggs = Of<PlayerShopEgg, PackGroupConfig>("ShopEggCollection", "shop_egg", OfferType.ShopEgg).For(FeatureType.Pet).InNumbers(),
        Pets = Of<PlayerShopPet, PackGroupConfig>("ShopPetCollection", "shop_pet", OfferType.ShopPet).For(FeatureType.Pet).InNumbers(),
        GuildExchange = Of<PlayerShopExchangeGuild, PackGroupConfig>("ShopExchangeGuildsCollection", "shop_exchange_guild", OfferType.ShopExchangeGuild).For(FeatureType.Guild).InNumbers().Counts(SubjectType.ExchangeShop),
        GuildBoss = Guild<PlayerGuildBossPack>("GuildBossPackPackCollection", "GuildBossPack", OfferType.GuildBossPack, week).Tells("PurchasedGuildBossPack", IAP),
        GuildExtend = Guild<PlayerGuildExtendPack>("GuildExtendPackCollection", "GuildExtendPack", OfferType.GuildExtendPack, 0).Tells("PurchasedGuildExtendPack", IAP),
        GuildMember = Guild<PlayerGuildPrestigeMemberPack>("GuildPrestigeMemberPackPackCollection", "GuildPrestigeMemberPack", OfferType.GuildPrestigeMemberPack, month).Tells("PurchasedGuildPrestigeMemberPack", IAP),
        GuildLeader = Guild<PlayerGuildTrustfulLeaderPack>("GuildTrustfulLeaderPackPackCollection", "GuildTrustfulLeaderPack", OfferType.GuildTrustfulLeaderPack, month).Tells("PurchasedGuildTrustfulLeaderPack", IAP),
        ChallengeExchange = new ChallengeExchange().For(FeatureType.DailyChallenge).When(OfferType.ExchangeDailyChallenge).InNumbers().Counts(SubjectType.ExchangeShop).Tells("ClaimExchangeDailyChallengeAdsFree", Free, Ads),
        ChallengeHeroes = new Wardrobe("daily_challenge_hero_pack", OfferType.DailyChallengeHeroShopPack, "DailyChallengeHeroShopCollection", Player.Get<PlayerDailyChallengeHeroShopPack>)
            .For(FeatureType.DailyChallenge),
        ChallengeDaily = Of<PlayerDailyChallengeDailyPack>("DailyChallengeDailyPackCollection", "DailyChallengeDailyPack", OfferType.DailyChallengeDailyPack).For(FeatureType.DailyChallenge),
        ChallengeQuests = Of<PlayerDailyChallengeQuestBonus>("DailyChallengeQuestBonusCollection", "DailyChallengeQuestBonusPack", OfferType.DailyChallengeQuestBonusPack).For(FeatureType.DailyChallenge),
        ChallengeWeekly = Lasting<PlayerDailyChallengeWeeklyPack, PackConfig>("DailyChallengeWeeklyPackCollection", "DailyChallengeWeeklyPack", OfferType.DailyChallengeWeeklyPack, _ => week)
            .For(FeatureType.DailyChallenge).Tells("PurchasedDailyChallengeWeeklyPack", IAP),
        AdventureHeroes = Of<PlayerAdventureHeroPack>("AdventureHeroPackCollection", "adventure_hero_pack", OfferType.AdventureHeroPack).For(FeatureType.AdventureMode),
        AdventureStalls = Of<PlayerAdventurePack, StallConfig>("AdventurePackCollection", "AdventurePack", OfferType.AdventurePack).For(FeatureType.AdventureMode),
        AdventurePasses = new AdventurePasses().For(FeatureType.AdventureMode);

    /// <summary>Looked for when first asked: nobody knows whether the families of another file have been made while those of this one are.</summary>
    public static IReadOnlyList<PackFamily> All => field ??= [.. typeof(PackFamilies).GetFields().Select(row => row.GetValue(null)).OfType<PackFamily>()];

    static PackFamily Of<TBought>(string collection, string source, OfferType offer) where TBought : PlayerPackBase => Of<TBought, PackConfig>(collection, source, offer);

    static PackFamily Of<TBought, TRow>(string collection, string source, OfferType offer) where TBought : PlayerPackBase where TRow : ShopOfferBaseData =>
        new(source, offer, () => Load<TRow>(collection), Player.Get<TBought>);

    static PackFamily Lasting<TBought, TRow>(string collection, string source, OfferType offer, Func<PackTemplateConfig, long> duration) where TBought : PlayerLastingPack where TRow : PackConfig =>
        new LastingPacks(source, offer, () => Load<TRow>(collection), Player.Get<TBought>, duration);

    /// <summary>Its rows say how long each pack lasts.</summary>
    static PackFamily Lasting<TBought>(string collection, string source, OfferType offer) where TBought : PlayerLastingPack =>
        Lasting<TBought, LastingPackConfig>(collection, source, offer, pack => (long)(Array.Find(Load<LastingPackConfig>(collection)?.dataGroups ?? [], row => row.config.id == pack.id)?.duration ?? 0));

    static PackFamily Visitor<TBought>(string collection, string source, OfferType offer, OfferType condition) where TBought : PlayerLimitedPackBase =>
        new Visitor(source, offer, condition, () => Load<PackConfig>(collection), Player.Get<TBought>);

    static PackFamily Guild<TBought>(string collection, string source, OfferType offer, long duration) where TBought : PlayerLastingPack =>
        Lasting<TBought, GuildPackConfig>(collection, source, offer, _ => duration).For(FeatureType.Guild);

    /// <summary>What a family offers. One that is missing offers nothing.</summary>
    internal static ShopOfferBase<TRow>? Load<TRow>(string collection) where TRow : ShopOfferBaseData
    {
        if (Assets.Load<ShopAllDataCollection>()?.shopDict.GetValueOrDefault(collection) is { } path) return Assets.Load<ShopOfferBase<TRow>>(path);
        Log.Error($"{collection} stands nowhere");
        return null;
    }
}
