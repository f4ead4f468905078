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

    /// <summary>The sleeper on the lift, once all earth is gone: the way on is to press him.</summary>
    public static HalloweenMiningCellData? GetLastSleeper() =>
        GetListCellData() is var cells && cells.Exists(IsCover) ? null : cells.Find(static cell => IsStatue(cell) && cell.cellType != HalloweenMiningCellType.GoldRushStatue);

    public static void TellNothingLeft() => UILoader.ShowNotification("halloween", GetLastSleeper() == null ? "nothing_to_mining" : "statue_found_stop_mining");

    /// <summary>What it digs next; nothing when all is dug up. Whether a sleeper is lifted the player decides.</summary>
    public static HalloweenMiningCellData? ChooseNext()
    {
        var cells = GetListCellData();
        if (cells.Find(IsStatue) is { } statue)
        {
            List<int> places = [.. Places(statue)];
            var covers = places.SelectMany(place => cells.Where(cell => cell.positionId == place && IsEarth(cell))).ToList();
            if (covers.Count > 0 && covers.Count < places.Count) return covers[0];
        }
        var open = Open(cells);
        // at the end it takes along what it has found
        return open.Where(IsPreferred).MinBy(cell => cell.positionId) ?? cells.Find(IsEarth) ?? open.Find(static cell => GetCellConfig(cell.cellType).isReward);
    }
}
