namespace Lanternhold.Online;

/// <summary>A line of the mining feast's ranking.</summary>
public sealed class HalloweenLeaderboardQueryData
{
    public string Uid { get; init; } = "";
    public long Point { get; init; }
    public int Top { get; init; }
    public string Name { get; init; } = "";
    public string ItemCode { get; init; } = "";
}

public sealed class ListHalloweenLeaderboardQueryData { public List<HalloweenLeaderboardQueryData> Datas { get; init; } = []; }

public sealed class HalloweenRankingRewardData
{
    public int Id { get; init; }
    public int From { get; init; }
    public int To { get; init; }
    public string RewardCode { get; init; } = "";
}

/// <summary>Who digs most.</summary>
static class HalloweenRanking
{
    /// <summary>Half an hour a day brings three hundred.</summary>
    const int mostADay = 5000;

    sealed record Tier(int Id, int From, int To, Prize[] Rewards);
    sealed record Prize(string ResType, int ResId, double ResNumber);

    static IEnumerable<HalloweenRankingRewardData> Tiers => Content.Rows<Tier>("halloween_ranking_reward_config").Select(tier => new HalloweenRankingRewardData
        // all of them are money
        { Id = tier.Id, From = tier.From, To = tier.To, RewardCode = string.Join(',', tier.Rewards.Select(prize => $"0-{prize.ResId}-{prize.ResNumber}-0-0")) });

    [Procedure("get_event_halloween_reward_leaderboard", Reads = true)]
    static Task<object> ReadTiers(Call call) => Task.FromResult<object>(Tiers.ToList());

    [Procedure("halloween_create_data_ranking")]
    static async Task<object> Enter(Call call)
    {
        var run = await HalloweenRun.Last(call);
        if (run.IsPlayed(call)) await Ranking.Add(call, run.Board, 0);
        return ErrorCode.Success;
    }

    [Procedure("update_halloween_point")]
    static async Task<object> AddPoints(Call call)
    {
        var (run, points) = (await HalloweenRun.Last(call), call.Possible("input_point", mostADay));
        // those of the last evening may arrive late, until his place was paid
        var isOfNow = !call.Has("input_run") || run.Is(call.Whole("input_run"));
        var isLate = isOfNow && call.Has("input_run") && call.Now > run.EndTime && call.Now <= run.EndTime + Mail.Remembered * Call.Day && !await Mail.WasPaid(call, run.Board);
        if (!isLate && !(isOfNow && run.IsPlayed(call))) return ErrorCode.halloween_ended;
        var today = await Allowance.Today(call, "halloween");
        if (today.Number + points > mostADay && !call.IsDeveloper) throw new ImpossibleException($"{call.Player} wants {points} points after {today.Number} today");
        today.Number = (int)Math.Min(int.MaxValue, today.Number + points);
        await today.Keep(call);
        await Accounts.Wear(call);
        await Ranking.Add(call, run.Board, points, when: Math.Min(call.Now, run.EndTime));
        return ErrorCode.Success;
    }

    /// <summary>A hundred and no more: the game counts their places itself.</summary>
    [Procedure("get_top_100_halloween_event", Reads = true)]
    static async Task<object> First(Call call) => new ListHalloweenLeaderboardQueryData
    {
        Datas = [.. (await Ranking.First(call, (await HalloweenRun.Last(call)).Board)).Select(line => new HalloweenLeaderboardQueryData
            { Uid = line.Id, Point = line.Points, Top = line.Place, Name = line.Name, ItemCode = line.ItemCode })],
    };

    [Settles]
    static async Task Settle(Call call)
    {
        var run = await HalloweenRun.Last(call);
        if (call.Now <= run.EndTime || call.Now > run.EndTime + Mail.Remembered * Call.Day || !await Mail.IsFirst(call, run.Board)) return;
        if (await Ranking.Find(call, run.Board) is { Points: > 0 } me && Tiers.FirstOrDefault(tier => tier.From <= me.Place && me.Place <= tier.To) is { } tier)
            await Mail.Send(call, run.Board, "halloween", tier.RewardCode);
    }

    [Chore(60)]
    static async Task LookAfter(Call call)
    {
        var run = await HalloweenRun.Last(call);
        await Ranking.Survey(call, run.Board, before: run.IsPlayed(call) ? call.Now - 50 : run.EndTime);
        await Ranking.Forget(call, $"halloween/{run.Number - 1}");
    }
}
