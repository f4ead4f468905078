namespace Lanternhold;

sealed class ResearchFeature : Feature
{
    public ResearchFeature() : base(FeatureType.BuildingResearch)
    {
        (Window, News) = (ModalKey.BuildingResearch, BuildingResearchTreeService.CountReady);
        Preview(() => new ScreenTroopPopupInfoProperty(21002));
        Door = new(HomeSide.Right, "book", "home", "research");
    }

    public override void AtHome(SceneObject home) => home.Add<BuildingResearchCheck>();
}
