namespace Lanternhold;

sealed class FundFeature : Feature
{
    public FundFeature()
    {
        (Window, News) = (ModalKey.AllGrowthFund, () => GrowthFunds.Lasting.Sum(fund => fund.CountNews()));
        Door = new(HomeSide.Right, "signpost", "home", "funds", With: FeatureType.Shop);
    }

    public override void AtHome(SceneObject home) => GrowthFunds.Quest.StartTime();
}
