/*
 * Names the events around buying: purchases, claims, offers coming into view, advertisements and
 * the lucky wheel. The texts carry no prefix for their class, so unlike most of the seasonal
 * events they must be unique by their own words wherever they share a bus. Purchasing, claiming
 * and updating a view are separate events, and raising one raises none of the others. The classes
 * are not partial, so a new event of a group here has to be added to that group's own list.
 */
namespace Lanternhold;

/// <summary>Events of packs, offers and advertisements.</summary>
public static partial class EventName
{
    /// <summary>
    /// Distinct from the events of single packs below: a listener of Shop.PurchasedBundlePack is
    /// not called by this text.
    /// </summary>
    public static class IAP { public const string PurchasedIapSuccess = "PurchasedIapSuccess"; }

    /// <summary>
    /// Both texts are general words without the pack's name, so a constant "OnExpired" for some
    /// other feature would be the same event on the same bus.
    /// </summary>
    public static class ChainedPack { public const string OnExpired = "OnExpired", CheckEnable = "CheckEnable"; }

    public static class PurchasedTotalDWM
    {
        /// <summary>
        /// Day, week and month each have a pair, one to refresh the view and one for the claim. A
        /// handler for all three periods must be registered under three texts.
        /// </summary>
        public const string
            UpdateViewPurchasedDailyPack = "UpdateViewPurchasedDailyPack", UpdateViewPurchasedWeeklyPack = "UpdateViewPurchasedWeeklyPack",
            UpdateViewPurchasedMonthlyPack = "UpdateViewPurchasedMonthlyPack", ClaimedPurchasedDailyPack = "ClaimedPurchasedDailyPack",
            ClaimedPurchasedWeeklyPack = "ClaimedPurchasedWeeklyPack", ClaimedPurchasedMonthlyPack = "ClaimedPurchasedMonthlyPack";
    }

    public static class PurchasedTotalSaleMarket
    {
        /// <summary>
        /// The same pair as in PurchasedTotalDWM, but with no division by period.
        /// </summary>
        public const string
            ClaimedPurchasedSaleMarket = "ClaimedPurchasedSaleMarket", UpdateViewPurchasedSaleMarket = "UpdateViewPurchasedSaleMarket";
    }

