namespace Lanternhold;

/// <summary>A fight for the player's circle: it costs a ticket at nightfall, and its damage counts for him and for all of them.</summary>
public sealed class CircleFight : BossFightTerms
{
    /// <summary>The player came here from his circle's hill, and finds it again at home.</summary>
    public static bool IsInBattle { get; set; }

    static CircleFight() => Host.AtEnd(static () => IsInBattle = false);

    readonly Dictionary<RPGStatType, RPGStatModifier>? bonus = GuildService.IsActiveGuildBossPack ? Stronger(GuildBossPackConfig.Now.BonusAtkHpPercent) : null;

    static Dictionary<RPGStatType, RPGStatModifier> Stronger(float part) =>
        new[] { RPGStatType.Attack, RPGStatType.Health }.ToDictionary(static stat => stat, _ => U.GetRpgStatModifier(RPGStatModType.BasePercent, part));

    public static Task Enter(GuildBossDifficulty difficulty)
    {
        IsInBattle = true;
        return BossFight.Enter(difficulty, new CircleFight());
    }

    public override Resource? Price => Player.Get<PlayerGuildBoss>().isOwed ? null : new(MoneyType.GuildBossTicket, 1);
    public override Task<bool> Pay() => GuildService.SubTicket();
    public override IReadOnlyDictionary<RPGStatType, RPGStatModifier>? HeroBonus => bonus;

    /// <summary>All that it brings is written down in this step. The window only shows it, whatever the backend says.</summary>
    public override Task End(BossFightResult result)
    {
        var player = Player.Change<PlayerGuildBoss>();
        player.isFighting = player.isOwed = false;
        GuildService.ReportDamage(result.Damage);
        var hasOpened = GuildBossGameplayService.GetDifficultyNextSubConfig(result.Difficulty)?.damageRequire <= result.Damage && player.SetUnlockDifficulty(result.Difficulty);
        var rewards = GuildService.Raised(GuildBossRewardService.GetBattleRewards(result.Damage));
        RewardsService.RecieveManyRewards(rewards, source: "guild_boss", isShowPopup: false);
        return UILoader.ForceShowModal(ModalKey.GuildBossBattleResult, new ScreenGuildBossBattleResultProperty(result, rewards, hasOpened));
    }
}
