/*
 * Binds the feast's daily quests to their config, quest location, feature and player record.
 */
namespace Lanternhold;

[Kept(DataPlayerType.PlayerEventPetDailyQuest)]
public sealed class PlayerEventPetDailyQuest() : PlayerDayQuest(QuestLocation.EventPetDailyQuest,
    new("events/lucky_ball/event_pet_daily_quest_config", "event_pet_daily_quest") { Feature = FeatureType.LuckyBall });
