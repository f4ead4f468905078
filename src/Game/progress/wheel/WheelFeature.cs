/*
 * Hooks the wheel into the game's features, with the count of unspent chips driving its news.
 */
namespace Lanternhold;

sealed class WheelFeature : Feature
{
    public WheelFeature() : base(FeatureType.LuckyWheel)
    {
        (Window, News) = (ModalKey.Wheel, () => LuckyWheelService.Chips);
        // Null at zero chips; otherwise a press opens the wheel and spins min(chips, 10) at once,
        // so 14 chips leave 4.
        Idle = static () => LuckyWheelService.Chips > 0 ? new("wheel", "", "", Texts.Get("wheel", "turn"), static () => ScreenWheel.Turn().Forget("The wheel of the morning")) : null;
        Door = new(HomeSide.Treats, "wheel", "home", "wheel");
    }
}

sealed class WheelMoney() : FeatureMoney(FeatureType.LuckyWheel, MoneyType.Chip);
