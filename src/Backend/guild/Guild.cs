namespace Lanternhold.Online;

public enum GuildRole { Member, SubLead, Lead }

/// <summary>What the book of a guild tells of: who came and went, and from <see cref="Give"/> on what was done for it.</summary>
public enum ActionCode { Join, Kick, Leave, SetRole, Give, Fight, Grow, Answer }

sealed class GuildMember
{
    public string MemberId { get; init; } = "";
    public string Name { get; init; } = "";
    public int GuildId { get; init; } = Guild.None;
    public GuildRole Role { get; init; }
    public long ApplyAvailableTime { get; init; }
    public long TimeEnterGuild { get; init; }
    public long MemberPower { get; init; }
}

/// <summary>A guild and all its members, as they stay until the call is done: who joins, leaves or gets a role waits for whoever holds it.</summary>
sealed class Guild
{
    public const int None = -1;

    public int GuildId { get; init; }
    public bool IsNeedRequest { get; init; }
    public int PowerRequire { get; init; }
    public int MaxMember { get; init; }
    public int GuildLevel { get; init; }
    public int Exp { get; init; }
    public bool IsPremium { get; init; }
    public long Renamed { get; init; }
    public List<GuildMember> Members { get; private set; } = [];

    /// <summary>Who never was in a guild has no row yet. Who came later than now did so by a clock that was wrong, and waits for nothing.</summary>
    const string member = """
        SELECT player_id AS member_id, name, coalesce(guild_id, -1) AS guild_id, coalesce(role, 0) AS role, coalesce(apply_available_time, 0) AS apply_available_time,
            CASE WHEN time_enter_guild <= @Now THEN time_enter_guild ELSE 0 END AS time_enter_guild, coalesce(member_power, 0) AS member_power
        FROM player LEFT JOIN guild_member ON member_id = player_id
        """;

    public GuildMember? Find(string id) => Members.Find(member => member.MemberId == id);

    public static async Task<Guild?> Hold(Call call, long id)
    {
        var guild = await call.Hold<Guild>("SELECT * FROM guild WHERE guild_id = @id", new { id });
        if (guild != null) guild.Members = await call.All<GuildMember>($"{member} WHERE guild_id = @id", new { id, call.Now });
        return guild;
    }

    /// <summary>The guild of the player who asks, with him in it; none, and the answer for him, when he is in none or not enough in it.</summary>
    public static async Task<(Guild? Guild, GuildMember Me, ErrorCode No)> HoldOwn(Call call, GuildRole least = GuildRole.Member)
    {
        var me = await Member(call, call.Player);
        // somebody may have removed him a moment ago
        if (await Hold(call, me.GuildId) is not { } guild || guild.Find(call.Player) is not { } found) return (null, me, ErrorCode.not_in_a_guild);
        return found.Role < least ? (null, found, ErrorCode.not_authorized) : (guild, found, ErrorCode.Success);
    }

    public static async Task<GuildMember> Member(Call call, string id) =>
        await call.One<GuildMember>($"{member} WHERE player_id = @id", new { id, call.Now }) ?? new();

    /// <summary>False when he belongs to a guild by now.</summary>
    public async Task<bool> Add(Call call, string id, GuildRole role = GuildRole.Member)
    {
        if (await call.Do("""
            INSERT INTO guild_member (member_id, guild_id, role, time_enter_guild) VALUES (@id, @GuildId, @role, @Now)
            ON CONFLICT (member_id) DO UPDATE SET guild_id = @GuildId, role = @role, time_enter_guild = @Now WHERE guild_member.guild_id = -1
            """, new { id, GuildId, role = (int)role, call.Now }) == 0) return false;
        await call.Do("DELETE FROM guild_apply WHERE member_id = @id", new { id });
        await GuildPacks.Bring(call, this, id);
        return true;
    }

    /// <summary>With all who still ask to join it.</summary>
    public async Task End(Call call)
    {
        await call.Do("DELETE FROM guild WHERE guild_id = @GuildId", new { GuildId });
        await call.Do("DELETE FROM guild_apply WHERE guild_id = @GuildId", new { GuildId });
        await call.Do("DELETE FROM guild_history WHERE guild_id = @GuildId", new { GuildId });
        await call.Do("DELETE FROM standing WHERE player_id = @id", new { id = $"{GuildId}" });
    }

    /// <summary>He is paid first for what has ended. What he did here counts for no guild that he joins later.</summary>
    /// <param name="wait">Seconds until he may join another.</param>
    public async Task Remove(Call call, string id, long wait)
    {
        await GuildRewards.Settle(call.As(id));
        await call.Do("""
            UPDATE guild_member SET guild_id = -1, last_guild_id = guild_id, role = 0, apply_available_time = @until,
                activity_point = 0, guild_boss_damage = 0, last_boss_damage = 0, open_fights = 0
            WHERE member_id = @id
            """, new { until = call.Now + wait, id });
    }

    public Task Note(Call call, ActionCode action, GuildMember who, GuildMember? whom = null, int value = 0) =>
        GuildBook.Write(call, GuildId, [new(call.Now, who.Name, action, value, whom?.Name ?? "")]);
}
