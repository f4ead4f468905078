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
        public int Layers, Next;
        /// <summary>Where it came to rest, or nowhere.</summary>
        public Vector2 RestsFor;
    }

    // cells repeat after a while, so that the ground needs no bounds; whoever is far away drops out by distance
    static readonly int[] first = new int[Side * Side];
    static Walker[] walkers = new Walker[256];

    public static void Clear(int count)
    {
        Array.Fill(first, -1);
        if (walkers.Length < count) walkers = new Walker[count * 2];
    }

    public static void Add(int index, Vector2 at, float radius, int layers, Vector2? restsFor)
    {
        ref var head = ref first[CellAt((int)MathF.Floor(at.X / Cell), (int)MathF.Floor(at.Y / Cell))];
        walkers[index] = new Walker { At = at, Radius = radius, Layers = layers, Next = head, RestsFor = restsFor ?? new Vector2(float.NaN) };
        head = index;
    }

    static int CellAt(int x, int y) => (y & (Side - 1)) * Side + (x & (Side - 1));

    /// <summary>Turns a wanted velocity away from those who stand too near, and past those in front.</summary>
    /// <param name="goal">Where it wants to be in the end.</param>
    /// <param name="atRest">Whether it touches somebody who rests at the same goal.</param>
    public static Vector2 Steer(int self, Vector2 wanted, float speed, int avoids, Vector2 goal, out bool atRest)
    {
        atRest = false;
        ref var me = ref walkers[self];
        var (x, y) = ((int)MathF.Floor(me.At.X / Cell), (int)MathF.Floor(me.At.Y / Cell));
        var (push, left) = (Vector2.Zero, Neighbours);
        for (var cell = 0; cell < 9; cell++)
            for (var i = first[CellAt(x + cell % 3 - 1, y + cell / 3 - 1)]; i >= 0 && left > 0; i = walkers[i].Next)
            {
                ref var other = ref walkers[i];
                var away = me.At - other.At;
                var (room, square) = (me.Radius + other.Radius, away.LengthSquared());
                if (square >= room * room || i == self || (other.Layers & avoids) == 0) continue;
                left--;
                var distance = MathF.Sqrt(square);
                // two on one point part to opposite sides
                away = distance > 1e-4f ? away / distance : Shapes.Turn(Vector2.UnitX, Math.Min(i, self) * 67 + (i < self ? 180 : 0));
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
        return wanted + push * (speed * 1.5f);
    }
}
