namespace Lanternhold;

/// <summary>What the player has found out, and what the teams are at.</summary>
[Kept(DataPlayerType.PlayerBuildingResearch)]
public sealed class PlayerBuildingResearch : PlayerRecord
{
    /// <summary>Nodes by their ids, of the tree that opens things and of the one that makes them stronger.</summary>
    [Key("1")] public Dictionary<int, ResearchBuildingData> researchTreeDict = [];
    [Key("3")] public Dictionary<int, ResearchBuildingData> researchTreeUpgradeDict = [];

    /// <summary>From team 0 on.</summary>
    [Key("2")] public Dictionary<int, ResearcherTeamPlayerData> researcherTeamDict = [];

    /// <summary>1 for a tree whose next node begins by itself.</summary>
    [Key("4")] public int isAutoResearchUnlock;
    [Key("5")] public int isAutoResearchUpgrade;

    /// <summary>What was found out in the older lab, by row and column: "3-2".</summary>
    [Key("0")] public Dictionary<string, ResearchBuildingData> buildingResearchDict = [];

    /// <summary>Steps that were small once are had together today: who had begun with some of them has them all.</summary>
    public override void OnLoad()
    {
        var tree = BuildingResearchTreeService.Upgrade;
        foreach (var id in researchTreeUpgradeDict.Keys.Where(id => tree.GetNodeConfig(id) == null).ToArray())
        {
            if (tree.FindHolding(id) is not { } node) continue;
            researchTreeUpgradeDict.Remove(id);
            researchTreeUpgradeDict[node.id] = new() { startTimeResearch = 0, upgradeCount = 1 };
        }
        foreach (var team in researcherTeamDict.Values)
        {
            if (team.upgradeNodeId <= 0) continue;
            var id = tree.FindHolding(team.upgradeNodeId)?.id ?? 0;
            if (researchTreeUpgradeDict.GetValueOrDefault(id) is { upgradeCount: > 0 }) (team.upgradeNodeId, team.timeEnd) = (0, 0);
        }
    }
}

public sealed class ResearchBuildingData
{
    /// <summary>When it began, in seconds; below 1 while nobody works on it.</summary>
    [Key("10")] public long startTimeResearch = GameConstant.NULL_NUMBER;
    [Key("11"), Range(0, 1000)] public int upgradeCount;
}

public sealed class ResearcherTeamPlayerData
{
    /// <summary>The node that the team works on, in one of the trees; 0 for none.</summary>
    [Key("0")] public int upgradeNodeId;
    [Key("1")] public int unlockNodeId;
    [Key("2")] public long timeEnd;

    [NotStored] public bool IsRunning => upgradeNodeId > 0 || unlockNodeId > 0;
}
