namespace Lanternhold;

/// <summary>Several things that are moved or taken away together.</summary>
public sealed class GroupItem(IReadOnlyList<MapItem> items) : MapItem
{
    /// <summary>All whose feet are in there.</summary>
    public static MapItem? In(Rect there, MapEditorConfig map) => All(map).Where(item => there.Contains(item.Place)).ToList() switch
    {
        [] => null,
        [var alone] => alone,
        var several => new GroupItem(several),
    };

    public override string Title => $"{items.Count} things";
    public override Rect Box => items.Select(static item => item.Box).Aggregate(static (all, box) => all.Join(box));
    public override bool Fits => items.All(static item => item.Fits);
    public bool Has(Vector2 place) => items.Any(item => item.Box.Contains(place));

    /// <summary>That of the first. The others keep their distance.</summary>
    public override Vector2 Place
    {
        get => items[0].Place;
        set
        {
            var way = value - Place;
            foreach (var item in items) item.Place += way;
        }
    }

    public override void MoveTo(Vector2 place) => Place += Plots.Snap(place - Place);

    /// <summary>From the last to the first, whose numbers stay what they are.</summary>
    public override bool Remove() => items.Reverse().Count(static item => item.Remove()) > 0;
}
