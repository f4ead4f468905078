using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Darkens all that is behind a window and keeps presses from it. A warm light shows where the window stands.
/// What lies under a hole stays bright and can be pressed.
/// </summary>
public class Veil : Element
{
    [Field] public Tint colour = Tint.Parse("#C02A1B4A");
    /// <summary>Colour of the light, its distance from the upper edge, and its radius; 0 for none.</summary>
    [Field] public Tint glow = Tint.Parse("#FFA23C");
    [Field] public float glowY = 400;
    [Field] public float radius = 780;

    /// <summary>Areas of the window, in pixels, asked for anew in each frame so that they follow what they show: <c>() => button.OnWindow</c>.</summary>
    public readonly List<Func<Rect>> Holes = [];

    readonly List<Rect> open = [];
    readonly List<float> edges = [];

    internal override bool IsControl => false;

    public Veil() { blocks = true; stretch = 0; }

    /// <summary>The holes in its own units.</summary>
    List<Rect> Open()
    {
        open.Clear();
        foreach (var hole in Holes) { var area = hole(); open.Add(Rect.Between(FromWindow(area.Min), FromWindow(area.Max))); }
        return open;
    }

    private protected override bool Covers(Vector2 point)
    {
        foreach (var hole in Open()) if (hole.Contains(point)) return false;
        return true;
    }

    protected internal override void Draw(Brush brush, Vector2 size)
    {
        // bands between the upper and lower edges of all holes; in each the holes are left out from left to right
        edges.Clear();
        edges.Add(0);
        edges.Add(size.Y);
        foreach (var hole in Open()) { edges.Add(Math.Clamp(hole.Top, 0, size.Y)); edges.Add(Math.Clamp(hole.Bottom, 0, size.Y)); }
        edges.Sort();
        open.Sort(static (a, b) => a.Left.CompareTo(b.Left));
        for (var i = 1; i < edges.Count; i++)
        {
            var (top, high, left) = (edges[i - 1], edges[i] - edges[i - 1], 0f);
            if (high <= 0) continue;
            foreach (var hole in open)
            {
                if (hole.Top > top || hole.Bottom <= top) continue;
                if (hole.Left > left) brush.Area(new(left, top, hole.Left - left, high), colour);
                left = Math.Max(left, hole.Right);
            }
            if (left < size.X) brush.Area(new(left, top, size.X - left, high), colour);
        }
        if (radius > 0) brush.Part(Pictures.Light, new(size.X / 2 - radius, glowY - radius, 2 * radius, 2 * radius), Vector2.Zero, Vector2.One, glow, 1);
    }
}
