namespace Lanternhold;

sealed class ChallengeFeature : Feature
{
    public ChallengeFeature() : base(FeatureType.DailyChallenge)
    {
        Window = ModalKey.DailyChallengeLeaderBoard;
        Door = new(HomeSide.Modes, "effect-rage", "feature", "dailychallenge") { MayEnter = MayEnter, Furnish = static door => door.Object.Add<SeasonClock>() };
        Ways = [new(GoToType.ExchangeDailyChallenge, Window: ModalKey.DailyChallengeExchange)];
    }

    static Task<bool> MayEnter()
    {
        if (TimeService.IsKnown) return Task.FromResult(true);
        UILoader.ShowNotification("common", "internet_require");
        return Task.FromResult(false);
    }

    /// <summary>Whoever comes from a battle sees the neighbours again, and today's ideas.</summary>
    public override async Task<bool> Return()
    {
        if (!DailyChallengeModeService.IsInDailyChallenge) return false;
        DailyChallengeModeService.IsInDailyChallenge = false;
        await UILoader.ShowModal(Window);
        if (DailyChallengeModeService.TimeLeft > 0) await UILoader.ShowModal(ModalKey.DailyChallenge);
        return true;
    }
}

/// <summary>The errands and achievements of bad ideas have a window of their own.</summary>
sealed class ChallengeErrandsFeature : Feature
{
    public ChallengeErrandsFeature() : base(FeatureType.DailyChallenge) => (Window, News) = (ModalKey.DailyChallengeQuest, CountNews);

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
        Ask().Forget("The week of bad ideas");
    }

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
