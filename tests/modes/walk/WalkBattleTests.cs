namespace Lanternhold.Tests;

/// <summary>The camps beside the road.</summary>
public sealed class WalkBattleTests : AnyWindow
{
    /// <summary>By day, on a row with a battle; the season is one of our own.</summary>
    static Battle Start(int node = 2, int slot = 0, Action? player = null, ulong seed = 1, bool waves = false, int? stage = null) => Battle.Start(seed: seed, waves: waves, player: () =>
    {
        Player.Change<PlayerAdventureMode>().Season = new() { randomSeed = 7, battleTemplate = 1, shrineTemplate = 1 };
        while (AdventureService.GetHighestNode() < node) AdventureService.SetPassNode(slot: 0);
        AdventureService.Select(node, slot);
        player?.Invoke();
    }, begin: () => stage is { } camp ? new AdventureModeInterface().On(camp) : new AdventureModeInterface());

    static void Lose(Battle battle)
    {
        battle.GoNight();
        Fall(battle);
    }

    static void Fall(Battle battle)
    {
        BattleManager.mainBuilding!.HealthChange(float.MinValue);
        battle.Run(6);
    }

    static void Win(Battle battle)
    {
        for (var night = 0; night < 10 && !ModeService.IsWin; night++) battle.WinNight();
        battle.Run(6);
    }

    [Fact]
    public void A_camp_is_passed_by_its_win_alone_and_once()
    {
        using var battle = Start();
        var stones = MoneyService.GetMoney(MoneyType.Gem).number;
        Lose(battle);
        Assert.Equal(2, AdventureService.GetHighestNode());
        Assert.False(ResumeCampaignService.HaveResumeData());

        Reopen(battle);
        Win(battle);
        Assert.Equal((3, 0), (AdventureService.GetHighestNode(), AdventureService.GetPassThroughNode(2)));
        Assert.Equal(stones + 5, MoneyService.GetMoney(MoneyType.Gem).number);
        Assert.False(WorldMapService.IsPassed(ModeService.CurrentStage));

        Reopen(battle);
        Win(battle);
        Assert.Equal(3, AdventureService.GetHighestNode());
    }

    /// <summary>Who rides and loses all the same is helped, but not where only the best go.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void Most_camps_are_kind_to_riders(int slot, bool kind)
    {
        using var battle = Start(node: 5, slot: slot);
        Assert.Equal(kind, ModeService.ModeGamePlay.Rules.HasLuck);
    }

    [Fact]
    public void A_camp_of_last_season_is_none_of_the_new_walk()
    {
        using var battle = Start();
        AdventureService.ResetData();
        Player.Change<PlayerAdventureMode>().EventId = "next";
        Assert.Equal(Texts.Get("feature", "adventuremode"), ResumeCampaignService.GetName(ModeType.Adventure));
        Win(battle);
        Assert.Equal(2, AdventureService.GetHighestNode());
    }

