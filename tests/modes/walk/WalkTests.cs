namespace Lanternhold.Tests;

/// <summary>The road between its battles.</summary>
public sealed class WalkTests : IDisposable
{
    public WalkTests()
    {
        Host.Start();
        TimeService.Ask().Forget();
        CloudServicesUtility.Init().Forget();
        Load();
    }

    public void Dispose() => Host.End();

    static PlayerAdventureMode Run => Player.Get<PlayerAdventureMode>();

    static void Load()
    {
        Host.Step();
        AdventureService.GetAdventureData().Forget();
        Host.Run(.2f);
    }

    static void StandOn(int node) { while (AdventureService.GetHighestNode() < node) AdventureService.SetPassNode(slot: 0); }
    static float Money(MoneyType money) => MoneyService.GetMoney(money).number;

    [Fact]
    public void A_walk_lasts_as_long_as_its_season()
    {
        Assert.True(AdventureService.canEnterAdventure);
        Assert.Equal((2, 3f), (Run.HighestNode, Money(MoneyType.AdventureTicket)));
        StandOn(7);
        AdventureService.AddRelic(1, 2);
        MoneyService.SubOne(MoneyType.AdventureTicket, 1);
        Load();
        Assert.Equal((7, 2, 2f), (Run.HighestNode, AdventureService.GetRelicNumber(1), Money(MoneyType.AdventureTicket)));

        // the next one finds him at the start, with nothing but tickets
        Player.Change<PlayerAdventureMode>().EventId = "before";
        Load();
        Assert.Equal((2, 0, 3f), (Run.HighestNode, AdventureService.GetRelicNumber(1), Money(MoneyType.AdventureTicket)));
    }

    [Fact]
    public void The_shop_has_things_of_heroes_he_has_met_and_of_who_waits_on_this_walk()
    {
        static string Heroes() => string.Join(' ', PackFamilies.AdventureHeroes.Packs.Select(static pack => $"{pack.rewards[0].reward.resId}{(PackFamilies.AdventureHeroes.GetLock(pack) == null ? "" : "?")}"));
        var waits = AdventureService.GetHeroReward(0)[0].resId;
        Assert.Equal($"{waits}? 4000", Heroes());
        ItemService.Equip(waits, Rarity.Epic);
        Assert.Equal($"{waits} 4000", Heroes());
        Player.Change<PlayerAdventureMode>().Season!.endTime = 0;
        Assert.Equal("4000 " + waits, Heroes());
    }

    [Fact]
    public void Tickets_cost_less_at_a_stall_than_at_a_camp()
    {
        MoneyService.SetOne(MoneyType.AdventureTicket, 0);
        AdventureStalls.Here = 1;
        var ticket = PackFamilies.AdventureStalls.Packs.Single(static pack => pack.rewards[0].reward.resId == (int)MoneyType.AdventureTicket);
        Assert.InRange(ticket.currencyNumber, 1, AdventureService.GetBattleRequire()!.number - 1);
    }

    [Fact]
    public void Nobody_sets_out_from_a_camp_when_its_season_is_over()
    {
        UILoader.ShowModal(ModalKey.AdventureMode).Forget();
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<AdventureSlotController>().First(static station => station.selectedObject.Object.ActiveInHierarchy).Press();
        Host.Run(1);
        Assert.IsType<ScreenAdventureNodeBattle>(UILoader.TopModal);
        Run.Season!.endTime = TimeService.GetCurrentTimeGmt0() + 1;
        Host.Run(3);
        Assert.Null(UILoader.TopModal);
    }

    [Fact]
    public void Its_door_tells_how_long_the_road_is_open()
    {
        Home.OpenAll();
        FeatureService.AddFeatureShowed(FeatureType.AdventureMode);
        UILoader.ShowModal(ModalKey.GameMode).Forget();
        Host.Run(1);
        Assert.Contains(TimeUtils.ToTimeSpanString3(AdventureService.TimeLeft), UILoader.TopModal!.Object.GetAll<Text>().Select(static words => words.text));
    }

