namespace Lanternhold;

public static partial class ModalKey { public const string Quest = "screen_quest"; }

public static partial class EventName
{
    /// <summary>Something was paid, of which list.</summary>
    public static class Quest
    {
        public const string
            ClaimDailyQuestReward = "ClaimDailyQuestReward", ClaimWeeklyQuestReward = "ClaimWeeklyQuestReward", ClaimAchievement = "ClaimAchievement",
            ClaimDailyChallengeQuestReward = "ClaimDailyChallengeQuestReward", ClaimDailyChallengeAchievement = "ClaimDailyChallengeAchievement",
            ClaimChest = "ClaimChest", WatchAdsSuccessQuest = "WatchAdsSuccessQuest";
    }
}
