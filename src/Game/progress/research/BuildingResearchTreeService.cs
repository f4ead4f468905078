namespace Lanternhold;

/// <summary>
/// Research: teams work on nodes of two trees, each for a price and a while. What is finished makes the player's buildings and troops
/// stronger in every battle. Time goes on while the player is away; <see cref="RefreshData"/> finishes what is due.
/// </summary>
public static class BuildingResearchTreeService
{
    /// <summary>Opens levels and traits of buildings.</summary>
    public static readonly ResearchTree Unlock = new("Collection/building/building_research_unlock_config", "research_unlock", data => data.researchTreeDict, static data => ref data.isAutoResearchUnlock);

    /// <summary>Makes buildings and troops stronger, step by step.</summary>
    public static readonly ResearchTree Upgrade = new("Collection/building/building_research_upgrade_config", "research_upgrade", data => data.researchTreeUpgradeDict, static data => ref data.isAutoResearchUpgrade);

    public static readonly ResearchTree[] Trees = [Unlock, Upgrade];

    /// <summary>Who was away for so many seconds is told what has begun by itself until then, and with the first gifts after that.</summary>
    const long away = TimeUtils.Hour, morning = 5 * TimeUtils.Minute;

    static long looked, back;
    static (int Steps, float Gold) overnight;

    static BuildingResearchTreeService() => Host.AtEnd(() => (looked, back, overnight) = (0, 0, default));

    static PlayerBuildingResearch player => Player.Get<PlayerBuildingResearch>();
    static BuildingResearchCommonConfig Common => Assets.Load<BuildingResearchCommonCollection>()?.dataGroups ?? new();

    public static ResearchTree TreeOf(BuildingResearchConfig node) => Unlock.GetNodeConfig(node.id) == node ? Unlock : Upgrade;

    /// <summary>All that is finished, in the order of the trees.</summary>
    public static IEnumerable<BuildingResearchConfig> GetUnlockedConfigList() => Unlock.Finished.Concat(Upgrade.Finished);

    /// <summary>How often anything was finished.</summary>
    public static int CountFinished() => player.researchTreeDict.Values.Concat(player.researchTreeUpgradeDict.Values).Sum(node => node.upgradeCount);

    // ---- teams

    /// <summary>Teams that there can be, and those that the player has.</summary>
    public static int MostTeams => Common.numberMaxResearcherTeam;
    public static int TeamCount => GetTeamCount(TimeService.GetCurrentTime());

    static int GetTeamCount(long now) => BuildingResearchPackService.IsActive(ResearchPack.Team, now) ? MostTeams : Common.numberResearcherTeam;

    public static ResearcherTeamPlayerData? GetResearcherTeamPlayerData(int team) => player.researcherTeamDict.GetValueOrDefault(team);

    static bool IsFree(int team) => GetResearcherTeamPlayerData(team) is not { IsRunning: true };

    /// <summary>The first team that has nothing to do; -1 when all are busy.</summary>
    public static int GetAvailableTeamId() => GetAvailableTeamId(TimeService.GetCurrentTime());

    static int GetAvailableTeamId(long now)
    {
        for (var team = 0; team < GetTeamCount(now); team++) if (IsFree(team)) return team;
        return -1;
    }

    /// <summary>What a team works on.</summary>
    public static BuildingResearchConfig? GetNodeConfig(ResearcherTeamPlayerData? team) =>
        team is { unlockNodeId: > 0 } ? Unlock.GetNodeConfig(team.unlockNodeId) : team is { upgradeNodeId: > 0 } ? Upgrade.GetNodeConfig(team.upgradeNodeId) : null;

    /// <summary>The team that works on a node.</summary>
    public static ResearcherTeamPlayerData? GetTeamOf(BuildingResearchConfig node) =>
        player.researcherTeamDict.Values.FirstOrDefault(team => GetNodeConfig(team) == node);

    /// <summary>What is said then.</summary>
    internal static string AllBusy => Texts.Get("building_research", "no_team_available");

    // ---- research

    public static CostRequire[] GetCostRequire(BuildingResearchConfig node) => node.Stats?.costRequires ?? [];

    /// <summary>Seconds that a node takes when it begins now.</summary>
    public static long GetTimeRequire(BuildingResearchConfig node) => GetTimeRequire(node, TimeService.GetCurrentTime());

    static long GetTimeRequire(BuildingResearchConfig node, long now) =>
        (long)((node.Stats?.interval ?? 0) * (BuildingResearchPackService.IsActive(ResearchPack.EliteResearcher, now) ? Math.Max(0, 1 - Common.packTimeReduceValue) : 1));

    /// <summary>It can begin, and there is money for it.</summary>
    public static bool IsReady(BuildingResearchConfig node) =>
        TreeOf(node).GetNodeViewStatus(node) == NodeViewStatus.AbleUnlock && MoneyService.IsEnoughManyMoney(GetCostRequire(node));

