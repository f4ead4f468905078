namespace Lanternhold.Tests;

public sealed class BuildingTests
{
    static BuildResult Build(BuildingDataContainer building, int form = 0) => BuildingService.Build(building, BuildingService.Choices(building)[form]);

    static BuildingDataContainer First(int unitId) => BuildingService.GetBuildings(unitId)[0];

    static void WinNight(Battle battle)
    {
        battle.GoNight();
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(2);
        Assert.False(BattleManager.IsNight);
    }

    [Fact]
    public void No_building_overtakes_the_castle_and_research_opens_the_high_levels()
    {
        using var battle = Battle.Start(castle: false);
        EconomyInGameService.SetCoin(1000);
        var (castle, tower) = (First(31001), First(34001));
        Assert.Equal(BuildResult.NotNow, Build(tower));
        Assert.Equal(BuildResult.Built, Build(castle));
        Assert.Equal(BuildResult.Built, Build(tower));
        Assert.Equal(BuildResult.NotNow, Build(tower));
        Build(castle);
        Build(castle);
        Assert.Equal((3, 3), (castle.Level, BuildingService.GetLevelMaxBuilding(0, 31001)));
        BuildingResearchInGameService.AddUnlockBuildingLevel(31001, 4);
        Assert.Equal(4, BuildingService.GetLevelMaxBuilding(0, 31001));
        Build(tower);
        // of the four forms of a tower two wait for research
        Assert.Equal(BuildResult.Locked, Build(tower, 1));
        BuildingResearchInGameService.AddUnlockBuildingTrait(34001, 3, 1);
        Assert.Equal(BuildResult.Built, Build(tower, 1));
        Assert.Equal((Trait.Ballista, 59.8f), (tower.Strait!.strait, tower.GetStat(RPGStatType.RangeDamage)));
    }

    [Fact]
    public void Silver_neither_comes_from_nothing_nor_vanishes()
    {
        using var battle = Battle.Start(castle: false);
        battle.Run(.2f);
        var expected = EconomyInGameService.coinInGamePlay;
        Assert.Equal(8, expected);
        for (var day = 0; day < 4; day++)
        {
            foreach (var building in BuildingService.buildingDict.Values.ToArray())
            {
                var price = building.Price;
                if (BuildingService.Choices(building).Count == 0 || Build(building) != BuildResult.Built) continue;
                expected -= price;
                // a question that is declined costs nothing
                building.Observer.Emit(UnitEventName.FinishHoldUpgrade);
                battle.Run(.6f);
                Scenes.Find<PickStraitManager>()?.OnPressPop().Forget();
                battle.Run(.4f);
            }
            Assert.Equal(expected, EconomyInGameService.coinInGamePlay);
            expected += ModeService.GetSpawnDataByWave()!.silverDropMax;
            expected += BuildingService.buildingDict.Values.Where(b => b.IsBuilt).Sum(b => b.GetStat(RPGStatType.Income));
            WinNight(battle);
            Assert.Equal(expected, EconomyInGameService.coinInGamePlay);
        }
        Assert.Equal(expected, EconomyInGameService.coinGainInGamePlay - EconomyInGameService.CoinSpent);
    }

    [Fact]
    public void Patient_masons_make_a_tower_cheaper_each_day_until_it_is_raised()
    {
        using var battle = Battle.Start();
        battle.Build(31001, 2);
        var (castle, tower) = (First(31001), battle.Build(34001));
        var full = tower.Price;
        BuildingResearchInGameService.AddUnlockBuildingTrait(31001, 3, 3);
        EconomyInGameService.SetCoin(1000);
        Assert.Equal(BuildResult.Built, Build(castle, 3));
        Assert.Equal(full - 1, tower.Price);
        WinNight(battle);
        Assert.Equal(full - 2, tower.Price);
        Build(tower);
        Assert.Equal((int)BuildingService.GetBaseStatWithType(0, tower.UniqueId, BuildingStatTypeInCsv.BuildingCost), tower.Price);
    }

