namespace Lanternhold.Tests;

public sealed class DrawTests
{
    static IGachaSystem Items => GachaService.Of(GachaMode.Item);

    static void Begin(int plain = 0, int golden = 0, int gems = 0, ulong seed = 1)
    {
        Host.Start(seed);
        foreach (var (money, number) in new[] { (MoneyType.NormalKeyItemKey, plain), (MoneyType.GoldenItemKey, golden), (MoneyType.Gem, gems) }) MoneyService.SetOne(money, number);
    }

    static (float, float, float) Purse => (MoneyService.GetMoney(MoneyType.NormalKeyItemKey).number, MoneyService.GetMoney(MoneyType.GoldenItemKey).number, MoneyService.GetMoney(MoneyType.Gem).number);

    static List<Reward>? Buy(GachaType type, int draws, IGachaSystem? system = null) => (system ?? Items).OnGachaResource(type, draws, (system ?? Items).GetPrice(type, draws))?.drawn.ConvertAll(one => one.reward);

    [Theory]
    [InlineData(MoneyType.RandomHeroRare, ItemType.Hero)]
    [InlineData(MoneyType.RandomMountEpic, ItemType.Mount)]
    public void A_box_holds_what_it_says_also_before_the_chests_do(MoneyType box, ItemType kind)
    {
        Host.Start();
        var got = Assert.Single(RewardsService.RecieveManyRewards([new(box, 1)]));
        Assert.Equal((ResourceType.Item, kind), (got.resType, ItemService.ItemTypeEnum(got.resId)));
        Assert.Contains(ItemService.GetItemWithType(kind), item => item.id == got.resId && item.rarity == got.resRarity);
    }

    [Fact]
    public void One_draw_a_day_is_free_then_one_for_a_film_and_keys_pay_before_glowstones()
    {
        Begin(plain: 10, gems: 300);
        // two free ones and the keys: nobody is called for a film
        Assert.Equal(3, Items.CountWaiting());
        var first = Assert.Single(Items.OnGachaFree(GachaType.Normal)!.drawn).reward;
        Assert.Equal((1001, (int)Rarity.Rare), (first.resId, first.resRarity));
        Assert.Null(Items.OnGachaFree(GachaType.Normal));
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        for (var i = 0; i < 2; i++) Items.OnGachaAds(GachaType.Normal, drawn => Assert.Single(drawn.drawn));
        Assert.Equal((0, 1), Items.GetAds(GachaType.Normal));
        Assert.Equal((10, 0, 300), Purse);
        Assert.Equal(10, Buy(GachaType.Normal, 10)!.Count);
        Assert.Equal((1, 0, 300), Purse);
        Buy(GachaType.Normal, 1);
        Buy(GachaType.Normal, 10);
        Assert.Equal((0, 0, 30), Purse);
        Buy(GachaType.Normal, 1);
        Assert.Null(Buy(GachaType.Normal, 1));
        Assert.Equal((0, 0, 0), Purse);
        // all of it is the player's: two for nothing, ten, one, ten and one, beside what he began with
        Assert.Equal(1 + 24, ItemService.GetItemWithType(ItemType.Weapon).Count);
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.Equal(2, Items.CountWaiting());
        Assert.NotNull(Items.OnGachaFree(GachaType.Normal));
    }

    [Theory, InlineData(Rarity.Epic, Rarity.Rare), InlineData(Rarity.Rare, Rarity.Epic)]
    public void The_worn_weapon_comes_far_more_often_than_others_to_feed_it_or_finer(Rarity worn, Rarity drawn)
    {
        Begin();
        ItemService.Equip(1017, worn);
        // the first ones only show what there is
        Player.Change<PlayerGacha>().GachaNormalCount = 12;
        var weapons = Items.Draw(GachaType.Premium, 600).Where(got => got.resRarity == (int)drawn && ItemService.ItemTypeEnum(got.resId) == ItemType.Weapon).CountBy(static got => got.resId).ToDictionary();
        Assert.True(weapons[1017] > 3 * weapons.Where(static of => of.Key != 1017).Max(static of => of.Value), string.Join(' ', weapons));
    }

