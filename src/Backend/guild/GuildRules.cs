namespace Lanternhold.Online;

/// <summary>What the game's tables say of guilds.</summary>
static class GuildRules
{
    public sealed record Settings(int ExpPerDonation, int MaxDonationTime, int ActivityPointPerBossFight, int ActivityPointPerDonation, int DelayApplyGuild, int DelayRenameGuild);
    public sealed record Level(int ExpRequire, int MaxMember);
    public sealed record Extension(int BonusMemberSlot, int BonusDonateTime);
    sealed record Bonus(int BonusDonationTime);

    /// <summary>Kinds of packs.</summary>
    public const string Leader = "trustful_leader", Prestige = "prestige_member", Boss = "guild_boss";

    public static Settings Common => Content.Rows<Settings>("guild_config")[0];
    public static Extension Extended => Content.Rows<Extension>("guild_extend_pack_config")[0];
    public static IReadOnlyList<Level> Levels => Content.Rows<Level>("guild_level_config");

    /// <summary>Exp that a guild of that level needs for the next.</summary>
    public static Level Of(int level) => Levels[Math.Clamp(level, 1, Levels.Count) - 1];
    public static int Room(int level, bool isPremium) => Of(level).MaxMember + (isPremium ? Extended.BonusMemberSlot : 0);

    /// <summary>What a guild of that level adds to rewards and to what is done to its boss.</summary>
    public static double TotalBonus(int level) => Math.Min(.2, .02 * level);

    /// <summary>Donations a day: packs of the member and of his guild add some.</summary>
    public static async Task<int> Donations(Call call, Guild guild, GuildRole role) => Common.MaxDonationTime + (guild.IsPremium ? Extended.BonusDonateTime : 0)
        + (role == GuildRole.Lead ? await Of(call, Leader, "guild_trustful_leader_config") : await Of(call, Prestige, "guild_prestige_member_config"));

    static async Task<int> Of(Call call, string pack, string table) => await Pack.Runs(call, pack) ? Content.Rows<Bonus>(table)[0].BonusDonationTime : 0;
}
