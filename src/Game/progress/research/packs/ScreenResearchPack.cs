namespace Lanternhold;

/// <summary>Offers one pack of research, and says how long it still helps.</summary>
public sealed class ScreenResearchPack : ModalCommon
{
    [Field] public ResearchPack pack;
    [Field(Required = true)] public PackView view = null!;
    [Field(Required = true)] public Text time = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Shop.PackPurchased);
        UpdateView();
    }

    protected override void UpdateView()
    {
        if (BuildingResearchPackService.Packs.Packs.FirstOrDefault(row => row.id == (int)pack) is { } row) view.SetData(BuildingResearchPackService.Packs, row);
        // there is always one more, and its words say what it brings
        foreach (var part in (Element?[])[view.tag, view.rewards]) part?.Object.SetActive(false);
        OnSecond();
    }

    protected override void OnSecond() => time.text = BuildingResearchPackService.GetEndTime(pack) - TimeService.GetCurrentTime() is > 0 and var left
        ? Texts.Get("building_research", "pack_left", TimeUtils.ToTimeSpanString3(left)) : Texts.Get("building_research", "pack_days");
}
