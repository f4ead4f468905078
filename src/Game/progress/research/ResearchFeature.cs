namespace Lanternhold;

sealed class ResearchFeature : Feature
{
    public ResearchFeature() : base(FeatureType.BuildingResearch)
    {
        (Window, News) = (ModalKey.BuildingResearch, BuildingResearchTreeService.CountReady);
        Door = new(HomeSide.Right, "book", "home", "research");
        Total(SubjectType.Research, () => BuildingResearchTreeService.CountFinished());
    }

    public override void AtHome(SceneObject home) => home.Add<BuildingResearchCheck>();
}
