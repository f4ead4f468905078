using System.Globalization;

namespace Lanternhold.Engine;

/// <summary>How a text looks. It shrinks from one size to the other where its box is small.</summary>
public readonly record struct TextStyle(FontFace Font, float Size, float Least, Tint Colour)
{
    /// <summary>Width of the ink line around titles, as a part of their size.</summary>
    public float Outline { get; init; } = Font == FontFace.Title ? .2f : 0;

    /// <summary>Plain text is dark, on parchment; titles are white with an ink line.</summary>
    public static readonly Tint Plain = Tint.Parse("#5A3A3A");

    static readonly Dictionary<string, TextStyle> known = [];

    /// <summary>A style of "assets/Screen/styles.xml".</summary>
    public static TextStyle Get(string name)
    {
        if (known.TryGetValue(name, out var style)) return style;
        style = new(FontFace.Title, 40, 26, Tint.White);
        if (Styles.Find("Text", name) is { } attributes)
        {
            var byName = attributes.ToDictionary(a => a.Key, a => a.Value);
            float Number(string key, float otherwise) => byName.TryGetValue(key, out var n) ? float.Parse(n, CultureInfo.InvariantCulture) : otherwise;
            var font = Enum.Parse<FontFace>(byName.GetValueOrDefault("font", "title"), ignoreCase: true);
            style = new(font, Number("size", style.Size), Number("least", style.Least),
                byName.TryGetValue("colour", out var colour) ? Tint.Parse(colour) : font == FontFace.Title ? Tint.White : Plain);
        }
        else Log.Error($"There is no text style \"{name}\"");
        return known[name] = style;
    }
}
