using System.Diagnostics;
using System.Globalization;

namespace Lanternhold.Bench;

/// <summary>What only the window knows: it is opened as a player does, on a virtual display where there is no other.</summary>
static class WindowBench
{
    public static void Run()
    {
        var home = Directory.CreateTempSubdirectory("lanternhold").FullName;
        try
        {
            // a new player agrees first, and all drawings are painted
            Play(home, "--after", "12", "--click", "540,1720@6");
            var start = Play(home, "--after", "12", "--click", "540,1720@6");
            var battle = Play(home, "--scene", "Field", "--after", "40");
            var country = Play(home, "--scene", "HomeScene", "--after", "10");
            // all that is left to the graphics card is to paint
            foreach (var figures in (ReadOnlySpan<Dictionary<string, double>>)[battle, country])
                figures["frame_cpu_ms"] = figures.GetValueOrDefault("step_ms") + figures.GetValueOrDefault("build_ms") + figures.GetValueOrDefault("submit_ms");
            foreach (var (figure, from, name) in (ReadOnlySpan<(string, Dictionary<string, double>, string)>)[
                ("frame_cpu_ms", battle, "frame_cpu_ms"), ("home_cpu_ms", country, "frame_cpu_ms"), ("draw_batches", battle, "batches"), ("start_ms", start, "start_ms"), ("memory_mb", battle, "memory_mb")])
                if (from.TryGetValue(name, out var value) && value > 0) Measure.Print(figure, value);
                else Console.WriteLine($"{figure}: not measured, no window could be opened");
            if (battle.TryGetValue("draw_ms", out var drawn)) Measure.Remark(FormattableString.Invariant($"that battle is drawn in {drawn:0.#} ms"));
        }
        finally { Directory.Delete(home, recursive: true); }
    }

    /// <summary>The figures that the window prints when it is closed; none when it did not open.</summary>
    static Dictionary<string, double> Play(string home, params IEnumerable<string> switches)
    {
        var play = new ProcessStartInfo(Path.Combine(Path.GetDirectoryName(Assets.Root)!, "play"), ["--figures", "--shot", Path.Combine(home, "shot.png"), .. switches])
        {
            RedirectStandardOutput = true, RedirectStandardError = true, Environment = { ["LANTERNHOLD_HOME"] = home },
        };
        using var window = Process.Start(play)!;
        window.ErrorDataReceived += (_, _) => { };
        window.BeginErrorReadLine();
        var lines = window.StandardOutput.ReadToEnd().Split('\n');
        window.WaitForExit();
        var figures = new Dictionary<string, double>();
        foreach (var line in lines)
            if (line.Split(": ") is [var name, var value] && double.TryParse(value, CultureInfo.InvariantCulture, out var number)) figures[name] = number;
        return figures;
    }
}
