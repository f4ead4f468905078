using Lanternhold.Online;
using static Lanternhold.Online.ErrorCode;

namespace Lanternhold.Tests;

/// <summary>Weeks of some people who join, fight, give, go and are thrown out at any hour, and look at their mail when they please.</summary>
public class GuildWeeksTests
{
    static readonly string[] names = ["Ada", "Bo", "Cleo", "Dan", "Eve", "Finn", "Gus", "Hal"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public async Task Each_season_pays_once_and_only_those_who_belonged_to_a_guild_at_its_end(int seed)
    {
        const int weeks = 9, hours = 24 * 7;
        var players = await Players.Meet("", names);
        var (mood, guildOf, scores, owed, paid) = (new Random(seed), new Dictionary<string, int>(), new HashSet<(int Guild, string Board)>(), new List<string>(), new List<string>());
        // from Monday's first hour on
        players.Clock.Pass(hours: 12 + 24 * 6);
        async Task<int> Code(string who, string what, object? with = null) => int.TryParse((await players.Ask(who, what, with)).Text, out var code) ? code : -1;
        async Task Look(string who)
        {
            foreach (var mail in await players.Ask<List<MailData>>(who, "get_user_mail"))
            {
                await players.Expect(who, "claim_mail", new { input_mail = mail.Id }, Success);
                paid.Add($"{who} {mail.Id}");
            }
        }

        for (var week = 0; week < weeks; week++)
        {
            for (var hour = 0; hour < hours; hour++, players.Clock.Pass(hours: 1))
                for (var deed = 0; deed < 3; deed++)
                {
                    var (who, other) = (names[mood.Next(names.Length)], names[mood.Next(names.Length)]);
                    var guild = guildOf.GetValueOrDefault(who);
                    switch (mood.Next(12))
                    {
                        case 0 when guild == 0 && await Code(who, "create_guild", new { p_guild_name = $"{Guid.NewGuid():N}"[..12], p_guild_des = "", p_avatar_id = 1, p_power_require = 0 }) == (int)create_guild_success:
                        case 1 or 2 when guild == 0 && guildOf.TryGetValue(other, out var there) && await Code(who, "request_join_guild", new { p_guild_id = there }) == (int)member_added_to_guild:
                            guildOf[who] = (await players.Rows<GuildMemberData>(who, "guild_member", "member_id", players[who].PlayerId))[0].GuildId;
                            break;
                        case 3 when mood.Next(8) == 0 && await Code(who, "leave_guild") == (int)member_left_guild: guildOf.Remove(who); break;
                        case 4 when mood.Next(4) == 0 && await Code(who, "kick_member", new { p_member_id_be_kick = players[other].PlayerId }) == (int)member_kicked: guildOf.Remove(other); break;
                        case 5 when mood.Next(4) == 0: await Code(who, "set_role", new { p_member_be_set_role = players[other].PlayerId, p_role = mood.Next(3) }); break;
                        case 6 or 7 when await Code(who, "donation") == (int)donation_success: scores.Add((guild, "activity")); break;
                        case 8 or 9 when await Code(who, "sub_ticket") == (int)Success:
                            // sometimes he is thrown out in the middle of the fight
                            if (mood.Next(6) == 0 && await Code(other, "kick_member", new { p_member_id_be_kick = players[who].PlayerId }) == (int)member_kicked) guildOf.Remove(who);
                            var report = new { input_damage = 1000, input_power = 1000, input_item_code = "1-1001-1-0-1-0", input_card_code = "", input_pet_code = "" };
                            if (await Code(who, "update_guild_boss_damage_with_pet", report) != (int)Success) break;
                            Assert.True(guildOf.ContainsKey(who));
                            scores.Add((guild, "damage"));
                            scores.Add((guild, "activity"));
                            break;
                        case 10 when mood.Next(30) == 0: await Look(who); break;
                    }
                }
            var season = Season.NumberAt(players.Clock.Now.ToUnixTimeSeconds()) - 1;
            foreach (var (who, guild) in guildOf)
                foreach (var board in (string[])["activity", "damage"])
                    if (scores.Contains((guild, board))) owed.Add($"{who} {GuildBoss.Plan(season).Board(board)}");
            scores.Clear();
            await players.DoChores();
            if (week % 3 == 2) foreach (var who in names) await Look(who);
        }
        Assert.True(owed.Count > 40, $"{owed.Count}");
        Assert.Equal(owed.Order(), paid.Order());
    }
}
