namespace Lanternhold;

/// <summary>A gold rush, in which digging is free but time is short, and the time in which all that is uncovered counts twice.</summary>
public static partial class HalloweenMiningService
{
    static long Now => TimeService.GetCurrentTimeGmt0();

    // ---- gold rush

    /// <summary>Seconds until the gold rush is over; 0 when it is, or there is none.</summary>
    public static long GetGoldRushTimeLeft() => !IsGoldRush || Now < Mine.goldRushStartTime ? 0 : Math.Max(0, Mine.goldRushStartTime + Config.goldRushDuration - Now);

    /// <summary>Only so many fields of a floor can bring one.</summary>
    static void AddConditionGoldRush(MiningStep step, int position)
    {
        if (Mine.goldRushNumberCheck >= Config.goldRushNumberCheck) return;
        Changed.goldRushNumberCheck++;
        if (step.Before != HalloweenMiningDataType.Default || step.BringsGoldRush) return;
        var isPoor = MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number <= Config.goldRushConditionPickaxe;
        if (!Rng.Game.Chance(Config.goldRushBaseRate + (isPoor ? Config.goldRushBonusRatePickaxe : 0))) return;
        (step.BringsGoldRush, step.Centre) = (true, position);
    }

    static void StartLevelGoldRush()
    {
        Changed.goldRushNumberCheck = Config.goldRushNumberCheck;
        Changed.setGoldRushRadarTargetPositionId.Clear();
        Changed.listGoldRushCellData = InitGoldRushListCellData();
        Changed.goldRushStartTime = Now;
    }

    /// <summary>The wall has turned into gold before the player's eyes: from now on his time runs.</summary>
    public static void StartGoldRushTime()
    {
        if (IsGoldRush) Player.Change<PlayerHalloweenMining2>().goldRushStartTime = Now;
    }

    /// <summary>Its time is up, perhaps while the player was away. What he had uncovered is his.</summary>
    public static MiningStep? StopGoldRushAndClaimReward() => IsGoldRush ? Step(Board.GetPositionCount() / 2, EndGoldRush) : null;

    static void EndGoldRush(MiningStep step)
    {
        var found = FoundInGoldRush;
        ClaimRankingPoint(GetRankingPoint(found));
        if (found.Exists(cell => cell.cellType == HalloweenMiningCellType.GoldRushStatue)) PublisherService.NotifyListener(SubjectType.HalloweenFoundGoldStatue);
        Grant(step, TakeRewards(found));
        Changed.listGoldRushCellData.Clear();
        Changed.goldRushStartTime = 0;
    }

    static List<HalloweenMiningCellData> FoundInGoldRush =>
        Open(Mine.listGoldRushCellData).FindAll(cell => cell.cellType == HalloweenMiningCellType.GoldRushStatue || GetCellConfig(cell.cellType).isReward);

    /// <summary>Takes what the golden sleeper has. Below him is the lift out of the gold rush. Nothing when he has gone.</summary>
    public static List<Reward>? ClaimGoldStatue()
    {
        if (Mine.listGoldRushCellData.Find(cell => cell.cellType == HalloweenMiningCellType.GoldRushStatue) is not { } statue || !IsCellActive(statue)) return null;
        return Step(statue.positionId, step =>
        {
            ClaimRankingPoint(GetRankingPoint([statue]));
            PublisherService.NotifyListener(SubjectType.HalloweenFoundGoldStatue);
            Grant(step, TakeRewards([statue]));
            Changed.listGoldRushCellData.Add(new() { positionId = statue.positionId, cellType = HalloweenMiningCellType.GoldRushGate });
        }).Found;
    }

    // ---- double rewards

    static void AddConditionX2Reward(MiningStep step, int position, bool isOneOfMany)
    {
        if (step.Before == HalloweenMiningDataType.X2Reward)
        {
            if (Open(Mine.listCellData).Exists(cell => cell.positionId == position && GetCellConfig(cell.cellType).isAbleX2Reward)) Changed.setX2RewardTargetPositionId.Add(position);
            // many at once count as one
            if (!isOneOfMany) TrySubRemainValue(step);
        }
        else if (Mine.x2RewardRemainValue > 0) Changed.x2RewardRemainValue = Math.Min(1, Mine.x2RewardRemainValue + Config.x2RewardUsagePercent);
        else if (++Changed.x2RewardNumberBreak >= Config.x2RewardNumberBreak)
        {
            (Changed.x2RewardNumberBreak, Changed.x2RewardRemainValue) = (0, 1);
            StartLevelX2Reward();
        }
    }

    static void TrySubRemainValue(MiningStep step)
    {
        if (step.Before != HalloweenMiningDataType.X2Reward) return;
        Changed.x2RewardRemainValue = Math.Max(0, Mine.x2RewardRemainValue - Config.x2RewardUsagePercent);
        if (Mine.x2RewardRemainValue == 0) Turn(HalloweenMiningCellType.X2RewardGround, HalloweenMiningCellType.Ground);
    }

    static void StartLevelX2Reward() => Turn(HalloweenMiningCellType.Ground, HalloweenMiningCellType.X2RewardGround);

    static void Turn(HalloweenMiningCellType from, HalloweenMiningCellType to)
    {
        foreach (var cell in Changed.listCellData) if (cell.cellType == from) cell.cellType = to;
    }

    /// <summary>How much of the double time is left, or how near it is.</summary>
    public static float GetX2RewardProgressionValue() => Mine.x2RewardRemainValue > 0 ? Mine.x2RewardRemainValue : (float)Mine.x2RewardNumberBreak / Config.x2RewardNumberBreak;

    public static string GetTextTimeX2RewardRemainValue() => Mine.x2RewardRemainValue > 0
        ? Texts.Get("halloween", "remain_times_x2", MathF.Round(Mine.x2RewardRemainValue / Config.x2RewardUsagePercent), MathF.Round(1 / Config.x2RewardUsagePercent))
        : Texts.Get("halloween", "x2_to_come");
}
