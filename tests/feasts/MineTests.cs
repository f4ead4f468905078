using static Lanternhold.EnumBase.HalloweenMiningCellType;

namespace Lanternhold.Tests;

public sealed class MineTests
{
    static PlayerHalloweenMining2 Mine => Player.Change<PlayerHalloweenMining2>();

    static float Of(MoneyType money) => MoneyService.GetMoney(money).number;

    static void Begin(string time = "2026-10-20 12:00")
    {
        Home.Begin();
        Home.OpenAll();
        Home.GoTo(time);
        HalloweenMiningService.Enter();
        MoneyService.SetOne(MoneyType.HalloweenPickaxe, 1000);
    }

    static HalloweenMiningCellData Find(params HalloweenMiningCellType[] types) => HalloweenMiningService.GetListCellData().First(cell => types.Contains(cell.cellType));
    static bool Has(params HalloweenMiningCellType[] types) => HalloweenMiningService.GetListCellData().Exists(cell => types.Contains(cell.cellType));

    static void Put(HalloweenMiningCellType type, int position) => Mine.listCellData.Add(new() { positionId = position, cellType = type });

    static HalloweenMiningCellData Statue => Find(StatueSmall, StatueMedium, StatueBig);

    /// <summary>Digs until nothing covers a thing any more.</summary>
    static void Uncover(HalloweenMiningCellData thing)
    {
        var config = HalloweenMiningService.GetCellConfig(thing.cellType);
        foreach (var place in HalloweenMiningService.Board.GetListFillPositionId(thing.positionId, config.cellSizeRowCount, config.cellSizeColumnCount))
            while (HalloweenMiningService.GetListCellData().Find(cell => cell.positionId == place && cell.cellType is Ground or HardObject or X2RewardGround or GoldRushGround && cell.positionId == place && HalloweenMiningService.IsCellActive(cell)) is { } cover)
                HalloweenMiningService.TryMineCell(cover);
    }

    static T Answer<T>(Task<T> asked)
    {
        Host.Run(1);
        return asked.Result;
    }

    static void NoGoldRush() => Mine.goldRushNumberCheck = 1000;

    [Fact]
    public void A_floor_is_earth_before_a_sleeper_and_what_the_table_has_and_stays_as_it_is()
    {
        Begin();
        var cells = HalloweenMiningService.GetListCellData();
        Assert.Equal(Enumerable.Range(0, 35), cells.Take(35).Select(cell => cell.positionId));
        Assert.All(cells.Take(35), cell => Assert.Equal(Ground, cell.cellType));
        Assert.Single(cells, cell => cell.cellType is StatueSmall or StatueMedium or StatueBig);
        for (var i = 0; i < cells.Count; i++)
            if (HalloweenMiningService.GetCellConfig(cells[i].cellType).isHasHardObject) Assert.Equal((HardObject, cells[i].positionId), (cells[i + 1].cellType, cells[i + 1].positionId));
        var kept = Json.Write(Mine);
        Assert.Equal(kept, Json.Write(Json.Read<PlayerHalloweenMining2>(kept)!));
    }

    [Fact]
    public void Below_the_sleeper_is_the_lift_which_takes_along_all_that_lies_open()
    {
        Begin();
        NoGoldRush();
        var statue = Statue;
        Assert.Null(HalloweenMiningService.TryMineCell(statue));
        Uncover(statue);
        var before = Of(MoneyType.HalloweenPickaxe);
        HalloweenMiningService.TryMineCell(statue);
        Assert.Equal(before - HalloweenMiningService.GetRequireToMining(statue.cellType).number, Of(MoneyType.HalloweenPickaxe));
        Assert.NotNull(HalloweenMiningService.GetHalloweenStatueDataCache());
        Assert.NotNull(HalloweenMiningService.ClaimStatue());
        Assert.Null(HalloweenMiningService.ClaimStatue());
        Uncover(Find(HalloweenMiningCellType.Reward2));
        Uncover(Find(Reward1));
        var (points, pumpkins) = (Mine.points, Of(MoneyType.HalloweenPumpkin));
        var step = HalloweenMiningService.TryMineCell(Find(Gate))!;
        Assert.True(step.IsNewFloor);
        Assert.Equal(2, HalloweenMiningService.GetMiningLevel());
        Assert.Equal(pumpkins + step.Found.Where(reward => reward.resId == (int)MoneyType.HalloweenPumpkin).Sum(reward => reward.resNumber), Of(MoneyType.HalloweenPumpkin));
        Assert.Single(step.Found, reward => reward.resId == (int)MoneyType.HalloweenPumpkin);
        Assert.True(Mine.points > points);
    }

