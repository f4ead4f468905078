namespace Lanternhold.Online;

/// <summary>Neighbours at the door: theirs, where they answer whoever knocks, and that of guilds which players lead, where they knock themselves.</summary>
static class GuildVisits
{
    /// <summary>Seconds until somebody answers, at least and at most.</summary>
    const int quick = 120, slow = 1200;

    sealed class Visit
    {
        public int GuildId { get; init; }
        public string MemberId { get; init; } = "";
        public long CreatedTime { get; init; }
    }

    [Chore(60, IsForNeighbours = true)]
    static async Task Answer(Call call)
    {
        foreach (var visit in await call.All<Visit>($"""
            SELECT guild_apply.* FROM guild_apply JOIN guild_member ON guild_member.guild_id = guild_apply.guild_id AND role = {(int)GuildRole.Lead}
            WHERE {Neighbour.Everybody.Replace("member_id", "guild_member.member_id")} AND created_time <= @latest
            """, new { latest = call.Now - quick }))
        {
            var patience = quick + (slow - quick) * new Neighbour(visit.MemberId, "", 0, 0).Chance("waits", visit.CreatedTime);
            if (visit.CreatedTime + patience > call.Now || await Guild.Hold(call, visit.GuildId) is not { } guild) continue;
            var guest = await Guild.Member(call, visit.MemberId);
            if (guild.Members.Count < guild.MaxMember && await guild.Add(call, guest.MemberId)) await guild.Note(call, ActionCode.Join, guest);
            else await call.Do("DELETE FROM guild_apply WHERE guild_id = @GuildId AND member_id = @MemberId", visit);
        }
    }

    /// <summary>Every other day somebody looks in on each guild that a player leads.</summary>
    [Chore(1800, IsForNeighbours = true)]
    static async Task Knock(Call call)
    {
        var homes = await call.All<int>($"SELECT guild_id FROM guild_member WHERE role = {(int)GuildRole.Lead} AND guild_id <> -1 AND NOT ({Neighbour.Everybody})");
        foreach (var id in homes.Where(id => (id + call.Today) % 2 == 0))
        {
            if (await call.Do("INSERT INTO settled VALUES (@id, @board, @Now) ON CONFLICT DO NOTHING", new { id = $"{id}", board = $"guest/{call.Today}", call.Now }) == 0) continue;
            var taken = (await call.All<string>($"SELECT member_id FROM guild_member WHERE guild_id <> -1 AND {Neighbour.Everybody}")).ToHashSet();
            // nor does anybody knock who still waits there
            var waiting = await call.All<string>("SELECT member_id FROM guild_apply WHERE guild_id = @id", new { id });
            var free = ChallengeNeighbours.All.Where(row => !taken.Contains(row.Uid) && !waiting.Contains(row.Uid)).ToList();
            if (free.Count == 0 || await Guild.Hold(call, id) is not { } guild || guild.Members.Count >= guild.MaxMember) continue;
            var guest = free[(int)((id + call.Today / 2 * 7919) % free.Count)];
            if (guild.IsNeedRequest) await call.Do("INSERT INTO guild_apply VALUES (@id, @Uid, @Now) ON CONFLICT DO NOTHING", new { id, guest.Uid, call.Now });
            else if (await guild.Add(call, guest.Uid)) await guild.Note(call, ActionCode.Join, await Guild.Member(call, guest.Uid));
        }
    }
}
