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
        var top = 0;
        for (var i = 1; i < points.Count; i++) if (points[i].Y > points[top].Y) top = i;
        return Frame(points, top, margin, points[top] + new Vector2(0, margin));
    }

    /// <summary>The same with the slit at another point, straight to a corner of the frame.</summary>
    public static Vector2[] ExpandPolygonCollider(IReadOnlyList<Vector2> points, int insertIndex, float margin) =>
        points.Count == 0 ? [] : Frame(points, insertIndex, margin, points.Aggregate(Vector2.Min) - new Vector2(margin));

    static Vector2[] Frame(IReadOnlyList<Vector2> points, int at, float margin, Vector2 gate)
    {
        var (low, high) = (points.Aggregate(Vector2.Min) - new Vector2(margin), points.Aggregate(Vector2.Max) + new Vector2(margin));
        Vector2[] round = gate == low ? [new(low.X, high.Y), high, new(high.X, low.Y)] : [new(low.X, high.Y), low, new(high.X, low.Y), high];
        return [.. points.Take(at + 1), gate, .. round, gate, points[at], .. points.Skip(at + 1)];
    }

    /// <summary>The tightest outline without dents around several lines.</summary>
    public static List<Vector2> GetHull(IEnumerable<SplineCacheData> shapes, int samplesBetweenPoints = 0) =>
        RegionSplitter.ComputeConvexHull(shapes.SelectMany(shape => SplineCacheData.Of(shape.positions, shape.isOpenEnded).Sample(samplesBetweenPoints + 1)));
}
