namespace Lanternhold;

public enum QuestState { Claimed, Doing, Done }
public enum ChestState { Locked, Open, Claimed }

/// <summary>
/// A list of errands. What was done of them follows from the player's <see cref="PlayerDeeds"/>; only what was paid is kept.
/// It is noted in the same step in which the rewards are granted, so that none is ever paid twice or lost.
/// </summary>
public abstract class PlayerBaseQuest : PlayerRecord
{
    /// <summary>The errands that are asked for now, and how much had been done of each when it came.</summary>
    [Key("0")] public Dictionary<int, long> baseQuest = [];

    /// <summary>Those that were paid, and the chests that were opened.</summary>
    [Key("1")] public List<int> claimed = [];
    [Key("2")] public List<int> claimedChests = [];

    protected abstract string Path { get; }

    protected QuestCollection Collection => Assets.Load<QuestCollection>(Path) ?? new();

    /// <summary>Those that count now.</summary>
    public virtual IEnumerable<BaseQuestData> Quests => Collection.dataGroups.Where(quest => baseQuest.ContainsKey(quest.id) && quest.Kind != null);

    /// <summary>Those to show, the ones first that wait to be paid, and last those that were.</summary>
    public virtual List<BaseQuestData> GetListQuest() => Sort(Quests);

    protected List<BaseQuestData> Sort(IEnumerable<BaseQuestData> quests) => [.. quests.OrderByDescending(GetState).ThenBy(quest => quest.id)];

    public int GetProgress(BaseQuestData quest) => (int)Math.Clamp(quest.Kind!.Total - baseQuest.GetValueOrDefault(quest.id), 0, quest.required);

    public QuestState GetState(BaseQuestData quest) =>
        claimed.Contains(quest.id) ? QuestState.Claimed : GetProgress(quest) >= quest.required ? QuestState.Done : QuestState.Doing;

    // ---- chests

    public IReadOnlyList<ChestQuestConfig> Chests => Collection.chests;

    /// <summary>Errands that were paid; they open the chests.</summary>
    public int ChestPoint => claimed.Count;

    public ChestState GetChestState(ChestQuestConfig chest) =>
        claimedChests.Contains(chest.id) ? ChestState.Claimed : ChestPoint >= chest.chestPoint ? ChestState.Open : ChestState.Locked;

    // ---- rewards

    public Reward[] GetRewards(BaseQuestData quest) => (quest.rewards ?? Collection.rewards).Grown();
    public Reward[] GetRewards(ChestQuestConfig chest) => chest.rewards.Grown();

    /// <summary>How many errands and chests wait to be paid.</summary>
    public int CountWaiting() => Quests.Count(quest => GetState(quest) == QuestState.Done) + Chests.Count(chest => GetChestState(chest) == ChestState.Open);

    /// <summary>Pays an errand that is done; false when there is nothing to pay.</summary>
    public bool Claim(BaseQuestData quest) => Pay(Take(quest));

    public bool Claim(ChestQuestConfig chest) => Pay(Take(chest));

    public bool ClaimAll() => Pay(TakeAll());

    /// <summary>All that waits, also in the chests that open with it. It counts as paid.</summary>
    protected Reward[] TakeAll()
    {
        var rewards = Quests.ToList().SelectMany(Take).ToList();
        rewards.AddRange(Chests.SelectMany(Take));
        return RewardsService.FixDuplicateRewards(rewards);
    }

    Reward[] Take(BaseQuestData quest)
    {
        if (!Quests.Contains(quest) || GetState(quest) != QuestState.Done) return [];
        claimed.Add(quest.id);
        OnClaim();
        return GetRewards(quest);
    }

    Reward[] Take(ChestQuestConfig chest)
    {
        if (GetChestState(chest) != ChestState.Open) return [];
        claimedChests.Add(chest.id);
        return GetRewards(chest);
    }

    protected virtual void OnClaim() { }

    bool Pay(Reward[] rewards)
    {
        if (rewards.Length == 0) return false;
        Save();
        RewardsService.RecieveManyRewards(rewards, source: "quest", sourceId: Key);
        return true;
    }
}
