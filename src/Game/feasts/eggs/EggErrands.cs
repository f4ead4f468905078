namespace Lanternhold;

[Kept(DataPlayerType.PlayerEasterEggDailyQuest)]
public sealed class PlayerEasterEggDailyQuest() : PlayerDayQuest(QuestLocation.EasterEggDailyQuest,
    new("events/easter_egg/easter_egg_daily_quest_config", "easter_egg_daily_quest") { Feature = FeatureType.EasterEgg, Points = MoneyType.EasterEggPoint, Chests = "quest/daily_chest_config" });

[Kept(DataPlayerType.PlayerEasterEggReskinDailyQuest)]
public sealed class PlayerEasterEggReskinDailyQuest() : PlayerDayQuest(QuestLocation.EasterEggReskinDailyQuest,
    new("events/easter_egg_reskin/easter_egg_reskin_daily_quest_config", "easter_egg_reskin_daily_quest") { Feature = FeatureType.EasterEggReskin, Points = MoneyType.EasterEggPoint, Chests = "quest/daily_chest_config" });
