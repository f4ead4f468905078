namespace Lanternhold;

/// <summary>The teams, the trees of research by what they are about, and the chosen node with its price.</summary>
public sealed class ScreenBuildingResearch : ModalCommon
{
    [Field(Required = true)] public Element researcherTeamList = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ResearchTreeView tree = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text name = null!, words = null!, time = null!;
    [Field(Required = true)] public Button skip = null!, start = null!;

    /// <summary>How many rows fill a page, and how many coming steps of a line are shown at most.</summary>
    const int fullPage = 6, mostAhead = 2;

    static readonly ResearchPlace[] places = [.. EnumService.Values<ResearchPlace>()];

    /// <summary>What was last chosen on each page: after a step of a line, the next one.</summary>
    readonly Dictionary<ResearchPlace, int> chosen = [];

    ResearchPlace Place => places[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Ui.ResearchSuccess, EventName.Resources.UpdateResource);
        skip.Clicked = () => { if (Chosen is { } node) BuildingResearchTreeService.SkipResearch(node); };
        start.Clicked = () => { if (Chosen is { } node) BuildingResearchTreeService.StartResearch(node); };
        tabs.Load([.. places.Select(place => Texts.Get("building_research", $"place_{place}"))], _ => UpdateView(), FirstPlace());
        BuildingResearchTreeService.RefreshData();
        Screen.Resized += UpdateView;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= UpdateView;
        base.OnDestroy();
    }

    /// <summary>The page where something can begin.</summary>
    static int FirstPlace() => Math.Max(0, Array.FindIndex(places, HasReady));

    static bool HasReady(ResearchPlace place) => Nodes(place).Any(BuildingResearchTreeService.IsReady);

    /// <summary>Each line with the step that is next, and those after it where the page has room; then what can be opened.</summary>
    static List<BuildingResearchConfig> Nodes(ResearchPlace place)
    {
        var (lines, others) = (BuildingResearchTreeService.Upgrade.Nodes.Where(node => node.place == place).ToList(), BuildingResearchTreeService.Unlock.Nodes.Where(node => node.place == place).ToList());
        var rows = lines.Concat(others).Max(node => node.row) + 1;
        var ahead = Math.Clamp((fullPage - rows) / Math.Max(1, lines.Select(node => node.row).Distinct().Count()), 0, mostAhead);
        return
        [
            .. lines.GroupBy(node => node.line).SelectMany(line => line.SkipWhile(node => node != line.Last() && BuildingResearchTreeService.Upgrade.GetNodeViewStatus(node) == NodeViewStatus.Unlocked).Take(1 + ahead)),
            .. others,
        ];
    }

    /// <summary>The next step of a line stands for the line.</summary>
    static int Key(BuildingResearchConfig node) => node.line != null && BuildingResearchTreeService.Upgrade.GetNodeViewStatus(node) != NodeViewStatus.Lock ? node.line.id : node.id;

    BuildingResearchConfig? Chosen => tree.Nodes.FirstOrDefault(node => chosen.GetValueOrDefault(Place) is var last && (node.id == last || Key(node) == last)) ?? tree.Nodes.FirstOrDefault(BuildingResearchTreeService.IsReady)
        ?? tree.Nodes.FirstOrDefault();

    protected override void UpdateView()
    {
        researcherTeamList.Fill<ResearcherTeamViewItem, int>("Prefabs/research_team", [.. Enumerable.Range(0, BuildingResearchTreeService.TeamCount)], (team, number) => team.SetData(number));
        var isFree = BuildingResearchTreeService.GetAvailableTeamId() >= 0;
        for (var i = 0; i < places.Length; i++) if (tabs.Tabs[i].badge is { } badge) badge.Count = isFree && HasReady(places[i]) ? 1 : 0;
        tree.SetData(Nodes(Place), scroll.Inside.Height, node =>
        {
            chosen[Place] = Key(node);
            UpdateView();
        });
        if (Chosen is not { } current) return;
        tree.Mark(current);
        ShowChosen(current);
    }

    void ShowChosen(BuildingResearchConfig node)
    {
        var status = BuildingResearchTreeService.TreeOf(node).GetNodeViewStatus(node);
        (drawing.picture, drawing.faded) = (node.GetIcon(), status == NodeViewStatus.Lock);
        (name.text, words.text) = (node.GetNameLocalize(), node.GetDesLocalize());
        var price = BuildingResearchTreeService.GetCostRequire(node).FirstOrDefault();
        start.Object.SetActive(status == NodeViewStatus.AbleUnlock);
        skip.Object.SetActive(status == NodeViewStatus.Unlocking);
        if (price != null) (start.price, start.coin) = (U.FormatAmount(price.costNumber), price.GetResource().ResourceKey);
        start.colours = BuildingResearchTreeService.IsReady(node) && BuildingResearchTreeService.GetAvailableTeamId() >= 0 ? "main=green" : "main=grey";
        time.text = status switch
        {
            NodeViewStatus.Lock when !ResearchTree.HasStage(node) => string.Format(Texts.Get("building_research", "needs_stage"), WorldMapService.GetFullLocalizeWithoutDiff(node.stageOpen)),
            NodeViewStatus.Lock => string.Format(Texts.Get("building_research", "needs_node"), BuildingResearchTreeService.TreeOf(node).GetNodeConfig(node.nodeDependency[0].nodeDependency)?.GetNameLocalize()),
            NodeViewStatus.AbleUnlock => TimeUtils.ToTimeSpanString2((long)node.Stats!.interval),
            NodeViewStatus.Unlocking => TimeUtils.ToTimeSpanString2(BuildingResearchTreeService.GetTimeLeft(node)),
            _ => Texts.Get("building_research", "known"),
        };
        if (status == NodeViewStatus.Unlocking) skip.price = $"{BuildingResearchTreeService.GetSkipPrice(node)}";
    }

    protected override void OnSecond()
    {
        foreach (var team in researcherTeamList.Object.GetAll<ResearcherTeamViewItem>()) team.ShowTime();
        if (Chosen is { } node) ShowChosen(node);
    }
}

/// <summary>A team: what it works on and for how long, or that it would like something to do.</summary>
public sealed class ResearcherTeamViewItem : Panel
{
    static readonly string[] faces = ["unit-22010", "unit-21004"];

    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text name = null!, idle = null!;
    [Field(Required = true)] public Bar sliderTimeRunning = null!;

    int team;

    public void SetData(int number)
    {
        team = number;
        face.rig = faces[number % faces.Length];
        var node = BuildingResearchTreeService.GetNodeConfig(BuildingResearchTreeService.GetResearcherTeamPlayerData(number));
        face.colours = node != null ? "main=teal" : "main=slate";
        name.text = node?.GetNameLocalize() ?? string.Format(Texts.Get("building_research", "team_free"), number + 1);
        idle.Object.SetActive(node == null);
        sliderTimeRunning.Object.SetActive(node != null);
        ShowTime();
    }

    public void ShowTime()
    {
        var data = BuildingResearchTreeService.GetResearcherTeamPlayerData(team);
        if (BuildingResearchTreeService.GetNodeConfig(data) is not { } node) return;
        var (left, whole) = (BuildingResearchTreeService.GetTimeLeft(node), Math.Max(1, node.Stats!.interval));
        (sliderTimeRunning.value, sliderTimeRunning.text) = (1 - left / whole, TimeUtils.ToTimeSpanString2(left));
    }
}
