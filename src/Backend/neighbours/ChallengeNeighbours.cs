namespace Lanternhold.Online;

/// <summary>Those who try the daily challenge, some in each tier. Who has no guild may ask to join one.</summary>
static class ChallengeNeighbours
{
    const int triesADay = 3;

    public sealed record Row(string Uid, string UserName, int Rank, int Point, double Days, string ItemCode)
    {
        public Neighbour Who => new(Uid, UserName, .3 + .1 * Rank, Days / 10);
    }

    public static IReadOnlyList<Row> All => Content.Rows<Row>("daily_challenge_neighbour_config");

    [Chore(1800, IsForNeighbours = true)]
    static async Task Live(Call call)
    {
        var season = DailyChallenge.Plan(Season.NumberAt(call.Now));
        foreach (var row in All)
        {
            var who = row.Who;
            // with their upgrades, of which these have none, guilds can show what they wear
            await who.MoveIn(call, string.Join(',', row.ItemCode.Split(',').Select(item => $"{item}-0")));
            var points = 0L;
            var last = 0L;
            foreach (var day in who.Played(season.StartTime, Math.Min(call.Now, season.EndTime)))
                for (var attempt = 0; attempt < triesADay; attempt++) (points, last) = (points + (long)(row.Point * (.85 + .3 * who.Chance("wins", day * triesADay + attempt))), day * Call.Day);
            if (points > 0) await Ranking.Set(call, season.Board(row.Rank), points, row.Uid, last + (long)(who.Chance("last") * Call.Day));
        }
    }
}
