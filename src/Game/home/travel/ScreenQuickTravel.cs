namespace Lanternhold;

/// <summary>All that waits in the country, for those who don't want to ride there: finds, stories, and stages.</summary>
public sealed class ScreenQuickTravel : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public List<QuickTravelPage> pages = [];
    [Field(Required = true)] public Text nothing = null!;

    QuickTravelPage Page => pages[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.HomeMap.UpdateUnits, EventName.Ui.PopModalHomeCheck);
        tabs.Load([.. pages.Select(static page => page.Title)], _ => UpdateView(), Math.Max(0, pages.FindIndex(static page => page.CountNews() > 0)));
    }

    protected override void UpdateView()
    {
        foreach (var page in pages) page.Object.SetActive(page == Page);
        nothing.Object.SetActive(Page.Show() == 0);
        for (var i = 0; i < pages.Count; i++) tabs.Tabs[i].badge?.Count = pages[i].CountNews();
    }

    protected override void OnSecond() => Page.OnSecond();
}

/// <summary>Finds: what is ready first, then what takes its time.</summary>
public sealed class QuickTravelGatheringContainer : QuickTravelPage
{
    public override string Title => Texts.Get("home", "travel_finds");
    public override int CountNews() => HomeGatheringSpotService.CountNews();

    static readonly RowKind row = Row(220, "Prefabs/quick_travel_gathering");

    [Field(Required = true)] public Text textFreeGatheringSlot = null!, textInUseGatheringSlot = null!, textNumberSpot = null!;

    public override int Show()
    {
        (textFreeGatheringSlot.text, textInUseGatheringSlot.text) = ($"{Texts.Get("home", "gathering_idle_team")} {HomeGatheringSpotService.GetNumberFreeGatheringTeam()}",
            $"{Texts.Get("home", "gathering_doing_team")} {HomeGatheringSpotService.GetNumberInUseGatheringTeam()}");
        List<HomeGatheringSpotProgress> spots = [.. HomeGatheringSpotService.GetProgressPlayerDataList().Where(static spot => spot.Config != null)
            .OrderByDescending(static spot => spot.IsReady).ThenByDescending(static spot => spot.IsDoing).ThenByDescending(static spot => spot.Config!.spotRarity)];
        textNumberSpot.text = $"{Texts.Get("home", "home_number_limited_gathering_spot")} {spots.Count}/{HomeGatheringSpotService.GetMaxNumberGatheringSpot()}";
        list.Load(spots.Count, row, (view, i) => view.Get<QuickTravelGatheringViewItem>()!.SetData(spots[i]));
        OnSecond();
        return spots.Count;
    }

    public override void OnSecond()
    {
        ShowNext(HomeGatheringSpotService.GetNextRandomDuration());
        foreach (var (_, view) in list.Rows) view.Get<QuickTravelGatheringViewItem>()!.OnSecond();
    }
}

public sealed class QuickTravelGatheringViewItem : Panel
{
    [Field(Required = true)] public Panel imageBgRarity = null!;
    [Field(Required = true)] public Image imageGatheringIcon = null!;
    [Field(Required = true)] public Text textGatheringTitle = null!, containerComplete = null!;
    [Field(Required = true)] public RewardsView gatheringRewardView = null!;
    [Field(Required = true)] public Button buttonGoTo = null!;
    [Field(Required = true)] public Bar sliderTimeRunning = null!;
    [Field(Required = true)] public Badge noti = null!;

    HomeGatheringSpotProgress spot = null!;

    public void SetData(HomeGatheringSpotProgress spot)
    {
        this.spot = spot;
        imageBgRarity.colours = IconView.FrameColours((int)spot.Config!.spotRarity);
        (imageGatheringIcon.picture, textGatheringTitle.text) = ($"Graphics/BannerGathering/banner_gathering_{spot.gatheringSpotId}", Texts.Get("home", $"gathering_title_{spot.gatheringSpotId}"));
        gatheringRewardView.InitOrUpdateView(spot.GetRewards());
        buttonGoTo.Clicked = () => HomeGatheringSpotService.Show(spot.spawnPointId);
        noti.Count = spot.IsReady || spot.IsWaiting && HomeGatheringSpotService.GetNumberFreeGatheringTeam() > 0 ? 1 : 0;
        containerComplete.Object.SetActive(spot.IsReady);
        sliderTimeRunning.Object.SetActive(spot.IsDoing || spot.IsGrowing);
        OnSecond();
    }

