namespace Lanternhold;

/// <summary>What a level of the rent pays each minute.</summary>
[Content("Collection/idle/idle_reward_level_config")]
public sealed class IdleRewardLevelCollection { public IdleRewardLevelConfig[] dataGroups = []; }

public sealed class IdleRewardLevelConfig
{
    public int level;
    public float goldPerMin, scrollPerMin;

    /// <summary>Rent Stamps for the next level; 0 for the last one.</summary>
    public int numberRequireToUpgrade;
}

[Content("Collection/idle/quick_earn_idle_reward_config")]
public sealed class QuickEarnIdleRewardCollection { public QuickEarnIdleRewardConfigData dataGroups = new(); }

public sealed class QuickEarnIdleRewardConfigData
{
    /// <summary>Hours that are paid at once, and the longest time, in seconds, for which rent waits.</summary>
    public int quickEarnTotal, maxIdle;
}

[Kept(DataPlayerType.PlayerRewardMode)]
public sealed class PlayerIdleRewardMode : PlayerRecord
{
    /// <summary>Since when rent has been waiting; -1 until the first time.</summary>
    [Key("0")] public long lastTimeReceived = -1;
    [Key("2"), Range(1, 1000)] public int idleRewardLevel = 1;

    /// <summary>Free payments in advance today.</summary>
    [Key("3"), Range(0, 100)] public int quickClaimFreeCount;

    public override void OnNewDay() => quickClaimFreeCount = 0;
}

/// <summary>Rent: gold and scrolls for each minute since it was last collected, up to a limit. Rent Stamps raise it.</summary>
public static class IdleRewardService
{
    const string source = "idle_earn";

    static PlayerIdleRewardMode Saved => Player.Get<PlayerIdleRewardMode>();
    static QuickEarnIdleRewardConfigData Quick => Assets.Load<QuickEarnIdleRewardCollection>()?.dataGroups ?? new();

    public static int Level => Saved.idleRewardLevel;

    public static IdleRewardLevelConfig GetCurrentIdleRewardConfig()
    {
        var levels = Assets.Load<IdleRewardLevelCollection>()?.dataGroups ?? [];
        return Array.Find(levels, row => row.level == Level) ?? levels.FirstOrDefault() ?? new();
    }

    /// <summary>Longest time for which rent waits, in seconds.</summary>
    public static long IdleDurationTime => Quick.maxIdle;
    public static int QuickHours => Quick.quickEarnTotal;

    /// <summary>Rent is due from now on, if it was not yet. A clock that was put back begins it anew.</summary>
    public static void Begin()
    {
        if (!TimeService.IsKnown || !FeatureService.IsUnlockFeature(FeatureType.IdleReward)) return;
        var now = TimeService.GetCurrentTime();
        if (Saved.lastTimeReceived is >= 0 and var since && since <= now) return;
        Player.Change<PlayerIdleRewardMode>().lastTimeReceived = now;
    }

    /// <summary>Seconds for which rent waits now. None when the clock was set back.</summary>
    public static long Waiting => Saved.lastTimeReceived < 0 || !TimeService.IsKnown ? 0
        : Math.Clamp(TimeService.GetCurrentTime() - Saved.lastTimeReceived, 0, IdleDurationTime);

    /// <summary>Only whole minutes pay.</summary>
    public static int GetMinutePass() => (int)(Waiting / TimeUtils.Minute);

    public static List<Reward> GetRewardList(int minutes)
    {
        var rent = GetCurrentIdleRewardConfig();
        return
        [
            .. new Reward[] { new(MoneyType.Gold, MathF.Floor(minutes * rent.goldPerMin * MoneyService.CoinMultiplier)), new(MoneyType.RandomScrollItem, MathF.Floor(minutes * rent.scrollPerMin)) }
                .Where(reward => reward.resNumber > 0),
        ];
    }

    public static bool Claim()
    {
        if (GetMinutePass() < 1) return false;
        var rewards = GetRewardList(GetMinutePass());
        // the minute that has begun is not lost
        Player.Change<PlayerIdleRewardMode>().lastTimeReceived = TimeService.GetCurrentTime() - Waiting % TimeUtils.Minute;
        Pay(rewards);
        return true;
    }

    public static bool CanQuickClaimFree() => Saved.quickClaimFreeCount < 1;

    /// <summary>Some hours in advance: once a day for nothing, else for a ticket. What waits goes on waiting.</summary>
    public static bool QuickClaim()
    {
        if (CanQuickClaimFree()) Player.Change<PlayerIdleRewardMode>().quickClaimFreeCount++;
        else if (!MoneyService.IsEnoughMoney(MoneyType.SkipTicket, 1, showPopup: true) || !MoneyService.SubOne(MoneyType.SkipTicket, 1, source, source)) return false;
        Pay(GetRewardList(QuickHours * 60));
        return true;
    }

    static void Pay(List<Reward> rewards)
    {
        RewardsService.RecieveManyRewards(rewards, source: source, sourceId: source);
        PublisherService.NotifyListener(SubjectType.ReceiveIdleReward);
        EventManager.Emit(EventName.Menu.ClaimIdleReward);
    }

    public static Resource? GetUpgradeCostRequire() =>
        GetCurrentIdleRewardConfig().numberRequireToUpgrade is > 0 and var stamps ? new(MoneyType.IdleTaxUpgradeToken, stamps) : null;

    public static bool UpgradeIdleRewardLevel()
    {
        if (GetUpgradeCostRequire() is not { } price || !MoneyService.IsEnoughMoney(price, showPopup: true)) return false;
        MoneyService.SubOne(price, "idle_reward", "upgrade_level");
        Player.Change<PlayerIdleRewardMode>().idleRewardLevel++;
        EventManager.Emit(EventName.Menu.IdleRewardUpgradeLevel);
        return true;
    }

    /// <summary>Something is to be done about the rent: an hour of it waits, or it can be raised.</summary>
    public static int CountNews() =>
        (GetMinutePass() >= 60 ? 1 : 0) + (GetUpgradeCostRequire() is { } price && MoneyService.IsEnoughMoney(price) ? 1 : 0);
}
