namespace Lanternhold.Online;

/// <summary>What of guilds the game reads by the names of tables.</summary>
static class GuildTables
{
    [Table<GuildData>("guild", "guild_id")]
    const string guild = "SELECT * FROM guild";

    // points of another season, damage and donations of another day are none; who was not heard of for three hours is gone
    [Table<GuildMemberData>("guild_member", "member_id", "guild_id")]
    public const string member = """
        SELECT member_id, guild_id, role, member_power, avatar_id, biggest_daily_boss_damage, card_code, pet_code, apply_available_time, last_time_online, time_enter_guild, last_guild_id,
            name AS member_name, item_code, is_online AND last_time_online > @Now - 10800 AS is_online,
            CASE WHEN season = (@Now - 1767571200) / 604800 + 1 THEN activity_point ELSE 0 END AS activity_point,
            CASE WHEN season = (@Now - 1767571200) / 604800 + 1 THEN guild_boss_damage ELSE 0 END AS guild_boss_damage,
            CASE WHEN boss_day = @Now / 86400 THEN daily_boss_damage ELSE 0 END AS daily_boss_damage,
            coalesce((SELECT number FROM allowance WHERE player_id = member_id AND kind = 'donation' AND day = @Now / 86400), 0) AS donation_time
        FROM guild_member JOIN player ON player_id = member_id
        """;

    // one's own requests, and for those who may answer them all of their guild
    [Table<GuildApply>("guild_apply", "member_id", "guild_id")]
    const string apply = "SELECT * FROM guild_apply WHERE member_id = @Player OR guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player AND role > 0)";

    [Table<GuildHistory>("guild_history", "guild_id")]
    const string history = "SELECT * FROM guild_history WHERE guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player) ORDER BY created_time DESC LIMIT 200";

    [Table<GuildPack>("guild_boss_pack", "member_id")] const string bossPack = "SELECT player_id AS member_id, end_time FROM pack WHERE kind = 'guild_boss'";
    [Table<GuildPack>("guild_trustful_leader_pack", "member_id")] const string leaderPack = "SELECT player_id AS member_id, end_time FROM pack WHERE kind = 'trustful_leader'";
    [Table<GuildPack>("guild_prestige_member_pack", "member_id")] const string prestigePack = "SELECT player_id AS member_id, end_time FROM pack WHERE kind = 'prestige_member'";
}

/// <summary>What a member bought for a time; others see it beside his name.</summary>
public sealed class GuildPack
{
    public string MemberId { get; init; } = "";
    public DateTime EndTime { get; init; }
}

public sealed class GuildData
{
    public int GuildId { get; init; }
    public string GuildName { get; init; } = "";
    public string GuildDes { get; init; } = "";
    public int GuildLevel { get; init; }
    public int Exp { get; init; }
    public int MaxMember { get; init; }
    public bool IsNeedRequest { get; init; }
    public int SubleadNumber { get; init; }
    public int AvatarId { get; init; }
    public int PowerRequire { get; init; }
    public int NameChangeTime { get; init; }
    public float GuildTotalBonus { get; init; }
    public bool IsPremium { get; init; }
}

public sealed class GuildMemberData
{
    public string MemberId { get; init; } = "";
    public int GuildId { get; init; } = -1;
    public string MemberName { get; init; } = "";
    public GuildRole Role { get; init; }
    public long MemberPower { get; set; }
    public int AvatarId { get; init; }
    public float ActivityPoint { get; set; }
    public int DonationTime { get; set; }
    public bool IsOnline { get; set; }
    public long GuildBossDamage { get; init; }
    public long DailyBossDamage { get; init; }
    public float BiggestDailyBossDamage { get; init; }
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
