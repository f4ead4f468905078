namespace Lanternhold;

/// <summary>The mine digs by itself for who has the card: sleepers first, then what helps, then earth.</summary>
public static partial class HalloweenMiningService
{
    const float shortestInterval = .1f;

    public static float GetConfigAutoMiningInterval() => Math.Max(shortestInterval, Config.autoMiningInterval);

    /// <summary>It may dig by itself.</summary>
    public static bool CheckAbleAutoMining() => MoneyService.GetMoney(MoneyType.HalloweenBenefitAutoMining).number > 0;

    static bool IsStatue(HalloweenMiningCellData cell) =>
        cell.cellType is HalloweenMiningCellType.StatueSmall or HalloweenMiningCellType.StatueMedium or HalloweenMiningCellType.StatueBig or HalloweenMiningCellType.GoldRushStatue;

    static bool IsEarth(HalloweenMiningCellData cell) => IsCover(cell) && cell.cellType != HalloweenMiningCellType.HardObject;

    static bool IsPreferred(HalloweenMiningCellData cell) =>
        cell.cellType is HalloweenMiningCellType.Miner or HalloweenMiningCellType.BoosterDynamite or HalloweenMiningCellType.BoosterRadar or HalloweenMiningCellType.HardObject;

    /// <summary>A sleeper is there whom nobody can lift yet: digging stops when he lies open.</summary>
    public static bool IsStatueCovered() => GetListCellData().Find(IsStatue) is { } statue && !IsCellActive(statue);

    /// <summary>What it digs next; nothing when it has to stop, and why.</summary>
    /// <param name="stopsAtStatue">The sleeper was covered when it began.</param>
    public static (HalloweenMiningCellData? Cell, string Reason) ChooseNext(bool stopsAtStatue)
    {
        var cells = GetListCellData();
        if (cells.Find(IsStatue) is { } statue)
        {
            List<int> places = [.. Places(statue)];
            var covers = places.SelectMany(place => cells.Where(cell => cell.positionId == place && IsEarth(cell))).ToList();
            if (covers.Count > 0 && covers.Count < places.Count) return (covers[0], "");
            if (covers.Count == 0 && stopsAtStatue) return (null, Texts.Get("halloween", "statue_found_stop_mining"));
        }
        var open = Open(cells);
        // at the end it takes along what it has found
        var next = open.Where(IsPreferred).MinBy(cell => cell.positionId) ?? cells.Find(IsEarth) ?? open.Find(static cell => GetCellConfig(cell.cellType).isReward);
        return (next, next == null ? Texts.Get("halloween", "nothing_to_mining") : "");
    }
}
