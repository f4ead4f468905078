namespace Lanternhold.Tests;

/// <summary>Oda goes through a window, part by part.</summary>
public sealed class WindowStepTests : OwnFolder
{
    static void Press(string part)
    {
        var at = (UILoader.TopModal ?? UILoader.TopScreen)!.Object.GetAll<Button>().Find(button => button.Object.Name == part || button is FeatureDoor door && door.screenKey == part)!.OnWindow.Centre;
        Input.Push(new(InputKind.PointerDown, at));
        Host.Run(.05f);
        Input.Push(new(InputKind.PointerUp, at));
        Host.Run(.1f);
    }

    /// <summary>At home, with research and all money for it.</summary>
    void Begin(int won, params TutorialStep[] passed)
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        DataPlayer.InitNew();
        TimeService.Ask();
        Player.Change<PlayerTutorial>().passed = [.. passed];
        for (var stage = WorldMapService.firstStage; stage <= won; stage++) WorldMapService.SetStagePlayingAfterWinning(stage);
        FeatureService.SetUnlockFeature(FeatureType.BuildingResearch, 0, true);
        FeatureService.AddFeatureShowed(FeatureType.BuildingResearch);
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.ResearchPoint]) MoneyService.AddOne(money, 1000);
        TutorialContainer.Begin();
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        Host.Run(4);
        UILoader.RemoveAllModals();
    }

    static void WaitForLesson()
    {
        for (var waited = 0; !TutorialContainer.IsRunning && waited < 20; waited++) Host.Run(.5f);
        Assert.True(TutorialContainer.IsRunning);
    }

    [Fact]
    public void The_hand_points_at_nothing_else_when_the_page_was_turned()
    {
        Begin(101004, TutorialStep.tut_1_try_move, TutorialStep.tut_7_upgrade_research);
        UILoader.ShowModal(ModalKey.BuildingResearch).Forget();
        WaitForLesson();
        Assert.True(TutorialLayer.Current.finger.IsActive);
        var window = (ScreenBuildingResearch)UILoader.TopModal!;
        window.tabs.UpdateView(2);
        Host.Run(.2f);
        Assert.False(TutorialLayer.Current.finger.IsActive);
    }

    /// <summary>While the country is shown the doors are gone, and a hand at the edge would lie on another one.</summary>
    [Fact]
    public void The_hand_comes_with_the_door_at_which_it_points()
    {
        Begin(WorldMapService.firstStage, TutorialStep.tut_1_try_move);
        WaitForLesson();
        var (layer, window) = (TutorialLayer.Current, Rect.Between(default, Screen.Size));
        Element door = FeatureDoor.To(FeatureType.BuildingResearch)!;
        var (seen, hidden) = (0, 0);
        for (var step = 0; step < 360; step++)
        {
            if (step == 60) StepsAside.Show(1);
            Host.Step();
            if (!window.Contains(door.OnWindow.Centre)) hidden++;
            if (!layer.finger.IsActive || layer.finger.opacity == 0) continue;
            seen++;
            Assert.True(window.Contains(door.OnWindow.Centre), $"Step {step}");
        }
        Assert.True(seen > 60 && hidden > 30, $"The hand was seen for {seen} steps, the door gone for {hidden}");
    }

    /// <summary>However long he waits before he presses the door.</summary>
    [Theory, InlineData(.5f), InlineData(4)]
    public void Nothing_lies_over_what_he_chooses_in_research(float after)
    {
        Begin(WorldMapService.firstStage, TutorialStep.tut_1_try_move);
        WaitForLesson();
        Host.Run(after);
        Press(ModalKey.BuildingResearch);
        var told = false;
        for (var waited = 0; waited < 100; waited++)
        {
            Host.Run(.1f);
            told |= UILoader.TopModal != null && !UILoader.IsInTransition && (TutorialLayer.Current.words.IsActive || TutorialLayer.Current.finger.IsActive);
        }
        Assert.Equal((false, true), (told, Player.Get<PlayerTutorial>().IsPassed(TutorialStep.tut_7_upgrade_research)));
    }

    /// <summary>Who has found out by himself that he can ride at home is not told.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Home_is_there_to_ride_in(bool knows)
    {
        Begin(WorldMapService.firstStage, TutorialStep.tut_1_try_move, TutorialStep.tut_7_upgrade_research);
        if (!knows) WaitForLesson();
        Input.Push(new(InputKind.KeyDown, Key: Key.D));
        Host.Run(.5f);
        Input.Push(new(InputKind.KeyUp, Key: Key.D));
        Host.Run(1);
        Assert.Equal((false, true), (TutorialContainer.IsRunning, Player.Get<PlayerTutorial>().IsPassed(TutorialStep.tut_9_move_home_menu)));
    }

    /// <summary>Also when he reads for a while before each press.</summary>
    [Theory, InlineData(.5f), InlineData(4)]
    public void The_hand_leads_as_far_as_the_first_cast(float after)
    {
        Begin(101002, TutorialStep.tut_1_try_move, TutorialStep.tut_7_upgrade_research);
        UILoader.ShowModal(ModalKey.MiniGameFishing, new FishingHoleProperty(7001)).Forget();
        foreach (var button in (string[])["btn_play", "btnStart"])
        {
            for (var waited = 0; !TutorialLayer.Current.finger.IsActive && waited < 40; waited++) Host.Run(.1f);
            Assert.True(TutorialLayer.Current.finger.IsActive, button);
            Host.Run(after);
            Press(button);
            Host.Run(.2f);
        }
        Assert.True(Player.Get<PlayerTutorial>().IsPassed(TutorialStep.tut_26_mini_game_fishing));
    }
}
