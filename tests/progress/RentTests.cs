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

    [Fact]
    public void Rent_goes_on_after_a_clock_was_put_back()
    {
        Host.Start();
        FeatureService.SetUnlockFeature(FeatureType.IdleReward, 0, true);
        var now = new DateTime(2027, 1, 1);
        TimeService.Source = () => Task.FromResult<DateTime?>(now);
        TimeService.Ask().Forget();
        IdleRewardService.Begin();
        now = now.AddYears(-1);
        TimeService.Ask().Forget();
        IdleRewardService.Begin();
        Time.Suspended(600);
        Assert.Equal(10, IdleRewardService.GetMinutePass());
    }

    [Fact]
    public void The_window_shows_what_a_press_takes_now()
    {
        Host.Start();
        TimeService.Ask().Forget();
        FeatureService.SetUnlockFeature(FeatureType.IdleReward, 0, true);
        MoneyService.SetOne(MoneyType.IdleTaxUpgradeToken, 1000);
        MoneyService.SetOne(MoneyType.SkipTicket, 1);
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        UILoader.ShowModal(ModalKey.IdleReward).Forget();
        Host.Run(1);
        var window = (ScreenIdleReward)UILoader.TopModal!;
        window.upgrade.Click();
        Host.Step();
        Assert.Equal($"{IdleRewardService.GetUpgradeCostRequire()!.number}", window.upgrade.price);
        Assert.Equal(string.Format(Texts.Get("idle", "level"), 2), window.level.text);

        IdleRewardService.QuickClaim();
        Host.Step();
        Assert.Equal("1", window.quick.price);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Host.Step();
        Assert.Equal(Texts.Get("idle", "free"), window.quick.price);
    }
}
