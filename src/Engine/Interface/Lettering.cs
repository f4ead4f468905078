using System.Numerics;
using System.Text.RegularExpressions;

namespace Lanternhold.Engine;

/// <summary>
/// A text in a box: broken into lines where the box has room for them, else shrunk. Never cut.
/// It keeps its lines until text, style or box change.
/// </summary>
public sealed partial class Lettering
{
    const float LineHeight = 1.14f;
    const string EndTag = "</color>";
    const int ShortTitle = 26, SmallTitle = 30;

    /// <summary>A number keeps its sign, and a French question its mark; no line begins with the dot between two things.</summary>
    static readonly (string, string)[] signs = [.. "%?!:»·".Select(sign => ($" {sign}", $"\u00A0{sign}"))];

    /// <summary>Nor do seconds stand alone, "1.2 s", nor the number in which a line ends: "Helpers: 3".</summary>
    [GeneratedRegex(@"(?<=\d) (?=s\b)|(?<=:) (?=\d+$)")] private static partial Regex Together();

    /// <summary>French stands off before a colon, also where words of two texts meet at it.</summary>
    [GeneratedRegex(@"(?<=[\w%)>]): ")] private static partial Regex Colons();

    /// <summary>A stretch of letters in one colour.</summary>
    readonly record struct Piece(string Text, float X, float Y, Tint? Colour);

    readonly List<Piece> pieces = [];
    (string Text, TextStyle Style, Vector2 Box, Align Align, bool Plain) made;

    /// <summary>Height of the letters after shrinking.</summary>
    public float Size { get; private set; }
    public int Lines { get; private set; }
    /// <summary>Width and height that the lines take.</summary>
    public Vector2 Extent { get; private set; }
    /// <summary>It had to be smaller than its style allows: the box is too small for the text.</summary>
    public bool Squeezed { get; private set; }

    public void Draw(Brush brush, string text, in TextStyle style, Rect at, Align align = Align.Centre, bool plain = false)
    {
        if (text.Length == 0) return;
        Make(text, style, at.Size, align, plain);
        var transform = Matrix3x2.CreateTranslation(at.Min) * brush.Place;
        foreach (var piece in pieces)
        {
            brush.List.Add(new TextRun
            {
                Text = piece.Text, Font = style.Font, Size = Size, At = new(piece.X, piece.Y), Transform = transform,
                Outline = style.Outline, Tint = brush.Fade(piece.Colour ?? style.Colour),
            });
        }
    }

    /// <summary>Breaks and shrinks the text. Without a limit in width it stays on its own lines.</summary>
    public void Make(string text, in TextStyle style, Vector2 box, Align align, bool plain)
    {
        var wanted = (text, style, box, align, plain);
        if (made.Text != null && made == wanted) return;
        made = wanted;
        if (!plain && Texts.Language == "fr") text = Colons().Replace(text, " : ");
        foreach (var (apart, together) in signs) text = text.Replace(apart, together);
        var colours = plain ? null : CutTags(ref text);
        text = Together().Replace(text, "\u00A0");
        var face = Fonts.Face(style.Font);
        // where each letter begins, in a font of size 1
        var places = new float[text.Length + 1];
        for (var i = 0; i < text.Length; i++) places[i + 1] = places[i] + (text[i] == '\n' ? 0 : face.Advance(text[i]));

        var edge = style.Outline;
        var (lines, room) = (new List<(int From, int To)>(), 0f);
        for (Size = InOneLine(style, text, box.X / (places[^1] + edge)); ; Size = Math.Max(6, Size - 1))
        {
            // a box that was measured from this very text must hold it
            room = box.X / Size - edge + .001f;
            if (Break(text, places, room, lines) && (lines.Count == 1 || lines.Count * Size * LineHeight <= box.Y + 6) || Size <= 6) break;
        }
        if (align == Align.Centre && lines.Count > 1) Even(text, places, room, lines);
        Squeezed = Size < style.Least;
        Lines = lines.Count;
        pieces.Clear();
        var (step, widest) = (Size * LineHeight, 0f);
        var y = (float.IsFinite(box.Y) ? box.Y / 2 : lines.Count * step / 2) - (lines.Count - 1) * step / 2 + Size * .34f;
        foreach (var (from, to) in lines)
        {
            var width = (places[to] - places[from]) * Size;
            widest = Math.Max(widest, width);
            var left = align == Align.Left || !float.IsFinite(box.X) ? 0 : align == Align.Right ? box.X - width : (box.X - width) / 2;
            for (var start = from; start < to;)
            {
                var (end, colour) = (to, (Tint?)null);
                if (colours != null)
                    foreach (var c in colours)
                    {
                        if (c.From <= start && start < c.To) (end, colour) = (Math.Min(end, c.To), c.Colour);
                        else if (c.From > start) end = Math.Min(end, c.From);
                    }
                pieces.Add(new(text[start..end], left + (places[start] - places[from]) * Size, y, colour));
                start = end;
            }
            y += step;
        }
        Extent = new(widest + edge * Size, lines.Count * step);
    }

