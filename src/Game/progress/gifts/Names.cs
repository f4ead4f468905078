namespace Lanternhold;

public static partial class EventName { public static class FreeRewards { public const string WatchRewardSuccess = "WatchRewardSuccess"; } }
public static partial class ModalKey { public const string FreeReward = "screen_free_reward"; }
