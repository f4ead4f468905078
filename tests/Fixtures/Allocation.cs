using System.Diagnostics;

namespace Lanternhold.Tests;

/// <summary>
/// What work takes of the memory once it runs as it does in a long game. The runtime improves code on a thread of its own, which a busy machine
/// lets wait; until then even quiet work takes some.
/// </summary>
static class Allocation
{
    /// <summary>The least that it took, of as many rounds as it needs to come down to a limit; given up after some seconds.</summary>
    public static long Of(Action work, long limit)
    {
        var (least, patience) = (long.MaxValue, Stopwatch.StartNew());
        while (least > limit && patience.Elapsed.TotalSeconds < 10)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
