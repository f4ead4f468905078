namespace Lanternhold;

/// <summary>Forms that a building can take.</summary>
sealed class TraitFeature : Feature
{
    public TraitFeature() => Preview(() => new PickStraitProperty(Tower()));

    /// <summary>A tower that is about to get its trait.</summary>
    static BuildingDataContainer Tower()
    {
        var unit = new SceneObject("tower").Add<Unit>();
        (unit.unitId, unit.uniqueId) = (34001, int.MaxValue);
        BuildingService.AddBuilding(unit, 2);
        return BuildingService.GetBuilding(unit.uniqueId)!;
    }
}
