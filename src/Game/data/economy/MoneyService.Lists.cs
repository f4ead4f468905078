namespace Lanternhold;

/// <summary>What is special about some currencies. Those of a feature stand with it, see <see cref="FeatureMoney"/>.</summary>
public static partial class MoneyService
{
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
        MoneyType.XDailyDealReset, .. FeatureMoney.All.SelectMany(static one => one.Daily.Keys),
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
        MoneyType.CoinX2, MoneyType.CoinX3, MoneyType.GameSpeedX2, MoneyType.GameSpeedX3, MoneyType.RemoveAds, MoneyType.TrialRemoveAds, MoneyType.TrialGameSpeedX2,
        MoneyType.XPlayReward, .. FeatureMoney.All.SelectMany(static one => one.Owned),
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
        _ => FeatureMoney.All.Select(one => one.Daily.GetValueOrDefault(benefit, MoneyType.None)).FirstOrDefault(static paid => paid != MoneyType.None, MoneyType.None),
    };
}
