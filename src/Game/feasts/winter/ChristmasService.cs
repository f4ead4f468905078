namespace Lanternhold;

/// <summary>What a turn at the long table has won: the place of its plate, and what the player got for it.</summary>
public sealed record RewardEventRoll(int index, List<Reward> rewards);

/// <summary>
/// The longest night: a table with sixteen plates, and seven small doors. Whoever has not won one of the four winter things for long gets one for certain.
/// </summary>
public static class ChristmasService
{
    const string source = "christmas", checkinSource = "christmas_checkin";

    /// <summary>So many turns bring a winter thing, as long as one is left.</summary>
    public const int Insurance = 100;

    static PlayerChristmasRoll Record => Player.Get<PlayerChristmasRoll>();
    static PlayerChristmasDailyCheckin Doors => Player.Get<PlayerChristmasDailyCheckin>();

    static bool IsRunning => EventService.IsRunning(GameEvent.EventType.Christmas);

    // ---- the table

    public static BaseEventRollConfigData[] Plates => Assets.Load<ChristmasRollConfigCollection>()?.dataGroups ?? [];

    public static CostRequire GetRollCost(int count) => Assets.Load<ChristmasRollCostCollection>()!.dataGroups.First(row => row.gachaCount == count).cost;

    /// <summary>How often a plate can still be won; nothing for those without an end.</summary>
    public static int? CountLeft(BaseEventRollConfigData plate) => plate.limit > 0 ? Math.Max(0, plate.limit - Record.rewardDict.GetValueOrDefault(plate.id)) : null;

    /// <summary>The plates on which something lies.</summary>
    public static List<BaseEventRollConfigData> Left => [.. Plates.Where(plate => CountLeft(plate) != 0)];

    /// <summary>In how many turns one of the winter things comes for certain; nothing when he has them all.</summary>
    public static int? GetInsurance() => Left.Exists(plate => plate.IsItem) ? Insurance - Record.numberGacha : null;

    /// <summary>Pays for some turns, draws and hands over. Nothing when the player can't pay, who is told then, or the feast is over.</summary>
    public static List<RewardEventRoll>? Roll(int count)
    {
        var price = GetRollCost(count);
        if (!IsRunning || Left.Count == 0 || !MoneyService.Pay(price.GetResource(), source, "roll")) return null;
        var (won, record) = (new List<RewardEventRoll>(), Player.Change<PlayerChristmasRoll>());
        while (won.Count < count && Draw() is { } plate)
        {
            record.rewardDict[plate.id] = record.rewardDict.GetValueOrDefault(plate.id) + 1;
            record.numberGacha = plate.IsItem ? 0 : record.numberGacha + 1;
            // the purse must not tell before the light does
            won.Add(new(plate.id, RewardsService.RecievedAReward(plate.reward.GetCopy(), PurchaseType.Currency, source, "roll", isEmitEvent: false)));
        }
        return won;
    }

    static BaseEventRollConfigData? Draw()
    {
        var left = Left;
        if (Record.numberGacha + 1 >= Insurance && left.FindAll(plate => plate.IsItem) is { Count: > 0 } items) return Rng.Game.Pick(items);
        return U.Pick(left, static plate => plate.weight);
    }

    // ---- the small doors

    public static BaseEventDailyCheckinData[] Days => Assets.Load<ChristmasDailyCheckinRewardsCollection>()?.dataGroups ?? [];

    public static int CountOpened => Math.Min(Days.Length, Doors.rewardIndex + (Doors.isClaim ? 1 : 0));

    /// <summary>The door that can be opened today; -1 when that was done.</summary>
    public static int Today => IsRunning && !Doors.isClaim && Doors.rewardIndex < Days.Length ? Doors.rewardIndex : -1;

    /// <summary>Opens today's door, and no other.</summary>
    public static bool Open(BaseEventDailyCheckinData day)
    {
        if (day.id != Today) return false;
        Player.Change<PlayerChristmasDailyCheckin>().isClaim = true;
        RewardsService.RecieveReward(day.reward.GetCopy(), PurchaseType.Free, checkinSource, $"{checkinSource}_{day.id}");
        return true;
    }

    // ---- what waits

    public static int CountTurns => IsRunning && MoneyService.IsEnoughMoney(GetRollCost(1)) ? 1 : 0;

    public static int CountNews() => CountTurns + (Today >= 0 ? 1 : 0) + Player.Get<PlayerChristmasDailyQuest>().CountWaiting() + PackFamilies.ChristmasPacks.CountNews();
}

/// <summary>The longest night of the year, from its own window to the last sock.</summary>
sealed class WinterFeast : FeastFeature
{
    public WinterFeast() : base(GameEvent.EventType.Christmas, "winter") => (Window, News) = (ModalKey.Christmas, ChristmasService.CountNews);

    // whoever has met Pim knows what a stall is
    public override FeatureType? Needs => FeatureType.Shop;
}

public static partial class ModalKey { public const string Christmas = "screen_christmas"; }
