namespace Lanternhold;

/// <summary>Where a picture of the land lies so that the controls over it hide as little as possible of what matters.</summary>
sealed class PictureRoom
{
    /// <summary>How far it moves for that, short ways first.</summary>
    static readonly Vector2[] moves = [.. from x in Enumerable.Range(-8, 17) from y in Enumerable.Range(-8, 17) orderby x * x + y * y select new Vector2(x, y) / 2];

    /// <summary>In pixels of the window.</summary>
    public readonly List<Rect> controls = [];

    /// <summary>Below that line of the window the sheet of a building lies at times. For each world unit by which the land would have to move for it, it counts so much.</summary>
    public float sheet;
    const float slightly = .01f;

    readonly List<(Vector2 Middle, Vector2 Half, int Weight, bool MayBeOutside, bool MayBeCut)> signs = [];

    public void Forget() => signs.Clear();

    /// <param name="weight">How much it counts when it is hidden.</param>
    public void Mind(Vector2 middle, Vector2 half, int weight, bool mayBeOutside = false, bool mayBeCut = false) => signs.Add((middle, half, weight, mayBeOutside, mayBeCut));

    /// <summary>The nearest middle of a picture of that height from which the least is hidden.</summary>
    public Vector2 Clear(Vector2 middle, float half)
    {
        var (best, hidden) = (middle, Hidden(middle, half));
        foreach (var move in moves)
        {
            if (hidden == 0) break;
            if (Hidden(middle + move, half) is var less && less < hidden) (best, hidden) = (middle + move, less);
        }
        return best;
    }

    /// <summary>How much lies below the controls, or beyond the window, and a little for what is hidden at times.</summary>
    public float Hidden(Vector2 middle, float half)
    {
        var (sum, window, picture) = (0f, Camera.Window, Outlook.Of(middle, half));
        foreach (var (centre, size, weight, mayBeOutside, mayBeCut) in signs)
        {
            var sign = picture.OnWindow(centre, size);
            // what lies beyond the window has a mark at its edge
            if (mayBeOutside && !window.Overlaps(sign)) continue;
            // of a sign at the edge nothing is seen, or all: the picture would move below who presses what is left of it
            var isHidden = !mayBeCut && (!window.Contains(sign.Min) || !window.Contains(sign.Max));
            foreach (var control in controls) isHidden |= control.Overlaps(sign);
            sum += isHidden ? weight : Math.Max(0, sign.Bottom - sheet) / picture.PerUnit * slightly;
        }
        return sum;
    }
}
