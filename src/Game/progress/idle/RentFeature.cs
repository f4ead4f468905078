namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward)
    {
        (Window, News, Ways) = (ModalKey.IdleReward, IdleRewardService.CountNews, [new(QuestGoToType.IdleReward)]);
        (Pays, Collect) = (static () => IdleRewardService.GetMinutePass() >= 60, static () => IdleRewardService.Claim());
    }

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