    [Fact]
    public void After_sixty_fields_sixteen_pay_twice_and_a_bang_counts_as_one()
    {
        Begin();
        NoGoldRush();
        Mine.x2RewardNumberBreak = 59;
        Mine.listCellData.RemoveAll(cell => cell.cellType != Ground);
        HalloweenMiningService.TryMineCell(Find(Ground));
        Assert.Equal(HalloweenMiningDataType.X2Reward, HalloweenMiningService.GetActiveMiningDataType());
        var field = Find(X2RewardGround);
        Put(HalloweenMiningCellType.Reward2, field.positionId);
        HalloweenMiningService.TryMineCell(field);
        MoneyService.SetOne(MoneyType.HalloweenBoosterDynamite, 1);
        HalloweenMiningService.UseBooster(MoneyType.HalloweenBoosterDynamite, 34);
        for (var left = 14; left > 0; left--)
        {
            Assert.True(Has(X2RewardGround));
            HalloweenMiningService.TryMineCell(Find(X2RewardGround));
        }
        Assert.Equal((HalloweenMiningDataType.Default, false), (HalloweenMiningService.GetActiveMiningDataType(), Has(X2RewardGround)));
        // what was uncovered meanwhile still counts twice
        var before = Of(MoneyType.HalloweenPumpkin);
        HalloweenMiningService.TryMineCell(Find(HalloweenMiningCellType.Reward2));
        Assert.Equal(before + 4, Of(MoneyType.HalloweenPumpkin));
    }

    [Fact]
    public void A_gold_rush_that_ran_out_while_the_player_was_away_gives_what_he_had_uncovered_once()
    {
        Begin();
        Mine.goldRushNumberCheck = 0;
        var floor = Json.Write(Mine.listCellData.Skip(1));
        while (HalloweenMiningService.GetActiveMiningDataType() == HalloweenMiningDataType.Default)
        {
            Mine.goldRushNumberCheck = 0;
            Mine.x2RewardNumberBreak = 0;
            if (!Has(Ground)) Put(Ground, 0);
            HalloweenMiningService.TryMineCell(Find(Ground));
        }
        Assert.Equal(35, HalloweenMiningService.GetListCellData().Count(cell => cell.cellType == GoldRushGround));
        var (pickaxes, thing) = (Of(MoneyType.HalloweenPickaxe), Find(Reward11));
        Uncover(thing);
        Assert.Equal(pickaxes, Of(MoneyType.HalloweenPickaxe));
        Home.GoTo("2026-10-20 13:00");
        Assert.Equal(0, HalloweenMiningService.GetGoldRushTimeLeft());
        var gems = Of(MoneyType.Gem);
        Assert.Contains(HalloweenMiningService.StopGoldRushAndClaimReward()!.Found, reward => reward.resId == (int)MoneyType.Gem);
        Assert.Equal((gems + 6, true), (Of(MoneyType.Gem), HalloweenMiningService.StopGoldRushAndClaimReward() == null));
    }

    [Fact]
    public void Digging_by_itself_it_frees_a_sleeper_first_and_then_goes_on()
    {
        Begin();
        NoGoldRush();
        Put(Miner, 0);
        var statue = Statue;
        Assert.False(HalloweenMiningService.IsCellActive(statue));
        HalloweenMiningService.TryMineCell(HalloweenMiningService.GetListCellData().First(cell => cell.cellType == Ground && cell.positionId == statue.positionId));
        for (var i = 0; i < 3; i++) HalloweenMiningService.TryMineCell(HalloweenMiningService.ChooseNext()!);
        Assert.True(HalloweenMiningService.IsCellActive(statue));
        Assert.Equal(Ground, HalloweenMiningService.ChooseNext()?.cellType);
    }

    [Theory]
    [InlineData(2, "2026-10-20 12:25", 4)]
    [InlineData(39, "2026-10-20 18:00", 40)]
    [InlineData(300, "2026-10-20 18:00", 300)]
    [InlineData(2, "2026-11-02 12:00", 2)]
    public void Pickaxes_grow_with_the_clock_up_to_what_one_can_carry(int had, string then, int has)
    {
        Begin();
        MoneyService.SetOne(MoneyType.HalloweenPickaxe, had);
        Home.GoTo(then);
        HalloweenService.GrowPickaxes();
        HalloweenService.GrowPickaxes();
        Assert.Equal(has, Of(MoneyType.HalloweenPickaxe));
    }

