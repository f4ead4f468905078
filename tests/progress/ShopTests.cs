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

    /// <summary>A Unique item that needs its like next.</summary>
    internal static void Find(int item, string grade = "S") => EventManager.Emit(EventName.Resources.ItemFused,
        new FusedItem(new(ResourceType.Item, item, 1, 1, 0, (int)Rarity.Unique) { upgradeRarityDict = new() { [(int)Rarity.Unique] = 2 } }, grade));

    static void Clock(DateTime time)
    {
        TimeService.Source = () => Task.FromResult<DateTime?>(time);
        TimeService.Ask();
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

    /// <summary>The shop, with all shelves of its first page opened.</summary>
    static ScreenShop Browse()
    {
        UILoader.ShowModal(ModalKey.Shop).Forget();
        Host.Run(1);
        var shop = (ScreenShop)UILoader.TopModal!;
        Turn(shop, ShopPage.Today);
        return shop;
    }

    static void Turn(ScreenShop shop, ShopPage page)
    {
        shop.tabs.UpdateView(Array.IndexOf(ShopService.Pages, page));
        foreach (var shelf in shop.Object.GetAll<ShelfView>().Where(static shelf => shelf is { fold.Object.ActiveSelf: true, mark.Object.LocalRotation: 0 }).ToList()) shelf.fold.Click();
    }

    /// <summary>A second press at the same place must not buy another thing.</summary>
    [Fact]
    public void What_was_bought_keeps_its_place_until_the_shop_is_opened_anew()
    {
        Home.Begin();
        Home.OpenAll();
        MoneyService.SetOne(MoneyType.Gem, 5000);
        Visitor.Come();
        var shop = Browse();
        List<string> Wares() => [.. UILoader.TopModal!.Object.GetAll<PackView>().Select(static view => view.title.text)];
        var before = Wares();
        var ware = UILoader.TopModal!.Object.GetAll<PackView>().First(static view => view.buy is { IsPaid: true, colours: "main=green" });
        ware.buy.Click();
        Host.Run(1);
        if (UILoader.TopModal!.Object.Name != ModalKey.Shop) UILoader.PopModal(UILoader.TopModal!.Object.Name).Forget();
        Host.Run(1);
        Assert.Equal((Texts.Get("shop", "yours"), true), (ware.buy.text, before.SequenceEqual(Wares())));

        // who has nothing more for him stays as well, and nobody takes his place
        Turn(shop, ShopPage.Deals);
        var guest = PackFamilies.All.OfType<Visitor>().Single(static visitor => visitor.IsOffered);
        before = Wares();
        Assert.Contains(guest.GetName(guest.Packs[0]), before);
        guest.Purchase(guest.Packs[0]);
        Host.Run(1);
        ((ScreenConfirm)UILoader.TopModal!).buttonYes.Click();
        Host.Run(1);
        while (UILoader.TopModal != shop) { UILoader.PopModal(UILoader.TopModal!.Object.Name).Forget(); Host.Run(1); }
        Assert.Equal((false, true), (guest.IsOffered, before.SequenceEqual(Wares())));
    }

    [Fact]
    public void No_more_films_is_the_first_thing_in_the_shop_until_it_is_taken()
    {
        Begin();
        Assert.Equal(PackFamilies.NoAds, ShopService.Pages[0].GetOffered().First().Family);
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        Assert.DoesNotContain(ShopService.Pages[0].GetOffered(), static shelf => shelf.Family == PackFamilies.NoAds);
    }

    [Fact]
    public void A_comfort_that_was_taken_stands_last_on_its_shelf()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Gem, 5000);
        List<Shelf> Comforts() => [.. ShopPage.Deals.GetOffered().Where(static shelf => shelf.Family.Shelf == "shelf_comfort")];
        var before = Comforts();
        Assert.Equal(PackFamilies.CoinX2, before[0].Family);
        MoneyService.SetOne((MoneyType)PackFamilies.CoinX2.Packs[0].rewards[0].reward.resId, 1);
        var after = Comforts();
        Assert.Equal((before.Count, PackFamilies.CoinX2, "shelf_comfort"), (after.Count, after[^1].Family, after[0].Name));
        Assert.Equal("", after[^1].Name);
    }

    [Fact]
    public void Pims_mitten_takes_three_handshakes_a_day()
    {
        Begin();
        var taken = 0;
        for (var day = 1; day < 3; day++)
        {
            Clock(new(2026, 10, 19 + day, 12, 0, 0, DateTimeKind.Utc));
            for (var i = 0; i < 5; i++)
            {
                ShopPurchase.Buy($"product {i}", () => taken++);
                if (taken == 0) Agree();
            }
            Assert.Equal((day * ShopPurchase.Daily, 0), (taken, ShopPurchase.Left));
        }
    }

    /// <summary>The first thing that he sees there is what his gold makes stronger, the most first; one press does it, and what he can't pay after that is grey.</summary>
    [Fact]
    public void Whoever_has_gold_sees_what_it_makes_stronger_and_has_it_with_one_press()
    {
        Home.Begin();
        Home.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        ItemService.EquipDefault();
        MoneyService.SetOne(MoneyType.Gold, 12_100);
        UILoader.ShowModal(ModalKey.Shop).Forget();
        Host.Run(1);
        var shop = (ScreenShop)UILoader.TopModal!;
        var rows = shop.gold.rows.Object.GetAll<StrongerRow>().ToList();
        // a key comes after all that grows at once
        Assert.Equal((3, "12,000"), (rows.Count, rows[^1].go.price));
        Assert.Contains(rows, static row => row.name.text == ItemService.GetNameLocalize(ItemService.GetEquip(ItemType.Weapon)!.id));
        rows[0].go.Click();
        Host.Run(1);
        Assert.True(MoneyService.GetMoney(MoneyType.Gold).number < 12_000);
        Assert.Equal((true, false), (rows[0].done.Object.ActiveSelf, rows[^1].go.interactable));
    }

    [Fact]
    public void Who_lacks_what_the_shop_has_can_buy_it_there_and_then()
    {
        Home.Begin();
        Home.OpenAll();
        foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
        ItemService.EquipDefault();
        MoneyService.SetOne(MoneyType.Gold, 50_000);
        foreach (var kind in Enum.GetValues<MoneyType>()) if (kind != MoneyType.Gold) MoneyService.SetOne(kind, 0);
        var lacks = Enum.GetValues<MoneyType>().First(static kind => Features.Behind(ModalKey.Shop)!.Sells!(kind) != null);
        Assert.False(MoneyService.IsEnoughMoney(lacks, 99, showPopup: true));
        Host.Run(1);
        ((ScreenConfirm)UILoader.TopModal!).buttonYes.Click();
        Host.Run(1);
        Assert.True(MoneyService.GetMoney(lacks).number > 0 && MoneyService.GetMoney(MoneyType.Gold).number < 50_000);
    }

    [Fact]
    public void The_shop_begins_with_what_a_handshake_is_best_for_wherever_that_lies()
    {
        Home.Begin();
        Home.OpenAll();
        Player.Change<PlayerShop>().purchaseIap = 1;
        static List<PackView> Open()
        {
            UILoader.ShowModal(ModalKey.Shop).Forget();
            Host.Run(1);
            return [.. ((ScreenShop)UILoader.TopModal!).best.rows.Object.GetAll<PackView>()];
        }
        var (deals, locksmith) = (Open(), Texts.Get("shop", "card_locksmith"));
        Assert.Equal(ShopPurchase.Daily, deals.Count);
        var place = deals.FindIndex(deal => deal.title.text == locksmith);
        deals[place].buy.Click();
        Host.Run(1);
        Assert.Equal((1, locksmith), ((int)MoneyService.GetMoney(MoneyType.DailyEquipmentKey).number, deals[place].title.text));
        // what he has seen stays where it was, whatever page he turns to
        var shop = Scenes.Find<ScreenShop>()!;
        foreach (var page in (int[])[1, 0]) { shop.tabs.UpdateView(page); Host.Run(.5f); }
        Assert.Equal(place, shop.best.rows.Object.GetAll<PackView>().ToList().FindIndex(deal => deal.title.text == locksmith));
        UILoader.RemoveAllModals();
        Assert.DoesNotContain(locksmith, Open().Select(static deal => deal.title.text));
    }

    [Fact]
    public void A_stall_shows_first_what_he_can_pay_there_and_all_else_when_he_asks()
    {
        Home.Begin();
        Home.OpenAll();
        MoneyService.SetOne(MoneyType.DailyChallengeCoin, 20);
        var shop = Browse();
        Turn(shop, ShopPage.Exchange);
        var stall = shop.shelves.Object.GetAll<ShelfView>().First(static shelf => shelf.title.text == Texts.Get("shop", "shelf_challenge"));
        var wares = stall.cells.Object.GetAll<PackView>().ToList();
        Assert.NotEmpty(wares);
        Assert.All(wares, static ware => Assert.Equal("main=green", ware.buy.colours));
        stall.rest.Click();
        Assert.Equal(wares.Select(static ware => ware.title.text), stall.cells.Object.GetAll<PackView>().Take(wares.Count).Select(static ware => ware.title.text));
        Assert.Contains(stall.cells.Object.GetAll<PackView>(), static ware => ware.buy.colours == "main=grey");
    }

    [Fact]
    public void The_shop_says_what_its_things_are_good_for_now_and_shows_those_first()
    {
        Home.Begin();
        Home.OpenAll();
        ItemService.EquipDefault();
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.WeaponScroll]) MoneyService.SetOne(money, 1e6f);
        // what leaves the shop for good once it is taken would stand before all that
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        // from then on it asks for scrolls
        for (var level = 0; level < 12; level++) ItemService.UpgradeItem(ItemService.GetEquip(ItemType.Weapon)!);
        MoneyService.SetOne(MoneyType.WeaponScroll, 0);
        var shop = Browse();
        var weapon = ItemService.GetNameLocalize(ItemService.GetEquip(ItemType.Weapon)!.id);
        var first = shop.shelves.Object.GetAll<PackView>().First();
        Assert.Equal(new Resource(MoneyType.WeaponScroll, 1).GetNameLocalize(), first.title.text);
        Assert.Contains(weapon, first.use!.text);
        Assert.Contains(weapon, shop.words.text);
        // whoever lacks more than that is not told that it would help
        Assert.NotNull(Features.GetNeed(MoneyType.WeaponScroll));
        MoneyService.SetOne(MoneyType.Gold, 0);
        Assert.Null(Features.GetNeed(MoneyType.WeaponScroll));

        // who is there already is only shown the right page
        shop.Object.GetAll<MoneyBarView>().First(static bar => bar.currencyId == MoneyType.Gold).Click();
        Host.Run(1);
        Assert.Equal((shop, ShopPage.Stores), (UILoader.TopModal, ShopService.Pages[shop.tabs.current]));

        // and up in the attic, which belongs to the shop, he is led back down
        shop.tabs.UpdateView(0);
        shop.attic.Click();
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<MoneyBarView>().First(static bar => bar.currencyId == MoneyType.Gold).Click();
        Host.Run(1);
        Assert.Equal((shop, ShopPage.Stores), (UILoader.TopModal, ShopService.Pages[shop.tabs.current]));
        Assert.Single(Scenes.FindAll<ScreenShop>());
        shop.btnBack!.Click();
        Host.Run(1);
        Assert.Null(UILoader.TopModal);

        // one press brings as many as the next step takes
        MoneyService.SetOne(MoneyType.Gold, 1e6f);
        Assert.NotNull(Features.GetNeed(MoneyType.WeaponScroll));
        Features.Of(FeatureType.Shop)!.Help!()!.Take();
        Assert.Null(Features.GetNeed(MoneyType.WeaponScroll));
    }

    [Fact]
    public void A_card_for_a_month_is_prolonged_once_a_day()
    {
        Begin();
        var now = new DateTime(2030, 5, 5, 12, 0, 0, DateTimeKind.Utc);
        var had = new List<bool>();
        foreach (var hours in (int[])[0, 1, 24])
        {
            TimeService.Source = () => Task.FromResult<DateTime?>(now.AddHours(hours));
            TimeService.Ask();
            var before = Gems;
            PackFamilies.Cards.Purchase(PackFamilies.Cards.Packs[0]);
            Agree();
            had.Add(Gems > before);
        }
        Assert.Equal([true, false, true], had);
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
        var deals = (RolledPackFamily)PackFamilies.DailyDeals;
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
        groups.Add(deals.Packs);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        groups.Add(deals.Packs);
        // whoever looks in on each day of a week sees none of them twice; then the first one comes again, with nothing of it sold
        Assert.Equal(8, groups.Distinct().Count());
        EventManager.Emit(EventName.Time.ResetDailyFeature);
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

    /// <summary>With an amount or without one.</summary>
    [Fact]
    public void What_a_pack_holds_can_be_read_on_its_own_plate()
    {
        Home.Begin();
        Home.OpenAll();
        var shop = Browse();
        Turn(shop, ShopPage.Deals);
        Host.Run(1);
        var plates = shop.Object.GetAll<PackReward>().Where(static plate => plate.IsActive).ToList();
        Assert.Contains(plates, static plate => plate.value.text != "");
        Assert.All(plates, static plate => Assert.True(plate.OnWindow.Max.X >= (plate.value.text == "" ? plate.drawing : (Element)plate.value).OnWindow.Max.X));
    }

    [Fact]
    public void Each_family_has_packs_that_can_be_had_and_are_named()
    {
        Begin();
        Find(1001);
        AdventureStalls.Here = 1;
        var faults = new List<string>();
        void Listen(LogLevel level, string text) { if (level != LogLevel.Info) faults.Add(text); }
        Log.Written += Listen;
        try
        {
            foreach (var family in PackFamilies.All)
            {
                if (family.Packs.Count == 0) faults.Add($"{family.Source} has no packs");
                faults.AddRange(family.Packs.GroupBy(pack => pack.id).Where(packs => packs.Count() > 1).Select(packs => $"{family.Source}: two packs are {packs.Key}"));
                foreach (var pack in family.Packs)
                    if (pack.purchaseList.Length == 0 || family.GetName(pack) is "" or ['#', ..]) faults.Add($"{family.Source} {pack.id} has no name or no way to get it");
            }
        }
        finally { Log.Written -= Listen; }
        Assert.Empty(faults);
    }

    static void Take(PackFamily family, int place = 0)
    {
        family.Purchase(family.Packs[place]);
        Agree();
    }

    [Fact]
    public void A_card_brings_something_each_day_of_its_month_and_lasts_longer_when_it_is_had_again()
    {
        Begin();
        var now = new DateTime(2026, 3, 1, 9, 0, 0);
        void Sleep(int days)
        {
            now = now.AddDays(days);
            TimeService.Source = () => Task.FromResult<DateTime?>(now);
            TimeService.Ask();
            EventManager.Emit(EventName.Time.ResetDailyFeature);
            MoneyService.ClaimDailyReward();
        }
        Sleep(0);
        // 10 at once, and 5 a day from today on
        Take(PackFamilies.Cards);
        Assert.Equal(15, Gems);
        Sleep(1);
        Assert.Equal(20, Gems);
        Take(PackFamilies.Cards);
        Assert.Equal(30, Gems);
        Sleep(58);
        Assert.Equal(35, Gems);
        Sleep(1);
        Sleep(1);
        Assert.Equal((40, 0f), (Gems, MoneyService.GetMoney(MoneyType.DailyGem).number));
        Take(PackFamilies.Cards);
        Assert.Equal(55, Gems);
    }

    [Fact]
    public void A_bundle_gives_one_thing_a_day_in_its_order()
    {
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        var bundle = PackFamilies.StarterBundle1;
        Take(bundle, 1);
        Assert.Empty(bundle.Bought.buyDict);
        Take(bundle);
        for (var day = 1; day < bundle.Packs.Count; day++)
        {
            Assert.Equal(1, bundle.CountNews());
            for (var place = bundle.Packs.Count - 1; place > 0; place--) Take(bundle, place);
            for (var place = 1; place < bundle.Packs.Count; place++) Take(bundle, place);
            Assert.Equal((day + 1, 0), (bundle.Bought.buyDict.Count, bundle.CountNews()));
            EventManager.Emit(EventName.Time.ResetDailyFeature);
        }
        Assert.Equal((false, true), (bundle.IsOffered, PackFamilies.StarterBundle2.IsOffered));
        // the others run beside it
        Take(PackFamilies.StarterBundle2);
        Take(PackFamilies.StarterBundle2, 1);
        Assert.Equal(2, PackFamilies.StarterBundle2.Bought.buyDict.Keys.Count(PackFamilies.StarterBundle2.Packs.Select(pack => pack.id).Contains));
    }

    [Fact]
    public void Whoever_takes_all_that_is_free_has_the_first_day_of_each_bundle()
    {
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        var bundle = PackFamilies.StarterBundle1;
        ShopService.TakeFree();
        Assert.Equal([bundle.Packs[0].id, bundle.Packs[1].id], bundle.Bought.buyDict.Keys.Where(id => bundle.Packs.Any(pack => pack.id == id)).Order());
        Assert.Equal(0, bundle.CountNews());
        // without handshakes it does not begin by itself
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        WaysToPay.Open.Remove(PurchaseType.IAP);
        ShopService.TakeFree();
        WaysToPay.Open.Add(PurchaseType.IAP);
        Assert.Empty(bundle.Bought.buyDict);
    }

    /// <summary>Glowstones that become gold first would else open more chests than Glowstones do.</summary>
    [Theory, InlineData(102005), InlineData(103005), InlineData(104005), InlineData(105005), InlineData(106005)]
    public void Gold_is_no_way_to_cheaper_chests_or_to_more_Glowstones(int won)
    {
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = won;
        static IEnumerable<float> Rates(MoneyType money, MoneyType price) => from family in new[] { PackFamilies.Gold, PackFamilies.Gem }
            from pack in family.Packs where Array.Exists(pack.purchaseList, static way => way.purchaseType == PurchaseType.Currency) && pack.idCurrency == price
            let reward = family.GetRewards(pack).Single() where reward.resId == (int)money select reward.resNumber / pack.GetResource().number;
        var given = Rates(MoneyType.Gold, MoneyType.Gem).Max();
        var key = PackFamilies.Market.Packs.Single(static pack => pack.rewards[0].reward.resId == (int)MoneyType.GoldenItemKey);
        Assert.InRange(given, 1, key.GetResource().number / GachaService.Of(GachaMode.Item).GetGachaGem(GachaType.Premium, 1).number);
        Assert.InRange(Rates(MoneyType.Gem, MoneyType.Gold).Max(), 0, 1 / given);
    }

    [Fact]
    public void What_is_taken_from_a_shelf_needs_no_second_press()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Stamina, 1);
        MoneyService.SetEarnOrBuyMoney(MoneyType.Stamina, 1, PurchaseType.Free);
        Reward[] oil = [new(MoneyType.Stamina, 50)];
        bool IsSmall(Reward[] rewards, object? source) => SmallGifts.IsSmall(new(rewards, source));
        Assert.Equal((false, true, false), (IsSmall(oil, null), IsSmall(oil, PackFamilies.Stamina), IsSmall([new(ResourceType.Card, 50005, 1)], PackFamilies.Stamina)));
    }

    [Fact]
    public void The_door_to_bundles_stands_at_home_while_one_of_them_is_of_use()
    {
        Begin();
        bool IsThere() => Features.Behind(ModalKey.NewStarterPack)!.Door!.IsThere!();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        Assert.False(IsThere());
        foreach (var feature in (FeatureType[])[FeatureType.Shop, FeatureType.LuckyWheel]) FeatureService.SetUnlockFeature(feature, 0, true);
        Assert.True(IsThere());
        // without handshakes nothing of it is to be had, and not for nothing either
        WaysToPay.Open.Remove(PurchaseType.IAP);
        Assert.Equal((false, 0), (IsThere(), PackFamilies.StarterBundle1.CountNews()));
        WaysToPay.Open.Add(PurchaseType.IAP);
        foreach (var bundle in new[] { PackFamilies.StarterBundle1, PackFamilies.StarterBundle2 })
            foreach (var pack in bundle.Packs) bundle.Bought.PurchasePack(pack.id, pack.purchaseList[0].purchaseType);
        // the third one is for helpers, and for those who have some
        Assert.False(IsThere());
        FeatureService.SetUnlockFeature(FeatureType.Pet, 0, true);
        Assert.True(IsThere());
    }

    [Fact]
    public void Chips_are_sold_when_there_is_a_wheel_for_them()
    {
        Begin();
        static bool HasChips(PackFamily family) => family.Wares.Any(pack => family.GetRewards(pack).Any(reward => reward.resId == (int)MoneyType.Chip));
        // the gift at the top of the stairs was promised
        Assert.Equal((false, true), (HasChips(PackFamilies.DailyDeals), HasChips(PackFamilies.Stairs)));
        FeatureService.SetUnlockFeature(FeatureType.LuckyWheel, 0, true);
        Assert.True(HasChips(PackFamilies.DailyDeals));
    }

    [Fact]
    public void Without_handshakes_the_shop_shows_only_what_can_be_had()
    {
        Home.Begin();
        Home.OpenAll();
        WaysToPay.Open.Remove(PurchaseType.IAP);
        foreach (var family in ShopService.Pages.SelectMany(page => page.GetOffered()).Select(shelf => shelf.Family))
        {
            Assert.All(family.Wares, pack => Assert.True(family.GetWay(pack) != null, $"{family.Source} {pack.id}"));
            Assert.Empty(family.Milestones);
        }
    }

    [Fact]
    public void The_wheel_says_how_long_its_lucky_hour_lasts()
    {
        Begin();
        Take(PackFamilies.PlayReward, 1);
        UILoader.ShowModal(ModalKey.Wheel).Forget();
        Host.Run(1);
        var wheel = (ScreenWheel)UILoader.TopModal!;
        Assert.Equal((true, TimeUtils.ToTimeSpanString2(LastingPacks.GetTimeLeft(MoneyType.XLuckyWheelReward))), (wheel.x2Tag.Object.ActiveSelf, wheel.x2Time.text));
        Time.Suspended(TimeUtils.Hour);
        LastingPacks.EndAll();
        Host.Run(.1f);
        Assert.Equal((false, 0), (wheel.x2Tag.Object.ActiveSelf, LastingPacks.GetTimeLeft(MoneyType.XLuckyWheelReward)));
    }

    [Fact]
    public void Visitors_come_one_after_the_other_and_again_next_month()
    {
        Begin();
        var now = new DateTime(2026, 3, 1, 9, 0, 0);
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        // nobody comes to a closed shop
        Visitor.Come();
        Assert.All(PackFamilies.All.OfType<Visitor>(), visitor => Assert.Equal(0, visitor.GetEndTime()));
        FeatureService.SetUnlockFeature(FeatureType.Shop, 0, true);
        var seen = new List<string>();
        void Come(DateTime time)
        {
            TimeService.Source = () => Task.FromResult<DateTime?>(time);
            TimeService.Ask();
            Visitor.Come();
        }
        // a clock that was wrong for a moment keeps nobody away for years
        Come(now.AddYears(10));
        for (var day = 0; day < 31; day++, now = now.AddDays(1))
        {
            Come(now);
            var here = PackFamilies.All.OfType<Visitor>().Where(visitor => visitor.IsOffered).Select(visitor => visitor.Source).ToList();
            Assert.True(here.Count <= 1);
            seen.Add(here.FirstOrDefault("nobody"));
        }
        Assert.Equal("limited_pack_hero 3, limited_pack_login 3, limited_pack_owned_card 3, limited_pack_gacha 3, limited_pack 3, nobody 15, limited_pack_hero 1", string.Join(", ", Runs(seen)));

        static IEnumerable<string> Runs(List<string> list)
        {
            for (int from = 0, to; from < list.Count; from = to)
            {
                for (to = from; to < list.Count && list[to] == list[from]; to++) { }
                yield return $"{list[from]} {to - from}";
            }
        }
    }

    [Fact]
    public void Cards_are_seen_before_they_are_paid_and_cheaper_together()
    {
        Begin(gems: 1000);
        var cards = (SupriseDeals)PackFamilies.Suprise;
        Assert.Null(cards.GetRoll());
        cards.Together!.Do();
        var before = cards.Packs;
        Take(cards, 2);
        Assert.Equal(1000 - before[2].currencyNumber, Gems);
        var (rest, sum) = (cards.Together!.Price!.number, before.Where((_, place) => place != 2).Sum(card => card.currencyNumber));
        Assert.InRange(rest, sum * .88f, sum * .92f);
        cards.Together.Do();
        cards.Together?.Do();
        Assert.Equal((1000 - before[2].currencyNumber - rest, 5), (Gems, cards.Bought.buyDict.Count));
        UILoader.RemoveAllModals();
        // others come as often as there are handshakes for it
        for (var times = 0; times < 3; times++)
        {
            cards.Roll();
            Agree();
            Assert.True(cards.Packs.All(card => cards.IsFaceDown(card) && cards.GetWay(card) != null));
            cards.Together!.Do();
        }
        Assert.Null(cards.GetRoll());
    }

    [Fact]
    public void What_lies_under_a_card_stays_when_a_feature_opens()
    {
        for (var board = 0; board < 10; board++)
        {
            Begin();
            Player.Change<PlayerSupriseDeals>().group = board;
            static string Board() => string.Join(", ", PackFamilies.Suprise.Packs.Select(card => $"{card.rewards[0].reward.resId} for {card.currencyNumber}"));
            var before = Board();
            FeatureService.SetUnlockFeature(FeatureType.LuckyWheel, 0, true);
            FeatureService.SetUnlockFeature(FeatureType.Pet, 0, true);
            Assert.Equal(before, Board());
        }
    }

    /// <summary>A Unique item first eats anything; when that is over, its like is wanted.</summary>
    [Theory]
    [InlineData(Rarity.Epic, 0, 1001, false)]
    [InlineData(Rarity.Unique, 0, 1002, false)]
    [InlineData(Rarity.Unique, 1, 1002, true)]
    public void Siblings_come_when_an_item_needs_them_next(Rarity rarity, int steps, int food, bool come)
    {
        Begin();
        var main = Player.Get<PlayerItem>().AddNewItem(1001, rarity);
        main.upgradeRarityDict![(int)rarity] = steps;
        foreach (var item in new[] { main, Player.Get<PlayerItem>().AddNewItem(food, rarity), Player.Get<PlayerItem>().AddNewItem(food, rarity) })
            Assert.True(ItemFusionService.EquipFusion(ItemFusionService.GetItemTypeEquipInfusion(), item));
        Assert.NotNull(ItemFusionService.FusionSuccess());
        Assert.Equal(come, PackFamilies.Chained.IsOffered);
    }

    [Fact]
    public void Siblings_of_two_items_can_be_had_on_one_day_until_they_leave()
    {
        Begin();
        var now = new DateTime(2026, 3, 1, 9, 0, 0);
        Clock(now);
        foreach (var item in (int[])[1001, 1002, 1004]) Find(item);
        var late = PackFamilies.Chained.Packs[2];
        foreach (var pack in PackFamilies.Chained.Packs.Take(2))
        {
            PackFamilies.Chained.Purchase(pack);
            Agree();
        }
        Assert.Single(PackFamilies.Chained.Packs);
        Clock(now.AddDays(4));
        PackFamilies.Chained.Purchase(late);
        Agree();
        Assert.Equal(2, PackFamilies.Chained.Bought.GetPurchaseCount(PurchaseType.IAP));
    }

    [Fact]
    public void Who_has_left_sells_nothing_in_an_open_shop()
    {
        Home.Begin();
        Home.OpenAll();
        var now = new DateTime(2026, 3, 1, 9, 0, 0);
        Clock(now);
        Visitor.Come();
        Clock(now.AddDays(3).AddSeconds(-5));
        UILoader.ShowModal(ModalKey.Shop).Forget();
        Host.Run(1);
        var (shop, visitor) = ((ScreenShop)UILoader.TopModal!, PackFamilies.Tailor);
        Turn(shop, ShopPage.Deals);
        bool IsSeen() => shop.Object.GetAll<PackView>().Any(view => view.title.text == visitor.GetName(visitor.Packs[0]));
        Assert.True(IsSeen());
        // he shakes hands for longer than there is time
        visitor.Purchase(visitor.Packs[0]);
        Host.Run(10);
        Agree();
        Assert.Equal((false, 0, 0), (IsSeen(), visitor.Bought.buyDict.Count, Player.Get<PlayerShop>().purchaseIap));
    }

    [Fact]
    public void A_double_click_turns_a_card_and_does_not_buy_it()
    {
        Begin(gems: 1000);
        var card = Browse().Object.GetAll<PackView>().First(view => view.buy.text == Texts.Get("shop", "turn"));
        foreach (var (pause, isBought) in new[] { (0f, false), (.3f, false), (1f, true) })
        {
            Host.Run(pause);
            card.buy.Press();
            Host.Run(.2f);
            Assert.Equal(isBought, Gems < 1000);
        }
    }

    [Fact]
    public void The_exchange_marks_cards_that_cannot_grow_any_more()
    {
        Begin();
        var (exchange, pack) = (PackFamilies.CardExchange, PackFamilies.CardExchange.Packs[0]);
        // they are drawn at the first look, and stay
        var drawn = exchange.Packs.Select(place => exchange.GetRewards(place)[0].resId).ToList();
        Assert.Equal(drawn, Player.Get<PlayerShopExchangeCard>().listRandom);
        RewardsService.RecieveReward(exchange.GetRewards(pack)[0], isShowReward: false);
        Assert.False(exchange.IsFull(pack));
        var card = CardService.GetCard(exchange.GetRewards(pack)[0].resId)!;
        card.star = CardService.GetLevelMax(card.id);
        Assert.True(exchange.IsFull(pack));

        // one alone can still grow, and lies there every day
        var all = CardService.GetAllCard().Where(one => one.rarity == Rarity.Common).ToList();
        foreach (var one in all)
        {
            if (CardService.GetCard(one.id) == null) RewardsService.RecieveReward(new(ResourceType.Card, one.id, 1), isShowReward: false);
            CardService.GetCard(one.id)!.star = one == all[0] ? 1 : CardService.GetLevelMax(one.id);
        }
        for (var day = 0; day < 20; day++)
        {
            Player.Get<PlayerShopExchangeCard>().Reset();
            Assert.Equal(all[0].id, Player.Get<PlayerShopExchangeCard>().listRandom[0]);
        }
    }

    [Theory, InlineData(0f), InlineData(.05f), InlineData(.4f)]
    public void Two_presses_shake_hands_once(float pause)
    {
        Begin();
        foreach (var _ in (int[])[1, 2])
        {
            PackFamilies.Cards.Purchase(PackFamilies.Cards.Packs[0]);
            Host.Run(pause);
        }
        for (var i = 0; i < 4; i++)
        {
            Host.Run(1);
            if (UILoader.TopModal is ScreenConfirm question) question.buttonYes.Click();
        }
        Assert.Equal(1, PackFamilies.Cards.Bought.GetPurchasePackCount(0, PurchaseType.IAP));
    }

    [Fact]
    public void Stairs_can_be_climbed_without_films()
    {
        Begin(gems: 1000);
        WaysToPay.Open.Remove(PurchaseType.Ads);
        foreach (var pack in PackFamilies.Stairs.Wares)
        {
            PackFamilies.Stairs.Purchase(pack);
            Agree();
        }
        Assert.DoesNotContain(PackFamilies.Stairs.Wares, pack => PackFamilies.Stairs.GetWay(pack) != null);
    }

    [Fact]
    public void An_offer_opens_by_itself_once_with_something_to_take_and_never_in_the_first_days()
    {
        Begin();
        Player.Change<PlayerWorldMap>().stageMax = 101004;
        FeatureService.SetUnlockFeature(FeatureType.Shop, 0, true);
        bool Opens()
        {
            var opens = ShopService.ShowAutoOffer();
            Host.Run(1);
            UILoader.RemoveAllModals();
            return opens.Result;
        }
        Player.Change<PlayerTime>().dayPlayList = [0, 1, 2];
        Assert.False(Opens());
        Take(PackFamilies.Starter);
        Player.Change<PlayerTime>().dayPlayList = [0, 1];
        Assert.False(Opens());
        Player.Change<PlayerTime>().dayPlayList = [0, 1, 2];
        Assert.Equal((true, false), (Opens(), Opens()));
        ShopService.Due = "screen_adventure_hero_pack";
        Assert.Equal((true, false), (Opens(), Opens()));
    }

    [Fact]
    public void Of_many_he_can_take_as_many_as_he_can_pay()
    {
        Begin(gems: 250);
        var (eggs, pack) = (PackFamilies.Eggs, PackFamilies.Eggs.Packs[1]);
        eggs.Purchase(pack);
        Host.Run(1);
        var window = (ScreenBuyMultiple)UILoader.TopModal!;
        window.maxButton.Click();
        window.addButton.Click();
        Assert.Equal("2", window.currentQuantityText.text);
        window.buyButton.Click();
        window.buyButton.Click();
        Host.Run(1);
        Assert.Equal((250 - 2 * 108, 2f), (Gems, MoneyService.GetMoney(MoneyType.PetEgg).number));
        Assert.Null(eggs.GetWay(pack));
        Assert.False(eggs.IsOffered);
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
        foreach (var family in ShopService.Pages.SelectMany(page => page.Families))
            // other wares bring more of it
            for (var step = 0; family.CountNews() > 0 && step < 30; step++)
            {
                if (family.Free.FirstOrDefault() is { } take) take();
                else if (family.Packs.FirstOrDefault(pack => family.GetWay(pack)?.purchaseType == PurchaseType.Ads && family.GetLock(pack) == null) is { } pack) family.Purchase(pack);
                else ((RolledPackFamily)family).Roll();
                Agree();
            }
        Assert.Equal(0, ShopService.CountNews());
    }

    [Fact]
    public void A_weapon_says_before_it_is_paid_how_far_it_reaches_beside_the_worn_one()
    {
        Home.Begin();
        Home.OpenAll();
        static float Reach(ItemResource weapon) => HeroStatViewService.GetStatValue(RPGStatType.AttackRange, weapon);
        static ItemResource Thing(PackTemplateConfig pack) => ItemService.Make(pack.Rewards[0].resId, (Rarity)pack.Rewards[0].resRarity);
        static bool IsWeapon(ItemResource item) => ItemService.ItemTypeEnum(item.id) == ItemType.Weapon;
        var sold = PackFamilies.Heroes.Packs.Select(Thing).Single(IsWeapon);
        var other = ItemService.GetAllId().Select(static id => ItemService.Make(id, Rarity.Rare)).Where(IsWeapon).MaxBy(weapon => Math.Abs(Reach(weapon) - Reach(sold)))!;
        RewardsService.RecieveManyRewards([new Reward(ResourceType.Item, other.id, 1, other.rarity)], isShowPopup: false);
        ItemService.Equip(ItemService.GetItemWithType(ItemType.Weapon).First(item => item.id == other.id));
        UILoader.ShowModal(ModalKey.Setting).Forget();
        Host.Run(1);
        var view = Assets.Load<Template>("Prefabs/pack_view")!.Create(UILoader.TopModal!.Object).Get<PackView>()!;
        foreach (var pack in PackFamilies.Heroes.Packs)
        {
            view.SetData(PackFamilies.Heroes, pack);
            Assert.Equal(IsWeapon(Thing(pack)), view.reach!.Object.ActiveSelf);
            if (IsWeapon(Thing(pack))) Assert.Equal((Reach(sold) < Reach(other) ? "main=red" : "main=green", $"{U.FormatStat(Reach(other))} → {U.FormatStat(Reach(sold))}"), (view.reach.colours, view.reaches!.text));
        }
    }
}
