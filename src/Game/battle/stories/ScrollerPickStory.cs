namespace Lanternhold;

/// <summary>The stranger opens his suitcase. One thing can be taken, or none; he unpacks others when he is asked nicely.</summary>
public sealed class ScrollerPickStory : ModalCommon
{
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Row cards = null!, films = null!;
    [Field(Required = true)] public Button other = null!;

    bool isPicked;
    float full;

    protected override void OnPrepareSet()
    {
        full = panel!.height;
        other.Clicked = () => { if (!isPicked) StoryService.OtherCards.Ask(Deal); };
        StoryService.Open();
        SoundManager.PlaySoundGamePlay("stranger_offers");
        SoundManager.PlayMusic("story_event", true);
        UpdateView();
    }

    public override void OnDestroy()
    {
        if (Scenes.Find<NightAndDayManager>() is { isStartNight: false } && !ModeService.IsShowBattleResult) BattleManager.PlayMusicOfDay();
        base.OnDestroy();
    }

    protected override void UpdateView()
    {
        if (StoryService.CurrentStoryPrepare is not { } offer) return;
        words.text = Texts.Get("story", $"scene_{offer.classId}");
        Fill(cards, "pick_story", offer.storyList.FindAll(static option => option.Config.storyPick == PickStoryType.Free));
        var more = offer.storyList.FindAll(static option => option.Config.storyPick == PickStoryType.Ads);
        Fill(films, "pick_story_film", more);
        panel!.height = more.Count > 0 ? full : full - films.height;
        StoryService.OtherCards.Show(other);
    }

    void Fill(Row row, string card, List<StoryOption> options) =>
        row.Fill<PickStoryView, StoryOption>("Prefabs/" + card, options, (view, option) => view.SetData(option, () => { if (HasArrived) Take(option); else view.Refuse(); }));

    void Deal()
    {
        SoundManager.PlaySoundGamePlay("stranger_offers");
        UpdateView();
    }

    void Take(StoryOption option)
    {
        if (isPicked) return;
        if (option.Config.storyPick == PickStoryType.Ads) AdsService.ShowRewardedVideo("PickStoryView", Taken);
        else Taken();

        void Taken()
        {
            if (isPicked) return;
            isPicked = true;
            UILoader.PopModal(Object.Name).Forget("The end of a deal");
            StoryService.AddStory(option);
        }
    }
}

/// <summary>One of his things, in the colours of its rarity. The templates are "Prefabs/pick_story", and "pick_story_film" for what he gives for a film.</summary>
public sealed class PickStoryView : Button
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text title = null!, words = null!;

    /// <summary>On what is given for a film: its sign, or for who has none any more the same word as on the others.</summary>
    [Field] public Image? film;
    [Field] public Text? take;

    public void SetData(StoryOption option, Action pick)
    {
        film?.Object.SetActive(!AdsService.HasNoAds);
        take?.Object.SetActive(AdsService.HasNoAds);
        colours = IconView.FrameColours(option.Rarity);
        (drawing.picture, title.text, words.text) = (option.IconPath, option.Name, option.GetLocalizeStory("#2A5F1E"));
        Clicked = pick;
    }
}
