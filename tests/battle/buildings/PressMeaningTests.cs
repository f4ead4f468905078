namespace Lanternhold.Tests;

public class PressMeaningTests
{
    const int tower = 34001, barracks = 32001, gate = 35006;

    /// <summary>Pressed on its walls. A barracks of level 2 goes on in one of several forms.</summary>
    [Theory]
    // from afar
    [InlineData(tower, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(tower, 1, 50, false, How.Hold, Meaning.Pay)]
    [InlineData(tower, 1, 0, false, How.Hold, Meaning.Tell)]
    [InlineData(tower, 3, 50, false, How.Tap, Meaning.Tell)]
    [InlineData(barracks, 2, 50, false, How.Hold, Meaning.Pay)]
    [InlineData(gate, 1, 50, false, How.Tap, Meaning.Ask)]
    [InlineData(gate, 1, 50, false, How.Hold, Meaning.Pay)]
    // while the hero stands there
    [InlineData(tower, 1, 50, true, How.Hold, Meaning.Pay)]
    [InlineData(tower, 1, 0, true, How.Hold, Meaning.Ask)]
    [InlineData(barracks, 2, 50, true, How.Hold, Meaning.Ask)]
    [InlineData(gate, 1, 50, true, How.Hold, Meaning.Pay)]
    [InlineData(tower, 0, 50, true, How.Keyed, Meaning.Ask)]
    [InlineData(tower, 1, 50, true, How.Keyed, Meaning.Ask)]
    [InlineData(tower, 1, 0, true, How.Keyed, Meaning.Ask)]
    [InlineData(barracks, 2, 50, true, How.Keyed, Meaning.Ask)]
    public void A_building_is_its_own_button(int id, int level, int silver, bool isHere, How how, Meaning meaning)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        var building = battle.Build(id == gate ? BuildingService.buildingDict.Values.First(static one => one.Is(UnitTag.Gate)).UnitId : id, level);
        EconomyInGameService.SetCoin(silver);
        var sign = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown;
        BattleManager.mainHero!.UnitTransform.Position = isHere ? sign!.Object.Position : new(0, -9);
        battle.Run(1);
        var at = how == How.Keyed ? BattleManager.mainHero.UnitTransform.Position : building.UnitTransform.Position + new Vector2(0, .6f);
        // he has led the hero there
        SignRound.Begin();
        Assert.Equal(meaning, PressMeaning.Of(new(at, how)));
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

    /// <summary>Wherever the night has left him, while he rides home and after that: the key stays where it was seen, and so Tab leads there whenever it is pressed.</summary>
    [Theory, InlineData(-5, 2), InlineData(5, -1), InlineData(0, 9), InlineData(-9, -12)]
    public void No_morning_chooses_a_sign_by_itself(float x, float y)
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
        var first = SignRound.Next()!;
        for (var step = 0; step < 300; step++)
        {
            Host.Step();
            Assert.Equal((first, null), (SignRound.Next(), KeyPresses.Space?.Sign));
        }
        Input.Push(new(InputKind.KeyDown, Key: Key.Tab));
        battle.Run(.1f);
        Assert.Equal(first, KeyPresses.Space?.Sign);
    }

    /// <summary>Wherever the player has ridden, also while he still rides: the first press of Space shows what could be had, and one in the same breath buys nothing.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Space_asks_and_then_builds(bool isRiding)
    {
        using var battle = Battle.Start(101003);
        battle.Run(1);
        battle.Build(31001, 3);
        EconomyInGameService.SetCoin(99);
        var building = BuildingService.buildingDict.Values.First(static one => one.UnitId == tower);
        BattleManager.mainHero!.UnitTransform.Position = building.UnitTransform.Position - new Vector2(0, 3);
        battle.Run(1);
        Input.Push(new(InputKind.KeyDown, Key: Key.W));
        battle.Run(.2f);
        if (isRiding) Space();
        Input.Push(new(InputKind.KeyUp, Key: Key.W));
        battle.Run(1);
        if (!isRiding) Space();
        battle.Run(1);
        Assert.Equal((0, building), (building.Level, (UILoader.TopModal as PickStraitManager)?.Building));
        Space();
        battle.Run(3);
        Assert.Equal((1, null), (building.Level, UILoader.TopModal));
        var silver = EconomyInGameService.coinInGamePlay;
        Space();
        battle.Run(.2f);
        Space();
        battle.Run(3);
        // he still stands there, so it is this one and no other
        Assert.Equal((1, silver, building), (building.Level, EconomyInGameService.coinInGamePlay, (UILoader.TopModal as PickStraitManager)?.Building));
        UILoader.RemoveAllModals();
        // he stands beside it and is only led a little: the key asks first
        BattleManager.mainHero.UnitTransform.Position = building.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.Shown!.Object.Position;
        SignRound.Begin();
        battle.Run(.2f);
        Space();
        battle.Run(1);
        Assert.Equal((1, building), (building.Level, (UILoader.TopModal as PickStraitManager)?.Building));
        Space();
        battle.Run(1);
        Assert.Equal((2, null), (building.Level, UILoader.TopModal));

        void Space()
        {
            Input.Push(new(InputKind.KeyDown, Key: Key.Space));
            battle.Run(.1f);
            Input.Push(new(InputKind.KeyUp, Key: Key.Space));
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
}
