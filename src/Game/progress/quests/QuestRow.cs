namespace Lanternhold;

/// <summary>An errand: how far it is, what it pays, and the way to it.</summary>
public sealed class QuestRow : Panel
{
    static readonly Tint done = new(255, 232, 150);

    [Field(Required = true)] public Image drawing = null!, check = null!;
    [Field(Required = true)] public Text name = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element rewards = null!;
    [Field(Required = true)] public Button claim = null!, go = null!;

    public void SetData(PlayerBaseQuest quests, BaseQuestData quest)
    {
        var (state, count) = (quests.GetState(quest), Math.Min(quests.GetProgress(quest), quest.required));
        tint = state == QuestState.Done ? done : Tint.White;
        opacity = state == QuestState.Claimed ? .6f : 1;
        (drawing.picture, name.text) = (quest.sprite, quest.GetDescription());
        (progress.value, progress.text) = ((float)count / quest.required, $"{U.FormatAmount(count)} / {U.FormatAmount(quest.required)}");
        progress.colours = state == QuestState.Doing ? "main=sky" : "main=green";
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", quests.GetRewards(quest), (view, reward) => view.SetData(reward));
        check.Object.SetActive(state == QuestState.Claimed);
        claim.Object.SetActive(state == QuestState.Done);
        // what is done here needs no way
        go.Object.SetActive(state == QuestState.Doing && quest.questGoToType is not (QuestGoToType.None or QuestGoToType.MainMenu));
        go.text = quest.questGoToType == QuestGoToType.ShowAdsQuest ? Texts.Get("quest", "watch") : Texts.Get("world_map", "go");
        claim.Clicked = () => quests.Claim(quest);
        go.Clicked = () =>
        {
            if (quest.questGoToType == QuestGoToType.ShowAdsQuest) Watch(quests, quest);
            else GoToService.QuestGoTo(quest.questGoToType).Forget($"The way to {quest.type}");
        };
    }

    static void Watch(PlayerBaseQuest quests, BaseQuestData quest) => AdsService.ShowRewardedVideo($"{quests.Location}", () =>
    {
        PublisherService.NotifyListener(quest.type, 1, quests.Location);
        EventManager.Emit(EventName.Quest.WatchAdsSuccessQuest);
    });
}
