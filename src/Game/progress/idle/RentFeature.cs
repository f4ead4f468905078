namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward) => (Window, News) = (ModalKey.IdleReward, IdleRewardService.CountNews);

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
