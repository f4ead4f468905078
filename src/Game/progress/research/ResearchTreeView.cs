namespace Lanternhold;

/// <summary>Nodes at their places, joined by lines that shine where something is found out.</summary>
public sealed class ResearchTreeView : Group
{
    const float columnWidth = 300, leastRow = 176, mostRow = 230, top = 136, bottom = 112, ink = 20, core = 10, bend = 90;

    static readonly Tint edge = Tint.Parse("#3A2140"), lit = Tint.Parse("#FFC436"), dark = Tint.Parse("#B08352");

    readonly List<(Vector2 From, Vector2 To, bool IsLit)> links = [];

    public List<BuildingResearchConfig> Nodes { get; private set; } = [];

    /// <summary>Where each of them lies.</summary>
    public Dictionary<BuildingResearchConfig, Vector2> Places { get; private set; } = [];

    /// <summary>Shows the nodes, spread over a room of that height if they do not need more.</summary>
    public void SetData(List<BuildingResearchConfig> nodes, float room, Action<BuildingResearchConfig> picked)
    {
        Nodes = nodes;
        var rows = nodes.ToDictionary(node => node, Row);
        var steps = Math.Max(1, rows.Values.Max());
        var rowHeight = Math.Clamp((room - top - bottom) / steps, leastRow, mostRow);
        height = Math.Max(room, top + steps * rowHeight + bottom);
        Places = nodes.ToDictionary(static node => node, node => new Vector2((node.column - 1) * columnWidth, top + rows[node] * rowHeight));

        links.Clear();
        foreach (var node in nodes)
        {
            var isOpen = BuildingResearchTreeService.TreeOf(node).GetNodeViewStatus(node) != NodeViewStatus.Lock;
            var before = nodes.FindAll(other => other != node && Array.Exists(node.nodeDependency, needed => needed.nodeDependency == other.id));
            foreach (var needed in before) links.Add((Places[needed], Places[node], isOpen));
            // what needs nothing grows from the trunk in the middle, as far down as that is free
            if (before.Count == 0 && !nodes.Exists(other => other.column == 1 && rows[other] < rows[node])) links.Add((Vector2.Zero, Places[node], isOpen));
        }
        // the open ways lie on top where they share a part
        links.Sort((a, b) => a.IsLit.CompareTo(b.IsLit));
        this.Fill<TreeNodeViewItem, BuildingResearchConfig>("Prefabs/research_node", nodes, (view, node) =>
        {
            (view.x, view.y) = (Places[node].X, Places[node].Y - view.height / 2);
            view.SetData(node);
            view.Object.Name = $"node_{node.id}";
            view.Clicked = () => picked(node);
        });
    }

    /// <summary>The coming steps of a line hang below it, and push down what stands there.</summary>
    int Row(BuildingResearchConfig node)
    {
        var before = Nodes.Count(other => other.line != null && other.line == node.line && other.id < node.id);
        return node.row + before + Nodes.Where(other => other.line != null && other.row < node.row).GroupBy(other => other.row)
            .Sum(row => row.GroupBy(other => other.line).Max(line => line.Count()) - 1);
    }

    public TreeNodeViewItem? Chosen => Object.GetAll<TreeNodeViewItem>().Find(static view => view.IsChosen);

    /// <summary>Shows which node is chosen.</summary>
    public void Mark(BuildingResearchConfig chosen)
    {
        foreach (var view in Object.GetAll<TreeNodeViewItem>()) view.IsChosen = view.Node == chosen;
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        base.Draw(brush, size);
        foreach (var (wide, isCore) in ((float, bool)[])[(ink, false), (core, true)])
            foreach (var link in links)
            {
                var middle = new Vector2(size.X / 2, 0);
                var (a, b, tint) = (link.From + middle, link.To + middle, !isCore ? edge : link.IsLit ? lit : dark);
                Line(brush, a, new(a.X, b.Y - bend), wide, tint);
                Line(brush, new(a.X, b.Y - bend), new(b.X, b.Y - bend), wide, tint);
                Line(brush, new(b.X, b.Y - bend), b, wide, tint);
            }
    }

    static void Line(Brush brush, Vector2 a, Vector2 b, float wide, Tint tint) =>
        brush.Area(Rect.Between(Vector2.Min(a, b) - new Vector2(wide / 2), Vector2.Max(a, b) + new Vector2(wide / 2)), tint);
}

/// <summary>A node: its colour tells whether it is found out, under way, ready, too dear, or closed.</summary>
public sealed class TreeNodeViewItem : Button
{
    static readonly Tint halo = Tint.Parse("#FFE680");

    /// <summary>Longer names shrink, so that they keep off those beside them.</summary>
    const float widest = 288;

    [Field(Required = true)] public Image drawing = null!, mark = null!, can = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text title = null!;

    public BuildingResearchConfig? Node { get; private set; }
    public override bool IsChosen { get; set { field = value; Colour(); } }

    NodeViewStatus status;
    bool isReady;

    /// <summary>What this place of the tree showed before: it beats when that was found out just now.</summary>
    (int Key, int Id, bool IsRunning) before;

    public void SetData(BuildingResearchConfig node)
    {
        Node = node;
        status = BuildingResearchTreeService.TreeOf(node).GetNodeViewStatus(node);
        isReady = BuildingResearchTreeService.IsReady(node);
        var now = (node.line?.id ?? node.id, node.id, status == NodeViewStatus.Unlocking);
        if (before.IsRunning && before.Key == now.Item1 && before != now) Object.Swell(1.25f, .4f).On(Clock.Unscaled);
        before = now;
        (drawing.picture, drawing.faded) = (node.GetIcon(), status == NodeViewStatus.Lock);
        Colour();
        mark.picture = status switch { NodeViewStatus.Unlocked => "check", NodeViewStatus.Unlocking => "hammer", NodeViewStatus.Lock => "lock", _ => "" };
        mark.Object.SetActive(status != NodeViewStatus.AbleUnlock);
        can.Object.SetActive(isReady && BuildingResearchTreeService.GetAvailableTeamId() >= 0);
        title.text = status == NodeViewStatus.Lock && !ResearchTree.HasStage(node) ? WorldMapService.GetFullLocalizeWithoutDiff(node.stageOpen) : node.GetShortName();
        tag.colours = status == NodeViewStatus.Lock ? "main=dark" : isReady || status != NodeViewStatus.AbleUnlock ? "main=violet" : "main=brown";
        tag.width = Math.Min(widest, Fonts.Measure(FontFace.Title, TextStyle.Get("label").Size, title.text) + 44);
    }

    /// <summary>Orange is the one that the button below would begin.</summary>
    void Colour() => colours = status switch
    {
        NodeViewStatus.Unlocked => "main=green", NodeViewStatus.Unlocking => "main=sky", NodeViewStatus.Lock => "main=slate", _ => IsChosen ? "main=orange" : isReady ? "main=violet" : "main=brown",
    };

    protected override void Draw(Brush brush, Vector2 size)
    {
        // the mark lies there, too
        if (IsChosen && Ui.Marked != this) brush.Stretch(Pictures.Disc, new Rect(0, 0, size.X, size.Y).Grow(34), halo.Fade(.75f), 0);
        base.Draw(brush, size);
    }
}
