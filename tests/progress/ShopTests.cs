namespace Lanternhold.Tests;

public sealed class ShopTests
{
    static void Begin(int gems = 0)
    {
        Host.Start();
        DataPlayer.InitNew();
        TimeService.Ask();
        MoneyService.SetOne(MoneyType.Gem, gems);
        MoneyService.SetOne(MoneyType.Stamina, 0);
    }

    static int Gems => (int)MoneyService.GetMoney(MoneyType.Gem).number;
    static int Oil => (int)MoneyService.GetMoney(MoneyType.Stamina).number;

    /// <summary>Goes through with whatever a pack asks for: a film or a handshake.</summary>
    internal static void Agree()
    {
        Host.Run(4.5f);
        if (UILoader.TopModal is ScreenAdvert film) film.reward.Click();
        if (UILoader.TopModal is ScreenConfirm question) question.buttonYes.Click();
        Host.Run(1);
        UILoader.RemoveAllModals();
    }

    /// <summary>Sells 5 oil in the given way, twice.</summary>
    sealed class Stall(PurchaseType way) : PackFamily("stall", OfferType.RawPack, () => null, Player.Get<PlayerGemPack>)
    {
        public override IReadOnlyList<PackTemplateConfig> Packs { get; } =
            [new() { id = 7, rewards = [new() { reward = new(MoneyType.Stamina, 5) }], purchaseList = [new() { purchaseType = way, purchaseCount = 2 }], currencyNumber = 10 }];
    }

    [Theory]
    [InlineData(PurchaseType.Free, 0)]
    [InlineData(PurchaseType.Ads, 0)]
    [InlineData(PurchaseType.IAP, 0)]
    [InlineData(PurchaseType.Currency, 10)]
    public void A_pack_is_had_as_often_as_there_is_in_each_way(PurchaseType way, int price)
    {
        Begin(gems: 45);
        var stall = new Stall(way);
        for (var time = 1; time <= 3; time++)
        {
            stall.Purchase(stall.Packs[0]);
            Agree();
            Assert.Equal((45 - price * Math.Min(time, 2), 5 * Math.Min(time, 2)), (Gems, Oil));
        }
        Assert.Equal(way == PurchaseType.IAP ? 2 : 0, Player.Get<PlayerShop>().purchaseIap);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.NotNull(stall.GetWay(stall.Packs[0]));
        WaysToPay.Open.Remove(way);
        Assert.Null(stall.GetWay(stall.Packs[0]));
    }

    [Fact]
    public void Who_cannot_pay_or_leaves_a_film_or_keeps_his_hand_gets_nothing()
    {
        Begin(gems: 9);
        foreach (var way in (PurchaseType[])[PurchaseType.Currency, PurchaseType.Ads, PurchaseType.IAP])
        {
            var stall = new Stall(way);
            stall.Purchase(stall.Packs[0]);
            Host.Run(1);
            UILoader.TopModal?.OnPressPop();
            Host.Run(1);
        }
        Assert.Equal((9, 0, 0), (Gems, Oil, Player.Get<PlayerGemPack>().buyDict.Count));
    }

    [Fact]
    public void Deals_change_every_day_and_with_each_roll()
    {
        Begin(gems: 50);
        var deals = PackFamilies.DailyDeals;
        var groups = new List<IReadOnlyList<PackTemplateConfig>> { deals.Packs };
        deals.Purchase(deals.Packs[0]);
        Assert.Null(deals.GetWay(groups[0][0]));
        // the first costs nothing, the second a film
        foreach (var gems in new[] { 50, 50, 40, 30, 20, 20 })
        {
            deals.Roll();
            Agree();
            Assert.Equal(gems, Gems);
            groups.Add(deals.Packs);
        }
        Assert.Null(deals.GetRoll());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(PurchaseType.Free, deals.GetRoll()?.purchaseType);
        // all six groups were there, and the first one comes again with nothing of it sold
        Assert.Equal(6, groups.Distinct().Count());
        Assert.Equal((groups[0], true), (deals.Packs, deals.GetWay(deals.Packs[0]) != null));
    }

    [Fact]
    public void A_gift_for_handshakes_comes_once_and_again_in_the_next_month()
    {
        Begin();
        var (family, gift) = (PackFamilies.Monthly, PackFamilies.Monthly.Milestones[0]);
        var coins = gift.GetRewards()[0];
        float Owned() => MoneyService.GetMoney((MoneyType)coins.resId).number;
        for (var month = 1; month <= 2; month++)
        {
            var before = Owned();
            family.Claim(gift);
            Assert.Equal(before, Owned());
            for (var i = 0; i < gift.mileStone; i++) Player.Get<PlayerMonthlyPack>().PurchasePack(3, PurchaseType.IAP);
            family.Claim(gift);
            family.Claim(gift);
            Assert.Equal(before + coins.resNumber, Owned());
            EventManager.Emit(EventName.Time.ResetMonthlyFeature);
        }
    }

    [Fact]
    public void Each_family_has_packs_that_can_be_had_and_are_named()
    {
        Begin();
        var faults = new List<string>();
        void Listen(LogLevel level, string text) { if (level != LogLevel.Info) faults.Add(text); }
        Log.Written += Listen;
        try
        {
            foreach (var family in typeof(PackFamilies).GetFields().Select(field => (PackFamily)field.GetValue(null)!))
            {
                if (family.Packs.Count == 0) faults.Add($"{family.Source} has no packs");
                faults.AddRange(family.Packs.GroupBy(pack => pack.id).Where(packs => packs.Count() > 1).Select(packs => $"{family.Source}: two packs are {packs.Key}"));
                foreach (var pack in family.Packs)
                    if (pack.purchaseList.Length == 0 || pack.GetName() is "" or ['#', ..]) faults.Add($"{family.Source} {pack.id} has no name or no way to get it");
            }
        }
        finally { Log.Written -= Listen; }
        Assert.Empty(faults);
    }

    [Theory]
    [InlineData("""{"0":{"1":{"Currency":2}}}""")]
    [InlineData("""{"0":{"1":{"Currency":{"purchaseType":2,"purchaseCount":2}}},"1":{}}""")]
    public void What_was_bought_is_read_in_its_old_and_its_new_form(string kept)
    {
        Begin();
        var pack = Json.Mend(Json.Read<PlayerGoldPack>(kept)!);
        Assert.Equal(2, pack.GetPurchasePackCount(1, PurchaseType.Currency));
        Assert.Equal("""{"0":{"1":{"Currency":{"purchaseType":2,"purchaseCount":2}}},"1":{}}""", Json.Write(pack));
    }

    [Fact]
    public void The_badge_of_the_shop_is_gone_when_all_that_it_counts_was_taken()
    {
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        Assert.True(ShopService.CountNews() > 5);
        foreach (var family in ShopService.Pages.SelectMany(page => page.Shelves).Select(shelf => shelf.Family))
            for (var count = family.CountNews(); count > 0; count = family.CountNews())
            {
                family.Purchase(family.Packs.First(pack => family.GetWay(pack)?.purchaseType is PurchaseType.Free or PurchaseType.Ads));
                Agree();
                Assert.True(family.CountNews() <= count);
            }
        Assert.Equal(0, ShopService.CountNews());
    }
}
