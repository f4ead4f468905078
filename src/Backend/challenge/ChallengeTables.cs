namespace Lanternhold.Online;

/// <summary>What of the daily challenge the game reads by the names of tables: everybody his own rows.</summary>
static class ChallengeTables
{
    [Table<BackendDailyChallengeSeasonRanking>("daily_challenge_season_ranking", "uid")]
    const string season = $"""
        SELECT challenger.*, challenger.player_id AS uid, name AS account_name, item_code, coalesce(score, 0) / 1073741824 AS point
        FROM challenger JOIN player ON player.player_id = challenger.player_id
        LEFT JOIN standing ON standing.player_id = challenger.player_id AND board = 'challenge/' || season || '/' || rank
        WHERE challenger.player_id = @Player AND season = {Season.NumberNow}
        """;

    [Table<BackendDailyChallengeRanking>("daily_challenge_ranking", "uid")]
    const string lasting = "SELECT challenger.*, challenger.player_id AS uid, name AS user_name FROM challenger JOIN player ON player.player_id = challenger.player_id WHERE challenger.player_id = @Player";

    [Table<BackendDailyChallengeTopHistory>("daily_challenge_top_history", "uid")]
    const string top = "SELECT player_id AS uid, season AS id, season, rank FROM top_history WHERE player_id = @Player";

    [Table<BackendDailyChallengeWeeklyPack>("daily_challenge_weekly_pack", "uid")]
    const string pack = "SELECT player_id AS uid, end_time FROM pack WHERE player_id = @Player AND kind = 'weekly'";
}

public sealed class BackendDailyChallengeSeasonRanking
{
    public string Uid { get; init; } = "";
    public string AccountName { get; init; } = "";
    public int Rank { get; init; }
    public int Point { get; init; }
    public int Season { get; init; }
    public long CurrentGem { get; init; }
    public int TotalSpendTicket { get; init; }
    public DateTime LastTimeUpdatePoint { get; init; }
    public string ItemCode { get; init; } = "";
    public int LastUpdatePoint { get; init; }
}

public sealed class BackendDailyChallengeRanking
{
    public string Uid { get; init; } = "";
    public string UserName { get; init; } = "";
    public int Rank { get; init; }
    public int LastSeason { get; init; }
    public long LastPoint { get; init; }
    public long LastRankingTop { get; init; }
    public long LastRank { get; init; }
}

public sealed class BackendDailyChallengeTopHistory
{
    public int Id { get; init; }
    public int Season { get; init; }
    public string Uid { get; init; } = "";
    public int Rank { get; init; }
}

public sealed class BackendDailyChallengeWeeklyPack
{
    public string Uid { get; init; } = "";
    public DateTime EndTime { get; init; }
}
