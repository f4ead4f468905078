using Lanternhold.Online;
using static Lanternhold.Online.ErrorCode;

namespace Lanternhold.Tests;

/// <summary>What a guild brings to its members, and they to it.</summary>
public class GuildSeasonTests
{
    static object Plan() => new { p_guild_name = $"{Guid.NewGuid():N}"[..12], p_guild_des = "", p_avatar_id = 1, p_power_require = 0 };

    static async Task<GuildMemberData> Member(Players players, string who) => (await players.Rows<GuildMemberData>(who, "guild_member", "member_id", players[who].PlayerId))[0];

    static object Fight(long damage, long power = 1000) => new { input_damage = damage, input_power = power, input_item_code = "1-1001-1-0-1-0", input_card_code = "", input_pet_code = "" };

    /// <summary>A guild of Ada, and two who joined it.</summary>
    static async Task<(Players Players, int Guild)> Meet(string address)
    {
        var players = await Players.Meet(address, "Ada", "Bo", "Cleo", "Dan");
        await players.Expect("Ada", "create_guild", Plan(), create_guild_success);
        var guild = (await Member(players, "Ada")).GuildId;
        foreach (var who in new[] { "Bo", "Cleo" }) await players.Expect(who, "request_join_guild", new { p_guild_id = guild }, member_added_to_guild);
        return (players, guild);
    }

    [Theory, Databases]
    public async Task Only_its_lead_changes_a_guild_and_gives_roles(string address)
    {
        var (players, guild) = await Meet(address);
        var name = $"{Guid.NewGuid():N}"[..12];
        foreach (var (what, with, done) in new (string, object, ErrorCode)[]
        {
            ("rename_guild", new { p_new_name = name }, rename_success),
            ("change_guild_des", new { p_new_des = "Tea <b>at</b> ten" }, change_des_success),
            ("set_is_need_request", new { p_is_need_request_value = true }, set_is_need_request_success),
            ("update_guild_power_require", new { input_power_require = 500 }, Success),
            ("set_guild_avatar_id", new { value = 7 }, Success),
            ("set_role", new { p_member_be_set_role = players["Cleo"].PlayerId, p_role = 1 }, role_set_successfully),
        })
        {
            await players.Expect("Bo", what, with, not_authorized);
            await players.Expect("Dan", what, with, not_in_a_guild);
            await players.Expect("Ada", what, with, done);
        }
        await players.Expect("Ada", "rename_guild", new { p_new_name = "Another" }, cannot_create_yet);
        var now = await players.Ask<GuildQueryData>("Dan", "get_guild_data", new { input_guild_id = guild });
        Assert.Equal((name, "Tea b>at/b> ten", true, 500, 7, 1, "Ada", 3), (now.GuildName, now.GuildDes, now.IsNeedRequest, now.PowerRequire, now.GuildAvatarId, now.NameChangeTime, now.GuildLeaderName, now.TotalMember));

        // who asks needs the power, and those at the door are answered by who may
        await players.Expect("Dan", "request_join_guild", new { p_guild_id = guild }, not_authorized);
        await players.Expect("Dan", "update_member_info_with_pet", Fight(0, power: 500), Success);
        await players.Expect("Dan", "request_join_guild", new { p_guild_id = guild }, request_sent_for_guild);
        await players.Expect("Bo", "deny_request_join_guild", new { p_member_deny_id = players["Dan"].PlayerId }, not_authorized);
        await players.Expect("Cleo", "deny_request_join_guild", new { p_member_deny_id = players["Dan"].PlayerId }, deny_success);
        await players.Expect("Cleo", "approve_member", new { p_member_id_request = players["Dan"].PlayerId }, request_not_found);

        await players.Expect("Ada", "set_role", new { p_member_be_set_role = players["Bo"].PlayerId, p_role = 2 }, role_set_successfully);
        Assert.Equal((GuildRole.SubLead, GuildRole.Lead), ((await Member(players, "Ada")).Role, (await Member(players, "Bo")).Role));
        Assert.Equal(["SetRole Ada Bo 2", "SetRole Ada Cleo 1"], (await players.Rows<GuildHistory>("Ada", "guild_history", "guild_id", guild)).Where(entry => entry.Action == ActionCode.SetRole)
            .Select(entry => $"{entry.Action} {entry.MemberName} {entry.MemberName2} {entry.ActionValue}").Order());
    }

