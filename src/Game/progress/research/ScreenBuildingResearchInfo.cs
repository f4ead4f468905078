namespace Lanternhold;

/// <summary>All that research has brought so far, as battles count with it.</summary>
public sealed class ScreenBuildingResearchInfo : ModalCommon
{
    /// <summary>What the panel needs besides its rows, and for words where there are none.</summary>
    const float edges = 128, words = 160;

    [Field(Required = true)] public Column list = null!;
    [Field(Required = true)] public Text empty = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Ui.ResearchSuccess);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var gains = BuildingResearchStatViewService.GetModifiers().OrderBy(gain => gain.First.place).ToList();
        list.Fill<BuildingResearchStatInfoView, ResearchBonus>("Prefabs/research_gain", gains, (view, gain) => view.SetData(gain), empty);
        panel!.height = edges + (gains.Count == 0 ? words : gains.Count * (BuildingResearchStatInfoView.rowHeight + list.gap));
    }
}

/// <summary>A gain of research: whose it is, and how much. The template is "Prefabs/research_gain".</summary>
public sealed class BuildingResearchStatInfoView : Panel
{
    internal const float rowHeight = 84;

    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text nameTxt = null!, statTxt = null!;

    public void SetData(ResearchBonus gain) => (icon.picture, nameTxt.text, statTxt.text) = (gain.First.GetIcon(), gain.GetNameLocalize(), gain.GetValueLocalize());
}