    /// <summary>
    /// Holds the purchase and claim events of the growth packs, for several difficulties and
    /// worlds, next to the limited, daily and guild offers.
    /// </summary>
    public static class Shop
    {
        /// <summary>
        /// The growth names follow two patterns, so do not build them from parts. Without a world
        /// number the difficulty stands before Pack, as in PurchaseGrowthHardPack; with one it
        /// stands after, as in PurchaseGrowthPackHardWorld2. Normal is left out without a world
        /// number, giving PurchaseGrowthPack, but written in PurchaseGrowthPackNormalWorld2. Claims
        /// come in two kinds: ClaimGrowthHard and ClaimAllGrowthHard are different events.
        /// PurchasedStepupDeal holds "PurchasedStepUpDeal" with a capital U, which matters to a
        /// literal or a search that minds case.
        /// </summary>
        public const string
            PurchasedPlayRewardPack = "PurchasedPlayRewardPack", CheckAutoShowOffer = "CheckAutoShowOffer",
            ForceStartLimitedPack = "ForceStartLimitedPack", SpecialOffer1InitOrUpdateThread = "SpecialOffer1InitOrUpdateThread",
            SpecialOffer2InitOrUpdateThread = "SpecialOffer2InitOrUpdateThread", SpecialOffer3InitOrUpdateThread = "SpecialOffer3InitOrUpdateThread",
            BestOfferInitOrUpdateThread = "BestOfferInitOrUpdateThread", PurchaseGrowthPack = "PurchaseGrowthPack",
            PurchaseGrowthPackQuest = "PurchaseGrowthPackQuest", PurchaseGrowthHardPack = "PurchaseGrowthHardPack",
            PurchaseGrowthNightMarePack = "PurchaseGrowthNightMarePack", PurchaseGrowthPackNormalWorld2 = "PurchaseGrowthPackNormalWorld2",
            PurchaseGrowthPackHardWorld2 = "PurchaseGrowthPackHardWorld2", PurchaseGrowthPackNightMareWorld2 = "PurchaseGrowthPackNightMareWorld2",
            PurchaseGrowthPackNormalWorld3 = "PurchaseGrowthPackNormalWorld3", PurchaseGrowthPackHardWorld3 = "PurchaseGrowthPackHardWorld3",
            PurchaseGrowthPackNightMareWorld3 = "PurchaseGrowthPackNightMareWorld3", PickMapGrowthPack = "PickMapGrowthPack",
            ClaimAllGrowth = "ClaimAllGrowth", ClaimGrowth = "ClaimGrowth", ClaimAllGrowthNormalWorld2 = "ClaimAllGrowthNormalWorld2",
            ClaimGrowthNormalWorld2 = "ClaimGrowthNormalWorld2", ClaimAllGrowthNormalWorld3 = "ClaimAllGrowthNormalWorld3",
            ClaimGrowthNormalWorld3 = "ClaimGrowthNormalWorld3", AdventurePassPack = "AdventurePassPack", ClaimAllGrowthHard = "ClaimAllGrowthHard",
            ClaimGrowthHard = "ClaimGrowthHard", ClaimAllGrowthHardWorld2 = "ClaimAllGrowthHardWorld2",
            ClaimGrowthHardWorld2 = "ClaimGrowthHardWorld2", ClaimAllGrowthHardWorld3 = "ClaimAllGrowthHardWorld3",
            ClaimGrowthHardWorld3 = "ClaimGrowthHardWorld3", ClaimAllGrowthNightMare = "ClaimAllGrowthNightMare",
            ClaimGrowthNightMare = "ClaimGrowthNightMare", ClaimAllGrowthNightMareWorld2 = "ClaimAllGrowthNightMareWorld2",
            ClaimGrowthNightMareWorld2 = "ClaimGrowthNightMareWorld2", ClaimAllGrowthNightMareWorld3 = "ClaimAllGrowthNightMareWorld3",
            ClaimGrowthNightMareWorld3 = "ClaimGrowthNightMareWorld3", ClaimAllGrowthQuest = "ClaimAllGrowthQuest",
            ClaimGrowthQuest = "ClaimGrowthQuest", ClaimShopStaminaPack = "ClaimShopStaminaPack", ClaimShopGemPack = "ClaimShopGemPack",
            ClaimShopGoldPack = "ClaimShopGoldPack", UpdateTextPiggyBank = "UpdateTextPiggyBank", ClaimFirstPurchased = "ClaimFirstPurchased",
            PurchasedSlotCard = "PurchasedSlotCard", PurchasedStarterPack = "PurchasedStarterPack", PurchasedLimitedHero = "PurchasedLimitedHero",
            PurchasedLimitedPassXStage = "PurchasedLimitedPassXStage", PurchasedLimitedLogin = "PurchasedLimitedLogin",
            PurchasedLimitedWatchAds = "PurchasedLimitedWatchAds", PurchasedGameSpeedPackX2 = "PurchasedGameSpeedPackX2",
            PurchasedGameSpeedPackX3 = "PurchasedGameSpeedPackX3", PurchasedLimitedGacha = "PurchasedLimitedGacha",
            PurchasedLimitedOwnedCard = "PurchasedLimitedOwnedCard", ShowLimitedPack = "ShowLimitedPack",
            ShowLimitedPackLogin = "ShowLimitedPackLogin", ShowLimitedWatchAds = "ShowLimitedWatchAds", ShowLimitedGacha = "ShowLimitedGacha",
            ShowLimitedOwnedCard = "ShowLimitedOwnedCard", ShowLimitedPackHero = "ShowLimitedPackHero",
            ClaimDailyDealAdsFree = "ClaimDailyDealAdsFree", PopStarterPack = "PopStarterPack", PopFirstPurchased = "PopFirstPurchased",
            PopLimitedPackPassedStageX = "PopLimitedPackPassedStageX", CheckLimitedOffersRunning = "CheckLimitedOffersRunning",
            PurchasedBundlePack = "PurchasedBundlePack", GachaItem = "GachaItem", GachaCard = "GachaCard", GachaPet = "GachaPet",
            UpdateNotiGacha = "UpdateNotiGacha", RerollDailyDeal = "RerollDailyDeal", NoAdsPack = "NoAdsPack", CoinX2Pack = "CoinX2Pack",
            CoinX3Pack = "CoinX3Pack", ScrollChapterPack = "ScrollChapterPack", ClaimShopAdventurePack = "ClaimShopAdventurePack",
            PurchasedMonthlyCardDuration = "PurchasedMonthlyCardDuration", PurchasedMonthlyCardPermanent = "PurchasedMonthlyCardPermanent",
            PurchasedStepupDeal = "PurchasedStepUpDeal", PurchasedSupriseDeal = "PurchasedSupriseDeal", SupriseDealOpenPack = "SupriseDealOpenPack",
            PurchaseNewStarterPack = "PurchaseNewStarterPack", ClaimNewStarterPack = "ClaimNewStarterPack",
            PurchasedChainedPack = "PurchasedChainedPack", ClaimExchangeDailyChallengeAdsFree = "ClaimExchangeDailyChallengeAdsFree",
            PurchasedDailyChallengeWeeklyPack = "PurchasedDailyChallengeWeeklyPack", PurchasedGuildBossPack = "PurchasedGuildBossPack",
            RerollShopExchangeCard = "RerollShopExchangeCard", TrialNoAdsPack = "TrialNoAdsPack", Trialx2SpeedPack = "Trialx2SpeedPack",
            PurchasedGuildExtendPack = "PurchasedGuildExtendPack", PurchasedGuildTrustfulLeaderPack = "PurchasedGuildTrustfulLeaderPack",
            PurchasedGuildPrestigeMemberPack = "PurchasedGuildPrestigeMemberPack";
    }

