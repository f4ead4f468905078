using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>One sort of row: its height, and how a new one is made below the list.</summary>
public sealed record RowKind(float Height, Func<SceneObject, SceneObject> Make);

/// <summary>
/// A list of any length that makes only the rows in view and uses them again. Rows are as wide as the list, or share its width as <see cref="columns"/>.
/// </summary>
public class ListView : ScrollView
{
    sealed class Row
    {
        public required RowKind Kind;
        public required SceneObject Object;
        public required Element Element;
        public int Index;
    }

    [Field] public float gap = 10;
    [Field] public Edges padding;
    [Field] public int columns = 1;
    /// <summary>Above 0 there are as many columns as have room when each is so wide.</summary>
    [Field] public float columnWidth;

    readonly List<Row> shown = [], spare = [];
    SceneObject? content;
    Func<int, RowKind>? kindOf;
    Action<SceneObject, int>? fill;
    // where each line begins, and the end of the last
    float[] lines = [0];
    int count, across = 1;
    (Vector2 Way, Vector2 Size) seen;

    public int Count => count;

    /// <summary>The rows that exist: those in view, with their index.</summary>
    public IEnumerable<(int Index, SceneObject Row)> Rows => shown.Select(r => (r.Index, r.Object));

    /// <summary>Shows a list. <paramref name="fill"/> is called for each row that comes into view; it may be an old one, so it sets everything anew.</summary>
    public void Load(int count, RowKind kind, Action<SceneObject, int> fill) => Load(count, _ => kind, fill);

    /// <inheritdoc cref="Load(int, RowKind, Action{SceneObject, int})"/>
    public void Load(int count, Func<int, RowKind> kindOf, Action<SceneObject, int> fill)
    {
        (this.kindOf, this.fill) = (kindOf, fill);
        Reload(count);
    }

    /// <summary>Fills all rows in view anew, for a list of that length, and stays where it is. May be called from inside a row's own click.</summary>
    public void Reload(int? count = null)
    {
        if (kindOf == null) return;
        this.count = count ?? this.count;
        across = Across;
        lines = new float[(this.count + across - 1) / across + 1];
        for (var line = 0; line < lines.Length - 1; line++) lines[line + 1] = lines[line] + kindOf(line * across).Height + gap;
        content ??= MakeContent();
        content.Get<Group>()!.height = Math.Max(0, lines[^1] - gap) + padding.Down;
        Way = Vector2.Clamp(Way, Vector2.Zero, Range);
        for (var i = shown.Count - 1; i >= 0; i--) Release(i);
        Fill();
    }

    /// <summary>Fills one row anew, if it is in view.</summary>
    public void Refresh(int index)
    {
        foreach (var row in shown) if (row.Index == index) { fill!(row.Object, index); return; }
    }

    /// <summary>Brings a row into the middle, as far as the ends allow.</summary>
    public void ShowRow(int index, bool glide = false)
    {
        if (count == 0) return;
        var line = Math.Clamp(index, 0, count - 1) / across;
        GoTo(new(0, padding.Top + (lines[line] + lines[line + 1] - gap - Inside.Height) / 2), glide);
        Fill();
    }

    internal override void Arrive()
    {
        base.Arrive();
        if (content != null) Fill();
    }

    SceneObject MakeContent()
    {
        var made = new SceneObject("content", Object);
        var group = made.Add<Group>();
        group.anchor = Anchor.WideTop;
        made.SetAsFirstSibling();
        return made;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (content == null || seen == (Way, Inside.Size)) return;
        if (across == Across) Fill();
        else Reload();
    }

    int Across => Math.Max(1, columnWidth > 0 ? (int)((Inside.Width - padding.Across + gap) / (columnWidth + gap)) : columns);

    void Release(int place)
    {
        var row = shown[place];
        shown.RemoveAt(place);
        spare.Add(row);
    }

    void Fill()
    {
        var size = Inside.Size;
        seen = (Way, size);
        var first = Math.Max(0, LineAt(Way.Y - padding.Top));
        var last = Math.Min(lines.Length - 2, LineAt(Way.Y - padding.Top + size.Y - .01f));
        var (from, to) = (first * across, Math.Min(count, (last + 1) * across));
        for (var i = shown.Count - 1; i >= 0; i--) if (shown[i].Index < from || shown[i].Index >= to) Release(i);
        var wide = (size.X - padding.Across - gap * (across - 1)) / across;
        for (var index = from; index < to; index++)
        {
            if (IsShown(index)) continue;
            var kind = kindOf!(index);
            var row = Take(kind, index);
            (row.Element.anchor, row.Element.height, row.Element.y) = (Anchor.TopLeft, kind.Height, padding.Top + lines[index / across]);
            Hang(row);
            row.Object.SetActive(true);
            fill!(row.Object, index);
        }
        foreach (var row in shown) Hang(row);
        // rows that were not needed again
        foreach (var row in spare) row.Object.SetActive(false);

        void Hang(Row row) => (row.Element.x, row.Element.width) = (padding.Left + row.Index % across * (wide + gap), wide);
    }

    bool IsShown(int index)
    {
        foreach (var row in shown) if (row.Index == index) return true;
        return false;
    }

    /// <summary>A row of that sort: the one that had this index before, another that is free, or a new one.</summary>
    Row Take(RowKind kind, int index)
    {
        var free = spare.FindIndex(r => r.Kind == kind && r.Index == index);
        if (free < 0) free = spare.FindIndex(r => r.Kind == kind);
        Row row;
        if (free >= 0) { row = spare[free]; spare.RemoveAt(free); }
        else
        {
            var made = kind.Make(content!);
            row = new Row { Kind = kind, Object = made, Element = made.Get<Element>() ?? throw new InvalidOperationException($"{made} is no row: it has no element") };
        }
        row.Index = index;
        shown.Add(row);
        return row;
    }

    int LineAt(float y)
    {
        var found = Array.BinarySearch(lines, y);
        return found >= 0 ? found : ~found - 1;
    }
}
