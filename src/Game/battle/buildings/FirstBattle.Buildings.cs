namespace Lanternhold;

public static partial class FirstBattle
{
    /// <summary>Only the keep stands, so the night does not tempt the player yet; unless he has no silver left for more.</summary>
    public static bool IsBeforeNight => IsOn && ModeService.CurrentWave == 0
        && !BuildingService.buildingDict.Values.Any(static b => b.IsBuilt && !b.buildingData.isMain && !b.Is(UnitTag.Farm)) && BuildingService.IsAnythingToBuild();
}
