namespace Lanternhold;

/// <summary>Areas within outlines.</summary>
public static class RegionSplitter
{
    /// <summary>How often a centre is looked for; an outline without an inside has none.</summary>
    const int patience = 10_000;

    /// <summary>
    /// Splits the inside of an outline, which runs counter-clockwise and has no dents, into about as many areas, each around a centre of chance.
    /// The same seed gives the same ones.
    /// </summary>
    public static List<List<Vector2>> GenerateRegions(IReadOnlyList<Vector2> outline, int regionCount, int gridResolution = 200, ulong seed = 0)
    {
        if (outline.Count < 3) return [];
        var (random, low, high) = (new Rng(seed), outline.Aggregate(Vector2.Min), outline.Aggregate(Vector2.Max));
        List<Vector2> centres = [];
        for (var i = 0; i < patience && centres.Count < regionCount; i++)
            if (new Vector2(random.Range(low.X, high.X), random.Range(low.Y, high.Y)) is var centre && IsPointInPolygon(centre, outline)) centres.Add(centre);
        if (centres.Count == 0) return [];
        var samples = centres.Select(static _ => new List<Vector2>()).ToList();
        for (var i = 0; i < gridResolution; i++)
            for (var j = 0; j < gridResolution; j++)
                if (low + (high - low) * new Vector2(i, j) / (gridResolution - 1) is var at && IsPointInPolygon(at, outline))
                    samples[centres.IndexOf(centres.MinBy(centre => Vector2.DistanceSquared(centre, at)))].Add(at);
        return [.. samples.Select(sample => ClipPolygon(ComputeConvexHull(sample), outline)).Where(static region => region.Count > 2)];
    }

    /// <summary>Whether a point lies within an outline, whichever way that runs.</summary>
    public static bool IsPointInPolygon(Vector2 p, IReadOnlyList<Vector2> poly)
    {
        var inside = false;
        for (int i = 0, j = poly.Count - 1; i < poly.Count; j = i++)
            if (p.Y < poly[i].Y != p.Y < poly[j].Y && p.X < (poly[j].X - poly[i].X) * (p.Y - poly[i].Y) / (poly[j].Y - poly[i].Y) + poly[i].X) inside = !inside;
        return inside;
    }

    /// <summary>The tightest outline without dents, counter-clockwise.</summary>
    public static List<Vector2> ComputeConvexHull(IEnumerable<Vector2> points)
    {
        List<Vector2> sorted = [.. points.OrderBy(static p => p.X).ThenBy(static p => p.Y)];
        if (sorted.Count < 3) return sorted;
        List<Vector2> hull = [.. Chain(sorted).SkipLast(1)];
        sorted.Reverse();
        hull.AddRange(Chain(sorted).SkipLast(1));
        return hull;

        static List<Vector2> Chain(List<Vector2> points)
        {
            List<Vector2> chain = [];
            foreach (var p in points)
            {
                while (chain.Count > 1 && Cross(chain[^2], chain[^1], p) <= 0) chain.RemoveAt(chain.Count - 1);
                chain.Add(p);
            }
            return chain;
        }
    }

    /// <summary>Above 0 where one turns left.</summary>
    static float Cross(Vector2 o, Vector2 a, Vector2 b) => (a.X - o.X) * (b.Y - o.Y) - (a.Y - o.Y) * (b.X - o.X);

    /// <summary>What of a shape lies within another, which has no dents and runs counter-clockwise.</summary>
    public static List<Vector2> ClipPolygon(IReadOnlyList<Vector2> subject, IReadOnlyList<Vector2> clip)
    {
        List<Vector2> left = [.. subject];
        for (var edge = 0; edge < clip.Count && left.Count > 0; edge++)
        {
            var (a, b, all) = (clip[edge], clip[(edge + 1) % clip.Count], left);
            left = [];
            for (var i = 0; i < all.Count; i++)
            {
                var (from, to) = (all[i], all[(i + 1) % all.Count]);
                var (starts, ends) = (Cross(a, b, from) > 0, Cross(a, b, to) > 0);
                if (starts != ends) left.Add(Crossing(a, b, from, to));
                if (ends) left.Add(to);
            }
        }
        return left;
    }

    static Vector2 Crossing(Vector2 a, Vector2 b, Vector2 from, Vector2 to)
    {
        var (before, after) = (Cross(a, b, from), Cross(a, b, to));
        return before == after ? from : from + (to - from) * (before / (before - after));
    }
}
