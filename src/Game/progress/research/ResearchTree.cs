namespace Lanternhold;

public enum NodeViewStatus { Lock, AbleUnlock, Unlocking, Unlocked }

/// <summary>Where the player's data keep whether a tree goes on by itself.</summary>
public delegate ref int ResearchSwitch(PlayerBuildingResearch data);

/// <summary>One of the two trees of research, with what the player has done in it.</summary>
public sealed class ResearchTree(string path, string source, Func<PlayerBuildingResearch, Dictionary<int, ResearchBuildingData>> progress, ResearchSwitch auto)
{
    /// <summary>Its next node begins by itself, as long as there is the pack for it.</summary>
    internal bool IsAuto
    {
        get => auto(Player.Get<PlayerBuildingResearch>()) > 0;
        set => auto(Player.Get<PlayerBuildingResearch>()) = value ? 1 : 0;
    }

    /// <summary>Names what was paid for.</summary>
    public string Source => source;

    BuildingResearchCollection? Collection => Assets.Load<BuildingResearchCollection>(path);

    public IReadOnlyList<BuildingResearchConfig> Nodes => Collection?.Nodes ?? [];

    Dictionary<int, ResearchBuildingData> Progress => progress(Player.Get<PlayerBuildingResearch>());

    public BuildingResearchConfig? GetNodeConfig(int id) => Collection?.Find(id);

    /// <inheritdoc cref="BuildingResearchCollection.FindHolding"/>
    public BuildingResearchConfig? FindHolding(int id) => Collection?.FindHolding(id);

    public ResearchBuildingData? GetResearchBuildingData(int id) => Progress.GetValueOrDefault(id);

    public NodeViewStatus GetNodeViewStatus(BuildingResearchConfig node)
    {
        var known = GetResearchBuildingData(node.id);
        if (known is { startTimeResearch: > 0 }) return NodeViewStatus.Unlocking;
        var isAble = node.Stats != null && (known?.upgradeCount ?? 0) <= node.nodeContainerConfigs[^1].level;
        if (known is { upgradeCount: > 0 }) return isAble ? NodeViewStatus.AbleUnlock : NodeViewStatus.Unlocked;
        return isAble && !IsNodeLock(node) ? NodeViewStatus.AbleUnlock : NodeViewStatus.Lock;
    }

    bool IsNodeLock(BuildingResearchConfig node) =>
        node.isLockNode || !HasStage(node) || Missing(node) != null;

    /// <summary>What has to be found out before it.</summary>
    public BuildingResearchConfig? Missing(BuildingResearchConfig node) =>
        Array.Find(node.nodeDependency, needed => Count(needed.nodeDependency) < needed.nodeUpgradeCount) is { } first ? GetNodeConfig(first.nodeDependency) : null;

    /// <summary>The player has come as far as the node needs.</summary>
    public static bool HasStage(BuildingResearchConfig node) => node.stageOpen < 1 || WorldMapService.GetStageStatus(node.stageOpen) != StageStatus.Lock;

    /// <summary>One that is worked on counts as done for those that need it.</summary>
    int Count(int id) => GetResearchBuildingData(id) is { } known ? known.upgradeCount + (known.startTimeResearch > 0 ? 1 : 0) : 0;

    public IEnumerable<BuildingResearchConfig> Finished => Nodes.Where(node => GetNodeViewStatus(node) == NodeViewStatus.Unlocked);

    internal void Begin(int id, long now)
    {
        if (!Progress.TryGetValue(id, out var node)) Progress[id] = node = new();
        node.startTimeResearch = now;
    }

    internal void SetDoneNode(int id)
    {
        if (GetResearchBuildingData(id) is not { } node) return;
        node.startTimeResearch = 0;
        node.upgradeCount++;
        if (GetNodeConfig(id)?.nodeRewardArr is { Length: > 0 } rewards) RewardsService.RecieveManyRewards(rewards, source: source, isShowPopup: false);
    }
}
