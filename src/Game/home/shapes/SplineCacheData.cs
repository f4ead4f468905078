namespace Lanternhold;

/// <summary>A smooth line through a few points.</summary>
public sealed class SplineCacheData
{
    public List<Vector2> positions = [];

    /// <summary>From each point to where the line before it and after it bends; none for a corner.</summary>
    public List<Vector2> leftTangents = [], rightTangents = [];
    public bool isOpenEnded;

    /// <summary>A line of corners.</summary>
    public static SplineCacheData Of(IEnumerable<Vector2> points, bool isOpenEnded = false)
    {
        List<Vector2> all = [.. points];
        return new() { positions = all, leftTangents = [.. all.Select(static _ => Vector2.Zero)], rightTangents = [.. all.Select(static _ => Vector2.Zero)], isOpenEnded = isOpenEnded };
    }

    /// <summary>Lets it run smoothly through its points, the more so the stronger.</summary>
    public SplineCacheData AutoSmoothTangents(float strength)
    {
        var count = positions.Count;
        for (var i = 0; i < count; i++)
        {
            var (before, at, after) = (positions[(i + count - 1) % count], positions[i], positions[(i + 1) % count]);
            var tangent = (after - before).Direction() * ((Vector2.Distance(at, before) + Vector2.Distance(at, after)) / 2 * strength);
            (leftTangents[i], rightTangents[i]) = (-tangent, tangent);
        }
        return this;
    }

    /// <summary>As a line of so many points from one to the next.</summary>
    public Vector2[] Sample(int detail = 4)
    {
        List<Vector2> line = [];
        for (var i = 0; i < positions.Count - (isOpenEnded ? 1 : 0); i++)
        {
            var next = (i + 1) % positions.Count;
            var (a, d) = (positions[i], positions[next]);
            var (b, c) = (a + rightTangents[i], d + leftTangents[next]);
            for (var part = 0; part < detail; part++)
            {
                var t = (float)part / detail;
                var rest = 1 - t;
                line.Add(a * (rest * rest * rest) + b * (3 * rest * rest * t) + c * (3 * rest * t * t) + d * (t * t * t));
            }
        }
        if (isOpenEnded && positions.Count > 0) line.Add(positions[^1]);
        return [.. line];
    }
}
