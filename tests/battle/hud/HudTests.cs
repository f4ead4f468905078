namespace Lanternhold.Tests;

public sealed class HudTests : AnyWindow
{
    static Element Find(string name) => Scenes.FindAll<Element>(inactive: true).First(e => e.Object.Name == name);
    static bool IsShown(string name) => Find(name).Object.ActiveInHierarchy;

    static void Press(Vector2 at, InputKind kind = InputKind.PointerDown, int pointer = 0)
    {
        Input.Push(new(kind, at, pointer));
        Host.Step();
    }

    static void Click(string name)
    {
        var at = Find(name).OnWindow.Centre;
        Press(at);
        Press(at, InputKind.PointerUp);
    }

    [Fact]
    public void The_night_can_be_called_once_the_castle_stands_and_comes_once()
    {
        using var battle = Battle.Start();
        var nights = 0;
        EventGamePlayManager.Listen(EventName.GamePlay.FinishDay, () => nights++);
        // the scene looks once more after three seconds
        battle.Run(4);
        var castle = BattleManager.mainBuilding!;
        // on the very first day the keep alone is not enough
        battle.Build(castle.UnitId);
        Assert.False(IsShown("button_go_night"));
        battle.Build(34001);
        Assert.True(IsShown("button_go_night"));
        EconomyInGameService.SetCoin(0);
        Click("button_go_night");
        Click("button_go_night");
        battle.Run(3);
        Assert.Equal(1, nights);
        Assert.False(IsShown("button_go_night"));
        Assert.True(IsShown("button_action"));
        // the skill sleeps until somebody is near
        var light = Scenes.FindAll<SkillButton>().Single().skillHighLight;
        Assert.False(light.IsActive);
        battle.Enemy(at: BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, -2));
        battle.Run(.3f);
        Assert.True(light.IsActive);
    }

    [Fact]
    public void A_skill_that_is_ready_early_shines_once_it_is_over()
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1009));
        battle.GoNight();
        var (hero, light) = (BattleManager.mainHero!, Scenes.FindAll<SkillButton>().Single().skillHighLight);
        bool Shines()
        {
            battle.Enemy(at: hero.UnitTransform.Position + new Vector2(0, -2));
            battle.Run(.3f);
            return light.IsActive;
        }
        Assert.True(Shines());
        hero.Observer.Emit(UnitEventName.ActiveSkillStart);
        hero.Observer.Emit(UnitEventName.ReductionActiveCooldown, 9999);
        battle.Run(.5f);
        Assert.False(Shines());
        battle.Run(WeaponServiceInGame.CurrentWeapon!.config.activeStatConfigs[1].activeValue);
        Assert.True(Shines());
    }

    [Fact]
    public void One_finger_leads_the_hero_while_another_aims_his_skill()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var (from, stick, skill) = (hero.UnitTransform.Position, Find("joystick").OnWindow.Centre, Find("button_action").OnWindow.Centre);
        List<Vector2> aims = [];
        var held = Vector2.Zero;
        hero.Observer.Listen(UnitEventName.ActiveSkillHoldDrag, at => held = at);
        hero.Observer.Listen(UnitEventName.ActiveSkillStart, () => aims.Add(held));

        Press(stick);
        Press(stick + new Vector2(90, 0), InputKind.PointerMove);
        battle.Run(1);
        Assert.True(hero.UnitTransform.Position.X > from.X + 1);

        var mark = new IndicatorActive();
        mark.SetData(hero, IndicatorActiveType.Area, 2);
        RangeView? Mark() => Scenes.FindAll<RangeView>().Find(r => r.Object.LocalScale.X == 2);
        var aim = Screen.Size / 2;
        Press(skill, pointer: 1);
        Assert.Null(Mark());
        Press(aim, InputKind.PointerMove, 1);
        Assert.True(Vector2.Distance(Camera.ToWorld(aim), Mark()!.Object.Position) < .3f);
        var expected = Camera.ToWorld(aim);
        Press(aim, InputKind.PointerUp, 1);
        Assert.True(Vector2.Distance(expected, Assert.Single(aims)) < .3f);
        Assert.Null(Mark());
        Assert.Equal(GameConstant.NULL_VECTOR, held);

        // it cools down, and each night it is ready again
        Click("button_action");
        Assert.Single(aims);
        EventGamePlayManager.Emit(EventName.GamePlay.StartNight);
        battle.Enemy(at: hero.UnitTransform.Position);
        Click("button_action");
        Assert.Equal([aims[0], Vector2.Zero], aims);

        Press(stick, InputKind.PointerUp);
        Assert.Equal(Vector2.Zero, Joystick.Stick);
    }

    [Fact]
    public void A_sign_beside_the_stick_can_be_held_and_the_ground_there_leads_the_hero()
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = BuildingService.buildingDict.Values.First(b => b.UnitId == 34001);
        var sign = tower.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = sign + new Vector2(0, -1.5f);
        battle.Run(.1f);
        var area = Find("joystick");
        var (ground, plot) = (area.OnWindow.Centre, Camera.ToWindow(sign));
        (area.width, area.height) = (5000, 5000);
        void Lead(Vector2 from)
        {
            Press(from);
            Press(from + new Vector2(90, 0), InputKind.PointerMove);
            Assert.Equal(1, Joystick.Stick.X);
            Press(from, InputKind.PointerUp);
        }
        Lead(ground);
        // the stick itself goes before a sign below it
        var stick = Scenes.FindAll<HomeJoystick>().Single().stick;
        stick.WindowPosition += plot - stick.OnWindow.Centre;
        Lead(plot);

        battle.Run(1);
        Press(Camera.ToWindow(sign));
        battle.Run(4);
        Assert.Equal(1, tower.Level);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Beside_the_stick_a_mouse_leads_the_hero_to_its_place_and_a_thumb_moves_the_stick_there(bool isMouse)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var stick = Scenes.FindAll<HomeJoystick>().Single().stick;
        var beside = stick.OnWindow.Max + new Vector2(20, -20 - stick.OnWindow.Size.Y);
        if (isMouse) Press(beside, InputKind.PointerMove);
        Press(beside);
        battle.Run(.5f);
        Assert.Equal((isMouse, isMouse, !isMouse), (Joystick.IsPointing, Joystick.IsRiding, stick.OnWindow.Contains(beside)));
        Press(beside, InputKind.PointerUp);
    }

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
    public void No_sign_stands_in_a_night_that_was_called_with_the_build_sheet_open()
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = BuildingService.buildingDict.Values.First(b => b.UnitId == 34001);
        PickStraitManager.ShowStrait(tower).Forget();
        battle.Run(1);
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Scenes.FindAll<HoldContainer>().Single().GoNight();
        battle.Run(5);
        Assert.True(BattleManager.IsNight);
        Assert.DoesNotContain(Scenes.FindAll<BuildSlot>(), static sign => sign.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_press_on_the_skill_that_comes_a_blink_too_early_counts()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var casts = 0;
        BattleManager.mainHero!.Observer.Listen(UnitEventName.ActiveSkillStart, () => casts++);
        void Space() { Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space }); Host.Step(); }
        ProgressThread? wait = null;
        BattleManager.mainHero.Observer.Listen(UnitEventName.ActiveSkillSuccess, cast => wait = cast.cooldownThread);
        // into the empty night it costs nothing, and says each time why
        for (var press = 0; press < 2; press++)
        {
            Space();
            battle.Run(1.1f);
            Assert.Equal(0, casts);
            Assert.Equal(Texts.Get("battle", "skill_far"), Scenes.Find<TooltipView>()?.title.text);
            battle.Run(2.5f);
        }
        battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        Space();
        battle.Run(1);
        Space();
        Assert.Equal(1, casts);
        while (wait!.GetTimeRemaining() > .3f) battle.Run(.1f);
        battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        Space();
        Assert.Equal(1, casts);
        battle.Run(.5f);
        Assert.Equal(2, casts);
        battle.Run(1);
        Assert.Equal(2, casts);
        // a guest who has stepped back before the finger is there: he strides up to him, and strikes
        while (wait.GetTimeRemaining() > 0) battle.Run(.1f);
        battle.KillAllEnemies();
        var guest = battle.Enemy(at: BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -2));
        battle.Run(.3f);
        EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Root)!.SetValue(0, 999), guest);
        guest.Observer.Emit(UnitEventName.Teleport, BattleManager.mainHero.UnitTransform.Position + new Vector2(0, -WeaponServiceInGame.CurrentWeapon!.active!.Near - 1.5f));
        battle.Run(1);
        Space();
        var button = Scenes.Find<SkillButton>()!;
        Assert.Equal((2, false, true), (casts, button.skillHighLight.IsActive, button.kept.IsActive));
        battle.Run(1);
        Assert.Equal(3, casts);
    }

    [Fact]
    public void The_key_of_the_night_asks_once_about_silver_that_could_build()
    {
        using var battle = Battle.Start(101002);
        battle.Run(4);
        // the last of much
        EconomyInGameService.SubCoin(EconomyInGameService.coinInGamePlay - 2);
        void Call() { Input.Push(new(InputKind.KeyDown, Key: Key.N)); Input.Push(new(InputKind.KeyUp, Key: Key.N)); battle.Run(.7f); }
        Call();
        // he takes it for the night, and strikes
        var silver = EconomyInGameService.coinInGamePlay;
        for (var strike = 0; strike < 4; strike++)
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Space));
            Input.Push(new(InputKind.KeyUp, Key: Key.Space));
            battle.Run(.5f);
        }
        Assert.Equal((silver, true), (EconomyInGameService.coinInGamePlay, UILoader.IsNoModalShowed()));
        // however long he looks elsewhere
        battle.Run(20);
        Assert.Equal(Texts.Get("battle", "silver_left", (int)EconomyInGameService.coinInGamePlay), Scenes.Find<HoldContainer>()!.goNight.text);
        Assert.False(BattleManager.IsNight);
        Call();
        battle.Run(4);
        Assert.True(BattleManager.IsNight);
    }

    /// <summary>Each evening he has that much left, and goes on all the same: he saves.</summary>
    [Fact]
    public void The_button_of_the_night_asks_about_more_silver_than_before_and_twice_in_a_battle()
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        var silver = new SilverLeft(Scenes.Find<HoldContainer>()!.goNight);
        var asked = new List<bool>();
        foreach (var left in (int[])[9, 9, 12, 15])
        {
            EconomyInGameService.SetCoin(left);
            silver.Begin();
            asked.Add(silver.Asks());
            battle.Run(1);
            Assert.False(silver.Asks());
            silver.Hush();
        }
        Assert.Equal([true, false, true, false], asked);
    }

    /// <summary>Or it would still promise the next morning what it did then.</summary>
    [Fact]
    public void What_the_button_of_the_night_has_asked_is_over_when_the_night_comes()
    {
        using var battle = Battle.Start(101003);
        battle.Run(3);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        EconomyInGameService.SetCoin(9);
        var promised = night.price;
        night.Press();
        battle.Run(2);
        Assert.Equal((false, ""), (BattleManager.IsNight, night.price));
        night.Press();
        battle.Run(4);
        Assert.Equal((true, promised), (BattleManager.IsNight, night.price));
    }

    /// <summary>Bought from afar with Tab and Space: it stands, and the night comes.</summary>
    [Fact]
    public void Whenever_it_is_called_after_the_last_purchase_the_night_comes()
    {
        var told = new List<string>();
        for (var after = .05f; after < 5; after += .23f)
        {
            using var battle = Battle.ByKeys(2, silver: 2);
            foreach (var (key, wait) in ((Key, float)[])[(Key.Tab, 1), (Key.Space, after), (Key.N, 4)])
            {
                Input.Push(new(InputKind.KeyDown, Key: key));
                battle.Run(.05f);
                Input.Push(new(InputKind.KeyUp, Key: key));
                battle.Run(wait);
            }
            if (!BattleManager.IsNight || EconomyInGameService.coinInGamePlay == 2) told.Add($"{after:0.00}: {EconomyInGameService.coinInGamePlay}, {UILoader.TopModal}, {Scenes.Find<TooltipView>()?.title.text}");
        }
        Assert.Empty(told);
    }

    [Theory, InlineData(.1f), InlineData(.3f), InlineData(.5f), InlineData(.9f)]
    public void The_key_of_the_night_calls_it_however_soon_after_the_last_building(float after)
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        var house = BuildingService.GetBuildings(33001).First(building => building.Level == 0 && BuildingService.CanBuild(building));
        EconomyInGameService.SetCoin(house.Price);
        BattleManager.mainHero!.UnitTransform.Position = house.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position;
        PickStraitManager.ShowStrait(house).Forget();
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space });
        battle.Run(after);
        Assert.Equal(1, house.Level);
        Input.Push(new(InputKind.KeyDown, Key: Key.N));
        battle.Run(4);
        Assert.True(BattleManager.IsNight);
    }

    /// <summary>Whether its sheet asks, its price is marked beside him, or he can't pay it.</summary>
    [Theory, InlineData(50, true), InlineData(50, false), InlineData(0, true), InlineData(0, false)]
    public void Who_presses_Enter_at_a_building_means_that_and_never_the_night(int silver, bool isAsked)
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        var house = BuildingService.GetBuildings(33001).First(building => building.Level == 0 && BuildingService.CanBuild(building));
        EconomyInGameService.SetCoin(silver);
        BattleManager.mainHero!.UnitTransform.Position = house.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position;
        if (isAsked) PickStraitManager.ShowStrait(house).Forget();
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        battle.Run(1);
        for (var press = 0; press < 2; press++)
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Enter));
            Input.Push(new(InputKind.KeyUp, Key: Key.Enter));
            battle.Run(4);
        }
        Assert.Equal((silver > 0, false), (house.Level > 0, BattleManager.IsNight));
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

    [Theory, InlineData(.3f, false), InlineData(1, false), InlineData(1, true)]
    public void The_night_can_be_called_over_a_build_sheet_and_beside_the_list_of_guests(float after, bool isList)
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        EconomyInGameService.SetCoin(0);
        (isList ? UILoader.ShowModal(ModalKey.ScreenEnemyWaveInfo) : PickStraitManager.ShowStrait(BuildingService.GetBuildings(33001)[0])).Forget();
        battle.Run(after);
        var button = Scenes.Find<HoldContainer>()!.goNight.OnWindow.Centre;
        Press(button);
        battle.Run(.05f);
        Press(button, InputKind.PointerUp);
        battle.Run(4);
        Assert.Equal((true, true), (BattleManager.IsNight, UILoader.IsNoModalShowed()));
    }

    /// <summary>Its button has gone, and the land lies there.</summary>
    [Theory, InlineData(.3f), InlineData(.8f)]
    public void Who_calls_the_night_twice_sends_nobody_away(float after)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start(101002);
        battle.Run(2);
        EconomyInGameService.SetCoin(0);
        var (button, place) = (Scenes.Find<HoldContainer>()!.goNight.OnWindow.Centre, BattleManager.mainHero!.UnitTransform.Position);
        foreach (var wait in (float[])[after, 1])
        {
            Press(button);
            battle.Run(.05f);
            Press(button, InputKind.PointerUp);
            battle.Run(wait);
        }
        Assert.Equal((place, false), (BattleManager.mainHero.UnitTransform.Position, Joystick.IsRiding));
    }

    [Fact]
    public void Who_falls_while_he_aims_casts_nothing_and_neither_does_who_pauses()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        var casts = 0;
        hero.Observer.Listen(UnitEventName.ActiveSkillStart, () => casts++);
        BackKeyManager.Pause().Forget();
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, default) { Key = Key.Space });
        Host.Step();
        UILoader.TopModal!.OnPressPop().Forget();
        battle.Run(1);

        var mark = new IndicatorActive();
        mark.SetData(hero, IndicatorActiveType.Area, 2);
        bool IsMarked() => Scenes.FindAll<RangeView>().Exists(r => r.Object.LocalScale.X == 2);
        Press(Find("button_action").OnWindow.Centre);
        Press(Screen.Size / 2, InputKind.PointerMove);
        Assert.True(IsMarked());
        hero.HealthChange(-1e6f);
        battle.Run(.2f);
        Assert.False(IsMarked());
        Press(Screen.Size / 2, InputKind.PointerUp);
        Assert.False(IsMarked());
        Assert.Equal(0, casts);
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

    /// <summary>Others of his kind have taken more of it before, on the other side.</summary>
    [Fact]
    public void Who_takes_the_light_now_is_named_by_his_own_road()
    {
        using var battle = Battle.Start(102002);
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        foreach (var (way, blows, side) in ((float, int, string)[])[(-12, 5, "from_south"), (12, 1, "from_north")])
        {
            var guest = battle.Enemy(11001, ModeService.CenterPoint + new Vector2(0, way)).Stay();
            battle.Run(10);
            for (var i = 0; i < blows; i++) keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = guest, defender = keep, finalDamage = 10 });
            Assert.Equal((11001, Texts.Get("battle", side)), LastNight.Taker);
        }
        // and nobody of this battle takes the light of the next
        battle.Dispose();
        Assert.Equal(0, LastNight.Taker.Enemy);
    }

    /// <summary>However much silver was left.</summary>
    [Theory]
    [InlineData(16001, false, "advice_who", "answer_grudge")]
    [InlineData(11001, false, "advice_who", "answer_dread_Gate")]
    [InlineData(11003, false, "advice_who", "answer_dread_Tower")]
    [InlineData(11001, true, "advice_fell", "answer_others")]
    [InlineData(16001, true, "advice_fell", "answer_grudge")]
    public void After_a_defeat_one_hears_who_broke_the_keep_or_felled_the_hero_before_and_what_helps(int guest, bool hasFallen, string key, string answer)
    {
        using var battle = Battle.Start(102002);
        EconomyInGameService.SetCoin(50);
        battle.GoNight();
        var (enemy, hero, keep) = (battle.Enemy(guest), BattleManager.mainHero!, BattleManager.mainBuilding!);
        void Strike(UnitBattleInterface whom, float damage)
        {
            var hit = new TakeDamageByUnitDelivery { attacker = enemy, defender = whom, finalDamage = damage };
            whom.Observer.Emit(UnitEventName.OnTakeDamage, hit);
            // as much as many blows that were softened
            hit.finalDamage = damage;
            whom.Observer.Emit(UnitEventName.TakeDamageSuccess, hit);
            whom.HealthChange(-damage);
        }
        if (hasFallen) Strike(hero, hero.MaxHealth * 2);
        Strike(keep, keep.MaxHealth / 2);
        var told = LastNight.Advice()!;
        Assert.StartsWith(Texts.Get("battle", key, Texts.Get("unit", $"unit_{guest}"), "|", "").Split('|')[0], told);
        Assert.EndsWith(Texts.Get("battle", answer), told);
    }

    /// <summary>The button of the night has promised all of it.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void In_the_morning_purse_and_cards_tell_what_was_promised_and_what_ruins_took(bool falls)
    {
        using var battle = Battle.Start(102002, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        battle.Build(31001, 3);
        var house = battle.Build(33001);
        battle.Run(1.5f);
        var (promised, before) = ((int)EconomyInGameService.NextMorning(), EconomyInGameService.coinInGamePlay);
        battle.GoNight();
        battle.Enemy();
        if (falls) house.HealthChange(-float.MaxValue);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        var purse = Scenes.Find<WaveSilverGainText>()!;
        for (var step = 0; step < 600 && !purse.plate.IsActive; step++) Host.Step();
        Assert.Equal(($"+{promised}", falls), (purse.text.text, purse.ruins.IsActive));
        var lost = promised - (int)(EconomyInGameService.coinInGamePlay - before);
        Assert.Equal(falls, lost > 0);
        Assert.Equal(Texts.Get("battle", "ruins", lost), purse.lost.text);
        battle.Run(1);
        Assert.Equal(falls ? Texts.Get("favor", "ruins", lost) : Texts.Get("favor", "saved", promised), ((ScrollerPickFavor)UILoader.TopModal!).title.text);
    }

    /// <summary>Of towers as high as the keep none can be had before that grows; and a boss's people who come out of others are met where they strike.</summary>
    [Theory]
    [InlineData(1, 50, 18, "answer_dread_Tower", "from_north")]
    [InlineData(1, 0, -18, "answer_others", "from_south")]
    [InlineData(2, 50, -18, "answer_raise", "from_south")]
    public void After_a_defeat_nobody_is_advised_to_buy_what_that_morning_did_not_sell(int towers, int silver, float y, string answer, string from)
    {
        using var battle = Battle.Start(102002);
        battle.Build(31001, 2);
        foreach (var tower in BuildingService.buildingDict.Values.Where(Whom.IsTower).ToList()) while (tower.Level < towers) tower.logic.UpgradeSuccess(0);
        EconomyInGameService.SetCoin(silver);
        battle.GoNight();
        // nobody has announced Skitters
        var (enemy, keep) = (battle.Enemy(11003, new(0, y)), BattleManager.mainBuilding!);
        keep.Observer.Emit(UnitEventName.TakeDamageSuccess, new TakeDamageByUnitDelivery { attacker = enemy, defender = keep, finalDamage = keep.MaxHealth / 2 });
        var told = LastNight.Advice()!;
        Assert.Contains(Texts.Get("battle", from), told);
        Assert.EndsWith(Texts.Get("battle", answer, ""), told);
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

    [Theory]
    [InlineData(12, 6, 0, true)]
    [InlineData(3, 6, 0, false), InlineData(-9, 6, 0, false), InlineData(12, 3, 0, false), InlineData(12, 6, 6, false), InlineData(12, 3, 0, true, 14001)]
    public void A_crowd_near_a_keep_that_nobody_guards_is_announced_before_it_strikes(float hero, int enemies, int soldiers, bool isTold, int kind = 11001)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, hero);
        for (var i = 0; i < soldiers; i++) BattleManager.SpawnAlly(21001, 1, keep.UnitTransform.Position + new Vector2(i, -4));
        for (var i = 0; i < enemies; i++) battle.Enemy(kind, keep.UnitTransform.Position + new Vector2(i, -8));
        battle.Run(.4f);
        var warning = Scenes.FindAll<CastleUnderAttackWarning>().Single();
        Assert.Equal((isTold, 1), (warning.banner.IsActive, keep.CurrentHealth / keep.MaxHealth));
        if (isTold) Assert.Equal(Texts.Get("battle", "castle_threatened"), warning.words.text);
    }

    [Theory, InlineData(1080, 1920, .8f, true, false), InlineData(1080, 1920, .3f, false, true), InlineData(1920, 1080, .8f, true, false), InlineData(1920, 1080, .3f, true, true)]
    public void Beside_a_boss_the_banner_of_the_keep_comes_when_little_is_left_and_upright_in_place_of_his_bar(int width, int height, float left, bool isBoss, bool isKeep)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var (bar, warning, keep) = (Scenes.FindAll<UiBossHpBarController>().Single(), Scenes.FindAll<CastleUnderAttackWarning>().Single(), BattleManager.mainBuilding!);
        var boss = battle.Enemy(100001, new(0, 20));
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
        keep.HealthChange(-keep.MaxHealth * (1 - left));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.2f);
        Assert.Equal((isBoss, isKeep), (bar.panel.IsActive, warning.banner.IsActive));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, false);
        battle.Run(1);
        Assert.Equal((true, false), (bar.panel.IsActive, warning.banner.IsActive));
    }

    [Theory, InlineData(1080, 1920, 40, "96%"), InlineData(1920, 1080, 40, "96%"), InlineData(1920, 1080, -6, "96%"), InlineData(1920, 1080, 0, "")]
    public void Beside_a_boss_one_sees_what_is_left_of_a_far_keep(int width, int height, float away, string told)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        (CameraFollow.Instance!.stop, Camera.Position) = (true, keep.UnitTransform.Position + new Vector2(0, away));
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, battle.Enemy(100001, new(0, 20)));
        battle.Run(.2f);
        var light = Scenes.FindAll<KeepLight>().Single();
        Assert.Equal((true, 0), (light.keepBar.IsActive, light.rest.opacity));
        keep.HealthChange(-keep.MaxHealth * .04f);
        battle.Run(.1f);
        Assert.Equal(told, light.rest.opacity > 0 ? light.rest.text : "");
        battle.Run(3);
        Assert.Equal(0, light.rest.opacity);
    }

    [Fact]
    public void A_press_on_the_alarm_of_the_keep_leads_the_hero_to_who_strikes_it()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 8);
        var enemy = battle.Enemy(at: keep + new Vector2(0, 3));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.2f);
        var at = Scenes.Find<CastleUnderAttackWarning>()!.banner.OnWindow.Centre;
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
        battle.Run(.1f);
        Assert.Same(enemy, Joystick.Prey);
    }

    /// <summary>Small blows one after the other are no more than an attack; and what he sees, or a boss does to it from afar, nobody calls him for.</summary>
    [Theory]
    [InlineData(1920, 1080, -30, 12, .88f, true), InlineData(540, 960, -30, 12, .7f, true)]
    [InlineData(1920, 1080, -30, 12, .93f, false), InlineData(1920, 1080, 0, 4, .7f, false), InlineData(1920, 1080, -30, 40, .7f, false), InlineData(1920, 1080, -30, 12, .88f, false, true)]
    public void Who_is_far_from_a_keep_that_falls_is_called_there_when_a_boss_wants_nothing_of_him(int width, int height, float hero, float robber, float left, bool isCalled, bool isSaved = false)
    {
        Screen.Resize(new(width, height));
        using var battle = Battle.Start();
        battle.GoNight();
        var keep = BattleManager.mainBuilding!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, hero);
        var enemy = battle.Enemy(at: keep.UnitTransform.Position + new Vector2(0, robber));
        BattleManager.BonusStats(enemy, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        enemy.ResetHealth();
        battle.Run(2);
        keep.HealthChange(-keep.MaxHealth * (1 - left));
        EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        for (var step = 0; step < 75; step++)
        {
            BossWords.Ask("Step out!");
            Host.Step();
        }
        var (words, sign) = (Scenes.Find<BossWords>()!, Scenes.FindAll<CastleAttackWarningDirection>().Single().glowDirectionAttack);
        Assert.Equal(("Step out!", 1), (words.text, words.opacity));
        if (isSaved) enemy.UnitTransform.Position = new(0, 80);
        BossWords.Ask("Step out!");
        Host.Step();
        for (var step = 0; step < 30; step++)
        {
            BossWords.Advise("Get ready!");
            Host.Step();
            Assert.True(words.opacity == 0 || words.OnWindow is { Left: >= 0 } read && read.Right <= width, $"{words.OnWindow}");
        }
        Assert.Equal(isCalled, words.text.Contains(Texts.Get("battle", "from_north"), StringComparison.Ordinal));
        if (!isCalled) return;
        Press(sign.OnWindow.Centre);
        Press(sign.OnWindow.Centre, InputKind.PointerUp);
        Assert.Equal(enemy, Joystick.Prey);
    }

    /// <summary>He stands at the other side of the keep, and nobody has struck it yet.</summary>
    [Theory, InlineData(100007, true), InlineData(17001, false)]
    public void Who_fights_a_boss_is_called_home_before_a_crowd_has_come_there(int enemy, bool isCalled)
    {
        Screen.Resize(new(1920, 1080));
        using var battle = Battle.Start();
        battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!.UnitTransform);
        hero.Position = keep.UnitTransform.Position - new Vector2(0, 6);
        battle.Enemy(enemy, hero.Position - new Vector2(0, 3));
        battle.Run(1);
        for (var i = 0; i < 6; i++) battle.Enemy(at: keep.UnitTransform.Position + new Vector2(i - 3, 9));
        battle.Run(.5f);
        Assert.Equal((isCalled, 1), (Scenes.Find<BossWords>()!.text.Contains(Texts.Get("battle", "from_north"), StringComparison.Ordinal), keep.CurrentHealth / keep.MaxHealth));
    }

    /// <summary>Banner, signs and marks would all lead to the same place.</summary>
    [Fact]
    public void An_upright_window_has_one_alarm_at_a_time()
    {
        using var battle = Battle.Start(101002, land: true);
        battle.Build(31001, 3);
        var house = battle.Build(34001);
        battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!, BattleManager.mainHero!);
        hero.UnitTransform.Position = keep.UnitTransform.Position + new Vector2(0, 22);
        battle.Run(4);
        var (banner, seen, atOnce) = (Scenes.Find<CastleUnderAttackWarning>()!.banner, new HashSet<string>(), 0);
        for (var i = 0; i < 6; i++)
        {
            battle.Enemy(at: house.UnitTransform.Position + new Vector2(i - 2, -1));
            battle.Enemy(at: keep.UnitTransform.Position + new Vector2(i - 2, -14));
        }
        for (var step = 0; step < 60 * 20; step++)
        {
            Host.Step();
            keep.ResetHealth();
            house.ResetHealth();
            List<string> now = [.. Scenes.FindAll<EdgeWarning>().Where(static one => one.glowDirectionAttack is { IsActive: true, opacity: > 0 }).Select(static one => one.GetType().Name),
                .. Scenes.FindAll<FrontMarker>().Where(static mark => mark is { IsActive: true, opacity: 1 }).Select(static _ => "mark")];
            if (banner.IsActive) now.Add("banner");
            seen.UnionWith(now);
            // what goes takes a moment
            atOnce = now.Count > 1 ? atOnce + 1 : 0;
            Assert.True(atOnce < 20, string.Join(", ", now));
        }
        Assert.Superset(new HashSet<string> { "banner", "mark" }, seen);
    }

    /// <summary>Also when it has gone just before, since the keep matters more.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void The_sign_of_an_attack_sends_the_hero_there(bool hasGone)
    {
        using var battle = Battle.Start();
        var house = battle.Build(33001);
        battle.GoNight();
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        var hero = BattleManager.mainHero!;
        hero.UnitTransform.Position = house.UnitTransform.Position + new Vector2(-MathF.Sign(house.UnitTransform.Position.X) * 8, 0);
        battle.Run(2);
        var robber = battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, -1));
        var sign = Scenes.FindAll<HouseAttackWarning>().Single().glowDirectionAttack;
        for (var step = 0; step < 300 && !sign.IsActive; step++) Host.Step();
        battle.Run(.8f);
        var place = sign.OnWindow.Centre;
        Assert.True(sign.IsActive && Camera.Window.Contains(place), $"{place}");
        if (hasGone) EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
        battle.Run(.1f);
        foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp])
        {
            Input.Push(new(kind, place));
            battle.Run(.1f);
        }
        Assert.Equal((!hasGone, robber), (sign.IsActive, Joystick.Prey));
    }

    [Fact]
    public void The_keep_calls_when_the_words_about_a_blow_were_read()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(at: new(0, 20));
        var warning = Scenes.FindAll<CastleUnderAttackWarning>().Single();
        BossWords.Tell("Hit!", Tint.White);
        foreach (var isRead in (bool[])[true, false])
        {
            EventGamePlayManager.Emit(EventName.GamePlay.CastleUnderAttack, true);
            Assert.Equal(!isRead, warning.banner.IsActive);
            battle.Run(2);
        }
    }

    /// <summary>Also where one thing after the other comes of it.</summary>
    [Fact]
    public void What_the_hero_has_achieved_is_read_for_a_moment_before_he_is_called_away()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy(at: new(0, 20));
        var words = Scenes.Find<BossWords>()!;
        BossWords.Tell("A lamp is out!", Tint.White);
        BossWords.Cry("Help the keep!");
        List<string> read = [];
        for (var step = 0; step < 180; step++)
        {
            if (step % 30 == 0) BossWords.Tell("Light!", Tint.White);
            Host.Step();
            if (words.text != read.LastOrDefault()) read.Add(words.text);
            if (step == 30) Assert.Single(read);
        }
        Assert.Equal(["lamp", "keep", "Light"], read.Select(static text => Array.Find(["lamp", "keep", "Light"], text.Contains)));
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

    /// <summary>A tower has done more, but not when it mattered.</summary>
    [Theory, InlineData(.2f, true), InlineData(.6f, false)]
    public void Who_has_saved_a_keep_that_was_nearly_lost_is_named(float left, bool isNamed)
    {
        using var battle = Battle.Start();
        battle.GoNight();
        battle.Enemy();
        BattleManager.IsSpawnEnemySuccess = true;
        StatisticInGameService.Add(DamageSource.building, 34001, 900);
        BattleManager.mainBuilding!.HealthChange((left - 1) * BattleManager.mainBuilding.MaxHealth);
        battle.Run(.1f);
        StatisticInGameService.Add(DamageSource.building, 34001, 100);
        StatisticInGameService.Add(DamageSource.pet, 60012, 500);
        battle.KillAllEnemies();
        battle.Run(.5f);
        Assert.Equal(isNamed, Scenes.FindAll<ShortNotificationView>().Exists(static notice => notice.notiText.text.Contains(Texts.Get("pet", "pet_name_60012"), StringComparison.Ordinal)));
    }

    /// <summary>Beside a boss he reads only what that one asks.</summary>
    [Theory, InlineData(12, true, true), InlineData(12, false, false), InlineData(2, true, false), InlineData(12, true, false, true)]
    public void Who_rides_to_a_beaten_house_before_it_falls_reads_that_he_was_in_time(float away, bool comes, bool isThanked, bool isBoss = false)
    {
        using var battle = Battle.Start();
        var (house, hero) = (battle.Build(33001), BattleManager.mainHero!.UnitTransform);
        battle.GoNight();
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        hero.Position = house.UnitTransform.Position + new Vector2(-MathF.Sign(house.UnitTransform.Position.X) * away, 0);
        battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, 1.2f));
        battle.Run(2);
        if (comes) hero.Position = house.UnitTransform.Position + new Vector2(0, -3);
        battle.Run(.3f);
        battle.KillAllEnemies();
        if (isBoss) battle.Enemy(100007, new(0, 30));
        battle.Run(.4f);
        Assert.Equal(isThanked, Scenes.FindAll<WordsView>().Exists(static words => words.text == Texts.Get("battle", "in_time")));
    }

    /// <summary>Only what was built today, and only where it was needed.</summary>
    [Theory, InlineData(.3f, true, true), InlineData(.8f, true, false), InlineData(.3f, false, false)]
    public void A_new_tower_that_saves_a_house_is_named_there(float left, bool isNew, bool isNamed)
    {
        using var battle = Battle.Start();
        var (house, tower) = (battle.Build(33001), battle.Build(34001));
        if (!isNew) EventGamePlayManager.Emit(EventName.GamePlay.MorningTold);
        battle.GoNight();
        BattleManager.BonusStats(house, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
        house.ResetHealth();
        house.HealthChange((left - 1) * house.MaxHealth);
        BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(-MathF.Sign(house.UnitTransform.Position.X) * 12, 0);
        var guest = battle.Enemy(at: house.UnitTransform.Position + new Vector2(0, 1.2f));
        battle.Run(2);
        BattleManager.TakeDamageByBuilding(tower, guest.MaxHealth * 9, guest);
        battle.Run(.4f);
        Assert.Equal(isNamed, Scenes.FindAll<WordsView>().Exists(static words => words.text == Texts.Get("battle", "saved_by", Texts.Get("building", "building_name_34001"))));
    }

    /// <summary>Of what a tower did a card that made it 2.6 times as strong has 1.6 parts.</summary>
    [Fact]
    public void After_a_night_one_sees_which_buildings_and_which_card_have_put_most_to_bed()
    {
        using var battle = Battle.Start(102002);
        var tower = battle.Build(34001);
        var card = FavorService.GetFavorStatConfig(230, Rarity.Unique)!;
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, card);
        battle.GoNight();
        for (var i = 0; i < 13; i++)
        {
            var guest = battle.Enemy();
            battle.Run(.1f);
            BattleManager.TakeDamageByBuilding(tower, guest.MaxHealth * 9, guest);
        }
        Assert.Equal([(Texts.Get("building", "building_name_34001"), 13), (card.Name, 8)], Scenes.Find<GoodChoice>()!.Best(3).Select(static deed => (deed.Name, (int)MathF.Round(deed.InBed))));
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
    [Theory, InlineData(.1f, false), InlineData(.6f, false), InlineData(1, true)]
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
            Assert.False(window.cards.Object.GetBelow<PickFavorView>()!.halo.Object.ActiveSelf);
        }
        for (var i = 0; i < 2; i++)
        {
            battle.Run(.6f);
            Click();
        }
        battle.Run(2);
        Assert.Null(UILoader.TopModal);
    }

    /// <summary>Also by somebody who has just fought, but never with a key that was down before he could read them.</summary>
    [Theory, InlineData(0, false), InlineData(1, true), InlineData(2, true)]
    public void A_digit_takes_its_favor(float after, bool takes)
    {
        using var battle = Battle.Start(101002);
        battle.Run(1);
        FavorStatConfig? picked = null;
        EventGamePlayManager.Listen(EventName.GamePlay.PickFavor, offer => picked = offer);
        UILoader.ForceShowModal(ModalKey.PickFavor).Forget();
        var wanted = FavorService.Offers[1];
        Press(Screen.Size / 2);
        Press(Screen.Size / 2, InputKind.PointerUp);
        if (after > 0) battle.Run(after);
        for (var i = 0; i < 3; i++)
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.D2));
            battle.Run(.5f);
        }
        battle.Run(.5f);
        Assert.Equal((takes ? wanted : null, takes), (picked, UILoader.IsNoModalShowed()));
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

    [Fact]
    public void The_call_is_off_and_locked_until_the_new_day_has_begun_and_then_as_it_was()
    {
        using var battle = Battle.Start().Listen(EventName.GamePlay.OnLure, EventName.GamePlay.EndLure);
        battle.Run(3);
        Assert.False(IsShown("button_lure"));
        battle.Build(32001);
        battle.Run(.5f);
        Click("button_lure");
        Assert.True(battle.Heard(EventName.GamePlay.OnLure));
        battle.GoNight();
        EventGamePlayManager.Emit(EventName.GamePlay.WinWave);
        battle.Run(1.5f);
        Assert.True(battle.Heard(EventName.GamePlay.EndLure));
        Click("button_lure");
        Assert.False(battle.Heard(EventName.GamePlay.OnLure));
        battle.Run(2);
        Assert.True(battle.Heard(EventName.GamePlay.OnLure));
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

    [Theory]
    [InlineData(1, 0, 1, .5f, false)]
    [InlineData(0, 2, .5f, 1, true)]
    [InlineData(-2, -1, 0, .25f, false)]
    [InlineData(1, -4, .625f, 0, true)]
    public void Warnings_point_from_the_middle_to_the_edge(float x, float y, float atX, float atY, bool isLevel)
    {
        Assert.Equal(new(atX, atY), EdgeWarning.EdgePoint(new(x, y), 0, out var level));
        Assert.Equal(isLevel, level);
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
