namespace Lanternhold.Tests;

public sealed class PressMeaningTests : AnyBuilding
{
    /// <summary>Pressed on its walls. A barracks of level 2 goes on in one of several forms.</summary>
    [Theory]
    // from afar
    [InlineData(tower, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(tower, 1, 50, false, How.Hold, Meaning.Tell)]
    [InlineData(tower, 1, 0, false, How.Hold, Meaning.Tell)]
    [InlineData(tower, 3, 50, false, How.Tap, Meaning.Tell)]
    [InlineData(barracks, 2, 50, false, How.Hold, Meaning.Tell)]
    [InlineData(gate, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(gate, 1, 0, false, How.Tap, Meaning.Ride)]
    [InlineData(gate, 1, 50, false, How.Hold, Meaning.Ride)]
    // while the hero stands there
    [InlineData(tower, 1, 50, true, How.Hold, Meaning.Pay)]
    [InlineData(tower, 1, 0, true, How.Hold, Meaning.Ask)]
    [InlineData(barracks, 2, 50, true, How.Hold, Meaning.Ask)]
    [InlineData(gate, 1, 50, true, How.Hold, Meaning.Ride)]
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

    /// <summary>The list of tonight's guests gives way to the sheet, which comes by itself as the hero stops, and whose button comes just there.</summary>
    [Theory, InlineData(.1f), InlineData(.4f), InlineData(.7f)]
    public void Who_presses_what_lay_there_before_the_sheet_buys_nothing(float late)
    {
        Screen.Resize(wide);
        using var battle = Battle.Start(105005, land: true, waves: true);
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(30);
        battle.Run(4);
        var guests = Scenes.FindAll<WaveMarker>().MinBy(static list => Vector2.Distance(list.OnWindow.Centre, green))!.OnWindow;
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower && Camera.Sees(sign.price.Middle));
        WishList.Want(sign, WishState.Asked);
        while (UILoader.TopModal == null) Host.Step();
        battle.Run(late);
        Press(battle, Vector2.Clamp(green, guests.Min + new Vector2(5), guests.Max - new Vector2(5)), .07f, 5);
        Assert.Equal((0, 30), (sign.data!.Level, EconomyInGameService.coinInGamePlay));
    }

    /// <summary>Where only ground lay before it the first press on the button counts as soon as he can have seen it.</summary>
    [Fact]
    public void Who_has_ridden_to_a_sign_builds_there_with_one_press()
    {
        Screen.Resize(wide);
        using var battle = Battle.Start(101003, land: true);
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        var sign = PressedThings.Signs.First(static sign => sign.data!.UnitId == tower);
        Joystick.RideTo(sign.Object.Position);
        while (UILoader.TopModal == null) Host.Step();
        battle.Run(.65f);
        Press(battle, green, .07f, 5);
        Assert.Equal(1, sign.data!.Level);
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

    [Theory, InlineData(40, Meaning.Close), InlineData(160, Meaning.Ride)]
    public void Who_misses_the_cross_of_a_sheet_closes_it_and_sends_the_hero_nowhere(float above, Meaning meaning)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        PickStraitManager.ShowStrait(battle.Build(tower)).Forget();
        battle.Run(1);
        var cross = ((PickStraitManager)UILoader.TopModal!).btnBack!.OnWindow;
        var (press, orders) = (new Pressed(Camera.ToWorld(new(cross.Centre.X, cross.Top - above * Screen.Scale)), How.Tap), Joystick.Orders);
        Assert.Equal(meaning, PressMeaning.Of(press));
        BuildingPresses.Obey(press);
        battle.Run(1);
        Assert.Equal((null, meaning == Meaning.Close), (UILoader.TopModal, orders == Joystick.Orders));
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

    /// <summary>He builds it when he has come there, or as near as any way leads; if he is sent elsewhere, or home, it stands at once. A slow press beside another price sends him nowhere.</summary>
    [Theory, InlineData(Meaning.Ask, 0), InlineData(Meaning.Nothing, 1), InlineData(Meaning.Ride, 1), InlineData(Meaning.GoHome, 1)]
    public void What_was_bought_is_built_wherever_he_is_sent(Meaning press, int atOnce)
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
        else if (press == Meaning.GoHome) Scenes.Find<TeleCastle>()!.Get<Button>()!.Click();
        else
        {
            var at = press == Meaning.Ask ? signs[1].Object.Position - new Vector2(signs[1].reach * .9f, 0) : new(3, -9);
            Assert.Equal(press, PressMeaning.Of(new(at, How.Tap)));
            Input.Push(new(InputKind.PointerDown, Camera.ToWindow(at)));
            battle.Run(.2f);
            Input.Push(new(InputKind.PointerUp, Camera.ToWindow(at)));
        }
        battle.Run(.2f);
        Assert.Equal(atOnce, signs[0].data!.Level);
        battle.Run(.5f);
        (UILoader.TopModal as PickStraitManager)?.Close();
        battle.Run(6);
        Assert.Equal((1, 99 - EconomyInGameService.CoinSpent), (signs[0].data!.Level, EconomyInGameService.coinInGamePlay));
    }

    [Fact]
    public void Who_rides_off_before_he_has_chosen_a_form_reads_that_nothing_is_built()
    {
        using var battle = Battle.Start(101003);
        battle.Trot().Run(1);
        battle.Build(31001, 3);
        var house = battle.Build(barracks, 2);
        EconomyInGameService.SetCoin(99);
        BattleManager.mainHero!.UnitTransform.Position = new(0, -9);
        battle.Run(1);
        WishList.Want(house.Unit.Object.Get<BuildingBaseUnitView>()!.Sign!, WishState.Sure);
        battle.Run(.3f);
        Joystick.RideTo(new(3, -12));
        battle.Run(.2f);
        Assert.Contains(Scenes.FindAll<DmgTextController>(), static one => one._text.text == Texts.Get("battle", "called_off"));
        battle.Run(3);
        Assert.Equal((2, 99, null), (house.Level, WishList.Left, UILoader.TopModal));
    }

    /// <summary>It comes as the hero stops. One press may have been meant for the ground below it; a key, or a second press, is not.</summary>
    [Theory]
    [InlineData(tower, 1, Key.Space, 1, 2), InlineData(tower, 1, Key.Enter, 1, 2), InlineData(barracks, 2, Key.D1, 1, 3)]
    [InlineData(tower, 1, Key.None, 1, 1), InlineData(tower, 1, Key.None, 2, 2), InlineData(barracks, 2, Key.None, 2, 3)]
    public void A_sheet_that_has_only_just_come_by_itself_hears_who_means_it(int id, int level, Key key, int presses, int after)
    {
        Screen.Resize(wide);
        using var battle = Battle.Start(101003, land: true);
        battle.Build(31001, 3);
        var house = battle.Build(id, level);
        EconomyInGameService.SetCoin(99);
        var sign = house.Unit.Object.Get<BuildingBaseUnitView>()!.Sign!.Object.Position;
        BattleManager.mainHero!.UnitTransform.Position = sign + new Vector2(4, -2);
        battle.Run(3);
        Joystick.RideTo(sign - new Vector2(0, .5f));
        while (UILoader.TopModal == null) Host.Step();
        battle.Run(.2f);
        var build = UILoader.TopModal.Object.GetAll<PickStraitNewView>()[0].buildBtn.OnWindow.Centre;
        for (; presses > 0; presses--)
        {
            if (key == Key.None) Press(battle, build, .07f, .33f);
            else foreach (var kind in (InputKind[])[InputKind.KeyDown, InputKind.KeyUp]) Input.Push(new(kind, Key: key));
        }
        battle.Run(2);
        Assert.Equal(after, house.Level);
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

    /// <summary>The gate lies low. Who has read its sheet presses the next price where it lay before.</summary>
    [Theory, InlineData(.6f), InlineData(3)]
    public void A_sheet_moves_no_price_away_from_who_knows_where_it_was(float reads)
    {
        Screen.Resize(new(1280, 720));
        using var battle = Battle.Start(106004, land: true);
        battle.Build(31001, 2);
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        BuildSlot[] signs = [.. new[] { gate, tower }.Select(static id => PressedThings.Signs.First(sign => sign.data!.UnitId == id))];
        var places = signs.Select(static sign => sign.price.OnWindow.Centre).ToArray();
        foreach (var at in places) Press(battle, at, .07f, reads);
        Assert.InRange(Vector2.Distance(places[1], signs[1].price.OnWindow.Centre), 0, 9);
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

    /// <summary>On his body it means somebody, and beside him the ground. Who is hurt wants out of a crowd also then.</summary>
    [Theory]
    [InlineData(0, 1, .3f, Meaning.Hunt)]
    [InlineData(0, 1, .6f, Meaning.Ride)]
    [InlineData(3, 1, .3f, Meaning.Hunt)]
    [InlineData(0, .4f, .3f, Meaning.Hunt)]
    [InlineData(3, .4f, .3f, Meaning.Ride)]
    public void A_press_means_a_guest_only_on_his_body(int around, float health, float beside, Meaning meaning)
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

    /// <summary>All around him stand guests whom he strikes already, with a lamp or a bow, and a boss.</summary>
    [Theory, InlineData(1000, 0), InlineData(1001, 0), InlineData(1000, 100008)]
    public void In_a_crowd_each_press_moves_the_hero_at_once(int weapon, int boss)
    {
        using var battle = Battle.Start(player: () => ItemService.Equip(weapon));
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var (hero, home) = (BattleManager.mainHero!, new Vector2(0, -15));
        for (var i = 0; i < 25; i++) Stay(11001, new(i % 5 - 2, i / 5 - 2));
        if (boss > 0) Stay(boss, new(0, 1.5f));
        List<string> stood = [];
        for (var turn = 0; turn < 360; turn += 30)
            for (var far = 1; far < 4; far++)
            {
                Joystick.Stay();
                hero.UnitTransform.Position = home;
                hero.ResetHealth();
                battle.Run(.3f);
                BuildingPresses.Obey(new(home + Exact.Turn(new(far, 0), turn), How.Tap));
                var from = hero.UnitTransform.Position;
                battle.Run(.1f);
                if (Vector2.Distance(from, hero.UnitTransform.Position) < .1f) stood.Add($"{turn}° {far}");
            }
        Assert.Empty(stood);

        void Stay(int id, Vector2 away)
        {
            var one = battle.Enemy(id, home + away * 1.1f).Stay();
            BattleManager.BonusStats(one, RPGStatType.Health, new(RPGStatModType.BaseAdd, 1e6f));
            one.ResetHealth();
            one.Unit.Get<BossTrick>()?.Rest(99);
        }
    }

    /// <summary>Also on its boards, behind which nobody can stand.</summary>
    [Theory, InlineData(.15f), InlineData(.4f), InlineData(1)]
    public void A_press_just_beyond_a_fence_leads_through_its_gate(float beyond)
    {
        using var battle = Battle.Start(101003, land: true);
        battle.Run(1);
        battle.Build(31001, 3);
        Town.Grow();
        battle.GoNight();
        var (hero, pieces) = (BattleManager.mainHero!.UnitTransform, BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && one.Is(UnitTag.SmallWall)).ToList());
        Assert.NotEmpty(pieces);
        foreach (var piece in pieces)
            foreach (var side in (int[])[1, -1])
            {
                var fence = piece.UnitTransform.Position;
                Joystick.Stay();
                hero.Position = fence - new Vector2(0, 1.2f * side);
                battle.Run(.3f);
                BuildingPresses.Obey(new(fence + new Vector2(0, beyond * side), How.Tap));
                battle.Run(4);
                Assert.True((hero.Position.Y - fence.Y) * side > 0, $"{fence} {side}: {hero.Position - fence}");
            }
    }

    /// <summary>Also beside a boss who sees stars, and while many fight the hero.</summary>
    [Theory, InlineData(0), InlineData(4)]
    public void A_press_beside_a_boss_who_sees_stars_means_him_and_not_his_guests(int around)
    {
        using var battle = Battle.Start(101003);
        battle.GoNight();
        CheatService.isCheatBossGuild = true;
        var hero = BattleManager.mainHero!.UnitTransform.Position;
        var boss = battle.Enemy(100003, hero + new Vector2(-6, 0)).Stay();
        for (var i = 0; i < around; i++) battle.Enemy(at: hero + new Vector2(1.2f, i - 1));
        var guest = battle.Enemy(at: boss.UnitTransform.Position + new Vector2(1, 0)).Stay();
        battle.Run(.1f);
        var press = boss.UnitTransform.Position + new Vector2(1, .6f);
        Assert.Same(guest, new Pressed(press, How.Tap).Enemy);
        boss.Unit.Get<BossActs>()!.beside = StarPlace.None;
        boss.Unit.Get<BossTrick>()!.Stagger();
        Assert.Same(boss, new Pressed(press, How.Tap).Enemy);
    }

    /// <summary>A guest stands nearer to the finger than its middle.</summary>
    [Theory, InlineData(.6f), InlineData(1.4f)]
    public void A_press_into_a_golden_place_or_beside_it_means_that_and_not_who_stands_there(float beside)
    {
        using var battle = Battle.Start(101003);
        battle.GoNight();
        var place = BattleManager.mainHero!.UnitTransform.Position - new Vector2(5, 0);
        battle.Enemy(at: place + new Vector2(beside, 0));
        var press = new Pressed(place + new Vector2(beside, .4f), How.Tap);
        Assert.Equal(Meaning.Hunt, PressMeaning.Of(press));
        BossMark.LayGoal(place, 1, 10);
        Assert.Equal(Meaning.Ride, PressMeaning.Of(press));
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

    /// <summary>Also where a list of guests lay just before.</summary>
    [Theory, InlineData(102005, .3f), InlineData(102005, .8f), InlineData(105005, .3f), InlineData(105005, .8f)]
    public void The_button_of_a_sheet_that_was_called_means_what_it_says_at_once(int stage, float after)
    {
        using var battle = Battle.Start(stage, waves: true, land: true);
        Screen.Resize(new(1280, 720));
        battle.Run(1);
        battle.Build(31001, 2);
        Town.Grow(2, static one => !one.Is(UnitTag.Castle));
        Town.GoTo(ModeService.GetMaxWave());
        EconomyInGameService.SetCoin(99);
        battle.Run(3);
        var keep = BuildingService.Keep!;
        BattleManager.mainHero!.UnitTransform.Position = keep.UnitTransform.Position - new Vector2(0, 3);
        battle.Run(2);
        PickStraitManager.ShowStrait(keep).Forget();
        battle.Run(1.5f);
        var button = Scenes.FindAll<PickStraitNewView>()[0].buildBtn.OnWindow.Centre;
        (UILoader.TopModal as PickStraitManager)!.Close();
        battle.Run(2.5f);
        Press(Camera.ToWindow(keep.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position), after);
        Press(button, 1);
        Assert.Equal((3, null), (keep.Level, UILoader.TopModal));

        void Press(Vector2 at, float pause)
        {
            Input.Push(new(InputKind.PointerDown, at));
            battle.Run(.05f);
            Input.Push(new(InputKind.PointerUp, at));
            battle.Run(pause);
        }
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
