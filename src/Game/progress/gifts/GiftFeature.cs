namespace Lanternhold;

sealed class GiftFeature : Feature
{
    public GiftFeature() : base(FeatureType.FreeReward)
    {
        (Window, News) = (ModalKey.FreeReward, CountNews);
        (Pays, Collect) = (static () => CountNews() > 0, static () =>
        {
            PlayRewardService.ClaimAll();
            while (FreeRewardService.CountNews() > 0) FreeRewardService.Watch();
        });
        Ways = [new(QuestGoToType.FreeReward)];
        Door = new(HomeSide.Treats, "gift", "home", "gifts", "main=red");
    }

    static int CountNews() => PlayRewardService.CountNews() + FreeRewardService.CountNews();
}
