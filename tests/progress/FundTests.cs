namespace Lanternhold.Tests;

public sealed class FundTests
{
    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;
    static GrowthFund Fund(string name) => GrowthFunds.All.First(fund => fund.Name == name);

    static void ShakeHands(GrowthFund fund)
    {
        fund.Purchase();
        ShopTests.Agree();
    }

    static void Win(Difficulty difficulty, int stages)
    {
        foreach (var stage in WorldMapService.GetStageIdList(difficulty, isCheckLimit: true).Take(stages)) WorldMapService.playerWorldMap.AddStageInfo(stage, StageStatus.Passed);
    }

    [Theory, InlineData("easter_egg"), InlineData("halloween")]
    public void The_fund_of_a_feast_names_all_that_lies_along_its_way(string name)
    {
        Home.Begin();
        var fund = Fund(name);
        Assert.Equal(fund.Growths.SelectMany(growth => growth.rewards).Select(reward => reward.GetReward().resId).Distinct().Order(), fund.GetTotalRewardList().Select(reward => reward.resId).Order());
    }

    [Fact]
    public void Gifts_of_a_fund_come_once_and_those_of_the_second_row_after_a_handshake()
    {
        Home.Begin();
        var fund = Fund("normal");
        Assert.Equal((0, false), (fund.CountNews(), fund.ClaimAll()));
        Win(Difficulty.Easy, 5);
        Assert.Equal(4, fund.CountNews());
        Assert.True(fund.ClaimAll());
        // its gold grows by the fifth stage
        Assert.Equal((180, 10, 1), (Of(MoneyType.Gold), Of(MoneyType.Gem), Of(MoneyType.GoldenCardKey)));
        Assert.False(fund.ClaimAll());
        ShakeHands(fund);
        Assert.Equal(4, fund.CountNews());
        Assert.True(fund.ClaimAll());
        Assert.Equal((25, 0), (Of(MoneyType.Gem), fund.CountNews()));
    }

    [Fact]
    public void Each_difficulty_has_a_fund_of_its_own()
    {
        Home.Begin();
        Win(Difficulty.Easy, 30);
        Assert.Equal((14, 0, 0), (Fund("normal").CountNews(), Fund("hard").CountNews(), Fund("nightmare").CountNews()));
        Win(Difficulty.Hard, 6);
        Assert.Equal((2, 0), (Fund("hard").CountNews(), Fund("nightmare").CountNews()));
    }

    [Fact]
    public void The_fund_of_errands_begins_anew_after_thirty_days_and_nothing_that_was_earned_is_lost()
    {
        Home.Begin();
        var (fund, points) = (GrowthFunds.Quest, MoneyType.QuestGrowthFundPoint);
        fund.StartTime();
        Assert.False(fund.IsThere);
        FeatureService.SetUnlockFeature(FeatureType.Shop, 0, true);
        fund.StartTime();
        var end = fund.FinishTime;
        Assert.Equal(TimeUtils.NextMidNightTimeStamp(TimeService.GetCurrentTime()) + 29 * TimeUtils.Day, end);
        // begun while the clock was a year ahead
        Player.Change<PlayerQuestGrowthFund>().finishTime += 365 * TimeUtils.Day;
        fund.StartTime();
        Assert.Equal(end, fund.FinishTime);
        ShakeHands(fund);
        MoneyService.SetOne(points, 140);
        Assert.Equal((4, 1), (fund.CountNews(), Of(MoneyType.PremiumCardSlot)));

        Time.Suspended(end - TimeService.GetCurrentTime() - 1);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(140, Of(points));
        Time.Suspended(1);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal((0, 0, false, false), (Of(points), Of(MoneyType.PremiumCardSlot), fund.GetIsPurchasePack(), fund.IsThere));
        Assert.True(MoneyService.ClaimDailyReward());
        Assert.Equal((1, 10), (Of(MoneyType.Chip), Of(MoneyType.CardExchangePoint)));
        // what errands pay before he looks at the next one counts for that
        var today = Player.Get<PlayerDailyQuest>();
        today.Fill();
        var errand = today.GetListQuest()[0];
        PublisherService.NotifyListener(errand.type, errand.required, today.Location);
        Assert.True(today.Claim(errand) && Of(points) > 0);
        fund.StartTime();
        Assert.True(fund.FinishTime > end);
    }

