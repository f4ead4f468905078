namespace Lanternhold.Tests;

/// <summary>The lakes of the moon feast: a cast from its lures to its fish, and what comes after.</summary>
public sealed class MoonTests
{
    public MoonTests()
    {
        Home.Begin();
        Home.OpenAll();
        Home.Celebrate(GameEvent.EventType.MidAutumn);
        Player.Get<PlayerFeasts>().Look();
        MoneyService.SetOne(MoneyType.MidAutumnFishingLure, 1000);
    }

    static PlayerGoFishing Record => Player.Get<PlayerGoFishing>();
    static float Lures => MoneyService.GetMoney(MoneyType.MidAutumnFishingLure).number;

    static ScreenMidAutumn Open()
    {
        UILoader.ShowModal(ModalKey.MidAutumn).Forget();
        while (UILoader.TopModal is not ScreenMidAutumn) Host.Run(1 / 60f);
        var window = (ScreenMidAutumn)UILoader.TopModal;
        Host.Run(2);
        return window;
    }

    static void Close()
    {
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(1);
    }

    static bool Reel(ScreenMidAutumn window, float late = 0)
    {
        Angler.Reel(window.fishing.holdCatchFishController, late);
        return Record.numberFishingBreak == 0;
    }

    static void Stop(ScreenMidAutumn window)
    {
        window.fishing.btnStartFishing.Click();
        Host.Run(.5f);
        window.fishing.aim.btnConfirm.Click();
    }

    [Fact]
    public void Who_holds_while_the_fish_is_to_the_right_lands_it()
    {
        var window = Open();
        var before = Lures;
        Stop(window);
        Assert.Equal((before - 1, 1), (Lures, Record.numberFishingBreak));
        Assert.True(Reel(window));
        // it is his before it is seen
        Assert.True(Record.totalKgFish > 0);
        Assert.Single(Record.dictIdFishingSuccessLake[1]);
        Host.Run(3);
        Assert.IsType<ScreenGoFishingShowReward>(UILoader.TopModal);
        Close();
        while (UILoader.TopModal != window) Close();
        Assert.False(window.fishing.IsFishing);
        Assert.Equal(1, window.fishing.btnStartFishing.Object.Parent!.Get<Element>()!.opacity);
    }

    [Fact]
    public void Late_hands_land_many_and_no_hands_none()
    {
        var landed = 0;
        var window = Open();
        for (var cast = 0; cast < 12; cast++)
        {
            Stop(window);
            if (Reel(window, late: .3f)) landed++;
            Host.Run(3);
            while (UILoader.TopModal != window || window.fishing.IsFishing) Close();
        }
        Assert.InRange(landed, 6, 12);
    }

    [Fact]
    public void A_rare_fish_that_got_away_comes_back_for_Glowstones()
    {
        MoneyService.SetOne(MoneyType.Gem, 500);
        var window = Open();
        foreach (var _ in (int[])[5, 10]) window.fishing.btnMultiple.Click();
        for (var cast = 0; cast < 30 && UILoader.TopModal is not ScreenConfirmFishingTryAgain; cast++)
        {
            while (UILoader.TopModal != window || window.fishing.IsFishing) Close();
            Stop(window);
            // nobody reels: mostly the fish is gone
            Angler.Reel(window.fishing.holdCatchFishController, late: 100);
            Host.Run(3);
        }
        // who closes the game meanwhile is asked again, and has neither lures nor fish for nothing
        var (lures, hooked) = (Lures, Json.Write(Record.onHook));
        UILoader.RemoveAllModals();
        Assert.True(DataPlayer.SetJson(DataPlayer.GetAllData()));
        window = Open();
        Assert.Equal((lures, hooked), (Lures, Json.Write(Record.onHook)));
        var (landed, fish) = (Record.dictIdFishingSuccessLake.GetValueOrDefault(1)?.Count ?? 0, Assert.IsType<ScreenConfirmFishingTryAgain>(UILoader.TopModal));
        fish.buttonYes.Click();
        Host.Run(1);
        Assert.Equal((0, 10, 10), (MoneyService.GetMoney(MoneyType.Gem).number, Record.numberFishingBreak, Record.onHook.Count));
        Assert.True(Reel(window));
        Assert.True(Record.dictIdFishingSuccessLake[1].Count >= Math.Max(1, landed));
    }

