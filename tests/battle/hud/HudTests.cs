namespace Lanternhold.Tests;

public sealed class HudTests : AnyHud
{
    [Fact]
    public void What_to_do_is_read_then_makes_way_for_buildings_and_goes_when_it_is_done()
    {
        using var battle = Battle.Start();
        var plate = TutorialLayer.Current.words;
        battle.Build(34001);
        // below the gaze of who looks north of the mill
        var mill = BuildingService.buildingDict.Values.First(b => b.UnitId == 33002).UnitTransform.Position;
        var north = Camera.ToWorld(Screen.Size / 2) - Camera.ToWorld(plate.OnWindow.Centre);
        (CameraFollow.Instance!.stop, Camera.Position) = (true, mill + north);
        battle.Run(3);
        Assert.Equal((true, 1), (plate.IsActive, plate.opacity));
        battle.Run(3);
        var sign = Camera.ToWindow(BuildingService.buildingDict.Values.First(b => b.UnitId == 33002).Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price.Object.Position);
        Assert.False(plate.opacity > 0 && plate.OnWindow.Contains(sign), $"{plate.OnWindow} {sign}");
        CameraFollow.Instance.stop = false;
        battle.Run(3);
        Assert.Equal((true, 1), (plate.IsActive, plate.opacity));

        // nobody is told of a button that sleeps
        battle.GoNight();
        battle.Run(.5f);
        Assert.False(plate.IsActive);
        battle.Enemy(at: BattleManager.mainHero!.UnitTransform.Position);
        battle.Run(.4f);
        Assert.True(plate.IsActive);
        Click("button_action");
        Assert.False(plate.IsActive);
    }

