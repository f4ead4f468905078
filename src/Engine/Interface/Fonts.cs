namespace Lanternhold.Engine;

/// <summary>
/// Widths of texts in the game's two fonts. The window draws the letters; how much room they need is known without it,
/// so that lines break and shrink the same everywhere.
/// </summary>
public static class Fonts
{
    static readonly FontMetrics?[] faces = new FontMetrics?[2];

    /// <summary>The file of a font.</summary>
    public static string File(FontFace font) => Path.Combine(Assets.Root, "Fonts", font == FontFace.Title ? "CherryBomb-Regular.otf" : "Dosis-ExtraBold.otf");

    public static float Measure(FontFace font, float size, ReadOnlySpan<char> text)
    {
        var face = Face(font);
        var width = 0f;
        foreach (var letter in text) width += face.Advance(letter);
        return width * size;
    }

    internal static FontMetrics Face(FontFace font) => faces[(int)font] ??= new FontMetrics(System.IO.File.ReadAllBytes(File(font)));
}
