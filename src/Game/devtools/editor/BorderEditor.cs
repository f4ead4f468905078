namespace Lanternhold;

/// <summary>What can be drawn on the ground.</summary>
public enum MapLineKind { Road, Path, Square, Pool }

/// <summary>
/// Draws roads, paved places and waters. A press on a line takes hold of the nearest point, or makes a new one there; with a kind in hand each press adds the next point.
/// </summary>
public sealed class BorderEditor : MapTool
{
    /// <summary>How near to a point or a line a press means it, in reference units, and how wide roads can be.</summary>
    const float reach = 34, narrowest = .2f, widest = 3, road = 1.05f, path = .45f;

    /// <summary>Of the lines on the map, or one that has too few points yet.</summary>
    MapLine? chosen;
    int point = -1;

    /// <summary>The kind that is drawn; none while lines are changed.</summary>
    public MapLineKind? Drawn { get; private set; }

    /// <summary>The width of the chosen road.</summary>
    public float? Breadth => chosen?.Road?.width;

    static bool IsClosed(MapLineKind kind) => kind is MapLineKind.Square or MapLineKind.Pool;

    /// <summary>A line of the map, wherever that keeps it.</summary>
    sealed class MapLine(Vector2[] points, bool isClosed, StageRoad? road = null, Action<Vector2[]?>? write = null)
    {
        public Vector2[] Points { get; private set; } = points;
        public bool IsClosed => isClosed;
        public StageRoad? Road => road;
        public bool IsWhole => Points.Length >= (isClosed ? 3 : 2);

        /// <summary>With too few points it is no longer on the map.</summary>
        public void Set(Vector2[] next)
        {
            Points = next;
            write?.Invoke(IsWhole ? next : null);
        }
    }

    static IEnumerable<MapLine> Lines =>
    [
        .. Map.map.roads.Select(static road => new MapLine(road.points, false, road, next =>
        {
            if (next != null) road.points = next;
            else Map.map.roads = [.. Map.map.roads.Where(other => other != road)];
        })),
        .. Outlines(static () => Map.map.squares, static all => Map.map.squares = all),
        .. Outlines(static () => Map.map.pools, static all => Map.map.pools = all),
    ];

    static IEnumerable<MapLine> Outlines(Func<Vector2[][]> read, Action<Vector2[][]> keep) => read().Select((points, i) =>
        new MapLine(points, true, write: next => keep(next == null ? [.. read().Where((_, other) => other != i)] : [.. read().Select((old, other) => other == i ? next : old)])));

    /// <summary>From now on each press adds a point to a new line of that kind; the same kind once more ends that.</summary>
    public void Draw(MapLineKind kind)
    {
        (Drawn, chosen, point) = (Drawn == kind ? null : kind, null, -1);
        MapEditorService.OnStatusChange?.Invoke();
    }

    public override bool Press(Vector2 at)
    {
        if (Drawn is { } kind) { Add(kind, at); return true; }
        (chosen, point) = (null, -1);
        var near = reach * Screen.Scale / Camera.PixelsPerUnit;
        foreach (var line in Lines)
        {
            var nearest = Enumerable.Range(0, line.Points.Length).MinBy(i => Vector2.Distance(line.Points[i], at));
            if (Vector2.Distance(line.Points[nearest], at) < near) (chosen, point) = (line, nearest);
        }
        if (chosen == null && Lines.FirstOrDefault(line => PartAt(line, at, near) >= 0) is { } crossed)
        {
            (chosen, point) = (crossed, PartAt(crossed, at, near) + 1);
            crossed.Set([.. crossed.Points[..point], Round(at), .. crossed.Points[point..]]);
        }
        MapEditorService.OnStatusChange?.Invoke();
        return chosen != null;
    }

    void Add(MapLineKind kind, Vector2 at)
    {
        at = Round(at);
        // back at the beginning it is closed
        if (chosen is { IsClosed: true, IsWhole: true } && Vector2.Distance(chosen.Points[0], at) < reach * Screen.Scale / Camera.PixelsPerUnit) { Draw(kind); return; }
        Vector2[] points = [.. chosen?.Points ?? [], at];
        var isNew = chosen is not { IsWhole: true };
        chosen = new(points, IsClosed(kind));
        point = points.Length - 1;
        if (!chosen.IsWhole) return;
        if (isNew) Begin(kind, points);
        chosen = Lines.Last(line => line.Points.SequenceEqual(isNew ? points : points[..^1]));
        chosen.Set(points);
        MapEditorService.Commit();
    }

    static void Begin(MapLineKind kind, Vector2[] points)
    {
        var map = Map.map;
        if (kind == MapLineKind.Square) map.squares = [.. map.squares, points];
        else if (kind == MapLineKind.Pool) map.pools = [.. map.pools, points];
        else map.roads = [.. map.roads, new() { width = kind == MapLineKind.Road ? road : path, points = points }];
    }

    /// <summary>The part of a line, by the point before it, that runs through a place; -1 for none.</summary>
    static int PartAt(MapLine line, Vector2 at, float near)
    {
        for (var i = 0; i + (line.IsClosed ? 0 : 1) < line.Points.Length; i++)
        {
            var (from, to) = (line.Points[i], line.Points[(i + 1) % line.Points.Length]);
            var part = Math.Clamp(Vector2.Dot(at - from, to - from) / Math.Max(.0001f, Vector2.DistanceSquared(from, to)), 0, 1);
            if (Vector2.Distance(Vector2.Lerp(from, to, part), at) < near) return i;
        }
        return -1;
    }

    static Vector2 Round(Vector2 at) => new(MathF.Round(at.X, 1), MathF.Round(at.Y, 1));

    public override void Drag(Vector2 at)
    {
        if (Drawn != null || chosen == null) return;
        chosen.Points[point] = Round(at);
        MapEditorManager.Instance?.LaySoon();
    }

    public override void Release(Vector2 at, bool isTap) { if (Drawn == null && chosen != null) MapEditorService.Commit(); }

    public override void OnKey(Key key)
    {
        if (key is Key.Escape or Key.Enter && Drawn is { } kind) Draw(kind);
        if (key is Key.D or Key.Delete or Key.Backspace) Remove();
    }

    /// <summary>Takes away the chosen point, and with the last but one the whole line.</summary>
    public void Remove()
    {
        if (chosen == null || Drawn != null) return;
        chosen.Set([.. chosen.Points.Where((_, i) => i != point)]);
        if (!chosen.IsWhole) chosen = null;
        point = Math.Max(0, point - 1);
        MapEditorService.Commit();
    }

    public void Widen(float by)
    {
        if (chosen?.Road is not { } road) return;
        road.width = MathF.Round(Math.Clamp(road.width + by, narrowest, widest), 2);
        MapEditorService.Commit();
    }

    public override void Forget() => (Drawn, chosen, point) = (null, null, -1);

    public override void Draw(DrawList list)
    {
        foreach (var line in chosen is { IsWhole: false } ? [.. Lines, chosen] : Lines)
        {
            var isChosen = line == chosen || chosen != null && line.Points == chosen.Points;
            for (var i = 0; i < line.Points.Length; i++)
            {
                if (i + 1 < line.Points.Length || line.IsClosed) Line(list, line.Points[i], line.Points[(i + 1) % line.Points.Length], isChosen ? mark : dim);
                Ring(list, line.Points[i], isChosen && i == point ? 15 : 8, isChosen ? mark : dim);
            }
        }
    }
}
