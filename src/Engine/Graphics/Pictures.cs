using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>
/// The drawings of assets/Graphics by name, each in the colours asked for. One <see cref="Picture"/> is shared by all who show it.
/// What is missing is logged once and answered with null, which draws nothing.
/// </summary>
public static partial class Pictures
{
    static readonly Dictionary<(string Name, string Colours, float Line), Picture?> known = [];
    static readonly Dictionary<(string Name, float Line, float Wider), Picture?> shapes = [];
    static Dictionary<string, string>? files;
    static Palette? palette;

    static Pictures() => Assets.AtForget(() =>
    {
        known.Clear();
        shapes.Clear();
        files = null;
        palette = null;
    });

    public static string Folder => Path.Combine(Assets.Root, "Graphics");

    /// <summary>All drawings, with their files. A name is unique over all folders.</summary>
    public static IReadOnlyDictionary<string, string> Files => files ??= List();

    public static Palette Palette => palette ??= Palette.Read(Path.Combine(Folder, "palette.json"));

    /// <summary>A plain white area, to be tinted. Shown by its middle, so that no edge is seen: see <see cref="Quad.Area"/>.</summary>
    public static readonly Picture White = FromSvg("white", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-8 -8 16 16"><rect x="-8" y="-8" width="16" height="16" fill="#FFFFFF"/></svg>""", soft: true);

    /// <summary>A white disc of radius 64, to be tinted: shadows, range circles.</summary>
    public static readonly Picture Disc = FromSvg("disc", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-66 -66 132 132"><circle r="64" fill="#FFFFFF"/></svg>""", round: true);

    /// <summary>A round white light of radius 64 that fades to its rim, for <see cref="Quad.Glow"/>.</summary>
    public static readonly Picture Light = FromSvg("light", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 128"><defs><radialGradient id="g"><stop stop-color="#FFFFFF" stop-opacity=".47"/><stop offset=".45" stop-color="#FFFFFF" stop-opacity=".2"/><stop offset="1" stop-color="#FFFFFF" stop-opacity="0"/></radialGradient></defs><circle r="64" fill="url(#g)"/></svg>
        """, soft: true, round: true);

    /// <summary>The same for lamps, of which many shine over one another: without its outermost rim, which nobody sees and each pixel would pay for.</summary>
    public static readonly Picture Halo = FromSvg("halo", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-52 -52 104 104"><defs><radialGradient id="g"><stop stop-color="#FFFFFF" stop-opacity=".47"/><stop offset=".554" stop-color="#FFFFFF" stop-opacity=".2"/><stop offset=".862" stop-color="#FFFFFF" stop-opacity=".095"/><stop offset="1" stop-color="#FFFFFF" stop-opacity="0"/></radialGradient></defs><circle r="52" fill="url(#g)"/></svg>
        """, soft: true);

    /// <summary>
    /// A drawing in colours: "main=red,trim=gold" gives its tokens the tones of those ramps. A path such as "Graphics/IconEnemy/unit_11001" works as well.
    /// A line other than 0 replaces the width of its outline, for what is shown much larger than drawn.
    /// </summary>
    public static Picture? Get(string name, string colours = "", float line = 0)
    {
        if (known.TryGetValue((name, colours, line), out var picture)) return picture;
        try { picture = Read(name, colours, line); }
        catch (Exception cause) when (cause is IOException or FormatException or InvalidDataException) { Log.Error(cause.Message); }
        return known[(name, colours, line)] = picture;
    }

    /// <summary>The same, but a fault is thrown: for checks.</summary>
    public static Picture Read(string name, string colours = "", float line = 0)
    {
        if (name.Contains('/')) return PicturePaths.Read(name);
        if (!Files.TryGetValue(name, out var file)) throw new FileNotFoundException($"No drawing is named \"{name}\" in {Folder}");
        try
        {
            var text = File.ReadAllText(file);
            if (colours != "") text = Palette.Recolour(text, colours);
            if (line > 0) text = Outline().Replace(text, string.Create(CultureInfo.InvariantCulture, $"stroke-width=\"{line}\""), 1);
            return FromSvg(name, text);
        }
        catch (FormatException cause) { throw new FormatException($"{file}: {cause.Message}"); }
    }

    /// <summary>The shape of a drawing in white, and so much wider all round, to be tinted: what lies behind somebody as his rim of light. All its colours share it.</summary>
    public static Picture? Shape(string name, float line, float wider)
    {
        if (shapes.TryGetValue((name, line, wider), out var shape)) return shape;
        if (Get(name, "", line) is { } drawing)
        {
            var text = Fills().Replace(Defs().Replace(drawing.Svg, ""), "$1=\"#FFFFFF\"");
            text = Outline().Replace(text, width => string.Create(CultureInfo.InvariantCulture, $"stroke-width=\"{float.Parse(width.Value[14..^1], CultureInfo.InvariantCulture) + 2 * wider}\""));
            var box = drawing.Box;
            text = ViewBox().Replace(text, string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{box.Left - wider} {box.Top - wider} {box.Width + 2 * wider} {box.Height + 2 * wider}\""), 1);
            shape = FromSvg("shape-" + name, text);
        }
        return shapes[(name, line, wider)] = shape;
    }

    /// <summary>The same drawing in lines of chalk on one pale colour.</summary>
    internal static string Sketch(string svg) => Fills().Replace(Defs().Replace(svg, ""), static area => area.Groups[1].Value == "fill" ? "fill=\"#6CB0EA\"" : "stroke=\"#FFFFFF\"");

    /// <summary>A picture from a drawing that the game made itself. Keep it: each call makes a new one.</summary>
    public static Picture FromSvg(string name, string svg, bool large = false, bool soft = false, bool across = false, bool round = false)
    {
        var box = Numbers(svg, ViewBox()) ?? throw new FormatException($"The drawing \"{name}\" has no viewBox");
        if (box.Length != 4 || box[2] <= 0 || box[3] <= 0) throw new FormatException($"The viewBox of the drawing \"{name}\" needs left, top, width and height");
        return new Picture(name, svg, new Rect(box[0], box[1], box[2], box[3]), Numbers(svg, Slice()))
        {
            Large = large, Soft = soft ? 1 : Numbers(svg, Softly()) is [var pixels] ? pixels : 0, Across = across, Round = round,
            Lamp = Numbers(svg, Shining()) is [var x, var y, var radius] ? new Lamp(new(x, y), radius) : null,
            Sway = Numbers(svg, Swaying()) is [var sway] ? sway : 0,
            Glow = Glowing().Match(svg) is { Success: true } colour ? Tint.Parse(colour.Groups[1].Value) : Rig.FireGlow,
        };
    }

    static float[]? Numbers(string svg, Regex attribute)
    {
        if (attribute.Match(svg) is not { Success: true } found) return null;
        var parts = found.Groups[1].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return Array.ConvertAll(parts, p => float.TryParse(p, CultureInfo.InvariantCulture, out var n) ? n : throw new FormatException($"\"{p}\" in {found.Value} is no number"));
    }

    static Dictionary<string, string> List()
    {
        var all = new Dictionary<string, string>();
        if (!Directory.Exists(Folder)) { Log.Error($"There is no folder {Folder}"); return all; }
        foreach (var file in Directory.EnumerateFiles(Folder, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            if (!all.TryAdd(Path.GetFileNameWithoutExtension(file), file)) Log.Error($"{file}: there is another drawing of this name");
        return all;
    }

    [GeneratedRegex("stroke-width=\"[0-9.]+\"")] private static partial Regex Outline();
    [GeneratedRegex("<defs>.*?</defs>", RegexOptions.Singleline)] private static partial Regex Defs();
    [GeneratedRegex("(fill|stroke)=\"(?!none)[^\"]*\"")] private static partial Regex Fills();
    [GeneratedRegex("viewBox=\"([^\"]*)\"")] private static partial Regex ViewBox();
    [GeneratedRegex("data-light=\"([^\"]*)\"")] private static partial Regex Shining();
    [GeneratedRegex("data-sway=\"([^\"]*)\"")] private static partial Regex Swaying();
    [GeneratedRegex("data-glow=\"([^\"]*)\"")] private static partial Regex Glowing();
    [GeneratedRegex("data-soft=\"([^\"]*)\"")] private static partial Regex Softly();
    [GeneratedRegex("data-slice=\"([^\"]*)\"")] private static partial Regex Slice();
}
