using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lanternhold.Engine;

/// <summary>
/// The file behind <see cref="Preferences"/>. It is always written whole, beside the old one, which it then replaces in one move;
/// whatever happens meanwhile, one of them is whole. The one before it is kept as well.
/// </summary>
sealed class PreferencesFile(string folder)
{
    const string newestName = "preferences.json", previousName = "preferences.previous.json";

    /// <summary>Held open as long as the folder is in use: two games would overwrite each other's state.</summary>
    FileStream? claim;
    readonly string newest = Path.Combine(folder, newestName), previous = Path.Combine(folder, previousName);
    Task writing = Task.CompletedTask;
    bool told;
    volatile bool failed;

    public bool IsBusy => !writing.IsCompleted;

    /// <summary>The last state that was to be written is not on disk, and none after it.</summary>
    public bool HasFailed => failed;

    /// <summary>A file was there that could not be read.</summary>
    public bool WasDamaged { get; private set; }

    /// <summary>Nor could the one before it: some keys may be missing.</summary>
    public bool HasGaps { get; private set; }

    /// <summary>What was read of the file before the newest.</summary>
    public Dictionary<string, object> Before { get; private set; } = [];

    /// <summary>The newest state that is whole. Where none is, each key is taken from where it can still be read.</summary>
    public Dictionary<string, object> Read()
    {
        Directory.CreateDirectory(folder);
        try { claim = new(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose); }
        catch (IOException cause) { throw new IOException($"Another Lanternhold is running with the saved games in {folder}.", cause); }
        var (now, isWhole) = ReadFile(newest);
        // a kill may have cut it short, which does not matter as long as the newest is whole
        (Before, var wasWhole) = ReadFile(previous);
        if (isWhole) return now;
        PutAside(newest);
        if (wasWhole || Before.Count > 0) Log.Warn($"The saved state is taken from {previous}{(wasWhole ? "" : ", as far as it can be read")}");
        if (wasWhole) return Before;
        PutAside(previous);
        HasGaps = WasDamaged;
        foreach (var (key, value) in now) Before[key] = value;
        return Before;
    }

    /// <summary>The newest state that is whole, as it lies there; empty where none is.</summary>
    public static Dictionary<string, object> Peek(string folder) =>
        new[] { newestName, previousName }.Select(name => ReadFile(Path.Combine(folder, name))).FirstOrDefault(static file => file.IsWhole).Values ?? [];

    /// <summary>All that can be read of a file.</summary>
    static (Dictionary<string, object> Values, bool IsWhole) ReadFile(string file)
    {
        var values = new Dictionary<string, object>();
        if (!File.Exists(file)) return (values, false);
        var text = File.ReadAllBytes(file);
        if (Parse(text, values)) return (values, true);
        // each key has a line of its own
        foreach (var line in text.AsSpan().Split((byte)'\n')) Parse([(byte)'{', .. text.AsSpan(line).TrimEnd(", \r"u8), (byte)'}'], values);
        return (values, false);
    }

    void PutAside(string file)
    {
        if (!File.Exists(file)) return;
        WasDamaged = true;
        var aside = Aside(file);
        File.Move(file, aside);
        Log.Error($"{file} is damaged and was kept as {aside}");
    }

    static string Aside(string file)
    {
        var number = 1;
        while (File.Exists(Path.ChangeExtension(file, $"damaged-{number}.json"))) number++;
        return Path.ChangeExtension(file, $"damaged-{number}.json");
    }

    /// <summary>Adds the keys of a text that can be read; false when something can't be.</summary>
    static bool Parse(byte[] text, Dictionary<string, object> values)
    {
        try
        {
            using var all = JsonDocument.Parse(text);
            if (all.RootElement.ValueKind != JsonValueKind.Object) return false;
            var isWhole = true;
            foreach (var entry in all.RootElement.EnumerateObject())
                if (ValueOf(entry) is var (key, value)) values[key] = value;
                else isWhole = false;
            return isWhole;
        }
        catch (JsonException) { return false; }
    }

    /// <summary>None for what is neither a text nor a whole number, and for a text with broken letters.</summary>
    static (string, object)? ValueOf(JsonProperty entry)
    {
        try
        {
            return entry.Value.ValueKind switch
            {
                JsonValueKind.String => (entry.Name, entry.Value.GetString()!),
                JsonValueKind.Number when entry.Value.TryGetInt32(out var number) => (entry.Name, number),
                _ => null,
            };
        }
        catch (InvalidOperationException) { return null; }
    }

    /// <summary>Writes on another thread. Call it only when not busy, so that a newer state never loses to an older one.</summary>
    public void Write(KeyValuePair<string, object>[] values)
    {
        Tell();
        writing = Task.Run(() => Replace(values));
    }

    public void Wait()
    {
        ((IAsyncResult)writing).AsyncWaitHandle.WaitOne();
        Tell();
    }

    public void Close()
    {
        Wait();
        claim?.Dispose();
    }

    void Tell()
    {
        if (writing.Exception is { } cause && !told) Log.Error($"The state could not be saved in {folder}", cause.InnerException!);
        told = failed;
    }

    void Replace(KeyValuePair<string, object>[] values)
    {
        try
        {
            WriteFile(values);
            failed = false;
        }
        catch
        {
            failed = true;
            throw;
        }
    }

    void WriteFile(KeyValuePair<string, object>[] values)
    {
        Array.Sort(values, (a, b) => string.CompareOrdinal(a.Key, b.Key));
        // somebody may have cleared the folder away meanwhile
        Directory.CreateDirectory(folder);
        var fresh = newest + ".new";
        using (var stream = File.Create(fresh))
        {
            using (var writer = new Utf8JsonWriter(stream, new() { Indented = true, IndentSize = 0, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping }))
            {
                writer.WriteStartObject();
                foreach (var (key, value) in values)
                    if (value is int number) writer.WriteNumber(key, number); else writer.WriteString(key, (string)value);
                writer.WriteEndObject();
            }
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(newest)) File.Copy(newest, previous, overwrite: true);
        File.Move(fresh, newest, overwrite: true);
    }
}
