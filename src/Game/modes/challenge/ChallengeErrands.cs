namespace Lanternhold;

[Kept(DataPlayerType.PlayerDailyChallengeAchievement)]
public sealed class PlayerDailyChallengeAchievement() : PlayerLongQuest(QuestLocation.DailyChallengeAchievement,
    new("daily_challenge/daily_challenge_achievement_config", "daily_challenge_achievement") { Feature = FeatureType.DailyChallenge, Claimed = EventName.Quest.ClaimDailyChallengeAchievement });

/// <summary>The day of these begins everywhere at the same moment. Who has done all others has done the one about that, too.</summary>
[Kept(DataPlayerType.PlayerDailyChallengeQuest)]
public sealed class PlayerDailyChallengeQuest() : PlayerRecurringQuest(QuestLocation.DailyChallengeQuest,
    new("daily_challenge_mode/daily_challenge_quest_config", "daily_challenge_quest") { Feature = FeatureType.DailyChallenge, Bonus = MoneyType.DailyChallengeQuestBonusX, Claimed = EventName.Quest.ClaimDailyChallengeQuestReward })
{
    public override void OnBegin() => EventManager.Listen(EventName.Time.ResetDailyFeatureGMT, () => { Renew(); Save(); });

    internal override void AddQuestProgress(BaseQuestData quest, int value, ReadOnlySpan<float> conditions)
    {
        var before = GetState(quest);
        base.AddQuestProgress(quest, value, conditions);
        if (GetState(quest) == before || quest.type == SubjectType.FinishAllQuestDailyChallenge || Quests.Where(other => GetState(other) == QuestState.Doing).ToList() is not [var last]) return;
        do PublisherService.NotifyListener(SubjectType.FinishAllQuestDailyChallenge);
        while (last.type == SubjectType.FinishAllQuestDailyChallenge && GetState(last) == QuestState.Doing);
    }
}