    [Theory, InlineData(1), InlineData(12)]
    public void The_first_dozen_chests_bring_mostly_different_things(int atOnce)
    {
        var different = 0;
        const int lives = 20;
        for (var life = 0; life < lives; life++)
        {
            Begin(plain: 12, seed: (ulong)life + 1);
            for (var drawn = 0; drawn < 12; drawn += atOnce) Buy(GachaType.Normal, atOnce);
            var things = ItemService.GetItemWithType(ItemType.Weapon).GroupBy(static item => item.id).ToList();
            different += things.Count;
            Assert.DoesNotContain(things, static same => same.Count() > 3 && same.CountBy(static item => item.rarity).All(static alike => alike.Value < 3));
            Host.End();
        }
        Assert.InRange((float)different / lives, 10, 13);
        Host.Start();
    }

    [Theory]
    [InlineData(FeatureType.GachaArtifact, ItemType.Artifact, 1)]
    [InlineData(FeatureType.GachaArtifact, ItemType.Artifact, 10)]
    [InlineData(FeatureType.GachaMount, ItemType.Mount, 1)]
    public void The_first_chest_that_may_hold_another_kind_holds_something_better_of_it(FeatureType opens, ItemType kind, int draws)
    {
        Begin(golden: 20);
        ItemService.Equip(1001, Rarity.Rare);
        FeatureService.SetUnlockFeature(opens, 0, true);
        var drawn = Buy(GachaType.Premium, draws)!;
        Assert.Equal(kind, ItemService.ItemTypeEnum(drawn[0].resId));
        Assert.Contains(ItemService.GetBetter(), item => ItemService.ItemTypeEnum(item.id) == kind);
        if (draws > 1) Assert.Contains(drawn, item => ItemService.ItemTypeEnum(item.resId) == ItemType.Weapon);
    }

    /// <summary>The first one is free, and for the second he may have given all that he had.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void The_first_golden_chests_hold_something_Epic_that_is_better_than_his_own(bool hasArtifact)
    {
        for (var life = 1ul; life <= 12; life++)
        {
            Begin(gems: 120, seed: life);
            ItemService.Equip(1021, Rarity.Rare);
            FeatureService.SetUnlockFeature(FeatureType.GachaArtifact, 0, hasArtifact);
            if (hasArtifact) ItemService.Equip(2008, Rarity.Epic);
            foreach (var draw in (Func<GachaProperty?>[])[() => Items.OnGachaFree(GachaType.Premium), () => Items.OnGachaResource(GachaType.Premium, 1, Items.GetPrice(GachaType.Premium, 1))])
            {
                Assert.Contains("Epic", Items.GetNextPromise(GachaType.Premium));
                var got = Assert.Single(draw()!.drawn).reward;
                Assert.Equal((int)Rarity.Epic, got.resRarity);
                Assert.Contains(ItemService.GetBetter(), item => (item.id, item.rarity) == (got.resId, got.resRarity));
            }
            Assert.Equal("", Items.GetNextPromise(GachaType.Premium));
            Host.End();
        }
        Host.Start();
    }

    [Fact]
    public void The_first_golden_chest_that_he_buys_is_Epic_whatever_keys_have_opened_before()
    {
        for (var life = 1ul; life <= 12; life++)
        {
            Begin(golden: 3, gems: 120, seed: life);
            Items.OnGachaFree(GachaType.Premium);
            Buy(GachaType.Premium, 2);
            Assert.Equal("", Items.GetNextPromise(GachaType.Premium));
            Buy(GachaType.Premium, 1);
            Assert.Contains("Epic", Items.GetNextPromise(GachaType.Premium));
            Assert.Equal((int)Rarity.Epic, Assert.Single(Buy(GachaType.Premium, 1)!).resRarity);
            Assert.Equal("", Items.GetNextPromise(GachaType.Premium));
            Host.End();
        }
        Host.Start();
    }

