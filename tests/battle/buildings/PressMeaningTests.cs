namespace Lanternhold.Tests;

public class PressMeaningTests : AnyWindow
{
    const int tower = 34001, barracks = 32001, gate = 35006;

    static void Press(Battle battle, Vector2 at, float held, float pause)
    {
        Input.Push(new(InputKind.PointerDown, at));
        battle.Run(held);
        Input.Push(new(InputKind.PointerUp, at));
        battle.Run(pause);
    }

    /// <summary>Pressed on its walls. A barracks of level 2 goes on in one of several forms.</summary>
    [Theory]
    // from afar
    [InlineData(tower, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(tower, 1, 50, false, How.Hold, Meaning.Pay)]
    [InlineData(tower, 1, 0, false, How.Hold, Meaning.Tell)]
    [InlineData(tower, 3, 50, false, How.Tap, Meaning.Tell)]
    [InlineData(barracks, 2, 50, false, How.Hold, Meaning.Pay)]
    [InlineData(gate, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(gate, 1, 0, false, How.Tap, Meaning.Ride)]
    [InlineData(gate, 1, 50, false, How.Hold, Meaning.Pay)]
    // while the hero stands there
    [InlineData(tower, 1, 50, true, How.Hold, Meaning.Pay)]
    [InlineData(tower, 1, 0, true, How.Hold, Meaning.Ask)]
    [InlineData(barracks, 2, 50, true, How.Hold, Meaning.Ask)]
    [InlineData(gate, 1, 50, true, How.Hold, Meaning.Pay)]
    [InlineData(tower, 0, 50, true, How.Keyed, Meaning.Build)]
    [InlineData(tower, 1, 50, true, How.Keyed, Meaning.Build)]
    [InlineData(tower, 1, 0, true, How.Keyed, Meaning.Ask)]
    [InlineData(barracks, 2, 50, true, How.Keyed, Meaning.Ask)]
    public void A_building_is_its_own_button(int id, int level, int silver, bool isHere, How how, Meaning meaning)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        if (how == How.Keyed) Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        var building = battle.Build(id == gate ? BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitId : id, level);
        EconomyInGameService.SetCoin(silver);
        var sign = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown;
        BattleManager.mainHero!.UnitTransform.Position = isHere ? sign!.Object.Position : new(0, -9);
        battle.Run(2);
        var at = how == How.Keyed ? BattleManager.mainHero.UnitTransform.Position : building.UnitTransform.Position + new Vector2(0, .6f);
        // he has led the hero there
        SignRound.Begin();
        Assert.Equal(meaning, PressMeaning.Of(new(at, how)));
    }

    /// <summary>Two quick presses need no sheet, and whoever reaches for its button all the same sends nobody away.</summary>
    [Fact]
    public void Who_reaches_for_a_button_that_was_not_needed_sends_nobody_away()
    {
        using var battle = Battle.Start(105005);
        battle.Run(1);
        battle.Build(31001, 3);
        var house = battle.Build(33001, 1);
        EconomyInGameService.SetCoin(50);
        battle.Run(2);
        var sign = house.Unit.Object.Get<BuildingBaseUnitView>()!.Sign!;
        WishList.Want(sign, WishState.Asked);
        BuildingPresses.Obey(new(sign.price.Middle, How.Tap));
        battle.Run(.5f);
        Assert.True(house.Level == 2 || WishList.Has(house));
        var (orders, green) = (Joystick.Orders, Screen.Size * new Vector2(.5f, .82f));
        Press(battle, green, .07f, .3f);
        Assert.Equal(orders, Joystick.Orders);
        battle.Run(8);
        Assert.Equal(2, house.Level);
        // later the ground is the ground
        Press(battle, green, .07f, .3f);
        Assert.NotEqual(orders, Joystick.Orders);
    }

    /// <summary>The green button of a sheet in a wide window of that size, where it always lies.</summary>
    static readonly Vector2 wide = new(1280, 720), green = new(831, 651);

    /// <summary>On any day a mill is only looked at with one press, and what he presses next is what the button builds.</summary>
    [Theory, InlineData(.1f, .2f, false), InlineData(.3f, .6f, true), InlineData(1, .3f, false), InlineData(.6f, 1, true)]
    public void The_button_builds_what_was_pressed_last(float looks, float reaches, bool isMouse)
    {
        Screen.Resize(wide);
        using var battle = Battle.Start(101003, land: true);
        battle.Build(31001, 3);
        BuildingDataContainer[] houses = [battle.Build(33002), battle.Build(tower)];
        ModeService.SetWave(3);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        var prices = Array.ConvertAll(houses, static house => house.Unit.Object.Get<BuildingBaseUnitView>()!.Sign!.price.OnWindow.Centre);
        foreach (var (at, pause) in (ReadOnlySpan<(Vector2, float)>)[(prices[0], looks), (prices[1], reaches), (green, 6)])
        {
            if (isMouse) Input.Push(new(InputKind.PointerMove, at));
            Press(battle, at, .07f, pause);
        }
        Assert.Equal((1, 2), (houses[0].Level, houses[1].Level));
    }

    /// <summary>The list of tonight's guests gives way to the sheet, whose button comes just there, whether the player has called for it or it comes as the hero stops.</summary>
    [Theory, InlineData(true, .1f), InlineData(true, .3f), InlineData(true, .4f), InlineData(false, .1f), InlineData(false, .4f), InlineData(false, .7f)]
    public void Who_presses_what_lay_there_before_the_sheet_buys_nothing(bool isCalled, float late)
    {
        Screen.Resize(wide);
        using var battle = Battle.Start(105005, land: true, waves: true);
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(30);
        battle.Run(4);
        var guests = Scenes.FindAll<WaveMarker>().MinBy(static list => Vector2.Distance(list.OnWindow.Centre, green))!.OnWindow;
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower && Camera.Sees(sign.price.Middle));
        if (isCalled) Press(battle, sign.price.OnWindow.Centre, .07f, 0);
        else WishList.Want(sign, WishState.Asked);
        while (UILoader.TopModal == null) Host.Step();
        battle.Run(late);
        Press(battle, Vector2.Clamp(green, guests.Min + new Vector2(5), guests.Max - new Vector2(5)), .07f, 5);
        Assert.Equal((0, 30), (sign.data!.Level, EconomyInGameService.coinInGamePlay));
    }