    [Fact]
    public void Every_station_can_be_reached_and_left()
    {
        var reached = new HashSet<int> { 0 };
        foreach (var row in AdventureService.GetAllNodes().Skip(1))
        {
            var next = row.details.Select(slot => slot.slot).Where(slot => reached.Any(from => AdventureService.HasWay(row.order - 1, from, slot))).ToHashSet();
            Assert.Equal(row.details.Length, next.Count);
            Assert.All(reached, from => Assert.Contains(next, slot => AdventureService.HasWay(row.order - 1, from, slot)));
            reached = next;
        }
    }

    /// <summary>Through the windows of all stations. Whoever presses everything twice gets nothing twice, and jumps over nothing.</summary>
    [Fact]
    public void Somebody_with_a_nervous_finger_walks_to_the_end()
    {
        MoneyService.SetOne(MoneyType.Gem, 1000);
        UILoader.ShowModal(ModalKey.AdventureMode).Forget();
        Host.Run(1);
        var paid = 0f;
        while (!AdventureService.IsDone)
        {
            var (here, stones) = (AdventureService.GetHighestNode(), Money(MoneyType.Gem));
            UILoader.TopModal!.Object.GetAll<AdventureSlotController>().First(static station => station.selectedObject.Object.ActiveInHierarchy).Press();
            Host.Run(1);
            switch (UILoader.TopModal)
            {
                case ScreenAdventureNodeBattle camp:
                    // as if it had been won
                    Assert.True(camp.playButton.Object.ActiveSelf);
                    AdventureService.SetPassNode();
                    camp.OnPressPop().Forget();
                    break;
                case GiftWindow gift:
                    Twice(gift.claimButton);
                    paid += gift.rewardsView.Object.GetAll<IconView>().Where(static icon => icon.Resource is { type: EnumBase.ResourceType.MoneyType, id: (int)MoneyType.Gem }).Sum(static icon => icon.Resource!.number);
                    Assert.Equal(stones + paid, Money(MoneyType.Gem));
                    paid = 0;
                    break;
                case ScreenAdventureNodeShrine shrine:
                    Twice(shrine.bigShrineItemView.button);
                    Assert.Equal((stones - 30, 1), (Money(MoneyType.Gem), Run.ShrineOwned.Count));
                    break;
                case ScreenAdventureNodeGate gate:
                    Twice(gate.openGateButton);
                    Twice(gate.speedUpGemButton);
                    Assert.Equal(stones - 15, Money(MoneyType.Gem));
                    break;
                case ScreenAdventureNodeShop stall:
                    Twice(stall.skipButton);
                    break;
                case var other: Assert.Fail($"{other?.Object.Name} on row {here}"); break;
            }
            Host.Run(1);
            while (UILoader.TopModal is { } window and not ScreenAdventureMode)
            {
                window.OnPressPop().Forget();
                Host.Run(1);
            }
            Assert.Equal(here + 1, AdventureService.GetHighestNode());
        }
        Assert.True(FeatureService.IsUnlockFeature(FeatureType.AdventureHeroPack));

        static void Twice(Button button)
        {
            button.Press();
            Host.Step();
            button.Press();
            Host.Run(.5f);
        }
    }

    [Fact]
    public void Whatever_waits_there_exists_in_every_season()
    {
        foreach (var season in Enumerable.Range(1, 13))
        {
            Player.Change<PlayerAdventureMode>().CurrentSeason = season;
            foreach (var list in Enumerable.Range(1, 7))
            {
                Run.Season = new() { heroTemplate = list, chestTemplate = list, shopTemplate = list, battleTemplate = list, shrineTemplate = list, randomSeed = season };
                foreach (var (row, slot) in AdventureService.GetAllNodes().SelectMany(row => row.details.Select(slot => (row.order, slot))))
                {
                    AdventureService.Select(row, slot.slot);
                    var value = slot.typeValues[0];
                    var found = slot.slotType switch
                    {
                        AdventureSlotTypes.Battle => AdventureService.GetBattleReward(AdventureService.GetStageId()).Length > 0 && new AdventureModeInterface().CurrentStage == AdventureService.GetStageId(),
                        AdventureSlotTypes.Shrine => slot.typeValues.All(candle => ShrineAdventureModeService.GetShrineBuffConfig(AdventureService.GetShrineId(candle)) != null),
                        AdventureSlotTypes.Chest => AdventureService.GetChestReward(value).Length > 0,
                        AdventureSlotTypes.Hero => AdventureService.GetHeroReward(value).Length > 0,
                        _ => true,
                    };
                    Assert.True(found, $"season {season}, list {list}: {slot.slotType} on row {row}");
                }
            }
        }
    }

