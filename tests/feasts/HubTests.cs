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
        Assert.Equal((true, false), (hub.IsOn, hub.Pays!()));
        PublisherService.NotifyListener(SubjectType.CampaignWin, 2);
        MoneyService.SetOne(MoneyType.HalloweenGrowthFundPoint, 50);
        Assert.True(hub.Pays!());
        hub.Collect!();
        Assert.Equal((5, 15, false), (MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number, MoneyService.GetMoney(MoneyType.HalloweenPumpkin).number, hub.Pays!()));
        Home.GoTo("2026-11-10 12:00");
        Assert.False(hub.IsOn);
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
