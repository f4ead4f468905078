namespace Lanternhold.Tests;

public sealed class BuildByKeysTests : AnyBuilding
{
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
}
