namespace Lanternhold;

public static partial class GrowthFunds
{
    public static readonly EventFund
        MidAutumn = new("mid_autumn", GameEvent.EventType.MidAutumn, MoneyType.MidAutumnGrowthFundPoint, events + "mid_autumn/shop_growth_fund_mid_autumn", events + "mid_autumn/shop_growth_purchase_mid_autumn", Player.Get<PlayerMidAutumnGrowthFund>);
}

[Kept(DataPlayerType.PlayerMidAutumnGrowthFund)] public sealed class PlayerMidAutumnGrowthFund() : PlayerEventFund(GameEvent.EventType.MidAutumn);
