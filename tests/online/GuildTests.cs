using Dapper;
using Lanternhold.Online;
using static Lanternhold.Online.ErrorCode;

namespace Lanternhold.Tests;

public class GuildTests
{
    static object Plan(string? name = null) => new { p_guild_name = name ?? $"{Guid.NewGuid():N}"[..12], p_guild_des = "", p_avatar_id = 1, p_power_require = 0 };

    static async Task<GuildMemberData> Member(Players players, string who) => (await players.Rows<GuildMemberData>("Ada", "guild_member", "member_id", players[who].PlayerId))[0];

    [Theory, Databases]
    public async Task A_guild_keeps_its_rules(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo", "Cleo", "Dan");
        var guild = 0;
        // a server that others used before has guilds of these names
        var mark = Guid.NewGuid().ToString("N")[..3];
        foreach (var (who, what, whom, answer) in new (string Who, string What, string Whom, ErrorCode Answer)[]
        {
            ("Ada", "create_guild", "Night Bakers", create_guild_success),
            ("Bo", "create_guild", "night bakers", exist_guild_name),
            ("Ada", "create_guild", "Another", user_already_in_guild),
            ("Bo", "request_join_guild", "", member_added_to_guild),
            ("Bo", "request_join_guild", "", user_already_in_guild),
            ("Cleo", "request_join_guild", "", member_added_to_guild),
            ("Bo", "kick_member", "Cleo", not_authorized),
            ("Bo", "kick_member", "Ada", not_authorized),
            ("Dan", "kick_member", "Bo", not_in_a_guild),
            ("Ada", "kick_member", "Dan", different_guilds),
            ("Ada", "kick_member", "Cleo", member_kicked),
            ("Cleo", "leave_guild", "", not_in_a_guild),
            ("Ada", "leave_guild", "", please_give_up_the_guild_master_rights),
            ("Bo", "leave_guild", "", member_left_guild),
            ("Bo", "request_join_guild", "", cannot_apply_yet),
            ("Ada", "leave_guild", "", member_left_guild),
            ("Dan", "request_join_guild", "", guild_not_found),
        })
        {
            await players.Expect(who, what, new
            {
                p_guild_name = whom + mark, p_guild_des = "", p_avatar_id = 1, p_power_require = 0, p_guild_id = guild,
                p_member_id_be_kick = whom is "Bo" or "Cleo" or "Dan" or "Ada" ? players[whom].PlayerId : "",
                // naming somebody else as the one who asks changes nothing
                p_member_id_kick = players["Ada"].PlayerId, p_member_id = players["Ada"].PlayerId,
            }, answer);
            if (guild == 0) guild = (await Member(players, "Ada")).GuildId;
        }
    }

    [Theory, Databases]
    public async Task A_guild_has_one_lead_and_no_more_than_fit_whatever_all_do_at_once(string address)
    {
        string[] guests = [.. Enumerable.Range(0, 30).Select(index => $"Guest {index}")];
        var players = await Players.Meet(address, ["Ada", .. guests]);
        await players.Ask("Ada", "create_guild", Plan());
        var guild = (await Member(players, "Ada")).GuildId;

        var answers = await Task.WhenAll(guests.Select(async guest => (await players.Ask(guest, "request_join_guild", new { p_guild_id = guild })).Text));
        Assert.Equal((21, 9), (answers.Count(answer => answer == "3001"), answers.Count(answer => answer == "5001")));

        // only members read what happened in it
        var stranger = guests[Array.IndexOf(answers, "5001")];
        foreach (var (who, entries) in new[] { ("Ada", 21), (stranger, 0) })
            Assert.Equal(entries, (await players.Rows<GuildHistory>(who, "guild_history", "guild_id", guild)).Count);

        for (var round = 0; round < 10; round++)
        {
            // nobody has to wait any more before he joins again
            players.Clock.Pass(hours: 2);
            await Task.WhenAll(guests.Select((guest, index) => (index + round) % 3 == 0 ? players.Ask(guest, "leave_guild") : players.Ask(guest, "request_join_guild", new { p_guild_id = guild }))
                .Concat(guests.Where((_, index) => (index + round) % 4 == 0).Select(guest => players.Ask("Ada", "kick_member", new { p_member_id_be_kick = players[guest].PlayerId }))));
            var members = await players.Rows<GuildMemberData>("Ada", "guild_member", "guild_id", guild);
            Assert.InRange(members.Count, 2, 22);
            Assert.Equal(players["Ada"].PlayerId, Assert.Single(members, member => member.Role == GuildRole.Lead).MemberId);
        }
    }

    [Theory, Databases]
    public async Task Nobody_belongs_to_two_guilds_and_no_guild_is_left_without_anybody(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo", "Cleo");
        await players.Ask("Ada", "create_guild", Plan());
        await players.Ask("Ada", "set_is_need_request", new { p_is_need_request_value = true });
        var guild = (await Member(players, "Ada")).GuildId;
        for (var round = 0; round < 20; round++)
        {
            players.Clock.Pass(hours: 2);
            await players.Expect("Bo", "request_join_guild", new { p_guild_id = guild }, request_sent_for_guild);
            var plan = Plan();
            var answers = await Task.WhenAll(players.Ask("Ada", "approve_member", new { p_member_id_request = players["Bo"].PlayerId }), players.Ask("Bo", "create_guild", plan));
            var letIn = (await Member(players, "Bo")).GuildId == guild;
            Assert.Equal((letIn, !letIn), (answers[0].Text == $"{(int)member_approved}", answers[1].Text == $"{(int)create_guild_success}"));
            // the name is free again when nothing came of it
            if (letIn) await players.Expect("Cleo", "create_guild", plan, create_guild_success);
            await players.Ask("Cleo", "leave_guild");
            await players.Ask("Bo", "leave_guild");
        }
    }

    [Theory, Databases]
    public async Task A_guild_remembers_the_newest_of_what_happened_and_no_more(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo");
        await players.Ask("Ada", "create_guild", Plan());
        var guild = (await Member(players, "Ada")).GuildId;
        for (var round = 0; round < 110; round++, players.Clock.Pass(hours: .01))
        {
            await players.Expect("Bo", "request_join_guild", new { p_guild_id = guild }, member_added_to_guild);
            players.Clock.Pass(hours: .01);
            await players.Expect("Ada", "kick_member", new { p_member_id_be_kick = players["Bo"].PlayerId }, member_kicked);
        }
        Task<long> Entries() => players.Database.Read(connection => connection.QueryFirstAsync<long>("SELECT count(*) FROM guild_history WHERE guild_id = @guild", new { guild }));
        Assert.Equal(200, await Entries());
        Assert.Equal(ActionCode.Kick, (await players.Rows<GuildHistory>("Ada", "guild_history", "guild_id", guild))[0].Action);
        await players.Expect("Ada", "leave_guild", null, member_left_guild);
        Assert.Equal(0, await Entries());
    }
}
