using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Lanternhold.Online;

namespace Lanternhold.Tools;

sealed record Person(Account Account, Line Line, Func<Request, Task<Reply>> Send);

/// <summary>Players who have signed up, spread over the servers.</summary>
sealed class Crowd
{
    public required Person[] People { get; init; }

    public static T Read<T>(Reply reply) => reply.Status == 200 ? JsonSerializer.Deserialize<T>(reply.Text, Backend.Json)! : throw new InvalidOperationException($"{reply}");

    public static async Task<Crowd> Meet(string servers, int count)
    {
        var all = servers.Split(',').Select(address => Line.To(new HttpClient { BaseAddress = new(address), Timeout = TimeSpan.FromSeconds(20) })).ToArray();
        var people = new Person[count];
        await Parallel.ForAsync(0, count, new ParallelOptions { MaxDegreeOfParallelism = 16 }, async (index, _) =>
        {
            // whoever loses his server goes on with the next
            var turn = index;
            Task<Reply> Send(Request request) => all[turn % all.Length](request);
            async Task<Reply> Try(Request request)
            {
                try { return await Send(request); }
                catch { turn++; throw; }
            }
            var account = Read<Account>(await new Line(Try).Ask("sign_up", new { input_user_name = $"Guest {index}" }));
            people[index] = new(account, new Line(Try, account.Key), Try);
        });
        return new() { People = people };
    }

    /// <summary>What all of them have on the boards of this week: together the points that were ever answered.</summary>
    public async Task<long> Points()
    {
        var points = 0L;
        await Parallel.ForEachAsync(People, async (person, _) => Interlocked.Add(ref points, Read<PlayerDailyChallengeRankingTopInfo>(await person.Line.Ask("get_player_rank_top_info")).Point));
        return points;
    }

    /// <summary>What a player asks in a while.</summary>
    public static (string Name, object Parameters)[] Calls(string player) =>
    [
        ("read", new { table = "guild_member", column = "member_id", value = player }),
        ("get_player_rank_top_info", new { }),
        ("update_point", new { input_point = Random.Shared.Next(100, 400), input_item_code = "" }),
        ("get_leader_board_by_ranking", new { input_rank = 0 }),
        ("get_current_season", new { }),
    ];
}

/// <summary>How long calls took.</summary>
sealed class Times
{
    readonly ConcurrentBag<double> all = [];

    public int Count => all.Count;

    public async Task<T> Take<T>(Func<Task<T>> call)
    {
        var start = Stopwatch.GetTimestamp();
        var result = await call();
        all.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        return result;
    }

    public override string ToString()
    {
        var sorted = all.Order().ToArray();
        return sorted.Length == 0 ? "never" : $"{sorted[sorted.Length / 2]:0.000} ms in the middle, 99 of 100 under {sorted[sorted.Length * 99 / 100]:0.000}, longest {sorted[^1]:0.0}";
    }
}
