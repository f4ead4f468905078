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
    public int TopToPromote { get; init; }
    public int TotalPlayTime { get; init; }
    public int MaxPlayTime { get; init; }
}

public sealed class ListPlayerDailyChallengeRankingInfo { public List<PlayerDailyChallengeRankingInfo> Allrankingdata { get; init; } = []; }

/// <summary>Points of the daily challenge, and who is ahead.</summary>
static class ChallengeRanking
{
    /// <summary>What the hardest four troubles bring at most in one battle.</summary>
    const int mostPoints = 580;

    [Procedure("update_point")]
    static async Task<object> AddPoints(Call call)
    {
        var season = await Season.Now(call, DailyChallenge.Plan);
        if (!season.IsReported(call)) return ErrorCode.season_ended;
        await Ranking.Add(call, season.Board(0), call.Possible("input_point", mostPoints));
        return Call.Done;
    }

    [Procedure("get_player_rank_top_info", Reads = true)]
    static async Task<object> Own(Call call)
    {
        var season = await Season.Now(call, DailyChallenge.Plan);
        var place = await Ranking.Find(call, season.Board(0));
        return new PlayerDailyChallengeRankingTopInfo { Uid = call.Player, UserName = call.Device!.Name, Season = (int)season.Number, Point = (int)(place?.Points ?? 0), Top = place?.Place ?? 0 };
    }

    [Procedure("get_leader_board_by_ranking", Reads = true)]
    static async Task<object> First(Call call)
    {
        var (rank, season) = ((int)call.Whole("input_rank", to: 5), await Season.Now(call, DailyChallenge.Plan));
        return new ListPlayerDailyChallengeRankingInfo
        {
            Allrankingdata = [.. (await Ranking.First(call, season.Board(rank))).Select(line => new PlayerDailyChallengeRankingInfo
                { Uid = line.Id, UserName = line.Name, Rank = rank, Point = (int)line.Points, Season = (int)season.Number, ItemCode = line.ItemCode })],
        };
    }
}
