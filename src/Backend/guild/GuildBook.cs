namespace Lanternhold.Online;

/// <summary>The book of a guild, which its members can read: who came and who went, and what everybody does for it.</summary>
static class GuildBook
{
    public sealed record Entry(long Time, string Who, ActionCode Action, int Value = 0, string Whom = "");

    /// <summary>The newest of what was done stay, beside the newest of who came and went: busy guilds would else forget who sent somebody away.</summary>
    const int deeds = 100, moves = 200;

    public static async Task Write(Call call, int guild, params IReadOnlyList<Entry> entries)
    {
        foreach (var entry in entries)
            await call.Do("INSERT INTO guild_history VALUES (@guild, @Time, @Who, @action, @Value, @Whom)", new { guild, entry.Time, entry.Who, action = (int)entry.Action, entry.Value, entry.Whom });
        foreach (var (kind, most) in new[] { ($"action < {(int)ActionCode.Give}", moves), ($"action >= {(int)ActionCode.Give}", deeds) })
            await call.Do($"""
                DELETE FROM guild_history WHERE guild_id = @guild AND {kind}
                    AND created_time < (SELECT created_time FROM guild_history WHERE guild_id = @guild AND {kind} ORDER BY created_time DESC LIMIT 1 OFFSET {most - 1})
                """, new { guild });
    }
}
