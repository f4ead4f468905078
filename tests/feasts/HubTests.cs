namespace Lanternhold.Tests;

public sealed class HubTests
{
    /// <summary>The first five cost 10, 15, 20, 25 and 30, those after them 40, 50 and so on.</summary>
    [Theory]
    [InlineData(0, 1, 10)]
    [InlineData(2, 3, 75)]
    [InlineData(4, 3, 120)]
    [InlineData(9, 0, 0)]
    public void What_gets_dearer_costs_the_sum_of_its_steps(int bought, int count, float price)
    {
        Home.Begin();
        var offer = new ScreenPurchaseCostIncreaseProperty(new(MoneyType.Gold, 1), new(MoneyType.Gem, 1), 10, () => 10 - bought,
            [new() { purchaseTime = 1, baseCost = 10, bonusCost = 5 }, new() { purchaseTime = 6, baseCost = 40, bonusCost = 10 }], _ => { });
        Assert.Equal(price, offer.GetPrice(count));
        // he can choose as many as he can pay, and never more than there are
        MoneyService.SetOne(MoneyType.Gem, price);
        Assert.Equal(count, offer.GetMost());
        MoneyService.SetOne(MoneyType.Gem, 10000);
        Assert.Equal(10 - bought, offer.GetMost());
    }

    /// <summary>Errands and the fund of the feast that is on are paid at home, with all else that waits there.</summary>
    [Fact]
    public void One_press_at_home_takes_what_a_feast_owes()
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo("2026-10-20 12:00");
        var hub = Features.All.First(feature => feature.GetType().Name == "HubFeature");
        // what its stalls give away comes first
        Assert.Equal((true, true), (hub.IsOn, hub.Pays!()));
        hub.Collect!();
        Assert.False(hub.Pays!());
        MoneyService.SetOne(MoneyType.HalloweenPickaxe, 0);
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 0);
        PublisherService.NotifyListener(SubjectType.CampaignWin, 2);
        MoneyService.SetOne(MoneyType.HalloweenGrowthFundPoint, 50);
        Assert.True(hub.Pays!());
        hub.Collect!();
        Assert.Equal((3, 15, false), (MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number, MoneyService.GetMoney(MoneyType.HalloweenPumpkin).number, hub.Pays!()));
        Home.GoTo("2026-11-10 12:00");
        Assert.False(hub.IsOn);
    }

    /// <summary>
    /// The first, third and seventh day of somebody who only comes by: he stands before the game, and can play it so often before he has to do anything else for it.
    /// </summary>
    [Theory]
    [InlineData("2027-03-22", "screen_easter_egg", MoneyType.EasterEggDice, 1, 10)]
    [InlineData("2027-04-09", "screen_easter_egg_reskin", MoneyType.EasterEggReskinDice, 1, 10)]
    [InlineData("2027-07-03", ModalKey.LuckyBall, MoneyType.LuckyBallGachaChip, 1, 5)]
    [InlineData("2026-09-16", ModalKey.MidAutumn, MoneyType.MidAutumnFishingLure, 1, 5)]
    [InlineData("2026-10-19", ModalKey.HalloweenMining, MoneyType.HalloweenPickaxe, 1, 40)]
    [InlineData("2026-12-18", ModalKey.Christmas, MoneyType.CandyCone, 8, 4)]
    public void Who_comes_to_a_feast_sees_its_game_and_can_play(string firstDay, string game, MoneyType tool, float price, int turns)
    {
        Home.Begin();
        Home.OpenAll();
        Features.All.First(feature => feature.GetType().Name == "HubFeature").AtHome(new SceneObject("home"));
        foreach (var day in (int[])[1, 3, 7])
        {
            Home.GoTo($"{DateTime.Parse(firstDay, System.Globalization.CultureInfo.InvariantCulture).AddDays(day - 1):yyyy-MM-dd} 12:00");
            Player.Get<PlayerFeasts>().Look();
            EventManager.Emit(EventName.Time.ResetDailyFeature);
            MoneyService.SetOne(tool, 0);
            FeastFeature.Now!.Enter().Forget("The way in");
            Host.Run(2);
            Assert.Equal(game, UILoader.TopModal!.Object.Name);
            Assert.True(MoneyService.GetMoney(tool).number >= turns * price, $"day {day}: {MoneyService.GetMoney(tool).number}");
            Assert.DoesNotContain(GrowthFunds.All.OfType<EventFund>(), static fund => !fund.IsThere && fund.IsClaimed(fund.Growths[0], isPremium: false));
            UILoader.RemoveAllModals();
            Host.Run(1);
        }
    }

    /// <summary>While it runs, and while its stalls alone trade.</summary>
    [Theory]
    [InlineData("2026-10-20", false)]
    [InlineData("2026-11-03", true)]
    public void Errands_promise_no_new_ones_after_the_feast(string day, bool isOver)
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo($"{day} 12:00");
        UILoader.ShowModal("screen_halloween_daily_quest").Forget();
        Host.Run(1.5f);
        var errands = UILoader.TopModal!.Object.GetAll<ErrandsView>().Single();
        Assert.Equal((isOver, isOver), (errands.time.text == Texts.Get("common", "event_has_ended"), errands.over!.Object.ActiveSelf));
    }

    /// <summary>On the fourth day of a feast, while its stalls alone trade, and when it is over.</summary>
    [Theory]
    [InlineData("easter_egg_dice_pack", MoneyType.EasterEggDice, 3 + 3 * 2, 2, "2027-03-25", "2027-04-05", "2027-04-10")]
    [InlineData("lucky_ball_gacha_chip_pack", MoneyType.LuckyBallGachaChip, 2 + 3 * 1, 1, "2027-07-06", "2027-07-18", "2027-07-22")]
    public void A_card_brings_also_what_the_days_before_would_have_and_ends_with_its_feast(string source, MoneyType tool, float atOnce, float daily, string runs, string trades, string over)
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo($"{runs} 12:00");
        Player.Get<PlayerFeasts>().Look();
        var family = PackFamilies.All.First(one => one.Source == source);
        var card = family.Packs[^1];
        var before = MoneyService.GetMoney(tool).number;
        family.Purchase(card);
        Host.Run(3);
        UILoader.TopModal?.Object.GetAll<Button>().FirstOrDefault(button => button.main)?.Click();
        Host.Run(3);
        Assert.Equal((before + atOnce, daily), (MoneyService.GetMoney(tool).number, Benefits().First()));
        Assert.DoesNotContain(0, Benefits());
        // nobody needs tools any more
        Home.GoTo($"{trades} 12:00");
        Assert.All(family.Packs, pack => Assert.NotNull(family.GetLock(pack)));
        Home.GoTo($"{over} 12:00");
        Player.Get<PlayerFeasts>().Look();
        Assert.All(Benefits(), left => Assert.Equal(0, left));

        IEnumerable<float> Benefits() => card.rewards.Select(reward => (MoneyType)reward.reward.resId).Where(MoneyService.IsBenefit).Select(benefit => MoneyService.GetMoney(benefit).number);
    }

    [Theory]
    [InlineData(new[] { 0f, 0f }, -1)]
    [InlineData(new[] { .5f }, -1)]
    [InlineData(new[] { 0f, 7f, .9f }, 1)]
    public void Nothing_comes_of_a_weight_below_one(float[] weights, int index)
    {
        Home.Begin();
        for (var i = 0; i < 50; i++) Assert.Equal(index, U.PickIndex(weights));
    }
}
