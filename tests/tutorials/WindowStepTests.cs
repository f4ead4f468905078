namespace Lanternhold.Tests;

/// <summary>Oda goes through a window, part by part.</summary>
public sealed class WindowStepTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;

    public void Dispose()
    {
        Host.End();
        Directory.Delete(folder, recursive: true);
    }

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

    [Theory, InlineData(0), InlineData(.5f)]
    public void Who_begins_a_research_by_himself_is_not_told_to_begin_another(float after)
    {
        Begin(WorldMapService.firstStage, TutorialStep.tut_1_try_move);
        WaitForLesson();
        Press(ModalKey.BuildingResearch);
        while (!Ui.TakesInput) Host.Step();
        if (after > 0) Host.Run(after);
        Press("start");
        Host.Run(.3f);
        BuildingResearchTreeService.SkipResearch(BuildingResearchTreeService.GetNodeConfig(BuildingResearchTreeService.GetResearcherTeamPlayerData(0))!);
        Host.Run(.1f);
        Assert.Equal(1, BuildingResearchTreeService.CountFinished());
        var told = false;
        for (var waited = 0; waited < 200; waited++)
        {
            Host.Run(.1f);
            told |= TutorialLayer.Current.words.IsSaying(Texts.Get("tutorial", "tut_7_upgrade_research_dialog_6"));
        }
        Assert.Equal((false, true), (told, Player.Get<PlayerTutorial>().IsPassed(TutorialStep.tut_7_upgrade_research)));
    }
}
