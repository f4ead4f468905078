using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lanternhold.Engine;

/// <summary>
/// Characters, buildings and effects put together from drawings, by name. Several are laid over each other with a plus:
/// "unit-41001+weapon-1002+mount-3003". Each is read once and shared by all who show it.
/// </summary>
public static class Rigs
{
    static readonly Dictionary<(string, float), Rig?> known = [];

    static Rigs() => Assets.AtForget(known.Clear);

    /// <summary>Null when it is missing or faulty, which is logged once. A line other than 0 is the outline of a rig shown enlarged.</summary>
    public static Rig? Get(string name, float line = 0)
    {
        if (known.TryGetValue((name, line), out var rig)) return rig;
        try { rig = Read(name, line, (clip, cause) => Log.Error($"{FileWith(name, clip)}: the clip \"{clip}\" is left out: {cause.Message}")); }
        catch (Exception cause) when (cause is IOException or FormatException)
        {
            Log.Error(cause.Message);
            // who wears something that is missing still has the rest
            var rest = string.Join('+', name.Split('+').Where(layer => File.Exists(FileOf(layer))));
            if (rest != name && rest != "") rig = Get(rest, line);
        }
        return known[(name, line)] = rig;
    }

    /// <summary>The same, but a fault is thrown: for checks.</summary>
    public static Rig Read(string name, float line = 0) => Read(name, line, null);

    static Rig Read(string name, float line, Action<string, Exception>? faulty)
    {
        try { return new Rig(name, Merged(name), line, faulty); }
        catch (Exception cause) when (IsFault(cause))
        { throw new FormatException($"{FileOf(name.Split('+')[0])}: {cause.Message}", cause); }
    }

    internal static bool IsFault(Exception cause) => cause is InvalidOperationException or ArgumentException or NullReferenceException or FormatException;

    /// <summary>The file that a clip comes from: of the rig, or of what that extends.</summary>
    static string FileWith(string name, string clip)
    {
        foreach (var layer in name.Split('+').Reverse())
            for (var from = layer; from != null; from = Parse(from)["extends"]?.GetValue<string>())
                if (Parse(from)["clips"]?[clip] != null) return FileOf(from);
        return FileOf(name.Split('+')[0]);
    }

    public static bool Exists(string name) => name.Split('+').All(layer => File.Exists(FileOf(layer)));

    public static IEnumerable<string> Names => new[] { "rigs", "effects" }
        .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Pictures.Folder, folder), "*.json")).Select(f => Path.GetFileNameWithoutExtension(f)).Order(StringComparer.Ordinal);

    /// <summary>Effects lie beside their drawings, all other rigs in one folder.</summary>
    public static string FileOf(string name) => Path.Combine(Pictures.Folder, name.StartsWith("effect-", StringComparison.Ordinal) ? "effects" : "rigs", name + ".json");

    /// <summary>The text of a rig with all that it extends. What is laid over it brings only its own keys, not those that it extends.</summary>
    public static JsonObject Merged(string name) => Merged(name, 0);

    static JsonObject Merged(string name, int depth)
    {
        if (depth > 16) throw new FormatException($"{FileOf(name)}: it extends itself");
        var layers = name.Split('+');
        var own = Parse(layers[0]);
        if (own["extends"] is { } parent)
        {
            var whole = Merged(parent.GetValue<string>(), depth + 1);
            Merge(whole, own);
            own = whole;
        }
        foreach (var layer in layers[1..]) Merge(own, Parse(layer));
        return own;
    }

    /// <summary>"body": "body-coat" is short for "body": {"part": "body-coat"}; null stands for {"part": null}.</summary>
    static JsonObject Parse(string name)
    {
        var file = FileOf(name);
        if (!File.Exists(file)) throw new FileNotFoundException($"No rig is named \"{name}\": there is no {file}");
        JsonObject rig;
        try { rig = JsonNode.Parse(File.ReadAllText(file))!.AsObject(); }
        catch (JsonException cause) { throw new FormatException($"{file}: {cause.Message}"); }
        if (rig["slots"] is JsonObject slots)
            foreach (var (slot, value) in slots.ToArray())
                if (value is not JsonObject) slots[slot] = new JsonObject { ["part"] = value?.DeepClone() };
        return rig;
    }

    /// <summary>Objects merge key by key; of anything else the later value wins.</summary>
    static void Merge(JsonObject into, JsonObject from)
    {
        foreach (var (key, value) in from)
            if (into[key] is JsonObject a && value is JsonObject b) Merge(a, b);
            else into[key] = value?.DeepClone();
    }
}
