namespace Lanternhold;

/// <summary>Errands of today, of this week and the long ones, and the chests that they open.</summary>
public sealed class ScreenQuest : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Text point = null!, patient = null!, nearest = null!, time = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element chests = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Button claimAll = null!;

    static readonly RowKind row = new(176, static parent => Assets.Load<Template>("Prefabs/quest_row")!.Create(parent));

    PlayerBaseQuest Quests => QuestService.Lists[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        Player.Get<PlayerDailyQuest>().Fill();
        // who looks at today's errands is here today
        PublisherService.NotifyListener(SubjectType.Login, 1, QuestLocation.DailyQuest);
        UpdateOn(EventName.Resources.UpdateResource, EventName.Quest.WatchAdsSuccessQuest, EventName.Time.ResetDailyFeature, EventName.Time.ResetWeeklyFeature);
        claimAll.Clicked = () => Quests.ClaimAll();
        tabs.Load([Texts.Get("quest", "today"), Texts.Get("quest", "week"), Texts.Get("quest", "long")], _ =>
        {
            list.GoTo(Vector2.Zero);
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
        var shown = quests.GetListQuest();
        list.Load(shown.Count, row, (view, i) => view.Get<QuestRow>()!.SetData(quests, shown[i]));
        // what was paid may be enough for something behind another door
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    void ShowChests(PlayerBaseQuest quests)
    {
        var recurring = quests as PlayerRecurringQuest;
        var (done, all) = recurring == null ? quests.CountClaimed() : (recurring.ChestPoint, recurring.Chests is [.., var last] ? last.chestPoint : 1);
        (point.text, progress.value) = ($"{done}", (float)done / all);
        patient.Object.SetActive(recurring == null);
        nearest.text = recurring == null && quests.GetNearest() is { } next ? string.Format(Texts.Get("quest", "nearest"), next.GetDescription()) : "";
        chests.Fill<QuestChest, ChestQuestConfig>("Prefabs/quest_chest", recurring?.Chests ?? [], (view, chest) => view.SetData(recurring!, chest));
    }

    protected override void OnSecond()
    {
        if (Quests is PlayerRecurringQuest recurring) time.text = string.Format(Texts.Get("quest", "new"), TimeUtils.ToTimeSpanString2(recurring.TimeLeft));
        else
        {
            var (done, all) = Quests.CountClaimed();
            time.text = string.Format(Texts.Get("quest", "done"), done, all);
        }
    }
}