    [Fact]
    public void Some_keys_pay_for_as_many_draws()
    {
        Begin(plain: 5, gems: 300);
        Assert.Equal(5, Buy(GachaType.Normal, 5)!.Count);
        Assert.Equal((0, 0, 300), Purse);
    }

    [Fact]
    public void Until_the_shop_is_known_each_win_brings_another_plain_draw()
    {
        Begin();
        foreach (var stage in (int[])[101001, 101002, 102005])
        {
            foreach (var system in (IGachaSystem[])[Items, GachaService.Of(GachaMode.Card)])
            {
                // the very first one is opened by hand, the others come with all else that is free
                Assert.Equal(stage != 101001, system.GetGifts().Contains(GachaType.Normal));
                Assert.NotNull(system.OnGachaFree(GachaType.Normal));
                Assert.Equal(stage == 101001, system.OnGachaFree(GachaType.Premium) != null);
            }
            WorldMapService.SetStagePlayingAfterWinning(stage);
        }
        FeatureService.AddFeatureShowed(FeatureType.Shop);
        Assert.NotNull(Items.OnGachaFree(GachaType.Normal));
        WorldMapService.SetStagePlayingAfterWinning(103001);
        Assert.Null(Items.OnGachaFree(GachaType.Normal));
    }

    [Fact]
    public void Nobody_pays_for_one_while_a_free_one_waits()
    {
        Begin(gems: 100);
        UILoader.ShowModal(ModalKey.Draws).Forget();
        Host.Run(1);
        var plain = Scenes.FindAll<Gacha1Controller>().First(panel => panel.type1 == GachaType.Normal);
        foreach (var gems in (int[])[100, 70])
        {
            (plain.one.IsActive ? plain.one : plain.today).Press();
            Host.Run(1);
            Assert.Equal((0, 0, gems), Purse);
            UILoader.PopModal(ModalKey.Gacha).Forget();
            Host.Run(1);
        }
    }

    [Fact]
    public void Many_Glowstones_go_only_after_a_yes_and_then_without_another_question()
    {
        Begin(gems: 1000);
        ManyGlowstones.Start();
        Items.OnGachaFree(GachaType.Premium);
        UILoader.ShowModal(ModalKey.Draws).Forget();
        Host.Run(1);
        var golden = Scenes.FindAll<Gacha1Controller>().First(static panel => panel.type1 == GachaType.Premium);
        foreach (var (says, left) in new[] { (false, 1000), (true, 880) })
        {
            golden.one.Press();
            Host.Run(1);
            var question = (ScreenConfirm)UILoader.TopModal!;
            Assert.Equal(1000, Purse.Item3);
            (says ? question.buttonYes : question.buttonNo!).Press();
            Host.Run(6);
            Assert.Equal(left, Purse.Item3);
        }
        ((ScreenGacha)UILoader.TopModal!).again.Press();
        Host.Run(1);
        Assert.Equal(760, Purse.Item3);
    }

    /// <summary>Who was only impatient pays for no others.</summary>
    [Theory]
    [InlineData(false, .4f, 9)]
    [InlineData(true, .4f, 0)]
    public void Ten_more_are_drawn_at_once_but_not_for_who_only_goes_on_pressing(bool hasPressedThere, float after, int keys)
    {
        Begin(golden: 18);
        UILoader.ShowModal(ModalKey.Gacha, Items.OnGachaResource(GachaType.Premium, 10, Items.GetPrice(GachaType.Premium, 10))).Forget();
        Host.Run(.6f);
        var window = (ScreenGacha)UILoader.TopModal!;
        if (hasPressedThere) Press(window.again);
        else for (var steps = 0; steps < 600 && window.all.Object.ActiveSelf; steps++) Host.Step();
        Host.Run(after);
        Press(window.again);
        Host.Run(.2f);
        Assert.Equal(9 - keys, MoneyService.GetMoney(MoneyType.GoldenItemKey).number);

        static void Press(Element there)
        {
            Input.Push(new(InputKind.PointerDown, there.OnWindow.Centre));
            Input.Push(new(InputKind.PointerUp, there.OnWindow.Centre));
            Host.Run(.1f);
        }
    }

