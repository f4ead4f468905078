using static Lanternhold.PurchaseType;

namespace Lanternhold;

public static partial class PackFamilies
{
    public static readonly PackFamily
        ChallengeExchange = new ChallengeExchange().For(FeatureType.DailyChallenge).When(OfferType.ExchangeDailyChallenge)
            .InNumbers().Counts(SubjectType.ExchangeShop).Tells("ClaimExchangeDailyChallengeAdsFree", Free, Ads).On("shelf_challenge", ShopPage.Exchange),
        ChallengeDaily = Of<PlayerDailyChallengeDailyPack>("DailyChallengeDailyPackCollection", "DailyChallengeDailyPack", OfferType.DailyChallengeDailyPack)
            .For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange),
        ChallengeQuests = Of<PlayerDailyChallengeQuestBonus>("DailyChallengeQuestBonusCollection", "DailyChallengeQuestBonusPack", OfferType.DailyChallengeQuestBonusPack)
            .For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange),
        ChallengeWeekly = Lasting<PlayerDailyChallengeWeeklyPack, PackConfig>("DailyChallengeWeeklyPackCollection", "DailyChallengeWeeklyPack", OfferType.DailyChallengeWeeklyPack, _ => week)
            .For(FeatureType.DailyChallenge).Tells("PurchasedDailyChallengeWeeklyPack", IAP).On("shelf_challenge", ShopPage.Exchange),
        ChallengeHeroes = new ChallengeHeroes().For(FeatureType.DailyChallenge).On("shelf_challenge", ShopPage.Exchange);
}

/// <summary>Things for the coins of daily challenges: those of the hero whose week it is there, or else those that are for everybody.</summary>
public sealed class ChallengeExchange()
    : PackFamily("exchange_daily_challenge", OfferType.ExchangeDailyChallenge, () => null, Player.Get<PlayerExchangeDailyChallenge>)
{
    public override IReadOnlyList<PackTemplateConfig> Packs =>
        PackFamilies.Load<PackGroupConfig>("ExchangeDailyChallengesCollection")?.dataGroups is { Length: > 0 } groups
            ? (Array.Find(groups, row => row.group == Player.Get<PlayerDailyChallenge>().hero) ?? groups[^1]).pack : [];
}

/// <summary>Clothes, mount and weapon of the hero whose week it is; those of the first row until somebody has said who that is.</summary>
public sealed class ChallengeHeroes()
    : PackFamily("daily_challenge_hero_pack", OfferType.DailyChallengeHeroShopPack, () => null, Player.Get<PlayerDailyChallengeHeroShopPack>)
{
    public override IReadOnlyList<PackTemplateConfig> Packs =>
        PackFamilies.Load<HeroPacksConfig>("DailyChallengeHeroShopCollection")?.dataGroups is { Length: > 0 } heroes
            ? (Array.Find(heroes, static row => row.heroId == Player.Get<PlayerDailyChallenge>().hero) ?? heroes[0]).packTemplateConfigs : [];

    public override long GetEndTime() => DailyChallengeModeService.TimeLeft is > 0 and var left ? TimeService.GetCurrentTime() + left : 0;
}

[Kept(DataPlayerType.PlayerExchangeDailyChallenge)] public sealed class PlayerExchangeDailyChallenge : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeHeroShopPack)] public sealed class PlayerDailyChallengeHeroShopPack : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeDailyPack)] public sealed class PlayerDailyChallengeDailyPack() : PlayerPackBase(Renews.Daily);
[Kept(DataPlayerType.PlayerDailyChallengeQuestBonus)] public sealed class PlayerDailyChallengeQuestBonus : PlayerPackBase;
[Kept(DataPlayerType.PlayerDailyChallengeWeeklyPack)] public sealed class PlayerDailyChallengeWeeklyPack : PlayerLastingPack;
