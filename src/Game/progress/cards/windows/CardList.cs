namespace Lanternhold;

/// <summary>Cards that belong together, and what stands above them.</summary>
public sealed record CardPart(IReadOnlyList<int> Cards, CardMilestone? Gift = null);

/// <summary>Any number of cards in rows, as many side by side as there is room for.</summary>
public sealed class CardList : ListView
{
    const float tileWidth = 172, tileHeight = 258, between = 14, headHeight = 132;

    readonly record struct Line(CardMilestone? Gift, ArraySegment<int> Cards);

    static readonly RowKind head = new(headHeight, static parent => Assets.Load<Template>("Prefabs/card_gift")!.Create(parent));
    static readonly RowKind row = new(tileHeight, MakeRow);

    IReadOnlyList<CardPart> parts = [];
    List<Line> lines = [];
    int across;

    public void Show(IReadOnlyList<CardPart> parts)
    {
        this.parts = parts;
        across = 0;
    }

    public override void OnFrame()
    {
        var fits = Math.Max(1, (int)((Inside.Width - padding.Across + between) / (tileWidth + between)));
        if (fits != across)
        {
            across = fits;
            lines = [.. parts.SelectMany(Lines)];
            Load(lines.Count, line => lines[line].Gift != null ? head : row, Fill);
        }
        base.OnFrame();
    }

    IEnumerable<Line> Lines(CardPart part)
    {
        if (part.Gift != null) yield return new(part.Gift, []);
        var cards = part.Cards.ToArray();
        for (var from = 0; from < cards.Length; from += across) yield return new(null, new(cards, from, Math.Min(across, cards.Length - from)));
    }

    static SceneObject MakeRow(SceneObject parent)
    {
        var made = new SceneObject("cards", parent);
        made.Add<Grid>();
        return made;
    }

    void Fill(SceneObject line, int place)
    {
        var (gift, cards) = lines[place];
        if (gift != null)
        {
            line.Get<CardCollectionQuestView>()!.SetData(gift.Rarity, isHead: true);
            return;
        }
        var grid = line.Get<Grid>()!;
        (grid.cellWidth, grid.cellHeight, grid.gap, grid.columns, grid.align, grid.spread) = (tileWidth, tileHeight, between, across, Anchor.TopLeft, true);
        grid.Fill<CardTemplateView, int>("Prefabs/card_view", cards, (view, id) => view.SetData(id));
    }
}
