using System.Text;
using SkiaSharp;

namespace Lanternhold.Desktop;

/// <summary>One letter of a font, or several on top of each other: its white body, or the ink line that lies below a whole line of text.</summary>
sealed class Letter(SKTypeface face, string text, float outline) : Drawing
{
    const float Drop = .06f;
    static readonly SKColor ink = SKColor.Parse("#3A2140");
    readonly Rect box = Measure(face, text, outline);

    static Rect Measure(SKTypeface face, string text, float outline)
    {
        const int Size = 256;
        using var font = new SKFont(face, Size);
        var bounds = SKRect.Empty;
        foreach (var part in text.EnumerateRunes())
        {
            font.MeasureText(part.ToString(), out var one);
            bounds = bounds.IsEmpty ? one : SKRect.Union(bounds, one);
        }
        if (bounds.IsEmpty) return default;
        var line = outline / 2;
        return Rect.Between(new Vector2(bounds.Left, bounds.Top) / Size - new Vector2(line),
            new Vector2(bounds.Right, bounds.Bottom) / Size + new Vector2(line, line + (outline > 0 ? Drop : 0)));
    }

    public bool IsEmpty => box == default;

    /// <summary>Whole pixels around the letter, so that its pivot lies between two pixels and it is as sharp as the font allows.</summary>
    public override Rect BoxAt(float scale) => Rect.Between(
        new(MathF.Floor(box.Left * scale - 1) / scale, MathF.Floor(box.Top * scale - 1) / scale),
        new(MathF.Ceiling(box.Right * scale + 1) / scale, MathF.Ceiling(box.Bottom * scale + 1) / scale));

    /// <summary>Whole pixels for what is read, wider steps for large titles.</summary>
    public override float StepOf(float wanted, float windowScale)
    {
        var step = wanted <= 72 ? 1 : wanted <= 144 ? 2 : 8;
        return Math.Clamp(MathF.Round(wanted / step) * step, 6, 400);
    }

    public override void Paint(SKCanvas canvas, float scale)
    {
        using var font = new SKFont(face, scale);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (outline > 0)
        {
            (paint.Color, paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (ink, SKPaintStyle.Stroke, outline * scale, SKStrokeJoin.Round);
            Draw(Drop * scale);
        }
        Draw(0);

        void Draw(float y) { foreach (var part in text.EnumerateRunes()) canvas.DrawText(part.ToString(), 0, y, SKTextAlign.Left, font, paint); }
    }
}

/// <summary>The letters of the two fonts, and for what these lack those of the system.</summary>
sealed class Letters : IDisposable
{
    public readonly record struct Shape(Letter Body, float Advance, SKTypeface Face);

    /// <summary>The font of titles has the dot of these above them.</summary>
    static readonly Dictionary<string, string> mended = new() { ["ậ"] = "âạ", ["ộ"] = "ôọ" };

    readonly Dictionary<string, SKTypeface> faces = [];
    readonly Dictionary<(FontFace, Rune), Shape> shapes = [];
    readonly Dictionary<(FontFace, Rune, int), Letter> inked = [];

    SKTypeface Load(string file)
    {
        if (faces.TryGetValue(file, out var face)) return face;
        if (SKTypeface.FromFile(file) is { } found) return faces[file] = found;
        Log.Error($"The font {file} is missing or broken; texts look plain");
        return faces[file] = SKTypeface.Default;
    }

    public Shape this[FontFace font, Rune rune] => shapes.TryGetValue((font, rune), out var shape) ? shape : shapes[(font, rune)] = Find(font, rune);

    Shape Find(FontFace font, Rune rune)
    {
        var files = Fonts.Files(font).Select(Load);
        var (text, face) = (rune.ToString(), files.FirstOrDefault(f => Has(f, rune)) ?? SKFontManager.Default.MatchCharacter(rune.Value) ?? files.First());
        using var measure = new SKFont(face, 1000) { LinearMetrics = true };
        return new(new Letter(face, Parts(font, text), 0), measure.MeasureText(text) / 1000, face);
    }

    static string Parts(FontFace font, string letter) => font == FontFace.Title ? mended.GetValueOrDefault(letter, letter) : letter;

    static bool Has(SKTypeface face, Rune rune)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(rune.Value);
    }

    public Letter Ink(FontFace font, Rune rune, float outline)
    {
        var key = (font, rune, (int)MathF.Round(outline * 1000));
        if (!inked.TryGetValue(key, out var letter)) inked[key] = letter = new Letter(this[font, rune].Face, Parts(font, rune.ToString()), outline);
        return letter;
    }

    public void Dispose()
    {
        foreach (var face in faces.Values) face.Dispose();
    }
}