    static void Reopen(Battle battle)
    {
        ModeService.SetModeGamePlay(new AdventureModeInterface());
        SceneLoadAsync.Load(SceneConstant.Adventure).Forget();
        battle.Run(.5f);
        if (BattleManager.mainBuilding is { Level: 0 }) battle.Build(31001);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_thrown_out_or_loses_goes_on_with_the_same_day_weather_and_bag(bool isLost)
    {
        using var battle = Start(node: 3, player: static () => AdventureService.AddRelic(1, 2));
        List<string> Weather() => [.. SourceService.GetSourceListWithType(SourceType.BlessAndCurse).Select(one => one.GetLocalizeName())];
        battle.WinNight();
        var (weather, silver) = (Weather(), EconomyInGameService.coinInGamePlay);
        battle.GoNight();
        Assert.True(RelicAdventureService.ExecuteRelic(1));
        Assert.Equal(1, AdventureService.GetRelicNumber(1));

        if (isLost)
        {
            Fall(battle);
            ((ScreenLose)UILoader.TopModal!).lastDayBtn.Press();
            battle.Run(6);
        }
        else
        {
            // as home finds it
            ModeService.SetModeGamePlay(ModeType.Campaign);
            Assert.True(ResumeCampaignService.HaveResumeData());
            Reopen(battle);
        }
        Assert.Equal((1, silver, 2), (ModeService.CurrentWave, EconomyInGameService.coinInGamePlay, AdventureService.GetRelicNumber(1)));
        Assert.Equal(weather, Weather());

        battle.GoNight();
        Assert.True(RelicAdventureService.ExecuteRelic(1));
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
        Assert.Equal(1, Player.Get<PlayerAdventureMode>().inventoryAdventureRelics[1]);

        // who begins anew has no such day any more
        battle.GoNight();
        Assert.True(RelicAdventureService.ExecuteRelic(1));
        Fall(battle);
        MoneyService.AddOne(MoneyType.AdventureTicket, 1);
        ModeService.Replay(null);
        battle.Run(6);
        Assert.Equal((0, 0), (ModeService.CurrentWave, AdventureService.GetRelicNumber(1)));
    }

    [Fact]
    public void A_camp_waits_on_the_road_and_nothing_at_home_asks_for_it()
    {
        using var battle = Start(node: 3);
        AppScenes.Register();
        battle.WinNight();
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        ((ScreenPauseIngame)UILoader.TopModal!).later.Press();
        battle.Run(5);
        Assert.Equal((SceneConstant.HomeScene, true), (Scenes.Active, ResumeCampaignService.HaveResumeData(ModeType.Adventure)));
        Assert.NotEqual(ModalKey.Confirm, UILoader.TopModal?.Object.Name);
        // but the way into the battle leads back to the one that was played last
        var (home, older) = ((ScreenMainMenu)UILoader.TopScreen!, Player.Change<PlayerResumeCampaign>());
        foreach (var (age, newest) in new[] { (60, ResumeCampaignService.GetName(ModeType.Adventure)), (-60, WorldMapService.GetFullLocalize(101002)) })
        {
            (older.currentStage, older.playedAt) = (101002, Player.Get<PlayerResumeWalk>().playedAt - age);
            EventManager.Emit(EventName.Ui.PopModalHomeCheck);
            battle.Run(.1f);
            Assert.Equal(newest, home.stage.text);
        }
        older.Clear();

        // whatever he presses on the road
        UILoader.ShowModal(ModalKey.AdventureMode).Forget();
        battle.Run(2);
        Scenes.FindAll<AdventureSlotController>().First(static slot => slot.main).Press();
        battle.Run(1);
        ((ScreenConfirm)UILoader.TopModal!).buttonYes.Press();
        battle.Run(5);
        Assert.Equal((ModeType.Adventure, 1), (ModeService.ModeType, ModeService.CurrentWave));
    }

    [Fact]
    public void A_morning_brings_what_was_announced_also_with_a_hole_in_the_pocket()
    {
        using var battle = Start(node: 5, player: static () =>
        {
            while (!AdventureService.GetCurrentAdventureBlessing().Exists(static one => one.type == BlessingCurseType.BlessCurse9)) Player.Get<PlayerAdventureMode>().Season!.randomSeed++;
            AdventureService.AddShrine(114);
        });
        var told = EconomyInGameService.coinInGamePlay + EconomyInGameService.NextMorning();
        battle.WinNight();
        Assert.Equal(told, EconomyInGameService.coinInGamePlay);
    }

    [Fact]
    public void Whoever_waits_at_the_end_of_a_camp_is_told_on_its_first_morning_and_introduced_on_its_last()
    {
        using var battle = Start(stage: 1006);
        // twins share their words and their window
        Assert.Equal((100009, 4), Dreaded.Next);
        foreach (var boss in (int[])[100009, 100010]) Assert.Contains(Texts.Get("unit", $"unit_{boss}"), Dreaded.Foretold!.Value.Words);
        battle.Run(3.5f);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        EventGamePlayManager.Emit(EventName.GamePlay.NextWave, ModeService.CurrentWave);
        battle.Run(1);
        var window = Assert.IsType<ScreenBossInfo>(UILoader.TopModal);
        foreach (var boss in (int[])[100009, 100010]) Assert.Contains(Texts.Get("unit", $"unit_{boss}"), window.nameText.text);
        UILoader.PopModal().Forget();
        battle.Run(2);
        Assert.IsNotType<ScreenBossInfo>(UILoader.TopModal);
    }

    /// <summary>Few are worth many, also when the camp is fought again: so its nights can be read.</summary>
    [Theory]
    [InlineData(1003)]
    [InlineData(1004)]
    [InlineData(1005)]
    [InlineData(1006)]
    public void In_the_last_camps_few_come_by_two_or_three_roads_and_one_of_them_wants_a_guard(int camp)
    {
        for (var time = 0; time < 2; time++)
        {
            using var battle = Start(stage: camp, player: static () => { foreach (var place in EnumService.Values<ItemType>()) Player.Change<PlayerItemLevel>().SetLevelSlot(place, 20); });
            var (map, level) = (ModeService.GetCurrentWorldMapConfig()!, ModeService.GetEnemyLevelMax(camp));
            for (var night = 0; night <= map.GetMaxWave(); night++)
            {
                var coming = map.GetSpawnData(night)!.enemies;
                Assert.InRange(coming.Sum(static entry => entry.spawnNumber), 1, 70);
                Assert.InRange(coming.Select(static entry => entry.spawnLocation).Distinct().Count(), 1, 3);
                Assert.All(coming, entry => Assert.Equal((int)(level * (entry.timesLevel ?? 1)), entry.enemyLevel));
            }
            var last = map.GetSpawnData(map.GetMaxWave())!.enemies;
            // before the twins the hero rides from one to the other
            Assert.Equal(camp == 1006 ? 2 : 1, last.Where(static entry => entry.IsStraight).Select(static entry => entry.spawnLocation).Distinct().Count());
            Assert.All(last.Where(static entry => entry.IsStraight), entry => Assert.True(entry.enemyLevel > 2 * level));
        }
    }

    [Fact]
    public void After_a_win_the_road_goes_on()
    {
        using var battle = Start(player: static () =>
        {
            foreach (var feature in Enum.GetValues<FeatureType>()) FeatureService.AddFeatureShowed(feature);
            Preferences.Set("accepted_policy", 1);
        });
        AppScenes.Register();
        TimeService.Ask().Forget();
        Win(battle);
        Assert.IsType<ScreenVictory>(UILoader.TopModal).onBtn.Press();
        battle.Run(12);
        Assert.Equal((SceneConstant.HomeScene, typeof(ScreenAdventureMode)), (Scenes.Active, UILoader.TopModal?.GetType()));
    }

    /// <summary>Two players whose games began at different moments.</summary>
    [Fact]
    public void Whoever_does_the_same_has_the_same_night()
    {
        static string Night(ulong seed)
        {
            using var battle = Start(seed: seed, waves: true);
            battle.GoNight();
            battle.Run(20);
            return string.Join('\n', BattleManager.enemyList.Select(enemy => $"{enemy.UnitId} {enemy.UnitTransform.Position} {enemy.CurrentHealth}").Append($"{BattleManager.mainBuilding!.CurrentHealth} {Rng.Game.NextUInt()}"));
        }
        Assert.Equal(Night(1), Night(2));
    }

    [Theory, InlineData(540, 960), InlineData(1080, 1920), InlineData(800, 600), InlineData(1920, 1080)]
    public void By_day_the_bag_lies_on_no_sign(int width, int height)
    {
        Screen.Resize(new(width, height));
        foreach (var node in (int[])[2, 7, 12])
        {
            using var battle = Start(node: node, player: static () => { foreach (var relic in RelicAdventureService.GetAllRelicConfig()) AdventureService.AddRelic(relic.id, 1); });
            battle.Run(2);
            var bag = Scenes.Find<ScrollerRelic>()!.openObj;
            Assert.True(bag.IsActive);
            Assert.All(Scenes.FindAll<BuildSlot>(), slot => Assert.False(bag.OnWindow.Overlaps(slot.OnWindow), $"{node}: {bag.OnWindow} {slot.OnWindow}"));
        }
    }

    [Fact]
    public void Relics_are_felt_by_those_who_are_there()
    {
        using var battle = Start(player: static () => { foreach (var relic in RelicAdventureService.GetAllRelicConfig()) AdventureService.AddRelic(relic.id, 1); });
        Assert.False(RelicAdventureService.ExecuteRelic(1));
        battle.GoNight();
        var (small, large, troop) = (battle.Enemy(11001), battle.Enemy(11005), battle.Troop(new(0, -12)));

        // by its key, and then there is none
        Input.Push(new(InputKind.KeyDown, Key: Key.D1));
        battle.Run(.2f);
        Assert.False(RelicAdventureService.ExecuteRelic(1));
        Assert.All((UnitBattleInterface[])[small, large], one => Assert.True(EffectInGameService.HasEffect(one, EnumBase.EffectID.Stun)));
        Assert.False(EffectInGameService.HasEffect(battle.Enemy(), EnumBase.EffectID.Stun));

        Assert.True(RelicAdventureService.ExecuteRelic(2));
        battle.Run(1.1f);
        Assert.All((UnitBattleInterface[])[small, large], one => Assert.Equal(.95f, one.CurrentHealth / one.MaxHealth, .011f));

        var (attack, health) = (BattleManager.mainHero!.GetStat(RPGStatType.Attack), BattleManager.mainHero.MaxHealth);
        Assert.True(RelicAdventureService.ExecuteRelic(3));
        Assert.True(BattleManager.mainHero.GetStat(RPGStatType.Attack) > attack && BattleManager.mainHero.MaxHealth > health);
        battle.Run(21);
        Assert.Equal((attack, health), (BattleManager.mainHero.GetStat(RPGStatType.Attack), BattleManager.mainHero.MaxHealth));

        // made late in the night, he goes with it
        Assert.True(RelicAdventureService.ExecuteRelic(4));
        battle.Run(.2f);
        var warden = BattleManager.allyList.Single(static one => one.UnitId == 29999);
        Assert.Equal(health / 2, warden.MaxHealth, 1f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        battle.Run(5);
        Assert.True(BattleManager.IsDie(warden));
        Assert.NotNull(troop);
    }

    public static TheoryData<ShrineBuffType, int, RPGStatType, float> Candles => new()
    {
        { ShrineBuffType.KingVision, 41001, RPGStatType.Attack, .12f },
        { ShrineBuffType.Mighty, 34001, RPGStatType.Attack, .12f },
        { ShrineBuffType.Sovereignty, 31001, RPGStatType.AttackRange, .06f },
        { ShrineBuffType.SharpenSword, 21001, RPGStatType.Health, .12f },
    };

    [Theory]
    [MemberData(nameof(Candles))]
    public void A_candle_helps_whom_it_names(ShrineBuffType candle, int whom, RPGStatType stat, float part)
    {
        float Value(bool isLit)
        {
            using var battle = Start(player: () => { if (isLit) AdventureService.AddShrine((int)candle); });
            if (whom == 34001) battle.Build(whom);
            if (whom == 21001) battle.Build(32002);
            battle.GoNight();
            battle.Run(.5f);
            return BuildingService.buildingDict.Values.Concat<UnitBattleInterface>(BattleManager.allyList).Append(BattleManager.mainHero!).First(one => one.UnitId == whom).GetStat(stat);
        }
        var before = Value(isLit: false);
        Assert.Equal(before * (1 + part), Value(isLit: true), before * .02f);
    }
}
