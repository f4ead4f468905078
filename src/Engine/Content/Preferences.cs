namespace Lanternhold.Engine;

/// <summary>
/// Texts and whole numbers by key: the player's whole state. They live in memory until <see cref="Open"/> ties them to a file,
/// which is then brought up to date after each step that changed something.
/// </summary>
public static class Preferences
{
    static readonly Dictionary<string, object> values = [];
    /// <summary>Seconds until a state that could not be written is tried again.</summary>
    const double Patience = 5;

    static PreferencesFile? file;
    static bool changed;

    /// <summary>States that were given to the file, and those of them that are known to be on disk.</summary>
    static long given, safe;
    static double tryAt;

    static Preferences() => Host.AtEnd(Close);

    public static string GetText(string key, string missing = "") => values.GetValueOrDefault(key) as string ?? missing;
    public static int GetInt(string key, int missing = 0) => values.GetValueOrDefault(key) is int number ? number : missing;
    /// <summary>The text of a key in the state before the one that was read at this start, for what is damaged in that; empty for none.</summary>
    public static string GetTextBefore(string key) => file?.Before.GetValueOrDefault(key) as string ?? "";
    public static bool Has(string key) => values.ContainsKey(key);
    /// <summary>All keys, sorted; a copy.</summary>
    public static string[] Keys => [.. values.Keys.Order(StringComparer.Ordinal)];

    /// <summary>Where the file is, for what has to lie beside it; nothing while all is in memory.</summary>
    public static string? Folder { get; private set; }

    /// <summary>The newest state could not be written. It is tried again by itself.</summary>
    public static bool IsUnsaved => file?.HasFailed == true;

    /// <summary>A file could not be read at this start; it was put aside.</summary>
    public static bool WasDamaged => file?.WasDamaged == true;

    /// <summary>No file was whole at this start: some keys may be missing.</summary>
    public static bool HasGaps => file?.HasGaps == true;

    /// <summary>Comes at the end of each step, before the file is written: whoever keeps changes back until then sets them now.</summary>
    public static event Action? Saving;

    public static void Set(string key, string text)
    {
        if (values.GetValueOrDefault(key) as string == text) return;
        values[key] = text;
        changed = true;
    }

    public static void Set(string key, int number)
    {
        if (values.GetValueOrDefault(key) is int same && same == number) return;
        values[key] = number;
        changed = true;
    }

    public static void Delete(string key) => changed |= values.Remove(key);

    public static void DeleteAll()
    {
        values.Clear();
        changed = true;
    }

    /// <summary>
    /// Reads the file in a folder, by default the player's, and keeps it up to date until the run ends.
    /// The window does this at its start; tests stay in memory unless they open a folder of their own.
    /// </summary>
    public static void Open(string? folder = null)
    {
        Close();
        folder ??= Home.Saves;
        var opened = new PreferencesFile(folder);
        foreach (var (key, value) in opened.Read()) values[key] = value;
        (file, Folder) = (opened, folder);
    }

    /// <summary>Reads the player's file and changes nothing on disk, now or later: for who only wants to look. The game may be running meanwhile.</summary>
    public static void Look(string? folder = null)
    {
        Close();
        foreach (var (key, value) in PreferencesFile.Peek(folder ?? Home.Saves)) values[key] = value;
    }

    /// <summary>What lies in the player's file, read anew. Any thread may ask.</summary>
    public static IReadOnlyDictionary<string, object> Peek() => PreferencesFile.Peek(Home.Saves);

    static void Collect()
    {
        try { Saving?.Invoke(); } catch (Exception cause) { Log.Error("A change could not be saved", cause); }
    }

    /// <summary>The last phase of a step. Texts never change, so the file is written from a copy of the table while the game goes on.</summary>
    internal static void Step()
    {
        Collect();
        if (file is not { IsBusy: false }) return;
        if (!file.HasFailed) safe = given;
        if (file.HasFailed ? Time.RealNow < tryAt : !changed) return;
        (changed, tryAt) = (false, Time.RealNow + Patience);
        given++;
        file.Write([.. values]);
    }

    /// <summary>Done when all that this step changes is on disk: for what must not be told to others before.</summary>
    public static Task Saved()
    {
        var next = given + 1;
        changed = true;
        return Wait.Until(() => file == null || safe >= next);
    }

    /// <summary>Writes what has changed and waits until it is on disk. Otherwise this happens by itself, without waiting.</summary>
    public static void Flush()
    {
        Collect();
        if (file == null) return;
        file.Wait();
        if (changed || file.HasFailed)
        {
            given++;
            file.Write([.. values]);
        }
        changed = false;
        file.Wait();
    }

    static void Close()
    {
        Flush();
        file?.Close();
        (file, Folder) = (null, null);
        values.Clear();
        changed = false;
    }
}
