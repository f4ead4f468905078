namespace Lanternhold;

/// <summary>Errands that come anew after a while: some of the collection, each about something else.</summary>
public abstract class PlayerRecurringQuest : PlayerBaseQuest
{
    /// <summary>Seconds until new ones come.</summary>
    public abstract long TimeLeft { get; }

    protected void Renew()
    {
        // what was done but not collected waits at home
        MoneyService.AddDailyReward(TakeAll());
        baseQuest.Clear();
        claimed.Clear();
        claimedChests.Clear();
        Fill();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    /// <summary>Errands come, if there are not enough of them yet. The first ones of all know what the player did before he knew of them.</summary>
    public void Begin() => Fill(isFirst: baseQuest.Count == 0);

    /// <summary>Asks for more until the list is full. Only what the player can do comes up, so it may stay short until more is open.</summary>
    void Fill(bool isFirst = false)
    {
        var asked = Quests.Select(quest => quest.kind).ToHashSet();
        var left = Collection.dataGroups.Where(quest => quest.Kind is { IsOpen: true } && !asked.Contains(quest.kind)).ToList();
        for (var count = asked.Count; count < Collection.count && U.GetRandomAndRemove(left) is { } quest; count++)
        {
            baseQuest[quest.id] = isFirst ? 0 : quest.Kind!.Total;
            left.RemoveAll(other => other.kind == quest.kind);
        }
        Save();
    }
}

/// <summary>The errands of today.</summary>
[Kept(DataPlayerType.PlayerDailyQuest)]
public sealed class PlayerDailyQuest : PlayerRecurringQuest
{
    public override void OnNewDay() => Renew();

    protected override string Path => "Collection/quest/daily_quest_config";
    public override long TimeLeft => TimeService.TimeToTomorrow();

    protected override void OnClaim() => Player.Get<PlayerDeeds>().Count(SubjectType.CompleteDailyQuest);
}

/// <summary>The errands of this week.</summary>
[Kept(DataPlayerType.PlayerWeeklyQuest)]
public sealed class PlayerWeeklyQuest : PlayerRecurringQuest
{
    public override void OnNewWeek() => Renew();

    protected override string Path => "Collection/quest/weekly_quest_config";
    public override long TimeLeft => Math.Max(0, Player.Get<PlayerTime>().GetWeeklyResetTime() + 1 - TimeService.GetCurrentTime());
}

/// <summary>Errands that count from the first day on and never go. Of each kind that the player can do, the next step is shown.</summary>
[Kept(DataPlayerType.PlayerAchievement)]
public sealed class PlayerAchievement : PlayerBaseQuest
{
    protected override string Path => "Collection/quest/achievement_config";

    public override IEnumerable<BaseQuestData> Quests => Collection.dataGroups.Where(quest => quest.Kind is { IsOpen: true });

    public override List<BaseQuestData> GetListQuest() =>
        Sort(Quests.GroupBy(quest => quest.kind).Select(steps => steps.FirstOrDefault(step => GetState(step) != QuestState.Claimed) ?? steps.Last()));
}
