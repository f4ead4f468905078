namespace Lanternhold;

/// <summary>What clears or marks many fields at once: a Bang Stick, a Sniffer, a miner who wakes up.</summary>
public static partial class HalloweenMiningService
{
    /// <summary>Seconds from one ring of a bang to the next, and between two blows of a miner.</summary>
    const float bangWave = .1f, minerBlow = .15f;
    const int minerBlows = 5;

    /// <summary>The fields that a tool would reach from there.</summary>
    public static List<int> GetListTarget(MoneyType tool, int position) =>
        tool == MoneyType.HalloweenBoosterRadar ? Board.GetListPositionIdWithinRadius(position, Config.radarRadius) : [.. Board.GetListPositionSameRowOrColumn(position).SelectMany(ring => ring)];

    /// <summary>Uses one of the player's tools. Nothing when he has none.</summary>
    public static MiningStep? UseBooster(MoneyType tool, int position)
    {
        if (tool == MoneyType.HalloweenBoosterDynamite && !Open(GetListCellData()).Exists(cell => IsCover(cell) && GetListTarget(tool, position).Contains(cell.positionId)))
        {
            TellNothingLeft();
            return null;
        }
        if (FeastShow.IsOver(GameEvent.EventType.Halloween) || !MoneyService.Pay(new(tool, 1), source, "using_booster")) return null;
        return Step(position, step =>
        {
            if (tool == MoneyType.HalloweenBoosterRadar) UseRadar(step, position);
            else UseDynamite(step, position);
        });
    }

    /// <summary>It marks what is hidden, and takes nothing away.</summary>
    static void UseRadar(MiningStep step, int position)
    {
        PublisherService.NotifyListener(SubjectType.HalloweenUseRadar);
        ClaimRankingPoint(GetCellConfig(HalloweenMiningCellType.BoosterRadar).rankingPoint);
        Smelled.UnionWith(GetListTarget(MoneyType.HalloweenBoosterRadar, position));
        step.Blows.Add(new(position, 0, "fx_radar"));
    }

    /// <summary>One that was found counts for all that it clears; one from the purse for itself.</summary>
    static void UseDynamite(MiningStep step, int position, HalloweenMiningCellData? found = null)
    {
        PublisherService.NotifyListener(SubjectType.HalloweenUseDynamite);
        var covers = Open(GetListCellData()).FindAll(IsCover);
        var points = GetCellConfig(HalloweenMiningCellType.BoosterDynamite).rankingPoint;
        if (found != null) Take(step, found);
        var (after, isAny) = (0f, found != null);
        foreach (var ring in Board.GetListPositionSameRowOrColumn(position))
        {
            foreach (var place in ring)
            {
                if (covers.Find(cover => cover.positionId == place) is not { } cover) { step.Blows.Add(new(place, after, "fx_dynamite")); continue; }
                if (found != null) points += GetCellConfig(cover.cellType).rankingPoint;
                Break(step, cover, after, "fx_dynamite", isOneOfMany: true);
                isAny = true;
            }
            after += bangWave;
        }
        ClaimRankingPoint(points);
        if (isAny) TrySubRemainValue(step);
    }

    /// <summary>He clears five fields, wherever he likes.</summary>
    static void UseMiner(MiningStep step, HalloweenMiningCellData miner)
    {
        var covers = Open(GetListCellData()).FindAll(IsCover);
        Rng.Game.Shuffle(covers);
        List<HalloweenMiningCellData> targets = [.. covers.Take(minerBlows)];
        ClaimRankingPoint(GetRankingPoint([miner, .. targets]));
        Take(step, miner);
        for (var i = 0; i < minerBlows; i++)
            if (i < targets.Count) Break(step, targets[i], i * minerBlow, "fx_miner", isOneOfMany: true);
            else step.Blows.Add(new(Rng.Game.Range(0, Board.GetPositionCount()), i * minerBlow, "fx_miner"));
        if (targets.Count > 0) TrySubRemainValue(step);
    }
}
