namespace Lanternhold;

/// <summary>After a win, what is new: a feature, the next map or the next stage.</summary>
public sealed class CampaignProgress : Column
{
    [Field(Required = true)] public Text newsTitle = null!, newsWords = null!;
    [Field(Required = true)] public Element news = null!;
    [Field(Required = true)] public Image icon = null!;

    /// <summary>Call it when the win has been counted.</summary>
    public void UpdateView()
    {
        Object.SetActive(ModeService.ModeType == ModeType.Campaign);
        if (!Object.ActiveSelf) return;
        var stage = ModeService.CurrentStage;
        var next = WorldMapService.GetNextStage(stage);
        var isFirst = WorldMapService.playerWorldMap.GetPassedCount(stage) == 1;
        if (isFirst && WorldMapService.GetOpened(stage) is var (picture, name, words))
        {
            // home has no need to open a window for it
            foreach (var feature in FeatureService.GetFeatureUnlockReward(stage).Where(feature => FeatureService.GetName(feature) == name)) FeatureService.Tell(feature);
            (icon.picture, newsTitle.text, newsWords.text) = (picture, $"{Texts.Get("world_map", "now_open")}: {name}", words);
        }
        else if (WorldMapService.GetStageStatus(next) == StageStatus.Lock) news.Object.SetActive(false);
        else if (isFirst && WorldMapService.MapId(next) != WorldMapService.MapId(stage))
            (icon.picture, newsTitle.text, newsWords.text) = ("map", WorldMapService.MapName(next), Texts.Get("world_map", "map_open"));
        else
            (icon.picture, newsTitle.text, newsWords.text) = ("signpost", Texts.Get("world_map", "next_stage", WorldMapService.GetFullLocalizeWithoutDiff(next)),
                Texts.Get("world_map", $"twist_{WorldMapService.StageDifficultyOriginId(next)}"));
    }
}
