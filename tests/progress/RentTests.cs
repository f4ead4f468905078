namespace Lanternhold.Tests;

public sealed class RentTests
{
    static float Gold => Of(MoneyType.Gold);
    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin()
    {
        Host.Start();
        TimeService.Ask().Forget();
        FeatureService.SetUnlockFeature(FeatureType.IdleReward, 0, true);
        IdleRewardService.Begin();
    }

    static void GoHome()
    {
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
    }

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
        // who first hears of it finds some hours of it
        Assert.True(IdleRewardService.Claim());
        Assert.Equal(132, Gold);
        MoneyService.SetOne(MoneyType.Gold, 0);
        Time.Suspended(59);
        Assert.False(IdleRewardService.Claim());
        Time.Suspended(10 * 60);
        Assert.True(IdleRewardService.Claim());
        Assert.Equal(5, Gold);
        // the 59 seconds count for the next minute
        Time.Suspended(1);
        Assert.Equal((1, false), (IdleRewardService.GetMinutePass(), IdleRewardService.Claim()));
        Time.Suspended(100_000);
        Assert.Equal(480, IdleRewardService.GetMinutePass());

        Assert.False(IdleRewardService.UpgradeIdleRewardLevel());
        MoneyService.SetOne(MoneyType.IdleTaxUpgradeToken, 1);
        Assert.True(IdleRewardService.UpgradeIdleRewardLevel());
        Assert.True(IdleRewardService.Claim(twice: true));
        Assert.Equal(5 + 2 * 316, Gold);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(8)]
    public void Eight_hours_bring_four_scrolls_however_often_somebody_collects(int times)
    {
        Begin();
        Player.Change<PlayerIdleRewardMode>().lastTimeReceived = TimeService.GetCurrentTime();
        var scrolls = 0f;
        for (var i = 0; i < times; i++)
        {
            Time.Suspended(8 * 3600 / times);
            scrolls += IdleRewardService.GetWaitingList().Where(static reward => reward.resId == (int)MoneyType.RandomScrollItem).Sum(static reward => reward.resNumber);
            Assert.True(IdleRewardService.Claim());
        }
        Assert.Equal(4, scrolls);
    }

    [Fact]
    public void Two_hours_in_advance_are_free_then_take_a_film_then_a_ticket()
    {
        Begin();
        GoHome();
        IdleRewardService.QuickClaim();
        Assert.Equal((66, PurchaseType.Ads), (Gold, IdleRewardService.GetQuickWay()));
        IdleRewardService.QuickClaim();
        Assert.Equal(66, Gold);
        ShopTests.Agree();
        Assert.Equal((132, PurchaseType.None), (Gold, IdleRewardService.GetQuickWay()));
        IdleRewardService.QuickClaim();
        Assert.False(IdleRewardService.ClaimWithSkipTicket());
        MoneyService.SetOne(MoneyType.SkipTicket, 1);
        Assert.True(IdleRewardService.ClaimWithSkipTicket());
        Assert.Equal((198, 0), (Gold, Of(MoneyType.SkipTicket)));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(PurchaseType.Free, IdleRewardService.GetQuickWay());
    }

    [Fact]
    public void A_card_makes_rent_higher_for_a_month_and_a_second_one_only_makes_it_last()
    {
        Begin();
        GoHome();
        // a boost from elsewhere stays whatever happens to cards
        MoneyService.SetOne(MoneyType.BonusIdleTax, 1);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        for (var cards = 1; cards <= 2; cards++)
        {
            // one a day
            Time.Suspended((cards - 1) * TimeUtils.Day);
            IdleCard.Purchase();
            ShopTests.Agree();
            Assert.Equal((2.2f, 12 * TimeUtils.Hour, true, cards), (IdleRewardService.RewardMultiply, IdleRewardService.IdleDurationTime, IdleRewardService.IsFreeDoubleReward(), Of(MoneyType.SkipTicket)));
        }
        Assert.InRange(IdleCard.TimeLeft, 59 * TimeUtils.Day - 60, 59 * TimeUtils.Day);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.Equal(3, Of(MoneyType.SkipTicket));

        Time.Suspended(60 * TimeUtils.Day);
        for (var day = 0; day < 2; day++) EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((2, 8 * TimeUtils.Hour, false, false), (IdleRewardService.RewardMultiply, IdleRewardService.IdleDurationTime, IdleRewardService.IsFreeDoubleReward(), MoneyService.ClaimDailyReward()));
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
    public void One_press_raises_the_rent_as_far_as_stamps_reach()
    {
        Begin();
        MoneyService.SetOne(MoneyType.IdleTaxUpgradeToken, 8);
        // five levels take one each, the next one two
        var help = Features.Behind(ModalKey.IdleReward)!.Help!()!;
        help.Take();
        Assert.Equal((7, 1, 7), (IdleRewardService.Level, Of(MoneyType.IdleTaxUpgradeToken), help.Price!.number));
        Assert.Null(Features.Behind(ModalKey.IdleReward)!.Help!());
    }

    [Fact]
    public void Who_lacks_stamps_is_led_to_the_next_stage_that_has_some()
    {
        Begin();
        GoHome();
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).TakeWhile(static stage => stage <= 102005)) WorldMapService.SetStagePlayingAfterWinning(stage);
        WorldMapService.SetStagePlaying(101001);
        UILoader.ShowModal(ModalKey.IdleReward).Forget();
        Host.Run(1);
        ((ScreenIdleReward)UILoader.TopModal!).upgrade.Click();
        Host.Run(1);
        Assert.IsType<ScreenIdleTaxUpgradeTokenGuide>(UILoader.TopModal).buttonGoToStage.Click();
        Host.Run(1);
        Assert.Equal((ModalKey.PreBattle, 103001), (UILoader.TopModal!.Object.Name, WorldMapService.stagePlaying));
    }
}
