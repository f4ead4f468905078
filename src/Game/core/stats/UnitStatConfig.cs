using System.Globalization;

namespace Lanternhold;

/// <summary>The stats of an enemy, a troop or a pet.</summary>
public abstract class UnitStatConfig
{
    /// <summary>Those of the first level, and how some of them grow.</summary>
    public Dictionary<RPGStatType, float> stats = [];
    public Dictionary<RPGStatType, StatConfig> growth = [];

    /// <summary>In place of both, for units that change with their level in another way.</summary>
    public EnemyLevelStatConfig[] statLevelConfigs = [];

    public EnemyLevelStatConfig? GetLevelData(int level)
    {
        if (statLevelConfigs.Length == 0) statLevelConfigs = [new() { levelRange = "1~999", statConfigs = [.. stats.Select(stat => Grown(stat.Key, stat.Value))] }];
        return EnemyLevelStatConfig.Of(statLevelConfigs, level);
    }

    StatConfig Grown(RPGStatType type, float value)
    {
        var how = growth.GetValueOrDefault(type);
        return new() { stat = new() { statType = type, statValue = value }, bonusValue = how?.bonusValue ?? 0, formula = how?.formula ?? "" };
    }
}

/// <summary>Stats for some levels, of enemies, troops and pets alike.</summary>
public sealed class EnemyLevelStatConfig
{
    /// <summary>"1~5", or a single level.</summary>
    public string levelRange = "";
    public StatConfig[] statConfigs = [];

    /// <summary>The first row that holds the level, else the last.</summary>
    public static EnemyLevelStatConfig? Of(EnemyLevelStatConfig[] rows, int level) => Array.Find(rows, row => LevelRange.Holds(row.levelRange, level)) ?? rows.LastOrDefault();
}

/// <summary>A stat; with a formula it grows: a is the value, b the bonus, c the level.</summary>
public sealed class StatConfig
{
    public StatModel stat;
    public float bonusValue;
    public string formula = "";

    public float At(int level) => formula == "" ? stat.statValue : U.CalculatorStatFormula(formula, bonusValue, stat.statValue, level);
}

/// <summary>A stat and its value, as collections write them.</summary>
public struct StatModel
{
    public RPGStatType statType;
    public float statValue;
}

static class LevelRange
{
    public static bool Holds(string range, int level)
    {
        var cut = range.IndexOf('~');
        return cut < 0 ? Number(range) == level : Number(range.AsSpan(0, cut)) <= level && level <= Number(range.AsSpan(cut + 1));
    }

    static int Number(ReadOnlySpan<char> text) => int.Parse(text, NumberStyles.AllowLeadingSign | NumberStyles.AllowLeadingWhite | NumberStyles.AllowTrailingWhite, CultureInfo.InvariantCulture);
}
