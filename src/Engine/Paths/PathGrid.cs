using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lanternhold.Engine;

/// <summary>
/// The ground of a map in square cells, some closed by obstacles. Agents walk on the current one; without one nothing is in their way.
/// Closed ground can be crossed in plans at a price above every way around: so when all roads are closed, a plan leads to
/// the obstacle that falls most easily, and those who follow it stand before that.
/// </summary>
public sealed class PathGrid
{
    static PathGrid? current;

    /// <summary>The grid of the map that is played.</summary>
    public static PathGrid? Current
    {
        get => current;
        set
        {
            current = value;
            value?.Renew();
        }
    }

    /// <summary>In cells. What is larger leads somewhere.</summary>
    const int LargestPocket = 1000;
    const int SharedFields = 12, Askers = 5, StepsBetweenAskers = 60;

    readonly Vector2 corner;
    readonly float cellsPerUnit;
    readonly PathObstacle?[] owners;
    readonly (int Count, long Frame, int Asker)[] asked;
    readonly List<PathField> fields = [];
    readonly PathField single;

    /// <summary>Cells that are known to be in no pocket.</summary>
    readonly HashSet<int> wide = [];

    public float CellSize { get; }

    /// <summary>Grows with each change of the ground.</summary>
    public int Version { get; private set; }
    internal int Width { get; }
    internal int Height { get; }

    /// <param name="area">The whole map, in world units.</param>
    public PathGrid(Rect area, float cellSize = 0.5f)
    {
        (corner, CellSize, cellsPerUnit) = (area.Min, cellSize, 1 / cellSize);
        (Width, Height) = (Math.Max(1, (int)MathF.Ceiling(area.Width / cellSize)), Math.Max(1, (int)MathF.Ceiling(area.Height / cellSize)));
        owners = new PathObstacle?[Width * Height];
        asked = new (int, long, int)[owners.Length];
        single = new PathField(this);
    }

    /// <summary>Open ground; what lies outside the map counts as its nearest cell.</summary>
    public bool IsFree(Vector2 place)
    {
        Follow();
        return owners[CellAt(place)] == null;
    }

    /// <summary>The place itself when it is free, else the middle of the nearest free cell.</summary>
    public Vector2 NearestFree(Vector2 place)
    {
        Follow();
        return owners[CellAt(place)] == null ? place : MiddleOf(FreeNear(place));
    }

    /// <summary>Trees or rocks stand all around, and nothing that could fall: nobody gets here by walking.</summary>
    public bool IsEnclosed(Vector2 place)
    {
        Follow();
        List<int> reached = [CellAt(place)];
        if (wide.Contains(reached[0])) return false;
        var seen = new HashSet<int>(reached);
        for (var i = 0; i < reached.Count; i++)
        {
            if (reached.Count > LargestPocket || wide.Contains(reached[i]))
            {
                // closed ground may lie between a pocket and the rest
                if (owners[reached[0]] is not { IsForGood: true }) wide.UnionWith(reached);
                return false;
            }
            var (cell, x) = (reached[i], reached[i] % Width);
            foreach (var next in (ReadOnlySpan<int>)[x > 0 ? cell - 1 : -1, x < Width - 1 ? cell + 1 : -1, cell - Width, cell + Width])
                if (next >= 0 && next < owners.Length && owners[next] is not { IsForGood: true } && seen.Add(next)) reached.Add(next);
        }
        return true;
    }

    /// <summary>The place itself, or, when no way leads in there, the ground nearest to it to which one leads. Who is enclosed himself has to break out.</summary>
    public Vector2 Reached(Vector2 from, Vector2 place)
    {
        if (!IsEnclosed(place) || IsEnclosed(from)) return place;
        List<int> reached = [CellAt(from)];
        var seen = new bool[owners.Length];
        seen[reached[0]] = true;
        var nearest = from;
        for (var i = 0; i < reached.Count; i++)
        {
            var (cell, x) = (reached[i], reached[i] % Width);
            if (Vector2.DistanceSquared(MiddleOf(cell), place) < Vector2.DistanceSquared(nearest, place)) nearest = MiddleOf(cell);
            foreach (var next in (ReadOnlySpan<int>)[x > 0 ? cell - 1 : -1, x < Width - 1 ? cell + 1 : -1, cell - Width, cell + Width])
                if (next >= 0 && next < owners.Length && !seen[next] && Obstacle(next, null, throughDoors: true) == null)
                {
                    seen[next] = true;
                    reached.Add(next);
                }
        }
        return nearest;
    }