    [Theory]
    [InlineData(GachaMode.Item, GachaType.Normal)]
    [InlineData(GachaMode.Item, GachaType.Premium)]
    [InlineData(GachaMode.Card, GachaType.Normal)]
    [InlineData(GachaMode.Card, GachaType.Premium)]
    [InlineData(GachaMode.Pet, GachaType.Normal)]
    [InlineData(GachaMode.Pet, GachaType.Premium)]
    public void Chances_are_what_the_screen_says(GachaMode mode, GachaType type)
    {
        Begin();
        foreach (var feature in (FeatureType[])[FeatureType.GachaArtifact, FeatureType.GachaMount, FeatureType.GachaHero]) FeatureService.SetUnlockFeature(feature, 0, true);
        var system = GachaService.Of(mode);
        Compare(100_000, 20, certain: 0);
        if (type == GachaType.Premium) Compare(10_000, 1, certain: 29);

        void Compare(int draws, int atOnce, int certain)
        {
            PlayerGacha counts = mode switch { GachaMode.Card => Player.Change<PlayerGachaCard>(), GachaMode.Pet => Player.Change<PlayerGachaPet>(), _ => Player.Change<PlayerGacha>() };
            // the very first egg has somebody of its own, the first golden chests keep a promise, and the first plain ones bring nothing too good
            (counts.GachaPremiumCount, counts.GachaNormalCount) = (Math.Max(2, counts.GachaPremiumCount), Math.Max(8, counts.GachaNormalCount));
            counts.GachaGuaranteedPremiumCount = certain;
            var shown = system.GetInfoList(type).ToDictionary(line => (int)line.rarity, line => line.rate / 100);
            Assert.Equal(1, shown.Values.Sum(), .0001f);
            // as they were meant: 62 %, not 62.01 %
            Assert.All(shown.Values, rate => Assert.Equal(MathF.Round(rate * 2000) / 2000, rate, .00002f));
            var drawn = new Dictionary<int, int>();
            for (var i = 0; i < draws; i += atOnce)
            {
                counts.GachaGuaranteedPremiumCount = certain;
                foreach (var reward in system.Draw(type, atOnce)) drawn[reward.resRarity] = drawn.GetValueOrDefault(reward.resRarity) + 1;
            }
            Assert.Empty(drawn.Keys.Except(shown.Keys));
            // four and a half times the usual deviation: one honest run in a hundred thousand is farther off
            foreach (var (rarity, rate) in shown) Assert.Equal(rate * draws, drawn.GetValueOrDefault(rarity), 4.5 * Math.Sqrt(draws * rate * (1 - rate)) + 1);
        }
    }

    [Fact]
    public void Something_unique_comes_within_thirty_golden_draws()
    {
        Begin(golden: 90);
        for (var ten = 0; ten < 10; ten++)
        {
            var (left, _) = Items.GuaranteedCount(GachaType.Premium);
            Assert.Equal(30 - ten % 3 * 10, left);
            var drawn = Buy(GachaType.Premium, 10)!;
            Assert.DoesNotContain(drawn, item => item.resRarity == (int)Rarity.Common);
            if (left == 10) Assert.True(drawn[^1].resRarity >= (int)Rarity.Unique);
        }
    }

