namespace Lanternhold;

/// <summary>
/// Research: teams work on nodes of two trees, each for a price and a while. What is finished makes the player's buildings and troops
/// stronger in every battle. Time goes on while the player is away; <see cref="RefreshData"/> finishes what is due.
/// </summary>
public static class BuildingResearchTreeService
{
    /// <summary>Opens levels and traits of buildings.</summary>
    public static readonly ResearchTree Unlock = new("Collection/building/building_research_unlock_config", "research_unlock", data => data.researchTreeDict);

    /// <summary>Makes buildings and troops stronger, step by step.</summary>
    public static readonly ResearchTree Upgrade = new("Collection/building/building_research_upgrade_config", "research_upgrade", data => data.researchTreeUpgradeDict);

    static PlayerBuildingResearch player => Player.Get<PlayerBuildingResearch>();
    static BuildingResearchCommonConfig Common => Assets.Load<BuildingResearchCommonCollection>()?.dataGroups ?? new();

    public static ResearchTree TreeOf(BuildingResearchConfig node) => Unlock.GetNodeConfig(node.id) == node ? Unlock : Upgrade;

    /// <summary>All that is finished, in the order of the trees.</summary>
    public static IEnumerable<BuildingResearchConfig> GetUnlockedConfigList() => Unlock.Finished.Concat(Upgrade.Finished);

    /// <summary>How often anything was finished.</summary>
    public static int CountFinished() => player.researchTreeDict.Values.Concat(player.researchTreeUpgradeDict.Values).Sum(node => node.upgradeCount);

    // ---- teams

    public static int TeamCount => Common.numberResearcherTeam;
    public static ResearcherTeamPlayerData? GetResearcherTeamPlayerData(int team) => player.researcherTeamDict.GetValueOrDefault(team);

    static bool IsFree(int team) => GetResearcherTeamPlayerData(team) is not { IsRunning: true };

    /// <summary>The first team that has nothing to do; -1 when all are busy.</summary>
    public static int GetAvailableTeamId()
    {
        for (var team = 0; team < TeamCount; team++) if (IsFree(team)) return team;
        return -1;
    }

    /// <summary>What a team works on.</summary>
    public static BuildingResearchConfig? GetNodeConfig(ResearcherTeamPlayerData? team) =>
        team is { unlockNodeId: > 0 } ? Unlock.GetNodeConfig(team.unlockNodeId) : team is { upgradeNodeId: > 0 } ? Upgrade.GetNodeConfig(team.upgradeNodeId) : null;

    /// <summary>The team that works on a node.</summary>
    public static ResearcherTeamPlayerData? GetTeamOf(BuildingResearchConfig node) =>
        player.researcherTeamDict.Values.FirstOrDefault(team => GetNodeConfig(team) == node);

    // ---- research

    public static CostRequire[] GetCostRequire(BuildingResearchConfig node) => node.Stats?.costRequires ?? [];

    /// <summary>It can begin, and there is money for it.</summary>
    public static bool IsReady(BuildingResearchConfig node) =>
        TreeOf(node).GetNodeViewStatus(node) == NodeViewStatus.AbleUnlock && MoneyService.IsEnoughManyMoney(GetCostRequire(node));

    /// <summary>How many teams have nothing to do although something could begin.</summary>
    public static int CountReady() => Math.Min(Enumerable.Range(0, TeamCount).Count(IsFree), Unlock.Nodes.Concat(Upgrade.Nodes).Count(IsReady));

    /// <summary>Gives a node to a free team and pays for it. When that can't be, the player is told why.</summary>
    public static bool StartResearch(BuildingResearchConfig node)
    {
        var (tree, team) = (TreeOf(node), GetAvailableTeamId());
        // without a clock nothing can begin
        if (tree.GetNodeViewStatus(node) != NodeViewStatus.AbleUnlock || !TimeService.IsKnown) return false;
        if (team < 0)
        {
            UILoader.ShowNotificationWithIcon(Texts.Get("building_research", "no_team_available"), "hourglass");
            return false;
        }
        if (!MoneyService.IsEnoughManyMoney(GetCostRequire(node), showPopup: true)) return false;
        var now = TimeService.GetCurrentTime();
        tree.Begin(node.id, now);
        var end = now + (long)(node.Stats?.interval ?? 0);
        player.researcherTeamDict[team] = tree == Unlock ? new() { unlockNodeId = node.id, timeEnd = end } : new() { upgradeNodeId = node.id, timeEnd = end };
        player.Save();
        MoneyService.SubManyMoney(GetCostRequire(node), tree.Source, $"{node.id}");
        RefreshData();
        return true;
    }

