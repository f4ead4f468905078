namespace Lanternhold;

/// <summary>The castle fell: what the player keeps, and where to grow stronger.</summary>
public sealed class ScreenLose : BattleResult
{
    /// <summary>Features that make the player stronger; those that are open are offered.</summary>
    static readonly FeatureType[] ways = [FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.CardEquipment, FeatureType.Pet];

    const int mostWays = 3;

    [Field(Required = true)] public Text waveText = null!;
    [Field(Required = true)] public Element waysTitle = null!, waysList = null!;

    protected override string TitleKey => "defeat_title";
    protected override bool IsWon => false;
    protected override void Record() => ModeService.SetStagePlayingAfterLost(currentStage);

    protected override bool Grant()
    {
        waveText.text = string.Format(Texts.Get("common", "defeat_waves"), U.CountWord(currentWave), U.CountWord(ModeService.GetMaxWave()).ToLowerInvariant());
        var kept = ReceiveOwn([.. ModeService.GetWaveLoseBonusReward(currentStage, currentWave).Select(Raised)]);
        rewards.Show(kept);
        rewardsFrame.Object.SetActive(kept.Length > 0);

        var open = ways.Where(way => FeatureService.IsUnlockFeature(way) && FeatureService.LeadsSomewhere(way)).Take(mostWays).ToList();
        waysTitle.Object.SetActive(open.Count > 0);
        waysList.Object.SetActive(open.Count > 0);
        waysList.Fill<StrongerRow, FeatureType>("Prefabs/stronger_row", open, (row, way) =>
        {
            row.SetData(way, isFirst: way == open[0]);
            row.go.Clicked = () => Leave(way).Forget("The way to grow stronger");
        });
        return kept.Length > 0;
    }

    protected override void GoOn() => ModeService.Replay(ModeService.GetRequireCost());

    async Task Leave(FeatureType way)
    {
        // whoever goes there needs no notice that it is open
        FeatureService.AddFeatureShowed(way);
        await OnPressPop();
        await UILoader.ShowModal(FeatureService.GetWindow(way));
    }
}

/// <summary>One way to come back stronger.</summary>
public sealed class StrongerRow : Panel
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, words = null!;
    [Field(Required = true)] public Button go = null!;

    public void SetData(FeatureType feature, bool isFirst)
    {
        (drawing.picture, name.text, words.text) = (FeatureService.GetIcon(feature), FeatureService.GetName(feature), FeatureService.GetDescription(feature));
        go.colours = isFirst ? "main=orange" : "main=blue";
    }
}