    /// <summary>Neither lures nor points, nor what an errand counts, come twice; and what has bitten is gone, as if nobody had pulled.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cast_that_is_cut_short_goes_on_where_it_was(bool hasBitten)
    {
        Open();
        UILoader.RemoveAllModals();
        var cast = MidAutumnGoFishingService.Begin(2)!;
        while (hasBitten && cast.infoFishRarityMax == null)
        {
            MidAutumnGoFishingService.Draw(cast, 0);
            // a rare one would wait to be asked for
            if (MidAutumnGoFishingService.Waits(cast)) cast = MidAutumnGoFishingService.Begin(2)!;
        }
        static string Counted() => Json.Write(Player.Get<PlayerMidAutumnAchievement>()) + Json.Write(Player.Get<PlayerMidAutumnDailyQuest>()) + MoneyService.GetMoney(MoneyType.MidAutumnGrowthFundPoint).number;
        var before = (Lures, Counted());
        Assert.True(DataPlayer.SetJson(DataPlayer.GetAllData()));
        var window = Open();
        if (!hasBitten)
        {
            Assert.Equal((before, true), ((Lures, Counted()), window.fishing.IsFishing));
            window.fishing.aim.btnConfirm.Click();
            Host.Run(.7f);
            Assert.Equal(2, Record.onHook.Count);
            Assert.True(Reel(window));
            Host.Run(3);
        }
        else Assert.Equal((before, 2), ((Lures, Counted()), MoneyService.GetMoney(MoneyType.MidAutumnFishingBreak).number));
        Assert.Equal(!hasBitten, Assert.IsType<ScreenGoFishingShowReward>(UILoader.TopModal).Property.isCaught);
        Assert.Equal((0, 0), (Record.numberFishingBreak, Record.onHook.Count));

        // who does not come back before the feast is over gets gold for his lures, as for all others
        MidAutumnGoFishingService.Begin(10);
        Home.Celebrate(GameEvent.EventType.MidAutumn, 2027);
        Player.Get<PlayerFeasts>().Look();
        Assert.Equal((0, 0), (Lures, Record.numberFishingBreak));
        Assert.True(MoneyService.ClaimDailyReward());
    }

    [Fact]
    public void The_better_the_cast_the_likelier_are_rare_fish_and_there_is_one_king_at_most()
    {
        Player.Change<PlayerGoFishing>().totalKgFish = 40;
        float Rare(int grade)
        {
            var rare = 0;
            for (var i = 0; i < 400; i++)
            {
                var cast = new GoFishingResultData(10, 1);
                MidAutumnGoFishingService.Draw(cast, grade);
                Record.onHook.Clear();
                Assert.Equal(10, cast.listInfoFishSuccess.Count);
                Assert.True(cast.listInfoFishSuccess.Count(fish => fish.rarity == FishRarity.King) <= 1);
                rare += cast.listInfoFishSuccess.Count(fish => fish.rarity is FishRarity.Epic or FishRarity.Legendary);
            }
            return rare / 4000f;
        }
        Assert.Equal(.06f, Rare(0), .02f);
        Assert.Equal(.15f, Rare(2), .03f);
        // he comes once a day
        var king = new GoFishingResultData(1, 1) { listInfoFishSuccess = [new() { id = 108, kgMax = 30, rarity = FishRarity.King }] };
        MidAutumnGoFishingService.Land(king);
        Assert.False(MidAutumnGoFishingService.IsKingUp(MidAutumnGoFishingService.GetLake(1)));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.True(MidAutumnGoFishingService.IsKingUp(MidAutumnGoFishingService.GetLake(1)));
    }

