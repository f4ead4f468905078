namespace Lanternhold;

/// <summary>Something on the edited map that can be taken hold of. It writes into the map itself; <see cref="MapEditorService.Commit"/> makes a step of what it did.</summary>
public abstract class MapItem
{
    public const float Smallest = .3f, Largest = 3;

    public abstract string Title { get; }
    public abstract Vector2 Place { get; set; }

    public virtual void MoveTo(Vector2 place) => Place = Plots.Snap(place, Steps);

    /// <summary>Where it is seen, in the world.</summary>
    public abstract Rect Box { get; }

    /// <summary>Takes it off the map. False for what has to be there.</summary>
    public abstract bool Remove();

    /// <summary>Lets it look the other way.</summary>
    public virtual bool Turn() => false;
    public virtual bool Resize(float by) => false;

    /// <summary>How fine its place is: buildings and roads stand in tenths, so that they stand in line.</summary>
    protected virtual float Steps => 10;
    protected const float fine = 100;

    /// <summary>What is nearer to us is less deep.</summary>
    protected virtual float Depth => Place.Y;

    /// <summary>Nothing else has been built there.</summary>
    public virtual bool Fits => true;

    /// <summary>The one that lies on top at a place of the world; what is nearer to us comes first.</summary>
    public static MapItem? At(Vector2 place, MapEditorConfig map) => All(map).Where(item => item.Box.Contains(place)).MinBy(static item => item.Depth);

    public static IEnumerable<MapItem> All(MapEditorConfig map) =>
    [
        .. map.layout.buildings.Select(building => new BuildingItem(map.layout, building)),
        .. map.layout.spawnPoints.Select((_, i) => new SpawnItem(map.layout, i)),
        .. Enumerable.Range(0, map.decor.Length).Where(line => DecorLine.IsPiece(map.decor[line])).Select(line => new DecorItem(map, line)),
        .. map.map.things.SelectMany(thing => thing.at.Select((_, i) => new ThingItem(map.map, thing, i))),
    ];

    /// <summary>A rectangle of the world around a foot: so far to the sides, below and above it.</summary>
    protected static Rect Around(Vector2 foot, float aside, float below, float above) => Rect.Between(foot - new Vector2(aside, below), foot + new Vector2(aside, above));

    /// <summary>The same of a drawing. With a negative size it looks to the left.</summary>
    protected static Rect Around(Vector2 foot, string look, float size)
    {
        var box = Pictures.Get(look)?.Box ?? default;
        var (left, right) = size < 0 ? (-box.Right, -box.Left) : (box.Left, box.Right);
        return Rect.Between(foot + new Vector2(left, -box.Bottom) * MathF.Abs(size) / 100, foot + new Vector2(right, -box.Top) * MathF.Abs(size) / 100);
    }
}