    [Fact]
    public void Sleepers_become_as_dear_as_their_table_says()
    {
        Begin();
        const int found = 20000;
        foreach (var start in (Rarity[])[Rarity.Common, Rarity.Rare, Rarity.Epic])
        {
            var rates = Assets.Load<HalloweenMiningUpgradeStatueCollection>()![start];
            var ends = Enumerable.Range(0, found).CountBy(_ => HalloweenMiningService.RandomUpgradeStatueEnd(start)).ToDictionary();
            foreach (var rate in rates)
            {
                var expected = found * (float)rate.weightRarity / rates.Sum(row => row.weightRarity);
                Assert.InRange(ends.GetValueOrDefault(rate.rarity), expected - 5 * MathF.Sqrt(expected) - 1, expected + 5 * MathF.Sqrt(expected) + 1);
            }
            // nobody polishes four times in vain, and each time in vain brings the first that helps nearer
            var chances = Enumerable.Range(0, HalloweenMiningService.PolishSteps).Select(inVain => HalloweenMiningService.GetChance(start, inVain)).ToList();
            Assert.Equal(chances.Order(), chances);
            Assert.InRange(chances[0], .25f, .35f);
            Assert.Equal(1, chances[^1], 3);
        }
    }

    /// <summary>Somebody plays as players do, and closes every window as soon as he can.</summary>
    [Fact]
    public void A_digger_gets_from_the_first_floor_to_the_third_through_the_windows()
    {
        Begin();
        NoGoldRush();
        UILoader.ShowModal(ModalKey.HalloweenMining).Forget();
        Host.Run(4);
        var window = (ScreenHalloweenMining)UILoader.TopModal!;
        for (var i = 0; i < 400 && HalloweenMiningService.GetMiningLevel() < 3; i++)
        {
            NoGoldRush();
            Host.Run(.3f);
            if (UILoader.TopModal is { } top && top != window) top.OnPressPop().Forget();
            else if (HalloweenMiningService.ChooseNext() is { } next) window.cells.Press(next);
            else window.cells.Press(Has(Gate) ? Find(Gate) : Statue);
        }
        Host.Run(3);
        Assert.Equal((3, "Floor 3"), (HalloweenMiningService.GetMiningLevel(), window.textLevel.text));
    }

    /// <summary>It digs the whole floor, past the sleeper, and needs nobody meanwhile.</summary>
    [Fact]
    public void Who_has_the_card_can_watch_the_mine_dig()
    {
        Begin();
        Mine.listCellData.RemoveAll(cell => cell.cellType == MysteryPot);
        Put(Miner, 34);
        UILoader.ShowModal(ModalKey.HalloweenMining).Forget();
        Host.Run(4);
        var window = (ScreenHalloweenMining)UILoader.TopModal!;
        window.toggleAutoMining.on = true;
        Host.Run(2);
        Assert.Equal((false, ModalKey.HalloweenPickaxePack), (window.toggleAutoMining.on, UILoader.TopModal!.Object.Name));
        UILoader.PopModal().Forget();
        Host.Run(1);
        MoneyService.SetOne(MoneyType.HalloweenBenefitAutoMining, 1);
        MoneyService.SetOne(MoneyType.HalloweenBoosterDynamite, 1);
        // whoever takes a tool or presses the wall digs on himself
        window.toggleAutoMining.on = true;
        window.dynamite.Click();
        Assert.Equal((false, true), (window.toggleAutoMining.on, window.dynamite.IsRinged));
        window.toggleAutoMining.on = true;
        Host.Run(.05f);
        Input.Push(new(InputKind.PointerDown, window.cells.OnWindow.Centre, 0));
        Input.Push(new(InputKind.PointerUp, window.cells.OnWindow.Centre, 0));
        var left = HalloweenMiningService.GetListCellData().Count;
        Host.Run(1);
        Assert.Equal((false, left - 1), (window.toggleAutoMining.on, HalloweenMiningService.GetListCellData().Count));
        window.toggleAutoMining.on = true;
        for (var i = 0; i < 120 && window.toggleAutoMining.on; i++)
        {
            NoGoldRush();
            Host.Run(1);
            // what was found at the end is shown
            if (UILoader.TopModal != window) UILoader.PopModal().Forget();
        }
        Assert.True(HalloweenMiningService.IsCellActive(Statue));
        Assert.False(window.toggleAutoMining.on);
        Assert.False(Has(Ground, X2RewardGround, HardObject, Miner));
        Assert.Equal(Statue, HalloweenMiningService.GetLastSleeper());
    }

