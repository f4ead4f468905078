namespace Lanternhold;

/// <summary>What the player's research does in a battle: levels and traits of buildings that it has opened, and stronger buildings and troops by night.</summary>
public static partial class BuildingResearchInGameService
{
    static readonly object source = new();

    static readonly Listeners battle = new() { { EventName.GamePlay.FinishDay, Renew } };

    static BuildingResearchInGameService() => Host.AtEnd(RemoveBuildingResearch);

    internal sealed class Service() : BattleService(InitBuildingResearch, RemoveBuildingResearch);

    public static void InitBuildingResearch()
    {
        RemoveBuildingResearch();
        battle.Begin(EventGamePlayManager);
        // one battle may follow the other without a look at home
        BuildingResearchTreeService.CheckTeamResearch();
        Give();
    }

    /// <summary>What was begun just before the battle, and is found out by dusk, helps in its first night.</summary>
    static void Renew()
    {
        var known = BuildingResearchTreeService.CountFinished();
        BuildingResearchTreeService.CheckTeamResearch();
        if (BuildingResearchTreeService.CountFinished() == known) return;
        LastingBonuses.Remove(source);
        Give();
    }

    static void Give()
    {
        foreach (var node in BuildingResearchTreeService.GetUnlockedConfigList())
            if (node.nodeType == BuildingResearchNodeType.UnlockLevelOrTrait) Open(node);
        foreach (var bonus in BuildingResearchStatViewService.GetModifiers())
            LastingBonuses.Add(source, unit => LastingBonuses.IsNight && bonus.IsFor(unit), bonus.Stat, new(bonus.Kind, bonus.Value));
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
        battle.End();
        LastingBonuses.Remove(source);
        buildingLevelUnlockDict.Clear();
        troopSpawnBonusDict.Clear();
        buildingStraitUnlock.Clear();
    }
}
