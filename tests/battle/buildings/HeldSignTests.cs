namespace Lanternhold.Tests;

/// <summary>Who holds on to a building pays for it.</summary>
public sealed class HeldSignTests : AnyBuilding
{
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
    [InlineData(.6f, .3f, 0, true, 3)]
    public void Orders_are_built_one_after_the_other_also_when_the_hero_is_sent_elsewhere(float held, float pause, int missing, bool ridesOff, int built)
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
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void Who_has_held_on_long_enough_may_let_go_and_ride_off(bool ridesOff, bool hasDeclined, int level)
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
