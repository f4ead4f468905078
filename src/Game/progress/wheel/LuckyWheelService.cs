namespace Lanternhold;

[Content("Collection/online_reward/lucky_wheel_config")]
public sealed class LuckyWheelCollection
{
    /// <summary>Wheels; the first one turns.</summary>
    public LuckyWheelConfig[] dataGroups = [];
}

public sealed class LuckyWheelConfig
{
    public int group;

    /// <summary>What lies on the wheel, clockwise from the top.</summary>
    public LuckyWheelSubConfig[] luckyWheelConfigs = [];
}

public sealed class LuckyWheelSubConfig
{
    /// <summary>Its place on the wheel.</summary>
    public int id;

    /// <summary>One is paid, of several another one each day; and so much more for each map that the player has reached.</summary>
    public Reward[] rewards = [];
    public float valueBonus;

    public float baseRate;

    /// <summary>What each spin since it was last won adds to its rate.</summary>
    public float bonusRate;

    public Reward GetReward() => new RewardWithBonus { reward = rewards[TimeService.GetCurrentDayGmt0() % rewards.Length], valueBonus = valueBonus }.Grown();

    /// <summary>The prize of the day.</summary>
    public bool IsGreat => rewards.Length > 1;
}

[Kept(DataPlayerType.PlayerLuckyWheel)]
public sealed class PlayerLuckyWheel : PlayerRecord
{
    /// <summary>Spins since each thing was last won, by its place.</summary>
    [Key("3"), Range(0, 1e6)] public Dictionary<int, int> bonusRateDict = [];
}

/// <summary>What a spin has won: its place on the wheel, and what the player got for it.</summary>
public sealed record WheelWin(int Index, List<Reward> Rewards);

/// <summary>A wheel with prizes, turned for chips. What did not come for long comes sooner.</summary>
public static class LuckyWheelService
{
    const string source = "lucky_wheel";

    public static LuckyWheelSubConfig[] Prizes => Assets.Load<LuckyWheelCollection>()?.dataGroups is [var wheel, ..] ? wheel.luckyWheelConfigs : [];

    /// <summary>Chips that wait to be spent.</summary>
    public static int Chips => (int)MoneyService.GetMoney(MoneyType.Chip).number;

    /// <summary>How many times it gives what lies on it: more than once in a lucky hour.</summary>
    public static float Multiplier => Math.Max(1, MoneyService.GetMoney(MoneyType.XLuckyWheelReward).number);

    /// <summary>
    /// Spins once or several times, a chip each. It pays, draws and hands over at once, so that nothing is lost while the wheel still turns.
    /// Null when the player lacks chips or there is nothing to win.
    /// </summary>
    public static List<WheelWin>? Spin(int times = 1)
    {
        if (Chips < times || Draw() is not (>= 0 and var index)) return null;
        MoneyService.SubOne(MoneyType.Chip, times, source, times == 1 ? $"{source}_spin" : $"{source}_spin_{times}");
        var missed = Player.Change<PlayerLuckyWheel>().bonusRateDict;
        // all spins count for the chances of the second one already
        for (var at = 0; at < Prizes.Length; at++) missed[at] = missed.GetValueOrDefault(at) + times;
        var won = new List<WheelWin>();
        while (true)
        {
            missed[index] = 0;
            var reward = Prizes[index].GetReward();
            reward.resNumber *= Multiplier;
            // the purse must not tell before the wheel does
            won.Add(new(index, RewardsService.RecievedAReward(reward, PurchaseType.Currency, source, source, isEmitEvent: false)));
            if (won.Count == times) return won;
            if (Draw() is >= 0 and var next) index = next;
        }
    }

    /// <summary>The place of a prize; -1 when none can come.</summary>
    static int Draw()
    {
        var missed = Player.Get<PlayerLuckyWheel>().bonusRateDict;
        return U.GetRandomIndexFromListRate([.. Prizes.Select((prize, at) => MathF.Floor(prize.baseRate + prize.bonusRate * missed.GetValueOrDefault(at)))]);
    }
}
