using System.Text.Json.Nodes;

namespace Lanternhold.Engine;

/// <summary>Finds what does not fit together in assets/Graphics: names that do not exist, and clips without the marks that battles depend on.</summary>
public static class GraphicsCheck
{
    static readonly string[] rigKeys = ["extends", "scale", "line", "shadow", "palette", "lights", "glow", "states", "slots", "clips"];
    static readonly string[] slotKeys = ["part", "parent", "at", "turn", "scale", "z", "palette", "levels", "when", "aims"];
    static readonly string[] clipKeys = ["time", "loop", "then", "marks", "tracks"];

    /// <summary>The clips that a rig must have, by the beginning of its name, each with the mark that it must carry.</summary>
    static readonly (string Kind, string Clip, string? Mark)[] needed =
    [
        ("unit-", "idle", null), ("unit-", "move", null), ("unit-", "attack", "DoAttack"), ("unit-", "skill", "DoCastSkill"), ("unit-", "die", "DieEnd"),
        ("building-34", "attack", "DoAttack"), ("building-", "appear", null), ("building-", "respawn", null),
        ("building-35002", "open", null), ("building-35002", "close", null), ("effect-", "play", null),
    ];

    /// <summary>No part of a figure gets larger than so many times its drawing: a lid that is shut by growing from nothing would cover the window where it is open.</summary>
    const double most = 50;

    /// <summary>All mistakes, each with its file.</summary>
    public static List<string> All() =>
        [.. Directory.EnumerateFiles(Pictures.Folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).SelectMany(file => File(file).Select(reason => $"{file}: {reason}"))];

    /// <summary>The mistakes in one file.</summary>
    public static IEnumerable<string> File(string file)
    {
        var (name, folder) = (Path.GetFileNameWithoutExtension(file), Path.GetFileName(Path.GetDirectoryName(file)));
        var problems = new List<string>();
        try
        {
            if (file.EndsWith(".svg", StringComparison.Ordinal)) Pictures.Read(name);
            else if (!file.EndsWith(".json", StringComparison.Ordinal)) return problems;
            else if (folder is "rigs" or "effects") Rig(name, problems);
            else if (folder == "ground") Look(Json.ReadFile<MapLook>(file), problems);
        }
        catch (Exception cause) when (cause is IOException or FormatException or ContentException) { problems.Add(cause.Message); }
        return problems;
    }

    static void Rig(string name, List<string> problems)
    {
        var json = Rigs.Merged(name);
        Keys("the rig", json, rigKeys, problems);
        Colours("the rig", json["palette"], problems);
        foreach (var (slot, node) in json["slots"]!.AsObject())
        {
            var where = $"slot {slot}";
            Keys(where, node!.AsObject(), slotKeys, problems);
            Colours(where, node["palette"], problems);
            if (node["part"]?.GetValue<string>() is { Length: > 0 } part && !Pictures.Files.ContainsKey(part)) problems.Add($"{where}: no drawing is named \"{part}\"");
        }

        // slots that hang on nothing and tracks of missing slots are found by reading it
        var rig = Rigs.Read(name);
        foreach (var (clip, node) in json["clips"] as JsonObject ?? [])
        {
            Keys($"clip {clip}", node!.AsObject(), clipKeys, problems);
            if (node["then"]?.GetValue<string>() is { } then && rig.Clip(then) == null) problems.Add($"clip {clip}: no clip is named \"{then}\"");
            foreach (var (slot, track) in node["tracks"] as JsonObject ?? [])
            {
                if (track is JsonArray keys && keys.Zip(keys.Skip(1)).Any(k => Start(k.First) >= Start(k.Second))) problems.Add($"clip {clip}: the keys of {slot} are not in order");
                if (track is JsonArray steps && steps.Any(key => Size(json["slots"]![slot], key!, 0) > most || Size(json["slots"]![slot], key!, 1) > most))
                    problems.Add($"clip {clip}: {slot} gets more than {most} times as large as its drawing; its keys multiply the scale of the slot");
            }
            foreach (var mark in rig.Clip(clip)!.Marks)
                if (mark.At < 0 || mark.At > rig.Clip(clip)!.Length) problems.Add($"clip {clip}: the mark {mark.Name} lies outside it; write a share from 0 to 1");
        }
        foreach (var (state, clip) in json["states"] as JsonObject ?? [])
            if (rig.Clips.All(c => c.Name != clip!.GetValue<string>())) problems.Add($"the state {state} names the clip \"{clip}\", which does not exist");
        foreach (var (kind, clip, mark) in needed)
            if (!name.StartsWith(kind, StringComparison.Ordinal)) continue;
            else if (rig.Clip(clip) is not { } found) problems.Add($"no clip is named \"{clip}\"");
            else if (mark != null && found.Marks.Count(m => m.Name == mark) != 1) problems.Add($"clip {clip}: the mark {mark} is missing, so it would do nothing");
    }

    /// <summary>How large a slot is with a key of a clip, across or upwards.</summary>
    static double Size(JsonNode? slot, JsonNode key, int way)
    {
        var own = slot?["scale"] switch { JsonArray both => both[way]!.GetValue<double>(), { } one => one.GetValue<double>(), _ => 1 };
        return Math.Abs(own * (key.AsArray().Count > 4 + way ? key[4 + way]!.GetValue<double>() : 1));
    }

    static double Start(JsonNode? key) => key![0]!.GetValue<double>();

    static void Keys(string where, JsonObject json, string[] known, List<string> problems)
    {
        foreach (var (key, _) in json) if (!known.Contains(key)) problems.Add($"{where}: unknown key \"{key}\"; there are {string.Join(", ", known)}");
    }

    static void Colours(string where, JsonNode? palette, List<string> problems)
    {
        foreach (var (token, ramp) in palette as JsonObject ?? [])
            if (!Pictures.Palette.Tokens.ContainsKey(token)) problems.Add($"{where}: no colour token is named \"{token}\"");
            else if (!Pictures.Palette.Ramps.ContainsKey(ramp!.GetValue<string>())) problems.Add($"{where}: no ramp is named \"{ramp}\"");
    }

    static void Look(MapLook look, List<string> problems)
    {
        string[] named = [look.tile, look.day.air.part, look.night.air.part, .. look.onPool, .. look.flat, .. look.trees, .. look.props, .. look.border];
        foreach (var name in named.Distinct()) if (name != "" && !Pictures.Files.ContainsKey(name)) problems.Add($"no drawing is named \"{name}\"");
        if (look.path.Length != 4) problems.Add("\"path\" needs 4 colours");
        if (look.pool.Length != 6) problems.Add("\"pool\" needs 6 colours");
        string?[] colours = [look.glow, .. look.path, .. look.pool, .. new[] { look.day, look.night }.SelectMany(h => new[] { h.haze, h.ground, h.nature, h.buildings, h.units })];
        foreach (var colour in colours) if (colour != null && !Tint.TryParse(colour, out _)) problems.Add($"\"{colour}\" is no colour");
    }
}
