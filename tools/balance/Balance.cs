using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// Lets small players fight the campaign, several processes at a time, and prints what came of it:
/// <code>dotnet run --project tools/balance -c Release -- [stages] [players] [seeds]</code>
/// Stages are the beginnings of their numbers or easy, easy103 (those of map 3 in Easy), hard, nightmare, all; players are those of <see cref="Strength"/>.
/// </summary>
static class Balance
{
    const int processes = 2;

    public static void Run(string[] wishes)
    {
        var stages = Stages(wishes.ElementAtOrDefault(0) ?? "easy");
        var players = wishes.ElementAtOrDefault(1) ?? "curve,behind,fresh,lazy";
        var seeds = int.Parse(wishes.ElementAtOrDefault(2) ?? "3");
        Console.WriteLine(Table.Head(players));
        foreach (var lines in Each(stages, stage => Ask("play one", $"{stage}", players, $"{seeds}")))
            Console.WriteLine(Table.Row([.. lines.Select(line => JsonSerializer.Deserialize<Played>(line)!)]));
    }

    public static List<int> Stages(string wish)
    {
        Host.Start();
        List<int> all = [.. WorldMapService.levelGamePlayCollection.dataGroups.Select(stage => stage.stageId)];
        Host.End();
        var starts = wish.Split(',');
        return [.. all.Where(stage => wish == "all" || starts.Any(start => start switch
        {
            "hard" => stage > 1000000 && stage % 10 == 1, "nightmare" => stage > 1000000 && stage % 10 == 2, _ when start.StartsWith("easy") => stage < 1000000 && $"{stage}".StartsWith(start[4..]), _ => $"{stage}".StartsWith(start),
        }))];
    }

    /// <summary>Several at a time, answered in order.</summary>
    public static IEnumerable<T> Each<T>(List<int> stages, Func<int, T> what) =>
        Partitioner.Create(stages, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered().WithDegreeOfParallelism(processes).WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(what);

    /// <summary>One process plays one stage: the game's services are static, and begin anew with the process.</summary>
    public static string[] Ask(params string[] task)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Balance).Assembly.Location, .. task]) { RedirectStandardOutput = true };
        // it ends before that would pay
        start.Environment["DOTNET_TieredPGO"] = "0";
        using var process = Process.Start(start)!;
        var answer = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return [.. answer.Split('\n').Where(line => line.StartsWith('{'))];
    }

    /// <summary>One battle, told night by night.</summary>
    public static void Watch(int stage, string player, ulong seed)
    {
        SmallPlayer.tell = Console.WriteLine;
        var battle = SmallPlayer.Play(stage, Strength.Named(player), seed);
        Console.WriteLine($"{Table.Head(player)}\n{Table.Row([battle])}");
    }

    /// <summary>The task of such a process.</summary>
    public static void Play(int stage, string players, int seeds)
    {
        foreach (var strength in players.Split(',').Select(Strength.Named))
            for (var seed = 1; seed <= seeds; seed++)
                Console.WriteLine(JsonSerializer.Serialize(SmallPlayer.Play(stage, strength, (ulong)seed)));
    }
}

/// <summary>How battles are written down: one line a stage. What the nights were like is told of the first player.</summary>
static class Table
{
    public static string Head(string players)
    {
        var columns = $"| stage | {string.Join(" | ", players.Split(','))} | nights | a night | boss | silver, left | purchases a day | enemies | hero fell |";
        return columns + "\n|" + string.Concat(Enumerable.Repeat("---|", columns.Count(c => c == '|') - 1));
    }

    public static string Row(List<Played> battles)
    {
        var players = battles.GroupBy(b => b.Player).Select(g => g.ToList()).ToList();
        var first = players[0];
        var nights = first.SelectMany(b => b.Nights).ToList();
        var bosses = nights.Where(n => n.Boss > 0).ToList();
        // a lost battle says less about its nights
        return $"| {Name(first[0].Stage)} | {string.Join(" | ", players.Select(Won))} | {first.Max(b => b.Nights.Count)} | {nights.Min(n => n.Seconds):0} to {nights.Max(n => n.Seconds):0} s "
            + $"| {(bosses.Count > 0 ? $"{bosses.Average(n => n.Boss):0} s" : "")} | {first.Max(b => b.Silver):0}, {first.Average(b => b.Left):0} | {first.Average(b => b.Built / (float)b.Nights.Count):0.0} "
            + $"| {nights.Min(n => n.Enemies)} to {nights.Max(n => n.Enemies)} | {first.Sum(b => b.Falls)} |"
            + string.Concat(battles.Where(b => b.Fault != "").Select(b => $" {b.Player}, seed {b.Seed}: {b.Fault}").Take(1));
    }

    /// <summary>How many battles were won, and what the worst night left of the castle; of lost ones, in which night it fell.</summary>
    public static string Won(List<Played> battles)
    {
        var won = battles.Where(b => b.Won).ToList();
        return won.Count == 0 ? $"lost in night {battles.Average(b => b.Nights.Count):0}" : $"{won.Count}/{battles.Count}, {won.Average(b => b.Keep) * 100:0} %";
    }

    public static string Name(int stage)
    {
        var origin = WorldMapService.StageDifficultyOriginId(stage);
        return $"{U.GetMap(origin)}-{origin % 1000}{(stage == origin ? "" : stage % 10 == 1 ? " Hard" : " Nightmare")}";
    }
}
