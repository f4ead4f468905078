namespace Lanternhold;

/// <summary>All packs of research, first the one that was asked for, and how long those that help still do.</summary>
public sealed class ScreenResearchPack : ModalCommon
{
    [Field] public ResearchPack pack;
    [Field(Required = true)] public Element packs = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Shop.PackPurchased);
        UpdateView();
    }

    protected override void UpdateView()
    {
        packs.Fill<PackView, PackTemplateConfig>("Prefabs/pack_comfort", [.. BuildingResearchPackService.Packs.Packs.OrderBy(row => row.id != (int)pack)], static (view, row) =>
        {
            view.SetData(BuildingResearchPackService.Packs, row);
            // there is always one more, and its words say what it brings
            foreach (var part in (Element?[])[view.tag, view.rewards]) part?.Object.SetActive(false);
            var left = BuildingResearchPackService.GetEndTime((ResearchPack)row.id) - TimeService.GetCurrentTime();
            if (left > 0 && view.words != null) view.words.text = Texts.Get("building_research", "pack_left", TimeUtils.ToTimeSpanString2(left));
        });
    }
}
