using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Places its active children side by side. Across the line each hangs by its own anchor: a high one fills it.
/// </summary>
public class Row : Element
{
    [Field] public float gap { get; set => Set(ref field, value); }
    [Field] public Edges padding { get; set => Set(ref field, value); }
    /// <summary>Where the line stands when there is room left.</summary>
    [Field] public Anchor align { get; set => Set(ref field, value); } = Anchor.Centre;
    /// <summary>The children share the whole line in equal parts.</summary>
    [Field] public bool share { get; set => Set(ref field, value); }

    /// <summary>They stand below each other.</summary>
    [Field] public bool down { get; set => Set(ref field, value); }

    private protected override void Place(Vector2 size)
    {
        var (from, room) = (new Vector2(padding.Left, padding.Top), size - new Vector2(padding.Across, padding.Down));
        var (line, count) = (Length(room, out var shown), shown);
        if (count == 0) return;
        var whole = down ? room.Y : room.X;
        var part = (whole - gap * (count - 1)) / count;
        var at = align.Places().Pivot;
        var next = share ? 0 : (whole - line) * (down ? at.Y : at.X);
        foreach (var child in Parts)
        {
            if (!child.Object.ActiveSelf) continue;
            var own = child.Measure(room);
            var length = share ? part : down ? own.Y : own.X;
            child.HangAcross(from + (down ? new Vector2(0, next) : new(next, 0)), down ? new(room.X, length) : new(length, room.Y), own, down);
            next += length + gap;
        }
    }

    /// <summary>Length of the line, without its padding.</summary>
    float Length(Vector2 room, out int count)
    {
        var length = 0f;
        count = 0;
        foreach (var child in Parts)
        {
            if (!child.Object.ActiveSelf) continue;
            var own = child.Measure(room);
            length += down ? own.Y : own.X;
            count++;
        }
        return length + gap * Math.Max(0, count - 1);
    }

    private protected override Vector2 Content(Vector2 room)
    {
        var inside = room - new Vector2(padding.Across, padding.Down);
        var (length, across) = (Length(inside, out _), 0f);
        foreach (var child in Parts) if (child.Object.ActiveSelf) across = Math.Max(across, down ? child.Measure(inside).X : child.Measure(inside).Y);
        return (down ? new Vector2(across, length) : new(length, across)) + new Vector2(padding.Across, padding.Down);
    }
}

/// <summary>Places its active children below each other. Across the line each hangs by its own anchor: a wide one fills it.</summary>
public class Column : Row
{
    public Column() => (align, down) = (Anchor.Top, true);
}
