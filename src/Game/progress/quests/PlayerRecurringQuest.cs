namespace Lanternhold;

/// <summary>Errands that come anew after a while. Those that were paid open chests.</summary>
public abstract class PlayerRecurringQuest(QuestLocation location, QuestLine line) : PlayerBaseQuest(location, line)
{
    /// <summary>Chests that were opened. Whether others can be follows from the points.</summary>
    [Key("2")] public Dictionary<int, ChestState> claimDict = [];

    protected override void TakeOlder(int[] paid, int[] chests) => claimDict = chests.Distinct().ToDictionary(id => id, _ => ChestState.Claimed);

    /// <summary>Seconds until new ones come.</summary>
    public virtual long TimeLeft => TimeService.TimeToTomorrow();

    internal override void Begin()
    {
        Renew();
        Save();
    }

    /// <summary>All begin anew. What was done but not collected waits at home.</summary>
    protected virtual void Renew()
    {
        // also of a feast whose stalls have closed while he was away
        MoneyService.AddDailyReward(RewardsService.FixDuplicateRewards([.. Line.Quests.Where(static quest => quest.IsOpen).SelectMany(Take), .. TakeAll()]));
        if (ChestPoint > 0) MoneyService.SetOne(Line.Points!.Value, 0);
        baseQuest.Clear();
        claimDict.Clear();
        QuestReports.Refresh();
    }

    // ---- chests

    public IReadOnlyList<ChestQuestConfig> Chests => Line.ChestConfigs;

    /// <summary>Errands that were paid. Both hunts count with the same points: they are those of the one of whose errands something was done.</summary>
    public int ChestPoint => Line.Points is { } points && (Line.Feast == null || baseQuest.Count > 0) ? (int)MoneyService.GetMoney(points).number : 0;

    public ChestState GetChestState(ChestQuestConfig chest) =>
        claimDict.GetValueOrDefault(chest.id) == ChestState.Claimed ? ChestState.Claimed : ChestPoint >= chest.chestPoint ? ChestState.Open : ChestState.Locked;

    public override int CountWaiting() => base.CountWaiting() + Chests.Count(chest => GetChestState(chest) == ChestState.Open);

    public bool Claim(ChestQuestConfig chest)
    {
        if (!Pay(Take(chest))) return false;
        EventManager.Emit(EventName.Quest.ClaimChest);
        return true;
    }

    /// <summary>Also what is in the chests that open with it.</summary>
    protected override Reward[] TakeAll() => RewardsService.FixDuplicateRewards([.. base.TakeAll(), .. Chests.SelectMany(Take)]);

    protected override Reward[] Take(BaseQuestData quest)
    {
        var rewards = base.Take(quest);
        // the rewards tell about it
        if (rewards.Length > 0 && Line.Points is { } points) MoneyService.playerMoney.AddOne(points, 1, isEmitEvent: false);
        return rewards;
    }

    Reward[] Take(ChestQuestConfig chest)
    {
        if (GetChestState(chest) != ChestState.Open) return [];
        claimDict[chest.id] = ChestState.Claimed;
        return chest.GetRewards();
    }
}

/// <summary>The errands of today: some that always come, and others from the pools that the player has opened.</summary>
[Kept(DataPlayerType.PlayerDailyQuest)]
public sealed class PlayerDailyQuest() : PlayerRecurringQuest(QuestLocation.DailyQuest, new("quest/daily_quest_config", "daily_quest")
    { Points = MoneyType.DailyChestPoint, Chests = "quest/daily_chest_config", Pools = "quest/daily_unlock_config", Claimed = EventName.Quest.ClaimDailyQuestReward })
{
    [Key("1")] public List<int> questList = [];

    /// <summary>Errands have begun for the player, though he may not have been told yet.</summary>
    [Key("3")] public bool hasBegun;

    protected override bool IsAsked(BaseQuestData quest) => questList.Contains(quest.id);

    public override void OnBegin() => EventManager.Listen(EventName.WorldMap.PassedMap, Fill);

    internal override void Begin()
    {
        hasBegun = true;
        base.Begin();
    }

    public override void OnNewDay() => Renew();

    protected override void Renew()
    {
        base.Renew();
        questList.Clear();
        Fill();
    }

    /// <summary>Asks for more until the list is full, each about something else. Only what the player can do comes up, so it may stay short until more is open.</summary>
    public void Fill()
    {
        var asked = Quests.Select(quest => quest.type).ToHashSet();
        var (always, pools) = (Assets.Load<DailyRandomQuestPoolCollection>()?.dataGroups.idList ?? [], Line.GetAllPoolId());
        // the better ones of a kind stand first
        var open = Line.Quests.Where(quest => quest.IsOpen && (always.Contains(quest.id) || pools.Contains(quest.group)) && asked.Add(quest.type)).ToList();
        var first = open.RemoveAll(quest => always.Contains(quest.id) && Ask(quest));
        while (U.GetRandomAndRemove(open) is { } quest && Ask(quest)) first++;
        if (first == 0) return;
        QuestReports.Refresh();
        Save();
    }

    bool Ask(BaseQuestData quest)
    {
        if (questList.Count >= GameConstant.DAILY_QUEST_MAX) return false;
        questList.Add(quest.id);
        return true;
    }
}

/// <summary>The errands of this week: one pool of all that the player has opened.</summary>
[Kept(DataPlayerType.PlayerWeeklyQuest)]
public sealed class PlayerWeeklyQuest() : PlayerRecurringQuest(QuestLocation.WeeklyQuest, new("quest/weekly_quest_config", "weekly_quest")
    { Points = MoneyType.WeekChestPoint, Chests = "quest/weekly_chest_config", Pools = "quest/weekly_unlock_config", Claimed = EventName.Quest.ClaimWeeklyQuestReward })
{
    [Key("1")] public int group = 1;

    protected override bool IsAsked(BaseQuestData quest) => quest.group == group;

    public override long TimeLeft => Math.Max(0, Player.Get<PlayerTime>().GetWeeklyResetTime() + 1 - TimeService.GetCurrentTime());

    public override void OnNewWeek() => Renew();

    protected override void Renew()
    {
        base.Renew();
        var others = Line.GetAllPoolId();
        others.Remove(group);
        if (others.Count > 0) group = Rng.Game.Pick(others);
    }
}
