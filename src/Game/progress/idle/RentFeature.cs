namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward) => (Window, News, Pays, Ways) = (ModalKey.IdleReward, IdleRewardService.CountNews, static () => IdleRewardService.GetMinutePass() >= 60, [new(QuestGoToType.IdleReward)]);

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
