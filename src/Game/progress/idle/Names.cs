namespace Lanternhold;

public static partial class EventName
{
    public static class Menu { public const string ClaimIdleReward = "ClaimIdleReward", IdleRewardUpgradeLevel = "IdleRewardUpgradeLevel"; }
}

public static partial class ModalKey { public const string IdleReward = "screen_idle_reward"; }
