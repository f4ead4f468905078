using System.Globalization;
using System.Numerics;
using System.Text.Json.Nodes;

namespace Lanternhold.Engine;

/// <summary>How a rig is shown: a moment of a clip, its level, fallen or not, and how much of the night has come, from 0 to 1.</summary>
public readonly record struct Pose(Clip? Clip = null, float Time = 0, int Level = 1, bool Ruin = false, float Night = 0)
{
    /// <summary>What a mount does by itself: a clip for all that is not the rider.</summary>
    public Clip? Mount { get; init; }
    public float MountTime { get; init; }

    /// <summary>Degrees by which the slots that aim are turned, clockwise.</summary>
    public float Aim { get; init; }
}

/// <summary>A glow at night, in drawing units from the feet.</summary>
public readonly record struct Lamp(Vector2 At, float Radius);

/// <summary>A character, building or effect made of drawings in slots, which its clips move. Drawing units, y downwards, (0,0) at its feet.</summary>
public sealed partial class Rig
{
    enum When : byte { Whole, Night, Ruin, Always }

    sealed class Slot
    {
        public string? Part;
        public string Colours = "";
        public int Parent, From, To;
        public float X, Y, Z, Turn, ScaleX, ScaleY;
        public When When;
        /// <summary>Turned to what the rig aims at.</summary>
        public bool Aims;
        public Matrix3x2 Rest;
    }

    public string Name { get; }
    public float Scale { get; }
    /// <summary>Half the width of its shadow, at its full size; 0 for none.</summary>
    public float Shadow { get; }
    public ReadOnlySpan<Lamp> Lights => lights;
    public Tint Glow { get; }
    /// <summary>The light of lanterns and hearths.</summary>
    internal static readonly Tint FireGlow = Tint.Parse("#FF8438");
    public IReadOnlyList<Clip> Clips => clips;

    /// <summary>Buildings and other things that do not walk.</summary>
    public bool Stands { get; }

    /// <summary>In the tracks of a clip: the rig as a whole, around its feet.</summary>
    const string Whole = "*";

    readonly float line;
    readonly Lamp[] lights;
    readonly Clip[] clips;
    // parents come before what hangs on them
    readonly string[] names;
    readonly Slot[] slots;
    readonly Dictionary<string, string> states = [];
    readonly Dictionary<string, Clip?> byState = [];
    /// <summary>Slots that are the rider's: the hip and what hangs on it.</summary>
    readonly bool[] rider;

    /// <param name="faulty">Is told of clips that can't be read, which are left out; without it the rig fails.</param>
    internal Rig(string name, JsonObject json, float line, Action<string, Exception>? faulty = null)
    {
        Name = name;
        Scale = Number(json["scale"], 1);
        Shadow = Number(json["shadow"], 0) * Scale;
        Glow = json["glow"] is { } glow ? Tint.Parse(glow.GetValue<string>()) : FireGlow;
        this.line = line > 0 ? line : Number(json["line"], 0);
        lights = [.. (json["lights"] as JsonArray ?? []).Select(l => Numbers(l!)).Select(l => new Lamp(new Vector2(l[0], l[1]) * Scale, l[2] * Scale))];
        foreach (var (state, clip) in json["states"] as JsonObject ?? []) states[state] = clip!.GetValue<string>();

        var all = json["slots"] as JsonObject ?? throw new FormatException("there are no slots");
        names = Sorted(all);
        slots = [.. names.Select(slot => Read(slot, all[slot]!.AsObject(), json["palette"] as JsonObject, all.IndexOf(slot)))];
        clips = [.. (json["clips"] as JsonObject ?? []).Select(c => Read(c.Key, c.Value, faulty)).OfType<Clip>()];
        rider = new bool[slots.Length];
        for (var i = 0; i < slots.Length; i++) rider[i] = names[i] == "hip" || slots[i].Parent >= 0 && rider[slots[i].Parent];
        Stands = !clips.Any(c => c.Name == "move");
    }

