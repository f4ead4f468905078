namespace Lanternhold;

/// <summary>What damage is worth: each fight by how much it came to, and a day as a whole by its milestones.</summary>
public sealed class GuildBossRewardCollection { public GuildBossRewardConfig[] dataGroups = []; }

public sealed class GuildBossRewardConfig
{
    public int id;
    public long rewardRequired;
    public RewardWithBonus[] rewards = [];

    public Reward[] Rewards => Array.ConvertAll(rewards, static reward => reward.reward.GetCopy());
}

public static class GuildBossRewardService
{
    static PlayerGuildBoss Taken => Player.Get<PlayerGuildBoss>();

    public static GuildBossRewardConfig[] GetAllDailyRewardConfig() => Assets.Load<GuildBossRewardCollection>("Collection/boss_guild_mode/guild_boss_daily_reward_config")?.dataGroups ?? [];

    static GuildBossRewardConfig[] Battles => Assets.Load<GuildBossRewardCollection>("Collection/boss_guild_mode/guild_boss_battle_reward_config")?.dataGroups ?? [];

    /// <summary>What a fight brings, with the points that its circle gives for it. The bonus of the circle is only for who was there himself: <see cref="GuildService.Raised"/>.</summary>
    public static Reward[] GetBattleRewards(long damage) =>
        [.. Battles.Where(tier => tier.rewardRequired <= damage).OrderByDescending(static tier => tier.rewardRequired).FirstOrDefault()?.Rewards ?? [],
            new(MoneyType.GuildPoint, GuildService.guildConfig.ActivityPointPerBossFight)];

    public static long GetDailyRewardProgress() => GuildService.DamageToday;

    /// <summary>How much of the way to a milestone from the one before it today has brought: 0 to 1.</summary>
    public static float GetShare(GuildBossRewardConfig milestone)
    {
        var before = GetAllDailyRewardConfig().Select(static other => other.rewardRequired).Where(required => required < milestone.rewardRequired).DefaultIfEmpty().Max();
        return Math.Clamp((GetDailyRewardProgress() - before) / (float)(milestone.rewardRequired - before), 0, 1);
    }

    public static bool IsAbleToClaimDailyReward(GuildBossRewardConfig milestone) => GetDailyRewardProgress() >= milestone.rewardRequired && !Taken.IsClaimedDailyReward(milestone.id);

    public static int CountClaimable() => GetAllDailyRewardConfig().Count(IsAbleToClaimDailyReward);

    /// <summary>Takes all that can be had.</summary>
    public static void ClaimDailyReward()
    {
        var ready = Array.FindAll(GetAllDailyRewardConfig(), IsAbleToClaimDailyReward);
        if (ready.Length == 0) return;
        Player.Change<PlayerGuildBoss>().ClaimDailyReward(ready.Select(static milestone => milestone.id));
        RewardsService.RecieveManyRewards(RewardsService.FixDuplicateRewardsArray([.. ready.SelectMany(static milestone => milestone.Rewards)]), source: "boss_guild_daily");
        EventManager.Emit(EventName.Guild.RefreshData);
    }
}
