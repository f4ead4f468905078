namespace Lanternhold.Online;

/// <summary>What holds for all guilds. These tables are read by the game and the backend alike.</summary>
public sealed record GuildConfig(int ExpPerDonation, int MaxDonationTime, int CreateGuildPrice, int DonateGemStep, int ActivityPointPerDonation, int ActivityPointPerBossFight,
    int DelayApplyGuild, int DelayRenameGuild, int GuildBossLevelUnlock)
{
    public static GuildConfig Now => Content.Rows<GuildConfig>("guild_config")[0];

    /// <param name="hasPack">That for his role runs.</param>
    public static int DonationsADay(bool isPremium, GuildRole role, bool hasPack) =>
        Now.MaxDonationTime + (isPremium ? GuildExtendPackConfig.Now.BonusDonateTime : 0) + (hasPack ? GuildRolePackConfig.Of(role).BonusDonationTime : 0);
}

/// <summary>What a premium guild has more than others.</summary>
public sealed record GuildExtendPackConfig(int BonusMemberSlot, int BonusDonateTime)
{
    public static GuildExtendPackConfig Now => Content.Rows<GuildExtendPackConfig>("guild_extend_pack_config")[0];
}

/// <summary>What somebody has by the pack for his role.</summary>
/// <param name="BonusTotalPoint">Such a part more of all activity that he brings his guild.</param>
/// <param name="DailyGuildTokenForMember">What all others of it get each day.</param>
public sealed record GuildRolePackConfig(int BonusDonationTime, double BonusTotalPoint, string DailyGuildTokenLeader = "", string DailyGuildTokenForMember = "")
{
    public static GuildRolePackConfig Of(GuildRole role) => Content.Rows<GuildRolePackConfig>(role == GuildRole.Lead ? "guild_trustful_leader_config" : "guild_prestige_member_config")[0];
}

/// <summary>Tickets to the boss.</summary>
public sealed record GuildBossConfigData(int MaxBuyTicketByGem, int MaxBuyTicketByAds, int DefaultTicket, int MaxTimePlayInADay)
{
    public static GuildBossConfigData Now => Content.Rows<GuildBossConfigData>("guild_boss_config")[0];
}

public sealed record GuildBossPackConfig(float BonusAtkHpPercent, int BonusBuyBossTicket, string DailyRewardCode)
{
    public static GuildBossPackConfig Now => Content.Rows<GuildBossPackConfig>("guild_boss_pack_config")[0];
}

/// <summary>What places from one to another bring, by what somebody is in his guild. The last band is for all behind it, too.</summary>
public sealed record GuildRankingReward(int Id, int From, int To, string RewardCodeMember, string RewardCodeLeader, string RewardCodeSubLeader = "", string RewardCodeTopDamage = "")
{
    /// <summary>In their order, for places by damage to the boss or by activity.</summary>
    public static List<GuildRankingReward> All(bool isBoss) => [.. Content.Rows<GuildRankingReward>(isBoss ? "guild_boss_ranking_reward" : "guild_activity_ranking_reward").OrderBy(band => band.Id)];

    public static GuildRankingReward At(List<GuildRankingReward> bands, int place) => bands.Find(band => band.From <= place && place <= band.To) ?? bands[^1];
}
