using System.Globalization;

namespace Lanternhold.Engine;

/// <summary>All that the player reads, by table and key, from "assets/Localization/language/table.csv" with one "key,text" a line.</summary>
public static class Texts
{
    internal const string First = "en";
    static readonly Dictionary<(string, string), Dictionary<string, string>?> tables = [];
    static readonly HashSet<(string, string)> missing = [];
    static readonly HashSet<string> original = [];
    static string language = First;

    static Texts() => Host.AtEnd(() => { language = First; Changed = null; tables.Clear(); missing.Clear(); original.Clear(); });

    /// <summary>The language was changed; what is on the screen should be written anew.</summary>
    public static event Action? Changed;

    /// <summary>Name of the folder that the tables are read from.</summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language == value) return;
            language = value;
            tables.Clear();
            missing.Clear();
            Changed?.Invoke();
        }
    }

    /// <summary>Shows a table in the language in which it was written, for those who compare it with a translation.</summary>
    public static void ShowOriginal(string table, bool isOn)
    {
        if (isOn ? original.Add(table) : original.Remove(table)) Changed?.Invoke();
    }

    /// <summary>The text in the current language, or in English where that lacks it. A text that does not exist is "#table-key", so that the gap shows.
    /// Who plays with keys reads "key_keys" instead, where there is one.</summary>
    public static string Get(string table, string key)
    {
        if (Input.IsByKeys && Find(table, key + "_keys") is { } own) return own;
        if (Find(table, key) is { } text) return text;
        if (missing.Add((table, key)))
            Log.Info(Table(language, table) == null && Table(First, table) == null ? "not have category: " + table : "category: " + table + ", Key is not exist: " + key);
        return "#" + table + "-" + key;
    }

    /// <summary>The same with values in the places of {0} and so on.</summary>
    public static string Get(string table, string key, params ReadOnlySpan<object?> values) => string.Format(Figures.Provider, Get(table, key), values);

    /// <summary>Large numbers in texts are written as everywhere else: 12,450.</summary>
    sealed class Figures : IFormatProvider, ICustomFormatter
    {
        public static readonly Figures Provider = new();

        public object? GetFormat(Type? type) => type == typeof(ICustomFormatter) ? this : CultureInfo.CurrentCulture.GetFormat(type);

        public string Format(string? format, object? value, IFormatProvider? provider) => value is IFormattable number
            ? number.ToString(string.IsNullOrEmpty(format) && value is (int or long or float or double) && Math.Abs(Convert.ToDouble(value, CultureInfo.InvariantCulture)) >= 1000 ? "#,0.##" : format, CultureInfo.CurrentCulture)
            : value?.ToString() ?? "";
    }

    /// <summary>The text, or null where it is missing.</summary>
    public static string? Find(string table, string key) => Table(original.Contains(table) ? First : language, table)?.GetValueOrDefault(key) ?? Table(First, table)?.GetValueOrDefault(key);

    static Dictionary<string, string>? Table(string language, string name)
    {
        if (tables.TryGetValue((language, name), out var table)) return table;
        if (Assets.File($"Localization/{language}/{name}", ".csv") is { } file)
        {
            table = [];
            foreach (var row in Csv.Parse(File.ReadAllText(file))) if (row.Count > 1) table[row[0]] = row[1].Replace("\\n", "\n");
        }
        return tables[(language, name)] = table;
    }

    /// <summary>All that can be read in a language.</summary>
    public static IEnumerable<(string Table, string Key, string Text)> All(string language) =>
        from file in Assets.Below($"Localization/{language}") let table = Path.GetFileNameWithoutExtension(file) from row in Table(language, table) ?? [] select (table, row.Key, row.Value);

    internal static IEnumerable<string> Keys(string language, string table) => Table(language, table)?.Keys ?? Enumerable.Empty<string>();

    /// <summary>What does not fit in the file of a table.</summary>
    internal static IEnumerable<string> Check(string file)
    {
        var keys = new HashSet<string>();
        foreach (var row in Csv.Parse(File.ReadAllText(file)))
            if (row.Count != 2) yield return $"{ContentException.Place(file)}: \"{row[0]}\" has {row.Count - 1} texts; write key,text, and quotes around a text with a comma";
            else if (!keys.Add(row[0])) yield return $"{ContentException.Place(file)}: the key \"{row[0]}\" is there twice";
    }
}
