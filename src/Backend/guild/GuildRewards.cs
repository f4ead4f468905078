namespace Lanternhold.Online;

/// <summary>What members get for the places of their guild. Whoever came after a season's end gets nothing for it, or all would move to the winner on Monday.</summary>
static class GuildRewards
{
    const int remembered = 4;

    sealed record ActivityBand(int From, int To, string RewardCodeLeader, string RewardCodeSubLeader, string RewardCodeMember);
    sealed record DamageBand(int From, int To, string RewardCodeTopDamage, string RewardCodeLeader, string RewardCodeMember);

    [Settles]
    static async Task Settle(Call call)
    {
        var me = await Guild.Member(call, call.Player);
        if (me.GuildId == Guild.None) return;
        for (var number = Math.Max(1, GuildScores.SeasonOf(call) - remembered); number < GuildScores.SeasonOf(call); number++)
        {
            var season = GuildBoss.Plan(number);
            if (me.TimeEnterGuild > season.CloseTime || !await Mail.IsFirst(call, season.Board())) continue;
            if (await Ranking.Find(call, season.Board(GuildScores.Activity), $"{me.GuildId}") is { } busy
                && Content.Rows<ActivityBand>("guild_activity_ranking_reward").FirstOrDefault(row => row.From <= busy.Place && busy.Place <= row.To) is { } activity)
                await Mail.Send(call, season.Board(GuildScores.Activity), "guild",
                    me.Role switch { GuildRole.Lead => activity.RewardCodeLeader, GuildRole.SubLead => activity.RewardCodeSubLeader, _ => activity.RewardCodeMember });
            if (await Ranking.Find(call, season.Board(GuildScores.Damage), $"{me.GuildId}") is { } strong
                && Content.Rows<DamageBand>("guild_boss_ranking_reward").FirstOrDefault(row => row.From <= strong.Place && strong.Place <= row.To) is { } damage)
                await Mail.Send(call, season.Board(GuildScores.Damage), "guild",
                    await IsBest(call, me, number) ? damage.RewardCodeTopDamage : me.Role == GuildRole.Lead ? damage.RewardCodeLeader : damage.RewardCodeMember);
        }
    }

    /// <summary>Nobody of his guild has done more to the boss.</summary>
    static async Task<bool> IsBest(Call call, GuildMember me, long season)
    {
        const string of = "CASE WHEN season = @season THEN guild_boss_damage WHEN last_damage_season = @season THEN last_damage ELSE 0 END";
        var own = await call.One<long>($"SELECT {of} FROM guild_member WHERE member_id = @MemberId", new { season, me.MemberId });
        return own > 0 && await call.One<long>($"SELECT count(*) FROM guild_member WHERE guild_id = @GuildId AND {of} > @own", new { season, me.GuildId, own }) == 0;
    }
}
