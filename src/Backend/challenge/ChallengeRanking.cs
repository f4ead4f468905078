namespace Lanternhold.Online;

/// <summary>A line of the daily challenge's ranking, as the game is told of it.</summary>
public class PlayerDailyChallengeRankingInfo
{
    public string Uid { get; init; } = "";
    public string UserName { get; init; } = "";
    public int Rank { get; init; }
    public int Point { get; init; }
    public int Season { get; init; }
    public string ItemCode { get; init; } = "";
}

public sealed class PlayerDailyChallengeRankingTopInfo : PlayerDailyChallengeRankingInfo
{
    /// <summary>0 for whoever has no points yet.</summary>
    public int Top { get; init; }
    public float PromotePercent { get; init; }

    /// <summary>Places that he still has to climb to move up.</summary>
    public int TopToPromote { get; init; }

    /// <summary>Tries so far, and how many they can become today.</summary>
    public int TotalPlayTime { get; init; }
    public int MaxPlayTime { get; init; }
}

public sealed class ListPlayerDailyChallengeRankingInfo { public List<PlayerDailyChallengeRankingInfo> Allrankingdata { get; init; } = []; }

/// <summary>Who is ahead in the daily challenge.</summary>
static class ChallengeRanking
{
    [Procedure("check_and_create_new_ranking_user")]
    static async Task<object> Enter(Call call)
    {
        await Mail.Settle(call);
        await (await Challenger.Now(call)).Keep(call);
        return new { };
    }

    [Procedure("get_player_rank_top_info", Reads = true)]
    static async Task<object> Own(Call call)
    {
        var me = await Challenger.Now(call);
        var board = DailyChallenge.Plan(me.Season).Board(me.Rank);
        var place = await Ranking.Find(call, board);
        var tickets = await ChallengeTickets.Today(call);
        return new PlayerDailyChallengeRankingTopInfo
        {
            Uid = call.Player, UserName = call.Device!.Name, Season = (int)me.Season, Rank = me.Rank, Point = (int)(place?.Points ?? 0), Top = place?.Place ?? 0,
            PromotePercent = (float)Challenger.PromotePercent(me.Rank),
            TopToPromote = place == null ? 0 : (int)Math.Max(0, place.Place - Math.Floor(Challenger.PromotePercent(me.Rank) * await Ranking.Count(call, board))),
            TotalPlayTime = me.TotalSpendTicket, MaxPlayTime = me.TotalSpendTicket + tickets.Number + ChallengeTickets.LeftToBuy(tickets),
        };
    }

    [Procedure("get_leader_board_by_ranking", Reads = true)]
    static Task<object> Current(Call call) => First(call, later: 0);

    [Procedure("get_leader_board_by_ranking_all_time", Reads = true)]
    static Task<object> Last(Call call) => First(call, later: -1);

    static async Task<object> First(Call call, int later)
    {
        var (rank, season) = ((int)call.Whole("input_rank", to: Challenger.Ranks.Max()), await Season.Now(call, DailyChallenge.Plan, later));
        return new ListPlayerDailyChallengeRankingInfo
        {
            Allrankingdata = [.. (await Ranking.First(call, season.Board(rank))).Select(line => new PlayerDailyChallengeRankingInfo
                { Uid = line.Id, UserName = line.Name, Rank = rank, Point = (int)line.Points, Season = (int)season.Number, ItemCode = line.ItemCode })],
        };
    }
}