    [Fact]
    public void All_traits_begin_work_and_end_without_a_trace()
    {
        using var battle = Battle.Start();
        battle.Build(33001);
        WinNight(battle);
        var listeners = EventGamePlayManager.ListenerCount;
        // a scarecrow is a fighter of its own, and stays
        foreach (var trait in Enum.GetValues<Trait>().Where(trait => trait != Trait.ScareCrow))
            TraitService.AddTrait(First(31001).Unit, new(new StraitInfo { strait = trait }, 34001, 3), isNewTrait: true);
        Assert.NotEmpty(SourceService.GetSourceListWithType(SourceType.Trait));
        WinNight(battle);
        TraitService.Destroy();
        Assert.Empty(SourceService.GetSourceListWithType(SourceType.Trait));
        Assert.Equal(listeners, EventGamePlayManager.ListenerCount);
    }

    [Fact]
    public void A_trait_picked_on_the_day_the_game_was_closed_is_gone_with_its_level_and_its_price()
    {
        using var battle = Battle.Start();
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(100);
        WinNight(battle);
        battle.Run(2);
        var silver = EconomyInGameService.coinInGamePlay;
        Assert.Equal(BuildResult.Built, Build(First(31001)));
        Assert.Single(TraitService.Of(First(31001).Unit));

        void Reopen()
        {
            ModeService.SetModeGamePlay(new CampaignInterface(101001));
            SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
            battle.Run(.5f);
        }

        Reopen();
        Assert.Equal((2, silver, 0), (First(31001).Level, EconomyInGameService.coinInGamePlay, TraitService.Of(First(31001).Unit).Count));

        // one that has seen a new day stays
        Build(First(31001));
        WinNight(battle);
        battle.Run(2);
        Reopen();
        Assert.Equal((3, 1), (First(31001).Level, TraitService.Of(First(31001).Unit).Count));
    }

    [Fact]
    public void The_levels_of_a_building_show_what_it_was_is_about_to_be_and_can_become()
    {
        using var battle = Battle.Start(castle: false);
        EconomyInGameService.SetCoin(1000);
        var (castle, tower, mill) = (First(31001), First(34001), First(33002));
        Build(castle);
        Build(castle);
        Build(tower);
        Build(mill);
        var levels = BuildingLevel.Of(tower, BuildingService.Choices(tower)[0].traitInfo);
        Assert.Equal([-1, 0, 1], levels.Select(level => level.Step));
        Assert.Equal(tower.GetStat(RPGStatType.Health), levels[0].Health);
        Assert.True(levels[0].Figure < levels[1].Figure && levels[1].Figure < levels[2].Figure);
        // a mill shows what it really brought, with its field
        var harvest = mill.GetStat(RPGStatType.Income) + 1;
        Build(mill);
        Assert.Equal(("silver", harvest), (BuildingLevel.Of(mill, mill.Strait!)[0].Picture, BuildingLevel.Of(mill, mill.Strait!)[0].Figure));
    }

    [Fact]
    public void Whoever_spends_all_on_his_very_first_day_can_still_call_the_night()
    {
        using var battle = Battle.Start(castle: false);
        battle.Run(.2f);
        var (castle, night) = (First(31001), Scenes.Find<HoldContainer>()!.goNight.Object);
        Build(castle);
        battle.Run(.1f);
        Assert.False(night.ActiveSelf);
        // the next level of the keep would leave nothing for a tower
        Assert.Null(castle.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown);
        Build(castle);
        battle.Run(.1f);
        Assert.True(EconomyInGameService.coinInGamePlay < 3 && night.ActiveSelf);
    }

