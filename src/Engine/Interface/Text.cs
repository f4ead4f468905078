using System.Numerics;

namespace Lanternhold.Engine;

public enum Align { Left, Centre, Right }

/// <summary>Words in a box: they wrap where it has room for lines, then shrink from <see cref="size"/> to <see cref="least"/>.</summary>
public class Text : Element
{
    readonly Lettering lettering = new();

    /// <summary>May hold colour tags: &lt;color=#RRGGBB&gt;...&lt;/color&gt;.</summary>
    [Field] public string text { get; set => Word(ref field, value ?? ""); } = "";
    /// <summary>Tags are shown as they are written. Set it for all that players typed.</summary>
    [Field] public bool plain { get; set => Word(ref field, value); }
    [Field] public FontFace font { get; set => Word(ref field, value); } = FontFace.Body;
    /// <summary>Height of the letters, and the least one.</summary>
    [Field] public float size { get; set => Word(ref field, value); } = 34;
    [Field] public float least { get; set => Word(ref field, value); } = 27;
    /// <summary>Not given: white for titles, dark for plain text.</summary>
    [Field] public Tint colour { get => own ?? (font == FontFace.Title ? Tint.White : TextStyle.Plain); set => own = value; }
    [Field] public Align align { get; set; } = Align.Centre;
    /// <summary>Width of the ink line of titles, as a part of their size. Small numbers are clearer with a thin one.</summary>
    [Field] public float? outline { get; set => Word(ref field, value); }

    Tint? own;

    /// <summary>Takes over font, sizes and colour of a named style.</summary>
    public void Use(string style) => (font, size, least, colour) = TextStyle.Get(style);

    /// <summary>The box is too small for the text.</summary>
    public bool Squeezed { get { Shape(Inside.Size); return lettering.Squeezed; } }
    public int Lines { get { Shape(Inside.Size); return lettering.Lines; } }
    /// <summary>Height of the letters as they are shown.</summary>
    public float ShownSize { get { Shape(Inside.Size); return lettering.Size; } }

    /// <summary>How wide the words are in one line of full size.</summary>
    public float LineWidth { get { Shape(new(float.PositiveInfinity)); return lettering.Extent.X; } }

    // what it says matters to the layout only when its size follows from it
    void Word<T>(ref T slot, T value)
    {
        if (fit != Fit.None) Set(ref slot, value); else slot = value;
    }

    TextStyle Style => new TextStyle(font, size, least, colour) is var style && outline is { } thin ? style with { Outline = thin } : style;

    void Shape(Vector2 box) => lettering.Make(text, Style, box, align, plain);

    private protected override Vector2 Content(Vector2 room)
    {
        Shape(room with { Y = float.PositiveInfinity });
        return lettering.Extent;
    }

    protected internal override void Draw(Brush brush, Vector2 box) => lettering.Draw(brush, text, Style, new Rect(0, 0, box.X, box.Y), align, plain);
}
