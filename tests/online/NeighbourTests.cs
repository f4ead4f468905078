using Dapper;
using Lanternhold.Online;

namespace Lanternhold.Tests;

public class NeighbourTests
{
    /// <summary>Whoever was away for days finds what he would have found had he looked each hour.</summary>
    [Fact]
    public async Task Neighbours_have_also_played_while_nobody_was_there()
    {
        async Task<(string, string, string, string)> BoardsAfter(double days, double step)
        {
            var players = await Players.Meet("", "Ada");
            players.Clock.Now = new(2026, 3, 5, 9, 0, 0, TimeSpan.Zero);
            await players.SignUp("Ada");
            for (var left = days; left > 0; left -= step)
            {
                await players.DoChores(hasNeighbours: true);
                players.Clock.Pass(days: step);
            }
            await players.DoChores(hasNeighbours: true);
            return await players.Database.Read(async connection =>
            {
                var call = new Call(connection, players.Database, players.Clock, default);
                async Task<string> Board(string board) => string.Join('\n', await Ranking.First(call, board));
                var number = Season.NumberAt(call.Now);
                var days = (await connection.QueryAsync<(long Time, string Who, long Action, long Value)>("SELECT created_time, member_name, action, action_value FROM guild_history WHERE guild_id = 105 AND created_time > @from ORDER BY 1, 2",
                    new { from = call.Now - 3 * Call.Day })).ToList();
                // a line here and there from several, about both
                Assert.InRange(days.Count, 8, 60);
                Assert.Equal(2, days.Select(static entry => entry.Action).Distinct().Count());
                return (string.Join('\n', days), await Board(DailyChallenge.Plan(number).Board(3)), await Board(GuildBoss.Plan(number).Board(GuildScores.Damage)), await Board(GuildBoss.Plan(number).Board(GuildScores.Activity)));
            });
        }
        var lonely = await BoardsAfter(days: 10, step: 10);
        Assert.Equal(lonely, await BoardsAfter(days: 10, step: .5));
        Assert.NotEqual(lonely, await BoardsAfter(days: 11, step: 11));
    }

    [Fact]
    public async Task They_grow_with_whoever_plays_and_never_outplay_him()
    {
        var players = await Players.Meet("");
        foreach (var (day, power) in new[] { (1, 900), (7, 3050), (60, 10100) })
        {
            players.Clock.Now = new DateTimeOffset(2026, 3, 2, 12, 0, 0, TimeSpan.Zero).AddDays(day - 1);
            if (day == 1) await players.SignUp("Ada");
            await players.DoChores(hasNeighbours: true);
            var members = await players.Rows<GuildMemberData>("Ada", "guild_member", "guild_id", 101);
            Assert.InRange(members.Max(member => member.MemberPower), power * .98, power * 1.02);
            Assert.InRange(members.Count, 15, 24);
        }
    }

    [Theory, Databases]
    public async Task They_answer_whoever_knocks_and_knock_themselves(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo");
        await players.DoChores(hasNeighbours: true);
        // one that asks who comes, and has room
        await players.Expect("Ada", "request_join_guild", new { p_guild_id = 101 }, ErrorCode.not_authorized);
        await players.Expect("Ada", "update_member_info_with_pet", new { input_power = 20_000, input_item_code = "", input_card_code = "", input_pet_code = "" }, ErrorCode.Success);
        await players.Expect("Ada", "request_join_guild", new { p_guild_id = 101 }, ErrorCode.request_sent_for_guild);
        async Task<int> GuildOf(string who) => (await players.Rows<GuildMemberData>("Bo", "guild_member", "member_id", players[who].PlayerId)).FirstOrDefault()?.GuildId ?? -1;
        players.Clock.Pass(hours: .02);
        await players.DoChores(hasNeighbours: true);
        Assert.Equal(-1, await GuildOf("Ada"));
        players.Clock.Pass(hours: .4);
        await players.DoChores(hasNeighbours: true);
        Assert.Equal(101, await GuildOf("Ada"));
        players.Clock.Pass(hours: .1);
        await players.DoChores(hasNeighbours: true);
        await players.DoChores(hasNeighbours: true);
        // one of them greets her, once
        var answer = Assert.Single(await players.Rows<GuildHistory>("Ada", "guild_history", "guild_id", 101), static entry => entry.Action == ActionCode.Answer);
        Assert.Equal(players["Ada"].Name, answer.MemberName2);
        var exp = (await players.Ask<GuildQueryData>("Ada", "get_guild_data", new { input_guild_id = 101 })).Exp;
        players.Clock.Pass(days: 1);
        await players.DoChores(hasNeighbours: true);
        Assert.True((await players.Ask<GuildQueryData>("Ada", "get_guild_data", new { input_guild_id = 101 })).Exp > exp, "A guild that somebody joined stands still");
        // also beside those who have done something this week
        Assert.Contains(await players.Rows<GuildMemberData>("Bo", "guild_member", "guild_id", 101), member => member.ActivityPoint == 0);

        await players.Expect("Bo", "create_guild", new { p_guild_name = $"{Guid.NewGuid():N}"[..12], p_guild_des = "", p_avatar_id = 1, p_power_require = 0 }, ErrorCode.create_guild_success);
        await players.Ask("Bo", "set_is_need_request", new { p_is_need_request_value = true });
        var home = await GuildOf("Bo");
        for (var day = 0; day < 4; day++)
        {
            players.Clock.Pass(days: 1);
            await players.DoChores(hasNeighbours: true);
        }
        var guests = await players.Rows<GuildApply>("Bo", "guild_apply", "guild_id", home);
        // every other day one; on a server that others share, somebody may have let him in first
        Assert.InRange(guests.Count, address == "" ? 2 : 1, 2);
        await players.Expect("Bo", "approve_member", new { p_member_id_request = guests[0].MemberId }, ErrorCode.member_approved);
        players.Clock.Pass(days: 3);
        await players.DoChores(hasNeighbours: true);
        Assert.NotEqual(0, (await players.Rows<GuildMemberData>("Bo", "guild_member", "member_id", guests[0].MemberId))[0].MemberPower);
    }
}
