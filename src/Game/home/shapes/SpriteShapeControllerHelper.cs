namespace Lanternhold;

/// <summary>Walls from outlines.</summary>
public static class SpriteShapeControllerHelper
{
    /// <summary>
    /// The path around all that lies between an outline and a frame about it: round the outline, out through a slit at its highest point, round the
    /// frame and back. Its inside stays free. Of nothing there is no wall.
    /// </summary>
    public static Vector2[] GenerateMapCollider(IReadOnlyList<Vector2> points, float margin)
    {
        if (points.Count == 0) return [];
        var (low, high) = (points.Aggregate(Vector2.Min) - new Vector2(margin), points.Aggregate(Vector2.Max) + new Vector2(margin));
        var top = 0;
        for (var i = 1; i < points.Count; i++) if (points[i].Y > points[top].Y) top = i;
        var up = points[top] + new Vector2(0, margin);
        return [.. points.Take(top + 1), up, new(low.X, high.Y), low, new(high.X, low.Y), high, up, points[top], .. points.Skip(top + 1)];
    }
}
