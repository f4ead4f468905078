namespace Lanternhold;

/// <summary>Least and greatest value of a stat; a type without a row has no limit.</summary>
public struct StatLimitModel
{
    public RPGStatType type;
    public float minValue, maxValue;
}

[Content("Collection/gameplay/limit_stat_config")]
public sealed class LimitStatConfig
{
    public StatLimitModel[] dataGroups = [];
}

/// <summary>The limits of all stats in an array by type, since every reading of a stat asks for them.</summary>
public static class StatLimits
{
    const int First = (int)RPGStatType.None;
    static readonly (float Min, float Max)[] limits = new (float, float)[Enum.GetValues<RPGStatType>().Max(t => (int)t) - First + 1];

    /// <summary>Off, stats are as large as their modifiers make them: in battles that are meant to be unlimited.</summary>
    public static bool Enabled { get; set; } = true;

    static StatLimits()
    {
        Host.AtEnd(() => Enabled = true);
        Set(Assets.Load<LimitStatConfig>());
    }

    public static void Set(LimitStatConfig? config)
    {
        Array.Fill(limits, (float.MinValue, float.MaxValue));
        foreach (var row in config?.dataGroups ?? []) limits[(int)row.type - First] = (row.minValue, row.maxValue);
    }

    public static float Hold(RPGStatType type, float value)
    {
        if (!Enabled) return value;
        var (min, max) = limits[(int)type - First];
        return value < min ? min : value > max ? max : value;
    }
}
