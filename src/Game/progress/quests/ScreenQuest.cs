namespace Lanternhold;

/// <summary>Errands of today, of this week and the long ones, and the chests that they open.</summary>
public sealed class ScreenQuest : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Text point = null!, patient = null!, time = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element chests = null!, list = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Button claimAll = null!;

    PlayerBaseQuest Quests => QuestService.Lists[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        Player.Get<PlayerDailyQuest>().Fill();
        UpdateOn(EventName.Resources.UpdateResource, EventName.Quest.WatchAdsSuccessQuest, EventName.Time.ResetDailyFeature, EventName.Time.ResetWeeklyFeature);
        claimAll.Clicked = () => Quests.ClaimAll();
        tabs.Load([Texts.Get("quest", "today"), Texts.Get("quest", "week"), Texts.Get("quest", "long")], _ =>
        {
            scroll.GoTo(Vector2.Zero);
            UpdateView();
        }, Math.Max(0, Array.FindIndex(QuestService.Lists, quests => quests.CountWaiting() > 0)));
    }

    protected override void UpdateView()
    {
        var (quests, lists) = (Quests, QuestService.Lists);
        for (var i = 0; i < lists.Length; i++) tabs.Tabs[i].badge?.Count = lists[i].CountWaiting();
        ShowChests(quests);
        OnSecond();
        claimAll.Object.SetActive(quests.CountWaiting() > 1);
        list.Fill<QuestRow, BaseQuestData>("Prefabs/quest_row", quests.GetListQuest(), (row, quest) => row.SetData(quests, quest));
        // what was paid may be enough for something behind another door
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    void ShowChests(PlayerBaseQuest quests)
    {
        var recurring = quests as PlayerRecurringQuest;
        var (done, all) = recurring == null ? quests.CountClaimed() : (recurring.ChestPoint, recurring.Chests[^1].chestPoint);
        (point.text, progress.value) = ($"{done}", (float)done / all);
        patient.Object.SetActive(recurring == null);
        chests.Fill<QuestChest, ChestQuestConfig>("Prefabs/quest_chest", recurring?.Chests ?? [], (view, chest) => view.SetData(recurring!, chest));
    }

    protected override void OnSecond() => time.text = Quests is PlayerRecurringQuest recurring ? string.Format(Texts.Get("quest", "new"), TimeUtils.ToTimeSpanString2(recurring.TimeLeft))
        : string.Format(Texts.Get("quest", "done"), Quests.CountClaimed().Claimed, Quests.CountClaimed().All);
}

/// <summary>An errand: how far it is, what it pays, and the way to it.</summary>
public sealed class QuestRow : Panel
{
    [Field(Required = true)] public Image drawing = null!, check = null!;
    [Field(Required = true)] public Text name = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element rewards = null!;
    [Field(Required = true)] public Button claim = null!, go = null!;

    public void SetData(PlayerBaseQuest quests, BaseQuestData quest)
    {
        var (state, done) = (quests.GetState(quest), Math.Min(quests.GetProgress(quest), quest.required));
        (drawing.picture, name.text) = (quest.sprite, quest.GetDescription());
        (progress.value, progress.text) = ((float)done / quest.required, $"{U.FormatNumber(done)} / {U.FormatNumber(quest.required)}");
        progress.colours = state == QuestState.Doing ? "main=sky" : "main=green";
        rewards.Fill<QuestReward, Reward>("Prefabs/quest_reward", quests.GetRewards(quest), (view, reward) => view.SetData(reward));
        check.Object.SetActive(state == QuestState.Claimed);
        claim.Object.SetActive(state == QuestState.Done);
        // what is done here needs no way
        go.Object.SetActive(state == QuestState.Doing && quest.questGoToType != QuestGoToType.None);
        claim.Clicked = () => quests.Claim(quest);
        go.Clicked = () => (quest.questGoToType == QuestGoToType.ShowAdsQuest ? Watch(quests, quest) : GoToService.QuestGoTo(quest.questGoToType)).Forget($"The way to {quest.type}");
    }

    static async Task Watch(PlayerBaseQuest quests, BaseQuestData quest)
    {
        if (!await AdsService.ShowRewardedVideo($"{quests.Location}")) return;
        PublisherService.NotifyListener(quest.type, 1, quests.Location);
        EventManager.Emit(EventName.Quest.WatchAdsSuccessQuest);
    }
}

public sealed class QuestReward : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    public void SetData(Reward reward) => (drawing.picture, number.text) = (reward.GetResource().ResourceKey, U.FormatNumber(reward.resNumber));
}

/// <summary>A chest above the bar, where it opens. Before and after that a press tells what is in it.</summary>
public sealed class QuestChest : Button
{
    [Field(Required = true)] public Image drawing = null!, glow = null!, check = null!;
    [Field(Required = true)] public Text point = null!;
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(PlayerRecurringQuest quests, ChestQuestConfig chest)
    {
        var state = quests.GetChestState(chest);
        anchorMin = anchorMax = new((float)chest.chestPoint / quests.Chests[^1].chestPoint, 1);
        point.text = $"{chest.chestPoint}";
        drawing.faded = state == ChestState.Locked;
        drawing.Object.LocalScale = new(state == ChestState.Open ? 1.2f : 1);
        glow.Object.SetActive(state == ChestState.Open);
        check.Object.SetActive(state == ChestState.Claimed);
        badge.Count = state == ChestState.Open ? 1 : 0;
        Clicked = () =>
        {
            if (quests.Claim(chest)) return;
            var things = chest.GetRewards().Select(reward => $"{reward.GetResource().GetNameLocalize()} {U.FormatNumber(reward.resNumber)}");
            UILoader.ShowNotificationWithIcon(string.Format(Texts.Get("quest", "chest"), chest.chestPoint, string.Join(", ", things)), "chest");
        };
    }
}
