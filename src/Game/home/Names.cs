namespace Lanternhold;

public static partial class EventName
{
    public static partial class HomeMap
    {
        /// <summary>The player has seen how a story ended.</summary>
        public static readonly Event PopSuccessDialogResult = new("HomeMap.PopSuccessHiddenRewardResult");

        /// <summary>Puts the hero beside the flag of a stage, or anywhere.</summary>
        public static readonly Event<int> TeleToStageId = new("HomeMap.TeleToStageId");
        /// <inheritdoc cref="TeleToStageId"/>
        public static readonly Event<Vector2> TeleToPosition = new("HomeMap.TeleToPosition");
    }
}

public static partial class ModalKey
{
    public const string
        ScreenHomeEventDialog = "screen_home_event_dialog", ScreenHomeDialogResult = "screen_home_dialog_result",
        ScreenHomeHiddenRewardQuest = "screen_home_hidden_reward_quest", ScreenHomeHiddenRewardQuestResult = "screen_home_hidden_reward_quest_result",
        ScreenHomeQuestBattleConfirm = "screen_home_quest_battle_confirm", ScreenHomeQuestTransport = "screen_home_quest_transport",
        ScreenGatheringSpotReward = "screen_gathering_spot_reward", ScreenGatheringSpotRewardUpgrade = "screen_gathering_spot_reward_upgrade",
        ScreenGatheringSpotRewardAuto = "screen_gathering_spot_reward_auto", ScreenHomeSelectDifficulty = "screen_home_select_difficulty",
        QuickTravel = "screen_quick_travel";
}
