namespace Lanternhold;

/// <summary>
/// Whoever was sent nowhere as the night of a boss falls is fresh when he comes: each squad catches one blow of his for the keep, as long as its hall stands.
/// So nobody is sent to a road for nothing: who trusts himself not to be found does without them.
/// </summary>
public static class Catchers
{
    static readonly List<UnitContainer> fresh = [];

    static Catchers() => Host.AtEnd(fresh.Clear);

    public static void Begin(IEnumerable<UnitContainer> halls)
    {
        fresh.Clear();
        fresh.AddRange(halls);
    }

    /// <summary>So many blows will still cost nothing.</summary>
    public static int Left => fresh.Count(static hall => hall.IsStanding);

    /// <summary>One of them has caught it.</summary>
    public static UnitContainer? Take()
    {
        var hall = fresh.Find(static one => one.IsStanding);
        if (hall != null) fresh.Remove(hall);
        return hall;
    }
}
