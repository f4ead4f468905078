using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The drawing of a key on the rim of a button that it presses, for those who have a keyboard.</summary>
static class KeyCap
{
    /// <summary>Height of a key, its least width, and that of the broad ones; the room around its name.</summary>
    const float High = 40, Least = 42, Broad = 76, Around = 24;

    static readonly Picture cap = Drawing("key-cap", "0 0 60 60\" data-slice=\"20 20 20 24",
        """<rect x="2" y="2" width="56" height="56" rx="15" fill="#3A2140"/><rect x="6" y="6" width="48" height="48" rx="11" fill="#C9BFD6"/><rect x="6" y="6" width="48" height="40" rx="11" fill="#FFFBF0"/>""");

    static readonly Picture space = Drawing("key-space", "0 0 60 30", """<path d="M8 8V20H52V8" fill="none" stroke="#3A2140" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>""");

    static readonly Picture enter = Drawing("key-enter", "0 0 60 40", """<path d="M50 6V22H14M24 10L12 22L24 34" fill="none" stroke="#3A2140" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>""");

    static readonly TextStyle letters = new(FontFace.Body, 26, 20, Tint.Parse("#3A2140"));
    static readonly Dictionary<Key, Lettering> names = [];

    static Picture Drawing(string name, string box, string inside) => Pictures.FromSvg(name, $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="{box}">{inside}</svg>""");

    static string Name(Key key) => key == Key.Escape ? "Esc" : key is >= Key.D1 and <= Key.D4 ? $"{key - Key.D1 + 1}" : $"{key}";

    /// <summary>Whether a press of it is a press of the button. The others mean more than that, and are heard by those who know what.</summary>
    public static bool Presses(Key key) => key is not (Key.None or Key.Space or Key.Enter or Key.Escape);

    public static void Draw(Brush brush, Key key, Vector2 middle)
    {
        var drawing = key switch { Key.Space => space, Key.Enter => enter, _ => null };
        var wide = drawing != null ? Broad : Math.Max(Least, Fonts.Measure(letters.Font, letters.Size, Name(key)) + Around);
        var at = new Rect(middle.X - wide / 2, middle.Y - High / 2, wide, High);
        brush.Stretch(cap, at, Tint.White, .5f);
        var face = new Rect(at.X + 4, at.Y + 3, wide - 8, High - 12);
        if (drawing != null) { brush.Fit(drawing, new(face.X, face.Y + 4, face.Width, face.Height - 8), Tint.White); return; }
        if (!names.TryGetValue(key, out var name)) names[key] = name = new();
        name.Draw(brush, Name(key), letters, face);
    }
}

/// <summary>The key of an element whose own parts would cover it: on the lower rim, above them.</summary>
sealed class KeyMark : Element
{
    public Key key;

    public KeyMark() => (anchor, y, width, height) = (Anchor.Bottom, 16, 40, 40);

    protected internal override void Draw(Brush brush, Vector2 size) { if (Input.IsMouse) KeyCap.Draw(brush, key, size / 2); }
}
