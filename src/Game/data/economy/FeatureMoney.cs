namespace Lanternhold;

/// <summary>
/// The currencies of a feature, and what the rest of the game has to know of them. It is found because it is there:
/// <c>sealed class WheelMoney() : FeatureMoney(FeatureType.LuckyWheel, MoneyType.Chip);</c> Nobody sells them before the feature is open.
/// </summary>
public abstract class FeatureMoney(FeatureType? feature, params MoneyType[] things)
{
    /// <summary>Things that one has or has not; their icons show no amount.</summary>
    public MoneyType[] Owned { get; protected init; } = [];

    /// <summary>Benefits that pay every day, and what.</summary>
    public Dictionary<MoneyType, MoneyType> Daily { get; protected init; } = [];

    /// <summary>They pay on such days alone; without it, on all.</summary>
    public Func<bool>? PaysWhile { get; protected init; }

    /// <summary>The window where one is spent: a press on its counter leads there.</summary>
    public Dictionary<MoneyType, string> SpentIn { get; protected init; } = [];

    /// <summary>What one has so much of.</summary>
    public MoneyType[] Things => things;

    public static IReadOnlyList<FeatureMoney> All => field ??= Family.Members<FeatureMoney>();

    /// <summary>The feature without which a currency is of no use; nothing for those of everybody.</summary>
    public static FeatureType? OwnerOf(MoneyType money) => All.FirstOrDefault(one => one.Has(money))?.Feature;

    /// <summary>Nothing for what has no window of its own to be spent in.</summary>
    public static string WindowOf(MoneyType money) => All.Select(one => one.SpentIn.GetValueOrDefault(money)).FirstOrDefault(static window => window != null) ?? "";

    FeatureType? Feature => feature;

    bool Has(MoneyType money) => things.Contains(money) || Owned.Contains(money) || Daily.ContainsKey(money);
}
