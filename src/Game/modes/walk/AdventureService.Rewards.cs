namespace Lanternhold;

// What battles cost and pay, and what shoes for the road give besides.
public static partial class AdventureService
{
    /// <summary>What a stage pays, twice for whoever has golden shoes.</summary>
    public static Reward[] GetBattleReward(int stage, bool ignoreX2Reward = false)
    {
        var rewards = Copy(Array.Find(Assets.Load<AdventureStageRewardCollection>()?.dataGroups ?? [], row => row.stageId == stage)?.rewards);
        if (!ignoreX2Reward && MoneyService.GetMoney(MoneyType.X2RewardAdventure).number is > 0 and var times) foreach (var reward in rewards) reward.resNumber *= times;
        return RewardsService.FixDuplicateRewardsArray(rewards);
    }

    /// <summary>A ticket; Glowstones for whoever has none, and nothing with diamond shoes.</summary>
    public static Resource? GetBattleRequire() => IsActiveDiamond() ? null
        : MoneyService.GetMoney(MoneyType.AdventureTicket).number >= 1 ? new(MoneyType.AdventureTicket, 1) : new(MoneyType.Gem, Common.gemEnterDungeonPrice);

    /// <summary>Diamond shoes open gates at once, light both candles for nothing, and fight for nothing.</summary>
    public static bool IsActiveDiamond() => AdventurePasses.HasDiamond;

    // ---- shoes

    static IEnumerable<AdventureProgressModel> Behind => Road.dataGroups.Where(static row => row.order < Run.HighestNode);

    /// <summary>Rows over which diamond shoes jump.</summary>
    static IEnumerable<AdventureProgressModel> Skipped => Road.dataGroups.Where(static row => row.order >= Run.HighestNode && row.order < Common.diamondSkipStep);

    /// <summary>All that the battles of this walk have paid so far: golden shoes pay it once more.</summary>
    public static Reward[] GetRewardPass() => Sum(Behind.Select(static row => row.details.ElementAtOrDefault(GetPassThroughNode(row.order))), ignoreX2Reward: false);

    /// <summary>What a pass pays at once, beside what is in it: the battles behind the player, and all of those that it jumps over.</summary>
    internal static IEnumerable<Reward> GetRewardPass(int pass) => pass switch
    {
        AdventurePasses.golden => GetRewardPass(),
        AdventurePasses.diamond => GetRewardPass().Concat(Sum(Skipped.SelectMany(static row => row.details), ignoreX2Reward: false)),
        _ => Sum(Skipped.SelectMany(static row => row.details), ignoreX2Reward: true),
    };

    static Reward[] Sum(IEnumerable<AdventureSlotDetail?> stations, bool ignoreX2Reward) => RewardsService.FixDuplicateRewardsArray(
        stations.Where(static station => station?.slotType == AdventureSlotTypes.Battle).SelectMany(battle => GetBattleReward(GetStageId(battle!.Value(0)), ignoreX2Reward)));

    /// <summary>Diamond shoes jump ahead, and small candles behind the player become big ones.</summary>
    internal static void OnPurchaseAdventurePack(int pass)
    {
        if (pass != AdventurePasses.golden)
        {
            // who only exchanges the soles gets no candles that he has jumped over
            var reached = Run.HighestNode;
            if (Run.HighestNode < Common.diamondSkipStep) SetPassNode(Common.diamondSkipStep, GetFirstSlot(Run.HighestNode));
            if (pass == AdventurePasses.diamond) reached = Run.HighestNode;
            foreach (var shrine in Road.dataGroups.Where(row => row.order < reached).SelectMany(static row => row.details).Where(static slot => slot.slotType == AdventureSlotTypes.Shrine))
            {
                Changed.ShrineOwned.Remove(GetShrineId(shrine.Value(0)));
                AddShrine(GetShrineId(shrine.Value(1)));
            }
        }
        EventManager.Emit(EventName.AdventureMode.PassNode);
    }
}