    public void OnSecond()
    {
        // while nobody is there to go it can only be looked at
        (buttonGoTo.text, buttonGoTo.icon, buttonGoTo.colours) = spot.IsWaiting && HomeGatheringSpotService.NextTeam is { TimeLeft: > 0 and var left }
            ? (TimeUtils.ToTimeSpanString2(left), "hourglass", "main=blue") : (Texts.Get("home", "go_there"), "", "main=orange");
        if (spot is { IsDoing: true, RewardConfig: { } config }) (sliderTimeRunning.value, sliderTimeRunning.text) = (1 - (float)spot.TimeLeft / config.duration, TimeUtils.ToTimeSpanString2(spot.TimeLeft));
        else if (spot.IsGrowing) (sliderTimeRunning.value, sliderTimeRunning.text) = (1 - (float)spot.TimeToGrow / HomeGatheringSpotService.Common.timeToGrow, TimeUtils.ToTimeSpanString2(spot.TimeToGrow));
    }
}

/// <summary>Meetings and quests. One that has ended can be told again, for its other ends.</summary>
public sealed class QuickTravelStoryContainer : QuickTravelPage
{
    public override string Title => Texts.Get("home", "travel_stories");
    public override int CountNews() => HomeFeature.CountStories();

    static readonly RowKind row = Row(230, "Prefabs/quick_travel_story");

    [Field(Required = true)] public Text textNumberEvent = null!;
    [Field(Required = true)] public Button buttonFilterAll = null!, buttonFilterQuest = null!, buttonFilterEvent = null!;

    bool isQuest = true, isEvent = true;

    public override void OnCreate()
    {
        base.OnCreate();
        buttonFilterAll.Clicked = () => Filter(true, true);
        buttonFilterQuest.Clicked = () => Filter(true, false);
        buttonFilterEvent.Clicked = () => Filter(false, true);
    }

    void Filter(bool quest, bool meeting)
    {
        (isQuest, isEvent) = (quest, meeting);
        Show();
    }

    public override int Show()
    {
        string Colours(bool isOn) => isOn ? "main=orange" : "main=blue";
        (buttonFilterAll.colours, buttonFilterQuest.colours, buttonFilterEvent.colours) = (Colours(isQuest && isEvent), Colours(isQuest && !isEvent), Colours(!isQuest && isEvent));
        var meetings = HomeEventService.GetHomeEventLocationPlayerDataList();
        textNumberEvent.text = $"{Texts.Get("home", "home_number_limited_event")} {meetings.Count}/{HomeEventService.GetMaxNumberEvent()}";
        List<object> stories = [];
        if (isQuest) stories.AddRange(HomeHiddenRewardQuestService.Waiting);
        if (isEvent) stories.AddRange(meetings.Where(static one => HomeEventService.GetHomeEventConfig(one.homeEventId) != null));
        // what he knows comes after all that is new
        if (isQuest) stories.AddRange(HomeHiddenRewardQuestService.GetQuestConfigArr().Where(static quest => HomeHiddenRewardQuestService.IsFinishQuest(quest.questId))
            .OrderBy(static quest => HomeHiddenRewardQuestService.GetProgress(quest.questId)!.resultIdList.Count));
        list.Load(stories.Count, row, (view, i) => view.Get<QuickTravelStoryViewItem>()!.SetData(stories[i]));
        OnSecond();
        return stories.Count;
    }

    public override void OnSecond() => ShowNext(HomeEventService.GetNextRandomEventDuration());
}

public sealed class QuickTravelStoryViewItem : Panel
{
    [Field(Required = true)] public Text textStoryName = null!, textStoryType = null!;
    [Field(Required = true)] public StoryPicture banner = null!;
    [Field(Required = true)] public Button buttonGoTo = null!;
    [Field(Required = true)] public Row containerOptionTick = null!;