    /// <summary>How many teams have nothing to do although something could begin.</summary>
    public static int CountReady() => Math.Min(Enumerable.Range(0, TeamCount).Count(IsFree), Unlock.Nodes.Concat(Upgrade.Nodes).Count(IsReady));

    /// <summary>What teams that have nothing to do would begin with, as far as the money goes: first what opens something, then the lines evenly.</summary>
    public static List<BuildingResearchConfig> GetIdleWork()
    {
        var (work, price) = (new List<BuildingResearchConfig>(), new Dictionary<int, float>());
        var free = Enumerable.Range(0, TeamCount).Count(IsFree);
        foreach (var node in Unlock.Nodes.Where(IsReady).Concat(Upgrade.Nodes.Where(IsReady).OrderBy(static node => node.Step)))
        {
            if (work.Count == free) break;
            var costs = GetCostRequire(node);
            if (!MoneyService.IsEnoughManyMoney(costs.Select(cost => new Resource((MoneyType)cost.costId, cost.costNumber + price.GetValueOrDefault(cost.costId))))) continue;
            foreach (var cost in costs) price[cost.costId] = price.GetValueOrDefault(cost.costId) + cost.costNumber;
            work.Add(node);
        }
        return work;
    }

    /// <summary>Gives a node to a free team and pays for it. When that can't be, the player is told why.</summary>
    public static bool StartResearch(BuildingResearchConfig node)
    {
        // without a clock nothing can begin
        if (TreeOf(node).GetNodeViewStatus(node) != NodeViewStatus.AbleUnlock || !TimeService.IsKnown) return false;
        if (GetAvailableTeamId() is var team && team < 0)
        {
            if (TeamCount < MostTeams) BuildingResearchPackService.Show(ResearchPack.Team);
            else UILoader.ShowNotificationWithIcon(AllBusy, "hourglass");
            return false;
        }
        if (!MoneyService.IsEnoughManyMoney(GetCostRequire(node), showPopup: true)) return false;
        Begin(node, team, TimeService.GetCurrentTime());
        RefreshData();
        return true;
    }

    static void Begin(BuildingResearchConfig node, int team, long now)
    {
        var (tree, end) = (TreeOf(node), now + GetTimeRequire(node, now));
        tree.Begin(node.id, now);
        Player.Change<PlayerBuildingResearch>().researcherTeamDict[team] = tree == Unlock ? new() { unlockNodeId = node.id, timeEnd = end } : new() { upgradeNodeId = node.id, timeEnd = end };
        MoneyService.SubManyMoney(GetCostRequire(node), tree.Source, $"{node.id}");
    }

    /// <summary>Seconds until a node is finished.</summary>
    public static long GetTimeLeft(BuildingResearchConfig node) => GetTeamOf(node) is { } team ? Math.Max(0, team.timeEnd - TimeService.GetCurrentTime()) : 0;

    /// <summary>What it costs to finish a node now: gems for each begun block of time.</summary>
    public static int GetSkipPrice(BuildingResearchConfig node) =>
        Common is { skipGemTimeReduce: > 0 and var block } common ? (int)((GetTimeLeft(node) + block - 1) / block) * common.skipGemNumberRequire : 0;

    public static bool SkipResearch(BuildingResearchConfig node)
    {
        if (GetTeamOf(node) is not { } team || !TimeService.IsKnown)
        {
            UILoader.ShowNotification("common", "can_not_skip");
            return false;
        }
        var price = new Resource(MoneyType.Gem, GetSkipPrice(node));
        if (!MoneyService.IsEnoughMoney(price, showPopup: true)) return false;
        MoneyService.SubOne(price, TreeOf(node).Source + "_skip_gem", $"{node.id}");
        team.timeEnd = TimeService.GetCurrentTime();
        RefreshData();
        return true;
    }

    /// <summary>What is under way takes as long as if it had begun with the packs of today.</summary>
    internal static void SetReduceTime()
    {
        foreach (var team in Player.Change<PlayerBuildingResearch>().researcherTeamDict.Values)
            if (GetNodeConfig(team) is { } node && TreeOf(node).GetResearchBuildingData(node.id) is { } known) team.timeEnd = Math.Min(team.timeEnd, known.startTimeResearch + GetTimeRequire(node));
    }

    // ---- what goes on by itself

    /// <summary>Whether teams that are done begin the next thing of a tree. They stop when the pack for it has ended.</summary>
    public static bool IsAuto(ResearchTree tree) => tree.IsAuto && BuildingResearchPackService.IsActive(ResearchPack.AutoResearch);

    public static void SetAuto(bool isAuto, params ResearchTree[] trees)
    {
        foreach (var tree in trees) tree.IsAuto = isAuto;
        player.Save();
        RefreshData();
        // what begins because he says so is no surprise
        overnight = default;
    }

