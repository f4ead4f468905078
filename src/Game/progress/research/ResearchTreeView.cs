namespace Lanternhold;

/// <summary>Nodes at their places, joined by lines that shine where something is found out.</summary>
public sealed class ResearchTreeView : Group
{
    const float columnWidth = 300, rowHeight = 200, top = 110, ink = 22, core = 11, bend = 86;

    static readonly Tint edge = Tint.Parse("#3A2140"), lit = Tint.Parse("#FFC436"), dark = Tint.Parse("#B08352");

    readonly List<(Vector2 From, Vector2 To, bool IsLit)> links = [];

    public List<BuildingResearchConfig> Nodes { get; private set; } = [];

    static Vector2 PlaceOf(BuildingResearchConfig node) => new((node.column - 1) * columnWidth, top + node.row * rowHeight);

    public void SetData(List<BuildingResearchConfig> nodes, Action<BuildingResearchConfig> picked)
    {
        Nodes = nodes;
        height = top + nodes.Max(node => node.row) * rowHeight + top;
        links.Clear();
        foreach (var node in nodes)
            foreach (var needed in node.nodeDependency)
                if (nodes.Find(other => other.id == needed.nodeDependency) is { } before && before != node)
                    links.Add((PlaceOf(before), PlaceOf(node), BuildingResearchTreeService.TreeOf(before).GetNodeViewStatus(before) >= NodeViewStatus.Unlocking));
        this.Fill<TreeNodeViewItem, BuildingResearchConfig>("Prefabs/research_node", nodes, (view, node) =>
        {
            (view.x, view.y) = (PlaceOf(node).X, PlaceOf(node).Y - view.height / 2);
            view.SetData(node);
            view.Clicked = () => picked(node);
        });
    }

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

    [Field(Required = true)] public Image drawing = null!, mark = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text title = null!;
    [Field(Required = true)] public Badge badge = null!;

    public BuildingResearchConfig? Node { get; private set; }
    public bool IsChosen { get; set; }

    public void SetData(BuildingResearchConfig node)
    {
        Node = node;
        var status = BuildingResearchTreeService.TreeOf(node).GetNodeViewStatus(node);
        var isReady = BuildingResearchTreeService.IsReady(node);
        (drawing.picture, drawing.faded) = (node.GetIcon(), status == NodeViewStatus.Lock);
        colours = status switch
        {
            NodeViewStatus.Unlocked => "main=green", NodeViewStatus.Unlocking => "main=sky", NodeViewStatus.Lock => "main=slate", _ => isReady ? "main=orange" : "main=brown",
        };
        mark.picture = status switch { NodeViewStatus.Unlocked => "check", NodeViewStatus.Unlocking => "hourglass", NodeViewStatus.Lock => "lock", _ => "" };
        mark.Object.SetActive(status != NodeViewStatus.AbleUnlock);
        badge.Count = isReady && BuildingResearchTreeService.GetAvailableTeamId() >= 0 ? 1 : 0;
        title.text = status == NodeViewStatus.Lock && !ResearchTree.HasStage(node) ? WorldMapService.GetFullLocalizeWithoutDiff(node.stageOpen) : node.GetShortName();
        tag.colours = status == NodeViewStatus.Lock ? "main=dark" : isReady || status != NodeViewStatus.AbleUnlock ? "main=violet" : "main=brown";
        tag.width = Fonts.Measure(FontFace.Title, TextStyle.Get("label").Size, title.text) + 44;
    }

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (IsChosen) brush.Stretch(Pictures.Disc, new Rect(0, 0, size.X, size.Y).Grow(34), halo.Fade(.75f), 0);
        base.Draw(brush, size);
    }
}
