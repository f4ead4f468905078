using Lanternhold.Online;

namespace Lanternhold.Tests;

public class RankingTests
{
    /// <summary>Of equal points the earlier are ahead; a place beyond the milestones is counted from the nearest.</summary>
    [Theory, Databases]
    public async Task Everybody_finds_his_place_among_many(string address)
    {
        var players = await Players.Meet(address);
        var board = $"test/{Guid.NewGuid():N}";
        async Task<T> Do<T>(Func<Call, Task<T>> work) => await players.Database.Change(connection => work(new(connection, players.Database, players.Clock, default)));
        await Do(async call =>
        {
            await call.Do("""
                WITH RECURSIVE people (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM people WHERE i < 3500)
                INSERT INTO standing SELECT 'p' || i, @board, CAST(i AS bigint) * 1073741824 FROM people
                """, new { board });
            return 0;
        });
        foreach (var (who, points) in new[] { ("Ada", 100), ("Bo", 200), ("Cleo", 200), ("Ada", 100), ("Dan", 4000) })
        {
            players.Clock.Pass(hours: 1);
            await Do(async call => { await Ranking.Add(call, board, points, who); return 0; });
        }
        await Do(async call => { await Ranking.Survey(call, board, before: 0); return 0; });
        foreach (var (who, place, points) in new[] { ("Dan", 1, 4000), ("Bo", 3302, 200), ("Cleo", 3303, 200), ("Ada", 3304, 200) })
            Assert.Equal((who, place, points), (who, (await Do(call => Ranking.Find(call, board, who)))!.Place, (int)(await Do(call => Ranking.Find(call, board, who)))!.Points));
        Assert.Equal((3504, null), await Do(async call => (await Ranking.Count(call, board), await Ranking.Find(call, board, "Eve"))));
        Assert.Equal(["Dan", "p3500"], (await Do(call => Ranking.First(call, board, 2))).Select(line => line.Id));
    }

    [Fact]
    public async Task Seasons_follow_the_calendar_and_whoever_changes_one()
    {
        var players = await Players.Meet("", "Ada");
        players.Clock.Now = new(2027, 1, 6, 12, 0, 0, TimeSpan.Zero);
        var season = await players.Ask<SeasonConfigData>("Ada", "get_current_season");
        // the second year of 52 begins with the first season's map
        Assert.Equal(("53", new DateTime(2027, 1, 4), new DateTime(2027, 1, 10, 20, 0, 0), new DateTime(2027, 1, 11), 1371 + 2, 2001),
            (season.Season, season.StartTime, season.EndTime, season.CloseTime, season.RandomMutatorSeed, season.MapId));
        Assert.Equal("54", (await players.Ask<SeasonConfigData>("Ada", "get_next_season")).Season);
        Assert.Equal(new DateTime(2027, 1, 10, 22, 0, 0), (await players.Ask<SeasonConfigData>("Ada", "get_current_guild_boss_season")).EndTime);
        // a clock that is years behind
        players.Clock.Now = new(1999, 1, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal("1", (await players.Ask<SeasonConfigData>("Ada", "get_current_season")).Season);
        Assert.Empty((await players.Ask<ListPlayerDailyChallengeRankingInfo>("Ada", "get_leader_board_by_ranking_all_time", new { input_rank = 1 })).Allrankingdata);
    }

    [Theory, Databases]
    public async Task What_may_be_done_so_often_a_day_is_filled_up_and_never_cut(string address)
    {
        var players = await Players.Meet(address, "Ada");
        async Task<int> Left(int bought)
        {
            return await players.Database.Change(async connection =>
            {
                var call = new Call(connection, players.Database, players.Clock, default) { Device = new() { PlayerId = players["Ada"].PlayerId } };
                var tickets = await Allowance.Today(call, "test", full: 3);
                tickets.Number += bought;
                await tickets.Keep(call);
                return tickets.Number;
            });
        }
        Assert.Equal((3, 2, 2), (await Left(0), await Left(-1), await Left(0)));
        players.Clock.Pass(days: 1);
        Assert.Equal((3, 5), (await Left(0), await Left(2)));
        players.Clock.Pass(days: 1);
        Assert.Equal(5, await Left(0));
    }
}
