namespace Lanternhold;

sealed class EggMoney : FeatureMoney
{
    public EggMoney() : base(FeatureType.EasterEgg, MoneyType.EasterEggDice, MoneyType.EasterEggExchangePoint, MoneyType.EasterEggGrowthFundPoint)
    {
        Owned = [MoneyType.EasterEggAutoDice, MoneyType.EasterEggX3Speed];
        Daily = new() { [MoneyType.EasterEggDailyDice] = MoneyType.EasterEggDice };
        SpentIn = new() { [MoneyType.EasterEggExchangePoint] = "screen_exchange_easter_egg" };
    }
}

sealed class CandyMoney : FeatureMoney
{
    public CandyMoney() : base(FeatureType.EasterEggReskin, MoneyType.EasterEggReskinDice, MoneyType.EasterEggReskinExchangePoint, MoneyType.EasterEggReskinGrowthFundPoint)
    {
        Owned = [MoneyType.EasterEggReskinAutoDice, MoneyType.EasterEggReskinX3Speed];
        Daily = new() { [MoneyType.EasterEggReskinDailyDice] = MoneyType.EasterEggReskinDice };
        SpentIn = new() { [MoneyType.EasterEggReskinExchangePoint] = "screen_exchange_easter_egg_reskin" };
    }
}
