namespace Lanternhold;

sealed class BallMoney : FeatureMoney
{
    public BallMoney() : base(FeatureType.LuckyBall, MoneyType.LuckyBallGachaChip,
        MoneyType.LuckySpinGachaChip, MoneyType.LuckyBallSilverTicket, MoneyType.LuckyBallPremiumTicket, MoneyType.LuckyBallSpecialBall, MoneyType.LuckyBallGrowthFundPoint)
    {
        Owned = [MoneyType.LuckyBallMiniGamePetCard, MoneyType.LuckyBallMiniGameBreakEgg, MoneyType.LuckyBallMiniGameSlotMachine];
        Daily = new() { [MoneyType.LuckyBallDailyGachaChip] = MoneyType.LuckyBallGachaChip };
        PaysWhile = static () => EventService.IsRunning(GameEvent.EventType.LuckyBall);
        SpentIn = new() { [MoneyType.LuckyBallSilverTicket] = "screen_exchange_shop_event_pet", [MoneyType.LuckyBallPremiumTicket] = "screen_exchange_shop_event_pet" };
    }
}
