namespace Lanternhold.Online;

/// <summary>A line of a ranking.</summary>
/// <param name="Id">A player, or a guild on boards of guilds, which have no name and no items here.</param>
sealed record Standing(string Id, string Name, string ItemCode, long Points, int Place);

/// <summary>
/// Boards of any size. More points are ahead, and of equal points those who had them first.
/// To count everybody who is ahead takes the longer the more there are, so every thousandth player is a milestone whose place is known; from there it is a short walk.
/// Milestones are set anew each minute: a place beyond the first thousand is right up to what has happened since.
/// </summary>
static class Ranking
{
    const int stride = 1000;

    /// <summary>Seasons that are remembered, for whoever comes back to his reward.</summary>
    const int remembered = 4;

    /// <summary>
    /// Points and their moment are one number, so that one index has them in order: the points above, up to eight thousand million, below them the seconds
    /// that are left of the 34 years since the first season.
    /// </summary>
    const long point = 1L << 30;

    public static long Score(long points, long now) => points * point + point - 1 - Math.Clamp(now - Season.Beginning, 0, point - 1);

    /// <param name="who">The player who asks, where nobody else is named.</param>
    /// <param name="when">Now, where no other moment is named.</param>
    public static Task Add(Call call, string board, long points, string? who = null, long? when = null) => call.Do("""
        INSERT INTO standing (player_id, board, score) VALUES (@who, @board, @score)
        ON CONFLICT (player_id, board) DO UPDATE SET score = standing.score / @point * @point + @score
        """, new { who = who ?? call.Player, board, point, score = Score(points, when ?? call.Now) });

    /// <summary>So many points, whatever they were.</summary>
    public static Task Set(Call call, string board, long points, string? who = null, long? when = null) => call.Do("""
        INSERT INTO standing (player_id, board, score) VALUES (@who, @board, @score) ON CONFLICT (player_id, board) DO UPDATE SET score = @score
        """, new { who = who ?? call.Player, board, score = Score(points, when ?? call.Now) });

    /// <summary>Somebody's line; null when he isn't on the board.</summary>
    public static async Task<Standing?> Find(Call call, string board, string? who = null)
    {
        who ??= call.Player;
        if (await call.One<Row>($"{rows} WHERE standing.player_id = @who AND board = @board", new { who, board }) is not { } own) return null;
        var ahead = await call.One<Milestone>("SELECT score, place FROM milestone WHERE board = @board AND score > @Score ORDER BY score LIMIT 1", new { board, own.Score })
            ?? new() { Score = long.MaxValue };
        var between = await call.One<long>("SELECT count(*) FROM standing WHERE board = @board AND score > @Score AND score < @end", new { board, own.Score, end = ahead.Score });
        return own.At(ahead.Place + between + 1);
    }

    public static async Task<List<Standing>> First(Call call, string board, int count = 100) =>
        [.. (await call.All<Row>($"{rows} WHERE board = @board ORDER BY score DESC LIMIT @count", new { board, count })).Select((row, index) => row.At(index + 1))];

    /// <summary>How many are on a board.</summary>
    public static async Task<long> Count(Call call, string board)
    {
        var last = await call.One<Milestone>("SELECT score, place FROM milestone WHERE board = @board ORDER BY score LIMIT 1", new { board }) ?? new() { Score = long.MaxValue };
        return last.Place + await call.One<long>("SELECT count(*) FROM standing WHERE board = @board AND score < @Score", new { board, last.Score });
    }

    /// <summary>
    /// Looks after all boards of a kind of season, for a chore of each minute: sets the milestones of those that are played, once more those of the last
    /// season after its end, since rewards go by them, and forgets old ones.
    /// </summary>
    /// <param name="parts">The boards of a season: see <see cref="Season.Board"/>.</param>
    public static async Task LookAfter(Call call, Func<long, Season> plan, params IEnumerable<object> parts)
    {
        var number = Season.NumberAt(call.Now);
        foreach (var part in parts)
        {
            await Survey(call, plan(number).Board(part), before: call.Now - 50);
            if (number > 1) await Survey(call, plan(number - 1).Board(part), before: plan(number).StartTime);
            if (number > remembered + 1) await Forget(call, plan(number - remembered - 1).Board(part));
        }
    }

    /// <summary>Sets the milestones of a board. Of many servers that try at the same time one does it.</summary>
    /// <param name="before">Those set until this moment are set anew.</param>
    public static async Task Survey(Call call, string board, long before)
    {
        if (!await Chores.IsDue(call, board, before)) return;
        await call.Do("DELETE FROM milestone WHERE board = @board", new { board });
        await call.Do("""
            INSERT INTO milestone SELECT @board, score, place
            FROM (SELECT score, row_number() OVER (ORDER BY score DESC) AS place FROM standing WHERE board = @board) AS everybody
            WHERE place % @stride = 0 ON CONFLICT DO NOTHING
            """, new { board, stride });
    }

    /// <summary>A slice at a time, so that nobody waits for it.</summary>
    public static async Task Forget(Call call, string board)
    {
        if (await call.Do("DELETE FROM standing WHERE board = @board AND player_id IN (SELECT player_id FROM standing WHERE board = @board LIMIT 5000)", new { board }) > 0) return;
        await call.Do("DELETE FROM milestone WHERE board = @board", new { board });
        await call.Do("DELETE FROM chore WHERE name = @board", new { board });
    }

    const string rows = """
        SELECT standing.player_id AS id, coalesce(name, '') AS name, coalesce(item_code, '') AS item_code, score
        FROM standing LEFT JOIN player ON player.player_id = standing.player_id
        """;

    sealed class Row
    {
        public string Id { get; init; } = "";
        public string Name { get; init; } = "";
        public string ItemCode { get; init; } = "";
        public long Score { get; init; }

        public Standing At(long place) => new(Id, Name, ItemCode, Score / point, (int)place);
    }

    sealed class Milestone
    {
        public long Score { get; init; }
        public long Place { get; init; }
    }
}
