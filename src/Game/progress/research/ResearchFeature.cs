namespace Lanternhold;

sealed class ResearchFeature : Feature
{
    public ResearchFeature() : base(FeatureType.BuildingResearch)
    {
        (Window, News) = (ModalKey.BuildingResearch, BuildingResearchTreeService.CountReady);
        Ways = [new(QuestGoToType.Research)];
        Preview(() => new ScreenTroopPopupInfoProperty(21002));
        Door = new(HomeSide.Right, "book", "home", "research");
    }

    public override void AtHome(SceneObject home) => home.Add<BuildingResearchCheck>();
}

sealed class ResearchMoney : FeatureMoney
{
    public ResearchMoney() : base(FeatureType.BuildingResearch) =>
        Owned = [MoneyType.BenefitResearchTeamNumber, MoneyType.BenefitResearchTimeReduce, MoneyType.BenefitResearchAutoResearch];
}
