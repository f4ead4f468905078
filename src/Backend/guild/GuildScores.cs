namespace Lanternhold.Online;

/// <summary>What members do for their guild in a season. It counts for them, for the guild, and on its boards; those are the boss's seasons.</summary>
static class GuildScores
{
    public const string Activity = "activity", Damage = "damage";

    /// <summary>The season that a member's row is of; older points are read as none.</summary>
    public static long SeasonOf(Call call) => Season.NumberAt(call.Now);

    /// <param name="activity">Points for what keeps a guild alive.</param>
    /// <param name="damage">Done to the boss.</param>
    public static async Task Add(Call call, GuildMember me, long activity, long damage = 0)
    {
        if (await Pack.Runs(call, GuildPacks.For(me.Role))) activity += (long)(activity * GuildRolePackConfig.Of(me.Role).BonusTotalPoint);
        var values = new { member = me.MemberId, activity, damage, season = SeasonOf(call), call.Today };
        await call.Do("""
            UPDATE guild_member SET
                activity_point = CASE WHEN season = @season THEN activity_point ELSE 0 END + @activity,
                guild_boss_damage = CASE WHEN season = @season THEN guild_boss_damage ELSE 0 END + @damage,
                last_boss_damage = CASE WHEN season = @season THEN last_boss_damage WHEN season = @season - 1 THEN guild_boss_damage ELSE 0 END,
                biggest_daily_boss_damage = CASE WHEN boss_day = @Today AND biggest_daily_boss_damage > @damage THEN biggest_daily_boss_damage ELSE @damage END,
                daily_boss_damage = CASE WHEN boss_day = @Today THEN daily_boss_damage ELSE 0 END + @damage,
                season = @season, boss_day = @Today
            WHERE member_id = @member
            """, values);
        var boards = GuildBoss.Plan(values.season);
        if (activity > 0) await Ranking.Add(call, boards.Board(Activity), activity, $"{me.GuildId}");
        if (damage > 0) await Ranking.Add(call, boards.Board(Damage), damage, $"{me.GuildId}");
    }

    [Chore(60)]
    static Task LookAfter(Call call) => Ranking.LookAfter(call, GuildBoss.Plan, Activity, Damage);
}
