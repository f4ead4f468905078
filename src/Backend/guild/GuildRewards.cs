namespace Lanternhold.Online;

/// <summary>What a season has brought to those who belonged to a guild at its end: by its place on both boards, and by what they are in it.</summary>
static class GuildRewards
{
    /// <summary>Seasons for which somebody is still paid who was away.</summary>
    const int remembered = 4;

    [Settles]
    public static async Task Settle(Call call)
    {
        var me = await Guild.Member(call, call.Player);
        if (me.GuildId == Guild.None) return;
        var now = GuildScores.SeasonOf(call);
        for (var number = Math.Max(1, now - remembered); number < now; number++)
        {
            var season = GuildBoss.Plan(number);
            // else everybody would move to the winner on Monday
            if (me.TimeEnterGuild >= season.CloseTime || !await Mail.IsFirst(call, season.Board())) continue;
            await Pay(call, me, season.Board(GuildScores.Activity), isBoss: false, band => me.Role switch
            {
                GuildRole.Lead => band.RewardCodeLeader, GuildRole.SubLead => band.RewardCodeSubLeader, _ => band.RewardCodeMember,
            });
            // when he has gone since, nobody takes his place
            var isBest = number == now - 1 && await IsBest(call, me, number) && await Mail.IsFirst(call.As($"{me.GuildId}"), season.Board("best"));
            await Pay(call, me, season.Board(GuildScores.Damage), isBoss: true, band =>
                isBest ? band.RewardCodeTopDamage : me.Role == GuildRole.Lead ? band.RewardCodeLeader : band.RewardCodeMember);
        }
    }

    static async Task Pay(Call call, GuildMember me, string board, bool isBoss, Func<GuildRankingReward, string> reward)
    {
        if (await Ranking.Find(call, board, $"{me.GuildId}") is not { Points: > 0 } guild) return;
        await Mail.Send(call, board, "guild", reward(GuildRankingReward.At(GuildRankingReward.All(isBoss), guild.Place)));
    }

    /// <summary>Nobody of his guild did more to the boss.</summary>
    static async Task<bool> IsBest(Call call, GuildMember me, long number)
    {
        const string damage = "CASE WHEN season = @number THEN guild_boss_damage WHEN season = @number + 1 THEN last_boss_damage ELSE 0 END";
        return await call.One<string>($"SELECT member_id FROM guild_member WHERE guild_id = @GuildId AND {damage} > 0 ORDER BY {damage} DESC, member_id LIMIT 1", new { me.GuildId, number }) == me.MemberId;
    }
}