    public static class Ads
    {
        /// <summary>
        /// ShowInter and ShowReward tell two kinds of advertisement apart, while StartAds and
        /// FinishAds do not name a kind. WatchAdsRewardSuccess is its own event, so a listener of
        /// FinishAds cannot take the end of an advertisement for an earned reward.
        /// </summary>
        public const string
            ShowInter = "ShowInter", ShowReward = "ShowReward", StartAds = "StartAds", FinishAds = "FinishAds",
            WatchAdsRewardSuccess = "WatchAdsRewardSuccess";
    }

    /// <summary>
    /// About a click only; the purchase and the claim of this pack are Shop.PurchaseNewStarterPack
    /// and Shop.ClaimNewStarterPack.
    /// </summary>
    public static class NewStarterPack { public const string OnClickFirstPack = "OnClickFirstPack"; }

    /// <summary>
    /// Lacks the word Ads that Ads.WatchAdsRewardSuccess has, so the two are different events in
    /// spite of their likeness.
    /// </summary>
    public static class FreeRewards { public const string WatchRewardSuccess = "WatchRewardSuccess"; }

    public static class LuckySpin
    {
        /// <summary>
        /// All five texts are also those of LuckySpinEventPet. Changing one here alone would split
        /// an event that both groups now share on a common bus. One spin and ten spins have
        /// separate texts, so a listener for any spin needs both SpinSuccess and Spin10Success.
        /// </summary>
        public const string
            PreSpin10 = "PreSpin10", PreSpin = "PreSpin", SpinSuccess = "SpinSuccess", Spin10Success = "Spin10Success",
            PlayRewardAdsSuccess = "PlayRewardAdsSuccess";
    }
}
