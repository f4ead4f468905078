namespace Lanternhold;

/// <summary>What the lists of errands differ in: where their errands are, and what belongs to them.</summary>
/// <param name="Path">Below the folder "Collection".</param>
/// <param name="Source">What its rewards are noted under.</param>
public sealed record QuestLine(string Path, string Source)
{
    static readonly Dictionary<QuestLocation, QuestLine> lines = new()
    {
        [QuestLocation.DailyQuest] = new("quest/daily_quest_config", "daily_quest")
            { Points = MoneyType.DailyChestPoint, Chests = "quest/daily_chest_config", Pools = "quest/daily_unlock_config", Claimed = EventName.Quest.ClaimDailyQuestReward },
        [QuestLocation.WeeklyQuest] = new("quest/weekly_quest_config", "weekly_quest")
            { Points = MoneyType.WeekChestPoint, Chests = "quest/weekly_chest_config", Pools = "quest/weekly_unlock_config", Claimed = EventName.Quest.ClaimWeeklyQuestReward },
        [QuestLocation.Achievement] = new("quest/achievement_config", "achievement") { Claimed = EventName.Quest.ClaimAchievement },
        [QuestLocation.DailyChallengeQuest] = new("daily_challenge_mode/daily_challenge_quest_config", "daily_challenge_quest")
            { Feature = FeatureType.DailyChallenge, Bonus = MoneyType.DailyChallengeQuestBonusX, Claimed = EventName.Quest.ClaimDailyChallengeQuestReward },
        [QuestLocation.DailyChallengeAchievement] = new("daily_challenge/daily_challenge_achievement_config", "daily_challenge_achievement")
            { Feature = FeatureType.DailyChallenge, Claimed = EventName.Quest.ClaimDailyChallengeAchievement },
        [QuestLocation.ChristmasDailyQuest] = new("events/christmas/christmas_daily_quest_config", "christmas_daily_quest") { Feature = FeatureType.LuckyDraw },
        [QuestLocation.EasterEggDailyQuest] = new("events/easter_egg/easter_egg_daily_quest_config", "easter_egg_daily_quest") { Feature = FeatureType.EasterEgg },
        [QuestLocation.EasterEggReskinDailyQuest] = new("events/easter_egg_reskin/easter_egg_reskin_daily_quest_config", "easter_egg_reskin_daily_quest") { Feature = FeatureType.EasterEggReskin },
        [QuestLocation.EventPetDailyQuest] = new("events/lucky_ball/event_pet_daily_quest_config", "event_pet_daily_quest") { Feature = FeatureType.LuckyBall },
        [QuestLocation.MidAutumnDailyQuest] = new("events/mid_autumn/quest_mid_autumn/mid_autumn_daily_quest_config", "mid_autumn_daily_quest") { Feature = FeatureType.MidAutumn },
        [QuestLocation.MidAutumnAchievement] = new("events/mid_autumn/mid_autumn_achievement_config", "mid_autumn_achievement") { Feature = FeatureType.MidAutumn },
        [QuestLocation.HalloweenDailyQuest] = new("events/halloween/halloween_daily_quest_config", "halloween_daily_quest") { Feature = FeatureType.Halloween },
        [QuestLocation.HalloweenAchievement] = new("events/halloween/halloween_achievement_config", "halloween_achievement") { Feature = FeatureType.Halloween },
    };

    public static QuestLine Of(QuestLocation location) => lines[location];

    /// <summary>Its errands count once this is open and has its window.</summary>
    public FeatureType? Feature { get; init; }

    /// <summary>Counts the errands that were paid, for the chests.</summary>
    public MoneyType? Points { get; init; }
    public string Chests { get; init; } = "";

    /// <summary>Which pools a stage opens.</summary>
    public string Pools { get; init; } = "";

    /// <summary>What the rewards are multiplied by, while the player has it.</summary>
    public MoneyType? Bonus { get; init; }

    /// <summary>Told after something was paid.</summary>
    public Event? Claimed { get; init; }

    public bool IsOpen => Feature is not { } feature || FeatureService.IsUnlockFeature(feature) && FeatureService.LeadsSomewhere(feature);

    public BaseQuestData[] Quests => Load<QuestCollection>(Path)?.dataGroups ?? [];
    public ChestQuestConfig[] ChestConfigs => Chests == "" ? [] : Load<ChestQuestCollection>(Chests)?.dataGroups ?? [];

    /// <summary>The pools that the player has opened.</summary>
    public List<int> GetAllPoolId() =>
        Load<QuestUnlockPoolCollection>(Pools)?.GetAllPoolId(WorldMapService.StageDifficultyOriginId(WorldMapService.GetStageMaxReached())) ?? [];

    static T? Load<T>(string path) where T : class => Assets.Load<T>("Collection/" + path);
}
