namespace Lanternhold;

sealed class RentFeature : Feature
{
    public RentFeature() : base(FeatureType.IdleReward)
    {
        (Window, News, Ways) = (ModalKey.IdleReward, IdleRewardService.CountNews, [new(QuestGoToType.IdleReward)]);
        Door = new(HomeSide.Home, "purse", "home", "rent") { Furnish = static door => Assets.Load<Template>("Prefabs/rent_bar")!.Create(door.Object) };
        CanGrow = static () => IdleRewardService.GetUpgradeCostRequire() is { } price ? [new(Texts.Get("home", "rent"), [price])] : [];
        Help = static () => IdleRewardService.Payable is { Levels: > 0 } payable ? Raise(payable.Levels, payable.Stamps) : null;
        (Rest, IsForGrowth) = (static () => IdleRewardService.CanUpgrade() ? 1 : 0, true);
        (Pays, Collect) = (static () => IdleRewardService.GetMinutePass() >= 60 || IdleRewardService.IsGift, IdleRewardService.TakeFree);
    }

    /// <summary>Stamps are good for nothing else: however little they raise it, nobody has to choose.</summary>
    static QuickHelp Raise(int levels, int stamps)
    {
        static float Gold(int later) => IdleRewardService.GetRate(MoneyType.Gold, later) * 60;
        return new("purse", Texts.Get("home", "rent"), Texts.Get("idle", "rates", U.Change($"{Gold(0):0}", $"{Gold(levels):0}"), IdleRewardService.GetRate(MoneyType.RandomScrollItem, levels) * 60), Texts.Get("idle", "raise"),
            () => { for (var level = 0; level < levels; level++) IdleRewardService.UpgradeIdleRewardLevel(); }, new(MoneyType.IdleTaxUpgradeToken, stamps), Gain: 1);
    }

    public override void AtHome(SceneObject home)
    {
        IdleRewardService.Begin();
        IdleCard.EndIfOver();
    }
}
