namespace Lanternhold;

/// <summary>Something on the edited map that can be taken hold of. It writes into the map itself; <see cref="MapEditorService.Commit"/> makes a step of what it did.</summary>
public abstract class MapItem
{
    /// <summary>What stands on a plot, and the keep: as far as they may come to each other.</summary>
    static readonly Vector2 plot = new(1.7f, .7f), keep = new(5, 2.8f);
    const float touch = .02f;

    public const float Smallest = .3f, Largest = 3;

    public abstract string Title { get; }
    public abstract Vector2 Place { get; set; }

    public virtual void MoveTo(Vector2 place) => Place = Snap(place, Steps);

    /// <summary>Where it is seen, in the world.</summary>
    public abstract Rect Box { get; }

    /// <summary>Takes it off the map. False for what has to be there.</summary>
    public abstract bool Remove();

    /// <summary>Lets it look the other way.</summary>
    public virtual bool Turn() => false;
    public virtual bool Resize(float by) => false;

    /// <summary>How fine its place is: buildings and roads stand in tenths, so that they stand in line.</summary>
    protected virtual float Steps => 10;

    /// <summary>What is nearer to us is less deep.</summary>
    protected virtual float Depth => Place.Y;

    /// <summary>What is built there, if it is a building.</summary>
    public virtual BuildingMapData? Building => null;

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
    static Rect Around(Vector2 foot, float aside, float below, float above) => Rect.Between(foot - new Vector2(aside, below), foot + new Vector2(aside, above));

    /// <summary>The same of a drawing. With a negative size it looks to the left.</summary>
    static Rect BoxOf(string look, Vector2 foot, float size)
    {
        var box = Pictures.Get(look)?.Box ?? default;
        var (left, right) = size < 0 ? (-box.Right, -box.Left) : (box.Left, box.Right);
        return Rect.Between(foot + new Vector2(left, -box.Bottom) * MathF.Abs(size) / 100, foot + new Vector2(right, -box.Top) * MathF.Abs(size) / 100);
    }

    sealed class BuildingItem(StageLayout layout, BuildingMapData building) : MapItem
    {
        bool IsKeep => building.unitId.Is(UnitTag.Castle);

        public override string Title => $"{Texts.Get("building", $"building_name_{building.unitId}")} {building.gId}";
        public override Vector2 Place { get => building.pos; set => building.pos = value; }
        public override Rect Box => IsKeep ? Around(Place, 2.3f, .5f, 4.4f) : Around(Place, .9f, .4f, 1.5f);
        public override BuildingMapData Building => building;
        public override void MoveTo(Vector2 place) => Place = Join(layout, building, place);
        public override bool Fits => Array.TrueForAll(layout.buildings, other => other == building || IsApart(building, other));

        public override bool Remove()
        {
            if (IsKeep) return false;
            layout.buildings = [.. layout.buildings.Where(other => other != building)];
            MapLinks.Close(layout, building.gId);
            MapLinks.Adopt(layout);
            return true;
        }
    }

    sealed class SpawnItem(StageLayout layout, int index) : MapItem
    {
        public override string Title => $"Road {index + 1}";
        public override Vector2 Place { get => layout.spawnPoints[index]; set => layout.spawnPoints[index] = value; }
        public override Rect Box => Around(Place, 1, 1, 1);
        protected override float Depth => float.MinValue;

        public override bool Remove()
        {
            if (layout.spawnPoints.Length == 1) return false;
            layout.spawnPoints = [.. layout.spawnPoints.Where((_, i) => i != index)];
            return true;
        }
    }

    /// <summary>A bridge, the ground of a plot, a blanket: what lies on the ground, in a line of the map's decor.</summary>
    sealed class DecorItem(MapEditorConfig map, int line) : MapItem
    {
        DecorLine Line { get => new(map.decor[line]); set => map.decor[line] = value.Text; }

        public override string Title => Line.Look;
        protected override float Steps => 100;
        public override Vector2 Place { get => new(Line["x"], Line["y"]); set => Line = Line.With("x", value.X).With("y", value.Y); }
        public override Rect Box => BoxOf(Line.Look, Place, Line["scale"]);

        // whatever stands there lies on it
        protected override float Depth => 2 * MapEdge.Half.Y + Place.Y;

        public override bool Remove()
        {
            map.decor = [.. map.decor.Where((_, other) => other != line)];
            return true;
        }

        public override bool Resize(float by)
        {
            Line = Line.With("scale", Math.Clamp(Line["scale"] + by, Smallest, Largest));
            return true;
        }
    }


    sealed class ThingItem(StageMapData map, StageThing thing, int index) : MapItem
    {
        StageThing thing = thing;
        int index = index;

        public override string Title => thing.look;
        protected override float Steps => 100;
        public override Vector2 Place { get => thing.at[index]; set => thing.at[index] = value; }

        public override Rect Box => BoxOf(thing.look, Place, thing.size);

