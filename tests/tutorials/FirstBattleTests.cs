namespace Lanternhold.Tests;

/// <summary>Somebody new, from his first evening on.</summary>
public sealed class FirstBattleTests : OwnFolder
{
    readonly List<string> errors = [];

    public FirstBattleTests()
    {
        Log.Written += Note;
        Start();
    }

    public override void Dispose()
    {
        base.Dispose();
        Log.Written -= Note;
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    void Note(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }

    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        BattleSceneInit.Register();
        TutorialContainer.Begin();
    }

    static void Fight()
    {
        if (!ResumeCampaignService.HaveResumeData()) WorldMapService.Choose(WorldMapService.firstStage);
        SceneLoadAsync.Load(SceneConstant.BattleHome).Forget();
        Host.Run(4);
    }

    static void Hold(Key key, float seconds)
    {
        Input.Push(new(InputKind.KeyDown, Key: key));
        Host.Run(seconds);
        Input.Push(new(InputKind.KeyUp, Key: key));
        Host.Run(.1f);
    }

    static void WinEvening()
    {
        Hold(Key.W, 1);
        Host.Run(5);
        Assert.Equal(4, BattleManager.enemyList.Count);
        foreach (var guest in BattleManager.enemyList.ToArray()) guest.HealthChange(-float.MaxValue);
        Host.Run(5);
    }

    [Fact]
    public void Whoever_wants_silence_stops_his_first_battle_and_goes_on_with_it()
    {
        Fight();
        Scenes.Find<ButtonPausedOutside>()!.Get<Button>()!.Press();
        Host.Run(1);
        Assert.Equal(0, Time.Scale);
        Assert.IsType<ScreenSetting>(UILoader.TopModal).OnPressPop().Forget();
        Host.Run(1);
        Assert.Equal(SettingService.GetRealSpeed(), Time.Scale);
    }

    static bool Passed(TutorialStep step) => Player.Get<PlayerTutorial>().IsPassed(step);
    static Button Night => Scenes.Find<HoldContainer>()!.goNight;
    static IEnumerable<int> Signs => Scenes.FindAll<BuildSlot>().Select(static sign => sign.data!.UnitId).Distinct().Order();
    static BuildingDataContainer First(int unitId) => BuildingService.buildingDict.Values.First(building => building.UnitId == unitId);

    [Fact]
    public void The_first_evening_comes_before_the_first_day_and_pays_nothing()
    {
        Fight();
        Assert.Equal((true, 1, 0), (BattleManager.IsNight, BattleManager.mainBuilding!.Level, BattleManager.enemyList.Count));
        var silver = EconomyInGameService.coinInGamePlay;
        WinEvening();
        Assert.Equal((false, 0, silver), (BattleManager.IsNight, ModeService.CurrentWave, EconomyInGameService.coinInGamePlay));
        Assert.True(Passed(TutorialStep.tut_1_try_move) && Passed(TutorialStep.tut_2_try_attack));
    }

    [Fact]
    public void Who_does_nothing_at_all_comes_to_his_first_day()
    {
        Fight();
        Host.Run(60);
        Assert.Equal((false, 0, false), (BattleManager.IsNight, ModeService.CurrentWave, ModeService.IsShowBattleResult));
        // the house is shown for a while, then he may begin the night without one
        Host.Run(50);
        Assert.True(Passed(TutorialStep.tut_3_build_house));
    }

    [Fact]
    public void A_day_shows_one_kind_of_building_then_all_others()
    {
        Fight();
        WinEvening();
        Host.Run(1);
        Assert.Equal([33001], Signs);
        Assert.False(Night.IsActive);
        var house = First(33001);
        BuildingService.Build(house, BuildingService.Choices(house)[0]);
        Host.Run(1);
        Assert.True(Night.IsActive && Signs.Count() > 2);
    }

    /// <summary>On the second day a tower is shown; whatever he builds, nothing holds him up.</summary>
    [Theory, InlineData(34001), InlineData(33001)]
    public void Any_building_ends_the_lesson_and_the_night_never_waits_for_it(int unitId)
    {
        Fight();
        WinEvening();
        Host.Run(1);
        BuildingService.Build(First(33001), BuildingService.Choices(First(33001))[0]);
        Host.Run(1);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
        Host.Run(20);
        while (BattleManager.IsNight)
        {
            foreach (var guest in BattleManager.enemyList.ToArray()) guest.HealthChange(-float.MaxValue);
            Host.Run(1);
        }
        EconomyInGameService.SetCoin(20);
        Host.Run(4);
        Assert.True(TutorialLayer.Current.finger.IsActive && Night.IsActive && Signs.Count() > 2);
        var other = BuildingService.buildingDict.Values.Last(building => building.UnitId == unitId && building.Level == 0);
        BuildingService.Build(other, BuildingService.Choices(other)[0]);
        Host.Run(1);
        Assert.False(TutorialLayer.Current.finger.IsActive);
        Assert.True(Night.IsActive);
    }