    Clip? Read(string clip, JsonNode? json, Action<string, Exception>? faulty)
    {
        try { return new Clip(clip, json!.AsObject(), [.. names, Whole]); }
        catch (Exception cause) when (faulty != null && Rigs.IsFault(cause))
        {
            faulty(clip, cause);
            return null;
        }
    }

    static string[] Sorted(JsonObject slots)
    {
        var sorted = new List<string>();
        void Put(string slot, int depth)
        {
            if (sorted.Contains(slot)) return;
            if (depth > slots.Count) throw new FormatException($"the slot \"{slot}\" hangs on itself");
            if (slots[slot]!["parent"]?.GetValue<string>() is { } parent)
                Put(slots.ContainsKey(parent) ? parent : throw new FormatException($"the slot \"{slot}\" hangs on \"{parent}\", which does not exist"), depth + 1);
            sorted.Add(slot);
        }
        foreach (var (slot, _) in slots) Put(slot, 0);
        return [.. sorted];
    }

    Slot Read(string name, JsonObject json, JsonObject? palette, int place)
    {
        var at = json["at"] is { } given ? Numbers(given) : [0, 0];
        var scale = json["scale"] is JsonArray two ? Numbers(two) : [Number(json["scale"], 1), Number(json["scale"], 1)];
        var levels = (json["levels"]?.GetValue<string>() ?? "1-99").Split('-');
        var colours = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (var set in new[] { palette, json["palette"] as JsonObject })
            foreach (var (token, ramp) in set ?? []) colours[token] = ramp!.GetValue<string>();
        var slot = new Slot
        {
            Part = json["part"]?.GetValue<string>(),
            Colours = string.Join(',', colours.Select(c => c.Key + "=" + c.Value)),
            Parent = json["parent"] is { } parent ? Array.IndexOf(names, parent.GetValue<string>()) : -1,
            From = int.Parse(levels[0], CultureInfo.InvariantCulture), To = int.Parse(levels[^1], CultureInfo.InvariantCulture),
            Aims = json["aims"]?.GetValue<bool>() == true, X = at[0], Y = at[1], Z = Number(json["z"], place), Turn = Number(json["turn"], 0), ScaleX = scale[0], ScaleY = scale[1],
            When = json["when"]?.GetValue<string>() switch
            {
                null => When.Whole, "night" => When.Night, "ruin" => When.Ruin, "always" => When.Always,
                var other => throw new FormatException($"the slot \"{name}\" has the state \"{other}\"; there are night, ruin and always"),
            },
        };
        slot.Rest = Place(slot, new Keyframe { ScaleX = 1, ScaleY = 1 });
        return slot;
    }

    internal static float Number(JsonNode? node, float otherwise) => node == null ? otherwise : (float)node.GetValue<double>();
    internal static float[] Numbers(JsonNode node) => [.. node.AsArray().Select(n => (float)n!.GetValue<double>())];

    public bool Has(string slot) => Array.IndexOf(names, slot) >= 0;

    /// <summary>
    /// The clip for a state of the game: one of that name, the one that the rig's "states" name for it, or its name in small letters.
    /// Null when the rig has none.
    /// </summary>
    public Clip? Clip(string state)
    {
        if (byState.TryGetValue(state, out var clip)) return clip;
        Clip? Named(string name) => Array.Find(clips, c => c.Name == name);
        return byState[state] = Named(state) ?? (states.TryGetValue(state, out var other) ? Named(other) : null) ?? Named(state.ToLowerInvariant());
    }

    /// <summary>Where a slot hangs at rest, in drawing units from the feet; the point of the head is the neck. The feet, when there is no such slot.</summary>
    public Vector2 Point(string slot)
    {
        var at = Vector2.Zero;
        for (var i = Array.IndexOf(names, slot); i >= 0; i = slots[i].Parent)
            at = Exact.Turn(at * new Vector2(slots[i].ScaleX, slots[i].ScaleY), slots[i].Turn) + new Vector2(slots[i].X, slots[i].Y);
        return at * Scale;
    }

    public override string ToString() => Name;
}
