using System.Numerics;
using System.Runtime.Intrinsics;

namespace Lanternhold.Engine;

/// <summary>
/// Lets agents give way to each other. All look at where the others stood when the step began, so their order plays no part.
/// </summary>
static class Crowd
{
    const int Side = 64, Neighbours = 12, Eight = 8;
    /// <summary>Nobody keeps more distance than this.</summary>
    const float Cell = 1;

    struct Walker
    {
        public Vector2 At;
        public float Radius;
        public int Layers, Index;
        /// <summary>Where it came to rest, or nowhere.</summary>
        public Vector2 RestsFor;
    }

    // cells repeat after a while, so that the ground needs no bounds; whoever is far away drops out by distance
    static readonly int[] first = new int[Side * Side + 1];
    /// <summary>Those of one cell lie side by side, the latest first: everybody looks at all of nine cells.</summary>
    static Walker[] walkers = new Walker[256];
    static Walker[] added = new Walker[256];
    // what it takes to see that most of them are not near, for eight at once
    static float[] xs = new float[256], ys = new float[256], radii = new float[256];
    static int[] cells = new int[256];
    static int count;

    public static void Clear(int most)
    {
        Array.Clear(first);
        count = 0;
        if (added.Length >= most + Eight) return;
        var room = (most + Eight) * 2;
        (walkers, added, cells, xs, ys, radii) = (new Walker[room], new Walker[room], new int[room], new float[room], new float[room], new float[room]);
    }

    public static void Add(int index, Vector2 at, float radius, int layers, Vector2? restsFor)
    {
        var cell = CellAt((int)MathF.Floor(at.X / Cell), (int)MathF.Floor(at.Y / Cell));
        added[count] = new Walker { At = at, Radius = radius, Layers = layers, Index = index, RestsFor = restsFor ?? new Vector2(float.NaN) };
        cells[count++] = cell;
        first[cell]++;
    }

    /// <summary>Lets all find their neighbours, once everybody is there.</summary>
    public static void Gather()
    {
        for (int cell = 0, end = 0; cell < first.Length; cell++) first[cell] = end += first[cell];
        for (var i = 0; i < count; i++)
        {
            var place = --first[cells[i]];
            ref readonly var walker = ref added[i];
            (walkers[place], xs[place], ys[place], radii[place]) = (walker, walker.At.X, walker.At.Y, walker.Radius);
        }
    }

    /// <summary>Which of eight walkers may be too near, as bits.</summary>
    static uint Near(int from, Vector2 at, float radius)
    {
        var (x, y) = (Vector256.Create(xs, from) - Vector256.Create(at.X), Vector256.Create(ys, from) - Vector256.Create(at.Y));
        var room = Vector256.Create(radii, from) + Vector256.Create(radius + 1e-3f);
        return Vector256.LessThan(x * x + y * y, room * room).ExtractMostSignificantBits();
    }

    /// <summary>The walkers in the nine cells about one, in as few stretches as possible.</summary>
    static int Around(int x, int y, Span<(int From, int To)> stretches)
    {
        var found = 0;
        for (var row = y - 1; row <= y + 1; row++)
        {
            var cell = CellAt(x - 1, row);
            // three in a row lie side by side, except where the ground repeats
            if ((cell & Side - 1) < Side - 2) stretches[found++] = (first[cell], first[cell + 3]);
            else for (var column = x - 1; column <= x + 1; column++) stretches[found++] = (first[CellAt(column, row)], first[CellAt(column, row) + 1]);
        }
        return found;
    }

    static int CellAt(int x, int y) => (y & (Side - 1)) * Side + (x & (Side - 1));

    /// <summary>Turns a wanted velocity away from those who stand too near, and past those in front.</summary>
    /// <param name="self">Its number, and where it is.</param>
    /// <param name="goal">Where it wants to be in the end.</param>
    /// <param name="atRest">Whether it touches somebody who rests at the same goal.</param>
    public static Vector2 Steer(int self, Vector2 at, float radius, Vector2 wanted, float speed, int avoids, Vector2 goal, out bool atRest)
    {
        atRest = false;
        var (push, left) = (Vector2.Zero, Neighbours);
        Span<(int From, int To)> stretches = stackalloc (int, int)[9];
        foreach (var (from, to) in stretches[..Around((int)MathF.Floor(at.X / Cell), (int)MathF.Floor(at.Y / Cell), stretches)])
            for (var eight = from; eight < to; eight += Eight)
            for (var near = Near(eight, at, radius) & (1u << Math.Min(Eight, to - eight)) - 1; near != 0 && left > 0; near &= near - 1)
            {
                ref var other = ref walkers[eight + BitOperations.TrailingZeroCount(near)];
                var away = at - other.At;
                var (room, square) = (radius + other.Radius, away.LengthSquared());
                if (square >= room * room || other.Index == self || (other.Layers & avoids) == 0) continue;
                left--;
                var distance = MathF.Sqrt(square);
                // two on one point part to opposite sides
                away = distance > 1e-4f ? away / distance : Exact.Turn(Vector2.UnitX, Math.Min(other.Index, self) * 67 + (other.Index < self ? 180 : 0));
                var press = 1 - distance / room;
                push += away * press;
                var ahead = -Vector2.Dot(wanted, away);
                if (ahead > 0)
                {
                    // no use in pressing on against somebody: pass beside
                    var aside = new Vector2(-away.Y, away.X);
                    push += (Vector2.Dot(wanted, aside) < 0 ? -aside : aside) * (press / 2);
                    wanted += away * (ahead * MathF.Min(0.6f, press * 2));
                }
                atRest |= Vector2.DistanceSquared(other.RestsFor, goal) < other.Radius * other.Radius;
            }
        return wanted + push * (speed * 1.5f);
    }
}