    [Fact]
    public void Cards_are_drawn_by_fifties_and_make_lucky()
    {
        Begin(gems: 6000);
        var cards = GachaService.Of(GachaMode.Card);
        MoneyService.SetOne(MoneyType.GoldenCardKey, 44);
        Assert.Equal((MoneyType.Gem, 5400), ((MoneyType)cards.GetPrice(GachaType.Premium, 50).id, cards.GetPrice(GachaType.Premium, 50).number));
        var before = cards.GetInfoList(GachaType.Premium);
        // one certain card a press comes first; what is left over counts on
        var drawn = Buy(GachaType.Premium, 50, cards)!;
        Assert.True(drawn.Count == 50 && drawn[0].resRarity >= (int)Rarity.Unique);
        Assert.Equal((10, 30), cards.GuaranteedCount(GachaType.Premium));
        Assert.Equal(600, MoneyService.GetMoney(MoneyType.Gem).number);
        // levels take 10, 20 and 30 draws
        Assert.Equal((3, 20), cards.Luck);
        var now = cards.GetInfoList(GachaType.Premium);
        Assert.True(now[0].rate < before[0].rate && now[1].rate > before[1].rate);
        Assert.Equal(now, cards.GetInfoList(GachaType.Premium, 3));
        Assert.Equal(before, cards.GetInfoList(GachaType.Premium, 1));
    }

    [Fact]
    public void Only_kinds_that_are_open_can_be_drawn()
    {
        Begin(plain: 900);
        HashSet<ItemType> Kinds() => [.. Enumerable.Range(0, 30).SelectMany(_ => Buy(GachaType.Normal, 10)!).Select(item => ItemService.ItemTypeEnum(item.resId))];
        Assert.Equal([ItemType.Weapon], Kinds());
        FeatureService.SetUnlockFeature(FeatureType.GachaMount, 0, true);
        Assert.Equal([ItemType.Weapon, ItemType.Mount], Kinds().Order());
    }

    [Theory]
    [InlineData(1080, 1920, true, 0)]
    [InlineData(1440, 810, true, 0)]
    [InlineData(1440, 810, false, 0)]
    [InlineData(1440, 810, false, 1)]
    public void Who_puts_a_find_on_by_keys_goes_on_to_the_next_chest_or_is_done(int wide, int high, bool looksAround, int golden)
    {
        Begin(golden: golden);
        Screen.Resize(new(wide, high));
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        BackKeyManager.Start();
        var found = Player.Get<PlayerItem>().AddNewItem(1001, Rarity.Epic);
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty([new(new(found), true)], GachaMode.Item, GachaType.Normal, 0)).Forget();
        Host.Run(4);
        var window = (ScreenGacha)UILoader.TopModal!;
        if (looksAround)
        {
            Press(Key.Up);
            Assert.Same(window.Top.card, Ui.Marked);
            Press(Key.Down);
            Press(Key.Left);
            Assert.Same(window.wear, Ui.Marked);
        }
        Press(Key.Enter);
        Assert.Same(found, ItemService.GetEquip(ItemType.Weapon));
        // there it says that he wears it, and what comes next is his to choose
        Assert.Equal((window, golden > 0), (UILoader.TopModal, window.again.IsActive));
        Assert.Same(window.btnBack, Ui.Marked);
        Screen.Resize(new(1080, 1920));

