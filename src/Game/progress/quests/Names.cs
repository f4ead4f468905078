namespace Lanternhold;

public static partial class ModalKey { public const string Quest = "screen_quest"; }

public static partial class EventName
{
    /// <summary>Something was paid, of which list.</summary>
    public static class Quest
    {
        public static readonly Event
            ClaimDailyQuestReward = new("ClaimDailyQuestReward"), ClaimWeeklyQuestReward = new("ClaimWeeklyQuestReward"), ClaimAchievement = new("ClaimAchievement"),
            ClaimDailyChallengeQuestReward = new("ClaimDailyChallengeQuestReward"), ClaimDailyChallengeAchievement = new("ClaimDailyChallengeAchievement"),
            ClaimChest = new("ClaimChest"), WatchAdsSuccessQuest = new("WatchAdsSuccessQuest");
    }
}
