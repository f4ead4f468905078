namespace Lanternhold.Tests;

public sealed class ShopTests
{
    static void Begin(int gems)
    {
        Host.Start();
        DataPlayer.InitNew();
        TimeService.Ask();
        MoneyService.SetOne(MoneyType.Gem, gems);
        MoneyService.SetOne(MoneyType.Stamina, 0);
    }

    static int Gems => (int)MoneyService.GetMoney(MoneyType.Gem).number;
    static int Oil => (int)MoneyService.GetMoney(MoneyType.Stamina).number;

    [Fact]
    public void A_pack_is_paid_and_sold_as_often_a_day_as_there_is()
    {
        Begin(gems: 45);
        var oil = ShopService.stamina.Packs[0];
        Assert.True(ShopService.stamina.Purchase(oil));
        Assert.Equal((35, 5), (Gems, Oil));
        Assert.True(ShopService.stamina.Purchase(oil) && ShopService.stamina.Purchase(oil));
        // three a day, though he could pay another one
        Assert.False(ShopService.stamina.Purchase(oil));
        // and this one he can't pay
        Assert.False(ShopService.stamina.Purchase(ShopService.stamina.Packs[1]));
        Assert.Equal((15, 15), (Gems, Oil));

        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(ShopService.stamina.Purchase(oil));
    }

    [Fact]
    public void Deals_change_every_day_and_with_each_reroll_the_first_of_which_is_free()
    {
        Begin(gems: 50);
        var groups = new List<PackTemplateConfig[]> { ShopService.dailyDeals.Packs };
        Assert.True(ShopService.dailyDeals.Purchase(groups[0][0]));
        Assert.Null(ShopService.dailyDeals.GetWay(groups[0][0]));
        foreach (var gems in new[] { 50, 30, 10 })
        {
            Assert.True(ShopService.Reroll());
            Assert.Equal(gems, Gems);
            groups.Add(ShopService.dailyDeals.Packs);
            Assert.NotNull(ShopService.dailyDeals.GetWay(groups[^1][0]));
        }
        Assert.False(ShopService.Reroll());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        groups.Add(ShopService.dailyDeals.Packs);
        Assert.Equal(PurchaseType.Free, ShopService.GetReroll()?.purchaseType);
        Assert.Equal(5, groups.Distinct().Count());
    }
}
