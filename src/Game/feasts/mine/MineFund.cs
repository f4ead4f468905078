namespace Lanternhold;

public static partial class GrowthFunds
{
    public static readonly EventFund
        Halloween = new("halloween", GameEvent.EventType.Halloween, MoneyType.HalloweenGrowthFundPoint, events + "halloween/halloween_shop_growth_fund", events + "halloween/halloween_shop_growth_purchase", Player.Get<PlayerHalloweenGrowthFund>);
}

[Kept(DataPlayerType.PlayerHalloweenGrowthFund)] public sealed class PlayerHalloweenGrowthFund() : PlayerEventFund(GameEvent.EventType.Halloween);