    [Fact]
    public void What_a_sheet_promises_the_battle_keeps()
    {
        using var battle = Battle.Start(101002);
        battle.Build(31001, 2);
        var (tower, mill, research) = (battle.Build(34001), First(33002), new object());
        LastingBonuses.Add(research, unit => LastingBonuses.IsNight && BattleManager.TowerList.Contains(unit.UnitId), RPGStatType.Attack, new(RPGStatModType.BasePercent, .6f));
        EconomyInGameService.SetCoin(100);

        var (next, more) = (BuildingLevel.Of(tower, BuildingService.Choices(tower)[0].traitInfo)[1], BuildingGain.Of(tower));
        // 24 every 1.2 seconds
        Assert.Equal((20f, "+67/s"), (MathF.Round(next.Figure, 2), more.Find(gain => gain.Picture == "stat-attack").Text));
        Build(tower);
        Assert.Equal([("silver", "+1"), ("shield", "+1,100")], BuildingGain.Of(BuildingService.GetBuildings(33001).First(house => house.Level == 0)).Select(gain => (gain.Picture, gain.Text)));
        // a mill opens a field
        var (announced, silver) = (BuildingGain.Of(mill).Find(gain => gain.Picture == "silver").Amount, EconomyInGameService.NextMorning());
        mill.Observer.Emit(UnitEventName.FinishHoldUpgrade);
        Assert.Equal(silver, EconomyInGameService.NextMorning());
        Build(mill);
        battle.Run(1);
        Assert.Equal((2, silver + 2), (announced, EconomyInGameService.NextMorning()));
        Assert.Equal($"+{silver + 2}", Scenes.Find<HoldContainer>()!.goNight.price);
        // a card has room for one more in each hall
        var hall = First(32002);
        BattleManager.BonusStats(hall, RPGStatType.BuildingSpawnBonus, U.GetRpgStatModifier(RPGStatModType.BaseAdd, 1, this));
        var people = BuildingGain.Of(hall).Find(gain => gain.Picture == "people").Amount;
        Build(hall);
        battle.Run(1);
        Assert.Equal(people, BattleManager.allyList.Count(troop => troop.BuildingSpawnUniqueId == hall.UniqueId));
        battle.GoNight();
        Assert.Equal(next.Figure * 1.2f, tower.GetStat(RPGStatType.RangeDamage), .01f);
        Assert.Equal(next.Health, tower.GetStat(RPGStatType.Health));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(3, true)]
    public void From_the_fourth_day_on_silver_flows_and_the_hero_rides_faster(int wave, bool isQuick)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var pace = BattleManager.mainHero!.GetStat(RPGStatType.MoveSpeed);
        ModeService.ModeGamePlay.SetWave(wave);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(.2f);
        Assert.Equal(isQuick, BattleManager.mainHero!.GetStat(RPGStatType.MoveSpeed) > pace);

