namespace Lanternhold.Tests;

/// <summary>What there is around the pumpkin mine.</summary>
public sealed class MineSideTests
{
    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin(string time = "2026-10-21 12:00")
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo(time);
        HalloweenMiningService.Enter();
        MoneyService.SetOne(MoneyType.Gem, 1000);
    }

    /// <summary>Todays gift is free, a missed one has its price, and none can be had twice or early.</summary>
    [Fact]
    public void Each_morning_has_one_gift()
    {
        Begin();
        var (days, packs) = (PackFamilies.HalloweenMornings, PackFamilies.HalloweenMornings.Packs);
        Assert.Equal(1, days.CountNews());
        days.Purchase(packs[2]);
        Assert.Equal((1000, 0), (Of(MoneyType.Gem), days.CountNews()));
        days.Purchase(packs[2]);
        days.Purchase(packs[3]);
        Assert.Single(days.Bought.buyDict);
        days.Purchase(packs[0]);
        Assert.Equal(1000 - packs[0].currencyNumber, Of(MoneyType.Gem));
        Home.GoTo("2026-10-22 12:00");
        Assert.Null(days.GetWay(packs[2]));
        Assert.Equal(PurchaseType.Free, days.GetWay(packs[3])!.purchaseType);
    }

    [Fact]
    public void The_stall_calls_who_can_pay_and_his_pumpkins_lead_there()
    {
        Begin();
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 0);
        Assert.Equal(0, PackFamilies.HalloweenExchange.CountPayable());
        MoneyService.SetOne(MoneyType.HalloweenPumpkin, 1e6f);
        UILoader.ShowModal(ModalKey.HalloweenMining).Forget();
        Host.Run(1);
        var mine = UILoader.TopModal!.Object;
        Assert.True(mine.GetAll<FeatureDoor>().Single(static door => door.screenKey == "screen_halloween_exchange_shop").Calls);
        mine.GetAll<MoneyBarView>().Single(static bar => bar.currencyId == MoneyType.HalloweenPumpkin).Click();
        Host.Run(1);
        Assert.IsType<ScreenFeastStall>(UILoader.TopModal);
        Assert.False(UILoader.TopModal.Object.GetAll<MoneyBarView>().Single(static bar => bar.currencyId == MoneyType.HalloweenPumpkin).interactable);
    }

    [Fact]
    public void A_good_ride_makes_the_next_one_free_and_pays_in_the_same_step()
    {
        Begin();
        MoneyService.SetOne(MoneyType.HalloweenMinerTicket, 1000);
        var (good, rides) = (0, 0);
        while (good < 3 || rides < 30)
        {
            rides++;
            var (isFree, goal, tickets, before) = (HalloweenLuckyMinerService.IsFree, HalloweenLuckyMinerService.CountToFree, Of(MoneyType.HalloweenMinerTicket), Of(MoneyType.HalloweenPumpkin));
            var (ride, _) = HalloweenLuckyMinerService.Transport()!.Value;
            var arrived = ride.Count(cart => cart.IsSuccess);
            Assert.Equal(tickets - (isFree ? 0 : 1), Of(MoneyType.HalloweenMinerTicket));
            Assert.Equal(before + ride.Where(cart => cart.IsSuccess && cart.Reward.resId == (int)MoneyType.HalloweenPumpkin).Sum(cart => cart.Reward.resNumber), Of(MoneyType.HalloweenPumpkin));
            Assert.Equal(arrived >= goal, HalloweenLuckyMinerService.IsFree);
            Assert.Equal(arrived >= goal ? Math.Min(goal + 1, 10) : 5, HalloweenLuckyMinerService.CountToFree);
            if (arrived >= goal) good++;
        }
        MoneyService.SetOne(MoneyType.HalloweenMinerTicket, 0);
        while (HalloweenLuckyMinerService.IsFree) HalloweenLuckyMinerService.Transport();
        Assert.Null(HalloweenLuckyMinerService.Transport());
    }

    [Fact]
    public void Tools_cost_more_with_each_one_of_a_day_and_the_card_brings_the_days_before()
    {
        Begin();
        HalloweenPickaxePackService.OpenScreenPurchase(MoneyType.HalloweenBoosterRadar);
        Host.Run(1);
        var window = (ScreenPurchaseCostIncrease)UILoader.TopModal!;
        window.maxButton.Click();
        window.buyButton.Click();
        // five for 14, then 16, 18, 20, 22 and 24
        Assert.Equal((10, 1000 - 5 * 14 - 100), (Of(MoneyType.HalloweenBoosterRadar), Of(MoneyType.Gem)));
        var card = PackFamilies.HalloweenPickaxes.Packs[0];
        Assert.Equal(20 + 2 * 10, PackFamilies.HalloweenPickaxes.GetRewards(card)[0].resNumber);
    }

    /// <summary>A crate a day, each open for some hours. The last one waits for who has found films on three days.</summary>
    [Fact]
    public void One_crate_follows_the_other_and_the_last_one_stays()
    {
        Begin();
        var crates = PackFamilies.HalloweenFinds;
        void FindFilm(string time)
        {
            Home.GoTo(time);
            var mine = Player.Change<PlayerHalloweenMining2>();
            mine.listCellData.Add(new() { cellType = HalloweenMiningCellType.DailyIAA });
            HalloweenMiningService.TakeFilm(mine.listCellData[^1]);
        }
        for (var day = 21; day < 24; day++)
        {
            FindFilm($"2026-10-{day} 12:00");
            Assert.Equal((true, day - 20), (crates.IsOffered, crates.Packs[0].id));
            Home.GoTo($"2026-10-{day} 20:00");
            Assert.Equal(day == 23, crates.IsOffered);
            if (day == 23) break;
            FindFilm($"2026-10-{day} 20:00");
            // a second film opens none
            Assert.False(crates.IsOffered);
            crates.Bought.PurchasePack(crates.Packs[0].id, PurchaseType.IAP);
            EventManager.Emit(EventName.Time.ResetDailyFeature);
        }
        crates.Purchase(crates.Packs[0]);
        Host.Run(3);
        UILoader.TopModal!.Object.GetAll<Button>().First(button => button.main).Click();
        Host.Run(1);
        Assert.Equal((2, false), (Of(MoneyType.HalloweenBoosterDynamite), crates.IsOffered));
    }

    /// <summary>When the feast is over, nothing of it is left, and what the player had found waits at home.</summary>
    [Fact]
    public void What_was_found_and_not_taken_waits_at_home()
    {
        Begin();
        var mine = Player.Change<PlayerHalloweenMining2>();
        mine.halloweenStatueDataCache = new() { startRarity = Rarity.Epic, listUpgradeStatus = [true, true, true, false] };
        MoneyService.SetOne(MoneyType.HalloweenBenefitAutoMining, 1);
        EventManager.Emit(EventName.Feasts.Reset(GameEvent.EventType.Halloween));
        Assert.Equal((0, 0), (mine.level, Of(MoneyType.HalloweenBenefitAutoMining)));
        Assert.Contains(Player.Get<PlayerDailyReward>().dailyRewards, reward => reward is { resId: (int)MoneyType.Gem, resNumber: 150 });
    }

    /// <summary>The lists behind pot and carts say how it comes.</summary>
    [Fact]
    public void Pots_and_carts_hold_what_their_lists_say()
    {
        Begin();
        const int draws = 6000;
        MoneyService.SetOne(MoneyType.HalloweenPickaxe, 1e7f);
        MoneyService.SetOne(MoneyType.HalloweenMinerTicket, draws);
        static void Near(float expected, int count) => Assert.InRange(count, expected - 5 * MathF.Sqrt(expected) - 1, expected + 5 * MathF.Sqrt(expected) + 1);

        // a scroll is another one when it is given
        var chances = HalloweenMysteryPotService.GetChances().FindAll(thing => thing.Reward.resId != (int)MoneyType.RandomScrollItem);
        var pots = Enumerable.Range(0, draws).Select(_ => HalloweenMysteryPotService.Open()![0]).CountBy(reward => (reward.resId, reward.resNumber)).ToDictionary();
        foreach (var thing in chances) Near(draws * thing.Chance, pots.GetValueOrDefault((thing.Reward.resId, thing.Reward.resNumber)));

        var carts = Enumerable.Range(0, draws / 10).SelectMany(_ => HalloweenLuckyMinerService.Transport()!.Value.Carts).ToList();
        var all = (float)HalloweenLuckyMinerService.Rows.Sum(row => row.weightSpawn);
        foreach (var row in HalloweenLuckyMinerService.Rows)
        {
            var loaded = carts.FindAll(cart => (cart.Reward.resId, cart.Reward.resNumber) == (row.reward.resId, row.reward.resNumber));
            Near(draws * row.weightSpawn / all, loaded.Count);
            Near(loaded.Count * row.rateObtain, loaded.Count(cart => cart.IsSuccess));
        }
    }
}
