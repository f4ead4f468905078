namespace Lanternhold;

sealed class BuildingSetFeature : Feature
{
    public BuildingSetFeature() : base(FeatureType.BuildingSet)
    {
        Window = ModalKey.BuildingSet;
        Door = new(HomeSide.Treats, "blueprint", "home", "sets", "main=purple");
    }
}

sealed class BuildingSetMoney() : FeatureMoney(FeatureType.BuildingSet, MoneyType.BuildingSetToken);
