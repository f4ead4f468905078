namespace Lanternhold.Tests;

public sealed class GiftTests
{
    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin()
    {
        Host.Start();
        TimeService.Ask().Forget();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
    }

    [Fact]
    public void Each_gift_at_the_door_takes_a_film_and_the_next_day_has_others()
    {
        Begin();
        FreeRewardService.Watch();
        Host.Run(1);
        // who leaves a film gets nothing
        UILoader.TopModal!.OnPressPop();
        Host.Run(1);
        Assert.Equal((0, 0), (FreeRewardService.Next, Of(MoneyType.Gold)));
        var gifts = FreeRewardService.Gifts;
        foreach (var gift in gifts)
        {
            var (money, reward) = ((MoneyType)gift.reward.resId, gift.Grown());
            var before = Of(money);
            FreeRewardService.Watch();
            ShopTests.Agree();
            Assert.True(money == MoneyType.RandomScrollItem || Of(money) == before + reward.resNumber);
        }
        Assert.Equal((gifts.Length, false), (FreeRewardService.Next, FreeRewardService.IsNotification()));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(FreeRewardService.IsNotification());
    }

    [Fact]
    public void Time_played_brings_gifts_once_a_day_and_a_handshake_brings_the_rest()
    {
        Begin();
        MoneyService.SetOne(MoneyType.XPlayReward, 2);
        var time = Player.Change<PlayerTime>();
        time.timeStampOnlineADay = 10 * 60 - 1;
        Assert.True(PlayRewardService.ClaimAll());
        Assert.False(PlayRewardService.ClaimAll());
        Assert.Equal((10, 0), (Of(MoneyType.Stamina), Of(MoneyType.ResearchPoint)));
        time.timeStampOnlineADay++;
        Assert.True(PlayRewardService.ClaimAll());
        Assert.Equal(4, Of(MoneyType.ResearchPoint));

        var film = PlayRewardService.Rows.Single(PlayRewardService.IsFilm);
        PlayRewardService.Watch(film);
        ShopTests.Agree();
        Assert.Equal(2, Of(MoneyType.Chip));
        Assert.Equal(0, PlayRewardService.CountNews());

        PlayRewardService.ClaimInstantly();
        ShopTests.Agree();
        Assert.Equal((10, 4, 4, 10, false), (Of(MoneyType.Stamina), Of(MoneyType.ResearchPoint), Of(MoneyType.Chip), Of(MoneyType.Gem), PlayRewardService.HasRest()));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(PlayRewardService.HasRest());
    }

    [Fact]
    public void The_purse_hears_of_a_prize_also_when_the_wheel_is_closed_before_it_rests()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Chip, 12);
        UILoader.ShowModal(ModalKey.Wheel).Forget();
        Host.Run(1);
        var window = (ScreenWheel)UILoader.TopModal!;
        window.spin10.Click();
        Assert.Equal(2, LuckyWheelService.Chips);
        window.spin.Click();
        Assert.Equal(2, LuckyWheelService.Chips);
        window.OnPressPop().Forget();
        // the wheel stands, its prize is not shown yet: nobody leaves without it
        window.OnPressPop().Forget();
        Host.Run(1);
        Assert.True(UILoader.IsShowModal(ModalKey.Toast));

        window.spin.Click();
        var heard = 0;
        EventManager.Listen(EventName.Resources.UpdateResource, () => heard++);
        UILoader.RemoveAllModals();
        Host.Run(.1f);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void Who_turns_the_wheel_in_the_morning_presses_once_more_for_his_prizes()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Chip, 3);
        Features.Of(FeatureType.LuckyWheel)!.Idle!()!.Take();
        Host.Run(5);
        Assert.Equal((0, true), (LuckyWheelService.Chips, UILoader.IsCurrentModal(ModalKey.Toast)));
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(2);
        Assert.True(UILoader.IsNoModalShowed());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void Spins_are_paid_at_once_and_what_did_not_come_for_long_comes(int times)
    {
        Begin();
        MoneyService.SetOne(MoneyType.Chip, 200);
        MoneyService.SetOne(MoneyType.XLuckyWheelReward, 2);
        var won = new List<int>();
        while (LuckyWheelService.Spin(times) is { } wins) won.AddRange(wins.Select(win => win.Index));
        Assert.Equal((200, 0), (won.Count, LuckyWheelService.Chips));
        var prizes = LuckyWheelService.Prizes;
        Assert.Equal(prizes.Length, won.Distinct().Count());
        var gems = Array.FindIndex(prizes, prize => prize.rewards[0].resId == (int)MoneyType.Gem);
        Assert.Equal(won.Count(index => index == gems) * prizes[gems].GetReward().resNumber * 2, Of(MoneyType.Gem));
    }

    [Fact]
    public void Each_day_another_great_prize_is_on_the_wheel()
    {
        Begin();
        HashSet<int> great = [];
        for (var day = 1; day <= 3; day++)
        {
            TimeService.Source = () => Task.FromResult<DateTime?>(new(2026, 3, day));
            TimeService.Ask().Forget();
            Host.Run(.1f);
            great.Add(LuckyWheelService.Prizes.Single(static prize => prize.IsGreat).GetReward().resId);
        }
        Assert.Equal(3, great.Count);
    }
}