        EconomyInGameService.SetCoin(9);
        var done = false;
        new SceneObject("hold").Add<BuildingUpgradeView>().Show(6, () => done = true).Forget();
        battle.Run(1);
        Assert.Equal(isQuick, done);
    }

    [Theory]
    [InlineData(3, 9, true)]
    [InlineData(5, 2, false)]
    public void Silver_that_is_held_into_a_building_comes_back_when_nothing_comes_of_it(int price, int silver, bool isPaid)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        EconomyInGameService.SetCoin(silver);
        var (view, done) = (new SceneObject("hold").Add<BuildingUpgradeView>(), 0);
        view.Show(price, () => done++).Forget();
        battle.Run(.6f);
        Assert.Equal(silver - 1, EconomyInGameService.coinInGamePlay);
        view.Hide();
        Assert.Equal((silver, 0), (EconomyInGameService.coinInGamePlay, done));

        view.Show(price, () => done++).Forget();
        battle.Run(3);
        Assert.Equal(isPaid ? 1 : 0, done);
        Assert.Equal(isPaid ? silver - price : 0, EconomyInGameService.coinInGamePlay);
        if (isPaid) EventGamePlayManager.Emit(EventName.GamePlay.Building.BuildOrUpgradeFail);
        else view.Hide();
        Assert.Equal(silver, EconomyInGameService.coinInGamePlay);
    }

    [Fact]
    public void The_morning_brings_what_was_announced()
    {
        using var battle = Battle.Start();
        battle.Build(31001, 3);
        battle.Build(33001, 2);
        for (var step = 0; step < 2; step++)
        {
            // fields have a level before their mill opens them; the harvest of a trait counts too
            if (step == 1)
            {
                EconomyInGameService.SetCoin(100);
                Assert.Equal(BuildResult.Built, Build(battle.Build(33002, 2)));
            }
            var income = IncomeService.NextMorning();
            Assert.Equal(step == 0 ? 2 : 9, income);
            var before = EconomyInGameService.coinInGamePlay + ModeService.GetSpawnDataByWave()!.silverDropMax;
            WinNight(battle);
            Assert.Equal(before + income, EconomyInGameService.coinInGamePlay);
        }
    }

    /// <summary>Whatever silver there is: it may be saved.</summary>
    [Theory, InlineData(2, 99, true), InlineData(2, 1, true), InlineData(3, 99, false)]
    public void Beside_a_tower_that_waits_for_the_keep_one_sees_that(int keep, int silver, bool waits)
    {
        using var battle = Battle.Start(103003);
        EconomyInGameService.SetCoin(silver);
        battle.Build(31001, keep);
        var tower = battle.Build(34001, 2);
        battle.Run(3);
        static bool IsTold() => Scenes.Find<KeepFirst>()!.Object.Children.Any(static one => one.ActiveSelf && one.Template is Template { Path: "GamePlay/Misc/keep_first" });
        Assert.False(IsTold());
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(.8f, -.8f);
        battle.Run(.5f);
        Assert.Equal(waits, IsTold());
        if (!waits) return;
        // the lock itself answers, though it lies below the house
        var at = Camera.ToWindow(tower.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.slotForLevel.Object.Position - new Vector2(0, .6f));
        Input.Push(new(InputKind.PointerDown, at));
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(.2f);
        Assert.Equal(BuildingService.WhyKeepFirst, Scenes.Find<TooltipView>()?.text.text);
    }

    /// <summary>Wherever the hero is: what would spare the keep beside its boss is looked for from afar.</summary>
    [Theory, InlineData(0, true), InlineData(1, false)]
    public void On_the_last_day_one_sees_that_what_spares_the_keep_waits_for_it(int before, bool waits)
    {
        using var battle = Battle.Start(102005, waves: true, land: true);
        Town.GoTo(ModeService.GetCurrentWorldMapConfig()!.GetMaxWave() - before);
        battle.Build(31001, 2);
        foreach (var building in BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Tower) || one.Is(UnitTag.Gate) || Whom.IsHall(one)).ToList())
            while (building.MayGrow) building.logic.UpgradeSuccess(0);
        battle.Run(3);
        Assert.Equal(waits, Scenes.Find<KeepFirst>()!.Object.Children.Any(static one => one.ActiveSelf && one.Template is Template { Path: "GamePlay/Misc/keep_first" }));
    }

    [Fact]
    public void A_new_set_is_picked_at_once_but_battles_are_built_from_one_that_exists()
    {
        using var battle = Battle.Start();
        var picked = 0;
        EventManager.Listen(EventName.BuildingSet.EquipSet, set => picked = set);
        BuildingSetService.UnlockSet(9);
        Assert.Equal((9, true, 0), (picked, BuildingSetService.IsEquipSet(9), BuildingSetService.CurrentSet()));
    }

    [Fact]
    public void What_a_battle_has_locked_is_seen_but_cannot_be_built()
    {
        using var battle = Battle.Start(castle: false);
        battle.Run(.2f);
        BuildingService.AddLockBuildingId(34001);
        battle.Build(31001);
        var locked = Scenes.FindAll<BlockedBuildingView>();
        Assert.Equal(2, locked.Count);
        Assert.DoesNotContain(BuildingService.GetBuildings(34001), tower => tower.UnitTransform.ActiveInHierarchy);
        battle.GoNight();
        Assert.DoesNotContain(locked, view => view.content.ActiveInHierarchy);
        BuildingService.Destroy();
        battle.Run(.1f);
        Assert.Empty(Scenes.FindAll<BlockedBuildingView>().FindAll(view => view.IsActive));
    }

    /// <summary>What a plan begins with waits for the keep, and so does what that opens.</summary>
    [Fact]
    public void Fields_that_nobody_sees_yet_take_no_part_in_the_night()
    {
        using var battle = Battle.Start(101003);
        battle.GoNight();
        var hidden = BuildingService.buildingDict.Values.Where(static one => one.Level > 0 && !one.Unit.Object.ActiveInHierarchy).ToList();
        Assert.NotEmpty(hidden);
        Assert.DoesNotContain(hidden, static one => BattleManager.IsContainUnit(one.UniqueId));
    }

    [Fact]
    public void A_town_that_stands_already_is_there_when_the_keep_is()
    {
        using var battle = Battle.Start(104001, castle: false);
        int Standing(int kind) => BuildingService.GetBuildings(kind).Count(static one => one.IsBuilt);
        battle.Run(.5f);
        Assert.Equal((0, 0, 0), (Standing(33001), Standing(33002), Standing(33003)));
        battle.Build(31001);
        battle.Run(.5f);
        Assert.Equal((1, 1, 1), (Standing(33001), Standing(33002), Standing(33003)));
    }
}
