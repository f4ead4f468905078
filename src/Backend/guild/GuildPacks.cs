namespace Lanternhold.Online;

/// <summary>Packs that make somebody, or his whole guild, stronger.</summary>
static class GuildPacks
{
    public const string Boss = "guild_boss", Leader = "trustful_leader", Member = "prestige_member";

    /// <summary>Bought by somebody who was in no guild any more when the news of it came: the next one gets it.</summary>
    const string waiting = "guild_extend";

    public static string For(GuildRole role) => role == GuildRole.Lead ? Leader : Member;

    [Procedure("buy_guild_boss_pack")]
    static Task<object> BuyBoss(Call call) => Buy(call, Boss, days: 7);

    [Procedure("buy_trustful_leader_pack")]
    static Task<object> BuyLeader(Call call) => Buy(call, Leader, days: 30);

    [Procedure("buy_prestige_member_pack")]
    static Task<object> BuyMember(Call call) => Buy(call, Member, days: 30);

    static async Task<object> Buy(Call call, string kind, int days)
    {
        await Pack.Extend(call, kind, days);
        return ErrorCode.Success;
    }

    [Procedure("buy_guild_extend_pack")]
    static async Task<object> BuyExtend(Call call)
    {
        var (guild, _) = await Guild.HoldOwn(call);
        if (guild == null) await Pack.Extend(call, waiting, days: 3650);
        else await Extend(call, guild);
        return ErrorCode.Success;
    }

    /// <summary>Somebody is in a guild again who has bought something for it.</summary>
    public static async Task Bring(Call call, Guild guild, string member)
    {
        if (await call.Do("DELETE FROM pack WHERE player_id = @member AND kind = @waiting", new { member, waiting }) > 0) await Extend(call, guild);
    }

    static Task Extend(Call call, Guild guild) =>
        call.Do("UPDATE guild SET is_premium = TRUE, max_member = @room WHERE guild_id = @GuildId", new { room = GuildLevels.Room(guild.GuildLevel, isPremium: true), guild.GuildId });

    [Table<GuildBossPack>("guild_boss_pack", "member_id")]
    const string boss = "SELECT player_id AS member_id, end_time FROM pack WHERE player_id = @Player AND kind = 'guild_boss'";
}

public sealed class GuildBossPack
{
    public string MemberId { get; init; } = "";
    public DateTime EndTime { get; init; }
}
