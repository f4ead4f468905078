namespace Lanternhold.Online;

/// <summary>Whoever comes to neighbours, or fights their boss, finds a line for him in the book of the guild, by somebody who was up.</summary>
static class GuildAnswers
{
    /// <summary>Seconds until it was read. Nobody turns back the pages to what is older than a day.</summary>
    const int reading = 120;

    sealed class Deed
    {
        public int GuildId { get; init; }
        public string MemberName { get; init; } = "";
        public long CreatedTime { get; init; }
    }

    [Chore(60, IsForNeighbours = true)]
    static async Task Answer(Call call)
    {
        // one line is for all that somebody has done until then
        foreach (var deed in await call.All<Deed>($"""
            SELECT deed.guild_id, deed.member_name, max(deed.created_time) AS created_time
            FROM guild_history AS deed JOIN guild_member AS doer ON doer.guild_id = deed.guild_id JOIN player ON player_id = doer.member_id AND player.name = deed.member_name
            WHERE NOT ({Neighbour.Everybody.Replace("member_id", "doer.member_id")}) AND deed.action IN ({(int)ActionCode.Join}, {(int)ActionCode.Fight})
                AND deed.created_time > @oldest AND deed.created_time <= @latest AND NOT EXISTS (SELECT 1 FROM guild_history AS answer
                    WHERE answer.guild_id = deed.guild_id AND answer.action = {(int)ActionCode.Answer} AND answer.member_name_2 = deed.member_name AND answer.created_time >= deed.created_time)
            GROUP BY deed.guild_id, deed.member_name
            """, new { oldest = call.Now - Call.Day, latest = call.Now - reading }))
        {
            var awake = (await call.All<string>($"SELECT name FROM guild_member JOIN player ON player_id = member_id WHERE guild_id = @GuildId AND is_online AND {Neighbour.Everybody} ORDER BY member_id", deed)).ToList();
            if (awake.Count > 0) await GuildBook.Write(call, deed.GuildId, [new(call.Now, awake[(int)(deed.CreatedTime % awake.Count)], ActionCode.Answer, Whom: deed.MemberName)]);
        }
    }
}
