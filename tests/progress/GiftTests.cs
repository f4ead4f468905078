namespace Lanternhold.Tests;

public sealed class GiftTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
    DateTime now = new(2026, 6, 1, 8, 0, 0);

    public void Dispose()
    {
        Host.End();
        Directory.Delete(folder, recursive: true);
    }

    void Begin()
    {
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        SetTime(now);
    }

    void SetTime(DateTime time)
    {
        now = time;
        TimeService.Source = () => Task.FromResult<DateTime?>(now);
        TimeService.Ask();
    }

    [Fact]
    public void A_gift_waits_for_its_time_also_over_a_restart()
    {
        Begin();
        Assert.True(FreeRewardService.Take());
        Assert.False(FreeRewardService.Take());
        Assert.Equal(5 * 60, FreeRewardService.TimeLeft);
        Preferences.Flush();
        now = now.AddMinutes(3);
        Begin();
        Assert.Equal(2 * 60, FreeRewardService.TimeLeft);
        // a clock that was put back
        SetTime(now.AddDays(-2));
        Assert.True(FreeRewardService.Take());
        while (FreeRewardService.Next < FreeRewardService.Gifts.Length)
        {
            SetTime(now.AddHours(2));
            Assert.True(FreeRewardService.Take());
        }
        SetTime(now.AddHours(2));
        Assert.False(FreeRewardService.Take());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(FreeRewardService.Take());
    }

    [Fact]
    public void A_gift_waits_while_the_time_is_not_known()
    {
        Begin();
        Assert.True(FreeRewardService.Take());
        Preferences.Flush();
        Host.End();
        Host.Start();
        Preferences.Open(folder);
        Assert.False(TimeService.IsKnown);
        Assert.False(FreeRewardService.Take());
    }

    [Fact]
    public void The_purse_hears_of_a_prize_also_when_the_wheel_is_closed_before_it_rests()
    {
        Begin();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        UILoader.ShowModal(ModalKey.Wheel).Forget();
        Host.Run(1);
        var window = (ScreenWheel)UILoader.TopModal!;
        window.spin.Click();
        window.OnPressPop().Forget();
        // the wheel stands, its prize is not shown yet: nobody leaves without it
        window.OnPressPop().Forget();
        Host.Run(1);
        Assert.True(UILoader.IsShowModal(ModalKey.Toast));

        MoneyService.SetOne(MoneyType.Chip, 1);
        window.spin.Click();
        var heard = 0;
        EventManager.Listen(EventName.Resources.UpdateResource, () => heard++);
        UILoader.RemoveAllModals();
        Host.Run(.1f);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void A_spin_is_paid_at_once_and_what_did_not_come_for_long_comes()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Chip, 200);
        var won = new HashSet<int>();
        for (var spins = 0; spins < 201; spins++)
        {
            Assert.Equal(spins == 0, LuckyWheelService.IsFreeSpin());
            var (index, reward) = LuckyWheelService.Spin()!.Value;
            won.Add(index);
            Assert.True(MoneyService.GetMoney((MoneyType)reward.resId).number >= reward.resNumber);
        }
        Assert.Null(LuckyWheelService.Spin());
        Assert.Equal(0, MoneyService.GetMoney(MoneyType.Chip).number);
        Assert.Equal(LuckyWheelService.Prizes.Length, won.Count);
    }
}
