using System.Text.Json.Nodes;

namespace Lanternhold;

public enum QuestState { Claimed, Doing, Done }
public enum ChestState { Locked, Open, Claimed }

/// <summary>How far an errand is.</summary>
public sealed class QuestProgress
{
    /// <summary>What it counts. Should its number ever stand for something else, that begins anew.</summary>
    public SubjectType type;
    [Key("0")] public long progress;
    [Key("1")] public QuestState state = QuestState.Doing;
}

/// <summary>
/// A list of errands, and how far each is. What was paid is noted in the same step in which the rewards are granted,
/// so that nothing is ever paid twice or lost.
/// </summary>
public abstract class PlayerBaseQuest(QuestLocation location, QuestLine line) : PlayerRecord
{
    /// <summary>Those of which something was done.</summary>
    [Key("0")] public Dictionary<int, QuestProgress> baseQuest = [];

    public QuestLocation Location => location;

    public QuestLine Line => line;

    /// <summary>Those that count now.</summary>
    public IEnumerable<BaseQuestData> Quests => Line.IsOpen ? Line.Quests.Where(IsAsked) : [];

    protected virtual bool IsAsked(BaseQuestData quest) => true;

    /// <summary>Those to show: what the player can do, the ones first that wait to be paid, and last those that were.</summary>
    public virtual List<BaseQuestData> GetListQuest() => Sort(Quests.Where(IsShown));

    /// <summary>The player can do it, or has done it while it still counted.</summary>
    protected bool IsShown(BaseQuestData quest) => quest.IsOpen && (Line.Counts || GetState(quest) != QuestState.Doing);

    protected List<BaseQuestData> Sort(IEnumerable<BaseQuestData> quests) => [.. quests.OrderByDescending(GetState).ThenBy(quest => quest.order).ThenBy(quest => quest.id)];

    public override void OnLoad() => QuestReports.Refresh();

    // ---- progress

    QuestProgress? Find(BaseQuestData quest) => baseQuest.GetValueOrDefault(quest.id) is { } found && found.type == quest.type ? found : null;

    public long GetProgress(BaseQuestData quest) => quest.IsGift ? quest.required : Find(quest)?.progress ?? 0;

    QuestProgress Note(BaseQuestData quest) => Find(quest) ?? (baseQuest[quest.id] = new() { type = quest.type });

    /// <summary>One that has come to ask for less is done with what was done.</summary>
    public QuestState GetState(BaseQuestData quest) =>
        Find(quest) is { state: not QuestState.Doing and var state } ? state : GetProgress(quest) >= quest.required ? QuestState.Done : QuestState.Doing;

    /// <summary>Something was done that the errand counts, if it is not too particular.</summary>
    internal virtual void AddQuestProgress(BaseQuestData quest, int value, ReadOnlySpan<float> conditions)
    {
        if (GetState(quest) != QuestState.Doing || !quest.Takes(conditions)) return;
        var found = Note(quest);
        found.progress += value;
        found.state = found.progress >= quest.required ? QuestState.Done : QuestState.Doing;
        Save();
    }

    // ---- rewards

    /// <summary>What it pays him: no points of a fund before funds are open. Those that come between two cycles count for the next.</summary>
    public Reward[] GetRewards(BaseQuestData quest)
    {
        var times = Line.Bonus is { } bonus ? Math.Max(1, MoneyService.GetMoney(bonus).number) : 1;
        var rewards = Features.HasUse(MoneyType.QuestGrowthFundPoint) ? quest.rewards : Array.FindAll(quest.rewards, static reward => (reward.resType, reward.resId) != (ResourceType.MoneyType, (int)MoneyType.QuestGrowthFundPoint));
        return Array.ConvertAll(rewards, reward => { var own = reward.GetCopy(); own.resNumber *= times; return own; });
    }

    /// <summary>The one of which the least is left to do, of those that were begun.</summary>
    public BaseQuestData? GetNearest() => GetListQuest().Where(quest => GetState(quest) == QuestState.Doing && GetProgress(quest) > 0).MaxBy(quest => (float)GetProgress(quest) / quest.required);

    /// <summary>How many were paid, of how many that the player can do by now.</summary>
    public (int Claimed, int All) CountClaimed()
    {
        var open = Quests.Where(quest => quest.IsOpen).ToList();
        return (open.Count(quest => GetState(quest) == QuestState.Claimed), open.Count);
    }

    /// <summary>How many errands and chests wait to be paid.</summary>
    public virtual int CountWaiting() => GetListQuest().Count(quest => GetState(quest) == QuestState.Done);

    /// <summary>Pays an errand that is done; false when there is nothing to pay.</summary>
    public bool Claim(BaseQuestData quest) => Pay(Quests.Contains(quest) ? Take(quest) : []);

    public bool ClaimAll() => Pay(TakeAll());

    /// <summary>The player meets it for the first time: what he has done by then is paid at home, and he finds what is still ahead.</summary>
    internal virtual void Begin()
    {
        while (TakeAll() is { Length: > 0 } paid) MoneyService.AddDailyReward(paid);
        Save();
    }

    /// <summary>All that waits. It counts as paid.</summary>
    protected virtual Reward[] TakeAll() => RewardsService.FixDuplicateRewards(GetListQuest().SelectMany(Take));

    protected virtual Reward[] Take(BaseQuestData quest)
    {
        if (!IsAsked(quest) || GetState(quest) != QuestState.Done) return [];
        Note(quest).state = QuestState.Claimed;
        return GetRewards(quest);
    }

    protected bool Pay(Reward[] rewards)
    {
        if (rewards.Length == 0) return false;
        Save();
        RewardsService.RecieveManyRewards(rewards, source: "quest", sourceId: Line.Source);
        if (Line.Claimed is { } claimed) EventManager.Emit(claimed);
        return true;
    }

    // ---- saves of earlier versions

    /// <summary>They kept lists of the errands that were paid, and of the chests that were opened.</summary>
    protected internal override string OfOlder(string text)
    {
        if (JsonNode.Parse(text) is not JsonObject old || old["1"] is not JsonArray paid || old["2"] is not JsonArray chests) return text;
        var news = (PlayerBaseQuest)Activator.CreateInstance(GetType())!;
        news.TakeOlder([.. paid.GetValues<int>()], [.. chests.GetValues<int>()]);
        return Json.Write(news);
    }

    protected abstract void TakeOlder(int[] paid, int[] chests);
}
