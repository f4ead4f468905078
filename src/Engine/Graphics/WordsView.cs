using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A line of text in the world, centred over its object: damage, names, a timer.</summary>
public sealed class WordsView : View
{
    [Field] public string text = "";
    [Field] public Tint tint = Tint.White;

    /// <summary>Height of the letters in world units.</summary>
    [Field] public float size = .42f;
    [Field] public FontFace font = FontFace.Title;
    [Field] public float outline = .2f;

    string? measured;
    float width;

    public WordsView() => layer = Over + 10;

    /// <summary>Width of the text as a share of its size.</summary>
    float Width
    {
        get
        {
            if (!ReferenceEquals(measured, text)) (measured, width) = (text, Fonts.Measure(font, 1, text));
            return width;
        }
    }

    protected internal override float Reach => text == "" ? 0 : size * Math.Max(1, Width);

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (text != "") list.Add(new TextRun { Text = text, Font = font, Size = size * 100, At = new Vector2(Width * size * -50, 0), Transform = place, Tint = tint, Outline = outline });
    }
}
