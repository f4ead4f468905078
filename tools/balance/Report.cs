using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// The table in docs/balance.md: a line for each stage with all three difficulties.
/// <code>dotnet run --project tools/balance -c Release -- report [seeds] [stages]</code>
/// </summary>
static class Report
{
    public static void Run(int seeds, string wish)
    {
        Console.WriteLine("| stage | Easy: curve | behind | stander | clumsy | fresh | Hard: curve | behind | stander | clumsy | Nightmare: curve | behind | stander | clumsy | last night | boss |\n|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|---|");
        var stages = Balance.Stages(wish).Where(stage => stage < 1000000).ToList();
        var all = new List<Played>();
        foreach (var battles in Balance.Each(stages, stage => Play(stage, seeds)))
        {
            all.AddRange(battles);
            Console.WriteLine(Row(battles));
        }
        foreach (var player in all.GroupBy(b => (Hardness(b.Stage), b.Player)).OrderBy(g => g.Key))
            Console.WriteLine($"{player.Key}: " + string.Join(", ", player.GroupBy(b => Origin(b.Stage) % 1000).OrderBy(g => g.Key).Select(g => $"-{g.Key} {g.Count(b => b.Won)} of {g.Count()}")));
        foreach (var fault in all.Where(b => b.Fault != "")) Console.WriteLine($"{fault.Stage} {fault.Player}, seed {fault.Seed}: {fault.Fault}");
    }

    /// <summary>Fewer seeds for those who are mostly meant to fail.</summary>
    static List<Played> Play(int easy, int seeds) =>
        [.. new[] { $"{easy}", $"{easy}1", $"{easy}2" }
            .SelectMany((stage, hardness) => Balance.Ask("play one", stage, "curve", $"{seeds}").Concat(Balance.Ask("play one", stage, hardness == 0 ? "behind,stander,clumsy,fresh" : "behind,stander,clumsy", $"{(seeds + 1) / 2}")))
            .Select(line => JsonSerializer.Deserialize<Played>(line)!)];

    static int Origin(int stage) => stage < 1000000 ? stage : stage / 10;
    static int Hardness(int stage) => stage < 1000000 ? 0 : stage % 10;

    static string Row(List<Played> battles)
    {
        var easy = Origin(battles[0].Stage);
        var cells = battles.GroupBy(b => (b.Stage, b.Player)).Select(g => Won([.. g]));
        var curve = battles.Where(b => b is { Player: "curve", Won: true }).GroupBy(b => b.Stage).Select(g => g.Select(b => b.Nights[^1]).ToList()).ToList();
        var boss = curve.Where(nights => nights[0].Boss > 0).Select(nights => $"{nights.Average(n => n.Boss):0}").ToList();
        return $"| {easy / 1000 % 100}-{easy % 1000} | {string.Join(" | ", cells)} | {string.Join(", ", curve.Select(nights => $"{nights.Average(n => n.Seconds):0}"))} s | {(boss.Count > 0 ? string.Join(", ", boss) + " s" : "")} |";
    }

    /// <summary>What the worst night left of the castle; how many were won, if not all; and of those who always lose, in which night.</summary>
    static string Won(List<Played> battles)
    {
        var won = battles.Where(b => b.Won).ToList();
        return won.Count == 0 ? $"night {battles.Average(b => b.Nights.Count):0}"
            : (won.Count < battles.Count ? $"{won.Count}/{battles.Count}, " : "") + $"{won.Average(b => b.Keep) * 100:0} %";
    }
}