    /// <summary>His points of the last evening count, while the stalls still trade and when all is over.</summary>
    [Theory, InlineData("2026-11-02 12:00", false), InlineData("2026-12-01 12:00", false), InlineData("2026-12-01 12:00", true)]
    public void Who_closes_the_game_in_the_mine_loses_no_points(string back, bool isOldSave)
    {
        Begin("2026-11-01 22:00");
        Player.Get<PlayerFeasts>().Look();
        HalloweenMiningService.TryMineCell(Find(Ground));
        var points = Mine.points;
        Assert.True(points > Mine.toldPoints);
        if (isOldSave) Mine.run = 0;
        Home.GoTo(back);
        EventManager.Emit(EventName.Time.ConnectTimeSuccess);
        MailService.Init().Forget();
        Host.Run(2);
        Assert.Equal(points, Answer(BackendManager.GetDataFromFunction<Online.ListHalloweenLeaderboardQueryData>("get_top_100_halloween_event")).Datas.Single(static line => line.Uid == LoginActionWrapper.GetUserId()).Point);
        Assert.Contains(Player.Get<PlayerDailyReward>().dailyRewards, static reward => reward.resId != (int)MoneyType.Gold);
    }

    /// <summary>The feast ends while somebody digs: he is told, led out, and finds what lay open before the stalls close. Nobody sells him a pickaxe any more.</summary>
    [Fact]
    public void At_the_end_of_the_last_night_the_mine_is_closed()
    {
        Begin("2026-11-01 23:59:50");
        Features.All.First(feature => feature.GetType().Name == "CalendarFeature").AtHome(new SceneObject("home"));
        UILoader.ShowModal(ModalKey.Halloween).Forget();
        Host.Run(1);
        UILoader.ShowModal(ModalKey.HalloweenMining).Forget();
        Host.Run(4);
        var (card, daily) = (PackFamilies.HalloweenPickaxes.Packs[0], PackFamilies.HalloweenExchange.Packs[0]);
        Assert.Equal((null, null), (PackFamilies.HalloweenPickaxes.GetLock(card), PackFamilies.HalloweenExchange.GetLock(daily)));
        HalloweenMiningService.TryMineCell(Find(Ground));
        Mine.halloweenStatueDataCache = new() { startRarity = Rarity.Rare, listUpgradeStatus = [false, false, false, false] };
        Host.Run(8);
        // the ranking has heard of the last field while it counted
        Assert.Equal((1, 1), (Mine.points, Mine.toldPoints));
        Assert.Equal(ModalKey.Halloween, UILoader.TopModal!.Object.Name);
        Assert.Equal((0, null), (HalloweenMiningService.GetMiningLevel(), HalloweenMiningService.GetHalloweenStatueDataCache()));
        Assert.NotEmpty(Player.Get<PlayerDailyReward>().dailyRewards);
        Assert.NotNull(PackFamilies.HalloweenPickaxes.GetLock(card));
        Assert.Null(PackFamilies.HalloweenExchange.GetLock(daily));
    }

    /// <summary>No press waits for the cloth: four quick ones are four times.</summary>
    [Fact]
    public void Each_press_polishes_a_sleeper_once_however_quick_it_is()
    {
        Begin();
        var statue = Mine.halloweenStatueDataCache = new() { startRarity = Rarity.Common, listUpgradeStatus = [false, true, false, true] };
        UILoader.ShowModal(ModalKey.HalloweenStatueUpgrade, new ScreenHalloweenMiningStatueUpgradeProperty(statue)).Forget();
        Host.Run(1);
        var window = (ScreenHalloweenMiningStatueUpgrade)UILoader.TopModal!;
        for (var i = 0; i < 4; i++)
        {
            window.buttonUpgrade.Press();
            Host.Run(.25f);
        }
        Host.Run(1.5f);
        Assert.Equal((Texts.Get("rarity", $"rarity_{(int)Rarity.Epic}"), true), (window.textRarity.text, window.containerOfferOpen.Object.ActiveSelf));
    }

    /// <summary>Whoever closes the sleeper's window at once gets what was settled; if he has gone meanwhile, it closes all the same.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Nobody_stays_with_a_sleeper_against_his_will(bool isThere)
    {
        Begin();
        var statue = Mine.halloweenStatueDataCache = new() { startRarity = Rarity.Common, listUpgradeStatus = [true, false, false, false] };
        UILoader.ShowModal(ModalKey.HalloweenStatueUpgrade, new ScreenHalloweenMiningStatueUpgradeProperty(statue)).Forget();
        Host.Run(1);
        if (!isThere) Mine.halloweenStatueDataCache = null;
        var fund = Of(MoneyType.HalloweenGrowthFundPoint);
        for (var i = 0; i < 4 && UILoader.TopModal != null; i++)
        {
            BackKeyManager.Press().Forget();
            Host.Run(2);
        }
        Assert.Equal((null, fund + (isThere ? HalloweenMiningService.Config.fundPoint : 0)), (UILoader.TopModal, Of(MoneyType.HalloweenGrowthFundPoint)));
    }
}
