namespace Lanternhold.Tests;

public sealed class RentTests
{
    static float Gold => MoneyService.GetMoney(MoneyType.Gold).number;

    [Fact]
    public void Rent_waits_by_the_minute_for_eight_hours_and_stamps_raise_it()
    {
        Host.Start();
        TimeService.Ask().Forget();
        IdleRewardService.Begin();
        Time.Suspended(600);
        // not before the feature is open
        Assert.False(IdleRewardService.Claim());
        FeatureService.SetUnlockFeature(FeatureType.IdleReward, 0, true);
        IdleRewardService.Begin();
        Time.Suspended(59);
        Assert.False(IdleRewardService.Claim());
        Time.Suspended(10 * 60);
        Assert.True(IdleRewardService.Claim());
        Assert.Equal(22, Gold);
        // the 59 seconds count for the next minute
        Time.Suspended(1);
        Assert.Equal(1, IdleRewardService.GetMinutePass());
        Time.Suspended(100_000);
        Assert.Equal(480, IdleRewardService.GetMinutePass());

        Assert.False(IdleRewardService.UpgradeIdleRewardLevel());
        MoneyService.SetOne(MoneyType.IdleTaxUpgradeToken, 1);
        Assert.True(IdleRewardService.UpgradeIdleRewardLevel());
        Assert.True(IdleRewardService.Claim());
        Assert.Equal(22 + 1272, Gold);

        // two hours in advance, once a day for nothing
        Assert.True(IdleRewardService.QuickClaim());
        Assert.Equal(22 + 1272 + 318, Gold);
        Assert.False(IdleRewardService.QuickClaim());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(IdleRewardService.CanQuickClaimFree());
    }
}
