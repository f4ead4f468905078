namespace Lanternhold;

/// <summary>Hands over what came while the player was away.</summary>
[After(typeof(UnlockNotices))]
sealed class WaitingRewards : Feature
{
    public override Task<bool> Ask() => Task.FromResult(MoneyService.ClaimDailyReward(Player.Get<PlayerFeasts>().TakeOver()));
}