    [Theory, Databases]
    public async Task Donations_let_a_guild_grow_some_a_day_for_each(string address)
    {
        var (players, guild) = await Meet(address);
        Task<GuildQueryData> Now() => players.Ask<GuildQueryData>("Dan", "get_guild_data", new { input_guild_id = guild });
        await players.Expect("Dan", "donation", null, not_in_a_guild);
        for (var day = 0; day < 3; day++, players.Clock.Pass(days: 1))
            foreach (var who in new[] { "Ada", "Bo", "Cleo" })
            {
                for (var time = 0; time < 3; time++) await players.Expect(who, "donation", null, donation_success);
                await players.Expect(who, "donation", null, max_donation_time_reached);
            }
        var now = await Now();
        Assert.Equal((2, 70, 400, 24, 270L), (now.GuildLevel, now.Exp, now.NextExpRequire, now.MaxMember, now.ActivityPoint));

        // a pack for a role counts while he has it
        await players.Expect("Bo", "buy_prestige_member_pack", null, Success);
        for (var time = 0; time < 4; time++) await players.Expect("Bo", "donation", null, donation_success);
        await players.Expect("Ada", "set_role", new { p_member_be_set_role = players["Bo"].PlayerId, p_role = 2 }, role_set_successfully);
        await players.Expect("Bo", "donation", null, max_donation_time_reached);
        await players.Expect("Cleo", "buy_guild_extend_pack", null, Success);
        await players.Expect("Bo", "donation", null, max_donation_time_reached);
        Assert.Equal((true, 29), ((now = await Now()).IsPremium, now.MaxMember));
        Assert.Equal(guild, Assert.Single((await players.Ask<ListMembersInGuild>("Dan", "get_top_100_guild_activity_ranking_in_guild", new { input_guild_id = guild })).Members, member => member.DonationTime == 4).GuildId);
    }

    [Theory, Databases]
    public async Task A_fight_costs_a_ticket_and_counts_once(string address)
    {
        var (players, guild) = await Meet(address);
        async Task<int> Tickets() => (await players.Ask<GuildBossTicketInfoQuery>("Bo", "get_guild_boss_ticket_info")).TicketNumber;
        await players.Expect("Bo", "sub_ticket", null, not_enough_time_to_play_boss);
        players.Clock.Pass(days: 1);
        await players.Expect("Bo", "update_guild_boss_damage_with_pet", Fight(10), max_boss_damage_time_reached);
        await players.Expect("Bo", "sub_ticket", null, Success);
        foreach (var (damage, power) in new[] { (400_001, 1000), (5_000_000, 50_000) })
            Assert.Equal(400, (await players.Ask("Bo", "update_guild_boss_damage_with_pet", Fight(damage, power))).Status);
        await players.Expect("Bo", "update_guild_boss_damage_with_pet", Fight(50_000), Success);
        await players.Expect("Bo", "update_guild_boss_damage_with_pet", Fight(50_000), max_boss_damage_time_reached);
        await players.Expect("Bo", "skip_update_guild_boss_damage", null, win_one_battle_to_unlock_skip);
        await players.Expect("Bo", "buy_guild_boss_pack", null, Success);
        await players.Expect("Bo", "skip_update_guild_boss_damage", null, Success);
        // one was in the pack
        Assert.Equal(1, await Tickets());
        await players.Expect("Bo", "sub_ticket", null, Success);
        await players.Expect("Bo", "sub_ticket", null, max_play_time_a_day);
        foreach (var type in new[] { 0, 1, 1, 1 }) await players.Expect("Bo", "buy_boss_ticket", new { ticket_type = type }, Success);
        await players.Expect("Bo", "buy_boss_ticket", new { ticket_type = 1 }, max_play_time_a_day);
        // what was paid for stays, but five fights are enough for a day
        for (var fight = 0; fight < 2; fight++) await players.Expect("Bo", "sub_ticket", null, Success);
        await players.Expect("Bo", "sub_ticket", null, max_play_time_a_day);
        var me = await Member(players, "Bo");
        Assert.Equal((2, 100_000L, 100_000L, 50_000f, 200f), (await Tickets(), me.GuildBossDamage, me.DailyBossDamage, me.BiggestDailyBossDamage, me.ActivityPoint));
        Assert.Equal(100_000, (await players.Ask<AllGuildData>("Dan", "get_top_100_guild_boss_ranking")).Guilds.Find(other => other.GuildId == guild)?.TotalBossDamage);

        // on Sunday evening it is over
        players.Clock.Pass(days: 5, hours: 11);
        await players.Expect("Bo", "sub_ticket", null, season_ended);
        Assert.Equal((0, 0L, 100_000L), ((int)(me = await Member(players, "Bo")).BiggestDailyBossDamage, me.DailyBossDamage, me.GuildBossDamage));
    }

    [Theory, Databases]
    public async Task Whoever_joined_while_the_clock_was_wrong_waits_no_longer_than_others(string address)
    {
        var players = await Players.Meet(address, "Ada");
        players.Clock.Pass(days: 7000);
        await players.Expect("Ada", "create_guild", Plan(), create_guild_success);
        players.Clock.Pass(days: -7000);
        await players.Expect("Ada", "sub_ticket", null, Success);
        Assert.True((await Member(players, "Ada")).TimeEnterGuild < players.Clock.Now.UtcDateTime);
        await players.Expect("Ada", "leave_guild", null, member_left_guild);
    }

    [Theory, Databases]
    public async Task One_fight_whose_report_was_held_up_counts_in_the_season_in_which_it_arrives(string address)
    {
        var (players, _) = await Meet(address);
        players.Clock.Pass(days: 6);
        for (var fight = 0; fight < 2; fight++) await players.Expect("Bo", "sub_ticket", null, Success);
        players.Clock.Pass(days: 1);
        await players.Expect("Bo", "update_guild_boss_damage_with_pet", Fight(40_000), Success);
        await players.Expect("Bo", "update_guild_boss_damage_with_pet", Fight(40_000), max_boss_damage_time_reached);
        var me = await Member(players, "Bo");
        Assert.Equal((40_000L, 40_000L), (me.GuildBossDamage, me.DailyBossDamage));
    }

