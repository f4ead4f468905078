namespace Lanternhold;

sealed class MineMoney : FeatureMoney
{
    public MineMoney() : base(FeatureType.Halloween, MoneyType.HalloweenPickaxe,
        MoneyType.HalloweenBoosterRadar, MoneyType.HalloweenBoosterDynamite, MoneyType.HalloweenMinerTicket, MoneyType.HalloweenPumpkin, MoneyType.HalloweenGrowthFundPoint)
    {
        Owned = [MoneyType.HalloweenBenefitMaxPickaxeBonus, MoneyType.HalloweenBenefitAutoMining];
        Daily = new() { [MoneyType.HalloweenPickaxeDaily] = MoneyType.HalloweenPickaxe };
        SpentIn = new() { [MoneyType.HalloweenPumpkin] = "screen_halloween_exchange_shop" };
    }
}

public static partial class MoneyService
{
    /// <summary>Currencies whose true balance the feast's server keeps.</summary>
    public static readonly MoneyType[] HalloweenBackendResources = [MoneyType.HalloweenPickaxe, MoneyType.HalloweenBoosterDynamite, MoneyType.HalloweenBoosterRadar];
}
