namespace Lanternhold.Online;

/// <summary>Tickets of the daily challenge, as the game is told of them.</summary>
public sealed class DailyChallengeTicketInfo
{
    public string Uid { get; init; } = "";
    public int TicketNumber { get; init; }
    public float BuyByAds { get; init; }
    public float BuyByGem { get; init; }
}

/// <summary>Who may try the daily challenge, how often, and for how many points.</summary>
static class ChallengeTickets
{
    const string kind = "challenge", weekly = "weekly";

    sealed record Settings(int MaxTicket, int BuyByGemTime, int BuyByAdsTime, double DefaultPoint, int MutatorNumber);
    sealed record Trouble(double BasePoint, Bonus[] RarityBonusValues);
    sealed record Bonus(double BonusValue);

    static Settings Common => Content.Rows<Settings>("daily_challenge_common_config")[0];

    /// <summary>What the hardest troubles bring in one battle.</summary>
    static long MostPoints => (long)(Common.DefaultPoint + Content.Rows<Trouble>("daily_challenge_mutator_bonus_and_rate")
        .Select(trouble => trouble.BasePoint * trouble.RarityBonusValues.Max(bonus => bonus.BonusValue)).OrderDescending().Take(Common.MutatorNumber).Sum());

    public static Task<Allowance> Today(Call call, long? day = null) => Allowance.Today(call, kind, Common.MaxTicket, day);

    public static int LeftToBuy(Allowance tickets) => Math.Max(0, Common.BuyByGemTime - tickets.ByGem) + Math.Max(0, Common.BuyByAdsTime - tickets.ByAds);

    [Procedure("get_daily_challenge_ticket_info", Reads = true)]
    static async Task<object> Read(Call call)
    {
        var tickets = await Today(call);
        return new DailyChallengeTicketInfo { Uid = call.Player, TicketNumber = tickets.Number, BuyByAds = tickets.ByAds, BuyByGem = tickets.ByGem };
    }

    [Procedure("buy_ticket")]
    static async Task<object> Buy(Call call) => await (await Today(call)).Buy(call, Common.BuyByAdsTime, Common.BuyByGemTime) ? Call.Done : ErrorCode.max_play_time_a_day;

    /// <summary>Points count for the season in which they were won. Those that were under way when it ended are still heard of, until its place was paid.</summary>
    [Procedure("update_point")]
    static async Task<object> Report(Call call)
    {
        var (points, season) = (call.Possible("input_point", MostPoints), await Season.Now(call, DailyChallenge.Plan));
        if (points < Common.DefaultPoint && !call.IsDeveloper) throw new BadParameterException("Whoever wins has more points");
        var isLate = call.Has("input_season") && call.Whole("input_season") < season.Number;
        var me = isLate ? await Challenger.Before(call, call.Whole("input_season")) : null;
        if (isLate ? me == null : !season.IsReported(call)) return ErrorCode.season_ended;
        await Accounts.Wear(call);
        return await Score(call, (int)Math.Min(points, int.MaxValue), me) ? Call.Done : ErrorCode.max_play_time_a_day;
    }

    /// <summary>The last points of this season once more, for whoever has the weekly pack.</summary>
    [Procedure("skip_update_point")]
    static async Task<object> Skip(Call call)
    {
        if (!(await Season.Now(call, DailyChallenge.Plan)).IsPlayed(call)) return ErrorCode.season_ended;
        var me = await Challenger.Now(call);
        if (me.LastUpdatePoint == 0 || !await Pack.Runs(call, weekly)) return ErrorCode.win_one_battle_to_unlock_skip;
        return await Score(call, me.LastUpdatePoint) ? ErrorCode.Success : ErrorCode.max_play_time_a_day;
    }

    /// <summary>False without a ticket. Those who make the game need none.</summary>
    /// <param name="late">Who he was in the season that has ended; nobody where it still runs.</param>
    static async Task<bool> Score(Call call, int points, Challenger? late = null)
    {
        var when = late == null ? call.Now : DailyChallenge.Plan(late.Season).CloseTime - 1;
        var tickets = await Today(call, when / Call.Day);
        if (tickets.Number == 0 && !call.IsDeveloper) return false;
        tickets.Number = Math.Max(0, tickets.Number - 1);
        await tickets.Keep(call);
        if (late == null) await Mail.Settle(call);
        var me = late ?? await Challenger.Now(call);
        (me.LastUpdatePoint, me.LastTimeUpdatePoint, me.TotalSpendTicket) = (points, when, me.TotalSpendTicket + 1);
        await me.Keep(call);
        await Ranking.Add(call, DailyChallenge.Plan(me.Season).Board(me.Rank), points, when: when);
        return true;
    }

    [Procedure("buy_weekly_pack")]
    static async Task<object> BuyPack(Call call)
    {
        await Pack.Extend(call, weekly, days: 7);
        return ErrorCode.Success;
    }
}