    /// <param name="story">A meeting, or a quest.</param>
    public void SetData(object story)
    {
        containerOptionTick.Object.SetActive(story is HomeHiddenRewardQuestConfig);
        if (story is HomeHiddenRewardQuestConfig quest) Show(quest);
        else if (story is HomeEventLocation one && HomeEventService.GetHomeEventConfig(one.homeEventId) is { } meeting)
            Show(meeting.Name, meeting.Picture(1), "event", meeting.dialogConfig.GetGain(static _ => true), isNew: true, () => HomeEventService.GotoEvent(one.spawnPointId));
    }

    void Show(HomeHiddenRewardQuestConfig quest)
    {
        var ends = HomeHiddenRewardQuestService.GetProgress(quest.questId)?.resultIdList ?? [];
        // a tick for each end that is known, the others are still to be found
        containerOptionTick.Fill<Image, bool>("Prefabs/story_end", [.. quest.resultConfigArr.Select((_, i) => i < ends.Count)], (tick, isKnown) => tick.opacity = isKnown ? 1 : .25f);
        Show(quest.Name, quest.Picture, "quest", quest.GetGain(end => !ends.Contains(end.resultId)), ends.Count == 0, () => HomeHiddenRewardQuestService.Show(quest.questId));
    }

    void Show(string name, string about, string type, string gain, bool isNew, Action begin)
    {
        (textStoryName.text, textStoryType.text) = (name, $"{Texts.Get("home", $"story_type_{type}")}: {gain}");
        banner.Show(about);
        (buttonGoTo.text, buttonGoTo.colours, buttonGoTo.Clicked) = (Texts.Get("home", isNew ? "story_begin" : "story_other_end"), isNew ? "main=orange" : "main=blue", begin);
    }
}

/// <summary>The stages: the next locked one, then what can be played, the newest first.</summary>
public sealed class QuickTravelCampaignContainer : QuickTravelPage
{
    public override string Title => Texts.Get("home", "travel_stages");

    static readonly RowKind row = Row(210, "Prefabs/quick_travel_campaign");

    [Field(Required = true)] public Text textCompleteCount = null!;

    public override int Show()
    {
        var (stages, hour) = (HomeCampaignService.GetCurrentStageIdList(), HomeCampaignService.currentDifficulty);
        StageStatus Status(int stage) => HomeCampaignService.GetStatus(stage, hour);
        textCompleteCount.text = Texts.Get("home", "campaign_complete", stages.Count(stage => Status(stage) == StageStatus.Passed), stages.Count);
        List<int> shown = [.. stages.Where(stage => Status(stage) == StageStatus.Lock).Take(1), .. stages.Where(stage => Status(stage) != StageStatus.Lock).OrderBy(Status).ThenByDescending(static stage => stage)];
        list.Load(shown.Count, row, (view, i) => view.Get<QuickTravelCampaignViewItem>()!.SetData(shown[i], hour));
        return shown.Count;
    }
}

public sealed class QuickTravelCampaignViewItem : Panel
{
    /// <summary>So many rewards have room; the window before the battle shows all.</summary>
    const int most = 4;

    [Field(Required = true)] public Panel bgFrameCurrent = null!;
    [Field(Required = true)] public Image imageStageIcon = null!;
    [Field(Required = true)] public Text textStageTitle = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;
    [Field(Required = true)] public Button buttonGoTo = null!;

    public void SetData(int stage, Difficulty hour)
    {
        var status = HomeCampaignService.GetStatus(stage, hour);
        var own = WorldMapService.StageDifficultyId(stage, hour);
        bgFrameCurrent.Object.SetActive(own == WorldMapService.stagePlaying);
        imageStageIcon.picture = $"Graphics/IconFlagMap/flag_diff_{(WorldMapService.GetWorldMapConfigWithStageId(stage).HasBoss ? "boss_" : "")}{(int)hour}{(status == StageStatus.Lock ? "_disable" : "")}";
        textStageTitle.text = WorldMapService.GetFullLocalize(own);
        rewardsView.InitOrUpdateView([.. StageRewardBonusService.GetRewardVitoryPreview(own).Take(most)]);
        (buttonGoTo.text, buttonGoTo.icon, buttonGoTo.colours) = status == StageStatus.Lock ? ("", "lock", "main=grey") : (Texts.Get("home", "go_there"), "", "main=orange");
        buttonGoTo.Clicked = () => StageMark.Pick(stage);
    }
}
