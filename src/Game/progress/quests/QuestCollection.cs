namespace Lanternhold;

/// <summary>What errands are about. Those of a day, those of a week and the long ones ask for the same things in other amounts.</summary>
[Content("Collection/quest/quest_kind_config")]
public sealed class QuestKindCollection
{
    public QuestKind[] dataGroups = [];

    public static QuestKind? Find(string name) => Array.Find(Assets.Load<QuestKindCollection>()?.dataGroups ?? [], kind => kind.name == name);
}

public sealed class QuestKind
{
    /// <summary>Also the key of its text.</summary>
    public string name = "";
    public SubjectType type;

    /// <summary>Only this kind of enemy counts; 0 for all.</summary>
    public int unit;
    [Field(Names = typeof(Picture))] public string sprite = "";

    /// <summary>The feature where it is done; without one it is the campaign.</summary>
    public FeatureType? questGoToType;

    public long Total => Player.Get<PlayerDeeds>().GetTotal(type, unit);

    /// <summary>The player can go there.</summary>
    public bool IsOpen => questGoToType is not { } feature || FeatureService.IsUnlockFeature(feature) && FeatureService.LeadsSomewhere(feature);

    /// <summary>"Win 3 battles". What is to be done once has a text of its own.</summary>
    public string GetDescription(int required) => string.Format((required == 1 ? Texts.Find("quest", name + "_1") : null) ?? Texts.Get("quest", unit > 0 ? "enemy" : name),
        U.FormatAmount(required), unit > 0 ? Texts.Get("unit", $"unit_{unit}") : "");
}

/// <summary>The errands of one list, and the chests that they open.</summary>
[Content("Collection/quest/daily_quest_config"), Content("Collection/quest/weekly_quest_config"), Content("Collection/quest/achievement_config")]
public sealed class QuestCollection
{
    /// <summary>How many are asked for at a time; 0 for all.</summary>
    public int count;

    /// <summary>What each one pays that does not say otherwise.</summary>
    public RewardWithBonus[] rewards = [];
    public ChestQuestConfig[] chests = [];
    public BaseQuestData[] dataGroups = [];
}

public sealed class BaseQuestData
{
    public int id;
    public string kind = "";
    public int required;
    public RewardWithBonus[]? rewards;

    [NotStored] public QuestKind? Kind => field ??= QuestKindCollection.Find(kind);
}

public sealed class ChestQuestConfig
{
    public int id;

    /// <summary>Opens after so many errands.</summary>
    public int chestPoint;
    public RewardWithBonus[] rewards = [];
}
