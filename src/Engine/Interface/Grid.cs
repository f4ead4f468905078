using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Places its active children in cells of one size, line after line.</summary>
public class Grid : Element
{
    [Field] public float gap { get; set => Set(ref field, value); }
    [Field] public Edges padding { get; set => Set(ref field, value); }
    /// <summary>Where the cells stand when there is room left.</summary>
    [Field] public Anchor align { get; set => Set(ref field, value); } = Anchor.Top;
    [Field] public float cellWidth { get; set => Set(ref field, value); } = 100;
    [Field] public float cellHeight { get; set => Set(ref field, value); } = 100;
    /// <summary>Cells in a line; 0 for as many as fit.</summary>
    [Field] public int columns { get; set => Set(ref field, value); }
    /// <summary>What room is left across goes between the columns.</summary>
    [Field] public bool spread { get; set => Set(ref field, value); }
    /// <summary>What room is left across makes the cells wider: that of missing ones too, unless <see cref="centreLast"/> keeps them alike.</summary>
    [Field] public bool fill { get; set => Set(ref field, value); }
    /// <summary>Puts a last line that is not full into the middle.</summary>
    [Field] public bool centreLast { get; set => Set(ref field, value); }

    int Across(float room) => columns > 0 ? columns : Math.Max(1, (int)((room + gap + .01f) / (cellWidth + gap)));

    int Shown
    {
        get
        {
            var count = 0;
            foreach (var part in Parts) if (part.Object.ActiveSelf) count++;
            return count;
        }
    }

    Vector2 Extent(int across, int count)
    {
        var lines = (count + across - 1) / across;
        return new(Math.Min(across, count) * (cellWidth + gap) - gap, lines * (cellHeight + gap) - gap);
    }

    private protected override void Place(Vector2 size)
    {
        var room = size - new Vector2(padding.Across, padding.Down);
        var (count, across) = (Shown, Across(room.X));
        if (fill && !centreLast) across = Math.Clamp(count, 1, across);
        var width = fill ? (room.X + gap) / across - gap : cellWidth;
        var step = new Vector2(spread && across > 1 ? (room.X - width) / (across - 1) : width + gap, cellHeight + gap);
        var taken = new Vector2((Math.Min(across, count) - 1) * step.X + width, Extent(across, count).Y);
        var start = new Vector2(padding.Left, padding.Top) + (room - taken) * align.Places().Pivot;
        var last = count % across;
        var i = 0;
        foreach (var part in Parts)
        {
            if (!part.Object.ActiveSelf) continue;
            var at = start + new Vector2(i % across, i / across) * step;
            if (centreLast && count > across && i >= count - last) at.X += (across - last) * step.X / 2;
            part.Arrange(at, new(width, cellHeight));
            i++;
        }
    }

    private protected override Vector2 Content(Vector2 room) => Extent(Across(room.X - padding.Across), Shown) + new Vector2(padding.Across, padding.Down);
}
