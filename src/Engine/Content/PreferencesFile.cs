using System.Text.Encodings.Web;
using System.Text.Json;

namespace Lanternhold.Engine;

/// <summary>
/// The file behind <see cref="Preferences"/>. It is always written whole, beside the old one, which it then replaces in one move;
/// whatever happens meanwhile, one of them is whole. The one before it is kept as well.
/// </summary>
sealed class PreferencesFile(string folder)
{
    /// <summary>Held open as long as the folder is in use: two games would overwrite each other's state.</summary>
    FileStream? claim;
    readonly string newest = Path.Combine(folder, "preferences.json"), previous = Path.Combine(folder, "preferences.previous.json");
    Task writing = Task.CompletedTask;
    bool told;
    volatile bool failed;

    public bool IsBusy => !writing.IsCompleted;

    /// <summary>The last state that was to be written is not on disk, and none after it.</summary>
    public bool HasFailed => failed;

    /// <summary>A file was there that could not be read.</summary>
    public bool WasDamaged { get; private set; }

    public Dictionary<string, object> Read()
    {
        Directory.CreateDirectory(folder);
        try { claim = new(Path.Combine(folder, "in-use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose); }
        catch (IOException cause) { throw new IOException($"Another Lanternhold is running with the saved games in {folder}.", cause); }
        foreach (var file in (string[])[newest, previous])
        {
            if (!File.Exists(file)) continue;
            try
            {
                var values = Parse(File.ReadAllBytes(file));
                if (file == previous) Log.Warn($"The saved state is taken from {previous}");
                return values;
            }
            catch (JsonException cause)
            {
                WasDamaged = true;
                var aside = Aside(file);
                File.Move(file, aside);
                Log.Error($"{file} is damaged and was kept as {aside}: {cause.Message}");
            }
        }
        return [];
    }

    static string Aside(string file)
    {
        var number = 1;
        while (File.Exists(Path.ChangeExtension(file, $"damaged-{number}.json"))) number++;
        return Path.ChangeExtension(file, $"damaged-{number}.json");
    }

    static Dictionary<string, object> Parse(byte[] text)
    {
        var values = new Dictionary<string, object>();
        using var all = JsonDocument.Parse(text);
        if (all.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException("It holds no keys");
        foreach (var entry in all.RootElement.EnumerateObject())
            values[entry.Name] = entry.Value.ValueKind switch
            {
                JsonValueKind.String => entry.Value.GetString()!,
                JsonValueKind.Number when entry.Value.TryGetInt32(out var number) => number,
                _ => throw new JsonException($"\"{entry.Name}\" is neither a text nor a whole number"),
            };
        return values;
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
