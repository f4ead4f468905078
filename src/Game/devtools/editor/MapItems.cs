/*
 * Lets the editor move, resize, turn or remove buildings, road starts, standing things and pieces
 * of decor through MapItem. The items keep no copy of the data: they hold the map's own objects,
 * mostly with an index into an array, and write straight into them. An index holds only until
 * something before it is removed, so items have to be gathered anew with MapItem.All after a
 * removal. Nothing here makes a step: MapEditorService.Commit has to follow.
 */
namespace Lanternhold;

/// <summary>A building, or the keep. A gate takes its fences along.</summary>
public sealed class BuildingItem(StageLayout layout, BuildingMapData building) : MapItem
{
    bool IsKeep => building.unitId.Is(UnitTag.Castle);

    public BuildingMapData Building => building;
    public override string Title => $"{Texts.Get("building", $"building_name_{building.unitId}")} {building.gId}";
    public override Vector2 Place { get => building.pos; set => building.pos = value; }
    public override Rect Box => IsKeep ? Around(Place, 2.3f, .5f, 4.4f) : Around(Place, .9f, .4f, 1.5f);
    /// <summary>
    /// Small walls that any link of this building names, whatever its level; empty for what opens
    /// no fence.
    /// </summary>
    IEnumerable<BuildingMapData> Fences => layout.buildings.Where(other => other.unitId.Is(UnitTag.SmallWall) && Array.Exists(building.linkingBuildings, link => link.gIdList.Contains(other.gId)));

    public override bool Fits => Plots.HasRoom(layout, building) && Fences.All(fence => Plots.HasRoom(layout, fence));

    public override void MoveTo(Vector2 place)
    {
        // Measured before anything moves, since the fences go the same way: if Plots.For lets the
        // gate go 1.5 to the right, so does each fence.
        var way = Plots.For(layout, building, place) - Place;
        foreach (var piece in Fences.Prepend(building)) piece.pos = Plots.Snap(piece.pos + way);
    }

    public static BuildingMapData Add(StageLayout layout, int unitId, Vector2 place)
    {
        // One above the highest number, so 1, 2 and 7 lead to 8. There has to be a building
        // already, since Max fails on an empty list.
        var building = new BuildingMapData { unitId = unitId, gId = layout.buildings.Max(static other => other.gId) + 1 };
        building.pos = Plots.For(layout, building, place);
        layout.buildings = [.. layout.buildings, building];
        // Needs the place set above, as the nearest opener is found by distance.
        MapLinks.Adopt(layout);
        return building;
    }

    public override bool Remove()
    {
        if (IsKeep) return false;
        // It leaves the list first, and its own links with it, so what it opened has no opener
        // when Adopt runs. Close takes its number out of the others' links, for Add may give that
        // number again. Fences of a removed gate go to the nearest gate left, or stay without one.
        layout.buildings = [.. layout.buildings.Where(other => other != building)];
        MapLinks.Close(layout, building.gId);
        MapLinks.Adopt(layout);
        return true;
    }
}

/// <summary>Where a road begins, and the Gloam comes from. Waves name it by its number.</summary>
public sealed class SpawnItem(StageLayout layout, int index) : MapItem
{
    public override string Title => $"Road {index + 1}";
    public override Vector2 Place { get => layout.spawnPoints[index]; set => layout.spawnPoints[index] = value; }
    public override Rect Box => Around(Place, 1, 1, 1);
    /// <summary>
    /// Lowest of all, so At finds a road before anything else at the same place.
    /// </summary>
    protected override float Depth => float.MinValue;

    public static void Add(StageLayout layout, Vector2 place) => layout.spawnPoints = [.. layout.spawnPoints, Plots.Snap(place)];

    public override bool Remove()
    {
        if (layout.spawnPoints.Length == 1) return false;
        // Roads are numbered by their order: without road 2 of 3, the third becomes road 2.
        // Entries of the nights keep their numbers, and MapFaults names those that lead to no
        // road.
        layout.spawnPoints = [.. layout.spawnPoints.Where((_, i) => i != index)];
        return true;
    }
}

