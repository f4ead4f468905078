namespace Lanternhold;

[Kept(DataPlayerType.PlayerMidAutumnDailyQuest)]
public sealed class PlayerMidAutumnDailyQuest() : PlayerDayQuest(QuestLocation.MidAutumnDailyQuest,
    new("events/mid_autumn/quest_mid_autumn/mid_autumn_daily_quest_config", "mid_autumn_daily_quest") { Feature = FeatureType.MidAutumn });

[Kept(DataPlayerType.PlayerMidAutumnAchievement)]
public sealed class PlayerMidAutumnAchievement() : PlayerLongQuest(QuestLocation.MidAutumnAchievement,
    new("events/mid_autumn/mid_autumn_achievement_config", "mid_autumn_achievement") { Feature = FeatureType.MidAutumn });
