namespace Lanternhold;

/// <summary>Lists of errands, a page each. Its panel shows the one that is chosen.</summary>
public abstract class ScreenErrands : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;

    PlayerBaseQuest[] lists = [];
    int[] Waiting => [.. lists.Select(static list => list.CountWaiting())];

    ErrandsView View => (ErrandsView)panel!;

    /// <summary>The lists, and the keys of their names in "quest".</summary>
    protected abstract (PlayerBaseQuest List, string Name)[] Pages { get; }

    protected override void OnPrepareSet()
    {
        var pages = Pages;
        lists = [.. pages.Select(page => page.List)];
        foreach (var today in lists.Where(list => list is PlayerDailyQuest or PlayerDayQuest)) ReportVisit(today);
        UpdateOn(EventName.Resources.UpdateResource, EventName.Quest.WatchAdsSuccessQuest);
        tabs.Object.SetActive(lists.Length > 1);
        tabs.Load([.. pages.Select(page => Texts.Get("quest", page.Name))], _ => UpdateView(), TabHelper.Beginning(Waiting));
    }

    /// <summary>Who looks at today's errands, or could, is here today.</summary>
    internal static void ReportVisit(PlayerBaseQuest today) => PublisherService.NotifyListener(SubjectType.Login, 1, today.Location);

    protected override void UpdateView()
    {
        tabs.Call(Waiting);
        View.SetData(lists[Math.Max(0, tabs.current)], lists);
        // what was paid may be enough for something behind another door
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    protected override void OnSecond() => View.ShowTime();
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
