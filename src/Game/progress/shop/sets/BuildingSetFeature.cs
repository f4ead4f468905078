namespace Lanternhold;

sealed class BuildingSetFeature : Feature
{
    public BuildingSetFeature() : base(FeatureType.BuildingSet)
    {
        Window = ModalKey.BuildingSet;
        // whoever gets one builds with it
        Suits = static got => got.type == ResourceType.BuildingSet ? new(got.ResourceKey, got.GetNameLocalize(), got.GetDeedLocalize(), "", static () => { }, Gain: 1, Call: "helps_now") : null;
        Door = new(HomeSide.Treats, "blueprint", "home", "sets", "main=purple");
    }
}

sealed class BuildingSetMoney() : FeatureMoney(FeatureType.BuildingSet, MoneyType.BuildingSetToken);
