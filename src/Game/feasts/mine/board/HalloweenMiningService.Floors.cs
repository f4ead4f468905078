namespace Lanternhold;

/// <summary>How floors are made.</summary>
public static partial class HalloweenMiningService
{
    static HalloweenMiningLevelCollection Levels => Assets.Load<HalloweenMiningLevelCollection>("Collection/events/halloween/halloween_mining_level_config")!;
    static HalloweenMiningLevelCollection GoldRushLevels => Assets.Load<HalloweenMiningLevelCollection>("Collection/events/halloween/halloween_mining_level_gold_rush_config")!;

    /// <summary>The player comes to the mine: the first time of each feast somebody has to dig the first floor.</summary>
    public static void Enter()
    {
        HalloweenService.GrowPickaxes();
        if (Mine.level == 0) GenerateNewLevel();
    }

    /// <summary>The lift, if it lies open there.</summary>
    public static HalloweenMiningCellData? GetLift(int position) =>
        Open(GetListCellData()).Find(cell => cell.cellType is HalloweenMiningCellType.Gate or HalloweenMiningCellType.GoldRushGate && Places(cell).Contains(position));

    /// <summary>The lift takes along all that lies open, and goes down.</summary>
    static void GoDown(MiningStep step)
    {
        ClaimAllReward(step);
        step.IsNewFloor = true;
        GenerateNewLevel();
    }

    /// <summary>Digs that floor anew.</summary>
    public static void GoTo(int floor)
    {
        Player.Change<PlayerHalloweenMining2>().level = floor - 1;
        GenerateNewLevel();
    }

    static void GenerateNewLevel()
    {
        var mine = Player.Change<PlayerHalloweenMining2>();
        mine.level++;
        mine.setRadarTargetPositionId.Clear();
        mine.setX2RewardTargetPositionId.Clear();
        (mine.goldRushNumberCheck, mine.currentOpenMysteryPot, mine.isShowDailyIAACurrentLevel) = (0, 0, false);
        mine.listCellData = InitListCellData(Levels[mine.level]);
        if (mine.x2RewardRemainValue > 0) StartLevelX2Reward();
    }

    /// <summary>Earth everywhere, and behind it a sleeper, perhaps an odd pot, and what the floor has. What finds no room is left out.</summary>
    static List<HalloweenMiningCellData> InitListCellData(HalloweenMiningLevelConfig level)
    {
        var floor = new Floor(HalloweenMiningCellType.Ground);
        floor.Place(GetStatueType(level));
        if (IsHasMysteryPot()) floor.Place(HalloweenMiningCellType.MysteryPot);
        foreach (var type in GetListLevelCellType(level))
            if (floor.Place(type) is { } position && GetCellConfig(type).isHasHardObject) floor.Cells.Add(new() { positionId = position, cellType = HalloweenMiningCellType.HardObject });
        return floor.Cells;
    }

    static List<HalloweenMiningCellData> InitGoldRushListCellData()
    {
        var floor = new Floor(HalloweenMiningCellType.GoldRushGround);
        floor.Place(HalloweenMiningCellType.GoldRushStatue);
        foreach (var type in GetListLevelCellType(GoldRushLevels[1])) floor.Place(type);
        return floor.Cells;
    }

    static IEnumerable<HalloweenMiningCellType> GetListLevelCellType(HalloweenMiningLevelConfig level) => level.arrCellConfig.SelectMany(row => Enumerable.Repeat(row.cellType, row.cellQuantity));

    static HalloweenMiningCellType GetStatueType(HalloweenMiningLevelConfig level) =>
        U.Pick(level.arrStatueSpawnWeight, static row => row.statueSpawnWeight)?.statueCellType ?? HalloweenMiningCellType.StatueSmall;

    static bool IsHasMysteryPot() =>
        Rng.Game.Chance(Config.mysteryPotBaseRate + (MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number >= Config.mysteryPotCondition ? Config.mysteryPotBonusRate : 0));

    /// <summary>A wall that is being furnished.</summary>
    /// <param name="cover">What lies over everything; nothing when all shall be seen.</param>
    public sealed class Floor(HalloweenMiningCellType cover = HalloweenMiningCellType.None)
    {
        readonly HashSet<int> free = [.. Enumerable.Range(0, Board.GetPositionCount())];

        public List<HalloweenMiningCellData> Cells { get; } = cover == HalloweenMiningCellType.None ? []
            : [.. Enumerable.Range(0, Board.GetPositionCount()).Select(position => new HalloweenMiningCellData { positionId = position, cellType = cover })];

        /// <summary>Puts something where there is room, and says where.</summary>
        public int? Place(HalloweenMiningCellType type)
        {
            var config = GetCellConfig(type);
            if (Board.GetRandomPositionId(free, config.cellSizeRowCount, config.cellSizeColumnCount) is not { } position) return null;
            free.ExceptWith(Board.GetListFillPositionId(position, config.cellSizeRowCount, config.cellSizeColumnCount));
            Cells.Add(new() { positionId = position, cellType = type });
            return position;
        }
    }
}
