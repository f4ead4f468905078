namespace Lanternhold;

public static partial class EventName { public static class FreeRewards { public static readonly Event WatchRewardSuccess = new("WatchRewardSuccess"), PlayRewardAdsSuccess = new("PlayRewardAdsSuccess"); } }
public static partial class ModalKey { public const string FreeReward = "screen_free_reward"; }
