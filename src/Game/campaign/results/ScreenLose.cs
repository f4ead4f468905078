namespace Lanternhold;

/// <summary>The castle fell: what the player keeps, and where to grow stronger.</summary>
public sealed class ScreenLose : BattleResult
{
    /// <summary>Features that make the player stronger; those that are open are offered.</summary>
    static readonly FeatureType[] ways = [FeatureType.BuildingResearch, FeatureType.ItemEquipment, FeatureType.CardEquipment, FeatureType.Pet];

    /// <summary>Features that pay for that; offered while something lies ready there.</summary>
    static readonly FeatureType[] gifts = [FeatureType.Quest, FeatureType.FreeReward, FeatureType.IdleReward];

    [Field(Required = true)] public Text waveText = null!;
    [Field(Required = true)] public Element waysTitle = null!, waysList = null!;

    /// <summary>Goes on where the last day began.</summary>
    [Field(Required = true)] public Button lastDayBtn = null!;

    /// <summary>Seconds after which he gets out, whatever became of the picture.</summary>
    const float patience = 5;

    readonly double begun = Time.UnscaledNow;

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
        lastDayBtn.text = Texts.Get("common", "last_day", lastNight);
        lastDayBtn.Clicked = ResumeCampaignService.PlayLastDay;
        (onBtn.colours, onBtn.main, onBtn.text) = ("main=blue", false, Texts.Get("common", "from_start"));
    }

    /// <summary>Whoever wanted to pause the fight as it ended has not read anything yet.</summary>
    public override Task OnPressPop()
    {
        if (!HasArrived && Time.UnscaledNow < begun + patience) return Task.CompletedTask;
        // nights that were won wait for who grows stronger at home
        if (lastNight > 0) ResumeCampaignService.LeaveForLater(ModeService.ModeType);
        else ResumeCampaignService.End();
        return base.OnPressPop();
    }

    protected override bool Grant()
    {
        waveText.text = ModeService.ModeGamePlay.Names.GetOutcome() is { Length: > 0 } outcome ? outcome : Texts.Get("common", "defeat_waves", U.CountWord(currentWave), U.CountWord(ModeService.GetMaxWave()).ToLowerInvariant());
        var kept = ReceiveOwn([.. ModeService.GetWaveLoseBonusReward(currentStage, currentWave).Select(ModeService.Raised)]);
        ResumeCampaignService.Lose(currentWave);
        var paid = RewardsService.FixDuplicateRewardsArray([.. kept, .. ReceiveEarned()]);
        rewards.Show(paid);
        rewardsFrame.Object.SetActive(paid.Length > 0);

        ShowWay();
        return kept.Length > 0;
    }

    /// <summary>One thing that helps: to be had here if there is such, or else where to find it.</summary>
    void ShowWay()
    {
        var help = Features.GetHelp(static feature => feature.Type is not { } type || !gifts.Contains(type));
        List<FeatureType> ways = [.. Ways().Take(1)];
        var isAny = help != null || ways.Count > 0;
        waysTitle.Object.SetActive(isAny);
        waysList.Object.SetActive(isAny);
        waysList.Fill<StrongerRow, int>("Prefabs/stronger_row", isAny ? [0] : [], (row, _) =>
        {
            if (help != null)
            {
                row.Offer(help);
                return;
            }
            row.SetData(ways[0]);
            row.go.Clicked = () => Leave(ways[0]).Forget("The way to grow stronger");
        });
    }

    /// <summary>First where something lies ready: gifts, then what they can pay.</summary>
    static IEnumerable<FeatureType> Ways()
    {
        static bool IsReady(FeatureType way) => Features.CountNews(FeatureService.GetWindow(way)) > 0;
        return gifts.Where(IsReady).Concat(ways.OrderByDescending(IsReady)).Where(way => FeatureService.IsUnlockFeature(way) && FeatureService.LeadsSomewhere(way));
    }

    /// <summary>Nights that were won are not thrown away in passing.</summary>
    protected override void GoOn()
    {
        if (lastNight < 2) ModeService.Replay(Price);
        else UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("common", "from_start"), Texts.Get("common", "from_start_words", lastNight), () => ModeService.Replay(Price)) { isHarmful = true }).Forget("Whether to begin anew");
    }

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
    [Field(Required = true)] public Panel frame = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, words = null!;
    [Field(Required = true)] public Button go = null!;
    [Field(Required = true)] public Badge badge = null!;

    [Field(Required = true)] public Element done = null!;

    public void SetData(QuickHelp help)
    {
        (drawing.picture, name.text, words.text, go.text, badge.Count) = (help.Picture, help.Name, help.Words, help.Press, 0);
        frame.colours = IconView.FrameColours((int)help.Rarity);
        go.ShowPrice(help.Price);
    }

    /// <summary>One press takes it. It stays to be seen: the next one waits for the next battle.</summary>
    public void Offer(QuickHelp help)
    {
        SetData(help);
        go.Clicked = () =>
        {
            if (!go.interactable) return;
            help.Take();
            Done();
        };
    }

    /// <summary>It was taken.</summary>
    public void Done()
    {
        go.Object.SetActive(false);
        done.Object.SetActive(true);
        done.Object.Swell(1.6f, .4f).On(Clock.Unscaled);
        drawing.Object.Swell(1.4f, .4f).On(Clock.Unscaled);
        SoundManager.Play(SoundUI.sfx_ui_claim);
    }

    public void SetData(FeatureType feature)
    {
        (drawing.picture, name.text, words.text) = (FeatureService.GetIcon(feature), FeatureService.GetName(feature), FeatureService.GetDescription(feature));
        badge.Count = Features.CountNews(FeatureService.GetWindow(feature));
    }
}
