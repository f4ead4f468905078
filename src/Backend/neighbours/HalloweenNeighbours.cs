namespace Lanternhold.Online;

/// <summary>Villagers who dig along. Each has his points at the end of the run, and a share of them on the days before.</summary>
static class HalloweenNeighbours
{
    sealed record Row(int Id, string Name, int Points, string? Gear)
    {
        public Neighbour Who => new($"neighbour-h{Id}", Name, .5, .9);
    }

    [Chore(1800, IsForNeighbours = true)]
    static async Task Live(Call call)
    {
        var run = await HalloweenRun.Last(call);
        // once more when it has ended, for whoever was away
        if (call.Now > run.EndTime && await call.One<long>("SELECT count(*) FROM settled WHERE board = @Board AND player_id = 'neighbour'", new { run.Board }) > 0) return;
        var until = Math.Min(call.Now, run.EndTime);
        foreach (var row in Content.Rows<Row>("halloween_rival_config"))
        {
            var played = row.Who.Played(run.StartTime, until).ToList();
            if (played.Count == 0) continue;
            await row.Who.MoveIn(call, row.Gear ?? "");
            var days = row.Who.Played(run.StartTime, run.EndTime).Count();
            await Ranking.Set(call, run.Board, row.Points * played.Count / days, row.Who.Id, played[^1] * Call.Day);
        }
        if (call.Now > run.EndTime) await call.Do("INSERT INTO settled VALUES ('neighbour', @Board, @Now) ON CONFLICT DO NOTHING", new { run.Board, call.Now });
    }
}
