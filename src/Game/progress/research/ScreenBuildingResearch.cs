namespace Lanternhold;

/// <summary>The teams, the trees of research by what they are about, and the chosen node with its price.</summary>
public sealed class ScreenBuildingResearch : ModalCommon
{
    [Field(Required = true)] public Element researcherTeamList = null!;
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public ResearchTreeView tree = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field(Required = true)] public Image drawing = null!, hourglass = null!;
    [Field(Required = true)] public Text name = null!, words = null!, time = null!, before = null!, after = null!;
    [Field(Required = true)] public Element figures = null!, who = null!;
    /// <summary>Stands where the button to begin was: a second press there pays for nothing.</summary>
    [Field(Required = true)] public Bar running = null!;
    [Field(Required = true)] public Button skip = null!, start = null!, auto = null!, faster = null!, troop = null!;
    /// <summary>Begins with what can be opened, rather than with what makes stronger.</summary>
    [Field] public bool opens;

    /// <summary>How many rows fill a page, and how many coming steps of a line are shown at most.</summary>
    const int fullPage = 6, mostAhead = 2;

    /// <summary>So many of those whom it makes stronger are shown.</summary>
    const int mostUnits = 3;

    static readonly ResearchPlace[] places = [.. EnumService.Values<ResearchPlace>()];

    /// <summary>What was last shown on each page. It stays, whatever begins or ends meanwhile.</summary>
    readonly Dictionary<ResearchPlace, BuildingResearchConfig> chosen = [];

    /// <summary>Seconds for which presses on steps that have moved are not heard.</summary>
    const float moves = .6f;

    ResearchPlace? shown;
    List<BuildingResearchConfig> moved = [];
    double deafUntil;
    int teams;

    ResearchPlace Place => places[Math.Max(0, tabs.current)];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Ui.ResearchSuccess, EventName.Resources.UpdateResource);
        skip.Clicked = () => { if (Chosen is { } node) BuildingResearchTreeService.SkipResearch(node); };
        start.Clicked = () =>
        {
            if (Chosen is not { } node) return;
            if (BuildingResearchTreeService.StartResearch(node)) SoundManager.Play("research_starts");
            // this button goes: who plays with keys stays at what he has begun
            if (!start.IsActive && tree.Chosen is { } begun) Ui.BeginAt(begun);
        };
        auto.Clicked = () => UILoader.ShowModal(ModalKey.ResearchNext).Forget("What comes next");
        faster.Clicked = () => BuildingResearchPackService.Show(ResearchPack.EliteResearcher);
        troop.Clicked = () => { if (Chosen?.GetTroopId() is > 0 and var id) UILoader.ShowModal(ModalKey.TroopPopupInfo, new ScreenTroopPopupInfoProperty(id)).Forget(); };
        if (GetNext() is { } next) chosen[next.place] = next;
        tabs.Load([.. places.Select(place => Texts.Get("building_research", $"place_{place}"))], _ => UpdateView(), GetNext() is { } first ? Array.IndexOf(places, first.place) : 0);
        BuildingResearchTreeService.RefreshData();
        Screen.Resized += UpdateView;
    }

    public override void OnDestroy()
    {
        Screen.Resized -= UpdateView;
        base.OnDestroy();
    }

    /// <summary>What can be opened if that is what the player came for; else what home suggests, or the first thing that can begin.</summary>
    BuildingResearchConfig? GetNext()
    {
        var ready = places.SelectMany(Nodes).Where(BuildingResearchTreeService.IsReady).ToList();
        return (opens ? ready.Find(node => node.line == null) : null) ?? ResearchFeature.Suggested ?? ready.FirstOrDefault();
    }

    /// <summary>Nobody is told of a team that he can't have yet.</summary>
    static bool IsOffered(int team) =>
        team < BuildingResearchTreeService.TeamCount || FeatureService.HasHandshakes || BuildingResearchTreeService.GetResearcherTeamPlayerData(team) is { IsRunning: true };

    /// <summary>A press on a team shows what it is at. One that is free is shown something to do, and one that is not there yet can be had.</summary>
    void ResearcherTeamQuickStart(int team)
    {
        var isBusy = BuildingResearchTreeService.GetResearcherTeamPlayerData(team) is { IsRunning: true };
        if (!isBusy && team >= BuildingResearchTreeService.TeamCount) BuildingResearchPackService.Show(ResearchPack.Team);
        else if ((isBusy ? BuildingResearchTreeService.GetNodeConfig(BuildingResearchTreeService.GetResearcherTeamPlayerData(team)) : GetNext()) is { } node)
        {
            chosen[node.place] = node;
            tabs.UpdateView(Array.IndexOf(places, node.place));
            UpdateView();
        }
    }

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

    /// <summary>Where a step was chosen that is found out by now, the next one of its line.</summary>
    BuildingResearchConfig? Chosen => chosen.GetValueOrDefault(Place) is { } last && (tree.Nodes.Find(node => node == last) ?? tree.Nodes.Find(node => node.line != null && node.line == last.line)) is { } same ? same
        : tree.Nodes.Find(BuildingResearchTreeService.IsReady) ?? tree.Nodes.FirstOrDefault();

    protected override void UpdateView()
    {
        teams = BuildingResearchTreeService.TeamCount;
        researcherTeamList.Fill<ResearcherTeamViewItem, int>("Prefabs/research_team", [.. Enumerable.Range(0, BuildingResearchTreeService.MostTeams).Where(IsOffered)], (team, number) =>
        {
            team.SetData(number);
            team.Clicked = () => ResearcherTeamQuickStart(number);
        });
        auto.colours = Array.Exists(BuildingResearchTreeService.Trees, BuildingResearchTreeService.IsAuto) ? "main=green" : "main=blue";
        faster.colours = BuildingResearchPackService.IsActive(ResearchPack.EliteResearcher) ? "main=green" : "main=blue";
        var isFree = BuildingResearchTreeService.GetAvailableTeamId() >= 0;
        tabs.Call([.. places.Select(place => isFree && HasReady(place) ? 1 : 0)]);
        var before = tree.Places;
        tree.SetData(Nodes(Place), scroll.Inside.Height, node =>
        {
            if (Time.UnscaledNow < deafUntil && moved.Contains(node)) return;
            chosen[Place] = node;
            UpdateView();
        });
        // a step that ends makes room for the next ones: whoever presses one of them just then meant what stood there before
        List<BuildingResearchConfig> elsewhere = shown == Place ? [.. tree.Places.Except(before).Select(static one => one.Key)] : [];
        if (elsewhere.Count > 0) (moved, deafUntil) = (elsewhere, Time.UnscaledNow + moves);
        shown = Place;
        if (Chosen is not { } current) return;
        chosen[Place] = current;
        tree.Mark(current);
        ShowChosen(current);
    }

    /// <summary>What is marked, so that each step is read as soon as the mark comes to it.</summary>
    Element? marked;

    public override void OnFrame()
    {
        base.OnFrame();
        if (marked == Ui.Marked) return;
        marked = Ui.Marked;
        if (marked is not TreeNodeViewItem { IsChosen: false, Node: { } node }) return;
        tree.Mark(chosen[Place] = node);
        ShowChosen(node);
    }

    void ShowChosen(BuildingResearchConfig node)
    {
        var status = BuildingResearchTreeService.TreeOf(node).GetNodeViewStatus(node);
        (drawing.picture, drawing.faded) = (node.GetIcon(), status == NodeViewStatus.Lock);
        // what can begin says what it brings in figures alone: beside them a share of what they were at first would read as one of what they are
        var growth = status is NodeViewStatus.AbleUnlock or NodeViewStatus.Unlocking ? BuildingResearchStatViewService.GetGrowth(node) : null;
        (name.text, words.text) = (node.GetNameLocalize(), node.GetDesLocalize());
        figures.Object.SetActive(growth != null);
        who.Object.SetActive(growth != null);
        words.Object.SetActive(growth == null);
        who.Fill<Image, int>("Prefabs/research_unit", [.. ResearchNotices.GetAllUnits(node).Take(mostUnits)], static (picture, unit) => picture.picture = ResearchNotices.GetPicture(unit));
        if (growth is var (now, then)) (before.text, after.text) = (U.FormatStrength(now), U.FormatStrength(then));
        troop.Object.SetActive(node.GetTroopId() > 0);
        faster.Object.SetActive(FeatureService.HasHandshakes && status is NodeViewStatus.AbleUnlock or NodeViewStatus.Unlocking);
        var price = BuildingResearchTreeService.GetCostRequire(node).FirstOrDefault();
        start.Object.SetActive(status == NodeViewStatus.AbleUnlock);
        var isRunning = status == NodeViewStatus.Unlocking;
        running.Object.SetActive(isRunning);
        skip.Object.SetActive(isRunning && BuildingResearchTreeService.GetTimeLeft(node) > GameConstant.WorthSkipping);
        foreach (var part in (Element[])[hourglass, time]) part.Object.SetActive(!isRunning && (status != NodeViewStatus.AbleUnlock || ResearcherTeamViewItem.HasClock(node)));
        if (price != null) start.ShowPrice(price.GetResource());
        start.colours = BuildingResearchTreeService.IsReady(node) && BuildingResearchTreeService.GetAvailableTeamId() >= 0 ? "main=green" : "main=grey";
        time.text = status switch
        {
            NodeViewStatus.Lock when !ResearchTree.HasStage(node) => Texts.Get("building_research", "needs_stage", WorldMapService.GetFullLocalizeWithoutDiff(node.stageOpen)),
            NodeViewStatus.Lock => Texts.Get("building_research", "needs_node", BuildingResearchTreeService.TreeOf(node).Missing(node)?.GetNameLocalize()),
            NodeViewStatus.AbleUnlock => TimeUtils.ToTimeSpanString2(BuildingResearchTreeService.GetTimeRequire(node)),
            _ => Texts.Get("building_research", "known"),
        };
        if (!isRunning) return;
        skip.ShowPrice(new(MoneyType.Gem, BuildingResearchTreeService.GetSkipPrice(node)));
        ResearcherTeamViewItem.ShowTime(running, node, hasRoom: true);
    }

    protected override void OnSecond()
    {
        // a pack has ended
        if (teams != BuildingResearchTreeService.TeamCount) UpdateView();
        foreach (var team in researcherTeamList.Object.GetAll<ResearcherTeamViewItem>()) team.ShowTime();
        if (Chosen is { } node) ShowChosen(node);
    }
}

