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

    /// <summary>What a fight brings, with the points that its circle gives for it.</summary>
    public static Reward[] GetBattleRewards(long damage) => GuildService.Raised(
        [.. Battles.Where(tier => tier.rewardRequired <= damage).OrderByDescending(static tier => tier.rewardRequired).FirstOrDefault()?.Rewards ?? [],
            new(MoneyType.GuildPoint, GuildService.guildConfig.ActivityPointPerBossFight)]);

    public static long GetDailyRewardProgress() => GuildService.DamageToday;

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
