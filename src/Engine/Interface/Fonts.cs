namespace Lanternhold.Engine;

/// <summary>
/// Widths of texts in the game's two fonts. The window draws the letters; how much room they need is known without it,
/// so that lines break and shrink the same everywhere.
/// </summary>
public static class Fonts
{
    static readonly FontMetrics?[] faces = new FontMetrics?[2];

    static readonly string[] files = ["CherryBomb-Regular.otf", "Dosis-ExtraBold.otf", "Dosis-Vietnamese.ttf"];

    static Fonts() => Assets.AtForget(() => Array.Clear(faces));

    /// <summary>The file of a font, then those that have the letters which it lacks.</summary>
    public static IEnumerable<string> Files(FontFace font) => (font == FontFace.Title ? files : files.Skip(1).Append(files[0])).Select(file => Path.Combine(Assets.Root, "Fonts", file));

    public static float Measure(FontFace font, float size, ReadOnlySpan<char> text)
    {
        var face = Face(font);
        var width = 0f;
        foreach (var letter in text) width += face.Advance(letter);
        return width * size;
    }

    /// <summary>Reads both, as <see cref="Assets.Prepare"/> does with the folder.</summary>
    public static void Prepare() { foreach (var font in Enum.GetValues<FontFace>()) Face(font); }

    internal static FontMetrics Face(FontFace font) => faces[(int)font] ??= new FontMetrics(Files(font));
}