/// <summary>A team: what it works on and for how long, or that it would like something to do; or a place for one more.</summary>
public sealed class ResearcherTeamViewItem : Button
{
    static readonly string[] faces = ["unit-22010", "unit-21004", "unit-22001"];

    [Field(Required = true)] public Portrait face = null!;
    [Field(Required = true)] public Text name = null!, idle = null!, work = null!;
    [Field(Required = true)] public Element isLock = null!;
    [Field(Required = true)] public Bar sliderTimeRunning = null!;

    int team;

    public void SetData(int number)
    {
        team = number;
        face.rig = faces[number % faces.Length];
        var node = BuildingResearchTreeService.GetNodeConfig(BuildingResearchTreeService.GetResearcherTeamPlayerData(number));
        var isMissing = node == null && number >= BuildingResearchTreeService.TeamCount;
        face.colours = isMissing ? "main=dark" : node == null ? "main=slate" : BuildingResearchPackService.IsActive(ResearchPack.EliteResearcher) ? "main=gold" : "main=teal";
        face.opacity = isMissing ? .5f : 1;
        isLock.Object.SetActive(isMissing);
        name.text = isMissing ? Texts.Get("building_research", "team_more") : Texts.Get("building_research", "team_free", number + 1);
        idle.text = Texts.Get("building_research", isMissing ? "team_more_des" : "idle");
        work.text = node?.GetNameLocalize() ?? "";
        name.Object.SetActive(node == null);
        idle.Object.SetActive(node == null);
        sliderTimeRunning.Object.SetActive(node != null);
        ShowTime();
    }

