namespace Lanternhold.Tests;

public sealed class MoneyTests : IDisposable
{
    int updates;
    readonly List<string> sent = [], asked = [];

    public MoneyTests()
    {
        Host.Start();
        EventManager.Listen(EventName.Resources.UpdateResource, () => updates++);
        TrackingService.Sent += (name, _) => sent.Add(name);
        UILoader.Asked += (window, shown) => asked.Add(shown as string ?? window);
    }

    public void Dispose() => Host.End();

    static float Held(MoneyType money) => MoneyService.GetMoney(money).number;

    [Theory]
    [InlineData(100, 100, true, 0)]
    [InlineData(100, 0, true, 100)]
    [InlineData(100, 150, false, 100)]
    [InlineData(100, -1, false, 100)]
    [InlineData(100, float.NaN, false, 100)]
    public void Only_a_payment_that_was_made_counts_as_spent(float gold, float price, bool paid, float left)
    {
        MoneyService.SetOne(MoneyType.Gold, gold);
        (updates, var spent) = (0, 0f);
        sent.Clear();
        EventManager.Listen(MoneyService.Spent, change => spent += change.Amount);
        Assert.Equal(paid, MoneyService.SubOne(MoneyType.Gold, price, "shop"));
        Assert.Equal((left, paid ? price : 0, paid ? 1 : 0, paid ? 1 : 0), (Held(MoneyType.Gold), spent, updates, sent.Count));
        Assert.Equal(paid, Player.Get<PlayerMoney>().SpentDict.ContainsKey(0));
    }

    [Fact]
    public void Who_is_short_is_led_to_the_shop_or_told_how_much_is_missing()
    {
        MoneyService.SetOne(MoneyType.Gem, 3);
        CostRequire[] prices = [new(ResourceType.MoneyType, (int)MoneyType.Gold, 0), new(ResourceType.MoneyType, (int)MoneyType.Gem, 4.2f), new(ResourceType.MoneyType, (int)MoneyType.Stamina, 9)];
        Assert.False(MoneyService.IsEnoughManyMoney(prices));
        Assert.False(MoneyService.IsEnoughManyMoney(prices, showPopup: true));
        Assert.False(MoneyService.IsEnoughManyMoney(prices, showPopup: true, isShowMoneyBar: true));
        Assert.False(MoneyService.IsEnoughMoney(prices[2], showPopup: true, isShowMoneyBar: true));
        Assert.Equal(["Glowstone: you need 2 more. Errands and new stages bring it.", "screen_gem_pack", "Oil: you need 9 more."], asked);
        Assert.True(MoneyService.IsEnoughManyMoney(Array.Empty<Resource>(), showPopup: true));
    }

    [Theory, InlineData(MoneyType.WeaponScroll, ModalKey.PreBattle), InlineData(MoneyType.Chip, ModalKey.Quest)]
    public void Who_lacks_what_stages_or_errands_bring_is_led_there(MoneyType money, string window)
    {
        Home.Begin();
        Home.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        Assert.False(MoneyService.IsEnoughMoney(money, 3, showPopup: true));
        Host.Run(1);
        Assert.IsType<ScreenConfirm>(UILoader.TopModal).buttonYes.Click();
        Host.Run(2);
        Assert.True(UILoader.IsCurrentModal(window));
    }

    /// <summary>A point for each boundary of a minute that was passed, however long before and after it.</summary>
    [Theory]
    [InlineData(1_000_799, 1_000_801, 20, 21)]
    [InlineData(1_000_800, 1_000_859, 20, 20)]
    [InlineData(1_000_800, 1_100_000, 20, 35)]
    [InlineData(1_000_800, 1_100_000, 40, 40)]
    [InlineData(1_100_000, 1_000_800, 20, 20)]
    [InlineData(0, 1_100_000, 20, 20)]
    public void Stamina_comes_with_time_and_stops_at_its_maximum(long left, long back, float before, float after)
    {
        MoneyService.SetOne(MoneyType.BonusMaxStamina, 5.7f);
        MoneyService.SetOne(MoneyType.Stamina, before);
        MoneyService.GrowStamina(left, back);
        Assert.Equal(after, Held(MoneyType.Stamina));
    }

    [Theory]
    [InlineData(1, 1, 2)]
    [InlineData(1, 5, 3)]
    [InlineData(1, 0, 1)]
    [InlineData(4, 5, 4)]
    public void Adventure_tickets_fill_up_over_days_away(float before, int days, float after)
    {
        MoneyService.SetOne(MoneyType.AdventureTicket, before);
        Assert.Equal(after > before, MoneyService.AddTicketAdventureOffLine(1_000_000, 1_000_000 + days * TimeUtils.Day, maxTickets: 3));
        Assert.Equal(after, Held(MoneyType.AdventureTicket));
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 0, 2)]
    [InlineData(0, 0.5, 3)]
    [InlineData(1, 1, 5)]
    public void Coin_packs_add_up(float x2, float x3, float multiplier)
    {
        MoneyService.SetOne(MoneyType.CoinX2, x2);
        MoneyService.SetOne(MoneyType.CoinX3, x3);
        Assert.Equal(multiplier, MoneyService.CoinMultiplier);
    }

    [Fact]
    public void Every_currency_has_a_name_and_a_description_in_every_language()
    {
        var keys = EnumService.Values<MoneyType>().Where(money => money != MoneyType.None).SelectMany(money => new[] { $"money_{(int)money}", $"description_money_{(int)money}" }).ToArray();
        foreach (var table in Assets.Below("Localization").Where(path => path.EndsWith("/money")))
            Assert.Empty(keys.Except(Csv.Parse(File.ReadAllText(Assets.File(table)!)).Select(row => row[0])));
        Locale.Use(15);
        Assert.Equal(("Glimmstein", "#money-money_-1"), (new Resource(MoneyType.Gem, 1).GetNameLocalize(), new Resource(MoneyType.None, 1).GetNameLocalize()));
    }
}
