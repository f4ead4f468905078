namespace Lanternhold;

public static partial class EventName
{
    public static class Menu
    {
        public static readonly Event ClaimIdleReward = new("ClaimIdleReward"), IdleRewardUpgradeLevel = new("IdleRewardUpgradeLevel"), PurchaseIdleCard = new("PurchaseIdleCard");
    }
}

public static partial class ModalKey
{
    public const string IdleReward = "screen_idle_reward", QuickEarning = "screen_quick_earning", IdleCard = "screen_idle_card",
        ScreenIdleTaxUpgradeTokenGuide = "screen_idle_tax_upgrade_token_guide";
}
