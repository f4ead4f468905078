namespace Lanternhold;

/// <summary>Errands that count from the first day on and never go.</summary>
public abstract class PlayerLongQuest(QuestLocation location) : PlayerBaseQuest(location)
{
    protected override void TakeOlder(int[] paid, int[] chests)
    {
        foreach (var quest in Line.Quests)
            if (paid.Contains(quest.id)) baseQuest[quest.id] = new() { type = quest.type, progress = quest.required, state = QuestState.Claimed };
    }

    /// <summary>Of each aim that the player can do, the next step.</summary>
    public override List<BaseQuestData> GetListQuest() =>
        Sort(Quests.Where(quest => quest.IsOpen).GroupBy(quest => quest.Aim).Select(steps => steps.FirstOrDefault(step => GetState(step) != QuestState.Claimed) ?? steps.Last()));
}

[Kept(DataPlayerType.PlayerAchievement)] public sealed class PlayerAchievement() : PlayerLongQuest(QuestLocation.Achievement);
[Kept(DataPlayerType.PlayerDailyChallengeAchievement)] public sealed class PlayerDailyChallengeAchievement() : PlayerLongQuest(QuestLocation.DailyChallengeAchievement);
[Kept(DataPlayerType.PlayerMidAutumnAchievement)] public sealed class PlayerMidAutumnAchievement() : PlayerLongQuest(QuestLocation.MidAutumnAchievement);
[Kept(DataPlayerType.PlayerHalloweenAchievement)] public sealed class PlayerHalloweenAchievement() : PlayerLongQuest(QuestLocation.HalloweenAchievement);

/// <summary>Errands that are the same each day.</summary>
public abstract class PlayerDayQuest(QuestLocation location) : PlayerRecurringQuest(location)
{
    public override void OnNewDay() => Renew();
}

[Kept(DataPlayerType.PlayerChristmasDailyQuest)] public sealed class PlayerChristmasDailyQuest() : PlayerDayQuest(QuestLocation.ChristmasDailyQuest);
[Kept(DataPlayerType.PlayerEasterEggDailyQuest)] public sealed class PlayerEasterEggDailyQuest() : PlayerDayQuest(QuestLocation.EasterEggDailyQuest);
[Kept(DataPlayerType.PlayerEasterEggReskinDailyQuest)] public sealed class PlayerEasterEggReskinDailyQuest() : PlayerDayQuest(QuestLocation.EasterEggReskinDailyQuest);
[Kept(DataPlayerType.PlayerEventPetDailyQuest)] public sealed class PlayerEventPetDailyQuest() : PlayerDayQuest(QuestLocation.EventPetDailyQuest);
[Kept(DataPlayerType.PlayerMidAutumnDailyQuest)] public sealed class PlayerMidAutumnDailyQuest() : PlayerDayQuest(QuestLocation.MidAutumnDailyQuest);
[Kept(DataPlayerType.PlayerHalloweenDailyQuest)] public sealed class PlayerHalloweenDailyQuest() : PlayerDayQuest(QuestLocation.HalloweenDailyQuest);

/// <summary>The day of these begins everywhere at the same moment. Who has done all others has done the one about that, too.</summary>
[Kept(DataPlayerType.PlayerDailyChallengeQuest)]
public sealed class PlayerDailyChallengeQuest() : PlayerRecurringQuest(QuestLocation.DailyChallengeQuest)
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
