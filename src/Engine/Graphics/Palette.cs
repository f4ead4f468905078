using System.Text.Json;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>The colours of all drawings: tokens such as "main", each with three tones, and the ramps that can take their place.</summary>
public sealed partial class Palette
{
    public IReadOnlyDictionary<string, string[]> Tokens { get; }
    public IReadOnlyDictionary<string, string[]> Ramps { get; }

    Palette(Dictionary<string, string[]> tokens, Dictionary<string, string[]> ramps) => (Tokens, Ramps) = (tokens, ramps);

    /// <summary>What is no colour is named, and grey.</summary>
    public static Palette Read(string file)
    {
        using var json = JsonDocument.Parse(File.ReadAllText(file));
        Dictionary<string, string[]> Tones(string group) => json.RootElement.GetProperty(group).EnumerateObject()
            .ToDictionary(p => p.Name, p => p.Value.EnumerateArray().Select(tone => Tone(p.Name, tone)).ToArray());
        string Tone(string name, JsonElement tone)
        {
            if (tone.ValueKind == JsonValueKind.String && Colour().IsMatch(tone.GetString()!)) return tone.GetString()!.ToUpperInvariant();
            Log.Error($"{file}: the colour \"{name}\" has the tone {tone}; it is written like \"#3E82EA\"");
            return "#808080";
        }
        return new Palette(Tones("tokens"), Tones("ramps"));
    }

    /// <summary>Swaps tones in the text of a drawing; "main=red,trim=gold" names token and ramp.</summary>
    public string Recolour(string svg, string colours)
    {
        var swap = new Dictionary<string, string>();
        foreach (var pair in colours.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var (token, ramp) = pair.Split('=') is [var t, var r] ? (t, r) : throw new FormatException($"\"{pair}\" is no colour; write token=ramp");
            if (!Tokens.TryGetValue(token, out var from)) throw new FormatException($"no colour token is named \"{token}\"; there are {string.Join(", ", Tokens.Keys)}");
            if (!Ramps.TryGetValue(ramp, out var to)) throw new FormatException($"no ramp is named \"{ramp}\"; there are {string.Join(", ", Ramps.Keys)}");
            for (var tone = 0; tone < 3; tone++) swap[from[tone]] = to[tone];
        }
        return Colour().Replace(svg, m => swap.GetValueOrDefault(m.Value.ToUpperInvariant(), m.Value));
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}")] private static partial Regex Colour();
}
