namespace Lanternhold.Online;

/// <summary>Packs that make somebody, or his whole guild, stronger.</summary>
static class GuildPacks
{
    public const string Boss = "guild_boss", Leader = "trustful_leader", Member = "prestige_member";

    /// <summary>Bought by somebody who was in no guild any more when the news of it came: the next one gets it.</summary>
    const string waiting = "guild_extend";

    public static string For(GuildRole role) => role == GuildRole.Lead ? Leader : Member;

    /// <summary>With a ticket in it.</summary>
    [Procedure("buy_guild_boss_pack")]
    static async Task<object> BuyBoss(Call call)
    {
        await BossTickets.Give(call);
        return await Buy(call, Boss, days: 7);
    }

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
        var (guild, _, _) = await Guild.HoldOwn(call);
        if (guild == null) await Pack.Extend(call, waiting, days: 3650);
        else await Extend(call, guild);
        return ErrorCode.Success;
    }

    /// <summary>Somebody is in a guild again who has bought something for it.</summary>
    public static async Task Bring(Call call, Guild guild, string member)
    {
        if (await call.Do("DELETE FROM pack WHERE player_id = @member AND kind = @waiting", new { member, waiting }) > 0) await Extend(call, guild);
    }

    /// <summary>What the packs of a day bring: the player's own, and that of whoever leads him.</summary>
    [Settles]
    static async Task PayTheDay(Call call)
    {
        if (await Pack.Runs(call, Boss)) await Pay(Boss, GuildBossPackConfig.Now.DailyRewardCode);
        var me = await Guild.Member(call, call.Player);
        if (me.GuildId == Guild.None) return;
        if (me.Role != GuildRole.Lead && await Pack.Runs(call, Member)) await Pay(Member, GuildRolePackConfig.Of(GuildRole.Member).DailyGuildTokenForMember);
        var lead = await call.One<string>("SELECT member_id FROM guild_member WHERE guild_id = @GuildId AND role = 2", new { me.GuildId });
        if (lead == null || !await Pack.Runs(call, Leader, lead)) return;
        var gift = GuildRolePackConfig.Of(GuildRole.Lead);
        await Pay(Leader, lead == call.Player ? gift.DailyGuildTokenLeader : gift.DailyGuildTokenForMember);

        Task Pay(string kind, string rewards) => Mail.Send(call, $"{kind}/{call.Today}", "guild", rewards);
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
