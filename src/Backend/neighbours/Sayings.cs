namespace Lanternhold.Online;

/// <summary>What invented people say: each day something else, and each his own. Players speak for themselves.</summary>
public static class Sayings
{
    /// <param name="of">So many things can be said.</param>
    /// <returns>The number of one of them.</returns>
    public static int? Today(string member, long day, int of) => member.StartsWith("neighbour", StringComparison.Ordinal) ? (int)(new Neighbour(member, "", 0, 0).Chance("says", day) * of) : null;
}