    [Theory, Databases]
    public async Task Places_are_paid_to_who_was_there_at_the_end(string address)
    {
        var (players, guild) = await Meet(address);
        players.Clock.Pass(days: 1);
        foreach (var (who, damage) in new[] { ("Ada", 1000), ("Bo", 3000) })
        {
            await players.Expect(who, "sub_ticket", null, Success);
            await players.Expect(who, "update_guild_boss_damage_with_pet", Fight(damage), Success);
        }
        players.Clock.Pass(days: 7);
        await players.Expect("Dan", "request_join_guild", new { p_guild_id = guild }, member_added_to_guild);
        // a new season has begun for him before he looks at his mail
        await players.Expect("Bo", "donation", null, donation_success);
        string[] paid = ["Lead 120 136", "top 84 160", "member 84 112", ""];
        foreach (var (who, expected) in new[] { "Ada", "Bo", "Cleo", "Dan" }.Zip(paid))
            Assert.Equal(expected.Split(' ')[1..], (await players.Ask<List<MailData>>(who, "get_user_mail")).OrderBy(mail => mail.Id).Select(mail => mail.RewardCode.Split('-')[2]));
    }

    [Theory, Databases]
    public async Task Whoever_goes_is_paid_for_what_he_was_and_takes_no_points_along(string address)
    {
        var (players, guild) = await Meet(address);
        await players.Expect("Dan", "create_guild", Plan(), create_guild_success);
        players.Clock.Pass(days: 1);
        foreach (var (who, damage) in new[] { ("Bo", 3000), ("Cleo", 1000), ("Dan", 50_000) })
        {
            for (var fight = 0; fight < 2; fight++) await players.Expect(who, "sub_ticket", null, Success);
            await players.Expect(who, "update_guild_boss_damage_with_pet", Fight(damage), Success);
        }
        // what he did for another guild, or has not told yet, makes him no better here
        await players.Expect("Dan", "leave_guild", null, member_left_guild);
        players.Clock.Pass(hours: 2);
        await players.Expect("Dan", "request_join_guild", new { p_guild_id = guild }, member_added_to_guild);
        await players.Expect("Dan", "update_guild_boss_damage_with_pet", Fight(50_000), max_boss_damage_time_reached);

        // on Monday morning, before anybody has looked at his mail
        players.Clock.Pass(days: 6);
        await players.Expect("Ada", "kick_member", new { p_member_id_be_kick = players["Bo"].PlayerId }, member_kicked);
        await players.Expect("Ada", "set_role", new { p_member_be_set_role = players["Cleo"].PlayerId, p_role = 2 }, role_set_successfully);
        string[] paid = ["Lead 120 136", "top 84 160", "member 84 112", "member 84 112"];
        foreach (var (who, expected) in new[] { "Ada", "Bo", "Cleo", "Dan" }.Zip(paid))
            Assert.Equal(expected.Split(' ')[1..], (await players.Ask<List<MailData>>(who, "get_user_mail")).OrderBy(mail => mail.Id).Select(mail => mail.RewardCode.Split('-')[2]));
    }

    [Theory, Databases]
    public async Task Packs_pay_each_day_and_that_of_the_lead_pays_everybody(string address)
    {
        var (players, _) = await Meet(address);
        await players.Expect("Ada", "buy_trustful_leader_pack", null, Success);
        await players.Expect("Bo", "buy_prestige_member_pack", null, Success);
        for (var day = 0; day < 2; day++, players.Clock.Pass(days: 1))
            foreach (var (who, gifts) in new[] { ("Ada", 1), ("Bo", 2), ("Cleo", 1), ("Dan", 0), ("Bo", 0) })
            {
                var mail = await players.Ask<List<MailData>>(who, "get_user_mail");
                Assert.Equal(gifts, mail.Count);
                foreach (var letter in mail) await players.Expect(who, "claim_mail", new { input_mail = letter.Id }, Success);
            }
        await players.Expect("Bo", "donation", null, donation_success);
        Assert.Equal(11, (await Member(players, "Bo")).ActivityPoint);
    }

    [Fact]
    public async Task Guilds_with_room_are_found_premium_ones_apart()
    {
        var players = await Players.Meet("", "Ada");
        await players.DoChores(hasNeighbours: true);
        var (open, premium) = ((await players.Ask<AllGuildData>("Ada", "get_available_guilds")).Guilds, (await players.Ask<AllGuildData>("Ada", "get_available_premium_guilds")).Guilds);
        Assert.True(open.Count > 20 && premium.Count > 2, $"{open.Count}, {premium.Count}");
        Assert.All(open.Concat(premium), guild => Assert.True(guild.TotalMember < guild.MaxMember && guild.GuildLeaderName != "" && guild.TotalPower > 0));
        Assert.False(open.Exists(guild => guild.IsPremium) || premium.Exists(guild => !guild.IsPremium));
    }
}
