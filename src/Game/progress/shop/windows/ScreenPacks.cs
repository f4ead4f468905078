namespace Lanternhold;

/// <summary>
/// A window for some packs, with all that a shelf of the shop has: <c>&lt;ScreenPacks like="packs" family="starter_pack" /&gt;</c>. It shows what the family
/// has for this player, whether the shop offers it now or not, and closes when everything was taken. Families of one source that run side by side have a tab each.
/// </summary>
public class ScreenPacks : ModalCommon
{
    /// <summary>The source of the family.</summary>
    [Field] public string family = "";
    /// <summary>Only this pack of it; 0 for all.</summary>
    [Field] public int pack;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public Element list = null!, shelves = null!;
    /// <summary>A single pack with a name has the window to itself.</summary>
    [Field(Required = true)] public PackView cover = null!;
    [Field(Required = true)] public Text time = null!;

    /// <summary>Around the shelves; below them for the time that is left, and above them for tabs.</summary>
    const float edges = 124, clock = 46, strip = 96;

    /// <summary>So large is the window of a single pack: upright, and where picture and words stand side by side.</summary>
    static readonly Vector2 upright = new(1036, 1050), lying = new(1480, 700);
    /// <summary>And so far right of its middle are the words then.</summary>
    const float words = 260;

    PackFamily[] families = [];
    float most;
    /// <summary>When what is shown leaves; 0 for what stays.</summary>
    long end;

    PackFamily Shown => families[Math.Max(0, tabs.current)];

    IReadOnlyList<PackTemplateConfig> Packs => [.. Shown.Packs.Where(one => pack == 0 || one.id == pack)];

    protected override void OnPrepareSet()
    {
        families = [.. PackFamilies.All.Where(one => one.Source == family)];
        if (families.Length == 0) throw new InvalidDataException($"There is no family {family}");
        if (Array.FindAll(families, one => one.IsOffered) is { Length: > 0 } offered) families = offered;
        title.text = Texts.Get("shop", Shown.Shelf);
        most = panel!.height;
        var hasTabs = families.Length > 1;
        tabs.Object.SetActive(hasTabs);
        Screen.Resized += UpdateView;
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased);
        Hear(EventName.Ui.ToastRewardPopSuccess, source => { if (families.Contains(source) && families.All(one => one.Packs.All(pack => one.GetWay(pack) == null))) Close(); });
        tabs.Load([.. families.Select(one => hasTabs && one.Packs is [var first, ..] ? one.GetName(first) : "")], _ => UpdateView(), Math.Max(0, Array.FindIndex(families, one => one.CountNews() > 0)),
            [.. families.Select(one => one.Packs is [{ localize: not "" } first, ..] ? $"Graphics/IconPack/{first.localize}" : "")]);
    }

    protected override void UpdateView()
    {
        var packs = Packs;
        for (var i = 0; i < families.Length; i++) tabs.Tabs[i].badge?.Count = families[i].CountNews();
        var single = packs is [{ localize: not "" } only] ? only : null;
        list.Object.SetActive(single == null);
        cover.Object.SetActive(single != null);
        if (single != null) cover.SetData(Shown, single);
        else shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", [Shown], (view, one) => view.SetData(new("", one), packs));
        end = Shown.GetEndTime();
        ShowTime();
        // a long list ends above the time
        list.stretch = new Edges(22, 66 + (families.Length > 1 ? strip : 0), 22, 34 + (time.text == "" ? 0 : clock));
        // few packs need no large window
        if (single == null) (panel!.width, panel.height) = (upright.X, Math.Min(most, shelves.Box.Height + edges + (time.text == "" ? 0 : clock) + (families.Length > 1 ? strip : 0)));
        else (panel!.width, panel.height) = Wide.IsNow ? (lying.X, lying.Y) : (upright.X, upright.Y);
        time.x = single != null && Wide.IsNow ? words : 0;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= UpdateView;
        base.OnDestroy();
    }

    protected override void OnSecond()
    {
        if (end == 0 || end > TimeService.GetCurrentTime()) ShowTime();
        else if (Shown.IsOffered) UpdateView();
        else Close();
    }

    void ShowTime()
    {
        var left = end - TimeService.GetCurrentTime();
        time.text = left > 0 ? Texts.Get("shop", "leaves", TimeUtils.Shorten(left)) : "";
    }

    void Close()
    {
        if (!Leaves) OnPressPop().Forget($"Closing {Object.Name}");
    }
}
