namespace Lanternhold.Engine;

/// <summary>
/// How far each cell is from one goal, and which cell comes next on the way there. It grows from the goal only as far as somebody asks,
/// so it stays valid when the ground changes beyond. Searched for a single walker it grows towards that one.
/// </summary>
sealed class PathField(PathGrid grid)
{
    const int Straight = 10, Diagonal = 14, Unknown = int.MaxValue;
    /// <summary>Dearer than any way around.</summary>
    const int Closed = 6000;

    /// <summary>So many cells are walked to get around a closed door, and no more: then it is broken.</summary>
    const int Detour = 30;
    const int Buckets = 8192, LongestCorner = 24;

    readonly int[] cost = Filled(grid, Unknown), next = new int[grid.Width * grid.Height], ahead = Filled(grid, -1);
    // cells whose distance may still shrink, in linked lists by their distance; it never grows by more than there are buckets
    readonly int[] first = new int[Buckets], after = new int[grid.Width * grid.Height], before = new int[grid.Width * grid.Height], bucket = new int[grid.Width * grid.Height];
    readonly bool[] settled = new bool[grid.Width * grid.Height];
    readonly List<int> known = [];
    int reached, open, aim;
    PathObstacle? target;

    /// <summary>Doors open for those whom it leads.</summary>
    public bool ThroughDoors { get; private set; }

    public int Goal { get; private set; } = -1;
    public long LastUsed { get; private set; }
    /// <summary>Cells whose way is known for good.</summary>
    public int Size { get; private set; }

    /// <summary>Changes whenever the field is made anew, so that walkers notice.</summary>
    public int Use { get; private set; }

    static int[] Filled(PathGrid grid, int value)
    {
        var cells = new int[grid.Width * grid.Height];
        Array.Fill(cells, value);
        return cells;
    }

    /// <param name="towards">The cell of the only walker, for a search that goes straight for it.</param>
    public void Start(int goal, int towards = -1, bool throughDoors = false)
    {
        foreach (var cell in known) (cost[cell], ahead[cell], settled[cell]) = (Unknown, -1, false);
        known.Clear();
        Array.Fill(first, -1);
        (Goal, aim, target, ThroughDoors, open, Size) = (goal, towards, grid.Owner(goal), throughDoors, 0, 0);
        Use++;
        LastUsed = Time.Frame;
        reached = Guess(goal);
        next[goal] = goal;
        known.Add(goal);
        Put(goal, 0);
    }

    public void Drop()
    {
        Goal = -1;
        Use++;
    }

    public bool Knows(List<int> cells)
    {
        if (Goal < 0) return false;
        foreach (var cell in cells) if (cost[cell] != Unknown) return true;
        return false;
    }

    /// <summary>The farthest cell on the way from here that can be walked to in a straight line.</summary>
    public int Ahead(int cell)
    {
        LastUsed = Time.Frame;
        if (ahead[cell] >= 0) return ahead[cell];
        Grow(cell);
        var (best, at) = (next[cell], next[cell]);
        var from = grid.MiddleOf(cell);
        for (var steps = 0; steps < LongestCorner && at != Goal; steps++)
        {
            at = next[at];
            if (!grid.IsClear(from, grid.MiddleOf(at), target, ThroughDoors)) break;
            best = at;
        }
        return ahead[cell] = best;
    }

    /// <summary>Estimated distance to the single walker, never too long.</summary>
    int Guess(int cell)
    {
        if (aim < 0) return 0;
        var (x, y) = (Math.Abs(cell % grid.Width - aim % grid.Width), Math.Abs(cell / grid.Width - aim / grid.Width));
        return Straight * Math.Max(x, y) + (Diagonal - Straight) * Math.Min(x, y);
    }

    void Grow(int until)
    {
        while (!settled[until] && open > 0)
        {
            var cell = first[reached % Buckets];
            if (cell < 0) { reached++; continue; }
            Take(cell);
            settled[cell] = true;
            Size++;
            Spread(cell);
        }
    }

    void Spread(int cell)
    {
        var (x, y, width) = (cell % grid.Width, cell / grid.Width, grid.Width);
        var owner = Obstacle(cell);
        var here = cost[cell] + (owner == null ? 0 : (owner.isDoor ? Detour * Straight : Closed) + Math.Clamp(owner.toughness, 0, 1000));
        var (left, right, down, up) = (x > 0, x < width - 1, y > 0, y < grid.Height - 1);
        if (left) Offer(cell - 1, cell, here + Straight);
        if (right) Offer(cell + 1, cell, here + Straight);
        if (down) Offer(cell - width, cell, here + Straight);
        if (up) Offer(cell + width, cell, here + Straight);
        if (owner != null) return;
        // nobody squeezes through between two corners
        var (openLeft, openRight) = (left && Obstacle(cell - 1) == null, right && Obstacle(cell + 1) == null);
        if (down && Obstacle(cell - width) == null)
        {
            if (openLeft) Offer(cell - width - 1, cell, here + Diagonal);
            if (openRight) Offer(cell - width + 1, cell, here + Diagonal);
        }
        if (up && Obstacle(cell + width) == null)
        {
            if (openLeft) Offer(cell + width - 1, cell, here + Diagonal);
            if (openRight) Offer(cell + width + 1, cell, here + Diagonal);
        }
    }

    /// <summary>What closes a cell; the goal's own obstacle does not, so that walkers come to its nearest side.</summary>
    PathObstacle? Obstacle(int cell) => grid.Obstacle(cell, target, ThroughDoors);

    void Offer(int cell, int from, int distance)
    {
        if (settled[cell] || distance >= cost[cell]) return;
        if (cost[cell] == Unknown) known.Add(cell); else Take(cell);
        next[cell] = from;
        Put(cell, distance);
    }

    void Put(int cell, int distance)
    {
        cost[cell] = distance;
        ref var head = ref first[bucket[cell] = (distance + Guess(cell)) % Buckets];
        (after[cell], before[cell]) = (head, -1);
        if (head >= 0) before[head] = cell;
        head = cell;
        open++;
    }

    void Take(int cell)
    {
        if (before[cell] >= 0) after[before[cell]] = after[cell]; else first[bucket[cell]] = after[cell];
        if (after[cell] >= 0) before[after[cell]] = before[cell];
        open--;
    }
}
