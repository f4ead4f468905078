namespace Lanternhold;

sealed class GiftFeature : Feature
{
    public GiftFeature() : base(FeatureType.FreeReward)
    {
        (Window, News, Pays) = (ModalKey.FreeReward, () => PlayRewardService.CountNews() + (FreeRewardService.IsNotification() ? 1 : 0), static () => PlayRewardService.CountNews() > 0);
        Ways = [new(QuestGoToType.FreeReward)];
        Door = new(HomeSide.Left, "gift", "home", "gifts", "main=red");
    }
}
