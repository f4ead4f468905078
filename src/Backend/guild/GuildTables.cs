namespace Lanternhold.Online;

/// <summary>What of guilds the game reads by the names of tables.</summary>
static class GuildTables
{
    [Table<GuildData>("guild", "guild_id")]
    const string guild = "SELECT * FROM guild";

    [Table<GuildMemberData>("guild_member", "member_id", "guild_id")]
    const string member = "SELECT guild_member.*, name AS member_name, item_code FROM guild_member JOIN player ON player_id = member_id";

    // one's own requests, and for those who may answer them all of their guild
    [Table<GuildApply>("guild_apply", "member_id", "guild_id")]
    const string apply = "SELECT * FROM guild_apply WHERE member_id = @Player OR guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player AND role > 0)";

    [Table<GuildHistory>("guild_history", "guild_id")]
    const string history = "SELECT * FROM guild_history WHERE guild_id = (SELECT guild_id FROM guild_member WHERE member_id = @Player) ORDER BY created_time DESC LIMIT 200";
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
    public float ActivityPoint { get; init; }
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
