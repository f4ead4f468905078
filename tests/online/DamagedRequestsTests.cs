using System.Text.Json;
using System.Text.RegularExpressions;
using Dapper;
using Lanternhold.Online;

namespace Lanternhold.Tests;

/// <summary>
/// Whatever is asked, in whatever order and however damaged, gets a clear answer and reaches nobody whom it should not.
/// Procedures and their parameters are read from the source, so new ones take part by themselves.
/// </summary>
public sealed partial class DamagedRequestsTests
{
    [GeneratedRegex("""\[Procedure\("(\w+)"(.*?)(?=\n    (?:\[|///|\}\n)|\z)""", RegexOptions.Singleline)] private static partial Regex Procedures { get; }
    [GeneratedRegex("""call\.(\w+)(?:<\w+>)?\("(\w+)["]""")] private static partial Regex Parameters { get; }

    /// <summary>What a thief would send, or a game that has gone wrong.</summary>
    static readonly string[] odd = ["", " ", "null", "-1", "' OR 1=1 --", "'; DROP TABLE player; --", "\u202Etxet", "\uFFFE", "<color=red>", "\0", "Ünïcödé 🕯", new('x', 5000), "guild", "player_id"];

    readonly Random dice = new(1);
    readonly Dictionary<string, (string Kind, string Name)[]> known = Directory.EnumerateFiles(Path.Combine(Assets.Root, "../src/Backend"), "*.cs", SearchOption.AllDirectories)
        .Where(file => !file.Contains("/obj/")).SelectMany(file => Procedures.Matches(File.ReadAllText(file)))
        .ToDictionary(found => found.Groups[1].Value, found => Parameters.Matches(found.Value).Select(one => (one.Groups[1].Value, one.Groups[2].Value)).Distinct().ToArray());

    T Pick<T>(IReadOnlyList<T> list) => list[dice.Next(list.Count)];

    [Theory, InlineData(true), InlineData(false)]
    public async Task Anything_may_be_asked(bool isDamaged)
    {
        Assert.True(known.Count > 20 && known["request_join_guild"].Length > 0, "The source is not read any more");
        string[] names = ["Ada", "Bo", "Cleo", "Dan", "Eve"];
        var players = await Players.Meet("", ["Victim", .. names]);
        var troubles = new List<Exception>();
        var backend = new Backend(players.Database, players.Clock, troubles.Add);
        await players.Ask("Victim", "create_guild", new { p_guild_name = "Victims", p_guild_des = "", p_avatar_id = 1, p_power_require = 0 });
        await players.Ask("Victim", "update_point", new { input_point = 300, input_item_code = "" });
        await players.Ask("Victim", "push_save", new { base_version = 0, summary = "{}", content = "mine" });
        var guild = (await players.Rows<GuildMemberData>("Ada", "guild_member", "member_id", players["Victim"].PlayerId))[0].GuildId;
        string[] ids = [.. names.Append("Victim").Select(name => players[name].PlayerId)];
        var before = await Belongings(players, players["Victim"].PlayerId);

        object? Value(string kind) => dice.Next(isDamaged ? 2 : 20) == 0 ? Pick<object?>([null, true, -1, 1e300, long.MaxValue, Pick(odd), new[] { 1 }, new { a = 1 }]) : kind switch
        {
            "Whole" or "Possible" => Pick<long>([0, 1, 2, 3, 5, 100, 700, guild, guild, dice.Next()]),
            "Flag" => dice.Next(2) == 0,
            "Record" => new Dictionary<string, object> { [Pick(odd)] = Pick(odd) },
            _ => dice.Next(2) == 0 ? Pick(ids) : Pick(["guild", "guild_member", "guild_apply", "guild_id", "member_id", $"Lamp {dice.Next(100)}"]),
        };
        var answers = new Dictionary<int, int>();
        var procedures = known.Keys.ToArray();
        for (var i = 0; i < 10_000; i++)
        {
            var procedure = Pick(procedures);
            var text = JsonSerializer.Serialize(known[procedure].GroupBy(parameter => parameter.Name).ToDictionary(same => same.Key, same => Value(same.First().Kind)));
            if (isDamaged && dice.Next(3) == 0)
            {
                var letters = text.ToCharArray();
                letters[dice.Next(letters.Length)] = (char)dice.Next(1, 300);
                text = new string(letters)[dice.Next(2)..dice.Next(letters.Length / 2, letters.Length)];
            }
            var reply = await backend.Answer(new(procedure, text, isDamaged && dice.Next(10) == 0 ? Pick(odd) : players[Pick(names)].Key, dice.Next(3) == 0 ? "" : $"{dice.Next()}"));
            answers[reply.Status] = answers.GetValueOrDefault(reply.Status) + 1;
            Assert.True(reply.Status is 200 or 400 or 401, $"{procedure} {text} was answered with {reply}: {troubles.LastOrDefault()}");
            if (i % 100 == 0) players.Clock.Pass(hours: dice.Next(12));
        }
        Assert.All(troubles, trouble => Assert.IsType<ImpossibleException>(trouble));
        Assert.True(answers[200] > 1000 && answers[400] > 100, "Hardly anything was understood, or all of it");
        Assert.Equal(before, await Belongings(players, players["Victim"].PlayerId));
    }

    /// <summary>All rows of somebody, in whichever table.</summary>
    static Task<string> Belongings(Players players, string player) => players.Database.Read(async connection =>
    {
        var all = new List<string>();
        foreach (var (table, column) in await connection.QueryAsync<(string, string)>(
            "SELECT m.name, p.name FROM sqlite_master AS m JOIN pragma_table_info(m.name) AS p WHERE m.type = 'table' AND p.name IN ('player_id', 'member_id') ORDER BY m.name"))
            foreach (var row in await connection.QueryAsync($"SELECT * FROM {table} WHERE {column} = @player", new { player })) all.Add($"{table}: {row}");
        return string.Join('\n', all);
    });
}