    /// <summary>Seconds until a node is finished.</summary>
    public static long GetTimeLeft(BuildingResearchConfig node) => GetTeamOf(node) is { } team ? Math.Max(0, team.timeEnd - TimeService.GetCurrentTime()) : 0;

    /// <summary>What it costs to finish a node now: gems for each begun block of time.</summary>
    public static int GetSkipPrice(BuildingResearchConfig node) =>
        Common is { skipGemTimeReduce: > 0 and var block } common ? (int)((GetTimeLeft(node) + block - 1) / block) * common.skipGemNumberRequire : 0;

    public static bool SkipResearch(BuildingResearchConfig node)
    {
        if (GetTeamOf(node) is not { } team || !TimeService.IsKnown) return false;
        var price = new Resource(MoneyType.Gem, GetSkipPrice(node));
        if (!MoneyService.IsEnoughMoney(price, showPopup: true)) return false;
        MoneyService.SubOne(price, TreeOf(node).Source + "_skip_gem", $"{node.id}");
        team.timeEnd = TimeService.GetCurrentTime();
        RefreshData();
        return true;
    }

    /// <summary>Finishes what is due, and tells everybody who shows research.</summary>
    public static void RefreshData()
    {
        var done = CheckTeamResearch();
        EventManager.Emit(EventName.Ui.ResearchSuccess);
        if (done.Count == 0 || !(SceneConstant.IsInHomeScene || UILoader.TopModal is ScreenBuildingResearch)) return;
        UILoader.ShowNotificationWithIcon(done.Count == 1 ? string.Format(Texts.Get("building_research", "done"), done[0].GetNameLocalize())
            : string.Format(Texts.Get("building_research", "done_many"), done.Count), done[0].GetIcon());
    }

    /// <summary>Finishes what is due, in the order in which it came to its end.</summary>
    public static List<BuildingResearchConfig> CheckTeamResearch()
    {
        var (done, now) = (new List<BuildingResearchConfig>(), TimeService.GetCurrentTime());
        // without a clock nothing is due
        if (!TimeService.IsKnown) return done;
        foreach (var team in player.researcherTeamDict.Values)
        {
            // begun while the clock was ahead, it takes no longer than it should
            if (GetNodeConfig(team)?.Stats is not { } stats || team.timeEnd <= now + (long)stats.interval) continue;
            team.timeEnd = now + (long)stats.interval;
            player.Save();
        }
        foreach (var team in player.researcherTeamDict.Values.Where(team => team.IsRunning && team.timeEnd <= now).OrderBy(team => team.timeEnd))
        {
            if (GetNodeConfig(team) is { } node) done.Add(node);
            if (team.unlockNodeId > 0) Unlock.SetDoneNode(team.unlockNodeId);
            if (team.upgradeNodeId > 0) Upgrade.SetDoneNode(team.upgradeNodeId);
            (team.unlockNodeId, team.upgradeNodeId, team.timeEnd) = (0, 0, 0);
        }
        if (done.Count > 0) player.Save();
        return done;
    }
}

/// <summary>At home it finishes research at its time.</summary>
public sealed class BuildingResearchCheck : Component
{
    long seen;

    public override void OnFrame()
    {
        var now = TimeService.GetCurrentTime();
        if (now == seen) return;
        seen = now;
        if (Player.Get<PlayerBuildingResearch>().researcherTeamDict.Values.Any(team => team.IsRunning && team.timeEnd <= now)) BuildingResearchTreeService.RefreshData();
    }
}
