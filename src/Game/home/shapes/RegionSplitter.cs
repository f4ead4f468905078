namespace Lanternhold;

/// <summary>Areas within outlines.</summary>
public static class RegionSplitter
{
    /// <summary>Whether a point lies within an outline, whichever way that runs.</summary>
    public static bool IsPointInPolygon(Vector2 p, IReadOnlyList<Vector2> poly)
    {
        var inside = false;
        for (int i = 0, j = poly.Count - 1; i < poly.Count; j = i++)
            if (p.Y < poly[i].Y != p.Y < poly[j].Y && p.X < (poly[j].X - poly[i].X) * (p.Y - poly[i].Y) / (poly[j].Y - poly[i].Y) + poly[i].X) inside = !inside;
        return inside;
    }
}
