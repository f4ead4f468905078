using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Lanternhold.Tests;

/// <summary>
/// Lets small players fight the campaign, several processes at a time, and prints what came of it:
/// <code>dotnet run --project tests -c Release -- balance [stages] [players] [seeds]</code>
/// Stages are the beginnings of their numbers or easy, hard, nightmare, all; players are those of <see cref="Strength"/>.
/// </summary>
static class Balance
{
    const int processes = 4;

    public static void Run(string[] wishes)
    {
        var stages = Stages(wishes.ElementAtOrDefault(0) ?? "easy");
        var players = wishes.ElementAtOrDefault(1) ?? "curve,behind,fresh,lazy";
        var seeds = int.Parse(wishes.ElementAtOrDefault(2) ?? "3");
        Console.WriteLine(Table.Head);
        foreach (var lines in Each(stages, stage => Ask("play one", $"{stage}", players, $"{seeds}")))
            foreach (var row in lines.Select(line => JsonSerializer.Deserialize<Played>(line)!).GroupBy(row => row.Player)) Console.WriteLine(Table.Row([.. row]));
    }

    public static List<int> Stages(string wish)
    {
        Host.Start();
        List<int> all = [.. WorldMapService.levelGamePlayCollection.dataGroups.Select(stage => stage.stageId)];
        Host.End();
        var starts = wish.Split(',');
        return [.. all.Where(stage => wish == "all" || starts.Any(start => start switch
        {
            "easy" => stage < 1000000, "hard" => stage > 1000000 && stage % 10 == 1, "nightmare" => stage > 1000000 && stage % 10 == 2, _ => $"{stage}".StartsWith(start),
        }))];
    }

    /// <summary>Several at a time, answered in order.</summary>
    public static IEnumerable<T> Each<T>(List<int> stages, Func<int, T> what) =>
        Partitioner.Create(stages, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered().WithDegreeOfParallelism(processes).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(what);

    /// <summary>One process plays one stage: the game's services are static, and begin anew with the process.</summary>
    public static string[] Ask(params string[] task)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Balance).Assembly.Location, "balance", .. task]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return [.. answer.Split('\n').Where(line => line.StartsWith('{'))];
    }

    /// <summary>The task of such a process.</summary>
    public static void Play(int stage, string players, int seeds)
    {
        foreach (var strength in Strength.All.Where(s => players.Split(',').Contains(s.Name)))
            for (var seed = 1; seed <= seeds; seed++)
                Console.WriteLine(JsonSerializer.Serialize(SmallPlayer.Play(stage, strength, (ulong)seed)));
    }
}

/// <summary>How battles are written down: one line for those of one player on one stage.</summary>
static class Table
{
    public const string Head = "| stage | player | won | nights | keep at the worst | a night | boss | a day | silver, left | enemies | falls |\n|---|---|---|---|---|---|---|---|---|---|---|";

    public static string Row(List<Played> battles)
    {
        var nights = battles.SelectMany(b => b.Nights).ToList();
        var boss = nights.Max(n => n.Boss);
        string Mean(Func<Played, float> of) => $"{battles.Average(of):0}";
        return $"| {Name(battles[0].Stage)} | {battles[0].Player} | {battles.Count(b => b.Won)} of {battles.Count} | {Mean(b => b.Nights.Count)} | {Math.Max(0, battles.Average(b => b.Keep)):0 %} "
            + $"| {nights.Min(n => n.Seconds):0} to {nights.Max(n => n.Seconds):0} s | {(boss > 0 ? $"{battles.Average(b => b.Nights.Max(n => n.Boss)):0} s" : "")} | {Mean(b => b.Day)} s "
            + $"| {Mean(b => b.Silver)}, {Mean(b => b.Left)} | {nights.Min(n => n.Enemies)} to {nights.Max(n => n.Enemies)} | {battles.Sum(b => b.Falls)} |"
            + string.Concat(battles.Where(b => b.Fault != "").Select(b => $" seed {b.Seed}: {b.Fault}").Take(1));
    }

    public static string Name(int stage)
    {
        var origin = WorldMapService.StageDifficultyOriginId(stage);
        return $"{U.GetMap(origin)}-{origin % 1000}{(stage == origin ? "" : stage % 10 == 1 ? " Hard" : " Nightmare")}";
    }
}