    [Fact]
    public void Errands_show_how_far_their_fund_is()
    {
        Home.Begin();
        foreach (var feature in (FeatureType[])[FeatureType.Quest, FeatureType.Shop]) FeatureService.SetUnlockFeature(feature, 0, true);
        UILoader.ShowModal(ModalKey.Quest).Forget();
        Host.Run(1);
        var door = UILoader.TopModal!.Object.GetAll<QuestFundDoor>().Single();
        Assert.Equal(("0/70", false), (door.progress.text, door.badge.Object.ActiveSelf));
        MoneyService.SetOne(MoneyType.QuestGrowthFundPoint, 75);
        Assert.Equal(("75/140", true), (door.progress.text, door.badge.Object.ActiveSelf));
        door.Click();
        Host.Run(1);
        Assert.True(UILoader.TopModal is ScreenGrowthFund);
    }

    [Fact]
    public void The_fund_of_a_feast_opens_with_it_and_what_was_not_taken_comes_home()
    {
        Home.Begin();
        var fund = (EventFund)Fund("halloween");
        MoneyService.SetOne(MoneyType.HalloweenGrowthFundPoint, 100);
        Assert.Equal(0, fund.CountNews());
        Home.Celebrate(fund.Feast);
        Player.Get<PlayerFeasts>().Look();
        Assert.Equal(2, fund.CountNews());
        ShakeHands(fund);
        Home.Celebrate(fund.Feast, 2027);
        Player.Get<PlayerFeasts>().Look();
        Assert.Equal((0, false), (fund.GetProgress(), fund.GetIsPurchasePack()));
        Assert.True(MoneyService.ClaimDailyReward());
    }

    [Fact]
    public void The_way_to_the_fund_of_a_feast_shows_how_full_it_is()
    {
        Home.Begin();
        Home.OpenAll();
        Home.Celebrate(GameEvent.EventType.EasterEgg);
        UILoader.ShowModal("screen_easter_egg").Forget();
        Host.Run(1);
        var way = UILoader.TopModal!.Object.GetAll<GrowthInMainMenu>().Single();
        var places = Fund("easter_egg").Growths;
        Shows(0, 0, $"0/{places[0].mileStone}", 0);
        Shows(places[0].mileStone, 1, "Take", 0);
        Fund("easter_egg").ClaimAll();
        Shows(places[1].mileStone / 2, places[1].mileStone / 2 / (float)places[1].mileStone, $"{places[1].mileStone / 2}/{places[1].mileStone}", 1);
        MoneyService.SetOne(MoneyType.EasterEggGrowthFundPoint, places[^1].mileStone);
        Fund("easter_egg").ClaimAll();
        Shows(places[^1].mileStone, 1, "Max", places.Length - 1);

        void Shows(int points, float lit, string words, int place)
        {
            MoneyService.SetOne(MoneyType.EasterEggGrowthFundPoint, points);
            Assert.Equal((lit, words, $"{places[place].id}"), (way.value, way.text, way.mileStoneTxt.text));
        }
    }

    [Theory]
    [InlineData(7, 0, 3, 1)]
    [InlineData(7, 3, 7, .5f)]
    [InlineData(7, 7, 12, 0)]
    [InlineData(9, 7, 12, .2f)]
    [InlineData(0, 0, 0, .5f)]
    public void The_way_is_lit_as_far_as_the_player_has_come(int progress, int before, int here, float lit) => Assert.Equal(lit, GrowthView.Lit(progress, before, here));

    /// <summary>What the files say fits together: a place without a stage would be everybody's at once.</summary>
    [Fact]
    public void Every_place_can_be_reached_and_pays()
    {
        Home.Begin();
        foreach (var fund in GrowthFunds.All)
        {
            Assert.Equal(fund.Growths.Length, fund.Growths.DistinctBy(growth => growth.id).Count());
            Assert.All(fund.Growths, growth => Assert.True(fund.GetStartPoint(growth) > 0 && growth.GetRewards(false).Any() && growth.rewards.All(reward => reward.GetReward().resNumber > 0), $"{fund.Name} {growth.id}"));
            Assert.Equal(fund.Growths.Select(fund.GetStartPoint).Order(), fund.Growths.Select(fund.GetStartPoint));
        }
    }
}
