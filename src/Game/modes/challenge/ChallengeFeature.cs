namespace Lanternhold;

sealed class ChallengeFeature : Feature
{
    public ChallengeFeature() : base(FeatureType.DailyChallenge)
    {
        (Window, News, Pays) = (ModalKey.DailyChallengeLeaderBoard, static () => DailyChallengeModeService.IsUntried ? 1 : 0, static () => ResumeCampaignService.HaveResumeData(ModeType.DailyChallenge));
        Door = new(HomeSide.Modes, "effect-rage", "feature", "dailychallenge") { MayEnter = MayEnter, Furnish = static door =>
        {
            door.Object.Add<SeasonClock>();
            GoOnButton.Add(door, ModeType.DailyChallenge);
        } };
        Ways = [new(GoToType.ExchangeDailyChallenge, Window: ModalKey.DailyChallengeExchange)];
    }

    static Task<bool> MayEnter()
    {
        if (TimeService.IsKnown) return Task.FromResult(true);
        UILoader.ShowNotification("common", "internet_require");
        return Task.FromResult(false);
    }

    /// <summary>Whoever comes from a battle sees the neighbours again, and today's ideas.</summary>
    public override Func<Task<bool>>? Return()
    {
        if (!DailyChallengeModeService.IsInDailyChallenge) return null;
        DailyChallengeModeService.IsInDailyChallenge = false;
        // else he wanted to be at home
        return ResumeCampaignService.HaveResumeData(ModeType.DailyChallenge) ? null : Show;
    }

    static async Task<bool> Show()
    {
        await UILoader.ShowModal(ModalKey.DailyChallengeLeaderBoard);
        if (DailyChallengeModeService.TimeLeft > 0) await UILoader.ShowModal(ModalKey.DailyChallenge);
        return true;
    }

    /// <summary>Whoever asks for the idea itself sees that alone, and is at home again after it. Between two weeks there are only neighbours.</summary>
    internal static async Task Enter()
    {
        if (!await MayEnter()) return;
        if (!DailyChallengeModeService.IsToday) await DailyChallengeModeService.GetCurrentSeason();
        await UILoader.ShowModal(DailyChallengeModeService.TimeLeft > 0 ? ModalKey.DailyChallenge : ModalKey.DailyChallengeLeaderBoard);
    }
}

/// <summary>Somebody of the Gloam has had an idea, and tells it to everybody until it was tried, or the day is over. Between two weeks he has none.</summary>
sealed class IdeaCaller : HomeMapUnits
{
    static bool Has => Features.Of(FeatureType.DailyChallenge) is { IsMet: true } && DailyChallengeModeService.IsUntried;

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) => Has && DailyChallengeModeService.TimeLeftToday > 0
        ? [new("home-guest", default, static () => ChallengeFeature.Enter().Forget("Today's idea")) { Calls = true, Title = Texts.Get("feature", "dailychallenge"), Leaves = static () => DailyChallengeModeService.TimeLeftToday }] : [];

    public override void OnHome() { if (Has && !DailyChallengeModeService.IsToday && TimeService.IsKnown) Ask().Forget("The week of today's idea"); }

    static async Task Ask()
    {
        await DailyChallengeModeService.GetCurrentSeason();
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
    }
}

/// <summary>The errands and achievements of bad ideas have a window of their own.</summary>
sealed class ChallengeErrandsFeature : Feature
{
    public ChallengeErrandsFeature() : base(FeatureType.DailyChallenge) =>
        (Window, News, Pays, Collect, IsPaidInBattle) = (ModalKey.DailyChallengeQuest, CountNews, static () => CountNews() > 0, ClaimAll, true);

    static void ClaimAll()
    {
        Player.Get<PlayerDailyChallengeQuest>().ClaimAll();
        Player.Get<PlayerDailyChallengeAchievement>().ClaimAll();
    }

    static int CountNews() => Player.Get<PlayerDailyChallengeQuest>().CountWaiting() + Player.Get<PlayerDailyChallengeAchievement>().CountWaiting();
}

/// <summary>On the door of the bad ideas: which week it is, and how long that lasts or how soon the next one begins.</summary>
sealed class SeasonClock : Component
{
    Text? words;
    DateTime end;
    string week = "";
    long seen = long.MinValue;

    public override void OnCreate()
    {
        words = Assets.Load<Template>("Prefabs/season_clock")!.Create<Text>(Object);
        new Listeners { { EventName.Time.SeasonTurned, Look } }.Begin(EventManager, WhileAlive);
        Look();
    }

    void Look() => Ask().Forget("The week of bad ideas");

    async Task Ask()
    {
        var season = await DailyChallengeModeService.GetCurrentSeason();
        end = season.EndTime;
        week = season.Season == "" ? "" : $"{Texts.Get("daily_challenge", "season")} {season.Season}";
        // it rests until the next one
        if (DailyChallengeModeService.TimeLeft <= 0) (week, end) = ("", (await DailyChallengeModeService.GetNextSeasonStartTime()).StartTime);
    }

    public override void OnFrame()
    {
        if (words == null || seen == TimeService.GetCurrentTime()) return;
        seen = TimeService.GetCurrentTime();
        var left = end == default ? 0 : DailyChallengeModeService.TimeUntil(end);
        words.text = left <= 0 ? week : week == "" ? Texts.Get("daily_challenge", "starts_in", TimeUtils.ToTimeSpanString3(left)) : $"{week} · {TimeUtils.ToTimeSpanString3(left)}";
    }
}
