namespace Lanternhold.Tools;

/// <summary>Sees the way around buildings, as wide as the hero needs it.</summary>
sealed class Eyes
{
    const float cell = .3f, body = .24f, fresh = 4;
    const int width = 90, height = 100;
    static readonly (int X, int Y)[] around = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    /// <summary>0: not looked at yet.</summary>
    readonly sbyte[] ground = new sbyte[width * height];
    readonly int[] from = new int[width * height];
    readonly Queue<int> open = new();
    readonly List<Collider> found = [];
    double seen = double.NegativeInfinity;

    static int At(Vector2 place) =>
        Math.Clamp((int)MathF.Round(place.Y / cell) + height / 2, 1, height - 2) * width + Math.Clamp((int)MathF.Round(place.X / cell) + width / 2, 1, width - 2);
    static Vector2 Middle(int at) => new Vector2(at % width - width / 2, at / width - height / 2) * cell;

    /// <summary>Something was built or fell.</summary>
    public void LookAgain() => seen = double.NegativeInfinity;

    /// <summary>He can stand there.</summary>
    public bool IsOpen(Vector2 place)
    {
        if (Time.Now > seen + fresh) Look();
        return IsFree(At(place));
    }

    /// <summary>He can ride there straight.</summary>
    public bool IsOpen(Vector2 hero, Vector2 to) => IsOpen(to) && IsClear(hero, to);

    /// <summary>Where to go next on the way to a place.</summary>
    public Vector2 Next(Vector2 hero, Vector2 to)
    {
        if (Time.Now > seen + fresh) Look();
        if (IsClear(hero, to)) return to;
        // the way is searched from its end, so that the steps lead there from the hero
        var (start, goal) = (At(hero), At(to));
        Array.Fill(from, -1);
        open.Clear();
        open.Enqueue(goal);
        from[goal] = goal;
        while (open.TryDequeue(out var at) && from[start] < 0)
            foreach (var (x, y) in around)
            {
                var next = at + x + y * width;
                if (from[next] >= 0 || next % width is 0 or width - 1 || next < width || next >= width * (height - 1)) continue;
                // out of, and into, closed ground there is a way; not through it
                if (!IsFree(next) && next != start && IsFree(at)) continue;
                from[next] = at;
                open.Enqueue(next);
            }
        if (from[start] < 0) return to;
        var step = from[start];
        for (var (at, ahead) = (step, 0); ahead < 40 && at != goal; ahead++, at = from[at]) if (IsClear(hero, Middle(at))) step = at;
        return Middle(step);
    }

    void Look()
    {
        seen = Time.Now;
        Array.Clear(ground);
    }

    bool IsFree(int at)
    {
        if (ground[at] == 0)
        {
            Physics.OverlapCircle(Middle(at), body, 1 << GameConstant.Faction.Layer.Building | 1 << GameConstant.Faction.Layer.Land, found);
            ground[at] = (sbyte)(found.Exists(static thing => !thing.isTrigger || thing.Object.Layer == GameConstant.Faction.Layer.Land) ? -1 : 1);
        }
        return ground[at] > 0;
    }

    bool IsClear(Vector2 from, Vector2 to)
    {
        var steps = (int)(Vector2.Distance(from, to) / (cell / 2)) + 1;
        for (var i = 1; i < steps; i++) if (!IsFree(At(Exact.Lerp(from, to, i / (float)steps)))) return false;
        return true;
    }
}
