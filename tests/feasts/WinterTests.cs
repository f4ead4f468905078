namespace Lanternhold.Tests;

public sealed class WinterTests
{
    const MoneyType candy = MoneyType.CandyCone;

    static PlayerChristmasRoll Table => Player.Change<PlayerChristmasRoll>();

    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin(string time = "2026-12-24 12:00")
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo(time);
        MoneyService.SetOne(candy, 1000);
    }

    [Fact]
    public void The_hundredth_turn_without_a_winter_thing_brings_one_also_in_the_middle_of_ten()
    {
        Begin();
        Table.numberGacha = 95;
        // whatever comes by chance is no winter thing
        foreach (var plate in ChristmasService.Plates.Where(plate => plate.IsItem).Skip(1)) Table.rewardDict[plate.id] = plate.limit;
        var only = ChristmasService.Plates.First(plate => plate.IsItem);
        Assert.Equal(5, ChristmasService.GetInsurance());
        var won = ChristmasService.Roll(10)!;
        Assert.Equal(10, won.Count);
        Assert.Contains(won.Take(5), roll => roll.index == only.id);
        Assert.Single(won, roll => roll.index == only.id);
        Assert.Null(ChristmasService.GetInsurance());
        Assert.DoesNotContain(Enumerable.Range(0, 20).SelectMany(_ => ChristmasService.Roll(1)!), roll => ChristmasService.Plates[roll.index].IsItem);
    }

    [Fact]
    public void What_the_table_gives_is_the_players_while_the_candle_still_walks()
    {
        Begin();
        UILoader.ShowModal(ModalKey.Christmas).Forget();
        Host.Run(1);
        var window = (ScreenChristmas)UILoader.TopModal!;
        var before = Player.Get<PlayerMoney>().EarnDict.Values.Sum();
        window.buttonRollX10.Click();
        Assert.True(Of(candy) < 1000);
        Assert.True(Player.Get<PlayerMoney>().EarnDict.Values.Sum() > before);
        var left = Of(candy);
        // a second press ends the wait and buys nothing
        window.buttonRollX10.Click();
        Host.Run(.2f);
        Assert.Equal((left, true), (Of(candy), UILoader.IsShowModal(ModalKey.Toast)));
    }

    /// <summary>The chances behind the i are those of the draw.</summary>
    [Fact]
    public void Plates_come_as_often_as_their_weights_say()
    {
        Begin();
        MoneyService.SetOne(candy, 1e6f);
        foreach (var plate in ChristmasService.Plates.Where(plate => plate.IsItem)) Table.rewardDict[plate.id] = plate.limit;
        var left = ChristmasService.Left;
        const int turns = 20000;
        var counts = Enumerable.Range(0, turns / 10).SelectMany(_ => ChristmasService.Roll(10)!).CountBy(roll => roll.index).ToDictionary();
        foreach (var plate in left)
        {
            var chance = plate.weight / left.Sum(other => other.weight);
            Assert.InRange(counts.GetValueOrDefault(plate.id), turns * chance - 5 * MathF.Sqrt(turns * chance), turns * chance + 5 * MathF.Sqrt(turns * chance));
        }
    }

    [Fact]
    public void A_door_a_day_waits_until_it_is_opened()
    {
        Begin("2026-12-20 12:00");
        var days = ChristmasService.Days;
        Assert.False(ChristmasService.Open(days[1]));
        Assert.Equal((true, false), (ChristmasService.Open(days[0]), ChristmasService.Open(days[0])));
        foreach (var _ in (int[])[1, 2]) EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(1, ChristmasService.Today);
        Assert.True(ChristmasService.Open(days[1]));
        Home.GoTo("2027-01-01");
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((-1, 2), (ChristmasService.Today, ChristmasService.CountOpened));
        Assert.Null(ChristmasService.Roll(1));
        Assert.True(PackFamilies.ChristmasEquipment.IsOffered);
    }

    [Fact]
    public void Errands_count_while_the_feast_runs_and_are_paid_while_its_stalls_trade()
    {
        Begin("2026-12-31 23:59:50");
        var errands = Player.Get<PlayerChristmasDailyQuest>();
        void Win() => PublisherService.NotifyListener(SubjectType.CampaignWin, 2);
        Win();
        Assert.Equal(1, errands.CountWaiting());
        Home.GoTo("2027-01-01");
        EventManager.Emit(EventName.Feasts.Changed);
        PublisherService.NotifyListener(SubjectType.PickFavorCount, 6);
        Assert.Equal(1, errands.CountWaiting());
        Assert.True(errands.ClaimAll());
        Home.GoTo("2027-02-01");
        Assert.Empty(errands.GetListQuest());
    }

    [Fact]
    public void Nobody_is_paid_in_candy_before_he_can_go_to_the_feast()
    {
        Home.Begin();
        Home.GoTo("2026-12-24 12:00");
        PublisherService.NotifyListener(SubjectType.CampaignWin, 2);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.DoesNotContain(Player.Get<PlayerDailyReward>().dailyRewards, static reward => reward.resId == (int)candy);
    }

    /// <summary>While the stalls trade he gets what he has earned, and afterwards gold for it.</summary>
    [Theory, InlineData("2027-01-02", MoneyType.CandyCone, 10), InlineData("2027-01-05", MoneyType.Gold, 10 * 30 + 3 * 150)]
    public void What_was_done_on_the_last_night_is_paid_whenever_the_player_comes_back(string back, MoneyType money, float number)
    {
        Begin("2026-12-31 20:00");
        Player.Get<PlayerFeasts>().Look();
        MoneyService.SetOne(candy, 0);
        PublisherService.NotifyListener(SubjectType.CampaignWin, 2);
        PublisherService.NotifyListener(SubjectType.PickFavorCount, 6);
        Home.GoTo(back);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Player.Get<PlayerFeasts>().Look();
        Assert.Contains(Player.Get<PlayerDailyReward>().dailyRewards, reward => ((MoneyType)reward.resId, reward.resNumber) == (money, number));
    }

    [Fact]
    public void At_the_end_of_the_last_night_the_table_is_cleared_and_the_stalls_stay()
    {
        Begin("2026-12-31 23:59:55");
        Features.All.First(feature => feature.GetType().Name == "CalendarFeature").AtHome(new SceneObject("home"));
        UILoader.ShowModal(ModalKey.Christmas).Forget();
        Host.Run(2);
        var window = (ScreenChristmas)UILoader.TopModal!;
        Assert.Equal((true, 6), (window.roll.Object.ActiveSelf, window.tabs.Tabs.Count));
        Host.Run(5);
        Assert.Equal((false, true), (window.roll.Object.ActiveSelf, UILoader.TopModal == window));
        Assert.InRange(window.tabs.Tabs.Count, 3, 4);
    }

    /// <summary>Of two feasts the one that ends is left, also where the other begins in that second.</summary>
    [Theory, InlineData(ModalKey.Christmas, -1, true), InlineData(ModalKey.Christmas, 1, true), InlineData(ModalKey.MidAutumn, -1, false)]
    public void Nobody_is_led_out_of_a_feast_because_another_ends(string window, int begins, bool leaves)
    {
        Begin("2027-01-03 23:59:55");
        var end = EventService.GetEvent(GameEvent.EventType.Christmas)!.CloseTime;
        EventService.UpdateEvent(GameEvent.EventType.MidAutumn, new() { eventId = 7, startTime = begins < 0 ? end - TimeUtils.Day : end + begins, endTime = end + TimeUtils.Day });
        Features.All.First(feature => feature.GetType().Name == "CalendarFeature").AtHome(new SceneObject("home"));
        UILoader.ShowModal(window).Forget();
        Host.Run(7);
        Assert.Equal(leaves, UILoader.IsShowModal(ModalKey.ConfirmExitEvent));
    }

    /// <summary>Who sits in the window when the stalls close is told, and led home.</summary>
    [Fact]
    public void The_end_of_the_feast_is_told_to_who_is_there()
    {
        Begin("2027-01-03 23:59:55");
        Scenes.Register(SceneConstant.HomeScene, () => new SceneObject("home").Add<HomeSceneInit>());
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(2);
        Assert.True(UILoader.TopScreen!.Object.GetAll<ButtonEventFeature>().Single().Object.ActiveInHierarchy);
        UILoader.ShowModal(ModalKey.Christmas).Forget();
        Host.Run(4);
        Assert.True(UILoader.IsCurrentModal(ModalKey.ConfirmExitEvent));
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(.5f);
        // his candy has become gold, and he need not come home once more to see it
        Assert.Equal(30000, ((ScreenShowReward)UILoader.TopModal!).Property.rewards.Single(reward => reward.resId == (int)MoneyType.Gold).resNumber);
        Assert.Empty(UILoader.TopScreen!.Object.GetAll<ButtonEventFeature>());
        Assert.Equal(0, Of(candy));
    }
}