        public override bool Remove()
        {
            thing.at = [.. thing.at.Where((_, i) => i != index)];
            // of a kind that is gone there is no line
            if (thing.at.Length == 0) map.things = [.. map.things.Where(other => other != thing)];
            return true;
        }

        public override bool Turn() => Become(-thing.size);
        public override bool Resize(float by) => Become(MathF.Round(Math.Clamp(MathF.Abs(thing.size) + by, Smallest, Largest), 2) * MathF.Sign(thing.size));

        /// <summary>Those of one size share a line. One that is alone keeps its own: the first is the landmark.</summary>
        bool Become(float size)
        {
            if (thing.at.Length == 1) thing.size = size;
            else
            {
                var place = Place;
                Remove();
                (thing, index) = Add(map, thing.look, place, size);
            }
            return true;
        }
    }

    // ---- new ones

    /// <summary>Whether such a building would have room there.</summary>
    public static bool CanBuild(StageLayout layout, int unitId, Vector2 place)
    {
        var wish = new BuildingMapData { unitId = unitId };
        wish.pos = Join(layout, wish, place);
        return Array.TrueForAll(layout.buildings, other => IsApart(wish, other));
    }

    /// <summary>From one fence to the next, and to a gate; and how near it has to come to join it.</summary>
    const float fence = 2, gate = 1.7f, joins = 1.2f;

    /// <summary>Fences and gates join the end of another one that is near; everything else goes where it is put.</summary>
    static Vector2 Join(StageLayout layout, BuildingMapData building, Vector2 place)
    {
        if (!building.unitId.Is(UnitTag.Wall)) return Snap(place, 10);
        var ends = layout.buildings.Where(other => other != building && other.unitId.Is(UnitTag.Wall)).SelectMany(other =>
        {
            var way = new Vector2(building.unitId.Is(UnitTag.Gate) || other.unitId.Is(UnitTag.Gate) ? gate : fence, 0);
            return new[] { other.pos - way, other.pos + way };
        }).Where(end => Vector2.Distance(end, place) < joins).ToList();
        return Snap(ends.Count > 0 ? ends.MinBy(end => Vector2.DistanceSquared(end, place)) : place, 10);
    }

    static bool IsApart(BuildingMapData one, BuildingMapData other)
    {
        var (room, away) = ((SizeOf(one) + SizeOf(other)) / 2, Vector2.Abs(MiddleOf(one) - MiddleOf(other)));
        return away.X > room.X - touch || away.Y > room.Y - touch;
    }

    static Vector2 SizeOf(BuildingMapData building) => building.unitId.Is(UnitTag.Castle) ? keep : plot;
    static Vector2 MiddleOf(BuildingMapData building) => building.pos + (building.unitId.Is(UnitTag.Castle) ? new Vector2(0, 1.3f) : default);

    static Vector2 Snap(Vector2 place, float steps) => new(MathF.Round(place.X * steps) / steps, MathF.Round(place.Y * steps) / steps);

    public static MapItem AddBuilding(StageLayout layout, int unitId, Vector2 place)
    {
        var building = new BuildingMapData { unitId = unitId, gId = layout.buildings.Max(static other => other.gId) + 1 };
        building.pos = Join(layout, building, place);
        layout.buildings = [.. layout.buildings, building];
        MapLinks.Adopt(layout);
        return new BuildingItem(layout, building);
    }

    public static MapItem AddSpawnPoint(StageLayout layout, Vector2 place)
    {
        layout.spawnPoints = [.. layout.spawnPoints, Snap(place, 10)];
        return new SpawnItem(layout, layout.spawnPoints.Length - 1);
    }

    /// <param name="view">The element that shows it.</param>
    public static MapItem AddDecor(MapEditorConfig map, string view, Vector2 place, float size)
    {
        if (map.decor.Length == 0) map.decor = ["<Object>", "</Object>", ""];
        var end = Array.FindLastIndex(map.decor, static line => line.StartsWith("</"));
        map.decor = [.. map.decor[..end], DecorLine.Of(view, Snap(place, 100), MathF.Abs(size)), .. map.decor[end..]];
        return new DecorItem(map, end);
    }

    public static MapItem AddThing(StageMapData map, string look, Vector2 place, float size)
    {
        var (thing, index) = Add(map, look, Snap(place, 100), size);
        return new ThingItem(map, thing, index);
    }

    /// <summary>Takes away all things whose feet are in there. Buildings and roads stay.</summary>
    public static void RemoveThings(StageMapData map, Rect there)
    {
        foreach (var thing in map.things) thing.at = [.. thing.at.Where(place => !there.Contains(place))];
        map.things = [.. map.things.Where(static thing => thing.at.Length > 0)];
    }

    static (StageThing Thing, int Index) Add(StageMapData map, string look, Vector2 place, float size)
    {
        var thing = Array.Find(map.things, other => other.look == look && other.size == size);
        if (thing == null) map.things = [.. map.things, thing = new() { look = look, size = size }];
        thing.at = [.. thing.at, place];
        return (thing, thing.at.Length - 1);
    }
}