/// <summary>A tree, a rock, whatever stands about.</summary>
public sealed class ThingItem(StageMapData map, StageThing thing, int index) : MapItem
{
    /// <summary>
    /// Both change when Become puts the thing into another line, so this item still holds the same
    /// thing afterwards.
    /// </summary>
    StageThing thing = thing;
    int index = index;

    public override string Title => thing.look;
    protected override float Steps => fine;
    public override Vector2 Place { get => thing.at[index]; set => thing.at[index] = value; }
    public override Rect Box => Around(Place, thing.look, thing.size);

    public static void Add(StageMapData map, string look, Vector2 place, float size) => Put(map, look, Plots.Snap(place, fine), size);

    public override bool Remove()
    {
        thing.at = [.. thing.at.Where((_, i) => i != index)];
        // of a kind that is gone there is no line
        if (thing.at.Length == 0) map.things = [.. map.things.Where(other => other != thing)];
        return true;
    }

    /// <summary>Takes away all whose feet are in there.</summary>
    public static void RemoveAll(StageMapData map, Rect there)
    {
        foreach (var thing in map.things) thing.at = [.. thing.at.Where(place => !there.Contains(place))];
        map.things = [.. map.things.Where(static thing => thing.at.Length > 0)];
    }

    public override bool Turn() => Become(-thing.size);
    /// <summary>
    /// The sign is the side it looks to, so it is set aside and put back: -1 with .1 more gives
    /// -1.1. Rounding to hundredths lets equal sizes meet in Put, which compares them exactly.
    /// </summary>
    public override bool Resize(float by) => Become(MathF.Round(Math.Clamp(MathF.Abs(thing.size) + by, Smallest, Largest), 2) * MathF.Sign(thing.size));

    /// <summary>Those of one size share a line. One that is alone keeps its own: the first is the landmark.</summary>
    bool Become(float size)
    {
        if (thing.at.Length == 1) thing.size = size;
        else
        {
            // Read before Remove, after which the index means another thing or none.
            var place = Place;
            Remove();
            (thing, index) = Put(map, thing.look, place, size);
        }
        return true;
    }

    static (StageThing Thing, int Index) Put(StageMapData map, string look, Vector2 place, float size)
    {
        // A new line goes to the end, which leaves the landmark first. The place goes to the end
        // of its line, so the indexes of the others there stay right.
        var thing = Array.Find(map.things, other => other.look == look && other.size == size);
        if (thing == null) map.things = [.. map.things, thing = new() { look = look, size = size }];
        thing.at = [.. thing.at, place];
        return (thing, thing.at.Length - 1);
    }
}

/// <summary>A bridge, the ground of a plot, a blanket: what lies on the ground, in a line of the map's decor.</summary>
public sealed class DecorItem(MapEditorConfig map, int line) : MapItem
{
    /// <summary>
    /// Each reading takes the text apart again. A change counts only once it is assigned, as that
    /// writes the text back.
    /// </summary>
    DecorLine Line { get => new(map.decor[line]); set => map.decor[line] = value.Text; }

    public override string Title => Line.Look;
    protected override float Steps => fine;
    public override Vector2 Place { get => new(Line["x"], Line["y"]); set => Line = Line.With("x", value.X).With("y", value.Y); }
    public override Rect Box => Around(Place, Line.Look, Line["scale"]);

    // whatever stands there lies on it
    protected override float Depth => 2 * MapEdge.Half.Y + Place.Y;

    /// <param name="view">The element that shows it.</param>
    public static void Add(MapEditorConfig map, string view, Vector2 place, float size)
    {
        if (map.decor.Length == 0) map.decor = ["<Object>", "</Object>", ""];
        // The new piece goes before the last closing tag, which has to begin its line. In a fresh
        // frame that is index 1.
        var end = Array.FindLastIndex(map.decor, static line => line.StartsWith("</"));
        map.decor = [.. map.decor[..end], DecorLine.Of(view, Plots.Snap(place, fine), MathF.Abs(size)), .. map.decor[end..]];
    }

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