    [Fact]
    public void Weight_opens_lakes_and_earns_the_rod_and_each_is_told_once()
    {
        Player.Change<PlayerGoFishing>().totalKgFish = 79.99f;
        Assert.Equal((1, 80), (MidAutumnGoFishingService.GetIdLakeUnlockMax(), MidAutumnGoFishingService.GetNextGoalKgFish()!.Value.Kg));
        Player.Change<PlayerGoFishing>().totalKgFish = 140;
        var window = Open();
        Assert.Equal(2, ((ScreenUnlockLakeNew)UILoader.TopModal!).Property.idLakeUnlock);
        ((ScreenUnlockLakeNew)UILoader.TopModal!).confirmButton.Click();
        Host.Run(2);
        Assert.Equal((2, 2, true), (MidAutumnGoFishingService.GetCurrentLake(), MidAutumnGoFishingService.GetCurrentFishRod(), UILoader.IsShowModal(ModalKey.Toast)));
        Close();
        Host.Run(1);
        Assert.Equal(window, UILoader.TopModal);
    }

    [Fact]
    public void Small_games_wait_until_they_are_played_and_pay_once()
    {
        foreach (var game in (MoneyType[])[MoneyType.MidAutumnMiniGameMysteryBox, MoneyType.MidAutumnMiniGameBreakPot, MoneyType.MidAutumnMiniGameSlotMachine]) MoneyService.SetOne(game, 1);
        var window = Open();
        var games = new HashSet<Type>();
        for (var press = 0; press < 60 && UILoader.TopModal != window; press++)
        {
            games.Add(UILoader.TopModal!.GetType());
            Close();
        }
        Assert.Equal(window, UILoader.TopModal);
        Assert.Null(MoonGames.Waiting);
        Assert.All((Type[])[typeof(ScreenSlotMachineMidAutumn), typeof(ScreenBreakPotMidAutumn), typeof(ScreenMiniGameMysteryBox)], game => Assert.Contains(game, games));
    }

