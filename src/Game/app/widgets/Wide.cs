namespace Lanternhold;

/// <summary>
/// Another place for the element that it stands in, while the window is wider than high:
/// <c>&lt;Group anchor="Top" y="900"&gt;&lt;Wide anchor="BottomRight" x="-40" /&gt;</c>. What it does not say stays as it is.
/// </summary>
public sealed class Wide : Component
{
    [Field] public Anchor? anchor;
    [Field] public float? x, y, width, height, gap, scale, cellWidth, cellHeight;
    [Field] public int? columns;

    /// <summary>It is only there while the window is wide, or with "false" only while it is upright. The element itself says nothing about that.</summary>
    [Field] public bool? active;

    /// <summary>What stands below each other in an upright window stands side by side with "false".</summary>
    [Field] public bool? down;

    /// <summary>Whether it keeps presses from what is behind it; upright it is the other way round.</summary>
    [Field] public bool? blocks;

    readonly record struct Place(Vector2 Min, Vector2 Max, Vector2 Pivot, float X, float Y, float Width, float Height, float Gap, bool Down, float Scale, int Columns, Vector2 Cell);

    Place? upright;

    public static bool IsNow => Ui.Size.X > Ui.Size.Y;

    public override void OnCreate()
    {
        Screen.Resized += Adapt;
        Adapt();
    }

    public override void OnDestroy() => Screen.Resized -= Adapt;

    void Adapt()
    {
        var element = Get<Element>()!;
        var (row, grid) = (element as Row, element as Grid);
        var own = upright ??= new(element.anchorMin, element.anchorMax, element.pivot, element.x, element.y, element.width, element.height,
            row?.gap ?? 0, row?.down ?? false, Object.LocalScale.X, grid?.columns ?? 0, new(grid?.cellWidth ?? 0, grid?.cellHeight ?? 0));
        (element.anchorMin, element.anchorMax, element.pivot) = (own.Min, own.Max, own.Pivot);
        if (IsNow && anchor is { } other) element.anchor = other;
        (element.x, element.y, element.width, element.height) = IsNow ? (x ?? own.X, y ?? own.Y, width ?? own.Width, height ?? own.Height) : (own.X, own.Y, own.Width, own.Height);
        if (row != null) (row.gap, row.down) = IsNow ? (gap ?? own.Gap, down ?? own.Down) : (own.Gap, own.Down);
        if (active is { } shown) Object.SetActive(shown == IsNow);
        if (blocks is { } keeps) element.blocks = keeps == IsNow;
        Object.LocalScale = new(IsNow ? scale ?? own.Scale : own.Scale);
        if (grid == null) return;
        grid.columns = IsNow ? columns ?? own.Columns : own.Columns;
        (grid.cellWidth, grid.cellHeight) = IsNow ? (cellWidth ?? own.Cell.X, cellHeight ?? own.Cell.Y) : (own.Cell.X, own.Cell.Y);
    }
}
