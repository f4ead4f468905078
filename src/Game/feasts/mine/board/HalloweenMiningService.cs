namespace Lanternhold;

/// <summary>A blow that falls somewhere in the mine, so many seconds after the press, and what it takes away.</summary>
public readonly record struct MiningBlow(int Position, float After, string Effect, HalloweenMiningCellData? Cell = null);

/// <summary>What a press in the mine has done. All of it has happened and is saved with the step; this is for whoever shows it.</summary>
public sealed class MiningStep(HalloweenMiningDataType before, int centre)
{
    /// <summary>What went on before, and goes on since.</summary>
    public HalloweenMiningDataType Before => before;
    public HalloweenMiningDataType After { get; internal set; }
    public bool IsNewFloor { get; internal set; }

    /// <summary>From where the change of the whole wall begins.</summary>
    public int Centre { get; internal set; } = centre;
    public List<MiningBlow> Blows { get; } = [];

    /// <summary>What was taken along.</summary>
    public List<Reward> Found { get; } = [];

    internal bool BringsGoldRush;
}

/// <summary>
/// The rules of the pumpkin mine: a wall of fields, things behind them, a sleeper of stone and the lift below him. Each press is one step: what it costs,
/// breaks and brings happens together.
/// </summary>
public static partial class HalloweenMiningService
{
    const string source = "halloween", claimId = "claim_all_mining_reward";

    static PlayerHalloweenMining2 Mine => Player.Get<PlayerHalloweenMining2>();
    static PlayerHalloweenMining2 Changed => Player.Change<PlayerHalloweenMining2>();

    public static HalloweenMiningCommonConfig Config => Assets.Load<HalloweenMiningCommonCollection>()!.dataGroups;
    public static BoardHelper Board => new(Config.rowCount, Config.columnCount);

    public static HalloweenMiningCellConfig GetCellConfig(HalloweenMiningCellType type) => Assets.Load<HalloweenMiningCellCollection>()![type];

    public static HalloweenMiningDataType GetActiveMiningDataType() =>
        Mine.listGoldRushCellData.Count > 0 ? HalloweenMiningDataType.GoldRush : Mine.x2RewardRemainValue > 0 ? HalloweenMiningDataType.X2Reward : HalloweenMiningDataType.Default;

    static bool IsGoldRush => GetActiveMiningDataType() == HalloweenMiningDataType.GoldRush;

    /// <summary>The wall before which the player stands.</summary>
    public static List<HalloweenMiningCellData> GetListCellData() => IsGoldRush ? Mine.listGoldRushCellData : Mine.listCellData;

    static HashSet<int> Smelled => IsGoldRush ? Mine.setGoldRushRadarTargetPositionId : Mine.setRadarTargetPositionId;

    public static int GetMiningLevel() => Mine.level;

    // ---- what lies open

    static IEnumerable<int> Places(HalloweenMiningCellData cell) =>
        GetCellConfig(cell.cellType) is var config ? Board.GetListFillPositionId(cell.positionId, config.cellSizeRowCount, config.cellSizeColumnCount) : [];

    /// <summary>The uppermost layer at each place.</summary>
    static int[] Tops(List<HalloweenMiningCellData> cells)
    {
        var tops = new int[Board.GetPositionCount()];
        Array.Fill(tops, int.MinValue);
        foreach (var cell in cells)
            foreach (var place in Places(cell)) tops[place] = Math.Max(tops[place], GetCellConfig(cell.cellType).layerOrder);
        return tops;
    }

    /// <summary>Those on which nothing lies any more.</summary>
    static List<HalloweenMiningCellData> Open(List<HalloweenMiningCellData> cells)
    {
        var tops = Tops(cells);
        return cells.FindAll(cell => Places(cell).All(place => tops[place] <= GetCellConfig(cell.cellType).layerOrder));
    }

    /// <summary>What can be pressed at a place.</summary>
    public static HalloweenMiningCellData? GetOpen(int position) => Open(GetListCellData()).Find(cell => Places(cell).Contains(position));

    public static bool IsCellActive(HalloweenMiningCellData cell) => Open(GetListCellData()).Contains(cell);

