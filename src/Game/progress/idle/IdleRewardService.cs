namespace Lanternhold;

/// <summary>Rent: gold and scrolls for each minute since it was last collected, up to a limit. Rent Stamps raise it, and so does the <see cref="IdleCard"/>.</summary>
public static class IdleRewardService
{
    const string source = "idle_earn", adsSource = "idle_reward_ads", quickAdsSource = "QuickClaimIdleReward";

    /// <summary>For so long rent has been waiting when somebody first hears of it.</summary>
    const long first = 4 * TimeUtils.Hour;

    static PlayerIdleRewardMode Saved => Player.Get<PlayerIdleRewardMode>();
    static QuickEarnIdleRewardConfigData Quick => Assets.Load<QuickEarnIdleRewardCollection>()?.dataGroups ?? new();

    static float Held(MoneyType bonus) => MoneyService.GetMoney(bonus).number;

    public static int Level => Saved.idleRewardLevel;

    public static IdleRewardLevelConfig GetCurrentIdleRewardConfig() => GetConfig(Level);

    static IdleRewardLevelConfig GetConfig(int level)
    {
        var levels = Assets.Load<IdleRewardLevelCollection>()?.dataGroups ?? [];
        return Array.Find(levels, row => row.level == level) ?? levels.FirstOrDefault() ?? new();
    }

    // ---- what waits

    /// <summary>Longest time for which rent waits, in seconds.</summary>
    public static long IdleDurationTime => Quick.maxIdle + (long)(IdleCard.Config.timePerBonusMaxIdle * Held(MoneyType.BonusMaxIdleTax));

    /// <summary>How many times the rent of its level is paid.</summary>
    public static float RewardMultiply => 1 + Held(MoneyType.BonusIdleTax) + Held(MoneyType.BonusIdleTaxLifetime);

    /// <summary>Rent is due from now on, if it was not yet. A clock that was put back begins it anew.</summary>
    public static void Begin()
    {
        if (!TimeService.IsKnown || !FeatureService.IsUnlockFeature(FeatureType.IdleReward)) return;
        var now = TimeService.GetCurrentTime();
        if (Saved.lastTimeReceived is >= 0 and var since && since <= now) return;
        Player.Change<PlayerIdleRewardMode>().lastTimeReceived = Saved.lastTimeReceived < 0 ? now - first : now;
    }

    /// <summary>Seconds for which rent waits now. None when the clock was set back.</summary>
    public static long Waiting => Saved.lastTimeReceived < 0 || !TimeService.IsKnown ? 0
        : Math.Clamp(TimeService.GetCurrentTime() - Saved.lastTimeReceived, 0, IdleDurationTime);

    public static bool IsMax() => Waiting >= IdleDurationTime;

    /// <summary>Only whole minutes pay.</summary>
    public static int GetMinutePass() => (int)(Waiting / TimeUtils.Minute);

    /// <summary>What a minute brings of a currency, now or so many levels later.</summary>
    public static float GetRate(MoneyType money, int later = 0) => RewardMultiply * money switch
    {
        MoneyType.Gold => GetConfig(Level + later).goldPerMin * MoneyService.CoinMultiplier,
        MoneyType.RandomScrollItem => GetConfig(Level + later).scrollPerMin,
        _ => 0,
    };

    /// <param name="scrolls">A part of one that is due besides.</param>
    static List<Reward> GetRewardList(int minutes, float scrolls = 0) =>
    [
        .. Quick.rewards.Select(row => (MoneyType)row.reward.resId)
            .Select(money => new Reward(money, MathF.Floor(minutes * GetRate(money) + (money == MoneyType.RandomScrollItem ? scrolls : 0)))).Where(reward => reward.resNumber > 0),
    ];

    public static List<Reward> GetWaitingList() => GetRewardList(GetMinutePass(), Saved.scrolls);

    // ---- collecting it

    /// <summary>It is paid twice without a film.</summary>
    public static bool IsFreeDoubleReward() => Held(MoneyType.FreeDoubleReward) > 0;

    public static bool Claim(bool twice = false)
    {
        var rewards = GetWaitingList();
        // a minute that is worth less than a coin goes on waiting
        if (rewards.Count == 0) return false;
        if (twice) foreach (var reward in rewards) reward.resNumber *= 2;
        var saved = Player.Change<PlayerIdleRewardMode>();
        // who comes each hour gets as many as who waits
        saved.scrolls = (GetMinutePass() * GetRate(MoneyType.RandomScrollItem) + saved.scrolls) % 1;
        // the minute that has begun is not lost
        saved.lastTimeReceived = TimeService.GetCurrentTime() - Waiting % TimeUtils.Minute;
        Pay(rewards);
        return true;
    }