    /// <summary>The first thing of a tree that can be paid; where nothing can, the last one that could begin.</summary>
    public static BuildingResearchConfig? GetNext(ResearchTree tree)
    {
        var open = tree.Nodes.Where(node => tree.GetNodeViewStatus(node) == NodeViewStatus.AbleUnlock).OrderBy(node => node.Step).ToList();
        return open.Find(IsReady) ?? open.LastOrDefault();
    }

    /// <summary>Begins with what comes next in a tree. Where it can't be paid, the player is told what is missing.</summary>
    public static void QuickResearch(ResearchTree tree)
    {
        if (GetNext(tree) is { } next) StartResearch(next);
    }

    static void CheckAutoResearch(long now)
    {
        if (!BuildingResearchPackService.IsActive(ResearchPack.AutoResearch, now)) return;
        while (GetAvailableTeamId(now) is >= 0 and var team && GetNext() is { } node)
        {
            var gold = GetCostRequire(node).Where(static cost => cost.costId == (int)MoneyType.Gold).Sum(static cost => cost.costNumber);
            if (gold > 0 && TimeService.GetCurrentTime() < back + morning) overnight = (overnight.Steps + 1, overnight.Gold + gold);
            Begin(node, team, now);
        }
    }

    /// <summary>Whatever of the first tree can be paid, in its order. Of the second the lines grow evenly: none goes ahead because another one is too dear.</summary>
    static BuildingResearchConfig? GetNext() =>
        (Unlock.IsAuto ? Unlock.Nodes.FirstOrDefault(IsReady) : null)
        ?? (Upgrade.IsAuto && Upgrade.Nodes.Where(node => Upgrade.GetNodeViewStatus(node) == NodeViewStatus.AbleUnlock).MinBy(node => node.Step) is { } next && IsReady(next) ? next : null);

    /// <summary>Something has come to its end, or could begin by itself.</summary>
    public static bool IsDue => player.researcherTeamDict.Values.Any(team => team.IsRunning && team.timeEnd <= TimeService.GetCurrentTime())
        || Array.Exists(Trees, IsAuto) && GetAvailableTeamId() >= 0 && GetNext() != null;

    /// <summary>Finishes what is due, and tells everybody who shows research.</summary>
    public static void RefreshData()
    {
        CheckTeamResearch();
        if (GetAvailableTeamId() >= 0) ShortNotificationView.TakeBack(AllBusy);
        EventManager.Emit(EventName.Ui.ResearchSuccess);
    }

    /// <summary>Finishes what is due, one thing after the other. What goes on by itself did so at that moment, also while the player was away.</summary>
    public static void CheckTeamResearch()
    {
        // without a clock nothing is due
        if (!TimeService.IsKnown) return;
        var now = TimeService.GetCurrentTime();
        if (now > looked + away) back = now;
        // begun while the clock was ahead, it takes no longer than it should
        foreach (var (id, team) in player.researcherTeamDict)
            if (GetNodeConfig(team)?.Stats is { } stats && team.timeEnd > now + (long)stats.interval) Player.Change<PlayerBuildingResearch>().researcherTeamDict[id].timeEnd = now + (long)stats.interval;
        while (player.researcherTeamDict.Values.Where(team => team.IsRunning && team.timeEnd <= now).MinBy(team => team.timeEnd) is { } team)
        {
            var end = team.timeEnd;
            if (GetNodeConfig(team) is { } node) ResearchNotices.Prepare(node);
            if (team.unlockNodeId > 0) Unlock.SetDoneNode(team.unlockNodeId);
            if (team.upgradeNodeId > 0) Upgrade.SetDoneNode(team.upgradeNodeId);
            (team.unlockNodeId, team.upgradeNodeId, team.timeEnd) = (0, 0, 0);
            player.Save();
            CheckAutoResearch(end);
        }
        CheckAutoResearch(now);
        looked = now;
    }

    /// <summary>What has begun by itself while the player was away, and the gold that it took; he is told once.</summary>
    public static (int Steps, float Gold) TakeOvernight()
    {
        var told = overnight;
        overnight = default;
        return told;
    }
}

/// <summary>At home it finishes research at its time, lets the next begin, and tells what has changed.</summary>
public sealed class BuildingResearchCheck : Component
{
    /// <summary>Who has just come home first hears what is new there, and looks at land that opens.</summary>
    const float others = 2;

    readonly double came = Time.UnscaledNow;
    long seen;

    public override void OnFrame()
    {
        if (Time.UnscaledNow > came + others && !StepsAside.IsWanted) ResearchNotices.ShowNext();
        var now = TimeService.GetCurrentTime();
        if (now == seen) return;
        seen = now;
        if (BuildingResearchTreeService.IsDue) BuildingResearchTreeService.RefreshData();
    }
}
