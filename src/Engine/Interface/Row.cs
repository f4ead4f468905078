namespace Lanternhold.Engine;

/// <summary>Places its active children side by side.</summary>
public class Row : Element
{
    [Field] public float gap { get; set; }
    [Field] public Edges padding { get; set; }
    /// <summary>Where the line stands when there is room left, and where each child stands across it.</summary>
    [Field] public Anchor align { get; set; } = Anchor.Centre;
    /// <summary>Children share the room along the line, and fill it across.</summary>
    [Field] public bool share { get; set; }
}

/// <summary>Places its active children below each other.</summary>
public class Column : Row;

/// <summary>Places its active children in cells, line after line.</summary>
public class Grid : Element
{
    [Field] public float gap { get; set; }
    [Field] public Edges padding { get; set; }
    [Field] public Anchor align { get; set; } = Anchor.Top;
    [Field] public float cellWidth { get; set; } = 100;
    [Field] public float cellHeight { get; set; } = 100;
    /// <summary>Cells in a line; 0 for as many as fit.</summary>
    [Field] public int columns { get; set; }
    /// <summary>Puts a last line that is not full into the middle.</summary>
    [Field] public bool centreLast { get; set; }
}