    /// <summary>All that can be had without a film, a ticket or another day.</summary>
    public static void TakeFree()
    {
        if (IsFreeDoubleReward() || AdsService.IsFree(PurchaseType.Ads)) ClaimWithAds();
        else Claim();
        while (IsGift) QuickClaim();
    }

    /// <summary>All of it twice, after a film if it takes one.</summary>
    public static void ClaimWithAds()
    {
        if (IsFreeDoubleReward()) Claim(twice: true);
        else AdsService.ShowRewardedVideo(adsSource, () => Claim(twice: true));
    }

    static void Pay(List<Reward> rewards)
    {
        RewardsService.RecieveManyRewards(rewards, source: source, sourceId: source);
        PublisherService.NotifyListener(SubjectType.ReceiveIdleReward);
        EventManager.Emit(EventName.Menu.ClaimIdleReward);
    }

    // ---- some hours in advance; what waits goes on waiting

    /// <summary>How many hours these are.</summary>
    public static int GetQuickEarnHours() => Quick.intervalIdle;
    public static List<Reward> GetQuickEarnRewardList() => GetRewardList(Quick.quickEarnTotal * 60);

    /// <summary>How they can be had without a ticket: once a day for nothing, once more for a film, then not before tomorrow.</summary>
    public static PurchaseType GetQuickWay() => Saved.quickClaimFreeCount < 1 ? PurchaseType.Free
        : Saved.quickClaimAdsCount < 1 && WaysToPay.Has(PurchaseType.Ads) ? PurchaseType.Ads : PurchaseType.None;

    /// <summary>Some are to be had for nothing.</summary>
    public static bool IsGift => AdsService.IsFree(GetQuickWay());

    public static void QuickClaim()
    {
        var way = GetQuickWay();
        if (way == PurchaseType.Ads) AdsService.ShowRewardedVideo(quickAdsSource, () => QuickClaim(way));
        else QuickClaim(way);
    }

    static void QuickClaim(PurchaseType way)
    {
        // the day may have ended during the film
        if (way == PurchaseType.None || way != GetQuickWay()) return;
        var saved = Player.Change<PlayerIdleRewardMode>();
        if (way == PurchaseType.Free) saved.quickClaimFreeCount++;
        else saved.quickClaimAdsCount++;
        Pay(GetQuickEarnRewardList());
    }

    public static bool ClaimWithSkipTicket()
    {
        if (!MoneyService.Pay(new(MoneyType.SkipTicket, 1), source, source)) return false;
        Pay(GetQuickEarnRewardList());
        return true;
    }

    // ---- raising it

    public static Resource? GetUpgradeCostRequire() =>
        GetCurrentIdleRewardConfig().numberRequireToUpgrade is > 0 and var stamps ? new(MoneyType.IdleTaxUpgradeToken, stamps) : null;

    /// <summary>Raises the rent. Who lacks stamps is shown where there are some.</summary>
    public static bool UpgradeIdleRewardLevel()
    {
        if (GetUpgradeCostRequire() is not { } price) return false;
        if (!MoneyService.SubOne(price, "idle_reward", "upgrade_level"))
        {
            UILoader.ShowModal(ModalKey.ScreenIdleTaxUpgradeTokenGuide).Forget();
            return false;
        }
        Player.Change<PlayerIdleRewardMode>().idleRewardLevel++;
        EventManager.Emit(EventName.Menu.IdleRewardUpgradeLevel);
        return true;
    }

    /// <summary>The first stage that the player can play and whose next win brings stamps; nothing when he has won all of them.</summary>
    public static int? GetStageIdHasUpgradeToken() => EnumService.Values<Difficulty>().SelectMany(difficulty => WorldMapService.GetStageIdList(difficulty, isCheckLimit: true))
        .Where(stage => WorldMapService.GetStageStatus(stage) == StageStatus.Open && StageRewardBonusService.GetRewardVitoryPreview(stage).Any(IsStamp))
        .Cast<int?>().FirstOrDefault();

    static bool IsStamp(Reward reward) => (reward.resType, reward.resId) == (ResourceType.MoneyType, (int)MoneyType.IdleTaxUpgradeToken);

    public static bool CanUpgrade() => Payable.Levels > 0;

    /// <summary>So many levels the player's stamps pay for, and so many of them that takes.</summary>
    public static (int Levels, int Stamps) Payable
    {
        get
        {
            var (levels, stamps) = (0, 0);
            while (GetConfig(Level + levels).numberRequireToUpgrade is > 0 and var more && Held(MoneyType.IdleTaxUpgradeToken) >= stamps + more) (levels, stamps) = (levels + 1, stamps + more);
            return (levels, stamps);
        }
    }

    /// <summary>Something is to be done about the rent: an hour of it waits, it can be raised, or some hours can be had in advance.</summary>
    public static int CountNews() => (GetMinutePass() >= 60 ? 1 : 0) + (CanUpgrade() ? 1 : 0) + (IsGift ? 1 : 0);
}
