namespace Lanternhold;

// What lies on the road this season, and what of it the player can reach.
public static partial class AdventureService
{
    /// <summary>Of a battle, where the season names none.</summary>
    const int noTemplate = 1;

    public static IReadOnlyList<AdventureProgressModel> GetAllNodes() => Road.dataGroups;
    public static AdventureProgressModel GetNode(int node) => Road.GetNodeConfig(node);
    public static int GetNodeCount() => Road.dataGroups.Length;
    public static int GetCurrentRegion() => Road.GetNodeConfig(Run.HighestNode).region;
    public static AdventureSlotDetail GetSlotData(int node, int slot) => Road.GetNodeConfig(node, slot);
    public static IEnumerable<AdventureProgressModel> GetAllNodeType(AdventureSlotTypes type) => Road.GetAllNodeType(type);

    /// <summary>The first battle of a row, or its first station.</summary>
    static int GetFirstSlot(int node) => Array.Find(Road.GetNodeConfig(node).details, static slot => slot.slotType == AdventureSlotTypes.Battle)?.slot ?? 0;

    /// <summary>What the player took of a row; the first battle of one that he jumped over.</summary>
    public static int GetPassThroughNode(int node) => Run.BattleNodePassed.TryGetValue(node, out var slot) ? slot : node < Run.HighestNode ? GetFirstSlot(node) : 0;

    /// <summary>The player can go there now.</summary>
    public static bool IsCanPlay(int node, int slot) => node == Run.HighestNode && HasWay(node - 1, GetPassThroughNode(node - 1), slot);

    /// <summary>
    /// A way leads from a station of a row to one of the next: from and to one that stands alone always, else to those beside it. Where one row has fewer
    /// stations than the other, they stand between those.
    /// </summary>
    public static bool HasWay(int node, int from, int to)
    {
        var (before, next) = (GetNode(node).details.Length, GetNode(node + 1).details.Length);
        if (before == 1 || next == 1) return true;
        if (before > next && to >= from) to++;
        if (before < next && from >= to) from++;
        return Math.Abs(from - to) < 2;
    }

    // ---- what waits there this season

    static int Real(AdventureSlotTypes type, Func<AdventureEventRemoteData, int> list, int id) =>
        Assets.Load<AdventureNodeTemplateCollection>()!.GetRealId(type, Run.Season is { } season ? list(season) : noTemplate, Math.Max(0, id));

    /// <summary>The stage of the battle that the player chose last.</summary>
    public static int GetStageId() => GetStageId(GetSlotData(Run.NodeSelected, Run.SlotSelected).Value(0));
    public static int GetStageId(int id) => Real(AdventureSlotTypes.Battle, static season => season.battleTemplate, id);
    public static int GetShopId(int id) => Real(AdventureSlotTypes.Shop, static season => season.shopTemplate, id);
    public static int GetShrineId(int id) => Real(AdventureSlotTypes.Shrine, static season => season.shrineTemplate, id);

    public static Reward[] GetChestReward(int id) => Rewards(Assets.Load<AdventureChestRewardCollection>()?.dataGroups, Real(AdventureSlotTypes.Chest, static season => season.chestTemplate, id));

    /// <summary>Each season has its own. Later ones begin again with the first.</summary>
    public static Reward[] GetHeroReward(int id)
    {
        var all = Assets.Load<AdventureHeroRewardCollection>()?.dataGroups ?? [];
        var seasons = all.Select(static row => row.id / 100).DefaultIfEmpty(1).Max();
        return Rewards(all, Real(AdventureSlotTypes.Hero, static season => season.heroTemplate, id) + ((Math.Max(1, CurrentSeason) - 1) % seasons + 1) * 100);
    }

    static Reward[] Rewards(AdventureChestRewardData[]? all, int id) => Copy(Array.Find(all ?? [], row => row.id == id)?.rewards);
    static Reward[] Copy(Reward[]? rewards) => [.. (rewards ?? []).Select(static reward => reward.GetCopy())];
}
