namespace Lanternhold;

public static partial class MoneyService
{
    /// <summary>Currencies whose true balance the event's server keeps.</summary>
    public static readonly MoneyType[] HalloweenBackendResources = [MoneyType.HalloweenPickaxe, MoneyType.HalloweenBoosterDynamite, MoneyType.HalloweenBoosterRadar];

    /// <summary>Currencies that turn into a rolled amount of another one when they are given.</summary>
    public static readonly MoneyType[] RandomCurrencyList = [MoneyType.RandomGem];

    /// <summary>Lasting benefits; rewards are listed without them.</summary>
    public static readonly MoneyType[] BenefitResourceList =
    [
        MoneyType.BonusCampaign, MoneyType.BonusAdventure, MoneyType.BonusIdleTax, MoneyType.BonusIdleTaxLifetime, MoneyType.BonusMaxStamina,
        MoneyType.BonusMaxIdleTax, MoneyType.FreeDoubleReward, MoneyType.XLuckyWheelReward,
    ];

    /// <summary>Benefits that pay out every day; rewards are listed without them.</summary>
    public static readonly MoneyType[] DailyResourceList =
    [
        MoneyType.DailyCardKey, MoneyType.DailyGem, MoneyType.DailyChestPoint, MoneyType.DailyEquipmentKey, MoneyType.DailyStamina,
        MoneyType.XDailyDealReset, MoneyType.DailyDailyChallengeCoin, MoneyType.EasterEggDailyDice, MoneyType.EasterEggReskinDailyDice,
        MoneyType.LuckyBallDailyGachaChip, MoneyType.HalloweenPickaxeDaily,
    ];

    /// <summary>Boxes, opened when they are given: six rarities of each family.</summary>
    public static readonly MoneyType[] RandomScrollList =
    [
        .. from first in new[]
            {
                MoneyType.RandomEquipmentCommon, MoneyType.RandomWeaponCommon, MoneyType.RandomArtifactCommon, MoneyType.RandomMountCommon,
                MoneyType.RandomHeroCommon, MoneyType.RandomCardCommon, MoneyType.RandomPetCommon,
            }
            from rarity in Enumerable.Range(0, 6)
            select first + rarity,
    ];

    /// <summary>Things that one has or has not; their icons show no amount.</summary>
    public static readonly MoneyType[] MoneyNotShowValueList =
    [
        MoneyType.CoinX2, MoneyType.CoinX3, MoneyType.GameSpeedX2, MoneyType.GameSpeedX3, MoneyType.RemoveAds, MoneyType.DailyChallengeQuestBonusX,
        MoneyType.EasterEggAutoDice, MoneyType.EasterEggX3Speed, MoneyType.TrialRemoveAds, MoneyType.TrialGameSpeedX2,
        MoneyType.LuckyBallMiniGamePetCard, MoneyType.LuckyBallMiniGameBreakEgg, MoneyType.LuckyBallMiniGameSlotMachine,
        MoneyType.MidAutumnFishingRodEpic, MoneyType.MidAutumnFishingRodVip, MoneyType.MidAutumnFishRodBenefit0, MoneyType.MidAutumnFishRodBenefit1,
        MoneyType.MidAutumnFishRodBenefit2, MoneyType.HalloweenBenefitMaxPickaxeBonus, MoneyType.HalloweenBenefitAutoMining, MoneyType.XPlayReward,
        MoneyType.BenefitResearchTeamNumber, MoneyType.BenefitResearchTimeReduce, MoneyType.BenefitResearchAutoResearch,
    ];

    public static bool IsDailyResource(int id) => DailyResourceList.Contains((MoneyType)id);

    /// <summary>Something that one has, for a time or for good, and not an amount that one spends.</summary>
    public static bool IsBenefit(MoneyType id) => DailyResourceList.Contains(id) || BenefitResourceList.Contains(id) || MoneyNotShowValueList.Contains(id);

    /// <summary>What a daily benefit pays.</summary>
    public static MoneyType GetDailyResource(MoneyType benefit) => benefit switch
    {
        MoneyType.DailyGem => MoneyType.Gem,
        MoneyType.DailyEquipmentKey => MoneyType.GoldenItemKey,
        MoneyType.DailyCardKey => MoneyType.GoldenCardKey,
        MoneyType.DailyStamina => MoneyType.Stamina,
        MoneyType.DailyDailyChallengeCoin => MoneyType.DailyChallengeCoin,
        MoneyType.EasterEggDailyDice => MoneyType.EasterEggDice,
        MoneyType.EasterEggReskinDailyDice => MoneyType.EasterEggReskinDice,
        MoneyType.LuckyBallDailyGachaChip => MoneyType.LuckyBallGachaChip,
        MoneyType.HalloweenPickaxeDaily => MoneyType.HalloweenPickaxe,
        _ => MoneyType.None,
    };
}
