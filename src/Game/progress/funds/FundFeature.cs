namespace Lanternhold;

sealed class FundFeature : Feature
{
    public FundFeature()
    {
        (Window, News) = (ModalKey.AllGrowthFund, CountNews);
        (Pays, Collect) = (static () => CountNews() > 0, static () => { foreach (var fund in GrowthFunds.Lasting) fund.ClaimAll(); });
        Door = new(HomeSide.Right, "signpost", "home", "funds", With: FeatureType.Shop);
    }

    static int CountNews() => GrowthFunds.Lasting.Sum(static fund => fund.CountNews());

    public override void AtHome(SceneObject home) => GrowthFunds.Quest.StartTime();
}
