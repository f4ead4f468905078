namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward)
    {
        (Window, News, Ways) = (ModalKey.IdleReward, IdleRewardService.CountNews, [new(QuestGoToType.IdleReward)]);
        Door = new(HomeSide.Home, "purse", "home", "rent") { Furnish = static door => Assets.Load<Template>("Prefabs/rent_bar")!.Create(door.Object) };
        CanGrow = static () => IdleRewardService.GetUpgradeCostRequire() is { } price ? [new(Texts.Get("home", "rent"), [price])] : [];
        Help = static () => IdleRewardService.CanUpgrade() ? Raise(IdleRewardService.GetRate(MoneyType.Gold), IdleRewardService.GetRate(MoneyType.Gold, later: 1)) : null;
        (Rest, IsForGrowth) = (static () => IdleRewardService.CanUpgrade() ? 1 : 0, true);
        (Pays, Collect) = (static () => IdleRewardService.GetMinutePass() >= 60 || IdleRewardService.IsGift, IdleRewardService.TakeFree);
    }

    static QuickHelp Raise(float now, float then) => new("purse", Texts.Get("home", "rent"), Texts.Get("idle", "rates", U.Change($"{now * 60:0}", $"{then * 60:0}"), IdleRewardService.GetRate(MoneyType.RandomScrollItem, later: 1) * 60),
        Texts.Get("idle", "raise"), static () => IdleRewardService.UpgradeIdleRewardLevel(), IdleRewardService.GetUpgradeCostRequire(), then / now - 1);

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
