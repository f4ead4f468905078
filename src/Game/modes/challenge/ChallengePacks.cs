using static Lanternhold.PurchaseType;

namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        ChallengeExchange = new ChallengeExchange().For(FeatureType.DailyChallenge).When(OfferType.ExchangeDailyChallenge).InNumbers().Counts(SubjectType.ExchangeShop).Tells("ClaimExchangeDailyChallengeAdsFree", Free, Ads).On("shelf_challenge", ShopPage.Exchange),
        ChallengeDaily = Of<PlayerDailyChallengeDailyPack>("DailyChallengeDailyPackCollection", "DailyChallengeDailyPack", OfferType.DailyChallengeDailyPack).For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange),
        ChallengeQuests = Of<PlayerDailyChallengeQuestBonus>("DailyChallengeQuestBonusCollection", "DailyChallengeQuestBonusPack", OfferType.DailyChallengeQuestBonusPack).For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange),
        ChallengeWeekly = Lasting<PlayerDailyChallengeWeeklyPack, PackConfig>("DailyChallengeWeeklyPackCollection", "DailyChallengeWeeklyPack", OfferType.DailyChallengeWeeklyPack, _ => week)
            .For(FeatureType.DailyChallenge).Tells("PurchasedDailyChallengeWeeklyPack", IAP).On("shelf_challenge", ShopPage.Exchange),
        ChallengeHeroes = new Wardrobe("daily_challenge_hero_pack", OfferType.DailyChallengeHeroShopPack, "DailyChallengeHeroShopCollection", Player.Get<PlayerDailyChallengeHeroShopPack>)
            .For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange);
}

/// <summary>Things for the coins of daily challenges: those of the hero whose week it is there, or else those that are for everybody.</summary>
public sealed class ChallengeExchange()
    : PackFamily("exchange_daily_challenge", OfferType.ExchangeDailyChallenge, () => null, Player.Get<PlayerExchangeDailyChallenge>)
{
    public override IReadOnlyList<PackTemplateConfig> Packs =>
        PackFamilies.Load<PackGroupConfig>("ExchangeDailyChallengesCollection")?.dataGroups is { Length: > 0 } groups
            ? (Array.Find(groups, row => row.group == ((Wardrobe)PackFamilies.ChallengeHeroes).Hero?.heroId) ?? groups[^1]).pack : [];
}

[Kept(DataPlayerType.PlayerExchangeDailyChallenge)] public sealed class PlayerExchangeDailyChallenge : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeHeroShopPack)] public sealed class PlayerDailyChallengeHeroShopPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeDailyPack)] public sealed class PlayerDailyChallengeDailyPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerDailyChallengeQuestBonus)] public sealed class PlayerDailyChallengeQuestBonus : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeWeeklyPack)] public sealed class PlayerDailyChallengeWeeklyPack : PlayerLastingPack;
