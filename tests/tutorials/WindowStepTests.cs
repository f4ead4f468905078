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

    [Theory, InlineData(0), InlineData(.5f)]
    public void Who_begins_a_research_by_himself_is_not_told_to_begin_another(float after)
    {
        Host.Start();
        Preferences.Open(folder);
        AppScenes.Register();
        DataPlayer.InitNew();
        TimeService.Ask();
        Player.Change<PlayerTutorial>().passed = [TutorialStep.tut_1_try_move];
        WorldMapService.SetStagePlayingAfterWinning(WorldMapService.firstStage);
        FeatureService.SetUnlockFeature(FeatureType.BuildingResearch, 0, true);
        FeatureService.AddFeatureShowed(FeatureType.BuildingResearch);
        MoneyService.AddOne(MoneyType.Gold, 1000);
        MoneyService.AddOne(MoneyType.Gem, 1000);
        TutorialContainer.Begin();
        SceneLoadAsync.LoadAndShowLoading(SceneConstant.HomeScene).Forget();
        Host.Run(4);
        UILoader.RemoveAllModals();
        for (var waited = 0; !TutorialContainer.IsRunning && waited < 20; waited++) Host.Run(.5f);
        Assert.True(TutorialContainer.IsRunning);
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