    [Fact]
    public void The_weather_of_a_battle_is_the_same_for_everybody_and_contradicts_nothing()
    {
        var luck = Rng.Game.NextUInt();
        Host.End();
        Host.Start();
        var weathers = new HashSet<string>();
        foreach (var seed in Enumerable.Range(1, 40))
        {
            Player.Change<PlayerAdventureMode>().Season = new() { randomSeed = seed * 37 };
            AdventureService.Select(11, 1);
            var weather = AdventureService.GetCurrentAdventureBlessing();
            Assert.Equal(weather, AdventureService.GetCurrentAdventureBlessing());
            Assert.Equal((3, 2, 5), (weather.Count(one => one.option == BlessCurseOption.Bless), weather.Count(one => one.option == BlessCurseOption.Curse), weather.Select(one => one.sortType).Distinct().Count()));
            weathers.Add(string.Join(",", weather.Select(one => one.id)));
        }
        Assert.True(weathers.Count > 30);
        // nobody else's luck has changed
        Assert.Equal(luck, Rng.Game.NextUInt());
    }

    [Fact]
    public void The_gate_opens_after_its_time_and_sooner_for_films_and_stones()
    {
        StandOn(7);
        var (gate, stones) = (AdventureService.GetCurrentGateConfig(), AdventureService.GetGatePrice().number);
        Assert.Equal((gate.gateTime, gate.gemSkipPrice), (AdventureService.GateTimeLeft, stones));
        AdventureService.SpeedUpAds();
        Assert.Equal(gate.gateTime, AdventureService.GateTimeLeft);

        AdventureService.OpenCurrentGate();
        AdventureService.SpeedUpAds();
        Assert.InRange(AdventureService.GateTimeLeft, gate.gateTime - 601, gate.gateTime - 600);
        Assert.Equal(MathF.Ceiling(stones * 2 / 3), AdventureService.GetGatePrice().number);
        AdventureService.SpeedUpAds();
        AdventureService.SpeedUpAds();
        Assert.InRange(AdventureService.GateTimeLeft, gate.gateTime - 1201, gate.gateTime - 1200);

        // rung while the clock was ahead
        Player.Change<PlayerAdventureMode>().GateEndTime += TimeUtils.Day * 400;
        Load();
        Assert.InRange(AdventureService.GateTimeLeft, 0, gate.gateTime);

        // who comes again after its time only walks through, and once
        Player.Change<PlayerAdventureMode>().GateEndTime = TimeService.GetCurrentTimeGmt0();
        Assert.Equal(0, AdventureService.GateTimeLeft);
        AdventureService.PassGate();
        AdventureService.PassGate();
        Assert.Equal((8, false), (Run.HighestNode, AdventureService.IsGateRunning));
    }

    /// <summary>Rows 2, 3, 5 and 6 have battles, and 4 a shrine.</summary>
    [Theory]
    [InlineData(1, 6, 6, 3, 0)]
    [InlineData(2, 6, 9, 4, 1)]
    [InlineData(2, 10, 10, 4, 1)]
    public void Shoes_pay_for_the_road_behind_and_for_what_they_jump_over(int shoes, int from, int to, int battles, int candles)
    {
        StandOn(from);
        var pack = PackFamilies.AdventurePasses.Packs.First(pack => pack.id == shoes);
        var stones = Money(MoneyType.Gem);
        PackFamilies.AdventurePasses.Purchase(pack);
        Host.Run(1);
        UILoader.TopModal!.Object.GetAll<Button>().First(button => button.Object.Name == "buttonYes").Press();
        Host.Run(1);
        Assert.Equal((to, int.MaxValue, shoes == 2, candles), (Run.HighestNode, AdventureService.GetMaxTicket(), AdventureService.IsActiveDiamond(), Run.ShrineOwned.Count));
        Assert.InRange(Money(MoneyType.Gem) - stones - pack.Rewards[0].resNumber, battles * 5, battles * 8);
        // from now on all of it pays twice
        Assert.Equal(2 * AdventureService.GetBattleReward(1001, ignoreX2Reward: true)[0].resNumber, AdventureService.GetBattleReward(1001)[0].resNumber);
    }
}
