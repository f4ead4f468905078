using System.Diagnostics;

namespace Lanternhold.Bench;

static class Measure
{
    const int Rounds = 15;

    public static void Print(string figure, double value) => Console.WriteLine(FormattableString.Invariant($"{figure}: {value:0.####}"));

    /// <summary>What is worth knowing beside a figure; kept apart from the figures.</summary>
    public static void Remark(string text) => Console.Error.WriteLine($"  {text}");

    /// <summary>Prints the median time of an action in milliseconds, after it has run often enough to be compiled for speed.</summary>
    public static double Print(string figure, Action action, int times = 200)
    {
        Warm(times, action);
        var median = Median(action, times);
        Print(figure, median);
        return median;
    }

    /// <summary>
    /// The median times of several actions in milliseconds, in turns, so that a busy machine slows all of them alike.
    /// Of several rounds the quieter half counts.
    /// </summary>
    public static double[] Compare(int times, params (string Name, Action Run)[] actions)
    {
        Warm(times, [.. actions.Select(a => a.Run)]);
        var rounds = actions.Select(_ => new double[Rounds]).ToArray();
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < actions.Length; i++) rounds[i][round] = Median(actions[i].Run, times);
        for (var i = 0; i < actions.Length; i++)
        {
            Array.Sort(rounds[i]);
            Remark(FormattableString.Invariant($"{actions[i].Name}: {rounds[i][0]:0.000} to {rounds[i][^1]:0.000} ms in {Rounds} rounds"));
        }
        return [.. rounds.Select(all => all[Rounds / 4])];
    }

    /// <summary>The compiler needs pauses to replace its first, slow code, and does so in several steps.</summary>
    public static void Warm(int times, params ReadOnlySpan<Action> actions)
    {
        for (var round = 0; round < 8; round++)
        {
            foreach (var action in actions) for (var i = 0; i < times; i++) action();
            Thread.Sleep(150);
        }
    }

    static double Median(Action action, int times)
    {
        var taken = new double[times];
        for (var i = 0; i < times; i++)
        {
            var start = Stopwatch.GetTimestamp();
            action();
            taken[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(taken);
        return taken[times / 2];
    }
}
