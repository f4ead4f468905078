namespace Lanternhold;

sealed class MoonMoney : FeatureMoney
{
    public MoonMoney() : base(FeatureType.MidAutumn, MoneyType.MidAutumnFishingLure, MoneyType.MidAutumnMoonCake, MoneyType.MidAutumnLantern, MoneyType.MidAutumnGrowthFundPoint)
    {
        Owned = [MoneyType.MidAutumnFishingRodEpic, MoneyType.MidAutumnFishingRodVip, MoneyType.MidAutumnFishRodBenefit0, MoneyType.MidAutumnFishRodBenefit1, MoneyType.MidAutumnFishRodBenefit2];
        SpentIn = new() { [MoneyType.MidAutumnMoonCake] = "screen_exchange_shop_mid_autumn", [MoneyType.MidAutumnLantern] = "screen_exchange_shop_mid_autumn" };
    }
}
