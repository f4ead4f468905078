namespace Lanternhold;

[Kept(DataPlayerType.PlayerHalloweenDailyQuest)]
public sealed class PlayerHalloweenDailyQuest() : PlayerDayQuest(QuestLocation.HalloweenDailyQuest,
    new("events/halloween/halloween_daily_quest_config", "halloween_daily_quest") { Feature = FeatureType.Halloween });

[Kept(DataPlayerType.PlayerHalloweenAchievement)]
public sealed class PlayerHalloweenAchievement() : PlayerLongQuest(QuestLocation.HalloweenAchievement,
    new("events/halloween/halloween_achievement_config", "halloween_achievement") { Feature = FeatureType.Halloween });
