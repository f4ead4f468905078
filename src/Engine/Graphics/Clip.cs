using System.Text.Json.Nodes;

namespace Lanternhold.Engine;

/// <summary>One slot's change at a moment of a clip, on top of its rest.</summary>
struct Keyframe
{
    public float At, Turn, X, Y, ScaleX, ScaleY;
}

/// <summary>A named moment of a clip, in seconds from its start.</summary>
public readonly record struct Mark(float At, string Name);

/// <summary>A movement of a rig: keys for some of its slots, and the marks that the game acts on.</summary>
public sealed class Clip
{
    public string Name { get; }
    /// <summary>In seconds, at the rate 1.</summary>
    public float Length { get; }
    public bool Loop { get; }
    /// <summary>The clip that follows by itself when this one has ended; null: it stays at its end.</summary>
    public string? Then { get; }
    public IReadOnlyList<Mark> Marks => marks;

    readonly Mark[] marks;

    // keys of slot i: from first[i] up to first[i + 1]
    readonly int[] first;
    readonly Keyframe[] keys;

    internal Clip(string name, JsonObject json, string[] slots)
    {
        Name = name;
        Length = json["time"] is { } time ? Rig.Number(time, 1) : 1;
        if (Length <= 0) throw new FormatException($"the clip \"{name}\" has the time {Length}; it must be above 0");
        Loop = json["loop"]?.GetValue<bool>() ?? false;
        Then = json["then"]?.GetValue<string>();
        marks = [.. (json["marks"] as JsonObject ?? []).Where(m => m.Value != null).Select(m => new Mark(Rig.Number(m.Value, 0) * Length, m.Key)).OrderBy(m => m.At)];
        var tracks = json["tracks"] as JsonObject ?? [];
        foreach (var (slot, _) in tracks)
            if (Array.IndexOf(slots, slot) < 0) throw new FormatException($"the clip \"{name}\" moves the slot \"{slot}\", which does not exist");
        first = new int[slots.Length + 1];
        var all = new List<Keyframe>();
        for (var i = 0; i < slots.Length; i++)
        {
            if (tracks[slots[i]] is JsonArray track) all.AddRange(track.Select(Read));
            first[i + 1] = all.Count;
        }
        keys = [.. all];
    }

    static Keyframe Read(JsonNode? node)
    {
        var n = node == null ? [] : Rig.Numbers(node);
        if (n.Length == 0) throw new FormatException("a key needs at least its time");
        float Of(int i, float rest) => i < n.Length ? n[i] : rest;
        return new Keyframe { At = n[0], Turn = Of(1, 0), X = Of(2, 0), Y = Of(3, 0), ScaleX = Of(4, 1), ScaleY = Of(5, 1) };
    }

    /// <summary>Who turns round is never seen edge-on, like paper: a blow may stop him right there. So much of his width is always left.</summary>
    const float Thinnest = .55f;

    /// <summary>Where a slot is at a time, eased between keys. False: at rest.</summary>
    internal bool Find(int slot, float time, out Keyframe found)
    {
        var (from, to) = (first[slot], first[slot + 1]);
        if (from == to) { found = default; return false; }
        var t = time / Length;
        var after = from;
        while (after < to && keys[after].At < t) after++;
        if (after == from || after == to) { found = keys[after == to ? to - 1 : from]; return true; }
        ref readonly var a = ref keys[after - 1];
        ref readonly var b = ref keys[after];
        var s = (t - a.At) / (b.At - a.At);
        s = s * s * (3 - 2 * s);
        var wide = a.ScaleX + (b.ScaleX - a.ScaleX) * s;
        if (a.ScaleX * b.ScaleX < 0) wide = MathF.CopySign(Math.Max(MathF.Abs(wide), Thinnest * Math.Min(MathF.Abs(a.ScaleX), MathF.Abs(b.ScaleX))), wide);
        found = new Keyframe
        {
            Turn = a.Turn + (b.Turn - a.Turn) * s, X = a.X + (b.X - a.X) * s, Y = a.Y + (b.Y - a.Y) * s,
            ScaleX = wide, ScaleY = a.ScaleY + (b.ScaleY - a.ScaleY) * s,
        };
        return true;
    }
}
