namespace Lanternhold.Engine;

/// <summary>
/// A drawing in its colours. The engine knows its box and its text; the window paints it into an atlas when it is first shown.
/// One object stands for one picture: compare by reference.
/// </summary>
public sealed class Picture(string name, string svg, Rect box, float[]? slice = null)
{
    static int lastId;

    /// <summary>Small and dense, for tables beside it.</summary>
    public int Id { get; } = lastId++;
    public string Name { get; } = name;

    /// <summary>The drawing itself, as SVG.</summary>
    public string Svg { get; } = svg;

    /// <summary>Its box around the pivot, which is the point (0,0). 100 units are one unit of the world.</summary>
    public Rect Box { get; } = box;

    /// <summary>Widths of the edges that keep their size when it is stretched: left, top, right, bottom. Null: it stretches as a whole.</summary>
    public float[]? Slice { get; } = slice;

    /// <summary>What shines in it at night, in its own units.</summary>
    public Lamp? Lamp { get; init; }

    /// <summary>The colour of that light.</summary>
    public Tint Glow { get; init; }

    /// <summary>How far its top moves in the wind, as a share of its height.</summary>
    public float Sway { get; init; }

    /// <summary>Too large for the shared atlas: painted for itself, in tiles.</summary>
    public bool Large { get; init; }

    /// <summary>Without edges, such as a light, or too faint for them to be seen: one painting, of so many pixels a unit, serves all sizes. 0: each size has its own.</summary>
    public float Soft { get; init; }

    /// <summary>Nothing of it lies outside of the circle in its box, so that the corners need not be painted.</summary>
    public bool Round { get; init; }

    /// <summary>The cross-section of a line from top to bottom: painted for its width, however long the line is.</summary>
    public bool Across { get; init; }
}
