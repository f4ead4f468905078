using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Lets agents give way to each other. All look at where the others stood when the step began, so their order plays no part.
/// </summary>
static class Crowd
{
    const int Side = 128, Neighbours = 12;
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
    static int[] cells = new int[256];
    static int count;

    public static void Clear(int most)
    {
        Array.Clear(first);
        count = 0;
        if (added.Length >= most) return;
        (walkers, added, cells) = (new Walker[most * 2], new Walker[most * 2], new int[most * 2]);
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
        for (var i = 0; i < count; i++) walkers[--first[cells[i]]] = added[i];
    }

    static int CellAt(int x, int y) => (y & (Side - 1)) * Side + (x & (Side - 1));

    /// <summary>Turns a wanted velocity away from those who stand too near, and past those in front.</summary>
    /// <param name="self">Its number, and where it is.</param>
    /// <param name="goal">Where it wants to be in the end.</param>
    /// <param name="atRest">Whether it touches somebody who rests at the same goal.</param>
    public static Vector2 Steer(int self, Vector2 at, float radius, Vector2 wanted, float speed, int avoids, Vector2 goal, out bool atRest)
    {
        atRest = false;
        var (x, y) = ((int)MathF.Floor(at.X / Cell), (int)MathF.Floor(at.Y / Cell));
        var (push, left) = (Vector2.Zero, Neighbours);
        for (var around = 0; around < 9; around++)
        {
            var cell = CellAt(x + around % 3 - 1, y + around / 3 - 1);
            for (int i = first[cell], end = first[cell + 1]; i < end && left > 0; i++)
            {
                ref var other = ref walkers[i];
                var away = at - other.At;
                var (room, square) = (radius + other.Radius, away.LengthSquared());
                if (square >= room * room || other.Index == self || (other.Layers & avoids) == 0) continue;
                left--;
                var distance = MathF.Sqrt(square);
                // two on one point part to opposite sides
                away = distance > 1e-4f ? away / distance : Shapes.Turn(Vector2.UnitX, Math.Min(other.Index, self) * 67 + (other.Index < self ? 180 : 0));
                var near = 1 - distance / room;
                push += away * near;
                var ahead = -Vector2.Dot(wanted, away);
                if (ahead > 0)
                {
                    // no use in pressing on against somebody: pass beside
                    var aside = new Vector2(-away.Y, away.X);
                    push += (Vector2.Dot(wanted, aside) < 0 ? -aside : aside) * (near / 2);
                    wanted += away * (ahead * MathF.Min(0.6f, near * 2));
                }
                atRest |= Vector2.DistanceSquared(other.RestsFor, goal) < other.Radius * other.Radius;
            }
        }
        return wanted + push * (speed * 1.5f);
    }
}
