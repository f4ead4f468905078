namespace Lanternhold.Online;

/// <summary>What those who make the game ask of a running backend.</summary>
static class Maintenance
{
    /// <summary>Says so, and stops nobody: servers are changed one after the other.</summary>
    [Procedure("set_is_maintain", IsForDevelopers = true)]
    static async Task<object> SetMaintained(Call call)
    {
        await Documents.Write(call, "game_config", "maintenance", new { is_maintain = call.Flag("is_maintain_server") });
        return Call.Done;
    }

    /// <summary>Looks after the boards now and not within the minute. Seasons end by themselves.</summary>
    [Procedure("cron_check_end_season", IsForDevelopers = true)]
    static async Task<object> LookAfter(Call call)
    {
        await Ranking.LookAfter(call, DailyChallenge.Plan, [.. Challenger.Ranks]);
        await Ranking.LookAfter(call, GuildBoss.Plan, GuildScores.Activity, GuildScores.Damage);
        return Call.Done;
    }

    /// <summary>The reward of a day once more, for the one who asks.</summary>
    [Procedure("cheat_send_daily_challenge_daily_reward", IsForDevelopers = true)]
    static async Task<object> SendReward(Call call)
    {
        var me = await Challenger.Now(call);
        var place = await Ranking.Find(call, DailyChallenge.Plan(me.Season).Board(me.Rank));
        await Challenger.Pay(call, "daily_challenge_ranking_daily_reward", $"again/{call.Whole("day")}/{call.Now}", me.Rank, place?.Place ?? 1);
        return Call.Done;
    }
}
