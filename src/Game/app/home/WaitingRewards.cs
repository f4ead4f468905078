namespace Lanternhold;

/// <summary>Hands over what came while the player was away.</summary>
sealed class WaitingRewards : Feature
{
    public WaitingRewards() => Turn = HomeTurn.Rewards;

    public override Task<bool> Ask() => Task.FromResult(MoneyService.ClaimDailyReward(Player.Get<PlayerFeasts>().TakeOver()));
}
