using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Lanternhold;

public enum RoundingType { Rounding = 0, NotRounding = 1 }

public static partial class U
{
    const string ValueColour = "#43A926";

    /// <summary>
    /// Large amounts in short: 9999, 10K, 5000K, 12M, 2B. <see cref="RoundingType.Rounding"/> cuts them to whole ones,
    /// <see cref="RoundingType.NotRounding"/> keeps some decimals: 15.6K.
    /// </summary>
    public static string FormatNumber(double value, RoundingType rounding = RoundingType.Rounding, int decimals = 1)
    {
        var whole = rounding == RoundingType.Rounding;
        value = whole ? Math.Round(value) : Math.Round(value, decimals);
        if (value < 10000) return Short(value);
        var (divisor, letter) = value switch { >= 1e9 => (1e9, "B"), >= 1e7 => (1e6, "M"), _ => (1e3, "K") };
        value = Math.Round(value / divisor, decimals);
        return Short(whole ? Math.Truncate(value) : value) + letter;
    }

    /// <summary>An amount as windows show it: 1,280, 24,350, and in short from 100,000 on: 250K, 3.25M.</summary>
    public static string FormatAmount(double value) =>
        value < 100_000 ? Math.Round(value).ToString("n0", CultureInfo.CurrentCulture) : value < 1_000_000 ? FormatNumber(value) : MoneyConvert((long)value);

    /// <summary>A stat of a unit: 2.5, 96.4, 1,240.</summary>
    public static string FormatStat(float value) => value.ToString(value < 100 ? "0.#" : "#,0", CultureInfo.CurrentCulture);

    /// <summary>Attack, health and damage as players read them: ten for each of the battle's own, so that whatever grows does so by whole numbers.</summary>
    public static string FormatStrength(double value) => FormatAmount(value * 10);

    /// <summary>A part of a whole as his language writes it: "12%", "12 %".</summary>
    public static string FormatPercent(double part, string digits = "0") => Texts.Get("common", "percent", (part * 100).ToString(digits, CultureInfo.CurrentCulture));

    /// <summary>What a figure becomes, in green, or in red for a loss; no line ends between the two.</summary>
    public static string Change(string before, string after, bool isLoss = false) => $"{before}\u00A0→\u00A0{ColorUtils.GetStringWithColor(isLoss ? ColorUtils.Red : ColorUtils.Green, after)}";

    // seven digits are all that a stored amount holds
    static string Short(double value) => ((float)value).ToString(CultureInfo.CurrentCulture);

    /// <summary>A small number as a word, to begin a sentence with: "Seven nights".</summary>
    public static string CountWord(int number) => Texts.Find("common", $"count_{number}") ?? $"{number}";

    /// <summary>Amounts as other players' ranks show them: 9,999, 10K, 1.25M, 150B.</summary>
    public static string MoneyConvert(long amount)
    {
        var (divisor, format) = amount switch
        {
            >= 100_000_000_000 => (1e9, "0.#B"),
            >= 1_000_000_000 => (1e9, "0.##B"),
            >= 100_000_000 => (1e6, "0.#M"),
            >= 1_000_000 => (1e6, "0.##M"),
            >= 100_000 => (1e3, "0.#K"),
            >= 10_000 => (1e3, "0.##K"),
            _ => (1, "n0"),
        };
        return (amount / divisor).ToString(format, CultureInfo.CurrentCulture);
    }

    /// <summary>A value as texts say it, without its sign: with "%" a fraction is shown as percents, with "strength" as <see cref="FormatStrength"/> does.</summary>
    public static string FormatValue(float value, string type = "") =>
        type == "strength" ? FormatStrength(Math.Abs(value)) : NormalizeFloat(Math.Abs(type == "%" ? value * 100 : value)).ToString(CultureInfo.CurrentCulture);

    /// <summary>The same in colour.</summary>
    public static string GetValueLocalize(float value, string type = "", string? colour = null) => GetValueLocalize(FormatValue(value, type), colour);

    public static string GetValueLocalize(string text, string? colour = null) =>
        ColorUtils.GetStringWithColor(string.IsNullOrEmpty(colour) ? ValueColour : colour.Contains('#') ? colour : "#" + colour, text);

    /// <summary>Two decimals.</summary>
    public static float NormalizeFloat(float value) => MathF.Round(value * 100) / 100;

    /// <summary>LuckyWheel becomes lucky_wheel.</summary>
    public static string ToSnakeCase(string text)
    {
        var snake = new StringBuilder();
        foreach (var letter in text)
        {
            if (char.IsUpper(letter) && snake.Length > 0) snake.Append('_');
            snake.Append(char.ToLowerInvariant(letter));
        }
        return snake.ToString();
    }

    /// <summary>
    /// What somebody else has written, as nothing but words: without colour tags, line breaks and signs that turn the direction of writing or cannot be seen.
    /// Every name that comes from others goes through here before it is shown.
    /// </summary>
    public static string Plain(string? written)
    {
        var text = string.Concat((written ?? "").Select(static letter => char.GetUnicodeCategory(letter) switch
        {
            UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator => " ",
            UnicodeCategory.Format => "",
            _ => $"{letter}",
        })).Trim();
        // what is left around a tag may be one in its turn
        for (var before = ""; before != text;) (before, text) = (text, Tag().Replace(text, ""));
        return text;
    }

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex Tag();

    /// <summary>Shortens a name to its beginning and its end: "Alexander the Great" to "Alex...eat". Without room for both, to its beginning.</summary>
    public static string TrimString(string text, int most, int beginning, int end)
    {
        if (most >= text.Length) return text;
        return beginning + end >= most ? text[..most] : text[..beginning] + "..." + text[^end..];
    }
}
