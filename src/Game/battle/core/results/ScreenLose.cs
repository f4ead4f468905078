namespace Lanternhold;

/// <summary>The castle fell: what the player keeps, and where to grow stronger.</summary>
public sealed class ScreenLose : BattleResult
{
    /// <summary>Features that make the player stronger; those that are open are offered.</summary>
    static readonly FeatureType[] ways = [FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.CardEquipment, FeatureType.Pet];

    /// <summary>Features that pay for that; offered while something lies ready there.</summary>
    static readonly FeatureType[] gifts = [FeatureType.Quest, FeatureType.FreeReward, FeatureType.IdleReward];

    const int mostWays = 2;

    [Field(Required = true)] public Text waveText = null!;
    [Field(Required = true)] public Element waysTitle = null!, waysList = null!;

    /// <summary>Goes on where the last day began.</summary>
    [Field(Required = true)] public Button lastDayBtn = null!;

    /// <summary>That which can be played again; 0 for none.</summary>
    int lastNight;

    protected override string TitleKey => "defeat_title";
    protected override bool IsWon => false;

    protected override void Record()
    {
        ModeService.SetStagePlayingAfterLost(currentStage);
        lastNight = ResumeCampaignService.HasLastDay ? currentWave + 1 : 0;
        // the panel is as high as what is in it
        lastDayBtn.Object.SetActive(lastNight > 0);
    }

    protected override void OnPrepareSet()
    {
        base.OnPrepareSet();
        if (lastNight == 0) return;
        lastDayBtn.text = string.Format(Texts.Get("common", "last_day"), lastNight);
        lastDayBtn.Clicked = ResumeCampaignService.PlayLastDay;
        (onBtn.colours, onBtn.main, onBtn.text) = ("main=blue", false, Texts.Get("common", "from_start"));
    }

    public override Task OnPressPop()
    {
        ResumeCampaignService.End();
        return base.OnPressPop();
    }

    protected override bool Grant()
    {
        waveText.text = ModeService.ModeGamePlay.Names.GetOutcome() is { Length: > 0 } outcome ? outcome : string.Format(Texts.Get("common", "defeat_waves"), U.CountWord(currentWave), U.CountWord(ModeService.GetMaxWave()).ToLowerInvariant());
        var kept = ReceiveOwn([.. ModeService.GetWaveLoseBonusReward(currentStage, currentWave).Select(Raised)]);
        ResumeCampaignService.Lose(currentWave);
        rewards.Show(kept);
        rewardsFrame.Object.SetActive(kept.Length > 0);

        var open = Ways().Take(mostWays).ToList();
        waysTitle.Object.SetActive(open.Count > 0);
        waysList.Object.SetActive(open.Count > 0);
        waysList.Fill<StrongerRow, FeatureType>("Prefabs/stronger_row", open, (row, way) =>
        {
            row.SetData(way, isFirst: way == open[0]);
            row.go.Clicked = () => Leave(way).Forget("The way to grow stronger");
        });
        return kept.Length > 0;
    }

    /// <summary>First where something lies ready: gifts, then what they can pay.</summary>
    static IEnumerable<FeatureType> Ways()
    {
        static bool IsReady(FeatureType way) => Features.CountNews(FeatureService.GetWindow(way)) > 0;
        return gifts.Where(IsReady).Concat(ways.OrderByDescending(IsReady)).Where(way => FeatureService.IsUnlockFeature(way) && FeatureService.LeadsSomewhere(way));
    }

    protected override void GoOn() => ModeService.Replay(Price);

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
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(FeatureType feature, bool isFirst)
    {
        (drawing.picture, name.text, words.text) = (FeatureService.GetIcon(feature), FeatureService.GetName(feature), FeatureService.GetDescription(feature));
        badge.Count = Features.CountNews(FeatureService.GetWindow(feature));
        go.colours = isFirst ? "main=orange" : "main=blue";
    }
}
