namespace Lanternhold;

public static class BuildingForm
{
    extension(BuildingDataContainer building)
    {
        /// <summary>The form that the player chose for its level, with its trait and troops; none where the level has no such choice.</summary>
        public StraitInfo? Strait
        {
            get
            {
                var (level, pick) = (building.Level, building.buildingData.GetStraitWithLevel(building.Level));
                foreach (var form in BuildingService.GetBuildingStatConfig(BuildingSetService.CurrentSet(), building.UnitId, level).straitInfo)
                    if (form.indexStrait == pick) return form;
                return null;
            }
        }
    }
}