    /// <summary>Also by somebody impatient, who presses again while the hero is on his way.</summary>
    [Theory, InlineData(800, 600, .8f), InlineData(800, 600, .15f), InlineData(1080, 1920, .8f), InlineData(1080, 1920, .3f)]
    public void Who_presses_what_the_hand_shows_has_built_soon(int width, int height, float pause)
    {
        Screen.Resize(new(width, height));
        Fight();
        WinEvening();
        var (house, begun, sheets) = (First(33001), Time.Now, 0);
        UILoader.Asked += (window, _) => sheets += window == PickStraitManager.Key ? 1 : 0;
        while (house.Level == 0 && Time.Now < begun + 10)
        {
            Host.Run(pause);
            if (TutorialLayer.Current.finger is not { IsActive: true } hand || UILoader.IsInTransition) continue;
            Input.Push(new(InputKind.PointerDown, hand.Aim));
            Host.Run(.05f);
            Input.Push(new(InputKind.PointerUp, hand.Aim));
        }
        Screen.Resize(new(1080, 1920));
        Assert.Equal((1, 1), (house.Level, sheets));
    }

    [Fact]
    public void It_can_all_be_done_by_keys()
    {
        Fight();
        WinEvening();
        var house = First(33001);
        BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position - new Vector2(3, 0);
        Input.Push(new(InputKind.KeyDown, Key: Key.D));
        while (BattleManager.buildSlotSeek == null) Host.Step();
        Input.Push(new(InputKind.KeyUp, Key: Key.D));
        Host.Run(1);
        Hold(Key.Space, .1f);
        Host.Run(1);
        Assert.Equal((1, true), (house.Level, Night.IsActive));
    }

    [Theory]
    [InlineData(0), InlineData(2), InlineData(7), InlineData(11), InlineData(12), InlineData(14)]
    public void Whoever_skips_all_of_it_has_a_battle_that_runs(float after)
    {
        Fight();
        if (after > 10) WinEvening();
        Host.Run(after % 10);
        TutorialContainer.SkipAll();
        Host.Run(.2f);
        Assert.False(TutorialContainer.IsRunning || TutorialLayer.Current.skipAll.IsActive || TutorialLayer.Current.finger.IsActive);
        var before = Rider.Position!.Value;
        Hold(Key.D, .5f);
        Assert.NotEqual(before, Rider.Position);
        if (after < 10) WinEvening();
        Assert.True(!BattleManager.IsNight && Signs.Count() > 2);
    }

    [Fact]
    public void A_battle_that_was_closed_in_the_middle_of_a_step_goes_on_with_it()
    {
        Fight();
        Start();
        Fight();
        Assert.True(BattleManager.IsNight && FirstBattle.IsEvening);
        // by night nothing that costs lies in the fight
        Assert.Empty(Signs);
        WinEvening();
        Host.Run(1);
        Start();
        Fight();
        Assert.Equal((false, 1), (BattleManager.IsNight, BattleManager.mainBuilding!.Level));
        Assert.Equal([33001], Signs);
    }

    /// <summary>He presses anything, rides anywhere and closes the game: his first day comes all the same.</summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Nobody_gets_stuck_who_presses_whatever_there_is(int seed)
    {
        var mood = new Random(seed);
        Fight();
        for (var moment = 0; moment < 150 && SceneConstant.IsInAnyBattle; moment++)
        {
            var at = new Vector2(mood.NextSingle(), mood.NextSingle()) * Screen.Size;
            if (mood.Next(8) == 0 && UILoader.TopModal?.Object.GetAll<Button>() is { Count: > 0 } buttons) buttons[mood.Next(buttons.Count)].Press();
            else if (mood.Next(6) == 0) Hold((Key)mood.Next((int)Key.Up, (int)Key.Space + 1), .5f);
            else if (mood.Next(60) == 0) { Start(); Fight(); }
            Input.Push(new(InputKind.PointerDown, at));
            Host.Run(mood.NextSingle());
            Input.Push(new(InputKind.PointerUp, at));
            Host.Run(mood.NextSingle());
        }
        while (UILoader.TopModal is { } window) { window.OnPressPop().Forget(); Host.Run(2); }
        if (!SceneConstant.IsInAnyBattle) return;
        TutorialContainer.SkipAll();
        Host.Run(60);
        Assert.True(ModeService.IsShowBattleResult || Passed(TutorialStep.tut_1_try_move) && !FirstBattle.IsEvening && FirstBattle.Lesson == null);
    }

    [Fact]
    public void Whoever_has_played_before_is_asked_nothing()
    {
        Player.Change<PlayerWorldMap>().firstDefeats = 1;
        Host.Step();
        Start();
        Fight();
        Assert.Equal((false, false, 0), (BattleManager.IsNight, TutorialContainer.IsRunning, BattleManager.mainBuilding!.Level));
    }
}
