namespace Lanternhold;

[Kept(DataPlayerType.PlayerChristmasDailyQuest)]
public sealed class PlayerChristmasDailyQuest() : PlayerDayQuest(QuestLocation.ChristmasDailyQuest,
    new("events/christmas/christmas_daily_quest_config", "christmas_daily_quest") 
        { Feast = GameEvent.EventType.Christmas, Points = MoneyType.ChristmasPoint, Chests = "quest/daily_chest_config" });
