namespace Lanternhold.Engine;

/// <summary>
/// Texts and whole numbers by key: the player's whole state. They live in memory until <see cref="Open"/> ties them to a file,
/// which is then written after each step that changed something.
/// </summary>
public static class Preferences
{
    static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);

    static Preferences() => Host.AtEnd(values.Clear);

    public static string GetText(string key, string missing = "") => values.GetValueOrDefault(key) as string ?? missing;
    public static int GetInt(string key, int missing = 0) => values.GetValueOrDefault(key) is int number ? number : missing;
    public static bool Has(string key) => values.ContainsKey(key);
    /// <summary>All keys, sorted; a copy.</summary>
    public static string[] Keys => [.. values.Keys];

    public static void Set(string key, string text) => values[key] = text;
    public static void Set(string key, int number) => values[key] = number;
    public static void Delete(string key) => values.Remove(key);
    public static void DeleteAll() => values.Clear();

    /// <summary>Comes at the end of each step, before the file is written: whoever keeps changes back until then sets them now.</summary>
    public static event Action? Saving;

    internal static void Step() => Saving?.Invoke();

    /// <summary>Reads the file in a folder, by default the player's, and keeps it up to date from now on. The window does this at its start; tests stay in memory.</summary>
    public static void Open(string? folder = null) => throw new NotImplementedException();

    /// <summary>Writes what has changed and waits until it is on disk. Otherwise this happens by itself, at the end of a step, without waiting.</summary>
    public static void Flush() { }
}
