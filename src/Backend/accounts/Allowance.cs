namespace Lanternhold.Online;

/// <summary>
/// What a player may do so often a day, and what of it he bought:
/// <code>
/// var tickets = await Allowance.Today(call, "challenge", full: 3);
/// if (tickets.Number == 0) return ErrorCode.max_play_time_a_day;
/// tickets.Number--;
/// await tickets.Keep(call);
/// </code>
/// </summary>
sealed class Allowance
{
    public string Kind { get; private set; } = "";
    public long Day { get; private set; }

    /// <summary>Tickets he has, or how often he did it today: as its kind counts.</summary>
    public int Number { get; set; }

    /// <summary>Bought today by watching a film, and with gems.</summary>
    public int ByAds { get; set; }
    public int ByGem { get; set; }

    /// <summary>On a new day what was bought counts anew.</summary>
    /// <param name="full">Tickets of a new day. More than that stay: some were paid for. Null where the number itself counts anew.</param>
    /// <param name="day">An earlier one, for what was done then and is heard of now.</param>
    public static async Task<Allowance> Today(Call call, string kind, int? full = null, long? day = null)
    {
        var last = await call.One<Allowance>("SELECT * FROM allowance WHERE player_id = @Player AND kind = @kind", new { call.Player, kind });
        return last != null && (last.Day == call.Today || last.Day == day) ? last : new() { Kind = kind, Day = day ?? call.Today, Number = full is { } tickets ? Math.Max(tickets, last?.Number ?? 0) : 0 };
    }

    /// <summary>One more ticket, for a film or with gems: "ticket_type" says which. False when he has bought all that a day has.</summary>
    public async Task<bool> Buy(Call call, int mostByAds, int mostByGem)
    {
        var isFilm = call.Whole("ticket_type", to: 1) == 0;
        if (isFilm ? ByAds >= mostByAds : ByGem >= mostByGem) return false;
        if (isFilm) ByAds++;
        else ByGem++;
        Number++;
        await Keep(call);
        return true;
    }

    public Task Keep(Call call) => call.Do("""
        INSERT INTO allowance VALUES (@Player, @Kind, @Day, @Number, @ByAds, @ByGem)
        ON CONFLICT (player_id, kind) DO UPDATE SET day = @Day, number = @Number, by_ads = @ByAds, by_gem = @ByGem
        """, new { call.Player, Kind, Day, Number, ByAds, ByGem });
}
