namespace Lanternhold;

/// <summary>An errand: how far it is, what it pays, and the way to it.</summary>
public sealed class QuestRow : Panel
{
    static readonly Tint done = new(255, 232, 150);

    /// <summary>Heights of its name alone, and above some words; and the sizes that both can still be read in.</summary>
    const float alone = 80, line = 50, least = 30, leastWords = 25;

    float wide;

    [Field(Required = true)] public Image drawing = null!, check = null!;
    [Field(Required = true)] public Text name = null!, words = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element rewards = null!;
    [Field(Required = true)] public Button claim = null!, go = null!;

    public void SetData(PlayerBaseQuest quests, BaseQuestData quest)
    {
        var (state, count) = (quests.GetState(quest), Math.Min(quests.GetProgress(quest), quest.required));
        tint = state == QuestState.Done ? done : Tint.White;
        opacity = state == QuestState.Claimed ? .6f : 1;
        // nobody has to watch anything for it any more
        var isFilm = quest.questGoToType == QuestGoToType.ShowAdsQuest;
        (drawing.picture, name.text, words.text) = quest.IsGift ? ("gift", Texts.Get("quest", "WatchQuestAds_free"), "") : (quest.sprite, quest.GetDescription(), quest.Words);
        MakeRoom();
        (progress.value, progress.text) = ((float)count / quest.required, $"{U.FormatAmount(count)} / {U.FormatAmount(quest.required)}");
        progress.colours = state == QuestState.Doing ? "main=sky" : "main=green";
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", quests.GetRewards(quest), (view, reward) => view.SetData(reward));
        check.Object.SetActive(state == QuestState.Claimed);
        claim.Object.SetActive(state == QuestState.Done);
        // what is done here needs no way
        go.Object.SetActive(state == QuestState.Doing && quest.questGoToType is not (QuestGoToType.None or QuestGoToType.MainMenu));
        go.text = isFilm ? Texts.Get("quest", "watch") : Texts.Get("world_map", "go");
        claim.Clicked = () => quests.Claim(quest);
        go.Clicked = () =>
        {
            if (isFilm) Watch(quests, quest);
            else GoToService.QuestGoTo(quest.questGoToType).Forget($"The way to {quest.type}");
        };
    }

    public override void OnFrame() { if (wide != name.Box.Width) MakeRoom(); }

    /// <summary>What is said beside a name is left out where one of them would need a second line.</summary>
    void MakeRoom()
    {
        wide = name.Box.Width;
        var hasRoom = words.text != "" && Fonts.Measure(FontFace.Body, least, name.text) < wide && Fonts.Measure(FontFace.Body, leastWords, words.text) < wide;
        words.Object.SetActive(hasRoom);
        name.height = hasRoom ? line : alone;
    }

    static void Watch(PlayerBaseQuest quests, BaseQuestData quest) => AdsService.ShowRewardedVideo($"{quests.Location}", () =>
    {
        PublisherService.NotifyListener(quest.type, 1, quests.Location);
        EventManager.Emit(EventName.Quest.WatchAdsSuccessQuest);
    });
}