    [Fact]
    public void Who_rides_by_keys_builds_at_the_sign_that_is_near()
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        var house = BuildingService.GetBuildings(33001).First(building => building.Level == 0 && BuildingService.CanBuild(building));
        BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(0, -2.2f);
        battle.Run(.1f);
        for (var press = 0; press < 2; press++)
        {
            Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space });
            battle.Run(2);
        }
        Assert.Equal(1, house.Level);
        // nobody needs a stick who has keys
        Assert.Equal(0, Scenes.FindAll<HomeJoystick>().Single().stick.opacity);
    }

    [Fact]
    public void Who_still_sleeps_at_dawn_is_woken_by_it()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        List<string> heard = [];
        hero.Observer.Listen(UnitEventName.Revive, () => heard.Add("Revive"));
        EventGamePlayManager.Listen(EventName.GamePlay.HeroRevive, () => heard.Add("HeroRevive"));
        hero.HealthChange(-1e6f);
        battle.Run(.5f);
        var countdown = Scenes.FindAll<ShowTextToNight>().Single().bar;
        Assert.True(countdown.IsActive);
        Assert.Equal(string.Format(Texts.Get("common", "revive_in_x_s"), U.FormatNumber(Math.Floor(hero.respawn!.GetTimeRemaining() * 10) / 10, RoundingType.NotRounding)), countdown.text);
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(1.2f);
        Assert.Equal(["Revive", "HeroRevive"], heard);
        Assert.False(countdown.IsActive);
    }

    [Theory, InlineData(-14, true), InlineData(-3, false)]
    public void Who_loses_soldiers_far_out_hears_of_the_map_that_keeps_them_near(float y, bool isTold)
    {
        using var battle = Battle.Start(player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Build(31001, 3);
        battle.Build(32002, 2);
        battle.GoNight();
        var soldier = BattleManager.allyList[0];
        soldier.UnitTransform.Position = new(0, y);
        for (var i = 0; i < 4; i++) EventGamePlayManager.Emit(EventName.GamePlay.TroopsDie, soldier);
        var told = Enumerable.Range(0, 4).Select(static _ => LastNight.Advice()).ToList();
        Assert.Equal(isTold, told.Contains(string.Format(Texts.Get("battle", "advice_troops"), 4)));
    }

    [Fact]
    public void Each_of_two_bosses_has_a_bar_and_the_newest_the_lamps()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var bar = Scenes.FindAll<UiBossHpBarController>().Single();
        EnemyDataContainer Boss(int id)
        {
            var boss = battle.Enemy();
            boss.Unit.unitId = id;
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
            return boss;
        }
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy());
        Assert.False(bar.panel.IsActive);
        var (first, second) = (Boss(100001), Boss(100002));
        Assert.Equal((Texts.Get("unit", "unit_100002"), Texts.Get("unit", "unit_100001"), true), (bar.textBossName.text, bar.textTwinName.text, bar.twinPanel.IsActive));
        second.HealthChange(-1e6f);
        Assert.Equal((Texts.Get("unit", "unit_100001"), true, false), (bar.textBossName.text, bar.panel.IsActive, bar.twinPanel.IsActive));
        second = Boss(100003);
        first.HealthChange(-1e6f);
        battle.Run(.1f);
        Assert.Equal((Texts.Get("unit", "unit_100003"), true, false), (bar.textBossName.text, bar.panel.IsActive, bar.twinPanel.IsActive));
        second.HealthChange(-1e6f);
        Assert.False(bar.panel.IsActive);
    }

    [Fact]
    public void Horn_and_speed_have_a_key()
    {
        using var battle = Battle.Start();
        var horn = Scenes.FindAll<LureContainer>().Single().toggle;
        battle.Build(31001, 3);
        battle.Build(32002);
        battle.GoNight();
        battle.Run(.5f);
        var speed = SettingService.GetSpeed();
        foreach (var key in (Key[])[Key.E, Key.R])
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(.3f);
        }
        Assert.Equal((true, speed % 3 + 1), (horn.on, SettingService.GetSpeed()));
    }

    [Fact]
    public void A_lamp_goes_out_for_each_third_of_a_boss()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var lamps = Scenes.FindAll<UiBossHpBarController>().Single().phases;
        EnemyDataContainer Come(int id)
        {
            var boss = battle.Enemy(id, new(0, 20));
            BattleManager.BonusStats(boss, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            boss.ResetHealth();
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
            return boss;
        }
        var first = Come(100001);
        List<int> burning = [lamps.Burning];
        first.Observer.Listen(UnitEventName.LampOut, _ => burning.Add(lamps.Burning));
        for (var second = 0; second < 90; second++)
        {
            if (first.CurrentHealth > first.MaxHealth * .2f) BattleManager.TakeDamageRaw(first.MaxHealth * .05f, first);
            // somebody answers each of his tricks
            if (first.Unit.Get<BossActs>() is { Act: < BossActs.Acts } acts) acts.Played(hasFound: false);
            BattleManager.mainHero!.ResetHealth();
            BattleManager.mainBuilding!.ResetHealth();
            battle.Run(1);
        }
        Assert.Equal([3, 2, 1], burning);
        // the next one brings his own, also one without skills
        Come(100007);
        Assert.Equal(3, lamps.Burning);
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_battle_waits_for_who_leaves_its_window_if_he_wants_that(bool waits, bool isMinimized)
    {
        using var battle = Battle.Start();
        SettingService.SetEnablePauseAway(waits);
        battle.GoNight();
        Host.Focus(false);
        if (isMinimized) Host.Pause(true);
        battle.Run(1);
        Assert.Equal(waits ? 0 : 1, Time.Scale);
        Host.Focus(true);
        if (waits) UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);
        Assert.Equal((1, null), (Time.Scale, UILoader.TopModal));
    }

    [Fact]
    public void A_mark_at_the_edge_leads_to_its_plot_also_where_the_thumb_rests()
    {
        using var battle = Battle.Start();
        EconomyInGameService.AddCoin(1000);
        battle.Run(1);
        var thumb = Find("joystick").OnWindow;
        // away from all plots, so that they lie to the left, and as high until one has its mark there
        BuildMarker? mark = null;
        for (var high = 50; mark == null && high >= 0; high--)
        {
            BattleManager.mainHero!.UnitTransform.Position = CameraFollow.Instance!.Object.Position = new(16, high);
            battle.Run(2);
            mark = Scenes.FindAll<BuildMarker>().Find(mark => thumb.Overlaps(mark.OnWindow));
        }
        Assert.NotNull(mark);
        var isPressed = false;
        mark.Touch.Click += _ => isPressed = true;
        var there = mark.OnWindow.Cut(thumb).Centre;
        Press(there);
        Press(there, InputKind.PointerUp);
        Assert.True(isPressed);
        // the sheet that he has called for hears the first press
        for (var wait = 0; wait < 200 && UILoader.TopModal == null; wait++) battle.Run(.1f);
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        var (building, level) = (sheet.Building, sheet.Building.Level);
        while (UILoader.IsInTransition) Host.Step();
        sheet.Object.GetBelow<PickStraitNewView>()!.buildBtn.Press();
        battle.Run(2);
        Assert.Equal(level + 1, building.Level);
    }

    /// <summary>It comes and goes with the picture and the silver, and a finger is late.</summary>
    [Fact]
    public void A_mark_at_the_edge_is_pressed_where_it_was_seen_and_not_where_it_has_just_come()
    {
        using var battle = Battle.Start();
        EconomyInGameService.AddCoin(1000);
        battle.Run(1);
        BattleManager.mainHero!.UnitTransform.Position = CameraFollow.Instance!.Object.Position = new(16, 20);
        BuildMarker? mark = null;
        for (var step = 0; mark == null && step < 120; step++)
        {
            Host.Step();
            mark = Scenes.FindAll<BuildMarker>().Find(static mark => mark.IsActive && mark.opacity > .5f);
        }
        var isPressed = false;
        mark!.Touch.Click += _ => isPressed = true;
        Assert.NotEqual(mark, Ui.At(mark.OnWindow.Centre));
        battle.Run(2);
        var there = mark.OnWindow.Centre;
        Assert.Equal(mark, Ui.At(there));
        EconomyInGameService.SetCoin(0);
        while (mark.IsActive) Host.Step();
        battle.Run(.2f);
        Press(there);
        Press(there, InputKind.PointerUp);
        Assert.True(isPressed);
    }

    [Theory, InlineData(1920, 1080), InlineData(1280, 720), InlineData(800, 600)]
    public void A_wide_window_leaves_its_middle_to_the_fight(int width, int height)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101002);
        Scenes.FindAll<HoldContainer>().Single().GoNight();
        battle.Run(4);
        var boss = battle.Enemy(100001, new(0, 14));
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
        BattleManager.mainBuilding!.HealthChange(-.8f * BattleManager.mainBuilding.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.5f);
        var middle = Rect.Between(Screen.Size * new Vector2(.43f, 0), Screen.Size * new Vector2(.58f, 1));
        var panels = Scenes.FindAll<Panel>().FindAll(static panel => panel.IsActive);
        Assert.Contains(panels, static panel => panel.colours == "main=red");
        Assert.All(panels, panel => Assert.False(panel.OnWindow.Overlaps(middle), $"{panel.Object.Name} {panel.OnWindow}"));
        for (var y = 0f; y < 1; y += .05f) Assert.Null(Ui.At(Screen.Size * new Vector2(.5f, y)));
        Assert.Null(Ui.At(Scenes.FindAll<WaveText>().Single().left.OnWindow.Centre));

        // on the stick, too, a click of the mouse means the ground
        var stick = Scenes.FindAll<HomeJoystick>().Single().stick.OnWindow.Centre;
        foreach (var kind in (InputKind[])[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp]) Press(stick, kind);
        battle.Run(.1f);
        Assert.True(Joystick.IsRiding);
    }

    /// <summary>The ground and the keep are seen around it, and through it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void What_can_only_be_read_takes_no_press_from_the_ground(bool isNight)
    {
        using var battle = Battle.Start(101002);
        if (isNight) Scenes.FindAll<HoldContainer>().Single().GoNight();
        battle.Run(4);
        if (isNight)
        {
            EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(100001, new(0, 12)));
            EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        }
        battle.Run(.5f);
        for (var y = 0f; y < Camera.Window.Height; y += 20)
            for (var x = 0f; x < Screen.Size.X; x += 20)
                Assert.True(Ui.At(new(x, y)) is not { blocks: true } or Button or WheelSign || Ui.At(new(x, y))!.Touch.Click != null || Ui.At(new(x, y))!.Object.Get<Tooltip>() != null, $"{Ui.At(new(x, y))} at {x}, {y}");
    }

    [Theory, InlineData(1080, 1920), InlineData(1920, 1080)]
    public void What_is_said_lies_on_nothing_that_is_read(int width, int height)
    {
        using var battle = Battle.Start();
        Screen.Resize(new(width, height));
        battle.Run(1);
        var words = TutorialLayer.Current.words;
        void Check(Element other) => Assert.True(words is { IsActive: true, opacity: 1 } && other.IsActive && (other.opacity == 0 || !words.OnWindow.Overlaps(other.OnWindow)), $"{words.OnWindow} {other.OnWindow}");
        // a notice that is there, and one that comes: they wait
        UILoader.ShowNotification("Shoots the hero first.");
        battle.Run(.3f);
        words.Say("They never knock. But they stop, and then they want to sleep.");
        battle.Run(.6f);
        Check(Scenes.FindAll<ShortNotificationView>().Single());
        UILoader.ShowNotification("Ignores everyone, walks to the lantern.");
        battle.Run(.6f);
        Check(Scenes.FindAll<ShortNotificationView>().Single(static one => one.notiText.text[0] == 'I'));
        PickStraitManager.ShowStrait(BuildingService.Keep!).Forget();
        battle.Run(.8f);
        Check(((PickStraitManager)UILoader.TopModal!).panel!);
    }

    /// <summary>It opens by itself, perhaps below a press that was meant for a tower: that lifts a card at the most.</summary>
    [Theory, InlineData(.1f, false), InlineData(.5f, true)]
    public void Nobody_takes_a_card_that_he_cannot_have_read(float after, bool isTaken)
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        while (UILoader.TopModal == null || UILoader.IsInTransition) Host.Step();
        battle.Run(after);
        UILoader.TopModal.Object.GetBelow<PickFavorView>()!.take.Touch.Click!(default!);
        battle.Run(1);
        Assert.Equal(isTaken, UILoader.IsNoModalShowed());
    }

    /// <summary>A second press on the card itself was for the card.</summary>
    [Theory, InlineData(.1f, false, true), InlineData(.45f, false, true), InlineData(.6f, false, true), InlineData(.9f, false, true), InlineData(.1f, true, false), InlineData(.45f, true, false)]
    public void Who_has_picked_a_favor_rides_on_at_once(float after, bool onCard, bool rides)
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        battle.Run(2);
        var card = ((ScrollerPickFavor)UILoader.TopModal!).cards.Object.GetBelow<PickFavorView>()!.OnWindow.Centre;
        void Click(Vector2 at)
        {
            Press(at, InputKind.PointerMove);
            Press(at);
            Press(at, InputKind.PointerUp);
        }
        Click(card);
        battle.Run(.5f);
        Click(card);
        battle.Run(after);
        Click(onCard ? card : Screen.Size * new Vector2(.5f, .8f));
        battle.Run(Math.Max(.02f, .65f - after));
        Assert.Equal((true, rides), (UILoader.IsNoModalShowed(), Joystick.IsRiding));
    }

    [Fact]
    public void Who_still_fights_when_the_night_is_won_picks_no_favor()
    {
        using var battle = Battle.Start(101002);
        battle.GoNight();
        Press(Screen.Size / 3);
        Press(Screen.Size / 3, InputKind.PointerUp);
        battle.Run(.2f);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        battle.Run(.6f);
        var window = (ScrollerPickFavor)UILoader.TopModal!;
        var card = window.cards.Object.GetBelow<PickFavorView>()!.OnWindow.Centre;
        void Click() { Press(card); Press(card, InputKind.PointerUp); }
        for (var i = 0; i < 3; i++)
        {
            Click();
            battle.Run(.45f);
            Assert.Equal(window, UILoader.TopModal);
        }
        for (var i = 0; i < 2; i++)
        {
            battle.Run(.6f);
            Click();
        }
        battle.Run(2);
        Assert.Null(UILoader.TopModal);
    }

    /// <summary>Also while they still come, by somebody who has just fought; the last one counts. But never with a key that was down before.</summary>
    [Theory, InlineData(0, true), InlineData(.3f, true), InlineData(2, true), InlineData(0, false), InlineData(2, false)]
    public void A_digit_takes_its_favor(float after, bool isNew)
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        FavorStatConfig? picked = null;
        EventGamePlayManager.Listen(EventName.GamePlay.PickFavor, offer => picked = offer);
        Press(Screen.Size / 2);
        Press(Screen.Size / 2, InputKind.PointerUp);
        void Down(Key key) => Input.Push(new(InputKind.KeyDown, Key: key));
        if (!isNew) Down(Key.D2);
        battle.Run(.1f);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        while (UILoader.TopModal is not ScrollerPickFavor) Host.Step();
        battle.Run(after);
        // who comes too early may still think better of it
        if (isNew && after < 1) Down(Key.D3);
        for (var i = 0; i < 3; i++)
        {
            Down(Key.D2);
            battle.Run(.5f);
        }
        battle.Run(.5f);
        Assert.Equal((isNew ? FavorService.Offers[1] : null, isNew), (picked, UILoader.IsNoModalShowed()));
    }

    [Fact]
    public void Another_language_in_a_battle_changes_all_that_is_read()
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        // a name behind its number, and a number within words
        var (place, worth) = (new SceneObject("place").Add<Text>(), new SceneObject("worth").Add<Text>());
        (place.text, worth.text) = ("1-2 Wick Meadows", "2,500.5");
        string[] Shown() => [Scenes.FindAll<HoldContainer>().Single().goNight.text, Scenes.FindAll<WaveText>().Single().text.text, place.text, worth.text];
        var before = Shown();
        UILoader.ShowModal(ModalKey.Language).Forget();
        battle.Run(1);
        void Choose(string language)
        {
            UILoader.TopModal!.Object.GetAll<Button>().First(button => button.text == language).Clicked!();
            battle.Run(1);
        }
        Choose("Deutsch");
        Assert.Equal(["Nacht beginnen", "Tag 1/5", "1-2 Dochtwiesen", "2.500,5"], Shown());
        UILoader.ShowModal(ModalKey.Language).Forget();
        battle.Run(1);
        Choose("English");
        Assert.Equal(before, Shown());
    }

    [Fact]
    public void The_chosen_speed_outlasts_a_pause()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var control = Scenes.FindAll<SpeedGamePlayNewController>().Single();
        control.leftBtn.Click();
        Assert.Equal(1, Time.Scale);
        // a press too many does not go round to the slowest
        var faster = control.rightBtn.OnWindow.Centre;
        for (var i = 0; i < 4; i++)
        {
            Press(faster);
            Press(faster, InputKind.PointerUp);
            battle.Run(.3f);
        }
        Assert.Equal((GameConstant.RealX3, 3), (Time.Scale, SettingService.GetSpeed()));
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        Assert.Equal(0, Time.Scale);
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);
        Assert.Equal(GameConstant.RealX3, Time.Scale);
    }

    /// <summary>He may be hurried as well, and the next day is as fast as the last one.</summary>
    [Fact]
    public void A_boss_arrives_at_normal_speed()
    {
        using var battle = Battle.Start();
        SettingService.SetSpeed(3);
        battle.GoNight();
        var control = Scenes.FindAll<SpeedGamePlayNewController>().Single();
        void Arrive() => EventGamePlayManager.Emit(EventName.GamePlay.BossSpawn, battle.Enemy(100001, new(0, 20)).Stay());
        Arrive();
        Assert.Equal((1, 1), (Time.Scale, SettingService.GetSpeed()));
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        Assert.Equal(GameConstant.RealX3, Time.Scale);
        Arrive();
        control.rightBtn.Click();
        Assert.Equal(GameConstant.RealX2, Time.Scale);
    }

    [Fact]
    public void Giving_up_closes_the_pause_before_the_battle_is_lost()
    {
        using var battle = Battle.Start();
        ModeService.UpdateCondition(ModeCondition.ShowBtnSurrenderInPause, true);
        battle.GoNight();
        var wasOpen = true;
        EventGamePlayManager.Listen(EventName.GamePlay.Lose, () => wasOpen = UILoader.IsShowModal(ModalKey.ScreenPaused));
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        Scenes.FindAll<ButtonSurrenderInPause>().Single().Get<Button>()!.Click();
        battle.Run(2);
        Assert.False(wasOpen);
        Assert.True(UILoader.IsCurrentModal(ModalKey.Lose));
        Assert.False(IsShown("gameplay_canvas"));
    }

    [Theory]
    [InlineData(1, 0f, 5f, 10f)]
    [InlineData(2, 0f, 5.01f)]
    [InlineData(1, 0f, 8f, 4f)]
    [InlineData(2, 0f, 9f, 4f, 20f)]
    public void Places_within_steps_of_five_are_one_direction(int groups, params float[] places) =>
        Assert.Equal(groups, ClusterHelper.GroupByDistance([.. places.Select(x => new IndicatorClusterElement { spawnPointPosition = new(x, 0) })], 5).Count);

    [Fact]
    public void Bosses_come_first_in_the_pictures_of_a_wave_and_each_kind_once()
    {
        EnemyData Some(int id, int count) => new() { enemyId = id, spawnNumber = count };
        IndicatorClusterElement From(params EnemyData[] coming) => new() { indicatorDelivery = new(0, coming, default) };
        var cluster = new IndicatorCluster([From(Some(11001, 4), Some(100001, 1), Some(11002, 1)), From(Some(11001, 6), Some(100002, 1), Some(11003, 1)), new()]);
        Assert.Equal([(100001, 1, new(-4, -4)), (100002, 1, new(0, -4)), (11001, 10, new(4, -4)), (11002, 1, new(-1, -6)), (11003, 1, new Vector2(1, -6))],
            cluster.GenerateVisualElement(2, 4).Select(i => (i.enemyId, i.spawnNumber, i.spawnPosition)));
    }

    [Fact]
    public void Who_matters_little_beside_others_of_his_road_is_told_last_and_faintly()
    {
        using var battle = Battle.Start();
        EnemyData Some(int id, int count) => new() { enemyId = id, enemyLevel = 5, spawnNumber = count };
        var road = new IndicatorCluster([new() { indicatorDelivery = new(0, [Some(11002, 1), Some(11001, 200), Some(100001, 1)], default) }]);
        Assert.Equal([(100001, false), (11001, false), (11002, true)], road.GenerateVisualElement(1, 1).Select(static kind => (kind.enemyId, kind.isMinor)));
    }

    [Fact]
    public void A_quiet_day_costs_no_memory()
    {
        using var battle = Battle.Start(waves: true);
        battle.Run(5);
        // once a second the expected silver is counted anew, and the signs are looked through
        Assert.InRange(Allocation.Of(() => battle.Run(2), 1200), 0, 1200);
    }
}
