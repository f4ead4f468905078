namespace Lanternhold;

/// <summary>
/// Today's Bad Idea: one strange battle a day, worth more for each trouble that the player switches on, and a week's points compared with those of his
/// neighbours. Here are the season and the ranking; tickets and battles have a file of their own, and so has what places are paid.
/// </summary>
public static partial class DailyChallengeModeService
{
    static PlayerDailyChallenge Own => Player.Get<PlayerDailyChallenge>();
    static DailyChallengeCommonConfig Common => DailyChallengeCommonConfig.Current;

    /// <summary>The season that runs, as last heard; nothing before somebody has asked.</summary>
    public static SeasonConfigData? seasonConfigData { get; private set; }

    /// <summary>The day on which that was heard: each has ideas of its own.</summary>
    static long heardOn;

    /// <summary>Whether the ideas that are known are still today's.</summary>
    public static bool IsToday => seasonConfigData != null && heardOn == Day;

    static long Day => TimeService.GetCurrentDayGmt0();

    /// <summary>The player comes from a battle, and wants to see the neighbours.</summary>
    public static bool IsInDailyChallenge { get; set; }

    static DailyChallengeModeService() => Host.AtEnd(static () => (seasonConfigData, heardOn, IsInDailyChallenge, StagePlaying, place) = (null, 0, false, 0, default));

    // ---- the season

    public static async Task<SeasonConfigData> GetCurrentSeason()
    {
        var season = Seasons.Watch(await BackendManager.GetDataFromFunction<SeasonConfigData>("get_current_season", isShowLogicCode: false));
        // a week that was asked for too late is no new one
        if (int.TryParse(season.Season, out var number) && number > Own.id) BeginSeason(number);
        // a reply that says nothing doesn't end the week that is known
        if (season.Season != "" || seasonConfigData == null) (seasonConfigData, heardOn) = (season, Day);
        if (season.Season != "" && Own.hero == 0) AskForHero().Forget("The hero of the week");
        return season;
    }

    static async Task AskForHero()
    {
        if (await BackendManager.GetDataFromFunctionInt("get_current_daily_challenge_hero_pack_id", isShowLogicCode: false) is not (> 0 and var hero)) return;
        Player.Change<PlayerDailyChallenge>().hero = hero;
        EventManager.Emit(EventName.Shop.PackPurchased);
    }

    /// <summary>Only looked at: it begins when it begins.</summary>
    public static async Task<SeasonConfigData> GetNextSeasonStartTime() => Seasons.Watch(await BackendManager.GetDataFromFunction<SeasonConfigData>("get_next_season", isShowLogicCode: false));

    /// <summary>Seconds until its end; none when nobody answers.</summary>
    public static async Task<long> GetCurrentSeasonDuration() => TimeUntil((await GetCurrentSeason()).EndTime);

    public static long TimeLeft => seasonConfigData == null ? 0 : TimeUntil(seasonConfigData.EndTime);

    /// <summary>Seconds for which today's ideas can be tried: until midnight GMT, or the end of the week if that is known.</summary>
    public static long TimeLeftToday
    {
        get
        {
            var day = TimeService.IsKnown ? (Day + 1) * TimeUtils.Day - TimeService.GetCurrentTimeGmt0() : 0;
            return IsToday ? Math.Clamp(TimeLeft, 0, day) : day;
        }
    }

    /// <summary>The backend's times are GMT and say so nowhere.</summary>
    internal static long TimeUntil(DateTime time) => new DateTimeOffset(time, TimeSpan.Zero).ToUnixTimeSeconds() - TimeService.GetCurrentTimeGmt0();

    static void BeginSeason(int number)
    {
        (Player.Change<PlayerDailyChallenge>().id, Own.hero) = (number, 0);
        PackFamilies.ChallengeExchange.Bought.Reset();
        PackFamilies.ChallengeHeroes.Bought.Reset();
    }

    // ---- the ranking

    /// <summary>The player's tier; -1 for whoever was never there.</summary>
    public static async Task<int> GetRankInfo() =>
        (await Rows<BackendDailyChallengeSeasonRanking>("daily_challenge_season_ranking")).FirstOrDefault()?.Rank
        ?? (await Rows<BackendDailyChallengeRanking>("daily_challenge_ranking")).FirstOrDefault()?.Rank ?? -1;

    /// <summary>How he stands this week; nothing before his first battle.</summary>
    public static async Task<BackendDailyChallengeSeasonRanking?> GetCurrentSeasonRankInfo() => (await Rows<BackendDailyChallengeSeasonRanking>("daily_challenge_season_ranking")).FirstOrDefault();

    static Task<List<T>> Rows<T>(string table) => BackendManager.client.Read<T>(table, "uid", LoginActionWrapper.GetUserId());

    public static Task<PlayerDailyChallengeRankingTopInfo> GetPlayerRankingTopInfo() => BackendManager.GetDataFromFunction<PlayerDailyChallengeRankingTopInfo>("get_player_rank_top_info");

    /// <summary>The first hundred of a tier; on a Monday morning still those of last week.</summary>
    public static async Task<List<PlayerDailyChallengeRankingInfo>> GetLeaderBoard(int rank)
    {
        var now = await Board("get_leader_board_by_ranking");
        return now.Count > 0 ? now : await Board("get_leader_board_by_ranking_all_time");

        async Task<List<PlayerDailyChallengeRankingInfo>> Board(string procedure) =>
            (await BackendManager.GetDataFromFunction<ListPlayerDailyChallengeRankingInfo>(procedure, new { input_rank = Math.Max(0, rank) })).Allrankingdata;
    }

    /// <summary>All that the board of neighbours shows, the player's own part in it as well.</summary>
    public static async Task<ChallengeBoard> GetBoard()
    {
        await KeptCalls.Settled();
        await BackendManager.CallVoidFunction("check_and_create_new_ranking_user", new { input_user_name = LoginActionWrapper.GetUserName() });
        await GetCurrentSeason();
        var rank = await GetRankInfo();
        var (own, neighbours) = (await GetPlayerRankingTopInfo(), await GetLeaderBoard(rank));
        Own.CheckAchievementReachTier(rank);
        Own.CheckAchievementReachTop((await Rows<BackendDailyChallengeTopHistory>("daily_challenge_top_history")).Count);
        place = (Math.Max(0, rank), own.Top > 0 ? own.Top : neighbours.FindIndex(static one => one.Uid == LoginActionWrapper.GetUserId()) + 1);
        return new(place.Rank, place.Top, own, neighbours);
    }
}

/// <param name="Top">The player's place; 0 without one.</param>
public sealed record ChallengeBoard(int Rank, int Top, PlayerDailyChallengeRankingTopInfo Own, List<PlayerDailyChallengeRankingInfo> Neighbours);
