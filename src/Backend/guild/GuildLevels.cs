namespace Lanternhold.Online;

/// <summary>A guild grows by what its members give, a few times a day each.</summary>
static class GuildLevels
{
    sealed record Level(int ExpRequire, int MaxMember);
    sealed record Settings(int ExpPerDonation, int MaxDonationTime, int ActivityPointPerDonation);
    sealed record Premium(int BonusMemberSlot, int BonusDonateTime);
    sealed record Role(int BonusDonationTime);

    static IReadOnlyList<Level> Levels => Content.Rows<Level>("guild_level_config");
    static Premium Extend => Content.Rows<Premium>("guild_extend_pack_config")[0];

    /// <summary>How many belong to it at most.</summary>
    public static int Room(int level, bool isPremium) => Levels[Math.Clamp(level, 1, Levels.Count) - 1].MaxMember + (isPremium ? Extend.BonusMemberSlot : 0);

    /// <summary>Experience that leads to the next level; 0 at the last.</summary>
    public static int Next(int level) => Levels[Math.Clamp(level, 1, Levels.Count) - 1].ExpRequire;

    [Procedure("donation")]
    static async Task<object> Donate(Call call)
    {
        var (guild, me) = await Guild.HoldOwn(call);
        if (guild == null) return ErrorCode.not_in_a_guild;
        var settings = Content.Rows<Settings>("guild_config")[0];
        var given = await Allowance.Today(call, "donation");
        if (given.Number >= settings.MaxDonationTime + (guild.IsPremium ? Extend.BonusDonateTime : 0) + await OfPack(call, me.Role)) return ErrorCode.max_donation_time_reached;
        given.Number++;
        await given.Keep(call);
        await Grow(call, guild, donations: 1);
        await GuildScores.Add(call, call.Player, guild.GuildId, settings.ActivityPointPerDonation);
        return ErrorCode.donation_success;
    }

    public static Task Grow(Call call, Guild guild, int donations)
    {
        var (level, exp) = (guild.GuildLevel, guild.Exp + donations * Content.Rows<Settings>("guild_config")[0].ExpPerDonation);
        while (Next(level) is > 0 and var next && exp >= next) (level, exp) = (level + 1, exp - next);
        return call.Do("UPDATE guild SET guild_level = @level, exp = @exp, max_member = @room WHERE guild_id = @GuildId", new { level, exp, room = Room(level, guild.IsPremium), guild.GuildId });
    }

    /// <summary>What a pack for somebody's role adds; one for another role waits until he has that.</summary>
    static async Task<int> OfPack(Call call, GuildRole role) => !await Pack.Runs(call, GuildPacks.For(role)) ? 0
        : Content.Rows<Role>(role == GuildRole.Lead ? "guild_trustful_leader_config" : "guild_prestige_member_config")[0].BonusDonationTime;
}
