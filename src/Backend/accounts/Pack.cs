namespace Lanternhold.Online;

/// <summary>What a player bought for a time. Its kind is its name: "guild_boss".</summary>
static class Pack
{
    /// <param name="who">The player who asks, where nobody else is named.</param>
    public static async Task<bool> Runs(Call call, string kind, string? who = null) =>
        await call.One<long>("SELECT end_time FROM pack WHERE player_id = @who AND kind = @kind", new { who = who ?? call.Player, kind }) > call.Now;

    /// <summary>Days that were bought while it still runs come on top.</summary>
    public static Task Extend(Call call, string kind, int days) => call.Do("""
        INSERT INTO pack VALUES (@Player, @kind, @Now + @time)
        ON CONFLICT (player_id, kind) DO UPDATE SET end_time = CASE WHEN pack.end_time > @Now THEN pack.end_time ELSE @Now END + @time
        """, new { call.Player, kind, call.Now, time = days * Call.Day });
}