    /// <summary>Below a price the ground is free: whoever presses there rides there. On its lower edge it is still the price.</summary>
    [Theory, InlineData(gate, 0), InlineData(gate, 1), InlineData(tower, 0), InlineData(tower, 1), InlineData(31001, 2)]
    public void A_press_just_below_a_price_means_the_ground(int id, int level)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 2);
        var building = BuildingService.buildingDict.Values.First(one => one.Is(UnitTag.Gate) ? id == gate : one.UnitId == id);
        if (level == 1) building = battle.Build(building.UnitId, level);
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        var price = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price;
        Meaning Below(float edge) => PressMeaning.Of(new(price.Middle - new Vector2(0, price.Half.Y + edge), How.Tap));
        Assert.Equal((Meaning.Ask, Meaning.Ride), (Below(-.05f), Below(.1f)));
    }

    /// <summary>Where nothing can be paid he only rides; above a fence, too.</summary>
    [Theory, InlineData(0, false), InlineData(99, true)]
    public void Who_was_sent_to_a_gate_is_asked_if_he_can_pay(int silver, bool isAsked)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 2);
        var gate = BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate));
        battle.Build(gate.UnitId, 1);
        EconomyInGameService.SetCoin(silver);
        BattleManager.mainHero!.UnitTransform.Position = gate.UnitTransform.Position - new Vector2(0, 5);
        battle.Run(1);
        var fence = BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.SmallWall)).UnitTransform.Position;
        // a fence says what its gate says, and a held finger leads past it
        Assert.Equal((isAsked ? Meaning.Ask : Meaning.Ride, Meaning.Ride, Meaning.Ride), (PressMeaning.Of(new(fence + new Vector2(0, .4f), How.Tap)), PressMeaning.Of(new(fence + new Vector2(0, .4f), How.Hold)), PressMeaning.Of(new(fence + new Vector2(0, 1.3f), How.Tap))));
        Joystick.RideTo(gate.UnitTransform.Position - new Vector2(0, .5f));
        battle.Run(4);
        Assert.Equal(isAsked, UILoader.TopModal is PickStraitManager);
    }

    /// <summary>One tap asks, the second one builds; what is bought wants nothing more, and what has just grown shows its new price first.</summary>
    [Fact]
    public void Each_further_press_says_the_next_thing()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var building = battle.Build(tower);
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        var sign = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!;
        Meaning Now() => PressMeaning.Of(new(sign.Object.Position, How.Tap));
        Assert.Equal(Meaning.Ask, Now());
        WishList.Want(sign, WishState.Asked);
        Assert.Equal(Meaning.Build, Now());
        WishList.Want(sign, WishState.Sure);
        Assert.Equal(Meaning.Nothing, Now());
        while (building.Level == 1) Host.Step();
        BattleManager.mainHero.UnitTransform.Position = sign.Object.Position;
        battle.Run(.1f);
        Assert.Equal(Meaning.Nothing, Now());
        battle.Run(1);
        Assert.Equal(Meaning.Ask, Now());
    }

    /// <summary>The keep has made it cheaper, until nothing is left of its price.</summary>
    [Theory, InlineData(WishState.Sure), InlineData(WishState.Held)]
    public void What_costs_nothing_any_more_needs_no_question(WishState wish)
    {
        using var battle = Battle.Start(105004);
        battle.Build(31001, 3, pick: 3);
        var building = battle.Build(tower);
        while (building.Price > 0) TraitService.AddTrait(BattleManager.mainBuilding!.Unit, BuildingService.GetStraitInfos(BuildingService.CurrentSet, 31001, 3)[3], isNewTrait: true);
        EconomyInGameService.SetCoin(0);
        battle.Run(1);
        var sign = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!;
        Assert.Equal((0, 1), (sign.Price, building.Level));
        WishList.Want(sign, wish);
        for (var step = 0; step < 600 && building.Level == 1; step++) Host.Step();
        Assert.Equal((2, null), (building.Level, UILoader.TopModal));
    }

    /// <summary>Wherever the hero is; what is chosen on the sheet stands when he has come.</summary>
    [Theory, InlineData(tower, 1, 0), InlineData(barracks, 2, 1)]
    public void One_press_tells_and_the_next_one_builds(int id, int level, int form)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var house = battle.Build(id, level);
        EconomyInGameService.SetCoin(99);
        var place = BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        BuildingPresses.Obey(new(house.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position, How.Tap));
        battle.Run(.6f);
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Assert.Equal((house, place), (sheet.Building, BattleManager.mainHero.UnitTransform.Position));
        sheet.Object.GetAll<PickStraitNewView>()[form].buildBtn.Press();
        battle.Run(.1f);
        Assert.Equal(level, house.Level);
        battle.Run(5);
        Assert.Equal((level + 1, form, null), (house.Level, house.buildingData.GetStraitWithLevel(level + 1), UILoader.TopModal));
    }

    /// <summary>A form is chosen on the sheet, however often its house is pressed, with a finger or a mouse.</summary>
    [Theory]
    [InlineData(tower, 1, false, 2), InlineData(tower, 1, true, 2), InlineData(tower, 2, false, 2), InlineData(tower, 2, true, 2), InlineData(barracks, 2, false, 2), InlineData(barracks, 2, true, 2)]
    public void A_second_press_builds_only_where_there_is_nothing_to_choose(int id, int level, bool isMouse, int after)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var house = battle.Build(id, level);
        EconomyInGameService.SetCoin(99);
        battle.Run(1);
        var at = house.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price.OnWindow.Centre;
        for (var press = 0; press < 2; press++)
        {
            if (isMouse) Input.Push(new(InputKind.PointerMove, at));
            Press(battle, at, .07f, 1);
            Assert.Equal(isMouse, Input.IsMouse);
        }
        battle.Run(5);
        Assert.Equal((after, level == 2), (house.Level, UILoader.TopModal is PickStraitManager { IsChoice: true }));
    }

    /// <summary>The hero steps aside from what he has built, but not out of the picture: it would go with him, and the next price lie elsewhere than where somebody aims.</summary>
    [Theory, InlineData(101003, 33001), InlineData(102003, 35006), InlineData(102003, 35002)]
    public void The_next_price_stays_where_it_was_seen(int stage, int id)
    {
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(stage, land: true);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        var first = PressedThings.Signs.Where(sign => sign.data!.UnitId == id && Camera.Sees(sign.price.Middle)).MaxBy(static sign => sign.Object.Position.X)!;
        var others = PressedThings.Signs.Where(sign => sign != first).ToDictionary(static sign => sign, static sign => Camera.ToWindow(sign.Object.Position));
        WishList.Want(first, WishState.Sure);
        battle.Run(6);
        var moved = others.Max(static one => Vector2.Distance(one.Value, Camera.ToWindow(one.Key.Object.Position)));
        Assert.Equal(1, first.data!.Level);
        Assert.InRange(moved, 0, 6);
    }

    /// <summary>What he has bought is only called off by who sends him elsewhere, and reads so: not by a slow press beside another price, nor where no way leads on.</summary>
    [Theory, InlineData(Meaning.Ask, true), InlineData(Meaning.Nothing, true), InlineData(Meaning.Ride, false)]
    public void What_was_bought_is_built_unless_he_is_sent_elsewhere(Meaning press, bool isBuilt)
    {
        using var battle = Battle.Start(101003);
        battle.Trot().Run(1);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(2);
        BuildSlot[] signs = [.. new[] { tower, barracks }.Select(static id => PressedThings.Signs.Where(sign => sign.data!.UnitId == id).MaxBy(static sign => sign.Object.Position.Y)!)];
        WishList.Want(signs[0], WishState.Sure);
        battle.Run(.7f);
        if (press == Meaning.Nothing) Joystick.StepTo(BattleManager.mainHero.UnitTransform.Position);
        else
        {
            var at = press == Meaning.Ask ? signs[1].Object.Position - new Vector2(signs[1].reach * .9f, 0) : new(3, -9);
            Assert.Equal(press, PressMeaning.Of(new(at, How.Tap)));
            Input.Push(new(InputKind.PointerDown, Camera.ToWindow(at)));
            battle.Run(.2f);
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(at)));
        }
        battle.Run(.2f);
        Assert.Equal(!isBuilt, Scenes.FindAll<DmgTextController>().Exists(static one => one._text.text == Texts.Get("battle", "called_off")));
        battle.Run(.5f);
        (UILoader.TopModal as PickStraitManager)?.Close();
        battle.Run(6);
        Assert.Equal(isBuilt ? 1 : 0, signs[0].data!.Level);
    }

    /// <summary>The picture goes home with the rider, so the price has gone from below the finger: it asks what has become of it, and its silver is not there for anything else.</summary>
    [Theory, InlineData(tower, .07f, .8f), InlineData(33002, .35f, 1), InlineData(barracks, .3f, .6f)]
    public void What_was_bought_is_not_called_off_where_it_was_pressed(int id, float held, float pause)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(land: true);
        battle.Trot().Build(31001, 2);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -11);
        battle.Run(3);
        var sign = PressedThings.Signs.First(sign => sign.data!.UnitId == id);
        EconomyInGameService.SetCoin(sign.Price + 1);
        var at = sign.price.OnWindow.Centre;
        for (var press = 0; press < 3; press++)
        {
            Press(battle, at, held, pause);
            if (press == 1) Assert.Equal((0, 1, false), (sign.data!.Level, WishList.Left, BuildingService.IsAnythingToBuild()));
        }
        Assert.True(Vector2.Distance(at, Camera.ToWindow(sign.price.Middle)) > 50);
        battle.Run(5);
        Assert.Equal((1, 1), (sign.data!.Level, EconomyInGameService.coinInGamePlay));
    }

    /// <summary>The picture gives way to the sheet of a gate; who has read that presses the next price where it lay before.</summary>
    [Theory, InlineData(.6f), InlineData(3)]
    public void A_sheet_moves_no_price_away_from_who_knows_where_it_was(float reads)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(105005, land: true);
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        BuildSlot[] signs = [.. new[] { 35002, tower }.Select(static id => PressedThings.Signs.First(sign => sign.data!.UnitId == id))];
        var places = signs.Select(static sign => sign.price.OnWindow.Centre).ToArray();
        foreach (var at in places) Press(battle, at, .07f, reads);
        var slid = Vector2.Distance(places[1], signs[1].price.OnWindow.Centre);
        Assert.True(slid > 50);
        Assert.Equal(signs[1].data, (UILoader.TopModal as PickStraitManager)?.Building);
    }

    [Fact]
    public void The_next_price_is_read_while_he_still_rides_to_the_one_before()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        BuildSlot[] signs = [.. new[] { tower, barracks }.Select(static id => PressedThings.Signs.First(sign => sign.data!.UnitId == id))];
        foreach (var sign in (BuildSlot[])[signs[0], signs[0], signs[1]])
        {
            BuildingPresses.Obey(new(sign.Object.Position, How.Tap));
            battle.Run(.5f);
        }
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Assert.Equal((signs[1].data, 0), (sheet.Building, signs[0].data!.Level));
        sheet.Answer();
        battle.Run(8);
        Assert.Equal((1, 1), (signs[0].data!.Level, signs[1].data!.Level));
    }

    /// <summary>He is asked when the hero is there, though the next house was pressed twice meanwhile; that one waits for the answer.</summary>
    [Fact]
    public void A_house_with_a_choice_keeps_its_turn()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        BuildingDataContainer[] houses = [battle.Build(barracks, 2), battle.Build(tower)];
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        foreach (var house in houses)
            foreach (var _ in (int[])[1, 2]) BuildingPresses.Obey(new(house.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position, How.Tap));
        battle.Run(5);
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Assert.Equal((houses[0], 1), (sheet.Building, houses[1].Level));
        sheet.Close();
        battle.Run(5);
        Assert.Equal((2, 2), (houses[0].Level, houses[1].Level));
    }

    /// <summary>Beside somebody far away a press still means him. Who is in trouble wants out, unless he presses on somebody; who is hurt also then, if it leads him out of the crowd.</summary>
    [Theory]
    [InlineData(0, 1, .9f, Meaning.Hunt)]
    [InlineData(1, 1, .9f, Meaning.Ride)]
    [InlineData(3, 1, .9f, Meaning.Ride)]
    [InlineData(0, .4f, .9f, Meaning.Ride)]
    [InlineData(3, 1, .2f, Meaning.Hunt)]
    [InlineData(0, .4f, .2f, Meaning.Hunt)]
    [InlineData(3, .4f, .2f, Meaning.Ride)]
    public void A_press_on_the_ground_leads_out_of_a_crowd(int around, float health, float beside, Meaning meaning)
    {
        using var battle = Battle.Start(101003);
        battle.GoNight();
        var hero = BattleManager.mainHero!;
        hero.HealthChange((health - 1) * hero.MaxHealth);
        for (var i = 0; i < around; i++) battle.Enemy(at: hero.UnitTransform.Position + new Vector2(1.2f, i - 1));
        var far = hero.UnitTransform.Position + new Vector2(-5, 0);
        battle.Enemy(at: far);
        Assert.Equal(meaning, PressMeaning.Of(new(far + new Vector2(-beside, .6f), How.Tap)));
    }

    [Theory, InlineData(.3f, Meaning.Ride), InlineData(1, Meaning.Hunt)]
    public void Who_is_hurt_rides_to_the_keep_also_where_it_is_being_beaten(float health, Meaning meaning)
    {
        using var battle = Battle.Start(101003);
        battle.GoNight();
        var (hero, gate) = (BattleManager.mainHero!, BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(2.5f, -1));
        hero.UnitTransform.Position = gate + new Vector2(6, 0);
        hero.HealthChange((health - 1) * hero.MaxHealth);
        battle.Enemy(at: gate);
        Assert.Equal(meaning, PressMeaning.Of(new(gate + new Vector2(0, .6f), How.Tap)));
    }

    /// <summary>Once he is told by himself; and whoever presses the face reads it again, but not who presses beside it.</summary>
    [Theory, InlineData(.3f, true), InlineData(.6f, false)]
    public void A_face_beside_a_price_says_what_it_hates(float above, bool isTold)
    {
        using var battle = Battle.Start(101003, waves: true, land: true);
        battle.Build(31001, 3);
        battle.Run(1.5f);
        var sign = PressedThings.Signs.First(static sign => sign.guest.OnWindow.Width > 0);
        var words = Dreaded.Words(Dreaded.By(sign.data!))!;
        var taught = Player.Change<PlayerTutorial>();
        (taught.isSkipped, taught.passed) = (false, [.. Enum.GetValues<TutorialStep>().Where(static step => step != TutorialStep.tut_10_dreaded)]);
        TutorialContainer.Begin();
        battle.Run(.5f);
        Assert.StartsWith(words, TutorialLayer.Current.words.words.text);

        var pixel = sign.guest.OnWindow.Centre - new Vector2(0, above * sign.guest.OnWindow.Height);
        Input.Push(new(InputKind.PointerDown, pixel));
        battle.Run(.05f);
        Input.Push(new(InputKind.PointerUp, pixel));
        battle.Run(.1f);
        Assert.Equal(isTold, Scenes.FindAll<TooltipView>().Exists(view => view.IsActive && view.text.text == words));
    }

    /// <summary>To which the hero rides, or whose sheet asks.</summary>
    static BuildSlot? Wanted => WishList.Next?.Sign ?? (UILoader.TopModal as PickStraitManager)?.Building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown;

    /// <summary>The finger comes later than the eye. What can be bought there now counts more than what was there.</summary>
    [Theory, InlineData(.1f, true), InlineData(.6f, false)]
    public void A_sign_that_has_just_moved_away_is_pressed_all_the_same(float late, bool isMeant)
    {
        using var battle = Battle.Start(101003);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(2);
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower);
        var pixel = Camera.ToWindow(sign.Object.Position);
        CameraFollow.Instance!.stop = true;
        Camera.Position += new Vector2(0, 25);
        battle.Run(late);
        Press(pixel);
        Assert.Equal(isMeant ? sign : null, Wanted);
        var other = PressedThings.Signs.First(one => one != sign);
        Camera.Position = other.Object.Position;
        battle.Run(.4f);
        pixel = Camera.ToWindow(other.Object.Position);
        Camera.Position = sign.Object.Position;
        Press(pixel);
        Assert.Equal(sign, Wanted);

        void Press(Vector2 at)
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
            battle.Run(.05f);
        }
    }

    /// <summary>He has looked at the picture since it moved.</summary>
    [Fact]
    public void A_house_that_is_seen_is_meant_and_no_price_that_lay_there()
    {
        using var battle = Battle.Start(101003);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        var house = battle.Build(tower);
        battle.Run(2);
        var (price, pixel) = (PressedThings.Signs.First(static sign => sign.data!.UnitId == barracks).price, Screen.Size / 2);
        CameraFollow.Instance!.stop = true;
        foreach (var (place, seconds) in (ReadOnlySpan<(Vector2, float)>)[(price.Middle, 3), (house.UnitTransform.Position + new Vector2(0, .9f), 1)])
        {
            Camera.Position += place - Camera.ToWorld(pixel);
            battle.Run(seconds);
        }
        Press(battle, pixel, .05f, .05f);
        Assert.Equal(house, Wanted?.data);
    }

    /// <summary>It slides to make room for the sheet of a house at its lower edge, and another house comes below the finger.</summary>
    [Theory, InlineData(.1f), InlineData(.2f), InlineData(.3f), InlineData(.5f)]
    public void Below_a_sliding_picture_a_press_means_what_was_seen_there(float after)
    {
        const float reaction = .2f;
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(102005, land: true);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        var asking = PressedThings.Signs.Where(static sign => sign.data!.UnitId == tower).MinBy(static sign => sign.Object.Position.Y)!;
        foreach (var other in PressedThings.Signs.Where(sign => sign != asking && Camera.Sees(sign.Object.Position)).ToList())
        {
            Press(Camera.ToWindow(asking.Object.Position));
            while (UILoader.TopModal == null) Host.Step();
            battle.Run(after);
            var seen = other.price.OnWindow.Centre;
            battle.Run(reaction);
            if (Ui.At(seen) == null)
            {
                Press(seen);
                Assert.Equal(other, Wanted);
            }
            WishList.CallOff();
            (UILoader.TopModal as PickStraitManager)?.Close();
            CameraFollow.Instance!.aside = default;
            battle.Run(2.5f);
        }

        void Press(Vector2 at)
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, at));
            battle.Run(.05f);
        }
    }

    /// <summary>He has just called the night, and his thumb is on its way to the gate that he saw.</summary>
    [Theory, InlineData(.3f), InlineData(.7f), InlineData(1.3f)]
    public void While_the_night_falls_a_press_means_what_lay_there_by_day(float after)
    {
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(101004, waves: true, land: true);
        battle.Run(3);
        var gate = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Gate)).MaxBy(static one => one.UnitTransform.Position.Y)!.UnitTransform.Position;
        var pixel = Camera.ToWindow(gate + new Vector2(0, .3f));
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        battle.Run(after);
        Press(battle, pixel, .05f, .05f);
        var slid = Vector2.Distance(Camera.ToWorld(pixel), gate);
        Assert.True(slid > 1);
        Assert.InRange(Vector2.Distance(Joystick.Goal!.Value, gate), 0, 1);
    }

    /// <summary>The picture has gone on from the house at which he stands: where that was seen lies other ground now, and he rides there.</summary>
    [Theory, InlineData(.5f), InlineData(1.4f)]
    public void While_the_night_falls_no_press_leaves_him_where_he_stands(float after)
    {
        Screen.Resize(new(540, 960));
        using var battle = Battle.Start(101004, waves: true, land: true);
        battle.Run(1);
        var gate = BuildingService.buildingDict.Values.Where(static one => one.Is(UnitTag.Gate)).MaxBy(static one => one.UnitTransform.Position.Y)!.UnitTransform.Position;
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = gate;
        battle.Run(3);
        var pixel = Camera.ToWindow(gate + new Vector2(0, .3f));
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        battle.Run(after);
        Assert.True(Vector2.Distance(Camera.ToWorld(pixel), gate) > 2);
        Press(battle, pixel, .05f, 1);
        Assert.True(Vector2.Distance(hero.Position, gate) > 1);
    }

    /// <summary>A boss draws on the ground, and the picture goes out to show it: his finger follows the ride, and no more.</summary>
    [Fact]
    public void By_night_a_rider_goes_where_the_ground_was_seen_before_the_picture_went_out()
    {
        using var battle = Battle.Start(101004);
        battle.GoNight();
        battle.Run(4);
        var (camera, hero) = (CameraFollow.Instance!, BattleManager.mainHero!.UnitTransform);
        Joystick.RideTo(hero.Position + new Vector2(8, 0));
        battle.Run(.5f);
        var aim = hero.Position + new Vector2(0, -8);
        var pixel = Camera.ToWindow(aim);
        camera.View = Camera.Size * 1.5f;
        battle.Run(.2f);
        Press(battle, pixel, .05f, .05f);
        Assert.InRange(Joystick.Goal!.Value.Y, aim.Y - 1, aim.Y + 1);
    }

    /// <summary>He rides home, and the picture goes there faster than a finger follows. Each price is pressed twice where it was seen.</summary>
    [Theory, InlineData(540, 960), InlineData(1280, 720)]
    public void Two_presses_build_while_the_picture_comes_home(int width, int height)
    {
        const float reaction = .2f;
        var (missed, pressed) = (new List<string>(), 0);
        Screen.Resize(new(width, height));
        using var battle = Battle.Start(101003, land: true);
        battle.Build(31001, 3);
        battle.Run(2);
        var keep = BattleManager.mainBuilding!.UnitTransform.Position;
        for (var after = .1f; after < 1.5f; after += .1f)
        {
            EconomyInGameService.SetCoin(99);
            BattleManager.mainHero!.UnitTransform.Position = keep - new Vector2(0, 16);
            battle.Run(2);
            Joystick.RideTo(keep + TeleCastle.Door, makesRoom: true);
            battle.Run(after);
            var sign = PressedThings.Signs.Where(static one => one.CanPay && Ui.At(one.price.OnWindow.Centre) == null && Camera.Sees(one.price.Middle)).MinBy(static one => one.data!.Level);
            if (sign == null) continue;
            var (pixel, level) = (sign.price.OnWindow.Centre, sign.data!.Level);
            battle.Run(reaction);
            for (var press = 0; press < 2; press++) Press(battle, pixel, .08f, .3f);
            pressed++;
            battle.Run(6);
            if (sign.data.Level == level) missed.Add($"{after:0.0}: {sign.data.UnitId}, {UILoader.TopModal}");
            (UILoader.TopModal as PickStraitManager)?.Close();
            battle.Run(.5f);
        }
        Assert.Empty(missed);
        Assert.InRange(pressed, 8, 20);
    }

    /// <summary>The picture follows the rider, and the sheet that asks may lie where he has pressed: a second press there means the sign all the same.</summary>
    [Theory]
    // on grass
    [InlineData(.3f, 12, 1.5f, 1)]
    [InlineData(.3f, 12, 4, 0)]
    // on the sheet
    [InlineData(.9f, 0, 1.5f, 1)]
    public void Two_presses_at_one_place_build_however_the_picture_slides(float height, float slides, float pause, int level)
    {
        using var battle = Battle.Start(101003);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(2);
        EconomyInGameService.SetCoin(99);
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower);
        CameraFollow.Instance!.stop = true;
        var pixel = Screen.Size * new Vector2(.5f, height);
        Camera.Position += sign.Object.Position - Camera.ToWorld(pixel);
        Press();
        while (UILoader.TopModal == null) Host.Step();
        Camera.Position += new Vector2(0, slides);
        battle.Run(pause);
        Press();
        battle.Run(2);
        Assert.Equal(level, sign.data!.Level);

        void Press()
        {
            foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, pixel));
            battle.Run(.05f);
        }
    }

    /// <summary>Wherever the night has left him, while he rides home and after that: both keys stay where they were seen, and so Tab leads there whenever it is pressed.</summary>
    [Theory, InlineData(-5, 2), InlineData(5, -1), InlineData(0, 9), InlineData(-9, -12)]
    public void No_key_goes_elsewhere_by_itself_in_the_morning(float x, float y)
    {
        using var battle = Battle.Start(101003, land: true);
        BackKeyManager.Start();
        battle.Run(1);
        battle.Build(31001, 2);
        battle.GoNight();
        BattleManager.mainHero!.UnitTransform.Position = BattleManager.mainBuilding!.UnitTransform.Position + new Vector2(x, y);
        battle.Enemy();
        battle.Run(.2f);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        while (BattleManager.IsNight || SignRound.Next() == null) Host.Step();
        Host.Step();
        var (first, meant) = (SignRound.Next()!, KeyPresses.Space?.Sign);
        for (var step = 0; step < 300; step++)
        {
            Host.Step();
            Assert.Equal((first, meant), (SignRound.Next(), KeyPresses.Space?.Sign));
        }
        Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
        battle.Run(.1f);
        Assert.Equal(first, KeyPresses.Space?.Sign);
    }

    /// <summary>Where the player has ridden by himself one press buys, as it does after Tab, also the first after he has used the mouse. More of it he buys only after Tab has led there again: he may have hung at what he has just built.</summary>
    [Theory, InlineData(-1.6f, false), InlineData(-.5f, false), InlineData(-.5f, true)]
    public void Space_buys_what_is_marked(float away, bool hasMouse)
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = BuildingService.buildingDict.Values.First(static one => one.UnitId == tower).UnitTransform.Position + new Vector2(0, away);
        Press(Key.W, 1);
        var building = SignRound.Lit!.data!;
        if (hasMouse)
        {
            foreach (var x in (float[])[100, 300]) Input.Push(new(InputKind.PointerMove, new(x, 100)));
            battle.Run(1);
            Assert.False(Input.IsByKeys);
        }
        Assert.Equal(tower, building.UnitId);
        for (var level = 1; level <= 2; level++)
        {
            var stood = hero.Position;
            Press(Key.Space, .2f);
            Press(Key.Space, 3);
            Assert.Equal((level, null), (building.Level, UILoader.TopModal));
            // out of a new house he rides, but no farther
            Assert.InRange(Vector2.Distance(stood, hero.Position), 0, level == 1 && away > -1 ? 2.5f : .1f);
            Press(Key.S, 1);
            Press(Key.Space, 3);
            Assert.Equal((level, null), (building.Level, UILoader.TopModal));
            for (var stop = 0; stop < 20 && KeyPresses.Space?.Sign?.data != building; stop++) Press(Key.Tab, 1);
        }

        void Press(Key key, float pause)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(pause);
        }
    }

    /// <summary>He stays beside what he has just built: the next press improves it as soon as its price could be read. Who hammers on the key, or only holds it, buys nothing more.</summary>
    [Theory, InlineData(.1f, 1.2f, 2), InlineData(.1f, .3f, 1), InlineData(4, .1f, 1)]
    public void Space_goes_on_with_the_same_house(float held, float pause, int level)
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var building = BuildingService.buildingDict.Values.First(static one => one.UnitId == tower);
        BattleManager.mainHero!.UnitTransform.Position = building.UnitTransform.Position - new Vector2(0, 1.6f);
        Press(Key.W, .1f, 1);
        for (var press = 0; press < (held > 1 ? 1 : 2); press++) Press(Key.Space, held, pause);
        battle.Run(2);
        Assert.Equal(level, building.Level);

        void Press(Key key, float held, float pause)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            for (var passed = .1f; passed <= held; passed += .1f)
            {
                battle.Run(.1f);
                if (passed < held) Input.Push(new(InputKind.KeyDown, Key: key, Repeats: true));
            }
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(pause);
        }
    }

    /// <summary>Wherever he came from, and whatever lies ahead of him.</summary>
    [Theory]
    // beside the plan of a tower, on his way up to a gate
    [InlineData(101005, 2.7f, 7, Key.W, 34009)]
    // beside a gate, on his way to a tower, and to a house of archers
    [InlineData(101005, 1.1f, .1f, Key.D, 35002)]
    [InlineData(101003, 2.1f, -4.5f, Key.D, 35002)]
    public void Space_means_the_sign_beside_which_he_stops(int stage, float x, float y, Key way, int building)
    {
        using var battle = Battle.ByKeys(3, silver: 12, stage);
        Input.Push(new(InputKind.KeyDown, Key: way));
        battle.Run(.1f);
        Input.Push(new(InputKind.KeyUp, Key: way));
        BattleManager.mainHero!.UnitTransform.Position = new(x, y);
        battle.Run(.6f);
        Assert.Equal(building, SignRound.Lit?.data!.UnitId);
    }

    /// <summary>Who stands beside a sign for which the silver is missing buys nothing at another one.</summary>
    [Fact]
    public void Space_means_the_sign_beside_him_also_when_it_is_too_dear()
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var (dear, cheap) = PressedThings.Signs.SelectMany(static sign => PressedThings.Signs.Where(other => other.Price < sign.Price).Select(other => (sign, other)))
            .MinBy(static pair => Vector2.Distance(pair.sign.Object.Position, pair.other.Object.Position));
        EconomyInGameService.SetCoin(dear.Price - 1);
        var away = Vector2.Normalize(dear.Object.Position - cheap.Object.Position);
        BattleManager.mainHero!.UnitTransform.Position = dear.Object.Position + away * 1.2f;
        SignRound.Begin();
        battle.Run(.2f);
        Assert.Equal((dear, true), (KeyPresses.Space?.Sign, cheap.Missing <= 0));
    }

    /// <summary>A battle is one by what runs in it: arrows and Tab lead the hero there, and no mark goes from button to button.</summary>
    [Fact]
    public void Tab_leads_to_a_sign_however_the_scene_is_named()
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        Scenes.Register("Another morning", static () => new SceneObject("battle").Add<BattleSceneInit>());
        Scenes.Load("Another morning").Forget();
        battle.Run(1);
        battle.Build(31001, 3);
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
        battle.Run(.1f);
        Assert.Null(Ui.Marked);
        Assert.NotNull(WishList.Next);
    }

    /// <summary>On the last day what pays only in the morning is left out, and has no green price.</summary>
    [Fact]
    public void Tab_goes_round_all_signs_and_with_Shift_the_same_way_back()
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        var all = PressedThings.Signs.Count(static sign => BuildingService.Pays(sign.data!));
        battle.Run(.1f);
        Assert.All(PressedThings.Signs, static sign => Assert.Equal(BuildingService.Pays(sign.data!), sign.price.plate.colours == "main=green"));
        Input.Push(new(InputKind.KeyDown, Key: Key.Shift));
        var back = Go();
        Input.Push(new(InputKind.KeyUp, Key: Key.Shift));
        var way = Go();
        Assert.Equal((all, true), (way.Distinct().Count(), way.TrueForAll(BuildingService.Pays)));
        Assert.Equal(way.SkipLast(1).Reverse(), back.SkipLast(1));

        List<BuildingDataContainer> Go() => [.. Enumerable.Range(0, all).Select(_ =>
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
            Input.Push(new(InputKind.KeyUp, Key: Key.Tab));
            battle.Run(.4f);
            return KeyPresses.Space!.Value.Sign!.data!;
        })];
    }

    /// <summary>He has been at all signs but one: after a pause it leads to those beside him again, and not there.</summary>
    [Fact]
    public void After_a_pause_Tab_begins_anew_where_he_is()
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var seen = new List<BuildSlot>();
        while (seen.Count < PressedThings.SignsForKeys.Count() - 1) Go();
        var (here, before) = (seen[^1], seen[^2]);
        battle.Run(9);
        Go();
        var nearest = PressedThings.SignsForKeys.Where(sign => sign != here && sign != before).Min(Away);
        Assert.InRange(Away(seen[^1]), nearest, nearest + 5);

        float Away(BuildSlot sign) => Vector2.Distance(sign.Object.Position, here.Object.Position);

        void Go()
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
            Input.Push(new(InputKind.KeyUp, Key: Key.Tab));
            battle.Run(1);
            seen.Add(KeyPresses.Space!.Value.Sign!);
        }
    }

    /// <summary>Also while he still rides to the one before. A held arrow leads him as ever.</summary>
    [Theory, InlineData(Key.Right, 1, 0), InlineData(Key.W, 0, 1), InlineData(Key.A, -1, 0), InlineData(Key.Down, 0, -1), InlineData(Key.Down, 0, -1, 1f)]
    public void After_Tab_arrows_go_to_the_next_sign_on_their_side(Key key, int x, int y, float held = .05f)
    {
        using var battle = Battle.ByKeys(2, silver: 99);
        var keep = PressedThings.Signs.First(static sign => sign.data!.buildingData.isMain);
        Press(Key.Tab, .05f);
        while (!SignRound.IsChosen(keep)) Press(Key.Tab, .05f);
        Press(key, held);
        var isAsked = SignRound.Meant(BattleManager.mainHero!.UnitTransform.Position) is { } next && SignRound.IsChosen(next) && Vector2.Dot(next.Object.Position - keep.Object.Position, new(x, y)) > .5f;
        Assert.Equal(held < .5f, isAsked);

        void Press(Key key, float held)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(held);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(.2f);
        }
    }

    /// <summary>A mill says on the last day that no morning would pay it.</summary>
    [Theory, InlineData(Key.Space), InlineData(Key.Enter), InlineData(Key.None)]
    public void What_brings_nothing_any_more_is_not_for_sale(Key key)
    {
        using var battle = Battle.ByKeys(3, silver: 99);
        var mill = battle.Build(33002);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        Press(default);
        battle.Run(4);
        var sheet = Assert.IsType<PickStraitManager>(UILoader.TopModal);
        Assert.Equal((mill, Texts.Get("gameplay", "build_too_late")), (sheet.Building, sheet.Object.GetAll<PickStraitNewView>().Single().desLocalize.text));
        Press(key);
        battle.Run(1);
        Assert.Equal((1, 99), (mill.Level, EconomyInGameService.coinInGamePlay));

        void Press(Key key)
        {
            if (key != default) Input.Push(new(InputKind.KeyDown, Key: key));
            else foreach (var kind in (InputKind[])[InputKind.PointerDown, InputKind.PointerUp]) Input.Push(new(kind, mill.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.price.OnWindow.Centre));
            battle.Run(.1f);
        }
    }

    /// <summary>What is bought in between, and the silver that it costs, does not lead Tab elsewhere.</summary>
    [Fact]
    public void Tab_leads_where_it_was_seen_whatever_is_built_meanwhile()
    {
        using var battle = Battle.ByKeys(2, silver: 99);
        Press(Key.Tab);
        for (var stop = 0; stop < 4; stop++)
        {
            var seen = SignRound.Next();
            EconomyInGameService.SetCoin(KeyPresses.Space!.Value.Sign!.Price);
            Press(Key.Space);
            Assert.Equal((0, seen), (EconomyInGameService.coinInGamePlay, SignRound.Next()));
            EconomyInGameService.SetCoin(99);
            Press(Key.Tab);
            Assert.Equal(seen, KeyPresses.Space!.Value.Sign);
        }

        void Press(Key key)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(5);
        }
    }

    /// <summary>He buys where he stands, and rides on a little: Tab leads where it was seen, unless Space means that one now.</summary>
    [Theory, InlineData(0), InlineData(2), InlineData(4), InlineData(5), InlineData(9)]
    public void A_purchase_and_a_short_ride_do_not_lead_Tab_elsewhere(int first)
    {
        using var battle = Battle.ByKeys(2, silver: 99, stage: 101004);
        BattleManager.mainHero!.UnitTransform.Position = PressedThings.Signs.ElementAt(first).Object.Position - new Vector2(0, .9f);
        Press(Key.S, 1);
        var kept = 0;
        for (var stop = 0; stop < 5; stop++)
        {
            var seen = SignRound.Next()!;
            foreach (var (key, pause) in ((Key, float)[])[(Key.Space, 3), (Key.A, 1)])
            {
                Press(key, pause);
                if (KeyPresses.Space!.Value.Sign == seen) break;
                Assert.Equal(seen, SignRound.Next());
                kept++;
            }
        }
        Assert.InRange(kept, 3, 10);

        void Press(Key key, float pause)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(pause);
        }
    }

    /// <summary>Who still fights as the day begins means nothing that it brings; two presses after that build at once.</summary>
    [Theory, InlineData(false, 2), InlineData(true, 1)]
    public void A_new_day_hears_who_has_seen_it(bool isFighting, int level)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var building = battle.Build(tower);
        battle.WinNight();
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        // a press of the fight
        if (isFighting) Press(default, .1f);
        EventGamePlayManager.Emit(EventName.GamePlay.StartDay);
        battle.Run(.5f);
        for (var press = 0; press < 2; press++) Press(Camera.ToWindow(building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Object.Position), .3f);
        battle.Run(4);
        Assert.Equal(level, building.Level);

        void Press(Vector2 at, float pause)
        {
            Input.Push(new(InputKind.PointerDown, at));
            battle.Run(.1f);
            Input.Push(new(InputKind.PointerUp, at));
            battle.Run(pause);
        }
    }

    /// <summary>Whoever goes on striking once a second, or strikes again just as the night has ended, takes no card and spends nothing. After a pause the key does what stands beside it.</summary>
    [Theory, InlineData(8, 0), InlineData(1, 3)]
    public void The_key_that_strikes_by_night_means_nothing_in_the_morning_until_he_has_let_go_of_it(int strikes, float pause)
    {
        using var battle = Battle.Start(103003, player: static () => WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage));
        BackKeyManager.Start();
        battle.Run(1);
        battle.Build(31001, 3);
        battle.GoNight();
        battle.Enemy();
        Press(Key.Space, .9f);
        battle.Run(pause);
        BattleManager.IsSpawnEnemySuccess = true;
        battle.KillAllEnemies();
        if (strikes == 1)
        {
            while (UILoader.TopModal is not ScrollerPickFavor) Host.Step();
            battle.Run(.5f);
        }
        for (var second = 0; second < strikes; second++) Press(Key.Space, .9f);
        Assert.IsType<ScrollerPickFavor>(UILoader.TopModal);
        Assert.Null(UILoader.TopModal.Object.GetAll<PickFavorView>().Find(static card => card.IsChosen));
        battle.Run(1);
        Press(Key.Space, .5f);
        Assert.Single(UILoader.TopModal.Object.GetAll<PickFavorView>(), static card => card.IsChosen);
        Press(Key.Space, 3);
        Assert.Null(UILoader.TopModal);

        EconomyInGameService.SetCoin(99);
        battle.Run(1);
        Press(Key.Space, 3);
        Assert.InRange(EconomyInGameService.coinInGamePlay, 0, 98);

        void Press(Key key, float pause)
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            battle.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: key));
            battle.Run(pause);
        }
    }

    [Fact]
    public void To_a_finished_keep_the_hero_rides_by_day()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        var keep = battle.Build(31001, 1);
        while (!keep.IsHighest) keep.logic.UpgradeSuccess(0);
        battle.Run(1);
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = keep.UnitTransform.Position - new Vector2(0, 9);
        battle.Run(1);
        BuildingPresses.Obey(new(keep.UnitTransform.Position + new Vector2(0, .6f), How.Tap));
        battle.Run(4);
        Assert.InRange(Vector2.Distance(hero.Position, keep.UnitTransform.Position), 0, 3);
    }

    /// <summary>Its walls ask what it could have; the road behind it begins where only its lamp reaches up. Before it is built, all of it is its sign.</summary>
    [Theory, InlineData(1, 0, .4f, Meaning.Ask), InlineData(1, 1.2f, .4f, Meaning.Ride), InlineData(1, 0, .7f, Meaning.Ride), InlineData(1, 0, .95f, Meaning.Ride), InlineData(0, 0, .2f, Meaning.Ask), InlineData(0, 0, .7f, Meaning.Ask)]
    public void Beside_and_behind_the_lamp_of_the_keep_a_press_means_the_ground(int level, float aside, float height, Meaning meaning)
    {
        const float top = 4.86f;
        using var battle = Battle.Start(101003, land: true, castle: level > 0);
        battle.Run(1);
        var keep = level > 0 ? battle.Build(31001, level) : BattleManager.mainBuilding!;
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = keep.UnitTransform.Position - new Vector2(0, 3);
        battle.Run(1);
        var press = new Pressed(keep.UnitTransform.Position + new Vector2(aside, height * top), How.Tap);
        Assert.Equal(meaning, PressMeaning.Of(press));
        BuildingPresses.Obey(press);
        battle.Run(4);
        Assert.Equal(meaning == Meaning.Ride, hero.Position.Y > keep.UnitTransform.Position.Y + 2);
    }

    [Fact]
    public void To_a_finished_gate_the_hero_rides_also_as_the_night_falls()
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var gate = battle.Build(BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitId, 1);
        while (!gate.IsHighest) gate.logic.UpgradeSuccess(0);
        battle.Run(1);
        var hero = BattleManager.mainHero!.UnitTransform;
        hero.Position = gate.UnitTransform.Position + new Vector2(0, 4);
        battle.Run(1);
        BuildingPresses.Obey(new(gate.UnitTransform.Position + new Vector2(0, .6f), How.Tap));
        battle.Run(.1f);
        battle.GoNight();
        battle.Run(2);
        Assert.InRange(Vector2.Distance(hero.Position, gate.UnitTransform.Position), 0, 1.5f);
    }

    /// <summary>He has closed the sheet himself, so he means the price that it hid.</summary>
    [Theory, InlineData(.1f), InlineData(.2f), InlineData(.4f)]
    public void Two_presses_buy_where_a_sheet_has_just_been(float after)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        var (building, gate) = (battle.Build(tower), BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)));
        PickStraitManager.ShowStrait(building).Forget();
        battle.Run(1.5f);
        var build = Scenes.FindAll<PickStraitNewView>().Single().buildBtn;
        var other = UILoader.TopModal!.Object.GetAll<Button>().First(button => button != build && button.IsActive).OnWindow.Centre;
        var sign = gate.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!;
        CameraFollow.Instance!.stop = true;
        Camera.Position += sign.price.plate.Object.Position - Camera.ToWorld(other);
        Press(build.OnWindow.Centre, after);
        for (var i = 0; i < 2; i++) Press(other, .4f);
        battle.Run(6);
        Assert.Equal((2, 1), (building.Level, gate.Level));

        void Press(Vector2 at, float pause)
        {
            Input.Push(new(InputKind.PointerDown, at));
            battle.Run(.08f);
            Input.Push(new(InputKind.PointerUp, at));
            battle.Run(pause);
        }
    }
}
