namespace Lanternhold.Online;

/// <summary>The seasons in which guilds fight their boss: from Monday to ten o'clock on Sunday evening.</summary>
static class GuildBoss
{
    const long length = 7 * Call.Day - 2 * 3600;

    public static Season Plan(long number) => Season.Of("guild_boss", number, length);

    [Procedure("get_current_guild_boss_season", Reads = true)]
    static async Task<object> Current(Call call) => (await Season.Now(call, Plan)).Tell();

    [Procedure("get_next_boss_guild_season", Reads = true)]
    static async Task<object> Next(Call call) => (await Season.Now(call, Plan, later: 1)).Tell();
}
