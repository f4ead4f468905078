namespace Lanternhold;

public static partial class EventName { public static class FreeRewards { public static readonly Event<int> WatchRewardSuccess = new("WatchRewardSuccess"); } }
public static partial class ModalKey { public const string FreeReward = "screen_free_reward"; }
