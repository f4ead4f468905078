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
            var origin = WorldMapService.StageDifficultyOriginId(stage.stageId);
            void Need(bool holds, string what) { if (!holds) faults.Add($"{stage.stageId}: {what}"); }

            var map = Assets.Load<StageMapData>($"{StageMapData.Folder}map_{origin}");
            var layout = map == null ? null : Assets.Load<StageLayout>("GamePlay/Maps/layouts/" + map.layout);
            Need(layout != null, "no map");
            if (stage.dataRounds.Length == 5)
                Need(stage.silverStart + stage.dataRounds.Take(2).Sum(night => night.silverDropMax) >= Enumerable.Range(0, 3).Sum(level => BuildingService.GetBaseStatWithType(0, 31001, level, 0, EnumBase.BuildingStatTypeInCsv.BuildingCost)) + 4,
                    "the keep's oaths and a tower cannot be had by the third day");
            Need(map?.ground == stage.theme, "the map has another ground than the stage");
            var entries = stage.dataRounds.SelectMany(wave => wave.enemies).ToList();
            Need(entries.TrueForAll(entry => entry.spawnLocation >= 1 && entry.spawnLocation <= layout?.spawnPoints.Length), "enemies without a road");
            Need(stage.dataRounds.Select(wave => wave.waveNumber).SequenceEqual(Enumerable.Range(0, stage.dataRounds.Length)), "waves are not numbered from 0");
            foreach (var enemy in stage.Enemies)
                Need((U.IsBoss(enemy) || Assets.File($"GamePlay/Unit/unit_{enemy}", ".xml") != null) && Texts.Find("unit", $"unit_{enemy}") != null && CharacterService.GetStatConfig(U.GetUnitType(enemy), enemy, 1)[RPGStatType.Health] > 0, $"enemy {enemy} is not whole");
            foreach (var text in (string[])["twist", "hint"]) Need(Texts.Find("world_map", $"{text}_{origin}") != null, $"no {text}");
            Need(StageRewardBonusService.GetRewardVitoryPreview(stage.stageId).Length > 0 && StageRewardBonusService.GetRewardLose(stage.stageId, 0, 1).Length > 0, "no pay");
            Need(MapLand.Card(U.GetMap(origin)) is { } card && card.stages.Length >= origin % 1000 && card.marks.Length >= origin % 1000, "no place on the card of its map");
            Need(stage.HasBoss == (origin % 1000 == 5), "a boss waits at the end of each map, and nowhere else");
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
