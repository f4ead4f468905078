namespace Lanternhold.Tests;

public sealed class StageTests
{
    [Fact]
    public void Every_stage_has_its_map_its_words_its_enemies_and_its_pay()
    {
        Host.Start();
        var faults = new List<string>();
        foreach (var stage in WorldMapService.levelGamePlayCollection.dataGroups)
        {
            if (Assets.Load<StageMapData>($"{StageMapData.Folder}map_{WorldMapService.StageDifficultyOriginId(stage.stageId)}") is not { } map) faults.Add($"{stage.stageId}: no map");
            else faults.AddRange(MapFaults.OfStage(stage, map, map.Layout()));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_stage_can_be_read_in_all_languages()
    {
        Host.Start();
        DataPlayer.InitNew();
        Scenes.Register(SceneConstant.HomeScene, () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        List<int> stages = [.. WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: true), .. WorldMapService.GetStageIdList(Difficulty.Nightmare, isCheckLimit: true)];
        foreach (var stage in stages) WorldMapService.SetStagePlayingAfterWinning(stage);
        var faults = new HashSet<string>();
        foreach (var language in LanguageService.systemSupportList)
        {
            Locale.Use(language);
            foreach (var stage in stages)
            {
                WorldMapService.SetStagePlaying(stage);
                ModeService.SetModeGamePlay(new CampaignInterface(stage));
                foreach (var window in (string[])[ModalKey.PreBattle, ModalKey.Lose])
                {
                    UILoader.ShowModal(window, showWithAnimation: false).Forget();
                    Host.Run(.05f);
                    faults.UnionWith(WindowTests.Look($"{language} {stage} {window}", UILoader.TopModal!.Object));
                    UILoader.RemoveAllModals();
                }
            }
        }
        Host.End();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
