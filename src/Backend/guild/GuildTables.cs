namespace Lanternhold.Online;

/// <summary>What of guilds the game reads by the names of tables.</summary>
static class GuildTables
{
    [Table<GuildData>("guild", "guild_id")]
    const string guild = "SELECT * FROM guild";

    /// <summary>One of many: what is seen of him in a list. His cards and helpers are read when somebody looks at him.</summary>
    [Table<GuildMemberData>("guild_member", "guild_id")]
    public const string Members = $"SELECT {member}";

    [Table<GuildMemberData>("guild_member", "member_id")]
    const string one = $"SELECT card_code, pet_code, {member}";

    const string member = $"""
        member_id, guild_id, name AS member_name, role, member_power, guild_member.avatar_id, item_code, apply_available_time, last_time_online, last_guild_id,
            CASE WHEN time_enter_guild <= @Now THEN time_enter_guild ELSE 0 END AS time_enter_guild,
            is_online AND (last_time_online > @Now - 10800 OR {Neighbour.Everybody}) AS is_online,
            CASE WHEN season = {Season.NumberNow} THEN activity_point ELSE 0.0 END AS activity_point,
            CASE WHEN season = {Season.NumberNow} THEN guild_boss_damage ELSE 0 END AS guild_boss_damage,
            CASE WHEN boss_day = @Now / 86400 THEN daily_boss_damage ELSE 0 END AS daily_boss_damage,
            CASE WHEN boss_day = @Now / 86400 THEN biggest_daily_boss_damage ELSE 0 END AS biggest_daily_boss_damage,
            coalesce((SELECT number FROM allowance WHERE allowance.player_id = member_id AND kind = 'donation' AND day = @Now / 86400), 0) AS donation_time,
            coalesce((SELECT end_time FROM pack WHERE pack.player_id = member_id AND kind = CASE WHEN role = 2 THEN 'trustful_leader' ELSE 'prestige_member' END), 0) AS pack_end_time
        FROM guild_member JOIN player ON player.player_id = member_id
        """;

    // one's own requests, and for those who may answer them all of their guild
    [Table<GuildApply>("guild_apply", "member_id", "guild_id")]
    const string apply = "SELECT * FROM guild_apply WHERE member_id = @Player OR guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player AND role > 0)";

    [Table<GuildHistory>("guild_history", "guild_id")]
    const string history = "SELECT * FROM guild_history WHERE guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player) ORDER BY created_time DESC";
}

public class GuildData
{
    public int GuildId { get; init; }
    public string GuildName { get; init; } = "";
    public string GuildDes { get; init; } = "";
    public int GuildLevel { get; init; }
    public int Exp { get; init; }
    public int MaxMember { get; init; }
    public bool IsNeedRequest { get; init; }
    public int AvatarId { get; init; }
    public int PowerRequire { get; init; }
    public int NameChangeTime { get; init; }
    public bool IsPremium { get; init; }

    /// <summary>By so much more of everything that the guild gives: 0.1 is a tenth.</summary>
    public float GuildTotalBonus => Math.Min(.2f, .02f * GuildLevel);
}

public sealed class GuildMemberData
{
    public string MemberId { get; init; } = "";
    public int GuildId { get; init; } = -1;
    public string MemberName { get; init; } = "";
    public GuildRole Role { get; init; }
    public long MemberPower { get; set; }
    public int AvatarId { get; init; }
    public float ActivityPoint { get; init; }
    public bool IsOnline { get; set; }

    /// <summary>Today.</summary>
    public int DonationTime { get; init; }
    public long GuildBossDamage { get; init; }
    public long DailyBossDamage { get; init; }
    public float BiggestDailyBossDamage { get; init; }

    /// <summary>Until then he has what the pack for his role gives.</summary>
    public DateTime PackEndTime { get; init; }
    public string ItemCode { get; set; } = "";
    public string CardCode { get; set; } = "";
    public string PetCode { get; set; } = "";
    public DateTime ApplyAvailableTime { get; init; }
    public DateTime LastTimeOnline { get; init; }
    public DateTime TimeEnterGuild { get; init; }
    public int LastGuildId { get; init; } = -1;
}

public sealed class GuildApply
{
    public int GuildId { get; init; }
    public string MemberId { get; init; } = "";
}

public sealed class GuildHistory
{
    public int GuildId { get; init; }
    public string MemberName { get; init; } = "";
    public ActionCode Action { get; init; }
    public int ActionValue { get; init; }
    public string MemberName2 { get; init; } = "";
    public DateTime CreatedTime { get; init; }
}