    /// <summary>Those of which something can be seen.</summary>
    public static List<HalloweenMiningCellData> GetListSeenCellData()
    {
        var (cells, tops) = (GetListCellData(), Tops(GetListCellData()));
        return cells.FindAll(cell => Places(cell).Any(place => tops[place] <= GetCellConfig(cell.cellType).layerOrder));
    }

    /// <summary>Covered places of which the Sniffer knows that they hide something.</summary>
    public static List<int> GetListRadarPreview()
    {
        var (cells, tops) = (GetListCellData(), Tops(GetListCellData()));
        var hiding = cells.Where(cell => GetCellConfig(cell.cellType).radarPreviewContainerId != 0).SelectMany(cell => Places(cell).Where(place => tops[place] > GetCellConfig(cell.cellType).layerOrder));
        return [.. hiding.Intersect(Smelled)];
    }

    // ---- digging

    /// <summary>What a thing in the mine costs.</summary>
    public static Resource GetRequireToMining(HalloweenMiningCellType type) => new(MoneyType.HalloweenPickaxe, GetCellConfig(type).baseNumberPickaxeRequire);

    /// <summary>Digs, opens or takes something. Nothing when that can't be, which the player is told.</summary>
    public static MiningStep? TryMineCell(HalloweenMiningCellData cell)
    {
        if (FeastShow.IsOver(GameEvent.EventType.Halloween) || !GetListCellData().Contains(cell)) return null;
        var price = GetRequireToMining(cell.cellType);
        if (price.number > 0 && !MoneyService.IsEnoughMoney(price, showPopup: true)) return null;
        if (!IsCellActive(cell))
        {
            SoundManager.Play("mine_covered");
            UILoader.ShowNotification("halloween", "noti_not_active_cell");
            return null;
        }
        if (price.number > 0)
        {
            MoneyService.SubOne(price, source, source);
            PublisherService.NotifyListener(SubjectType.HalloweenMiningTime, (int)price.number);
        }
        return Step(cell.positionId, Act(cell));
    }

    static Action<MiningStep> Act(HalloweenMiningCellData cell) => cell.cellType switch
    {
        _ when IsCover(cell) => step => Break(step, cell),
        HalloweenMiningCellType.StatueSmall or HalloweenMiningCellType.StatueMedium or HalloweenMiningCellType.StatueBig => _ => FindStatue(cell),
        HalloweenMiningCellType.Gate => GoDown,
        HalloweenMiningCellType.GoldRushGate => EndGoldRush,
        HalloweenMiningCellType.Miner => step => UseMiner(step, cell),
        HalloweenMiningCellType.BoosterRadar => step => { Take(step, cell); UseRadar(step, cell.positionId); },
        HalloweenMiningCellType.BoosterDynamite => step => UseDynamite(step, cell.positionId, cell),
        _ => step => ClaimAllReward(step),
    };

    /// <summary>Everything that a press changes. What comes over the whole mine comes when it is over.</summary>
    static MiningStep Step(int centre, Action<MiningStep> act)
    {
        Player.Change<PlayerHalloweenMining2>();
        var step = new MiningStep(GetActiveMiningDataType(), centre);
        act(step);
        if (step.BringsGoldRush) StartLevelGoldRush();
        step.After = GetActiveMiningDataType();
        return step;
    }

    static bool IsCover(HalloweenMiningCellData cell) => cell.cellType is HalloweenMiningCellType.Ground or HalloweenMiningCellType.HardObject or HalloweenMiningCellType.GoldRushGround or HalloweenMiningCellType.X2RewardGround;

    static void Remove(HalloweenMiningCellData cell) => GetListCellData().Remove(cell);

    static void Take(MiningStep step, HalloweenMiningCellData cell)
    {
        Remove(cell);
        step.Blows.Add(new(cell.positionId, 0, "", cell));
    }

