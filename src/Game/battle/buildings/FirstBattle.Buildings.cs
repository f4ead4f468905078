namespace Lanternhold;

public static partial class FirstBattle
{
    /// <summary>How high the keep grows on the first land: more would cost too much there.</summary>
    const int highest = 2;

    /// <summary>What is taught can be built, and what the first land has room for.</summary>
    public static bool CanBuild(BuildingDataContainer building) =>
        (Lesson == null || Lesson == building.UnitId) && !(ModeService.CanShowTut() && building.Is(UnitTag.Castle) && building.Level >= highest);

    /// <summary>Only the keep stands, so the night does not tempt the player yet; unless he has no silver left for more.</summary>
    public static bool IsBeforeNight => IsOn && ModeService.CurrentWave == 0
        && !BuildingService.buildingDict.Values.Any(static b => b.IsBuilt && !b.buildingData.isMain && !b.Is(UnitTag.Farm)) && BuildingService.IsAnythingToBuild();
}
