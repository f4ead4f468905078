namespace Lanternhold.Tests;

/// <summary>Which sign Tab and Space mean.</summary>
public sealed class KeyPressTests : AnyBuilding
{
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

    /// <summary>Among forms that do more: the one that only pays says how much that will be, and shines as long as it is more than it costs.</summary>
    [Theory, InlineData(1, false), InlineData(4, true)]
    public void More_silver_at_the_mill_says_what_it_brings_until_the_end(int paydays, bool shines)
    {
        using var battle = Battle.Start(102005);
        battle.Build(31001, 3);
        var mill = battle.Build(33002, 2);
        ModeService.SetWave(ModeService.GetMaxWave() - 1 - paydays);
        EconomyInGameService.SetCoin(99);
        battle.Run(1);
        PickStraitManager.ShowStrait(mill).Forget();
        battle.Run(1);
        var form = Scenes.FindAll<PickStraitNewView>().Single(static one => one.Form == EnumBase.Trait.ProsperousFarm);
        var gain = BuildingGain.Between(mill, BuildingService.Choices(mill).First(static one => one.traitInfo.strait == EnumBase.Trait.ProsperousFarm).traitInfo).Find(static one => one.Picture == "silver").Amount;
        Assert.Equal((Texts.Get("gameplay", "build_brings", gain * paydays), shines), (form.desLocalize.text, form.buildBtn.colours == "main=green"));
    }

    /// <summary>Whether or not there is silver for it.</summary>
    [Theory, InlineData(0), InlineData(99)]
    public void What_does_not_pay_for_itself_any_more_looks_other_than_what_is_too_dear(int silver)
    {
        using var battle = Battle.ByKeys(3, silver: silver);
        var mill = battle.Build(33002);
        Assert.Equal("up", Mark());
        ModeService.SetWave(ModeService.GetMaxWave() - 2);
        Assert.Equal((true, false), (BuildingService.Pays(mill), BuildingService.Repays(mill)));
        Assert.Equal("hourglass", Mark());

        string Mark()
        {
            var sign = mill.Unit.Object.Get<BuildingBaseUnitView>()!.buildSlot!.slotForLevel;
            sign.SetDeActive();
            sign.SetActive();
            battle.Run(.2f);
            return sign.price.more.Object.ActiveSelf ? sign.price.more.picture : "";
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
        // nor does it take what he has not chosen
        foreach (var key in (Key[])[Key.Space, Key.Enter, Key.Space]) Press(key, 1.5f);
        Assert.Null(UILoader.TopModal.Object.GetAll<PickFavorView>().Find(static card => card.IsChosen));
        Press(Key.Right, .5f);
        Assert.Equal([false, true, false], UILoader.TopModal.Object.GetAll<PickFavorView>().ConvertAll(static card => card.IsChosen));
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
}
