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
    public async Task Whoever_leads_decides_and_hands_over(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo", "Cleo");
        await players.Ask("Ada", "create_guild", Plan());
        var guild = (await Member(players, "Ada")).GuildId;
        foreach (var who in new[] { "Bo", "Cleo" }) await players.Ask(who, "request_join_guild", new { p_guild_id = guild });
        object To(string who, GuildRole role) => new { p_member_be_set_role = players[who].PlayerId, p_role = (int)role };
        var name = $"{Guid.NewGuid():N}"[..16];
        foreach (var (who, what, with, answer) in new (string, string, object, ErrorCode)[]
        {
            ("Bo", "change_guild_des", new { p_new_des = "Mine" }, not_authorized), ("Ada", "change_guild_des", new { p_new_des = "Bread" }, change_des_success),
            ("Ada", "rename_guild", new { p_new_name = name }, rename_success), ("Ada", "rename_guild", new { p_new_name = "Another" }, cannot_create_yet),
            ("Ada", "update_guild_power_require", new { input_power_require = 500 }, Success),
            ("Bo", "set_role", To("Cleo", GuildRole.SubLead), not_authorized), ("Ada", "set_role", To("Ada", GuildRole.Member), different_guilds),
            ("Ada", "set_role", To("Bo", GuildRole.SubLead), role_set_successfully), ("Bo", "kick_member", new { p_member_id_be_kick = players["Cleo"].PlayerId }, member_kicked),
            ("Ada", "set_role", To("Bo", GuildRole.Lead), role_set_successfully), ("Ada", "set_role", To("Bo", GuildRole.Member), not_authorized), ("Ada", "leave_guild", new { }, member_left_guild),
            ("Cleo", "request_join_guild", new { p_guild_id = guild }, not_authorized),
        }) await players.Expect(who, what, with, answer);
        var data = await players.Ask<GuildQueryData>("Cleo", "get_guild_data", new { input_guild_id = guild });
        Assert.Equal((name, "Bread", 1, players["Bo"].PlayerId, 0, 500), (data.GuildName, data.GuildDes, data.TotalMember, data.LeaderId, data.SubleadNumber, data.PowerRequire));
        Assert.Contains((await players.Ask<AllGuildData>("Cleo", "get_available_guilds")).Guilds, open => open.GuildId == guild);
    }

    [Theory, Databases]
    public async Task Donations_and_fights_count_for_the_guild_and_are_paid_after_the_season(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo");
        await players.Ask("Ada", "create_guild", Plan());
        var guild = (await Member(players, "Ada")).GuildId;
        await players.Ask("Bo", "request_join_guild", new { p_guild_id = guild });
        object Damage(int damage) => new { input_damage = damage, input_power = 1000, input_item_code = "", input_card_code = "", input_pet_code = "" };
        await players.Expect("Ada", "sub_ticket", null, not_enough_time_to_play_boss);
        players.Clock.Pass(days: 1);
        foreach (var (who, what, with, answer) in new (string, string, object?, ErrorCode)[]
        {
            ("Ada", "donation", null, donation_success), ("Ada", "donation", null, donation_success), ("Ada", "donation", null, donation_success), ("Ada", "donation", null, max_donation_time_reached),
            ("Ada", "update_guild_boss_damage_with_pet", Damage(1), max_boss_damage_time_reached), ("Ada", "skip_update_guild_boss_damage", null, win_one_battle_to_unlock_skip),
            ("Ada", "sub_ticket", null, Success), ("Ada", "update_guild_boss_damage_with_pet", Damage(30000), Success), ("Ada", "update_guild_boss_damage_with_pet", Damage(30000), max_boss_damage_time_reached),
            ("Ada", "buy_guild_boss_pack", null, Success), ("Ada", "skip_update_guild_boss_damage", null, Success), ("Ada", "sub_ticket", null, max_play_time_a_day),
            ("Ada", "buy_boss_ticket", new { ticket_type = 0 }, Success), ("Ada", "sub_ticket", null, Success), ("Ada", "update_guild_boss_damage_with_pet", Damage(7), Success),
            ("Bo", "sub_ticket", null, Success), ("Bo", "update_guild_boss_damage_with_pet", Damage(100), Success),
        }) await players.Expect(who, what, with, answer);
        Assert.Equal(400, (await players.Ask("Ada", "update_guild_boss_damage_with_pet", Damage(60_001))).Status);
        var data = await players.Ask<GuildQueryData>("Ada", "get_guild_data", new { input_guild_id = guild });
        Assert.Equal((60107, 430, 30), (data.TotalBossDamage, data.ActivityPoint, data.Exp));
        var me = await Member(players, "Ada");
        Assert.Equal((60007, 60007, 330f, 3), (me.GuildBossDamage, me.DailyBossDamage, me.ActivityPoint, me.DonationTime));
        Assert.Contains((await players.Ask<AllGuildData>("Bo", "get_top_100_guild_boss_ranking")).Guilds, other => other.GuildId == guild);
        Assert.Equal(["Ada", "Bo"], (await players.Ask<ListMembersInGuild>("Bo", "get_top_100_guild_boss_ranking_in_guild", new { input_guild_id = guild })).Members.Select(member => member.MemberName));

        players.Clock.Pass(days: 7);
        Assert.Equal((0, 0), ((int)(await Member(players, "Ada")).GuildBossDamage, (await Member(players, "Ada")).DonationTime));
        // the best fighter gets most, whoever comes first
        async Task<string> Paid(string who) => Assert.Single(await players.Ask<List<MailData>>(who, "get_user_mail"), mail => mail.Id.EndsWith(GuildScores.Damage)).RewardCode;
        var (bo, ada) = (await Paid("Bo"), await Paid("Ada"));
        Assert.NotEqual(ada, bo);
        // nobody is paid for a season before he came
        await players.SignUp("Dan");
        await players.Ask("Dan", "request_join_guild", new { p_guild_id = guild });
        Assert.Empty(await players.Ask<List<MailData>>("Dan", "get_user_mail"));
    }
}
