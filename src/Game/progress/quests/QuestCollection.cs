namespace Lanternhold;

public enum CompareQuest { Smaller, Equal, Bigger }

/// <summary>The errands of a list, in the order in which they are drawn.</summary>
[Content("Collection/quest/daily_quest_config"), Content("Collection/quest/weekly_quest_config"), Content("Collection/quest/achievement_config")]
[Content("Collection/daily_challenge/daily_challenge_achievement_config"), Content("Collection/daily_challenge_mode/daily_challenge_quest_config")]
[Content("Collection/events/*_daily_quest_config"), Content("Collection/events/*_achievement_config")]
public sealed class QuestCollection { public BaseQuestData[] dataGroups = []; }

public sealed class BaseQuestData
{
    /// <summary>The pool from which it is drawn; 0 for those that come each day.</summary>
    public int group;

    /// <summary>Its place among those that are equally far.</summary>
    public int order;
    public int id;

    /// <summary>What it counts. Also the key of its text.</summary>
    public SubjectType type;
    public int required;
    public QuestCondition[] condition = [];

    /// <summary>Places of the conditions that all steps towards one long aim share.</summary>
    public int[] compareParams = [];
    public Reward[] rewards = [];
    [Field(Names = typeof(Picture))] public string sprite = "";
    public QuestGoToType questGoToType;

    /// <summary>What the steps towards one long aim have in common.</summary>
    [NotStored] public string Aim => $"{type} {string.Join(' ', compareParams.Select(place => condition[place].conditionValue))}";

    /// <summary>The player can do it now.</summary>
    [NotStored] public bool IsOpen => QuestReports.IsReported(type) && GoToService.CanGo(questGoToType);

    /// <summary>What was asked for is a film, and he has none any more: it only has to be taken.</summary>
    [NotStored] public bool IsGift => questGoToType == QuestGoToType.ShowAdsQuest && AdsService.HasNoAds;

    /// <summary>Whether a report counts. What nobody was particular about always does.</summary>
    public bool Takes(ReadOnlySpan<float> values)
    {
        if (condition.Length == 0 || values.Length == 0) return true;
        if (condition.Length != values.Length) Log.Error($"Errand {id} about {type} has {condition.Length} conditions, but {values.Length} are reported");
        if (condition.Length < values.Length) return false;
        for (var i = 0; i < values.Length; i++) if (!condition[i].Holds(values[i])) return false;
        return true;
    }

    /// <summary>"Win 3 battles". The text has places for the conditions, and for the number last; where any will do it may be simpler.</summary>
    public string GetDescription() =>
        Texts.Get("quest", IsForAny && Texts.Find("quest", $"{type}_any") != null ? $"{type}_any" : $"{type}", [.. condition.Select(part => part.Text), U.FormatAmount(required)]);

    bool IsForAny => Array.Exists(condition, static part => part is { compare: CompareQuest.Bigger, conditionValue: 0 });

    /// <summary>What Pim has noted beside it, if anything.</summary>
    [NotStored] public string Words => Texts.Find("quest", $"{type}_words") ?? "";
}

/// <summary>What an errand is particular about.</summary>
public sealed class QuestCondition
{
    public CompareQuest compare;
    public int conditionValue;

    /// <summary>The table and key of its text; without them it is the number.</summary>
    public string category = "", key = "";

    [NotStored] public string Text => key == "" ? U.FormatAmount(conditionValue) : Texts.Get(category, key);

    public bool Holds(float value) => compare switch
    {
        CompareQuest.Smaller => value <= conditionValue,
        CompareQuest.Equal => value == conditionValue,
        _ => value >= conditionValue,
    };
}

/// <summary>The pools that a stage opens. They only ever add up.</summary>
[Content("Collection/quest/daily_unlock_config"), Content("Collection/quest/weekly_unlock_config")]
public sealed class QuestUnlockPoolCollection
{
    public QuestUnlockPoolConfig[] dataGroups = [];

    public List<int> GetAllPoolId(int milestone) =>
        [.. dataGroups.Where(row => row.mileStone <= milestone).SelectMany(row => row.poolList).Select(pool => pool.poolId)];
}

public sealed class QuestUnlockPoolConfig
{
    public int mileStone;
    public PoolIntList[] poolList = [];
}

public sealed class PoolIntList { public int poolId; }

/// <summary>The errands that come each day.</summary>
[Content("Collection/quest/daily_random_quest_pool_config")]
public sealed class DailyRandomQuestPoolCollection { public DailyRandomQuestPoolConfig dataGroups = new(); }
public sealed class DailyRandomQuestPoolConfig { public int[] idList = []; }

[Content("Collection/quest/daily_chest_config"), Content("Collection/quest/weekly_chest_config")]
public sealed class ChestQuestCollection { public ChestQuestConfig[] dataGroups = []; }

public sealed class ChestQuestConfig
{
    public int id;

    /// <summary>Opens after so many errands.</summary>
    public int chestPoint;
    public RewardWithBonus[] rewards = [];

    /// <summary>Nothing that is good for nothing yet.</summary>
    public Reward[] GetRewards() =>
        [.. rewards.Select(static reward => reward.GetReward(WorldMapService.MapsPassed)).Where(static reward => reward.resType != ResourceType.MoneyType || Features.HasUse((MoneyType)reward.resId))];
}
