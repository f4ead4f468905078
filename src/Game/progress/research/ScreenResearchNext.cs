namespace Lanternhold;

/// <summary>What comes next in each tree of research: it can begin at once, and go on by itself.</summary>
public sealed class ScreenResearchNext : ModalCommon
{
    [Field(Required = true)] public ResearchNextView opens = null!, grows = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Ui.ResearchSuccess, EventName.Resources.UpdateResource);
        UpdateView();
    }

    protected override void UpdateView()
    {
        opens.SetData(BuildingResearchTreeService.Unlock);
        grows.SetData(BuildingResearchTreeService.Upgrade);
    }
}

/// <summary>A tree of research as a line. The template is "Prefabs/research_next".</summary>
public sealed class ResearchNextView : Panel
{
    [Field(Required = true)] public Button next = null!;
    [Field(Required = true)] public Toggle auto = null!;
    /// <summary>What comes next, and what the switch is for.</summary>
    [Field(Required = true)] public Text what = null!, itself = null!;

    /// <summary>He wants it to go on, and was shown the pack that it takes.</summary>
    bool isAsked;

    public void SetData(ResearchTree tree)
    {
        var isPossible = BuildingResearchPackService.IsActive(ResearchPack.AutoResearch);
        if (isAsked && isPossible)
        {
            isAsked = false;
            BuildingResearchTreeService.SetAuto(true, tree);
        }
        next.Clicked = () => BuildingResearchTreeService.QuickResearch(tree);
        var node = BuildingResearchTreeService.GetNext(tree);
        next.Object.SetActive(node != null);
        what.text = node?.GetNameLocalize() ?? (tree.Finished.Count() == tree.Nodes.Count ? Texts.Get("building_research", "known")
            : tree.Nodes.Where(static node => !ResearchTree.HasStage(node)).MinBy(static node => node.stageOpen) is { } later
                ? Texts.Get("building_research", "needs_stage", WorldMapService.GetFullLocalizeWithoutDiff(later.stageOpen)) : "");
        if (node != null)
        {
            if (BuildingResearchTreeService.GetCostRequire(node) is [var price, ..]) next.ShowPrice(price.GetResource());
            next.colours = BuildingResearchTreeService.IsReady(node) && BuildingResearchTreeService.GetAvailableTeamId() >= 0 ? "main=green" : "main=grey";
        }
        foreach (var part in (Element[])[auto, itself]) part.Object.SetActive(FeatureService.HasHandshakes);
        auto.Changed = null;
        auto.on = BuildingResearchTreeService.IsAuto(tree);
        auto.Changed = isOn =>
        {
            if (isPossible) BuildingResearchTreeService.SetAuto(isOn, tree);
            else if (isOn)
            {
                // it is a pack that lets them
                (auto.on, isAsked) = (false, true);
                BuildingResearchPackService.Show(ResearchPack.AutoResearch);
            }
        };
    }
}
