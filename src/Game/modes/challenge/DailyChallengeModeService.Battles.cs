namespace Lanternhold;

/// <summary>Tickets, battles and what they score. The backend counts tickets, and takes one with each score.</summary>
public static partial class DailyChallengeModeService
{
    const int firstMap = 2001, lastMap = 2004;

    /// <summary>Of a battle that is scored.</summary>
    const string score = "update_point";

    // ---- tickets

    /// <summary>What was won and not yet heard has taken its ticket, too.</summary>
    public static async Task<DailyChallengeTicketInfo> GetDailyChallengeTicketInfo()
    {
        await KeptCalls.Settled();
        return await BackendManager.GetDataFromFunction<DailyChallengeTicketInfo>("get_daily_challenge_ticket_info");
    }

    public static Resource GetTicketPrice() => new(MoneyType.Gem, Common.gemPrice);
    public static int GetBuyByGemTime() => Common.buyByGemTime;
    public static int GetBuyByAdsTime() => Common.buyByAdsTime;

    const string buy = "buy_ticket", ticketSource = "buy_ticket_daily_challenge";

    /// <summary>One more try today. It is paid in the step that hears yes.</summary>
    public static Task<bool> BuyTicket() => BackendManager.AskThenPay(buy, new { ticket_type = 1 }, GetTicketPrice(), ticketSource);

    /// <summary>The same for a film.</summary>
    /// <param name="then">Called when the ticket is there.</param>
    public static void WatchForTicket(Action then)
    {
        AdsService.ShowRewardedVideo(ticketSource, () => Watched().Forget("A ticket for a film"));

        async Task Watched() { if (await KeptCalls.Keep(buy, new { ticket_type = 0 }, source: ticketSource)) then(); }
    }

    // ---- battles

    public static int StagePlaying { get; private set; }

    /// <summary>Where this season's battles are.</summary>
    public static int GetStageId() => Math.Clamp(seasonConfigData?.MapId ?? firstMap, firstMap, lastMap);

    public static Reward[] GetStageRewards(int? stage = null) => Array.Find(Assets.Load<DailyChallengeStageRewardCollection>()?.dataGroups ?? [], row => row.stageId == (stage ?? GetStageId()))?.rewards ?? [];

    /// <summary>Everybody has the same troubles to choose from.</summary>
    public static List<DailyChallengeContainerConfig> GetCurrentDailyMutators() => DailyChallengeMutatorService.GetCurrentDailyMutators((ulong)(seasonConfigData?.RandomMutatorSeed ?? 0));

    /// <summary>The troubles that are switched on are some of today's.</summary>
    public static bool IsChosenToday => DailyChallengeMutatorService.Current.All(static one => GetCurrentDailyMutators().Exists(idea => idea.id == one.Id));

    /// <summary>Whoever has no ticket is told so, and stays where he is; so is who wants to go on when the week is over.</summary>
    public static async Task<bool> MayBattle()
    {
        using var waiting = UILoader.ShowWaitingScreenLogin();
        var tickets = await GetDailyChallengeTicketInfo();
        if (!IsToday || TimeLeft <= 0) await GetCurrentSeason();
        if (TimeLeft <= 0)
        {
            UILoader.ShowNotification("common", "season_ended");
            return false;
        }
        if (tickets.TicketNumber > 0) return true;
        UILoader.ShowNotification("common", "not_enough_money_with_param", 1, Texts.Get("money", $"money_{(int)MoneyType.DailyChallengeTicket}"));
        return false;
    }

    public static void SetStagePlaying() => (StagePlaying, Player.Change<PlayerDailyChallenge>().triedOn) = (GetStageId(), Day);

    /// <summary>Today's ideas are still new to the player.</summary>
    public static bool IsUntried => Own.triedOn != Day;

    /// <summary>The week in which something is won now: nobody may have asked for the new one since midnight.</summary>
    static int SeasonNow => Own.id + (seasonConfigData is { Season: not "" } known && TimeUntil(known.CloseTime) <= 0 ? 1 : 0);

    /// <summary>The points of a win are the player's at once; the backend hears of them as soon as it can.</summary>
    internal static void OnWin()
    {
        var points = (int)DailyChallengeMutatorService.GetTotalPoint();
        Own.CheckAchievementReachMaxOnePlayPoint(points);
        foreach (var (id, tier) in DailyChallengeMutatorService.Current) PublisherService.NotifyListener(SubjectType.WinWithMutatorLevel, 1, QuestLocation.DailyChallengeAchievement, id, (float)tier);
        KeptCalls.Keep(score,
            new { input_point = points, input_season = SeasonNow, input_item_code = ResourceDecodeHelper.GetResourcesCode(ItemService.GetAllEquips(), withRarityLevel: false) },
            source: "daily_challenge").Forget("The points of a bad idea");
    }

    /// <summary>As last time: the same points and the reward for a ticket, without the fight.</summary>
    public static async Task SkipBattle()
    {
        using (UILoader.ShowWaitingScreenLogin())
        {
            if (!await MayBattle() || !await KeptCalls.Keep("skip_update_point", give: GetStageRewards(), source: "skip_daily_challenge")) return;
            PublisherService.NotifyListener(SubjectType.DailyChallengeWin);
        }
        EventManager.Emit(EventName.DailyChallenge.OnSkip);
    }

    /// <summary>Seconds for which the player may still skip battles.</summary>
    public static long GetWeeklyPackDuration() => LastingPacks.GetTimeLeft(MoneyType.DailyDailyChallengeCoin);

    public static bool IsActiveWeeklyPack => GetWeeklyPackDuration() > 0;
}

[Content("Collection/daily_challenge/daily_challenge_stage_config")]
public sealed class DailyChallengeStageCollection
{
    public OutingStage[] dataGroups = [];

    /// <summary>The last one stands for a stage that does not exist.</summary>
    public OutingStage GetDailyChallengeConfig(int stage) => Array.Find(dataGroups, row => row.stageId == stage) ?? dataGroups[^1];
}

[Content("Collection/daily_challenge/daily_challenge_stage_reward_config")]
public sealed class DailyChallengeStageRewardCollection { public DailyChallengeStageRewardData[] dataGroups = []; }
public sealed class DailyChallengeStageRewardData { public int stageId; public Reward[] rewards = []; }

/// <summary>What the pack for a week does for the hero in these battles.</summary>
[Content("Collection/shop/daily_challenge_weekly_pack_stat_bonus")]
public sealed class DailyChallengeWeeklyPackStatCollection { public DailyChallengeWeeklyPackStatData[] dataGroups = []; }
public sealed class DailyChallengeWeeklyPackStatData { public RPGStatType statType; public float bonusPercent; }