    /// <summary>Whether a straight walk from one place to another crosses no closed ground.</summary>
    /// <param name="throughDoors">They open for who walks there.</param>
    public bool IsClear(Vector2 from, Vector2 to, bool throughDoors = false)
    {
        Follow();
        return IsClear(from, to, null, throughDoors);
    }

    // ---- cells

    internal PathObstacle? Owner(int cell) => owners[cell];

    internal int CellAt(Vector2 place)
    {
        var at = (place - corner) * cellsPerUnit;
        return Math.Clamp((int)at.Y, 0, Height - 1) * Width + Math.Clamp((int)at.X, 0, Width - 1);
    }

    internal Vector2 MiddleOf(int cell) => corner + new Vector2(cell % Width + 0.5f, cell / Width + 0.5f) * CellSize;

    int FreeNear(Vector2 place)
    {
        var start = CellAt(place);
        var (best, least) = (start, float.PositiveInfinity);
        for (var ring = 1; ring < Math.Max(Width, Height); ring++)
        {
            // a cell of the next ring can be nearer than one in the corner of this
            if (least <= (ring - 0.5f) * (ring - 0.5f) * CellSize * CellSize) break;
            for (var y = start / Width - ring; y <= start / Width + ring; y++)
            {
                var step = Math.Abs(y - start / Width) == ring ? 1 : 2 * ring;
                for (var x = start % Width - ring; x <= start % Width + ring; x += step)
                {
                    if (x < 0 || y < 0 || x >= Width || y >= Height || owners[y * Width + x] != null) continue;
                    var distance = Vector2.DistanceSquared(MiddleOf(y * Width + x), place);
                    if (distance < least) (best, least) = (y * Width + x, distance);
                }
            }
        }
        return best;
    }

    /// <summary>What closes a cell: not the obstacle that is the goal, nor a door to those for whom it opens.</summary>
    internal PathObstacle? Obstacle(int cell, PathObstacle? goal, bool throughDoors) =>
        owners[cell] is { } owner && owner != goal && !(throughDoors && owner.isDoor) ? owner : null;

    /// <summary>The same, where one obstacle counts as open: the one that is the goal.</summary>
    internal bool IsClear(Vector2 from, Vector2 to, PathObstacle? goal, bool throughDoors = false)
    {
        // every cell that the line touches, one side after the other
        var (a, b) = ((from - corner) / CellSize, (to - corner) / CellSize);
        var way = b - a;
        var (x, y) = ((int)MathF.Floor(a.X), (int)MathF.Floor(a.Y));
        var (stepX, stepY) = (way.X < 0 ? -1 : 1, way.Y < 0 ? -1 : 1);
        var (perX, perY) = (1 / MathF.Max(MathF.Abs(way.X), 1e-9f), 1 / MathF.Max(MathF.Abs(way.Y), 1e-9f));
        var nextX = (way.X < 0 ? a.X - x : x + 1 - a.X) * perX;
        var nextY = (way.Y < 0 ? a.Y - y : y + 1 - a.Y) * perY;
        for (var left = Math.Abs((int)MathF.Floor(b.X) - x) + Math.Abs((int)MathF.Floor(b.Y) - y); ; left--)
        {
            if (x >= 0 && y >= 0 && x < Width && y < Height && Obstacle(y * Width + x, goal, throughDoors) != null) return false;
            if (left <= 0) return true;
            if (nextX < nextY) { x += stepX; nextX += perX; } else { y += stepY; nextY += perY; }
        }
    }

    /// <summary>How far a small step gets: closed ground stops it, or lets it slide along. Who stands on such ground may leave it.</summary>
    internal Vector2 Walk(Vector2 from, Vector2 to, bool throughDoors = false)
    {
        if (IsOpen(to) || !IsOpen(from)) return to;
        var (alongX, alongY) = (new Vector2(to.X, from.Y), new Vector2(from.X, to.Y));
        return IsOpen(alongX) ? alongX : IsOpen(alongY) ? alongY : from;

        bool IsOpen(Vector2 at) => Obstacle(CellAt(at), null, throughDoors) == null;
    }

    /// <summary>A door is shut somewhere.</summary>
    internal bool HasShutDoor
    {
        get
        {
            foreach (var obstacle in PathObstacle.Active) if (obstacle.isDoor) return true;
            return false;
        }
    }

