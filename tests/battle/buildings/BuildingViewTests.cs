namespace Lanternhold.Tests;

public class BuildingViewTests : AnyWindow
{
    /// <summary>It says what it is for, and that the keep comes first; nobody rides there, and it goes with the mouse.</summary>
    [Fact]
    public void A_mouse_that_rests_on_a_building_reads_of_it()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        var tower = battle.Build(34001);
        battle.Run(1);
        var (place, at) = (BattleManager.mainHero!.UnitTransform.Position, Camera.ToWindow(tower.UnitTransform.Position + new Vector2(0, 1)));
        Input.Push(new(InputKind.PointerMove, at));
        battle.Run(.2f);
        Assert.Null(Told);
        battle.Run(.5f);
        Assert.Equal(($"{Texts.Get("building", "building_des_34001")}\n{Texts.Get("gameplay", "build_after_castle")}", place), (Told, BattleManager.mainHero.UnitTransform.Position));
        Input.Push(new(InputKind.PointerMove, at - new Vector2(0, 300)));
        battle.Run(.2f);
        Assert.DoesNotContain(Texts.Get("building", "building_des_34001"), Told ?? "");
        // what comes below a resting one was not asked for
        CameraFollow.Instance!.stop = true;
        Camera.Position -= new Vector2(0, 300 / Camera.PixelsPerUnit);
        battle.Run(1);
        Assert.Null(Told);
    }

    static string? Told => Scenes.Find<TooltipView>() is { IsActive: true } view ? view.text.text : null;

    static BuildingBaseUnitView View(int unitId) => BuildingService.buildingDict.Values.First(b => b.UnitId == unitId).Unit.Object.Get<BuildingBaseUnitView>()!;

    [Fact]
    public void Plots_open_with_the_castle_and_are_gone_by_night()
    {
        using var battle = Battle.Start();
        var (tower, barracks) = (View(34001), View(32002));
        Assert.Equal((true, false), (tower.Object.ActiveInHierarchy, barracks.Object.ActiveInHierarchy));
        Assert.True(tower.buildSlot!.slotDefault.Object.ActiveInHierarchy);
        battle.Build(31001, 2);
        Assert.True(barracks.Object.ActiveInHierarchy);
        battle.GoNight();
        Assert.False(tower.levelView.Object.ActiveInHierarchy || tower.buildSlot.slotDefault.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_slot_shows_while_something_can_be_done_and_notices_the_hero()
    {
        using var battle = Battle.Start();
        var slots = View(34001).buildSlot!;
        (bool, bool) Shown() => (slots.slotDefault.Object.ActiveInHierarchy, slots.slotForLevel.Object.ActiveInHierarchy);
        Assert.Equal((true, false), Shown());
        Assert.Equal("4", slots.slotDefault.price.text.text);

        BattleManager.mainHero!.UnitTransform.Position = slots.slotDefault.Object.Position;
        battle.Run(.1f);
        Assert.Equal(slots.slotDefault, BattleManager.buildSlotSeek);
        Assert.Equal(34001, ((BuildSlot)BattleManager.buildSlotSeek!).data!.UnitId);
        // as high as the castle: nothing more to do here
        battle.Build(34001);
        Assert.Equal((false, false), Shown());
        Assert.Null(BattleManager.buildSlotSeek);
        battle.Build(31001, 2);
        Assert.Equal((false, true), Shown());
    }

    [Fact]
    public void The_hero_is_asked_where_he_comes_to_a_stop_and_may_decline()
    {
        using var battle = Battle.Start();
        var (tower, hero) = (View(34001).unitBattleInterface, BattleManager.mainHero!);
        var silver = EconomyInGameService.coinInGamePlay;

        PickStraitManager Ask()
        {
            hero.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -2.5f);
            Joystick.Stick = new(0, 1);
            while (BattleManager.buildSlotSeek == null) battle.Run(.05f);
            Joystick.Stick = default;
            battle.Run(.8f);
            Assert.True(BattleManager.isPickingTrait);
            // he is seen above the price, however he has come there
            Assert.False(View(34001).buildSlot!.Shown!.Hides(hero.UnitTransform.Position));
            return Scenes.Find<PickStraitManager>()!;
        }

        Ask().OnPressPop().Forget();
        battle.Run(.5f);
        Assert.Equal((0, silver, false), (tower.Level, EconomyInGameService.coinInGamePlay, BattleManager.isPickingTrait));

        Ask().Object.GetBelow<PickStraitNewView>()!.buildBtn.Clicked!();
        battle.Run(.5f);
        Assert.Equal((1, silver - 4, false), (tower.Level, EconomyInGameService.coinInGamePlay, BattleManager.isPickingTrait));

        Joystick.Stick = new(0, -1);
        var place = hero.UnitTransform.Position;
        battle.Run(.2f);
        Assert.NotEqual(place, hero.UnitTransform.Position);

        void Press(Vector2 place)
        {
            Input.Push(new(InputKind.PointerDown, Camera.ToWindow(place)));
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(place)));
            battle.Run(.1f);
        }

        // a tower that is as high as the castle tells so
        Joystick.Stick = default;
        Press(tower.UnitTransform.Position + new Vector2(0, 1));
        Assert.Equal(Texts.Get("gameplay", "build_after_castle"), Scenes.Find<TooltipView>()!.text.text);

        // a press on a sign brings him there, also around the castle, and a second one asks again; so does one on the building itself
        hero.UnitTransform.Position = new(-3, 4);
        battle.Build(33001);
        battle.Build(31001, 2);
        var other = View(33001).unitBattleInterface.UnitTransform;
        for (var press = 0; press < 2; press++)
        {
            Press(other.Position + new Vector2(-.2f, .9f));
            battle.Run(3);
            Assert.True(BattleManager.isPickingTrait);
            Scenes.Find<PickStraitManager>()!.OnPressPop().Forget();
            battle.Run(.5f);
        }
    }

    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(-2, 1, true)]
    [InlineData(1.2f, 3.4f, true)]
    [InlineData(0, -2, false)]
    public void A_press_on_the_ground_beside_the_keep_leads_past_it(float x, float y, bool isNight)
    {
        using var battle = Battle.Start(101002);
        battle.Run(.5f);
        EconomyInGameService.SetCoin(99);
        if (isNight) battle.GoNight();
        var (keep, hero) = (BattleManager.mainBuilding!.UnitTransform.Position, BattleManager.mainHero!.UnitTransform);
        hero.Position = keep + new Vector2(-3, -4);
        // the picture follows him there
        battle.Run(1.5f);
        var place = Camera.ToWindow(keep + new Vector2(x, y));
        Input.Push(new(InputKind.PointerDown, place));
        Input.Push(new(InputKind.PointerUp, place));
        battle.Run(4);
        Assert.Null(UILoader.TopModal);
        Assert.InRange(Vector2.Distance(hero.Position, keep + new Vector2(x, y)), 0, 1.9f);
    }

    [Fact]
    public void The_sheet_comes_wherever_he_stops_covers_neither_hero_nor_night_and_goes_when_he_rides_off()
    {
        using var battle = Battle.Start(101002);
        var (tower, hero) = (View(34001).unitBattleInterface, BattleManager.mainHero!);
        battle.Run(1);

        void Ride()
        {
            hero.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -2.5f);
            battle.Run(1);
            Joystick.Stick = new(0, 1);
            while (BattleManager.buildSlotSeek == null) battle.Run(.05f);
            Joystick.Stick = default;
            battle.Run(1);
        }

        EconomyInGameService.SetCoin(1);
        Ride();
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        // it has gone with him before he is at the next one
        Joystick.Stick = new(0, -1);
        battle.Run(1);
        EconomyInGameService.SetCoin(9);
        Joystick.Stick = default;
        var view = Camera.Position;
        Ride();
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        Assert.True(night.CanReact && !sheet.panel!.OnWindow.Contains(night.OnWindow.Centre) && !sheet.panel.OnWindow.Contains(Camera.ToWindow(hero.UnitTransform.Position)));
        Assert.Equal(view.X, Camera.Position.X, 1f);

        Joystick.Stick = new(0, -1);
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Joystick.Stick = default;
        Ride();
        // the first press puts the sheet away, and asks about the silver
        night.Press();
        battle.Run(1);
        Assert.True(UILoader.TopModal == null && !BattleManager.IsNight);
        night.Press();
        battle.Run(4);
        Assert.True(UILoader.TopModal == null && BattleManager.IsNight);
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(.4f, false)]
    public void Holding_on_to_a_sign_pays_and_builds_and_letting_go_costs_nothing(float seconds, bool isBuilt)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = View(34001).unitBattleInterface;
        var (silver, sign) = (EconomyInGameService.coinInGamePlay, tower.UnitTransform.Position);
        BattleManager.mainHero!.UnitTransform.Position = sign + new Vector2(0, -1.5f);
        battle.Run(.1f);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(sign)));
        for (var step = 0; step < seconds * 60; step++)
        {
            Host.Step();
            Assert.Equal(silver, EconomyInGameService.coinInGamePlay + EconomyInGameService.CoinHeld + EconomyInGameService.CoinSpent);
        }
        Assert.Equal((isBuilt ? 1 : 0, false), (tower.Level, BattleManager.isPickingTrait));
        Input.Push(new(InputKind.PointerUp, Camera.ToWindow(sign)));
        battle.Run(.5f);
        // who lets go is asked as ever
        Assert.Equal((silver - (isBuilt ? 4 : 0), 0, !isBuilt), (EconomyInGameService.coinInGamePlay, EconomyInGameService.CoinHeld, BattleManager.isPickingTrait));
        if (isBuilt) return;
        // and may think again
        Scenes.Find<PickStraitManager>()!.OnPressPop().Forget();
        battle.Run(.5f);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(sign)));
        battle.Run(3);
        Assert.Equal((1, silver - 4), (tower.Level, EconomyInGameService.coinInGamePlay));
    }

    /// <summary>On its walls or on its sign, while its sheet asks already, or with the key of the sheet.</summary>
    [Theory, InlineData(1.4f, false, false), InlineData(1.4f, true, false), InlineData(-.3f, true, false), InlineData(0, true, true)]
    public void Whoever_holds_on_to_a_building_lets_it_grow(float height, bool isAsked, bool isKey)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 2);
        var tower = battle.Build(34001);
        EconomyInGameService.SetCoin(tower.Price);
        Assert.Single(BuildingService.Choices(tower));
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -.5f);
        battle.Run(1);
        if (isAsked) PickStraitManager.ShowStrait(tower).Forget();
        battle.Run(1);
        var at = Camera.ToWindow(tower.UnitTransform.Position + new Vector2(0, height));
        Input.Push(isKey ? new(InputKind.KeyDown, Key: Key.Space, Repeats: true) : new(InputKind.PointerDown, at));
        battle.Run(.5f);
        if (isKey) Input.Push(new(InputKind.KeyDown, Key: Key.Space, Repeats: true));
        battle.Run(4);
        Input.Push(isKey ? new(InputKind.KeyUp, Key: Key.Space) : new(InputKind.PointerUp, at));
        battle.Run(1);
        Assert.Equal((2, 0, null), (tower.Level, EconomyInGameService.coinInGamePlay, UILoader.TopModal));
    }

    /// <summary>Where there is something to choose, and where silver is missing.</summary>
    [Theory, InlineData(32001, 2, 50), InlineData(34001, 1, 1)]
    public void What_cannot_simply_be_paid_asks_while_it_is_held(int unitId, int level, int silver)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var building = battle.Build(unitId, level);
        EconomyInGameService.SetCoin(silver);
        var sign = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!;
        BattleManager.mainHero!.UnitTransform.Position = sign.Object.Position;
        battle.Run(1);
        Assert.Null(UILoader.TopModal);
        Input.Push(new(InputKind.PointerDown, sign.OnWindow.Centre));
        battle.Run(2);
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Input.Push(new(InputKind.PointerUp, sign.OnWindow.Centre));
        battle.Run(1);
        Assert.Equal((true, level, silver), (UILoader.TopModal is PickStraitManager, building.Level, EconomyInGameService.coinInGamePlay));
    }

    [Fact]
    public void What_was_bought_from_afar_stands_before_the_night_that_is_called_meanwhile()
    {
        using var battle = Battle.Start(101003);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var house = BuildingService.GetBuildings(33001).First(BuildingService.CanBuild);
        EconomyInGameService.SetCoin(house.Price);
        var sign = Camera.ToWindow(house.UnitTransform.Position);
        for (var press = 0; press < 2; press++)
        {
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
            battle.Run(.1f);
        }
        Assert.Equal(0, house.Level);
        Scenes.Find<HoldContainer>()!.goNight.Press();
        battle.Run(4);
        Assert.Equal((1, 0, true), (house.Level, EconomyInGameService.coinInGamePlay, BattleManager.IsNight));
    }

    /// <summary>Each sign is held for a moment, or pressed twice, while the hero is busy with the one before it.</summary>
    [Theory]
    [InlineData(.6f, .3f, 0, false, 3), InlineData(.05f, .2f, 0, false, 3), InlineData(.6f, 2, 0, false, 3)]
    [InlineData(.6f, .3f, 1, false, 2)]
    [InlineData(.6f, .3f, 0, true, 0)]
    public void Orders_are_built_one_after_the_other_until_the_hero_is_sent_elsewhere(float held, float pause, int missing, bool ridesOff, int built)
    {
        using var battle = Battle.Start(101003);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        // at a trot, so that he is still on his way when he is sent elsewhere
        Scenes.Find<PlayerRunningController>()!._toggleButtonRunning.Press();
        var plots = BuildingService.buildingDict.Values.Where(static b => b.Level == 0 && !b.Is(UnitTag.Gate) && b.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null)
            .OrderBy(static b => Vector2.Distance(b.UnitTransform.Position, BattleManager.mainHero!.UnitTransform.Position)).Take(3).Reverse().ToArray();
        EconomyInGameService.SetCoin(plots.Sum(static b => b.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Price) - missing);
        void Press(Vector2 at, float seconds)
        {
            Input.Push(new(InputKind.PointerDown, Camera.ToWindow(at)));
            battle.Run(seconds);
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(at)));
        }

        foreach (var plot in plots)
        {
            for (var press = held < .3f ? 2 : 1; press > 0; press--)
            {
                Press(plot.UnitTransform.Position, held);
                battle.Run(pause);
            }
        }
        if (ridesOff) Press(BattleManager.mainHero!.UnitTransform.Position + new Vector2(0, -2), .05f);
        battle.Run(15);
        Assert.Equal((built, 0, missing > 0), (plots.Count(static b => b.Level == 1), EconomyInGameService.CoinHeld, UILoader.TopModal != null));
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 1)]
    public void Who_has_held_on_long_enough_may_let_go_and_stops_it_by_riding_off(bool ridesOff, bool hasDeclined, int level)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = View(34001).unitBattleInterface;
        var (silver, sign) = (EconomyInGameService.coinInGamePlay, Camera.ToWindow(tower.UnitTransform.Position));
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -3);
        if (hasDeclined)
        {
            WishList.Want(View(34001).buildSlot!.Shown!, WishState.Asked);
            battle.Run(2);
            UILoader.TopModal!.OnPressPop().Forget();
            battle.Run(1);
        }
        Input.Push(new(InputKind.PointerDown, sign));
        battle.Run(1.4f);
        Input.Push(new(InputKind.PointerUp, sign));
        battle.Run(.4f);
        if (ridesOff) Joystick.Stick = new(0, -1);
        battle.Run(1);
        Joystick.Stick = default;
        battle.Run(3);
        Assert.Equal((level, silver - 4 * level, 0, null), (tower.Level, EconomyInGameService.coinInGamePlay, EconomyInGameService.CoinHeld, UILoader.TopModal));
    }

    /// <summary>Holds the sign of a tower for so many seconds, to which the hero has a way to ride.</summary>
    static (BuildingDataContainer Tower, float Silver) HoldFromAfar(Battle battle, float held)
    {
        battle.Run(.2f);
        var tower = View(34001).unitBattleInterface;
        var (sign, silver) = (Camera.ToWindow(tower.UnitTransform.Position), EconomyInGameService.coinInGamePlay);
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -5);
        battle.Run(.1f);
        Input.Push(new(InputKind.PointerDown, sign));
        battle.Run(held);
        Input.Push(new(InputKind.PointerUp, sign));
        return (tower, silver);
    }

    /// <summary>As a second click does: on the way there the sign has said what it brings. A key that is only held has said nothing more.</summary>
    [Theory, InlineData(.05f), InlineData(.4f), InlineData(1f)]
    public void On_the_way_to_a_sign_Space_builds_on_arrival(float after)
    {
        using var battle = Battle.Start();
        var (tower, silver) = HoldFromAfar(battle, .05f);
        void Space(bool repeats = false) => Input.Push(new(InputKind.KeyDown, Key: Key.Space, Repeats: repeats));
        battle.Run(after);
        Space(repeats: true);
        battle.Run(.1f);
        Assert.Equal(silver, EconomyInGameService.coinInGamePlay + EconomyInGameService.CoinHeld);
        Assert.Equal(0, tower.Level);
        Space();
        battle.Run(4);
        Assert.Equal((1, silver - 4, 0, null), (tower.Level, EconomyInGameService.coinInGamePlay, EconomyInGameService.CoinHeld, UILoader.TopModal));
    }

    [Fact]
    public void By_keys_alone_he_rides_from_sign_to_sign_and_builds()
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var asked = new List<BuildingDataContainer>();
        void Tab()
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
            Input.Push(new(InputKind.KeyUp, Key: Key.Tab));
            battle.Run(6);
            asked.Add(Assert.IsType<PickStraitManager>(UILoader.TopModal).Building);
        }
        for (var i = 0; i < 4; i++) Tab();
        Assert.Equal(4, asked.Distinct().Count());
        // the same way back, and on again
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        Tab();
        Input.Push(new(InputKind.KeyUp, Key: Key.Shift));
        Tab();
        Assert.Equal((asked[2], asked[3]), (asked[4], asked[5]));
        var (building, level) = (asked.Last(), asked.Last().Level);
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(1);
        Assert.Equal(level + 1, building.Level);
        // what he has just built is not the next one, and its sheet takes an answer at once
        Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
        for (var waited = 0; UILoader.TopModal == null && waited < 600; waited++) Host.Step();
        var next = Assert.IsType<PickStraitManager>(UILoader.TopModal).Building;
        Assert.NotEqual(building, next);
        level = next.Level;
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        battle.Run(1);
        Assert.Equal(level + 1, next.Level);
    }

    /// <summary>A green price buys, whatever presses it.</summary>
    [Fact]
    public void A_digit_takes_the_form_on_which_it_stands()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var barracks = battle.Build(32001, 2);
        EconomyInGameService.SetCoin(99);
        BuildingResearchInGameService.AddUnlockBuildingTrait(32001, 3, 1);
        var forms = BuildingService.Choices(barracks);
        PickStraitManager.ShowStrait(barracks).Forget();
        battle.Run(1.5f);
        Input.Push(new(InputKind.KeyDown, Key: Key.D2));
        battle.Run(.1f);
        Input.Push(new(InputKind.KeyUp, Key: Key.D2));
        battle.Run(1);
        Assert.Equal((3, forms[1].traitInfo.strait, null), (barracks.Level, barracks.Strait!.strait, UILoader.TopModal));
    }

    /// <summary>Arrows go from form to form, and what is marked is built. Held for longer an arrow leads the hero, and who goes on pressing one key has not read what the sheet offers.</summary>
    [Theory]
    [InlineData(1, .08f, Key.Enter, 1)]
    [InlineData(1, .08f, Key.Space, 1)]
    [InlineData(0, 0, Key.Enter, 0)]
    [InlineData(0, 0, Key.Escape, null)]
    [InlineData(1, 1, Key.None, null)]
    public void Arrows_choose_among_the_forms_of_a_building(int steps, float held, Key answer, int? built)
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var barracks = battle.Build(32001, 2);
        BuildingResearchInGameService.AddUnlockBuildingTrait(32001, 3, 1);
        var forms = BuildingService.Choices(barracks);
        BattleManager.mainHero!.UnitTransform.Position = barracks.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position;
        Press(Key.Shift, .05f);
        battle.Run(1);
        for (var press = 0; press < 3; press++) Press(Key.Space, .05f);
        Assert.Equal((2, barracks), (barracks.Level, (UILoader.TopModal as PickStraitManager)?.Building));
        battle.Run(1);
        for (var step = 0; step < steps; step++) Press(Key.Right, held);
        if (answer != Key.None) Press(answer, .05f);
        battle.Run(1);
        Assert.Equal((built is { } form ? forms[form].traitInfo.strait : null, false), (barracks.Level == 3 ? barracks.Strait?.strait : null, BattleManager.IsNight));
        Assert.NotEqual(barracks, (UILoader.TopModal as PickStraitManager)?.Building);

        void Press(Key key, float held)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(held);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(.1f);
        }
    }

    /// <summary>Where the sheet has come by itself; whom Tab has led there has called for it.</summary>
    [Theory, InlineData(Key.Space), InlineData(Key.Enter)]
    public void The_first_key_tells_of_the_marked_form_and_the_next_builds_it(Key key)
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var barracks = battle.Build(32001, 2);
        BattleManager.mainHero!.UnitTransform.Position = barracks.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position;
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        battle.Run(.1f);
        PickStraitManager.ShowStrait(barracks).Forget();
        battle.Run(1.5f);
        foreach (var (repeats, level) in ((bool, int)[])[(true, 2), (false, 2), (false, 3)])
        {
            Input.Push(new(InputKind.KeyDown, Key: key, Repeats: repeats));
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(1.5f);
            Assert.Equal(level, barracks.Level);
        }
    }

    /// <summary>While he rides there, while the sheet comes, and when it asks: what the key says does not depend on when it is pressed.</summary>
    [Fact]
    public void Whenever_Space_is_pressed_after_Tab_it_builds_once()
    {
        var told = new List<string>();
        for (var after = .05f; after < 3; after += .11f)
        {
            using var battle = Battle.ByKeys(3, silver: 99);
            var (building, before) = (default(BuildingDataContainer), 0);
            foreach (var (key, wait) in ((Key, float)[])[(Key.Tab, after), (Key.Space, 5)])
            {
                Input.Push(new(InputKind.KeyDown, Key: key));
                battle.Run(.05f);
                Input.Push(new(InputKind.KeyUp, Key: key));
                if (building == null) (building, before) = (KeyPresses.Space!.Value.Sign!.data!, KeyPresses.Space!.Value.Sign!.data!.Level);
                battle.Run(wait);
            }
            if (building!.Level != before + 1 || UILoader.TopModal != null) told.Add($"{after:0.00}: {building.Level - before}, {UILoader.TopModal}");
        }
        Assert.Empty(told);
    }

    /// <summary>Also while it is taught.</summary>
    [Theory, InlineData(.6f), InlineData(1.1f), InlineData(1.5f), InlineData(2.2f), InlineData(1f, 34001)]
    public void Half_a_second_on_a_sign_buys_on_arrival(float held, int? lesson = null)
    {
        using var battle = Battle.Start();
        FirstBattle.Lesson = lesson;
        var (tower, silver) = HoldFromAfar(battle, held);
        battle.Run(5);
        Assert.Equal((1, silver - 4, 0, null), (tower.Level, EconomyInGameService.coinInGamePlay, EconomyInGameService.CoinHeld, UILoader.TopModal));
    }

    [Theory, InlineData(1, -.3f), InlineData(0, -.3f), InlineData(0, .4f), InlineData(0, .9f)]
    public void Half_a_second_on_the_sign_of_a_gate_far_away_makes_it_stronger(int level, float height)
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        UILoader.RemoveAllModals();
        battle.Build(31001, 3);
        var gate = BuildingService.buildingDict.Values.First(static building => building.Is(UnitTag.Gate));
        if (level > 0) battle.Build(gate.UnitId);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var place = Camera.ToWindow(gate.UnitTransform.Position + new Vector2(0, height));
        Input.Push(new(InputKind.PointerDown, place));
        battle.Run(1);
        Input.Push(new(InputKind.PointerUp, place));
        battle.Run(6);
        Assert.Equal((level + 1, null), (gate.Level, UILoader.TopModal));
    }

    [Theory, InlineData(.05f, 0), InlineData(.05f, 1), InlineData(.1f, 1), InlineData(4f, 1)]
    public void A_gate_is_built_as_all_else_with_two_presses_or_one_that_is_held(float held, int level)
    {
        using var battle = Battle.Start(102001);
        battle.Run(2);
        // at a trot, so that the second press comes before it is built
        Scenes.Find<PlayerRunningController>()!._toggleButtonRunning.Press();
        battle.Build(31001, 3);
        var gate = BuildingService.buildingDict.Values.First(static building => building.Is(UnitTag.Gate));
        if (level > 0) battle.Build(gate.UnitId);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var place = gate.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.OnWindow.Centre;
        for (var press = 0; press < 2; press++)
        {
            Input.Push(new(InputKind.PointerDown, place));
            battle.Run(held);
            Input.Push(new(InputKind.PointerUp, place));
            battle.Run(.2f);
        }
        battle.Run(4);
        Assert.Equal((level + 1, false), (gate.Level, EconomyInGameService.coinInGamePlay == 100));
    }

    /// <summary>Price and soldiers are both seen.</summary>
    [Theory, InlineData(32001), InlineData(32002)]
    public void No_sign_lies_on_soldiers_who_stand_before_their_house(int id)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var hall = battle.Build(id);
        battle.Run(4);
        var sign = View(id).buildSlot!.Shown!.price.OnWindow;
        Assert.NotEmpty(BattleManager.allyList);
        Assert.False(sign.Contains(Camera.ToWindow(hall.UnitTransform.Position + new Vector2(0, .3f))), "It lies on the door");
        Assert.All(BattleManager.allyList, soldier => Assert.False(sign.Contains(Camera.ToWindow(soldier.UnitTransform.Position + new Vector2(0, .7f))), $"{hall}: {soldier.UnitTransform.Position}"));
    }

    /// <summary>Nor does it go aside for a hero who stands on it.</summary>
    [Theory, InlineData(31001), InlineData(34001)]
    public void A_sign_stays_at_its_place_and_is_pressed_there(int id)
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        UILoader.RemoveAllModals();
        battle.Build(31001);
        var (building, level) = (View(id).unitBattleInterface, View(id).unitBattleInterface.Level);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var sign = View(id).buildSlot!.Shown!;
        var place = sign.price.Object.Position;
        BattleManager.mainHero!.UnitTransform.Position = place - new Vector2(0, .5f);
        battle.Run(1.5f);
        Assert.Equal(place, sign.price.Object.Position);
        foreach (var wait in (float[])[1.5f, 4])
        {
            var seen = Camera.ToWindow(sign.price.Object.Position);
            Input.Push(new(InputKind.PointerDown, seen));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, seen));
            battle.Run(wait);
        }
        Assert.Equal((level + 1, null), (building.Level, UILoader.TopModal));
    }

    /// <summary>So "to the keep" and this key make it grow; the way there takes him nowhere else. Where nobody has led him, the first press only shows what he could have.</summary>
    [Theory, InlineData(0f, -4f), InlineData(0f, -3.2f), InlineData(.6f, -2.6f)]
    public void Space_means_the_keep_wherever_he_stands_before_it(float x, float y)
    {
        using var battle = Battle.Start(101002);
        battle.Run(2);
        UILoader.RemoveAllModals();
        battle.Build(31001);
        EconomyInGameService.SetCoin(20);
        BattleManager.mainHero!.UnitTransform.Position = BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(x, y);
        battle.Run(1.5f);
        for (var level = 1; level < 3; level++)
        {
            Assert.Equal(1, BattleManager.mainBuilding.Level);
            Input.Push(new(InputKind.KeyDown, Key: Key.Space));
            Input.Push(new(InputKind.KeyUp, Key: Key.Space));
            battle.Run(3);
        }
        Assert.Equal((2, null), (BattleManager.mainBuilding.Level, UILoader.TopModal));
    }

    /// <summary>As it does at any other hour, wherever the night has left him.</summary>
    [Theory, InlineData(.5f), InlineData(1.5f), InlineData(4f)]
    public void Space_builds_at_the_sign_that_is_near_on_the_next_morning_too(float after)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        battle.Build(34001);
        battle.Build(31001, 2);
        BattleManager.mainHero!.UnitTransform.Position = View(34001).Object.Position + new Vector2(0, -1.2f);
        battle.WinNight();
        for (var waited = 0; View(34001).buildSlot!.Shown == null && waited < 200; waited++) battle.Run(.1f);
        EconomyInGameService.SetCoin(50);
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        battle.Run(after);
        Input.Push(new(InputKind.KeyDown, Key: Key.Space));
        Input.Push(new(InputKind.KeyUp, Key: Key.Space));
        battle.Run(5);
        Assert.InRange(EconomyInGameService.coinInGamePlay, 0, 49);
    }

    [Theory]
    [InlineData(.2f, 1, 1), InlineData(3, 1, 1)]
    [InlineData(1, 1, 1)]
    [InlineData(.2f, 3, 1)]
    public void A_second_press_on_a_sign_builds_at_once_or_answers_the_question(float pause, int further, int level)
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var tower = View(34001).unitBattleInterface;
        var sign = Camera.ToWindow(tower.UnitTransform.Position);
        BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -5);
        void Press()
        {
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
        }

        Press();
        for (var press = 0; press < further; press++)
        {
            battle.Run(pause);
            Press();
        }
        battle.Run(4);
        Assert.Equal((level, level == 0), (tower.Level, UILoader.TopModal is PickStraitManager));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Blows_that_come_late_build_nothing_in_the_morning(bool byKey)
    {
        using var battle = Battle.Start();
        battle.Run(2);
        var tower = View(34001).unitBattleInterface;
        battle.GoNight();
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        for (var morning = 0; morning < 7; morning += BattleManager.IsNight ? 0 : 1)
        {
            if (byKey)
            {
                BattleManager.mainHero!.UnitTransform.Position = tower.UnitTransform.Position + new Vector2(0, -1.2f);
                Input.Push(new(InputKind.KeyDown, Key: Key.Space));
                battle.Run(.3f);
                continue;
            }
            var sign = Camera.ToWindow(tower.UnitTransform.Position);
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
            battle.Run(.25f);
        }
        EconomyInGameService.SetCoin(100);
        Assert.Equal((false, 0, null), (BattleManager.IsNight, tower.Level, UILoader.TopModal));
    }

    /// <summary>He may have come between the two presses, and upright the picture rises with the first one.</summary>
    [Theory, InlineData(0, .35f), InlineData(1.3f, .2f), InlineData(2, .3f)]
    public void Two_presses_on_the_sign_also_build_for_a_hero_who_is_near(float away, float pause)
    {
        using var battle = Battle.Start(102001);
        battle.Run(2);
        var lowest = BuildingService.buildingDict.Values.Where(static b => !b.Is(UnitTag.Gate) && b.Unit.Object.ActiveInHierarchy && b.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null).MinBy(static b => b.UnitTransform.Position.Y)!;
        BattleManager.mainHero!.UnitTransform.Position = lowest.UnitTransform.Position - new Vector2(0, away);
        battle.Run(1);
        var sign = Camera.ToWindow(lowest.UnitTransform.Position - new Vector2(0, .3f));
        foreach (var wait in (float[])[pause, 4])
        {
            Input.Push(new(InputKind.PointerDown, sign));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, sign));
            battle.Run(wait);
        }
        Assert.Equal((1, null), (lowest.Level, UILoader.TopModal));
    }

    [Theory, InlineData(4, true), InlineData(1.5f, false)]
    public void By_night_a_press_above_the_roofs_of_the_keep_leads_behind_it(float height, bool isBehind)
    {
        using var battle = Battle.Start(101002, land: true);
        battle.Run(1);
        var (keep, hero) = (BattleManager.mainBuilding!.UnitTransform.Position, BattleManager.mainHero!.UnitTransform);
        hero.Position = keep - new Vector2(0, 2);
        battle.GoNight();
        battle.Run(.3f);
        var at = Camera.ToWindow(keep + new Vector2(0, height));
        Input.Push(new(InputKind.PointerDown, at));
        battle.Run(.05f);
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(5);
        Assert.Equal(isBehind, hero.Position.Y > keep.Y + 2);
    }

    [Fact]
    public void Holding_on_to_a_sign_pays_also_while_the_sheet_of_another_is_open()
    {
        using var battle = Battle.Start();
        battle.Run(.2f);
        var (house, tower) = (View(33001), View(34001));
        BattleManager.mainHero!.UnitTransform.Position = house.Object.Position;
        battle.Run(.5f);
        WishList.Want(house.buildSlot!.Shown!, WishState.Asked);
        battle.Run(1);
        Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Input.Push(new(InputKind.PointerDown, Camera.ToWindow(tower.Object.Position)));
        battle.Run(6);
        Assert.Equal((0, 1, null), (house.unitBattleInterface.Level, tower.unitBattleInterface.Level, UILoader.TopModal));
    }

    [Theory, InlineData(31001), InlineData(33001)]
    public void Who_has_built_with_the_sheet_is_not_asked_for_the_next_level_nor_for_the_neighbour(int id)
    {
        using var battle = Battle.Start(105004, castle: id != 31001);
        battle.Run(4);
        EconomyInGameService.AddCoin(100);
        if (id != 31001) battle.Build(31001, 3);
        var building = BuildingService.buildingDict.Values.Where(b => b.UnitId == id).MaxBy(static b => b.UnitTransform.Position.Y)!;
        WishList.Want(building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!, WishState.Asked);
        battle.Run(5);
        UILoader.TopModal!.Object.GetAll<PickStraitNewView>().Single().buildBtn.Press();
        battle.Run(3);
        Assert.Equal((1, null), (building.Level, UILoader.TopModal));
    }

    [Theory]
    [InlineData(0, 31001, "building-31001")]
    [InlineData(2, 31001, "building-31001-set2")]
    [InlineData(2, 33001, "building-33001+set2-33001")]
    public void The_sheet_shows_a_building_as_it_will_stand(int set, int id, string look)
    {
        using var battle = Battle.Start(105004, castle: id != 31001, player: () => { if (set > 0) BuildingSetService.UnlockSet(set); });
        battle.Run(4);
        EconomyInGameService.AddCoin(100);
        if (id != 31001) battle.Build(31001, 3);
        var building = BuildingService.buildingDict.Values.Where(b => b.UnitId == id).MaxBy(static b => b.UnitTransform.Position.Y)!;
        WishList.Want(building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!, WishState.Asked);
        battle.Run(5);
        var form = UILoader.TopModal!.Object.GetAll<PickStraitNewView>().Single();
        Assert.Equal(look, form.look.rig);
        form.buildBtn.Press();
        battle.Run(3);
        var stands = building.Unit.Object.Get<BuildingBaseUnitView>()!.levelView.animator;
        Assert.Equal(look, stands.wear == "" ? stands.rig : $"{stands.rig}+{stands.wear}");
    }

    /// <summary>A little more than half a second is enough, also while he stands there.</summary>
    [Theory, InlineData(.4f, false), InlineData(.7f, true), InlineData(1.3f, true)]
    public void Who_lets_go_a_moment_too_early_has_built_or_is_asked(float held, bool builds)
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        var plot = BuildingService.buildingDict.Values.First(static b => b.Level == 0 && b.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { Price: 2 });
        EconomyInGameService.SetCoin(9);
        BattleManager.mainHero!.UnitTransform.Position = plot.UnitTransform.Position;
        battle.Run(.5f);
        UILoader.RemoveAllModals();
        battle.Run(.5f);
        var sign = Camera.ToWindow(plot.UnitTransform.Position);
        Input.Push(new(InputKind.PointerDown, sign));
        battle.Run(held);
        Input.Push(new(InputKind.PointerUp, sign));
        battle.Run(2);
        Assert.Equal((builds ? 1 : 0, !builds, 0, builds ? 7 : 9), (plot.Level, UILoader.TopModal is PickStraitManager, EconomyInGameService.CoinHeld, EconomyInGameService.coinInGamePlay));
    }

    [Fact]
    public void A_pressed_sign_brings_the_hero_from_everywhere()
    {
        using var battle = Battle.Start(land: true);
        battle.Build(31001, 2);
        foreach (var kind in (ReadOnlySpan<int>)[34001, 33001, 35002, 33002]) battle.Build(kind);
        var hero = BattleManager.mainHero!;
        var signs = Scenes.FindAll<BuildSlot>().FindAll(sign => sign.IsActive);
        Assert.InRange(signs.Count, 3, 20);
        var missed = new List<string>();
        foreach (var sign in signs)
            foreach (var from in (ReadOnlySpan<Vector2>)[new(0, 8), new(-7, 3), new(6, 5), new(-2.5f, 3), new(0, -7), new(8, -4)])
            {
                hero.UnitTransform.Position = from;
                battle.Run(.1f);
                Joystick.RideTo(sign.Object.Position);
                while (Joystick.IsRiding) battle.Run(.1f);
                if (Vector2.Distance(hero.UnitTransform.Position, sign.Object.Position) > .6f) missed.Add($"{sign.data} at {sign.Object.Position} from {from}: {hero.UnitTransform.Position}");
                battle.Run(.4f);
                Scenes.Find<PickStraitManager>()?.OnPressPop().Forget();
                battle.Run(.4f);
            }
        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    [Fact]
    public void Buildings_that_open_each_other_open_once()
    {
        using var battle = Battle.Start();
        var (tower, house) = (View(34001), View(33001));
        tower.openBuildings.Add(new() { level = 1, buildings = [house.unitBattleInterface.Unit] });
        house.openBuildings.Add(new() { level = 0, buildings = [tower.unitBattleInterface.Unit] });
        battle.Build(34001);
        Assert.True(house.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Links_can_be_edited_but_never_into_a_ring()
    {
        using var battle = Battle.Start();
        var (mill, house, tower) = (View(33002), View(33001), View(34001));
        void Link(Event<BuildingLinkingDelivery> name, BuildingBaseUnitView from, BuildingBaseUnitView to, int level) => EventGamePlayManager.Emit(name,
            new BuildingLinkingDelivery(from.unitBattleInterface.Unit, new() { level = level, buildings = [to.unitBattleInterface.Unit] }));
        int Opened(BuildingBaseUnitView view) => view.openBuildings.Sum(group => group.buildings.Count);

        Link(EventName.MapEditor.AddOpenBuilding, mill, house, 1);
        Assert.Equal(4, Opened(mill));
        Link(EventName.MapEditor.AddOpenBuilding, house, tower, 2);
        // through the house, the mill opens the tower already
        Link(EventName.MapEditor.AddOpenBuilding, tower, mill, 1);
        Assert.Equal((1, 0), (Opened(house), Opened(tower)));
        Link(EventName.MapEditor.RemoveOpenBuilding, mill, house, 1);
        Assert.Equal(3, Opened(mill));
    }

    [Theory]
    [InlineData(1, 2, false)]
    [InlineData(2, 2, true)]
    public void A_sign_that_is_held_builds_one_step_or_asks_where_there_is_a_choice(int level, int after, bool asks)
    {
        using var battle = Battle.Start(101002);
        var castle = battle.Build(31001, level);
        EconomyInGameService.SetCoin(100);
        battle.Run(1);
        var sign = castle.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!;
        var at = Camera.ToWindow(sign.Object.Position + new Vector2(0, sign.middle));
        Input.Push(new(InputKind.PointerDown, at, 0));
        battle.Run(5);
        Input.Push(new(InputKind.PointerUp, at, 0));
        battle.Run(1);
        Assert.Equal((after, asks), (castle.Level, Scenes.Find<PickStraitManager>() != null));
        // a press on the ground beside it closes it, and sends him there
        var (from, ground) = (BattleManager.mainHero!.UnitTransform.Position, new Vector2(60, 900));
        Input.Push(new(InputKind.PointerDown, ground, 0));
        Host.Step();
        Input.Push(new(InputKind.PointerUp, ground, 0));
        battle.Run(1);
        Assert.Null(Scenes.Find<PickStraitManager>());
        Assert.NotEqual(from, BattleManager.mainHero!.UnitTransform.Position);
    }
}
