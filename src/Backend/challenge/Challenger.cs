namespace Lanternhold.Online;

/// <summary>Somebody who takes part in the daily challenge. A season that has ended is worked out when he next comes: place, reward, tier.</summary>
sealed class Challenger
{
    sealed record Promotion(int Rank, double PromotePercent);

    sealed record Band(int Rank, int From, int To, string RewardCode);

    public string PlayerId { get; init; } = "";
    public long Season { get; set; }

    /// <summary>His tier, from 0 up.</summary>
    public int Rank { get; set; }
    public int LastUpdatePoint { get; set; }
    public long LastTimeUpdatePoint { get; set; }
    public int TotalSpendTicket { get; set; }
    public long LastSeason { get; set; }
    public long LastPoint { get; set; }
    public long LastRankingTop { get; set; }
    public int LastRank { get; set; }

    public static IEnumerable<int> Ranks => Content.Rows<Promotion>("daily_challenge_ranking_config").Select(row => row.Rank);

    /// <summary>The share of a tier that moves up.</summary>
    public static double PromotePercent(int rank) => Content.Rows<Promotion>("daily_challenge_ranking_config").First(row => row.Rank == rank).PromotePercent;

    /// <summary>The player who asks, in the season that runs. It is kept with <see cref="Keep"/>.</summary>
    public static async Task<Challenger> Now(Call call)
    {
        var season = await Online.Season.Now(call, DailyChallenge.Plan);
        var last = await call.One<Challenger>("SELECT * FROM challenger WHERE player_id = @Player", new { call.Player }) ?? new() { PlayerId = call.Player, Season = season.Number };
        return last.Season == season.Number ? last : await last.After(call, season);
    }

    /// <summary>The player who asks, in the season before this one; null when that is paid already, or longer ago.</summary>
    public static async Task<Challenger?> Before(Call call, long season)
    {
        if (season != Online.Season.NumberAt(call.Now) - 1) return null;
        var last = await call.One<Challenger>("SELECT * FROM challenger WHERE player_id = @Player", new { call.Player }) ?? new() { PlayerId = call.Player, Season = season };
        return last.Season > season ? null : await last.GoOn(call, DailyChallenge.Plan(season));
    }

    async Task<Challenger> After(Call call, Season season)
    {
        var (board, rank) = (DailyChallenge.Plan(Season).Board(Rank), Rank);
        var place = await Ranking.Find(call, board);
        // who has not played stays where he is
        if (place != null && place.Place <= PromotePercent(Rank) * await Ranking.Count(call, board)) rank++;
        return new() { PlayerId = PlayerId, Season = season.Number, Rank = rank, LastSeason = Season, LastRank = Rank, LastPoint = place?.Points ?? 0, LastRankingTop = place?.Place ?? 0 };
    }

    public Task Keep(Call call) => call.Do("""
        INSERT INTO challenger VALUES (@PlayerId, @Season, @Rank, @LastUpdatePoint, @LastTimeUpdatePoint, @TotalSpendTicket, @LastSeason, @LastPoint, @LastRankingTop, @LastRank)
        ON CONFLICT (player_id) DO UPDATE SET season = @Season, rank = @Rank, last_update_point = @LastUpdatePoint, last_time_update_point = @LastTimeUpdatePoint,
            total_spend_ticket = @TotalSpendTicket, last_season = @LastSeason, last_point = @LastPoint, last_ranking_top = @LastRankingTop, last_rank = @LastRank
        """, this);

    /// <summary>Pays for yesterday's place, and for that of a season which ended.</summary>
    [Settles]
    static async Task Settle(Call call)
    {
        var last = await call.One<Challenger>("SELECT * FROM challenger WHERE player_id = @Player", new { call.Player });
        if (last == null) return;
        var yesterday = DailyChallenge.Plan(Online.Season.NumberAt(call.Now - Call.Day));
        if (yesterday.Number == last.Season && last.LastTimeUpdatePoint < call.Today * Call.Day && await Mail.IsFirst(call, $"challenge_day/{call.Today}") && await Ranking.Find(call, yesterday.Board(last.Rank)) is { } today)
            await Pay(call, "daily_challenge_ranking_daily_reward", $"challenge_day/{call.Today}", last.Rank, today.Place);
        await last.GoOn(call, await Online.Season.Now(call, DailyChallenge.Plan));
    }

    /// <summary>Who he is in that season. The one before it is paid.</summary>
    async Task<Challenger> GoOn(Call call, Season season)
    {
        if (Season == season.Number) return this;
        var now = await After(call, season);
        if (now.LastRankingTop == 0) return now;
        await now.Keep(call);
        // after so many seasons nobody remembers; their boards are gone as well
        await Pay(call, "daily_challenge_ranking_reward", $"challenge/{Season}", Rank, now.LastRankingTop);
        if (now.LastRankingTop == 1) await call.Do("INSERT INTO top_history VALUES (@Player, @Season, @Rank) ON CONFLICT DO NOTHING", new { call.Player, Season, Rank });
        return now;
    }

    public static async Task Pay(Call call, string table, string what, int rank, long place)
    {
        if (Content.Rows<Band>(table).FirstOrDefault(band => band.Rank == rank && band.From <= place && place <= band.To) is { } band)
            await Mail.Send(call, what, "daily_challenge", band.RewardCode);
    }
}