    public void ShowTime()
    {
        var data = BuildingResearchTreeService.GetResearcherTeamPlayerData(team);
        if (BuildingResearchTreeService.GetNodeConfig(data) is { } node) ShowTime(sliderTimeRunning, node);
    }

    /// <summary>What a team does with each part of its time.</summary>
    const int deeds = 4;

    /// <summary>How much of the work on a node is done, how long the rest takes if anybody could wait for it, and what they are up to where that has room.</summary>
    public static void ShowTime(Bar bar, BuildingResearchConfig node, bool hasRoom = false)
    {
        var (left, whole) = (BuildingResearchTreeService.GetTimeLeft(node), Math.Max(1, BuildingResearchTreeService.GetTimeRequire(node)));
        bar.value = Math.Clamp(1 - (float)left / whole, 0, 1);
        var time = HasClock(node) ? TimeUtils.ToTimeSpanString2(left) : "";
        var deed = hasRoom ? Texts.Get("building_research", $"deed_{Math.Min((int)(bar.value * deeds), deeds - 1)}") : "";
        bar.text = deed != "" && time != "" ? $"{deed} · {time}" : deed + time;
    }

    /// <summary>What is found out while he looks around needs none before it begins.</summary>
    public static bool HasClock(BuildingResearchConfig node) => BuildingResearchTreeService.GetTimeRequire(node) >= TimeUtils.Minute;
}
