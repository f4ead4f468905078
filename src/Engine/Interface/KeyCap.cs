using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The drawing of a key: on the rim of a button that it presses, for those who have a keyboard, and where all keys are told.</summary>
static class KeyCap
{
    /// <summary>Height of a key and its least width; the room around its name, and around a drawing.</summary>
    const float High = 40, Least = 42, Around = 24, AroundDrawing = 16;

    static readonly Picture cap = Drawing("key-cap", "0 0 60 60\" data-slice=\"20 20 20 24",
        """<rect x="2" y="2" width="56" height="56" rx="15" fill="#3A2140"/><rect x="6" y="6" width="48" height="48" rx="11" fill="#C9BFD6"/><rect x="6" y="6" width="48" height="40" rx="11" fill="#FFFBF0"/>""");

    static readonly Picture space = Drawing("key-space", "0 0 60 30", """<path d="M8 8V20H52V8" fill="none" stroke="#3A2140" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>""");

    static readonly Picture enter = Drawing("key-enter", "0 0 60 40", """<path d="M50 6V22H14M24 10L12 22L24 34" fill="none" stroke="#3A2140" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>""");

    static readonly TextStyle letters = new(FontFace.Body, 26, 20, Tint.Parse("#3A2140")), words = letters with { Font = FontFace.Title };
    static readonly Dictionary<string, Lettering> names = [];

    /// <summary>That of the mouse.</summary>
    public const string Right = "RightButton";

    static readonly Picture wheel = Drawing("key-wheel", "0 0 60 40", """<g fill="none" stroke="#3A2140" stroke-width="4"><rect x="18" y="3" width="24" height="34" rx="12"/><path d="M30 10V19" stroke-width="6" stroke-linecap="round"/><path d="M9 13L5 20L9 27M51 13L55 20L51 27" stroke-linecap="round" stroke-linejoin="round"/></g>""");

    /// <summary>No cap on a key, but the mouse itself, with the half that is pressed in red.</summary>
    static readonly Picture right = Drawing("mouse-right", "0 0 40 54", """<rect x="1" y="1" width="38" height="52" rx="19" fill="#3A2140"/><rect x="5" y="5" width="30" height="44" rx="15" fill="#FFFBF0"/><path d="M20 5A15 15 0 0 1 35 20V25H20Z" fill="#F04452"/><path d="M5 25H35M20 5V25" fill="none" stroke="#3A2140" stroke-width="3.5"/>""");

    static readonly Picture up = Arrow("key-up", "M13 36V6M4 15L13 5L22 15"), down = Arrow("key-down", "M13 4V34M4 25L13 35L22 25");

    static Picture Arrow(string name, string path) => Drawing(name, "0 0 26 40", $"""<path d="{path}" fill="none" stroke="#3A2140" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>""");

