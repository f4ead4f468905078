namespace Lanternhold.Tests;

/// <summary>The button and the key that end the day.</summary>
public sealed class NightCallTests : AnyHud
{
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
        var silver = new NightQuestion(Scenes.Find<HoldContainer>()!.goNight);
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

    /// <summary>The Treasure Ring makes something of ten silver, and no more; nothing is built with one.</summary>
    [Theory, InlineData(10, false), InlineData(11, false), InlineData(19, true)]
    public void The_button_of_the_night_asks_about_silver_that_no_card_makes_anything_of(int left, bool asks)
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(119, Rarity.Legendary)!);
        EconomyInGameService.SetCoin(left);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        Assert.Equal(asks, new NightQuestion(night).Asks());
        Assert.Equal(asks, night.text == Texts.Get("battle", "silver_spare", left - 10, left));
    }

    /// <summary>Jingling Pockets count eight silver, and came from home.</summary>
    [Theory, InlineData(8, false), InlineData(18, true)]
    public void Neither_does_it_ask_about_silver_that_a_card_from_home_counts(int left, bool asks)
    {
        using var battle = Battle.Start(101003, player: static () => Player.Get<PlayerCard>().AddCard(50027, 1));
        battle.Run(2);
        EconomyInGameService.SetCoin(left);
        Assert.Equal(asks, new NightQuestion(Scenes.Find<HoldContainer>()!.goNight).Asks());
    }

    /// <summary>Each card that makes something of it in its own words.</summary>
    [Theory, InlineData(10), InlineData(14), InlineData(15), InlineData(34), InlineData(39)]
    public void Silver_that_is_left_on_the_last_day_tells_what_it_is_good_for(int language)
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        Locale.Use(language);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EconomyInGameService.SetCoin(1);
        foreach (var (favor, rarity) in ((int, Rarity)[])[(119, Rarity.Legendary), (250, Rarity.Legendary), (123, Rarity.Epic)])
        {
            EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(favor, rarity)!);
            new NightQuestion(Scenes.Find<HoldContainer>()!.goNight).Beckon();
            battle.Run(.2f);
            Screen.Draw(new DrawList());
            var notice = Scenes.FindAll<ShortNotificationView>().Single(static one => one.notiText.text.Contains(Boon.Keeper!.Kept, StringComparison.Ordinal));
            Assert.False(notice.notiText.Squeezed, notice.notiText.text);
        }
    }

    /// <summary>Tomorrow's sale says so itself.</summary>
    [Fact]
    public void Nor_about_silver_that_a_card_has_told_him_to_keep()
    {
        using var battle = Battle.Start(101003);
        battle.Run(2);
        EconomyInGameService.SetCoin(30);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        Assert.True(new NightQuestion(night).Asks());
        EventGamePlayManager.Emit(EventName.GamePlay.PickFavor, FavorService.GetFavorStatConfig(251, Rarity.Legendary)!);
        Assert.False(new NightQuestion(night).Asks());
    }

    /// <summary>He rides on to where he was sent before.</summary>
    [Fact]
    public void What_the_button_of_the_night_asks_stays_until_it_is_answered()
    {
        using var battle = Battle.Start(101003);
        battle.Run(3);
        EconomyInGameService.SetCoin(30);
        var (night, hero) = (Scenes.Find<HoldContainer>()!.goNight, BattleManager.mainHero!.UnitTransform);
        var from = hero.Position;
        Joystick.RideTo(from - new Vector2(0, 14));
        battle.Run(.1f);
        night.Press();
        battle.Run(10);
        Assert.Equal((true, Texts.Get("battle", "silver_left", 30)), (Vector2.Distance(hero.Position, from) > 5, night.text));
    }

    /// <summary>The stars are decided there; on an earlier day it is no question, nor once somebody stands there.</summary>
    [Fact]
    public void The_button_of_the_last_night_asks_about_a_road_without_a_guard()
    {
        using var battle = Battle.Start(102001, waves: true, land: true);
        battle.Build(31001, 3);
        battle.Build(32001, 3);
        EconomyInGameService.SetCoin(0);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        var (usual, question, asked) = (night.text, new NightQuestion(night), new List<bool>());
        foreach (var wave in (int[])[ModeService.GetMaxWave() - 2, ModeService.GetMaxWave() - 1])
        {
            Town.GoTo(wave);
            battle.Run(1);
            asked.Add(question.Asks());
        }
        Assert.Equal([false, true], asked);
        foreach (var soldier in BattleManager.allyList.FindAll(static troop => troop.BuildingSpawnUniqueId != 0))
        {
            question.Beckon();
            var road = EnemyIndicatorService.Waiting.Find(road => night.text == Texts.Get("battle", "road_left", EnemyIndicatorService.NumberOf(road)))!;
            // one is enough who stands where they pass
            soldier.UnitTransform.Position = Vector2.Lerp(ModeService.CenterPoint, road.centerPosition, .5f);
            question.Beckon();
            Assert.Equal(usual, night.text);
            if (!question.Asks()) return;
        }
        Assert.Fail("It asks about roads that are guarded");
    }

    /// <summary>Who has turned to something else has forgotten what the next press means, and reads it once more.</summary>
    [Theory, InlineData("buy"), InlineData("post"), InlineData("ride")]
    public void Whoever_does_something_after_the_question_is_asked_anew(string does)
    {
        using var battle = Battle.Start(101003);
        var hall = battle.Build(32001);
        battle.Run(3);
        EconomyInGameService.SetCoin(30);
        var night = Scenes.Find<HoldContainer>()!.goNight;
        night.Press();
        battle.Run(3);
        switch (does)
        {
            case "buy": BuildingService.buildingDict.Values.First(BuildingService.CanBuild).logic.UpgradeSuccess(0); break;
            case "post": MiniMapService.Post(hall, ModeService.CenterPoint + new Vector2(0, 9)); break;
            default: BattleManager.mainHero!.UnitTransform.Position += new Vector2(4, 0); break;
        }
        battle.Run(1);
        var before = night.text;
        night.Press();
        battle.Run(4);
        Assert.Equal((Texts.Get("battle", "silver_left", 30), false), (night.text, BattleManager.IsNight));
        Assert.NotEqual(before, night.text);
        night.Press();
        battle.Run(4);
        Assert.True(BattleManager.IsNight);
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
        // who has not noticed that they follow already presses to call them
        Click("button_lure");
        battle.Run(1);
        Assert.True(Scenes.Find<LureContainer>()!.toggle.on);
    }
}
