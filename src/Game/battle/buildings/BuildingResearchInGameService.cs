namespace Lanternhold;

/// <summary>What research has opened of the buildings in this battle.</summary>
public static partial class BuildingResearchInGameService
{
    static readonly Dictionary<int, int> buildingLevelUnlockDict = [], troopSpawnBonusDict = [];
    static readonly HashSet<(int Building, int Level, int Form)> buildingStraitUnlock = [];

    public static void AddUnlockBuildingLevel(int buildingId, int level) =>
        buildingLevelUnlockDict[buildingId] = Math.Max(level, buildingLevelUnlockDict.GetValueOrDefault(buildingId));

    public static void AddUnlockBuildingTrait(int buildingId, int level, int indexStrait) => buildingStraitUnlock.Add((buildingId, level, indexStrait));

    /// <summary>Opening a level opens those below it.</summary>
    public static bool IsUnlockBuildingLevel(int buildingId, int level) => buildingLevelUnlockDict.GetValueOrDefault(buildingId) >= level;
    public static bool IsUnlockBuildingTrait(int buildingId, int level, int indexStrait) => buildingStraitUnlock.Contains((buildingId, level, indexStrait));

    /// <summary>More troops for barracks of that level.</summary>
    public static int TroopSpawnBonus(int level) => troopSpawnBonusDict.GetValueOrDefault(level);
}
