using System.Diagnostics;

namespace Lanternhold.Bench;

static class Measure
{
    /// <summary>Prints the median time of an action in milliseconds, after it has run often enough to be compiled for speed.</summary>
    public static double Print(string figure, Action action, int times = 200)
    {
        for (var i = 0; i < times; i++) action();
        Thread.Sleep(100);
        var taken = new double[times];
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(taken);
        Console.WriteLine(FormattableString.Invariant($"{figure,-28} {taken[times / 2]:0.0000}"));
        return taken[times / 2];
    }
}
