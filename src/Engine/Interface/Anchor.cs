using System.Globalization;
using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Where an element hangs in its parent. Wide ones fill its width, high ones its height.</summary>
public enum Anchor { Centre, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight, Wide, WideTop, WideBottom, High, HighLeft, HighRight, Full }

static class Anchors
{
    /// <summary>The anchors, as shares of the parent's rectangle, and the pivot that goes with them.</summary>
    public static (Vector2 Min, Vector2 Max, Vector2 Pivot) Places(this Anchor anchor)
    {
        var at = new Vector2(
            anchor is Anchor.Left or Anchor.TopLeft or Anchor.BottomLeft or Anchor.HighLeft ? 0 : anchor is Anchor.Right or Anchor.TopRight or Anchor.BottomRight or Anchor.HighRight ? 1 : .5f,
            anchor is Anchor.Top or Anchor.TopLeft or Anchor.TopRight or Anchor.WideTop ? 0 : anchor is Anchor.Bottom or Anchor.BottomLeft or Anchor.BottomRight or Anchor.WideBottom ? 1 : .5f);
        var (min, max) = (at, at);
        if (anchor is Anchor.Wide or Anchor.WideTop or Anchor.WideBottom or Anchor.Full) (min.X, max.X) = (0, 1);
        if (anchor is Anchor.High or Anchor.HighLeft or Anchor.HighRight or Anchor.Full) (min.Y, max.Y) = (0, 1);
        return (min, max, at);
    }
}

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
