namespace Lanternhold;

/// <summary>After a win, what is new: the next map with its land, a feature, or the next stage.</summary>
public sealed class CampaignProgress : Column
{
    [Field(Required = true)] public Text newsTitle = null!, newsWords = null!;
    [Field(Required = true)] public Element news = null!;
    [Field(Required = true)] public Image icon = null!;

    /// <summary>The land that lies open now: the reward of a beaten boss.</summary>
    [Field(Required = true)] public Element land = null!;
    [Field(Required = true)] public StagePicture country = null!;
    [Field(Required = true)] public Text landName = null!, landWords = null!;

    const float rising = .6f;

    public bool OpensMap { get; private set; }

    /// <summary>The picture of what has just opened at home, if anything has.</summary>
    public string? NewAtHome { get; private set; }

    /// <summary>Call it when the win has been counted.</summary>
    public void UpdateView()
    {
        Object.SetActive(ModeService.ModeType == ModeType.Campaign);
        if (!Object.ActiveSelf) return;
        var stage = ModeService.CurrentStage;
        var next = WorldMapService.GetNextStage(stage);
        var isFirst = WorldMapService.playerWorldMap.GetPassedCount(stage) == 1;
        var isClosed = WorldMapService.GetStageStatus(next) == StageStatus.Lock;
        OpensMap = isFirst && !isClosed && WorldMapService.MapId(next) != WorldMapService.MapId(stage);
        land.Object.SetActive(OpensMap);
        if (OpensMap)
        {
            country.SetData(next);
            country.Object.LocalScale = Vector2.Zero;
            (landName.text, landWords.text) = (WorldMapService.MapName(next), Texts.Get("world_map", $"map_{WorldMapService.MapId(next)}_des"));
        }
        if (isFirst && WorldMapService.GetOpened(stage) is var (picture, name, words))
        {
            // home has no need to open a window for it
            foreach (var feature in FeatureService.GetFeatureUnlockReward(stage).Where(feature => FeatureService.GetName(feature) == name))
            {
                FeatureService.Tell(feature);
                NewAtHome = picture;
            }
            (icon.picture, newsTitle.text, newsWords.text) = (picture, Texts.Get("world_map", "now_open_name", name), words);
        }
        else if (isClosed || OpensMap) news.Object.SetActive(false);
        else
            (icon.picture, newsTitle.text, newsWords.text) = ("signpost", Texts.Get("world_map", "next_stage", WorldMapService.GetFullLocalizeWithoutDiff(next)),
                Texts.Get("world_map", $"twist_{WorldMapService.StageDifficultyOriginId(next)}"));
    }
    /// <summary>The new land rises out of the sea.</summary>
    public void Rise(float after)
    {
        if (OpensMap) country.Object.ScaleTo(1, rising).With(Ease.OutBack).On(Clock.Unscaled).After(after);
    }
}
