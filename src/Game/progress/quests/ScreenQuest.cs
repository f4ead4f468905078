namespace Lanternhold;

/// <summary>Lists of errands, a page each, and the chests that they open where there are some.</summary>
public abstract class ScreenErrands : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Text time = null!;
    /// <summary>How many were paid, and the chests along a bar.</summary>
    [Field] public Text? point, patient, nearest;
    [Field] public Bar? progress;
    [Field] public Element? chests;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Button claimAll = null!;

    static readonly RowKind row = new(176, static parent => Assets.Load<Template>("Prefabs/quest_row")!.Create(parent));

    PlayerBaseQuest[] lists = [];

    PlayerBaseQuest Quests => lists[Math.Max(0, tabs.current)];

    /// <summary>The lists, and the keys of their names in "quest".</summary>
    protected abstract (PlayerBaseQuest List, string Name)[] Pages { get; }

    protected override void OnPrepareSet()
    {
        var pages = Pages;
        lists = [.. pages.Select(page => page.List)];
        // who looks at today's errands is here today
        foreach (var today in lists.Where(list => list is PlayerDailyQuest or PlayerDayQuest)) PublisherService.NotifyListener(SubjectType.Login, 1, today.Location);
        UpdateOn(EventName.Resources.UpdateResource, EventName.Quest.WatchAdsSuccessQuest, EventName.Time.ResetDailyFeature, EventName.Time.ResetWeeklyFeature);
        claimAll.Clicked = () => Quests.ClaimAll();
        tabs.Object.SetActive(lists.Length > 1);
        tabs.Load([.. pages.Select(page => Texts.Get("quest", page.Name))], _ =>
        {
            list.GoTo(Vector2.Zero);
            UpdateView();
        }, Math.Max(0, Array.FindIndex(lists, quests => quests.CountWaiting() > 0)));
    }

    protected override void UpdateView()
    {
        var quests = Quests;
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
        if (point == null || progress == null) return;
        var recurring = quests as PlayerRecurringQuest;
        var (done, all) = recurring == null ? quests.CountClaimed() : (recurring.ChestPoint, recurring.Chests is [.., var last] ? last.chestPoint : 1);
        (point.text, progress.value) = ($"{done}", (float)done / all);
        patient?.Object.SetActive(recurring == null);
        nearest?.text = recurring == null && quests.GetNearest() is { } next ? string.Format(Texts.Get("quest", "nearest"), next.GetDescription()) : "";
        chests?.Fill<QuestChest, ChestQuestConfig>("Prefabs/quest_chest", recurring?.Chests ?? [], (view, chest) => view.SetData(recurring!, chest));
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

/// <summary>Errands of today, of this week and the long ones.</summary>
public sealed class ScreenQuest : ScreenErrands
{
    protected override (PlayerBaseQuest, string)[] Pages => [(Player.Get<PlayerDailyQuest>(), "today"), (Player.Get<PlayerWeeklyQuest>(), "week"), (Player.Get<PlayerAchievement>(), "long")];

    protected override void OnPrepareSet()
    {
        Player.Get<PlayerDailyQuest>().Fill();
        base.OnPrepareSet();
    }
}
