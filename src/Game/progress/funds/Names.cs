namespace Lanternhold;

public static partial class EventName
{
    public static class Funds
    {
        /// <summary>The second row of a fund is the player's; gifts of one were taken.</summary>
        public static readonly Event PurchaseGrowthPack = new("PurchaseGrowthPack"), ClaimAllGrowth = new("ClaimAllGrowth");
    }
}

public static partial class ModalKey
{
    public const string AllGrowthFund = "screen_all_growth_fund";
}
