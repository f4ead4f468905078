using System.Text.Json;

namespace Lanternhold.Tools;

/// <summary>
/// What the worst night of each stage takes from the castle, in all three difficulties, for who rides well, rides late, is clumsy or stands, each with all that somebody owned when he came there.
/// The castle is made to last, so 100 % and more are a defeat, and one sees by how much.
/// A boss takes a part of whatever it has, so his night looks worse than it is: <see cref="Owned"/> says what is left of a real one.
/// <code>dotnet run --project tools/balance -c Release -- fights FOLDER [stages] [seeds] [players]</code>
/// The folder is that of <see cref="Days"/>.
/// </summary>
static class Fights
{
    const float lasting = 12;

    public static void Run(string folder, string wish, int seeds, string players)
    {
        var names = players.Split(',');
        Console.WriteLine($"| stage | {string.Join(" | ", new[] { "Easy", "Hard", "Nightmare" }.SelectMany(hardness => names.Select(name => $"{hardness}: {name}")))} |\n|---|{string.Concat(Enumerable.Repeat("---|", 3 * names.Length))}");
        foreach (var (stage, cells) in Balance.Each(Balance.Stages(wish).FindAll(static stage => stage < 1000000), stage => (stage, new[] { stage, stage * 10 + 1, stage * 10 + 2 }.SelectMany(one => Ask(folder, one, names, seeds)).ToList())))
            Console.WriteLine($"| {Table.Name(stage)} | {string.Join(" | ", cells)} |");
    }

    static IEnumerable<string> Ask(string folder, int stage, string[] names, int seeds)
    {
        var battles = Balance.Ask("newcomers one", folder, $"{stage}", string.Join(',', names), $"{seeds}", $"{lasting}").Select(static line => JsonSerializer.Deserialize<Played>(line)!).ToLookup(static battle => battle.Player);
        return names.Select(name => battles[name].Select(static battle => battle.Nights.Max(static night => night.Lost) * 100).Order().ToList() switch
        {
            [] => "", [var only] => $"{only:0} %", var all => $"{all[0]:0} to {all[^1]:0} %",
        });
    }
}
