namespace Lanternhold;

sealed class WheelFeature : Feature
{
    public WheelFeature() : base(FeatureType.LuckyWheel)
    {
        (Window, News) = (ModalKey.Wheel, () => LuckyWheelService.Chips);
        Door = new(HomeSide.Treats, "wheel", "home", "wheel");
    }
}

sealed class WheelMoney() : FeatureMoney(FeatureType.LuckyWheel, MoneyType.Chip);
