namespace Lanternhold;

sealed class GiftFeature : Feature
{
    public GiftFeature() : base(FeatureType.FreeReward)
    {
        (Window, News) = (ModalKey.FreeReward, PlayRewardService.CountNews);
        (Pays, Collect) = (static () => PlayRewardService.CountNews() > 0, static () => PlayRewardService.ClaimAll());
        Ways = [new(QuestGoToType.FreeReward)];
        Door = new(HomeSide.Treats, "gift", "home", "gifts", "main=red");
    }
}
