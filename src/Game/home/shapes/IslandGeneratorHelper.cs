namespace Lanternhold;

/// <summary>Outlines: from the cells of zones to a few points with a smooth line through them.</summary>
public static class IslandGeneratorHelper
{
    /// <summary>The cells of each zone that lie beside another one, or at the edge of the map.</summary>
    public static Dictionary<int, List<Vector2>> GetRawBoundaryPoints(int[,] map)
    {
        var (width, height, borders) = (map.GetLength(0), map.GetLength(1), new Dictionary<int, List<Vector2>>());
        for (var x = 0; x < width; x++)
            for (var y = 0; y < height; y++)
            {
                var zone = map[x, y];
                if (!borders.TryGetValue(zone, out var border)) borders[zone] = border = [];
                bool Other(int i, int j) => i < 0 || j < 0 || i >= width || j >= height || map[i, j] != zone;
                if (Other(x + 1, y) || Other(x - 1, y) || Other(x, y + 1) || Other(x, y - 1)) border.Add(new(x, y));
            }
        return borders;
    }

    /// <summary>The same, each as a line that runs round its zone.</summary>
    public static Dictionary<int, List<Vector2>> GetRegionBoundaries(int[,] map) => GetRawBoundaryPoints(map).ToDictionary(static zone => zone.Key, static zone => SortBoundaryPoints(zone.Value));

    /// <summary>From the first point always on to the nearest that is left.</summary>
    public static List<Vector2> SortBoundaryPoints(IEnumerable<Vector2> points)
    {
        List<Vector2> left = [.. points.Distinct()], chain = [];
        for (var next = 0; left.Count > 0;)
        {
            var at = left[next];
            chain.Add(at);
            left.RemoveAt(next);
            var least = float.MaxValue;
            for (var i = 0; i < left.Count; i++)
                if (Vector2.DistanceSquared(left[i], at) is var distance && distance < least) (next, least) = (i, distance);
        }
        return chain;
    }

    /// <summary>Leaves out points that are nearer than that to the one before.</summary>
    public static void CleanBoundary(List<Vector2> points, float minDist)
    {
        for (var i = points.Count - 1; i > 0; i--) if (Vector2.Distance(points[i], points[i - 1]) < minDist) points.RemoveAt(i);
    }

    /// <summary>As few points as a line needs to stay within a tolerance.</summary>
    public static List<Vector2> SimplifyRDP(IReadOnlyList<Vector2> points, float tolerance)
    {
        if (points.Count <= 2) return [.. points];
        List<Vector2> kept = [points[0]];
        Keep(0, points.Count - 1);
        kept.Add(points[^1]);
        return kept;

        void Keep(int from, int to)
        {
            var (farthest, most) = (0, 0f);
            for (var i = from + 1; i < to; i++)
                if (PerpendicularDistance(points[i], points[from], points[to]) is var distance && distance > most) (farthest, most) = (i, distance);
            if (most <= Math.Max(0, tolerance)) return;
            Keep(from, farthest);
            kept.Add(points[farthest]);
            Keep(farthest, to);
        }
    }

    /// <summary>From a line; where that is only a point, from it.</summary>
    public static float PerpendicularDistance(Vector2 p, Vector2 a, Vector2 b) =>
        a == b ? Vector2.Distance(p, a) : MathF.Abs((a.X - p.X) * (b.Y - a.Y) - (p.Y - a.Y) * (a.X - b.X)) / Vector2.Distance(a, b);

    /// <summary>Larger or smaller about a place.</summary>
    public static List<Vector2> Scale(IReadOnlyList<Vector2> points, Vector2 pivot, float scale) => [.. points.Select(p => pivot + (p - pivot) * scale)];
}
