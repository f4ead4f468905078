namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward)
    {
        (Window, News, Ways) = (ModalKey.IdleReward, IdleRewardService.CountNews, [new(QuestGoToType.IdleReward)]);
        Door = new(HomeSide.Home, "purse", "home", "rent") { Furnish = static door => Assets.Load<Template>("Prefabs/rent_bar")!.Create(door.Object) };
        CanGrow = static () => IdleRewardService.GetUpgradeCostRequire() is { } price ? [new(Texts.Get("home", "rent"), [price])] : [];
        (Rest, IsForGrowth) = (static () => IdleRewardService.CanUpgrade() ? 1 : 0, true);
        (Pays, Collect) = (static () => IdleRewardService.GetMinutePass() >= 60 || IdleRewardService.IsGift, IdleRewardService.TakeFree);
    }

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
