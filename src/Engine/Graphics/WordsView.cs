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

    /// <summary>Said in a fight, where others say something too: which of them is read. 0: it is written on something, and always read.</summary>
    [Field] public int matters;

    string? measured;
    float width;
    double said;

    /// <summary>How much of it is seen beside what matters more, from 0 to 1.</summary>
    internal float Clear = 1;

    /// <summary>Nobody needs it any more.</summary>
    internal bool IsOver;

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

    protected override void OnShow() => (said, Clear, IsOver) = (Time.Now, 1, false);

    internal bool ComesBefore(WordsView other) => matters != other.matters ? matters > other.matters : said < other.said;

    /// <summary>What it covers in the world once it has its full size.</summary>
    public Rect Area => Rect.Between(Object.Position - new Vector2(Width * size / 2, size * .2f), Object.Position + new Vector2(Width * size / 2, size));

    protected internal override float Reach => text == "" ? 0 : size * Math.Max(1, Width);

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (text != "" && Clear > 0) list.Add(new TextRun { Text = text, Font = font, Size = size * 100, At = new Vector2(Width * size * -50, 0), Transform = place, Tint = tint.Fade(Clear), Outline = outline });
    }
}