        static void Press(Key key)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(.5f);
        }
    }

    [Fact]
    public void Keys_open_all_of_a_kind_and_then_the_next_kind_with_the_same_button()
    {
        Begin(golden: 2, plain: 3);
        var chests = GachaService.Of(GachaMode.Item);
        UILoader.ShowModal(ModalKey.Gacha, chests.OnGachaResource(GachaType.Premium, 2, chests.GetGachaKey(GachaType.Premium, 2))!).Forget();
        Host.Run(8);
        var window = (ScreenGacha)UILoader.TopModal!;
        Assert.Equal((GachaService.GetName(GachaMode.Item, GachaType.Normal, 3), "3"), (window.again.text, window.again.price));
        window.again.Click();
        Assert.Equal((0, 0), (chests.CountKeys(GachaType.Premium), chests.CountKeys(GachaType.Normal)));
    }

    [Fact]
    public void Keys_come_to_nothing_by_themselves_that_costs_Glowstones()
    {
        Begin(gems: 60);
        BackKeyManager.Start();
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty([new(new(ResourceType.Card, 50005, 1))], GachaMode.Card, GachaType.Normal, 0, new(MoneyType.Gem, 30))).Forget();
        Host.Run(4);
        var window = (ScreenGacha)UILoader.TopModal!;
        for (var i = 0; i < 9 && Ui.Marked != window.again; i++) Press(Key.Tab, .3f);
        Press(Key.Enter, 5);
        Assert.Equal((30, true), (Purse.Item3, window.again.IsActive));
        Assert.Same(window.btnBack, Ui.Marked);

        static void Press(Key key, float wait)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(wait);
        }
    }

    [Fact]
    public void After_a_chest_keys_are_at_the_other_free_one()
    {
        Begin();
        BackKeyManager.Start();
        UILoader.ShowModal(ModalKey.Draws).Forget();
        Host.Run(1);
        var chests = Scenes.FindAll<Gacha1Controller>();
        Button Today(GachaType type) => chests.Find(chest => chest.type1 == type)!.today;
        for (var i = 0; i < 9 && Ui.Marked != Today(GachaType.Premium); i++) Press(Key.Tab);
        Press(Key.Enter, 6);
        Assert.IsType<ScreenGacha>(UILoader.TopModal);
        for (var i = 0; i < 3 && UILoader.TopModal is ScreenGacha; i++) Press(Key.Enter, 1.5f);
        Assert.Equal((false, true), (Items.IsNotifiCanGachaFree(GachaType.Premium), Items.IsNotifiCanGachaFree(GachaType.Normal)));
        Assert.Same(Today(GachaType.Normal), Ui.Marked);
        // somebody new reads that there is more another day, and no price that he can't pay
        var opened = chests.Find(static chest => chest.type1 == GachaType.Premium)!;
        Assert.Equal((true, false, false), (opened.next.IsActive, opened.today.IsActive, opened.one.IsActive));

        static void Press(Key key, float wait = .3f)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            Host.Run(wait);
        }
    }

    [Fact]
    public void Who_is_impatient_sees_all_cards_at_once_and_leaves_with_the_next_press()
    {
        Begin(golden: 20);
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        BackKeyManager.Start();
        UILoader.ShowModal(ModalKey.Gacha, Items.OnGachaResource(GachaType.Premium, 10, Items.GetPrice(GachaType.Premium, 10))).Forget();
        Host.Run(.7f);
        var window = (ScreenGacha)UILoader.TopModal!;
        List<GachaCard> Hidden() => [.. window.Object.GetAll<GachaCard>().Where(card => card.back.Object.ActiveSelf)];
        Assert.InRange(Hidden().Count, 2, 9);
        Escape();
        Assert.Empty(Hidden());
        window.again.Press();
        Host.Run(.3f);
        Assert.Equal(10, Hidden().Count);
        Assert.Equal(2, MoneyService.GetMoney(MoneyType.GoldenItemKey).number);
        Host.Run(2.5f);
        Assert.Empty(Hidden());
        Assert.NotNull(UILoader.TopModal);
        Escape();
        Assert.Null(UILoader.TopModal);

        void Escape()
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Escape));
            Input.Push(new(InputKind.KeyUp, Key: Key.Escape));
            Host.Run(.5f);
        }
    }

    /// <summary>The first shell of a helper is the helper, the others are its pieces.</summary>
    [Fact]
    public void Of_many_shells_none_is_hidden_below_the_helper_that_hatched()
    {
        Begin();
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty([.. Enumerable.Range(0, 20).Select(static i => new Drawn(new(i == 0 ? ResourceType.Pet : ResourceType.PetFragment, 60006, 1, 1), i == 0))], GachaMode.Pet, GachaType.Normal, 0)).Forget();
        Host.Run(5);
        Assert.Equal(["", "×19"], UILoader.TopModal!.Object.GetAll<GachaCard>().Select(static card => card.number.text).Order());
    }

    [Fact]
    public void From_one_free_draw_a_press_leads_to_the_next_of_whatever_sort_and_none_is_paid()
    {
        Begin();
        foreach (var feature in (FeatureType[])[FeatureType.Shop, FeatureType.CardEquipment, FeatureType.Pet])
        {
            FeatureService.SetUnlockFeature(feature, 0, true);
            FeatureService.AddFeatureShowed(feature);
        }
        int Waiting() => GachaService.Modes.Sum(static mode => Enum.GetValues<GachaType>().Count(GachaService.Of(mode).IsNotifiCanGachaFree));
        var all = Waiting();
        Assert.Equal(6, all);
        UILoader.ShowModal(ModalKey.Gacha, Items.OnGachaFree(GachaType.Normal)).Forget();
        Host.Run(1);
        var window = (ScreenGacha)UILoader.TopModal!;
        for (var left = all - 1; left >= 0; left--)
        {
            Assert.Equal((left, left > 0 ? "Free" : window.again.price), (Waiting(), window.again.price));
            if (window.all.IsActive) window.all.Click();
            Host.Run(1.5f);
            if (left > 0) window.again.Click();
            Host.Run(.5f);
        }
        Assert.Equal((0, 0, 0), Purse);
    }

    /// <summary>Who watches sees the egg first; who is impatient does not have to.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_golden_egg_opens_before_its_cards_turn(bool isImpatient)
    {
        Begin();
        MoneyService.SetOne(MoneyType.Gem, 10000);
        var pets = GachaService.Of(GachaMode.Pet);
        UILoader.ShowModal(ModalKey.Gacha, pets.OnGachaResource(GachaType.Premium, 1, pets.GetPrice(GachaType.Premium, 1))).Forget();
        Host.Run(.7f);
        var window = (ScreenGacha)UILoader.TopModal!;
        Assert.True(window.egg.IsActive && window.few.opacity == 0 && !window.Top.IsTurned);
        if (isImpatient) window.all.Press();
        Host.Run(isImpatient ? .2f : 4);
        Assert.True(!window.egg.IsActive && window.few.opacity == 1 && window.Top.IsTurned && window.ways.opacity > 0 == !isImpatient);
        Host.Run(2);
        Assert.Equal((1, 1), (window.ways.opacity, window.few.opacity));
    }

    [Theory]
    [InlineData(MoneyType.RandomCardEpic, ResourceType.Card, Rarity.Epic, null)]
    [InlineData(MoneyType.RandomEquipmentRare, ResourceType.Item, Rarity.Rare, null)]
    [InlineData(MoneyType.RandomWeaponUnique, ResourceType.Item, Rarity.Unique, ItemType.Weapon)]
    public void A_box_holds_a_thing_of_its_rarity_and_kind(MoneyType box, ResourceType type, Rarity rarity, ItemType? kind)
    {
        Begin();
        var got = RewardsService.RecieveManyRewards([new Reward(box, 3)], isShowPopup: false);
        Assert.Equal(3, got.Sum(reward => reward.resNumber));
        Assert.All(got, reward => Assert.Equal((type, (int)rarity), (reward.resType, reward.resRarity)));
        if (kind != null) Assert.All(got, reward => Assert.Equal(kind, ItemService.ItemTypeEnum(reward.resId)));
    }

    /// <summary>However soon it is pressed again: one that opens a chest never leads into the details of what came out.</summary>
    [Theory, InlineData(.1f), InlineData(.25f), InlineData(.4f), InlineData(.9f)]
    public void Enter_leads_on_after_a_chest(float pause)
    {
        Begin();
        var usual = Ui.Goes;
        Ui.Goes = static _ => UILoader.IsCovered;
        UILoader.ShowModal(ModalKey.Gacha, new GachaProperty([new(new(ResourceType.Item, 2, 1, 1))], GachaMode.Item, GachaType.Normal, 0)).Forget();
        var seen = new HashSet<string?>();
        for (var time = 0f; time < 8 && (time < 1 || UILoader.TopModal != null); time += pause + .05f)
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
            Host.Run(.05f);
            Input.Push(new(InputKind.KeyUp, Key: Key.Enter));
            Host.Run(pause);
            seen.Add(UILoader.TopModal?.Object.Name);
        }
        Ui.Goes = usual;
        Assert.Equal([null, ModalKey.Gacha], seen.Order());
    }
}