    static Picture Drawing(string name, string box, string inside) => Pictures.FromSvg(name, $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="{box}">{inside}</svg>""");

    /// <summary>What stands on each key; made once, since it is drawn in each frame.</summary>
    static readonly string[] caps = [.. Enum.GetValues<Key>().Select(static key => key switch
    {
        Key.Escape => "Esc", Key.Minus => "-", Key.Plus => "+", >= Key.D1 and <= Key.D4 => $"{key - Key.D1 + 1}", _ => $"{key}",
    })];

    static string Name(Key key) => caps[(int)key];

    /// <summary>Whether a press of it is a press of the button. The others mean more than that, and are heard by those who know what.</summary>
    public static bool Presses(Key key) => key is not (Key.None or Key.Space or Key.Enter or Key.Escape);

    public static void Draw(Brush brush, Key key, Vector2 middle) => Draw(brush, Name(key), middle);

    static Picture? DrawingOf(string name) => name switch { nameof(Key.Space) => space, nameof(Key.Enter) => enter, nameof(Key.Up) => up, nameof(Key.Down) => down, "Wheel" => wheel, _ => null };

    public static float WidthOf(string name) => name == Right ? Least : Math.Max(Least, DrawingOf(name) is { } drawing ? drawing.Box.Width + AroundDrawing : Fonts.Measure(letters.Font, letters.Size, name) + Around);

    static float WidthOfWord(string does) => does == "" ? 0 : Fonts.Measure(words.Font, words.Size, does) + 4;

    public static Vector2 SizeOf(Key key, string does) => new(WidthOf(Name(key)) + WidthOfWord(does), High);

    /// <summary>With what it does, in one piece.</summary>
    public static void Draw(Brush brush, Key key, string does, Vector2 middle, Lettering word)
    {
        var wide = WidthOfWord(does);
        Draw(brush, Name(key), middle, wide);
        if (wide > 0) word.Draw(brush, does, words, new(middle.X + WidthOf(Name(key)) / 2 - 6, middle.Y - High / 2 + 3, wide, High - 12));
    }

    /// <param name="more">Room for something else on its right.</param>
    public static void Draw(Brush brush, string key, Vector2 middle, float more = 0)
    {
        if (key == Right) { brush.Fit(right, new(middle.X - 20, middle.Y - 27, 40, 54), Tint.White); return; }
        var wide = WidthOf(key);
        var at = new Rect(middle.X - wide / 2, middle.Y - High / 2, wide, High);
        brush.Stretch(cap, at with { Width = wide + more }, Tint.White, .5f);
        var face = new Rect(at.X + 4, at.Y + 3, wide - 8, High - 12);
        if (DrawingOf(key) is { } drawing) { brush.Fit(drawing, new(face.X, face.Y + 4, face.Width, face.Height - 8), Tint.White); return; }
        if (!names.TryGetValue(key, out var name)) names[key] = name = new();
        name.Draw(brush, key, letters, face);
    }
}

/// <summary>The key of an element whose own parts would cover it: on the lower rim, above them.</summary>
public sealed class KeyMark : Element
{
    [Field] public Key key;

    public KeyMark() => (anchor, y, width, height) = (Anchor.Bottom, 16, 40, 40);

    protected internal override void Draw(Brush brush, Vector2 size) { if (key != Key.None && Input.IsMouse && Input.HasKeys) KeyCap.Draw(brush, key, size / 2); }
}

/// <summary>Lies over what a key means, for who plays with keys: the mark around it, and the key beside it, with a word for what it does. What a key only leads to has no mark yet.</summary>
public sealed class KeyAim : Element
{
    [Field] public Key key;
    [Field] public bool marks, tells = true;
    [Field] public string text = "";

    /// <summary>Between the mark and the key, and how far the key reaches out over its corner. Without a mark the key touches what it means.</summary>
    const float gap = 10, corner = 52;

    /// <summary>Who covers fewer pixels than that covers nothing.</summary>
    const float unseen = 1;

    readonly Lettering word = new();

    /// <summary>On which of its sides the key lies; from <see cref="sides"/> on without its word, and then nowhere.</summary>
    int side;
    const int sides = 4, nowhere = 2 * sides;

    string Word => side < sides ? text : "";

    /// <summary>Where the key may lie: on its left, on its right, and below it: at the corner of a mark, or in the middle. Above it stands what it is about.</summary>
    Rect Beside(Vector2 size)
    {
        var (cap, off) = (KeyCap.SizeOf(key, Word), marks ? gap : 0);
        return (side % sides) switch
        {
            0 => new(-off - cap.X, (size.Y - cap.Y) / 2, cap.X, cap.Y),
            1 => new(size.X + off, (size.Y - cap.Y) / 2, cap.X, cap.Y),
            2 when marks => new(-corner, size.Y + off, cap.X, cap.Y),
            _ => new((size.X - cap.X) / 2, size.Y + off, cap.X, cap.Y),
        };
    }

    /// <summary>The key goes where it covers none of these, in pixels of the window. Where there is no such place, one that only leads somewhere is away, and one that does something covers as little as it can. It is then one of them.</summary>
    public void KeepOff(List<Rect> read)
    {
        if (!tells || opacity == 0) return;
        var (best, least) = (nowhere, marks ? float.PositiveInfinity : unseen);
        for (side = 0; side < nowhere; side++) if (Hidden(read) is var hidden && hidden < least) (best, least) = (side, hidden);
        side = best;
        if (side < nowhere) read.Add(KeyOnWindow);
    }

    float Hidden(List<Rect> read)
    {
        var key = KeyOnWindow;
        var seen = key.Cut(Camera.Window);
        // beyond the edge of the window it can't be read
        var sum = key.Width * key.Height - seen.Width * seen.Height;
        foreach (var words in read) if (words.Cut(key) is var cut) sum += cut.Width * cut.Height;
        return sum < unseen ? 0 : sum;
    }

    Rect KeyOnWindow
    {
        get
        {
            var (from, at) = (OnWindow.Min, Beside(new(width, height)));
            return Rect.Between(from + at.Min * Screen.Scale, from + at.Max * Screen.Scale);
        }
    }

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        if (marks) Keys.DrawMark(brush, size);
        if (!tells || side == nowhere) return;
        var at = Beside(size);
        KeyCap.Draw(brush, key, Word, size == Vector2.Zero ? default : new(at.X + KeyCap.SizeOf(key, "").X / 2, at.Centre.Y), word);
    }
}

/// <summary>Keys side by side, on the right of their place: <c>&lt;KeyRow keys="W,A,S,D" /&gt;</c>. "Wheel" and "RightButton" are those of the mouse.</summary>
public sealed class KeyRow : Element
{
    const float between = 8;

    [Field(Required = true)] public List<string> keys = [];

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        var right = size.X;
        for (var i = keys.Count - 1; i >= 0; i--)
        {
            var wide = KeyCap.WidthOf(keys[i]);
            KeyCap.Draw(brush, keys[i], new(right - wide / 2, size.Y / 2));
            right -= wide + between;
        }
    }
}
