namespace Lanternhold.Online;

/// <summary>A guild grows by what its members give, a few times a day each.</summary>
static class GuildLevels
{
    sealed record Level(int ExpRequire, int MaxMember);

    static IReadOnlyList<Level> Levels => Content.Rows<Level>("guild_level_config");

    /// <summary>How many belong to it at most.</summary>
    public static int Room(int level, bool isPremium) => Levels[Math.Clamp(level, 1, Levels.Count) - 1].MaxMember + (isPremium ? GuildExtendPackConfig.Now.BonusMemberSlot : 0);

    /// <summary>Experience that leads to the next level; 0 at the last.</summary>
    public static int Next(int level) => Levels[Math.Clamp(level, 1, Levels.Count) - 1].ExpRequire;

    [Procedure("donation")]
    static async Task<object> Donate(Call call)
    {
        var (guild, me, no) = await Guild.HoldOwn(call);
        if (guild == null) return no;
        var given = await Allowance.Today(call, "donation");
        if (given.Number >= GuildConfig.DonationsADay(guild.IsPremium, me.Role, await Pack.Runs(call, GuildPacks.For(me.Role)))) return ErrorCode.max_donation_time_reached;
        // a book of nothing but milk would be read by nobody
        if (given.Number++ == 0) await guild.Note(call, ActionCode.Give, me);
        await given.Keep(call);
        await Grow(call, guild, donations: 1);
        await GuildScores.Add(call, me, GuildConfig.Now.ActivityPointPerDonation);
        return ErrorCode.donation_success;
    }

    public static async Task Grow(Call call, Guild guild, int donations)
    {
        var (level, exp) = (guild.GuildLevel, guild.Exp + donations * GuildConfig.Now.ExpPerDonation);
        while (Next(level) is > 0 and var next && exp >= next) (level, exp) = (level + 1, exp - next);
        if (level > guild.GuildLevel) await guild.Note(call, ActionCode.Grow, new(), value: level);
        await call.Do("UPDATE guild SET guild_level = @level, exp = @exp, max_member = @room WHERE guild_id = @GuildId", new { level, exp, room = Room(level, guild.IsPremium), guild.GuildId });
    }
}
