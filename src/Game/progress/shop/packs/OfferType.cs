namespace Lanternhold;

/// <summary>The families of packs and offers, as conditions and errands name them.</summary>
public enum OfferType
{
    StarterPack = 0, FirstPurchase = 1, ChapterPack = 2, LimitedOffer = 3, MonthlyCard = 4, DailyDeal = 5, DailyWeeklyPack = 6, LimitedLogin = 8, LimitedLoseX = 10,
    LimitedGachaXCard = 11, LimitedOwnedXCard = 12, WatchAds = 13, LimitedHero = 15, GrowthFund = 16, GameSpeedX2 = 17, GameSpeedX3 = 18, QuestGrowthFund = 19,
    HeroShop = 20, PlayReward = 21, AdventureHeroPack = 22, AdventurePack = 23, AdventurePassPack = 24, SaleMarket = 25, SetupDeal = 26, GameSupriseDeals = 27,
    CoinX2Pack = 28, CoinX3Pack = 29, DailyPack = 30, WeeklyPack = 31, MonthlyPack = 32, GemPack = 33, GoldPack = 34, HeroShopPack = 35, LimitedPackGacha = 36,
    LimitedPackHero = 37, LimitedPackLogin = 38, LimitedPackOwnedCard = 39, LimitedPackWatchAds = 40, GameMonthlyPack = 41, NoAds = 42, PlayRewardPack = 43,
    RawPack = 44, StaminaPack = 45, ChristmasExchange = 46, ChristmasPack = 47, NewStarterPack = 48, ChainPack = 49, IdleCardPack = 50, ExchangeDailyChallenge = 51,
    DailyChallengeWeeklyPack = 52, DailyChallengeHeroShopPack = 53, DailyChallengeDailyPack = 54, DailyChallengeQuestBonusPack = 55, BuildingSetPurchase = 56,
    EasterEggExchange = 57, EasterEggPack = 58, EasterEggGrowthFund = 59, EasterEggDicePack = 60, EasterEggDiceCard = 61, TrialNoAds = 62, ShopExchangeCard = 63,
    GuildBossPack = 64, ShopExchangeGuild = 65, GuildExtendPack = 66, GuildTrustfulLeaderPack = 67, GuildPrestigeMemberPack = 68, ItemSetPack = 69,
    EasterEggReskinExchange = 70, EasterEggReskinPack = 71, EasterEggReskinGrowthFund = 72, EasterEggReskinDicePack = 73, EasterEggReskinDiceCard = 74,
    CardSetPack = 75, LuckyBallGachaChipPack = 76, LuckyBallGachaChipCard = 77, EventPetExchange = 78, EventPetExchangePremium = 79, EventPetExchangePack = 80,
    LuckySpinPack = 81, ShopPet = 82, ShopEgg = 83, MidAutumnExchangePack = 84, MidAutumnExchange = 85, FishingLurePack = 86, MidAutumnFishingRodPack = 87,
    MidAutumnExchangePremium = 88, MidAutumnBuyFishingLure = 89, FishingLureLimitedPack = 90, HalloweenExchange = 91, HalloweenLimitedPack = 92,
    HalloweenCheckinDaily = 93, HalloweenPickaxePack = 94, HalloweenPickaxeCard = 95, HalloweenShopDaily = 96, HalloweenShopDailyIap = 97,
    HalloweenShopEquipment = 98, HalloweenLuckyMinerPack = 99, HalloweenShopIap = 100, BuildingResearchPack = 101,
}