    /// <summary>What stands large on a button or ribbon and is a little too long shrinks into its line, before one word of it stands alone above another.</summary>
    static float InOneLine(in TextStyle style, string text, float size) =>
        style is { Font: FontFace.Title, Size: > SmallTitle } && text.Length <= ShortTitle && !text.Contains('\n') && size >= Math.Max(style.Least, style.Size * .75f)
            ? Math.Min(style.Size, MathF.Floor(size + .01f)) : style.Size;

    /// <summary>As many lines, but about as long as each other: no last word stands alone.</summary>
    static void Even(string text, float[] places, float room, List<(int From, int To)> lines)
    {
        var (many, narrow, wide) = (lines.Count, room / 2, room);
        while (wide - narrow > room / 64)
        {
            var middle = (narrow + wide) / 2;
            if (Break(text, places, middle, lines) && lines.Count == many) wide = middle; else narrow = middle;
        }
        Break(text, places, wide, lines);
    }

    /// <summary>Breaks at spaces, and behind a hyphen between letters. False when a word alone is wider than the room.</summary>
    static bool Break(string text, float[] places, float room, List<(int From, int To)> lines)
    {
        lines.Clear();
        var fits = true;
        for (var start = 0; start <= text.Length;)
        {
            var stop = text.IndexOf('\n', start);
            if (stop < 0) stop = text.Length;
            var (from, to) = (start, start);
            for (var word = start; word <= stop;)
            {
                var end = word;
                while (end < stop && text[end] != ' ' && !(end > word && text[end - 1] == '-' && char.IsLetter(text[end]) && end > 1 && char.IsLetter(text[end - 2]))) end++;
                if (to > from && places[end] - places[from] > room) { lines.Add((from, to)); from = word; }
                to = end;
                fits &= places[to] - places[from] <= room;
                word = end < stop && text[end] != ' ' ? end : end + 1;
            }
            lines.Add((from, to));
            start = stop + 1;
        }
        return fits;
    }

    /// <summary>Takes the colour tags out of a text. What is no proper tag stays as it is written.</summary>
    static List<(int From, int To, Tint Colour)>? CutTags(ref string text)
    {
        const string begin = "<color=";
        List<(int, int, Tint)>? colours = null;
        for (var at = text.IndexOf(begin, StringComparison.Ordinal); at >= 0; at = text.IndexOf(begin, at, StringComparison.Ordinal))
        {
            var close = text.IndexOf('>', at);
            var end = close < 0 ? -1 : text.IndexOf(EndTag, close, StringComparison.Ordinal);
            if (end < 0 || !Tint.TryParse(text[(at + begin.Length)..close], out var colour))
            {
                if (++at >= text.Length) break;
                continue;
            }
            var inner = text[(close + 1)..end];
            text = text[..at] + inner + text[(end + EndTag.Length)..];
            (colours ??= []).Add((at, at + inner.Length, colour));
            at += inner.Length;
            if (at >= text.Length) break;
        }
        return colours;
    }
}