    // ---- obstacles

    /// <summary>Takes over what obstacles have changed since.</summary>
    internal void Follow()
    {
        foreach (var obstacle in PathObstacle.Active) obstacle.Follow(this);
    }

    /// <summary>Adds the cells that a shape touches.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Cover(Collider shape, List<int> cells)
    {
        var bounds = shape.Bounds;
        var (low, high) = (CellAt(bounds.Min), CellAt(bounds.Max));
        for (var y = low / Width; y <= high / Width; y++)
            for (var x = low % Width; x <= high % Width; x++)
                if (Shapes.Touch(shape, MiddleOf(y * Width + x), CellSize / 2)) cells.Add(y * Width + x);
    }

    void Renew()
    {
        Array.Clear(owners);
        wide.Clear();
        fields.Clear();
        foreach (var obstacle in PathObstacle.Active) obstacle.Forget();
        Follow();
    }

    internal void Close(PathObstacle obstacle, List<int> cells)
    {
        foreach (var cell in cells) owners[cell] ??= obstacle;
        Changed(cells);
    }

    internal void Open(PathObstacle obstacle, List<int> cells)
    {
        foreach (var cell in cells) if (owners[cell] == obstacle) owners[cell] = null;
        // what another obstacle covers too stays closed
        foreach (var other in PathObstacle.Active)
            if (other != obstacle) foreach (var cell in other.Cells) owners[cell] ??= other;
        Changed(cells);
    }

    void Changed(List<int> cells)
    {
        Version++;
        wide.Clear();
        foreach (var field in fields) if (field.Knows(cells)) field.Drop();
    }

    // ---- plans

    /// <summary>The field of a goal that several head for; none for a goal that only few asked for lately.</summary>
    /// <param name="mayMake">False when a new one must wait.</param>
    /// <param name="throughDoors">They are shut, but open for who asks.</param>
    internal PathField? Shared(int goal, int asker, bool mayMake, bool throughDoors)
    {
        PathField? oldest = null;
        foreach (var field in fields)
        {
            if (field.Goal == goal && field.ThroughDoors == throughDoors) return field;
            if (oldest is not { Goal: < 0 } && (oldest == null || field.Goal < 0 || field.LastUsed < oldest.LastUsed)) oldest = field;
        }
        if (!mayMake) return null;
        ref var ask = ref asked[goal];
        var before = Time.Frame - ask.Frame > StepsBetweenAskers ? 0 : ask.Count;
        ask = (before == 0 || ask.Asker != asker ? before + 1 : before, Time.Frame, asker);
        if (ask.Count < Askers) return null;
        if (oldest == null || oldest.Goal >= 0 && fields.Count < SharedFields) fields.Add(oldest = new PathField(this));
        oldest.Start(goal, throughDoors: throughDoors);
        return oldest;
    }

    /// <summary>The corners of a way around closed ground and through doors, the goal as the last.</summary>
    public void Route(Vector2 from, Vector2 to, List<Vector2> corners)
    {
        corners.Clear();
        Follow();
        if (!IsClear(from, to, null, throughDoors: true))
        {
            List<int> cells = [];
            Search(CellAt(from), CellAt(to), cells, throughDoors: true);
            for (var i = 1; i < cells.Count - 1; i++) corners.Add(MiddleOf(cells[i]));
        }
        corners.Add(to);
    }

    /// <summary>How long that way is; endless where it would lead through closed ground.</summary>
    public float Length(Vector2 from, Vector2 to)
    {
        List<Vector2> corners = [];
        Route(from, to, corners);
        var length = 0f;
        foreach (var corner in corners)
        {
            // only the cells count: from one to the next somebody slides along what is beside them
            if (IsClosed(from) || IsClosed(corner)) return float.PositiveInfinity;
            (from, length) = (corner, length + Vector2.Distance(from, corner));
        }
        return length;

        bool IsClosed(Vector2 place) => Obstacle(CellAt(place), null, throughDoors: true) != null;
    }

    /// <summary>A way for one: the corners from its own cell to that of the goal.</summary>
    /// <returns>How many cells it took.</returns>
    internal int Search(int from, int goal, List<int> corners, bool throughDoors = false)
    {
        corners.Clear();
        single.Start(goal, from, throughDoors);
        corners.Add(from);
        for (var cell = from; cell != goal;) corners.Add(cell = single.Ahead(cell));
        return single.Size;
    }
}
