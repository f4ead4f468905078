namespace Lanternhold;

/// <summary>Errands that count from the first day on and never go.</summary>
public abstract class PlayerLongQuest(QuestLocation location, QuestLine line) : PlayerBaseQuest(location, line)
{
    protected override void TakeOlder(int[] paid, int[] chests)
    {
        foreach (var quest in Line.Quests)
            if (paid.Contains(quest.id)) baseQuest[quest.id] = new() { type = quest.type, progress = quest.required, state = QuestState.Claimed };
    }

    /// <summary>Of each aim that the player can do, the next step.</summary>
    public override List<BaseQuestData> GetListQuest() =>
        Sort(Quests.Where(IsShown).GroupBy(quest => quest.Aim).Select(steps => steps.FirstOrDefault(step => GetState(step) != QuestState.Claimed) ?? steps.Last()));
}

[Kept(DataPlayerType.PlayerAchievement)]
public sealed class PlayerAchievement() : PlayerLongQuest(QuestLocation.Achievement,
    new("quest/achievement_config", "achievement") { Claimed = EventName.Quest.ClaimAchievement });

/// <summary>Errands that are the same each day.</summary>
public abstract class PlayerDayQuest(QuestLocation location, QuestLine line) : PlayerRecurringQuest(location, line)
{
    public override void OnNewDay() => Renew();
}
