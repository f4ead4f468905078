namespace Lanternhold;

sealed class WheelFeature : Feature
{
    public WheelFeature() : base(FeatureType.LuckyWheel)
    {
        (Window, News) = (ModalKey.Wheel, LuckyWheelService.CountWaiting);
        Door = new(HomeSide.Left, "wheel", "home", "wheel");
    }
}
