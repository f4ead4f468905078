namespace Lanternhold;

public sealed class HomeSpawnPointConfig { public int unlockedSpawnPointId; }

/// <summary>What comes by itself to places in the country: how much from a stage on, and to which places more.</summary>
public abstract class HomeUnlockConfig
{
    /// <summary>Once this stage is won.</summary>
    public int stageId;
    public HomeSpawnPointConfig[] spawnPointConfigArr = [];

    /// <summary>Seconds between two arrivals, how many may be there, and how many come at once.</summary>
    internal abstract (int Interval, int Most, int Least, int AtOnce) Rate { get; }
}

/// <summary>
/// The rule by which finds and meetings come. It only compares the clock with the time of the next arrival, so it holds over midnight, a night
/// without the game, and a clock that was put forward or back.
/// </summary>
public static class HomeArrivals
{
    const int choice = 5;

    /// <summary>The furthest stage that is won, without difficulty.</summary>
    public static int Reached => WorldMapService.GetStageMaxReached();

    /// <summary>What holds now; nothing before the first stage of the table.</summary>
    public static T? Now<T>(T[] rows) where T : HomeUnlockConfig => rows.LastOrDefault(static row => row.stageId <= Reached);

    public static IEnumerable<int> Places<T>(T[] rows) where T : HomeUnlockConfig =>
        rows.Where(static row => row.stageId <= Reached).SelectMany(static row => row.spawnPointConfigArr).Select(static point => point.unlockedSpawnPointId).Distinct();

    /// <summary>Who has come since the last time, and where to. Afterwards <paramref name="next"/> is when to ask again.</summary>
    /// <param name="taken">Places where something is already.</param>
    /// <param name="kinds">What may come; nothing of it twice at once.</param>
    /// <param name="late">The higher it is, the later such a kind comes.</param>
    public static List<(int Place, int Kind)> Come<T>(T[] rows, ref long next, IReadOnlyCollection<int> taken, IEnumerable<int> kinds, Func<int, int>? late = null) where T : HomeUnlockConfig
    {
        var now = TimeService.GetCurrentTime();
        if (!TimeService.IsKnown || Now(rows) is not { Rate: var rate }) return [];
        // a clock that was put back must not keep them away for days
        if (next > now + rate.Interval) next = now + rate.Interval;
        if (now < next) return [];
        var times = next < 1 ? 1 : (now - next) / rate.Interval + 1;
        next = next < 1 ? now + rate.Interval : next + times * rate.Interval;
        // more than there is room for makes no difference
        times = Math.Min(times, rate.Most);
        var room = Math.Min(rate.Most - taken.Count, Rng.Game.Range((int)times * rate.Least, (int)times * rate.AtOnce + 1));
        var (places, left) = (Places(rows).Except(taken).ToList(), kinds.ToList());
        Rng.Game.Shuffle(places);
        Rng.Game.Shuffle(left);
        // first where he comes home, so that each ride soon leads to somebody, but not to the same place each day
        var near = Places(rows).TakeLast(Math.Max(choice, rate.Most / 2 + 1)).ToHashSet();
        return [.. places.OrderByDescending(near.Contains).Zip(left.OrderBy(late ?? (static _ => 0))).Take(room)];
    }
}
