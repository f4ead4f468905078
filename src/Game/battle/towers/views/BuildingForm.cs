namespace Lanternhold;

public static class BuildingForm
{
    extension(BuildingDataContainer building)
    {
        /// <summary>The form that the player chose for its level, with its trait and troops; none where the level has no such choice.</summary>
        public StraitInfo? Strait =>
            BuildingService.GetBuildingStatConfig(BuildingSetService.CurrentSet(), building.UnitId, building.Level).Form(building.buildingData.GetStraitWithLevel(building.Level));
    }
}
