namespace Lanternhold;

/// <summary>What the player's research does in a battle: levels and traits of buildings that it has opened, and stronger buildings and troops by night.</summary>
public static class BuildingResearchInGameService
{
    static readonly Dictionary<int, int> buildingLevelUnlockDict = [], troopSpawnBonusDict = [];
    static readonly HashSet<(int Building, int Level, int Form)> buildingStraitUnlock = [];
    static readonly object source = new();

    internal sealed class Service() : BattleService(InitBuildingResearch, RemoveBuildingResearch);

    public static void InitBuildingResearch()
    {
        RemoveBuildingResearch();
        // one battle may follow the other without a look at home
        BuildingResearchTreeService.CheckTeamResearch();
        var finished = BuildingResearchTreeService.GetUnlockedConfigList().ToList();
        foreach (var node in finished.Where(node => node.nodeType == BuildingResearchNodeType.UnlockLevelOrTrait)) Open(node);
        // many steps of a line are one bonus
        foreach (var alike in finished.Where(node => node.nodeType != BuildingResearchNodeType.UnlockLevelOrTrait)
            .GroupBy(node => (node.nodeType, string.Join(' ', node.unitCondition.Select(unit => unit.unitId)), IsStraight: node.nodeRewardArr.Length > 0)))
        {
            if (ResearchTargets.Of(alike.Key.nodeType, [.. alike.First().unitCondition.Select(unit => unit.unitId)]) is not { } isFor) continue;
            var kind = alike.Key.IsStraight ? RPGStatModType.BaseAdd : RPGStatModType.BasePercent;
            foreach (var rows in alike.SelectMany(node => node.Stats?.nodeStatConfig ?? []).GroupBy(row => row.statType))
                LastingBonuses.Add(source, unit => LastingBonuses.IsNight && isFor(unit), rows.Key, new(kind, rows.Sum(row => row.value)));
        }
    }

    static void Open(BuildingResearchConfig node)
    {
        var stats = node.Stats?.nodeStatConfig ?? [];
        if (stats.Length == 0) return;
        var (level, trait) = ((int)stats[0].value, stats.Length > 1 ? (int)stats[1].value : 1);
        foreach (var building in node.unitCondition)
        {
            AddUnlockBuildingTrait(building.unitId, level, trait - 1);
            AddUnlockBuildingLevel(building.unitId, level);
        }
    }

    public static void RemoveBuildingResearch()
    {
        LastingBonuses.Remove(source);
        buildingLevelUnlockDict.Clear();
        troopSpawnBonusDict.Clear();
        buildingStraitUnlock.Clear();
    }

    public static void AddUnlockBuildingLevel(int buildingId, int level) =>
        buildingLevelUnlockDict[buildingId] = Math.Max(level, buildingLevelUnlockDict.GetValueOrDefault(buildingId));

    public static void AddUnlockBuildingTrait(int buildingId, int level, int indexStrait) => buildingStraitUnlock.Add((buildingId, level, indexStrait));

    /// <summary>Opening a level opens those below it.</summary>
    public static bool IsUnlockBuildingLevel(int buildingId, int level) => buildingLevelUnlockDict.GetValueOrDefault(buildingId) >= level;
    public static bool IsUnlockBuildingTrait(int buildingId, int level, int indexStrait) => buildingStraitUnlock.Contains((buildingId, level, indexStrait));

    /// <summary>More troops for barracks of that level.</summary>
    public static int TroopSpawnBonus(int level) => troopSpawnBonusDict.GetValueOrDefault(level);
}
