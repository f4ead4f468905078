namespace Lanternhold;

/// <summary>Hands over what came while the player was away; with all else that waits, if there is more.</summary>
sealed class WaitingRewards : Feature
{
    public WaitingRewards() => (Turn, Pays, Collect) = (HomeTurn.Rewards, static () => MoneyService.HasDailyReward, static () => MoneyService.ClaimDailyReward());

    public override Task<bool> Ask()
    {
        var why = Player.Get<PlayerFeasts>().TakeOver();
        return Task.FromResult((why != "" || NotificationService.Waiting.Count < 2) && MoneyService.ClaimDailyReward(why));
    }
}
