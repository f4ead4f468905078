namespace Lanternhold;

sealed class FundFeature : Feature
{
    public FundFeature()
    {
        (Window, News) = (ModalKey.AllGrowthFund, CountNews);
        (Pays, Collect) = (static () => CountNews() > 0, static () => { foreach (var fund in Offered) fund.ClaimAll(); });
        Door = new(HomeSide.Treats, "signpost", "home", "funds", With: FeatureType.Shop) { IsThere = () => IsOffered };
    }

    /// <summary>Who has just found the shop has enough to look at. His gifts wait.</summary>
    static bool IsOffered => FeatureService.IsUnlockFeature(FeatureType.X3Stamina);

    /// <summary>That of the errands is seen among them from its first day on.</summary>
    static IEnumerable<GrowthFund> Offered => IsOffered ? GrowthFunds.Lasting : [GrowthFunds.Quest];

    static int CountNews() => Offered.Sum(static fund => fund.CountNews());

    public override void AtHome(SceneObject home) => GrowthFunds.Quest.StartTime();
}

/// <summary>What fills a fund is worth nothing before there is one.</summary>
sealed class FundMoney() : FeatureMoney(FeatureType.Shop, MoneyType.QuestGrowthFundPoint);
