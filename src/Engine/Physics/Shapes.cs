/*
 * Decides whether colliders, circles and points overlap, from the centre, reach and corners that
 * Collider.Follow last set; nothing here brings them up to date. Both Touch methods compare the
 * surrounding circles first and only then ask Inside, Nearest or Cross about the outlines. Corners
 * form a ring, the last joined to the first.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lanternhold.Engine;

/// <summary>The geometry of circles and outlines.</summary>
public static class Shapes
{
    public static Rect Bounds(Vector2[] corners)
    {
        if (corners.Length == 0) return default;
        var (min, max) = (corners[0], corners[0]);
        foreach (var corner in corners) (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner));
        return Rect.Between(min, max);
    }

    /// <summary>Whether a shape overlaps a circle; one of radius 0 is a point.</summary>
    public static bool Touch(Collider shape, Vector2 centre, float radius)
    {
        var (far, square) = (shape.reach + radius, Vector2.DistanceSquared(shape.centre, centre));
        if (square > far * far) return false;
        // all of it lies inside
        var inner = radius - shape.reach;
        // Without inner > 0, radius 1 and reach 5 would give 16 and pass whatever is within 4.
        return inner > 0 && square <= inner * inner || shape.Corners is not { } corners || Inside(corners, centre) || Nearest(corners, centre, out _) <= radius * radius;
    }

    public static bool Touch(Collider a, Collider b)
    {
        // Two circles end here too: the other overload finds no corners, so the reaches alone
        // decide.
        if (a.Corners == null) return Touch(b, a.centre, a.reach);
        if (b.Corners == null) return Touch(a, b.centre, b.reach);
        var far = a.reach + b.reach;
        if (Vector2.DistanceSquared(a.centre, b.centre) > far * far || a.Corners.Length == 0 || b.Corners.Length == 0) return false;
        // Outlines that don't cross are apart or one holds the other whole, so one corner of each
        // is enough.
        return Inside(a.Corners, b.Corners[0]) || Inside(b.Corners, a.Corners[0]) || Cross(a.Corners, b.Corners);
    }

    // much is asked of a map while it is made: compiled for speed at the first call
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static bool Inside(Vector2[] corners, Vector2 p)
    {
        var inside = false;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (a, b) = (corners[i], corners[j]);
            // Each edge passed on the way from p towards larger X flips the answer. Only edges
            // with one end above p.Y count, so a level edge never divides by zero.
            if (a.Y > p.Y != b.Y > p.Y && p.X < (b.X - a.X) * (p.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside;
    }

    /// <summary>Squared distance to the outline, and the point of it that is nearest.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Nearest(Vector2[] corners, Vector2 p, out Vector2 nearest)
    {
        var least = float.PositiveInfinity;
        nearest = p;
        for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
        {
            var (from, side) = (corners[j], corners[i] - corners[j]);
            var length = side.LengthSquared();
            // The clamp keeps the point between the edge's ends; doubled corners give length 0,
            // which would make the division NaN.
            var at = from + side * (length == 0 ? 0 : Math.Clamp(Vector2.Dot(p - from, side) / length, 0, 1));
            var distance = Vector2.DistanceSquared(at, p);
            if (distance < least) (least, nearest) = (distance, at);
        }
        return least;
    }

    static bool Cross(Vector2[] a, Vector2[] b)
    {
        // Two edges meet when each has the other's ends on different sides, or an end on its line.
        for (int i = 0, j = a.Length - 1; i < a.Length; j = i++)
            for (int k = 0, l = b.Length - 1; k < b.Length; l = k++)
                if (Side(a[j], a[i], b[l]) * Side(a[j], a[i], b[k]) <= 0 && Side(b[l], b[k], a[j]) * Side(b[l], b[k], a[i]) <= 0) return true;
        return false;
    }

    /// <summary>
    /// Its sign tells the side: from (0, 0) to (2, 0), the point (1, 1) gives 2 and (1, -1) gives
    /// -2.
    /// </summary>
    static float Side(Vector2 from, Vector2 to, Vector2 p) => (to.X - from.X) * (p.Y - from.Y) - (to.Y - from.Y) * (p.X - from.X);
}
