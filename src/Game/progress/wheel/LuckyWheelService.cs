namespace Lanternhold;

[Content("Collection/online_reward/lucky_wheel_config")]
public sealed class LuckyWheelCollection
{
    /// <summary>What lies on the wheel, clockwise from the top.</summary>
    public LuckyWheelSubConfig[] dataGroups = [];
}

public sealed class LuckyWheelSubConfig
{
    public RewardWithBonus reward = new();
    public float baseRate;

    /// <summary>What each spin since it was last won adds to its rate.</summary>
    public float bonusRate;

    public Reward GetReward() => reward.Grown();
}

[Kept(DataPlayerType.PlayerLuckyWheel)]
public sealed class PlayerLuckyWheel : PlayerRecord
{
    /// <summary>Free spins left today.</summary>
    [Key("1"), Range(0, 100)] public int freeCount = 1;

    /// <summary>Spins since each thing was last won, by its place.</summary>
    [Key("3"), Range(0, 1e6)] public Dictionary<int, int> bonusRateDict = [];

    public override void OnNewDay() => freeCount = 1;
}

/// <summary>A wheel with prizes: one spin a day is free, others cost chips. What did not come for long comes sooner.</summary>
public static class LuckyWheelService
{
    const string source = "lucky_wheel";

    static PlayerLuckyWheel wheel => Player.Get<PlayerLuckyWheel>();

    public static LuckyWheelSubConfig[] Prizes => Assets.Load<LuckyWheelCollection>()!.dataGroups;
    public static Resource Price { get; } = new(MoneyType.Chip, 1);

    public static bool IsFreeSpin() => wheel.freeCount > 0;

    /// <summary>Spins that wait.</summary>
    public static int CountWaiting() => wheel.freeCount + (int)MoneyService.GetMoney(MoneyType.Chip).number;

    static float GetLastRate(int index) => Prizes[index].baseRate + Prizes[index].bonusRate * wheel.bonusRateDict.GetValueOrDefault(index);

    /// <summary>Pays, draws and hands over at once, so that nothing is lost while the wheel still turns. Null when the player can't pay; he is told.</summary>
    public static (int Index, Reward Reward)? Spin()
    {
        if (IsFreeSpin()) Player.Change<PlayerLuckyWheel>().freeCount--;
        else if (!MoneyService.IsEnoughMoney(Price, showPopup: true) || !MoneyService.SubOne(Price, source, $"{source}_spin")) return null;
        var prizes = Prizes;
        var index = U.GachaIndex([.. prizes.Select((_, at) => GetLastRate(at))]).Index;
        var counts = Player.Change<PlayerLuckyWheel>().bonusRateDict;
        for (var at = 0; at < prizes.Length; at++) counts[at] = at == index ? 0 : counts.GetValueOrDefault(at) + 1;
        var reward = prizes[index].GetReward();
        // the purse must not tell before the wheel does
        RewardsService.RecievedAReward(reward, PurchaseType.Currency, source, source, isEmitEvent: false);
        return (index, reward);
    }
}
