using System.Globalization;

namespace Lanternhold.Engine;

/// <summary>Where an element hangs in its parent. The last four fill the parent in one or both directions.</summary>
public enum Anchor { Centre, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight, Wide, WideTop, WideBottom, High, HighLeft, HighRight, Full }

/// <summary>Which of its measures an element takes from its content.</summary>
public enum Fit { None, Width, Height, Both }

/// <summary>Distances on the four sides. Written "24" for all, "24 16" for the sides and above and below, or "left top right bottom".</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public float Across => Left + Right;
    public float Down => Top + Bottom;

    public static implicit operator Edges(float all) => new(all);

    public static Edges Parse(string text)
    {
        var n = Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), s => float.Parse(s, CultureInfo.InvariantCulture));
        return n.Length switch
        {
            1 => new(n[0]),
            2 => new(n[0], n[1], n[0], n[1]),
            4 => new(n[0], n[1], n[2], n[3]),
            _ => throw new FormatException($"\"{text}\" are no edges; write one, two or four numbers"),
        };
    }
}
