namespace Lanternhold;

public static partial class ModalKey
{
    public const string
        DailyChallenge = "screen_daily_challenge", DailyChallengeLeaderBoard = "screen_daily_challenge_leader_board",
        DailyChallengeRankingReward = "screen_daily_challenge_ranking_reward", DailyChallengeQuest = "screen_daily_challenge_quest",
        DailyChallengeExchange = "screen_daily_challenge_exchange", DailyChallengeWeeklyPack = "screen_daily_challenge_weekly_pack",
        DailyChallengeTutorial = "screen_daily_challenge_mode_tutorial";
}

public static partial class EventName
{
    public static class DailyChallenge
    {
        /// <summary>A battle was scored without being fought.</summary>
        public static readonly Event OnSkip = new("DailyChallenge.OnSkip");
    }
}
