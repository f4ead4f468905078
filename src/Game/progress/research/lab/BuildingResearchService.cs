namespace Lanternhold;

/// <summary>
/// A lab beside the trees: what it finds out stands in rows and columns, needs no team and is known as soon as it is paid.
/// It has no content and no door, but what somebody found out in it stays in his save.
/// </summary>
public static class BuildingResearchService
{
    static BuildingResearchCollection? Lab => Assets.Load<BuildingResearchCollection>("Collection/building/building_research_config");

    static Dictionary<string, ResearchBuildingData> Known => Player.Get<PlayerBuildingResearch>().buildingResearchDict;

    static string Key(int row, int column) => $"{row}-{column}";

    public static IReadOnlyList<BuildingResearchConfig> GetBuildingResearchConfigs() => Lab?.Nodes ?? [];

    public static BuildingResearchConfig? GetBuildingResearchConfig(int row, int column) => GetBuildingResearchConfigs().FirstOrDefault(node => node.row == row && node.column == column);

    /// <summary>The nodes of both trees, which battles count with.</summary>
    public static List<BuildingResearchConfig> GetAllBuildingResearchConfigList() => [.. BuildingResearchTreeService.Trees.SelectMany(tree => tree.Nodes)];

    /// <summary>How often it was found out.</summary>
    public static int GetNodeUpgradeCount(int row, int column) => Known.GetValueOrDefault(Key(row, column))?.upgradeCount ?? 0;

    /// <summary>The price of the next time.</summary>
    public static CostRequire[]? GetCostRequires(int row, int column) =>
        GetBuildingResearchConfig(row, column)?.nodeContainerConfigs is { Length: > 0 } times ? times[Math.Min(GetNodeUpgradeCount(row, column), times.Length - 1)].costRequires : null;

    /// <summary>A stage or something else has to come first.</summary>
    public static bool IsLocked(int row, int column) => GetBuildingResearchConfig(row, column) is not { isLockNode: false } node || !ResearchTree.HasStage(node)
        || Array.Exists(node.nodeDependency, needed => GetBuildingResearchConfigs().FirstOrDefault(other => other.id == needed.nodeDependency) is { } other
            && GetNodeUpgradeCount(other.row, other.column) < needed.nodeUpgradeCount);

    public static bool IsUpgradeMax(int row, int column) => GetBuildingResearchConfig(row, column)?.nodeContainerConfigs is { Length: > 0 } times && GetNodeUpgradeCount(row, column) > times[^1].level;

    /// <summary>It can be found out, and paid. The player is told why not.</summary>
    public static bool CanUpgrade(int row, int column, bool isShowNoti = false, bool isShowShopMoneyBar = false)
    {
        var (table, reason) = IsLocked(row, column) ? ("building_research", "unlock_previous_node_to_research") : IsUpgradeMax(row, column) ? ("common", "max") : ("", "");
        if (reason == "") return GetCostRequires(row, column) is { } price && MoneyService.IsEnoughManyMoney(price, isShowNoti, isShowShopMoneyBar);
        if (isShowNoti) UILoader.ShowNotification(table, reason);
        return false;
    }

    /// <summary>Something in the lab can be found out now.</summary>
    public static bool IsNotificationCanUpgrade() => FeatureService.IsUnlockFeature(FeatureType.BuildingResearch) && GetBuildingResearchConfigs().Any(node => CanUpgrade(node.row, node.column));

    public static bool StartResearch(int row, int column, bool showNoti = true)
    {
        if (!CanUpgrade(row, column, showNoti, isShowShopMoneyBar: true)) return false;
        MoneyService.SubManyMoney(GetCostRequires(row, column)!, "research", $"node_row_{row}column_{column}");
        OnResearchSuccess(row, column);
        EventManager.Emit(EventName.Ui.ResearchSuccess);
        return true;
    }

    /// <summary>It is found out once more.</summary>
    public static void OnResearchSuccess(int row, int column)
    {
        var known = Player.Change<PlayerBuildingResearch>().buildingResearchDict;
        if (!known.TryGetValue(Key(row, column), out var node)) known[Key(row, column)] = node = new();
        node.upgradeCount++;
    }
}

/// <param name="updateViewCurrenNode">Shows anew from where it was opened.</param>
public sealed record BuildingConfirmPreviousProperty(Action? updateViewCurrenNode) : IModalProperty;

/// <summary>Tells who comes back to the lab that what was begun before is done: nothing there takes time any more.</summary>
public sealed class ScreenBuildingResearchConfirmPrevious : ModalGeneric<BuildingConfirmPreviousProperty>
{
    protected override void OnPropertySet() => Property.updateViewCurrenNode?.Invoke();
}
