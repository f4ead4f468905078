namespace Lanternhold;

public static partial class GrowthFunds
{
    public static readonly EventFund
        LuckyBall = new("lucky_ball", GameEvent.EventType.LuckyBall, MoneyType.LuckyBallGrowthFundPoint, events + "lucky_ball/shop_growth_fund_lucky_ball", events + "lucky_ball/shop_growth_purchase_lucky_ball", Player.Get<PlayerLuckyBallGrowthFund>);
}

[Kept(DataPlayerType.PlayerLuckyBallGrowthFund)] public sealed class PlayerLuckyBallGrowthFund() : PlayerEventFund(GameEvent.EventType.LuckyBall);
