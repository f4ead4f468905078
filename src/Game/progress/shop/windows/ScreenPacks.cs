namespace Lanternhold;

/// <summary>
/// A window for some packs, with all that a shelf of the shop has: <c>&lt;ScreenPacks like="packs" family="starter_pack" /&gt;</c>. It shows what the family
/// has for this player, whether the shop offers it now or not, and closes when everything was taken.
/// </summary>
public class ScreenPacks : ModalCommon
{
    /// <summary>The source of the family; the first of several that has something.</summary>
    [Field] public string family = "";
    /// <summary>Only this pack of it; 0 for all.</summary>
    [Field] public int pack;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Element list = null!, shelves = null!;
    /// <summary>A single pack has the window to itself.</summary>
    [Field(Required = true)] public PackView cover = null!;
    [Field(Required = true)] public Text time = null!;

    /// <summary>Around the shelves, and below them for the time that is left.</summary>
    const float edges = 124, clock = 46;

    PackFamily? shown;
    float most;

    IReadOnlyList<PackTemplateConfig> Packs => [.. shown!.Packs.Where(one => pack == 0 || one.id == pack)];

    protected override void OnPrepareSet()
    {
        var families = PackFamilies.All.Where(one => one.Source == family).ToList();
        shown = families.Find(one => one.IsOffered) ?? families.FirstOrDefault();
        if (shown == null) throw new InvalidDataException($"There is no family {family}");
        title.text = Texts.Get("shop", shown.Shelf);
        most = panel!.height;
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Time.ResetDailyFeature);
        Hear(EventName.Ui.ToastRewardPopSuccess, source => { if (source == shown && Packs.All(one => shown.GetWay(one) == null)) OnPressPop().Forget($"Closing {Object.Name}"); });
        UpdateView();
    }

    protected override void UpdateView()
    {
        var packs = Packs;
        list.Object.SetActive(packs.Count > 1);
        cover.Object.SetActive(packs.Count == 1);
        if (packs is [var only]) cover.SetData(shown!, only);
        else shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view", [shown!], (view, one) => view.SetData(new("", one), packs));
        OnSecond();
        // few packs need no large window
        panel!.height = packs.Count > 1 ? Math.Min(most, shelves.Box.Height + edges + (time.text == "" ? 0 : clock)) : most;
    }

    protected override void OnSecond()
    {
        var left = shown!.GetEndTime() - TimeService.GetCurrentTime();
        time.text = left > 0 ? string.Format(Texts.Get("shop", "leaves"), TimeUtils.ToTimeSpanString2(left)) : "";
    }
}