    /// <summary>Takes a field away, and looks what that brings.</summary>
    static void Break(MiningStep step, HalloweenMiningCellData cell, float after = 0, string? effect = null, bool isOneOfMany = false)
    {
        var type = cell.cellType;
        Remove(cell);
        if (!isOneOfMany) ClaimRankingPoint(GetCellConfig(type).rankingPoint);
        step.Blows.Add(new(cell.positionId, after, effect ?? type switch
        {
            HalloweenMiningCellType.GoldRushGround => "fx_break_ground_gold",
            HalloweenMiningCellType.X2RewardGround => "fx_break_ground_Pumpkin",
            _ => "fx_break_ground",
        }, cell));
        if (type is HalloweenMiningCellType.Ground or HalloweenMiningCellType.X2RewardGround)
        {
            AddConditionGoldRush(step, cell.positionId);
            TryAddDailyIAACell(cell.positionId);
        }
        AddConditionX2Reward(step, cell.positionId, isOneOfMany);
    }

    static void ClaimRankingPoint(int points) => (Changed.points, Changed.run) = (Mine.points + points, EventService.GetEvent(GameEvent.EventType.Halloween)?.EventId ?? Mine.run);

    static int GetRankingPoint(IEnumerable<HalloweenMiningCellData> cells) => cells.Sum(cell => GetCellConfig(cell.cellType).rankingPoint);

    // ---- what is found

    /// <summary>Where nothing was, somebody may have left a film: once a floor, and only so often a day.</summary>
    static void TryAddDailyIAACell(int position)
    {
        if (Mine.isShowDailyIAACurrentLevel || !MineFinds.HasFilm || Mine.listCellData.Exists(cell => Places(cell).Contains(position)) || !Rng.Game.Chance(HalloweenService.Config.rateDailyIaaHalloween)) return;
        Changed.isShowDailyIAACurrentLevel = true;
        Changed.listCellData.Add(new() { positionId = position, cellType = HalloweenMiningCellType.DailyIAA });
    }

    /// <summary>The player has watched a film that he had found. Nothing when it has gone meanwhile.</summary>
    public static MiningStep? TakeFilm(HalloweenMiningCellData film) => !Mine.listCellData.Contains(film) ? null : Step(film.positionId, step =>
    {
        Changed.listCellData.Remove(film);
        step.Blows.Add(new(film.positionId, 0, "", film));
        Grant(step, MineFinds.Watch());
    });

    /// <summary>Takes along all that lies open.</summary>
    static void ClaimAllReward(MiningStep step)
    {
        var found = Open(GetListCellData()).FindAll(cell => GetCellConfig(cell.cellType).isReward);
        ClaimRankingPoint(GetRankingPoint(found));
        Grant(step, TakeRewards(found));
        foreach (var cell in found) step.Blows.Add(new(cell.positionId, 0, "", cell));
    }

    /// <summary>What things are worth that leave the mine now.</summary>
    static List<Reward> TakeRewards(List<HalloweenMiningCellData> found)
    {
        var rewards = found.SelectMany(cell => GetCellConfig(cell.cellType).GetListReward(!IsGoldRush && Changed.setX2RewardTargetPositionId.Remove(cell.positionId))).ToList();
        found.ForEach(Remove);
        return rewards;
    }

    static void Grant(MiningStep step, IEnumerable<Reward> rewards) =>
        step.Found.AddRange(RewardsService.RecieveManyRewards(RewardsService.FixDuplicateRewards(rewards), PurchaseType.Free, source, claimId, isShowPopup: false));

    /// <summary>Something lies there that counts twice.</summary>
    public static bool GetIsX2RewardAtPosition(int position) => !IsGoldRush && Mine.setX2RewardTargetPositionId.Contains(position);

    /// <summary>The feast is over: what lay open, and what the sleeper guards whom the player has found.</summary>
    internal static List<Reward> TakeLeft()
    {
        if (Mine.level == 0) return [];
        List<Reward> left = IsGoldRush ? TakeRewards(FoundInGoldRush) : [];
        Changed.listGoldRushCellData.Clear();
        left.AddRange(TakeRewards(Open(Mine.listCellData).FindAll(cell => GetCellConfig(cell.cellType).isReward)));
        if (Mine.halloweenStatueDataCache is { } statue) left.AddRange(GetStatueRewards(statue, GetStatueEnd(statue)));
        return RewardsService.FixDuplicateRewards(left).ToList();
    }
}
