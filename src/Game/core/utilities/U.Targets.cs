namespace Lanternhold;

public static partial class U
{
    static readonly List<Collider> touched = [];

    /// <summary>
    /// Fills a list with what stands in a circle, nearest first: the component of that kind on each collider's object or above it, each once.
    /// </summary>
    /// <param name="layerMask">One bit a layer.</param>
    /// <param name="count">Most that are wanted.</param>
    /// <param name="wanted">Which of them count: living ones, not the seeker itself.</param>
    /// <param name="tags">Tags of the colliders that count; null for all.</param>
    public static List<T> GetNearTargets<T>(Vector2 centre, float radius, int layerMask, int count, List<T> into, Func<T, bool>? wanted = null,
        IReadOnlyList<string>? tags = null) where T : class
    {
        // most of the nearest count; only where too few do, all are looked at
        var capacity = Math.Max(count, Math.Min(count, int.MaxValue / 4) * 2 + 4);
        while (true)
        {
            into.Clear();
            var found = Physics.OverlapCircle(centre, radius, layerMask, touched, capacity);
            for (var i = 0; i < found && into.Count < count; i++)
                if ((tags == null || tags.Contains(touched[i].Tag)) && touched[i].Object.GetAbove<T>() is { } target
                    && wanted?.Invoke(target) != false && !into.Contains(target)) into.Add(target);
            if (into.Count == count || found < capacity) return into;
            capacity = int.MaxValue;
        }
    }

    /// <summary>The nearest of a list; of equal ones the first. Null for an empty list.</summary>
    public static T? GetClosest<T>(Vector2 place, IReadOnlyList<T> components) where T : Component
    {
        T? closest = null;
        var least = float.PositiveInfinity;
        for (var i = 0; i < components.Count; i++)
        {
            var distance = Vector2.DistanceSquared(place, components[i].Object.Position);
            if (distance < least) (closest, least) = (components[i], distance);
        }
        return closest;
    }
}
