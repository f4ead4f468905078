namespace Lanternhold;

/// <summary>A list of errands, how far it is, and the chests that it opens where there are some.</summary>
public sealed class ErrandsView : Panel
{
    static readonly RowKind row = new(176, static parent => Assets.Load<Template>("Prefabs/quest_row")!.Create(parent));

    [Field(Required = true)] public Text time = null!;
    [Field(Required = true)] public ListView list = null!;
    [Field(Required = true)] public Button claimAll = null!;
    /// <summary>How many were paid, and the chests along a bar.</summary>
    [Field] public Text? point, patient, nearest;
    [Field] public Bar? progress;
    [Field] public Element? chests;
    /// <summary>What is seen when the feast is over, and nothing waits to be paid.</summary>
    [Field] public Element? over;

    PlayerBaseQuest? quests;

    bool IsOver => quests is { Line: { Feast: not null, Counts: false } };

    /// <summary>All pages: one press takes what waits on any of them.</summary>
    PlayerBaseQuest[] lists = [];

    public override void OnCreate()
    {
        base.OnCreate();
        claimAll.Clicked = () => RewardsService.ShowTogether(() => QuestService.ClaimAll(lists));
    }

    /// <summary>Shows one of the lists as it is now; another one from its beginning.</summary>
    public void SetData(PlayerBaseQuest shown, PlayerBaseQuest[] lists)
    {
        if (quests != shown) list.GoTo(Vector2.Zero);
        (quests, this.lists) = (shown, lists);
        ShowChests(shown);
        ShowTime();
        claimAll.Object.SetActive(lists.Sum(static list => list.CountWaiting()) > 1);
        var all = shown.GetListQuest();
        over?.Object.SetActive(IsOver && all.Count == 0);
        list.Load(all.Count, row, (view, i) => view.Get<QuestRow>()!.SetData(shown, all[i]));
    }

    void ShowChests(PlayerBaseQuest quests)
    {
        if (point == null || progress == null) return;
        var recurring = quests as PlayerRecurringQuest;
        var (done, all) = recurring == null ? quests.CountClaimed() : (recurring.ChestPoint, recurring.Chests is [.., var last] ? last.chestPoint : 1);
        (point.text, progress.value) = ($"{done}", (float)done / all);
        patient?.Object.SetActive(recurring == null);
        nearest?.text = recurring == null && quests.GetNearest() is { } next ? Texts.Get("quest", "nearest", next.GetDescription()) : "";
        chests?.Fill<QuestChest, ChestQuestConfig>("Prefabs/quest_chest", recurring?.Chests ?? [], (view, chest) => view.SetData(recurring!, chest));
    }

    /// <summary>How long these errands stay, or how many of them were done.</summary>
    public void ShowTime()
    {
        if (IsOver) time.text = Texts.Get("common", "event_has_ended");
        else if (quests is PlayerRecurringQuest recurring) time.text = Texts.Get("quest", "new", TimeUtils.ToTimeSpanString3(recurring.TimeLeft));
        else if (quests != null)
        {
            var (done, all) = quests.CountClaimed();
            time.text = Texts.Get("quest", "done", done, all);
        }
    }
}