    /// <summary>One jar after the other, each after a film.</summary>
    [Fact]
    public void The_captain_comes_once_a_day_and_leaves_one_jar()
    {
        var (window, jars) = (Open(), PackFamilies.LimitedLures);
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        Assert.False(jars.IsOffered);
        var before = Lures;
        for (var press = 0; press < 2; press++) window.boat.button.Click();
        Assert.Equal((before + 3, true, 1), (Lures, jars.IsOffered, jars.Packs[0].id));
        Host.Run(2);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal).thanks!.Press();
        Host.Run(4);
        Assert.True(UILoader.IsShowModal(ModalKey.LimitedLures));
        jars.Bought.PurchasePack(1, PurchaseType.IAP);
        Assert.Equal(2, jars.Packs[0].id);
        // a stranger has some hours; a good friend finds the last one there whenever he comes
        jars.Bought.PurchasePack(2, PurchaseType.IAP);
        Player.Change<PlayerFishingLureLimitedPack>().endTime = 0;
        Assert.False(jars.IsOffered);
        Player.Change<PlayerGoFishing>().dailyIAABoatCount = 3;
        Assert.Equal((true, 3), (jars.IsOffered, jars.Packs[0].id));
    }

    /// <summary>Neither who has no handshake left before it leaves, nor who casts at once.</summary>
    [Theory, InlineData(true, false), InlineData(false, true)]
    public void What_the_captain_leaves_opens_over_nobody_who_has_no_use_for_it(bool isTired, bool isBusy)
    {
        Player.Change<PlayerShop>().purchaseIap = 1;
        for (var shake = 0; isTired && shake < ShopPurchase.Daily; shake++) ShopPurchase.Buy($"{shake}", static () => { });
        var window = Open();
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        window.boat.button.Click();
        Host.Run(1.2f);
        // first he thanks for what the captain gave
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(.5f);
        if (isBusy) Input.Push(new(InputKind.KeyDown, Key: Key.Z));
        Host.Run(4);
        Assert.Equal(window, UILoader.TopModal);
        Assert.True(PackFamilies.LimitedLures.IsOffered);
    }

    [Fact]
    public void Who_buys_single_lures_sees_how_many_are_left()
    {
        MoneyService.SetOne(MoneyType.Gem, 1000);
        var (window, before) = (Open(), Lures);
        foreach (var left in (int[])[50, 48])
        {
            window.fishing.btnBuyFishingLure.Click();
            Host.Run(1);
            var asked = Assert.IsType<ScreenBuyMultipleLimit>(UILoader.TopModal);
            Assert.Equal(Texts.Get("common", "limit_left", left, 50), asked.countLimit!.text);
            asked.addButton.Click();
            asked.buyButton.Click();
            Host.Run(2);
        }
        Assert.Equal((before + 4, 960), (Lures, MoneyService.GetMoney(MoneyType.Gem).number));
    }

    /// <summary>Also one for which he has saved lanterns.</summary>
    [Fact]
    public void Whoever_buys_a_better_rod_holds_it()
    {
        MoneyService.SetOne(MoneyType.MidAutumnLantern, 1000);
        PackFamilies.MoonPremium.Purchase(PackFamilies.MoonPremium.Packs.First(static pack => pack.Rewards[0].resId == (int)MoneyType.MidAutumnFishingRodVip));
        Host.Run(1);
        ShopTests.Agree();
        Assert.Equal(3, MidAutumnGoFishingService.GetCurrentFishRod());
    }

    /// <summary>Where nobody fishes any more, lures are no good; what the stalls take still is.</summary>
    [Fact]
    public void Nobody_sells_lures_when_only_the_stalls_trade()
    {
        Home.GoTo("2026-10-01 12:00");
        MoneyService.SetOne(MoneyType.Gem, 1000);
        foreach (var family in (PackFamily[])[PackFamilies.FishingLures, PackFamilies.SingleLures])
            foreach (var pack in family.Packs) family.Purchase(pack);
        Assert.Equal((1000, 1000), (MoneyService.GetMoney(MoneyType.Gem).number, MoneyService.GetMoney(MoneyType.MidAutumnFishingLure).number));
        Assert.Equal([true, true, false], PackFamilies.MoonHampers.Packs.Select(pack => PackFamilies.MoonHampers.GetLock(pack) == null));
    }

    [Fact]
    public void A_full_page_of_the_book_pays_once_a_feast()
    {
        var cast = new GoFishingResultData(6, 1) { listInfoFishSuccess = [.. MidAutumnFishCollectionService.GetListNormalFishId(1).Select(fish => new InfoFishSuccess { id = fish, kgMax = 1 })] };
        MidAutumnGoFishingService.Land(cast);
        Assert.Equal((QuestState.Done, 7), (MidAutumnFishCollectionService.GetQuestState(1), MidAutumnFishCollectionService.CountNews()));
        foreach (var _ in (int[])[1, 2])
        {
            MidAutumnFishCollectionService.ClaimLakeReward(1);
            foreach (var fish in cast.listInfoFishSuccess) MidAutumnFishCollectionService.ClaimFishReward(1, fish.id);
        }
        Assert.Equal((35, 10, 0), (MoneyService.GetMoney(MoneyType.MidAutumnMoonCake).number, MoneyService.GetMoney(MoneyType.MidAutumnLantern).number, MidAutumnFishCollectionService.CountNews()));
        Home.Celebrate(GameEvent.EventType.MidAutumn, 2027);
        Player.Get<PlayerFeasts>().Look();
        Assert.Equal(6, MidAutumnFishCollectionService.CountNews());
    }
}
