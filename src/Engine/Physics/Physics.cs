using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A shape found near a place, by its slot. Nearer ones come first, then those of older objects.</summary>
readonly struct Ranked(int slot, float distance, int id) : IComparable<Ranked>
{
    // one number for both: distances are never below 0, and such numbers have the same order as their bits
    readonly ulong order = (ulong)BitConverter.SingleToUInt32Bits(distance) << 32 | (uint)id;

    public int Slot => slot;
    public float Distance => BitConverter.UInt32BitsToSingle((uint)(order >> 32));
    public bool IsBefore(in Ranked other) => order < other.order;
    public int CompareTo(Ranked other) => order.CompareTo(other.order);
}

/// <summary>Questions about the shapes of active objects, and which layers tell each other of contacts.</summary>
public static class Physics
{
    /// <summary>So many are a small answer.</summary>
    const int Few = 64;

    static readonly uint[] contacts = new uint[32];
    static readonly List<Collider> walls = [];
    static Ranked[] ranked = new Ranked[128];

    static Physics() => Array.Fill(contacts, uint.MaxValue);

    /// <summary>All layers meet at first; a game switches off what it has no use for.</summary>
    public static void SetContact(int layerA, int layerB, bool report)
    {
        Set(layerA, layerB);
        Set(layerB, layerA);
        void Set(int a, int b) => contacts[a] = report ? contacts[a] | 1u << b : contacts[a] & ~(1u << b);
    }

    /// <summary>The layers whose shapes are reported to one layer, as bits.</summary>
    public static uint ContactsOf(int layer) => contacts[layer];

    /// <summary>
    /// Fills a list with the shapes that overlap a circle: nearest middle first, then by object id, cut to the capacity after that.
    /// What was moved since the first question of a step counts where it stood then.
    /// </summary>
    /// <param name="layerMask">One bit a layer.</param>
    /// <returns>How many there are in the list.</returns>
    public static int OverlapCircle(Vector2 centre, float radius, int layerMask, List<Collider> into, int capacity = int.MaxValue)
    {
        into.Clear();
        if (capacity <= 0 || radius < 0) return 0;
        Bodies.FollowNew();
        // a small answer is mostly found close by: wider searches follow only while it is not full
        var reach = radius;
        if (capacity <= Few) while (reach > 8) reach /= 3;
        var count = Rank(centre, radius, reach, layerMask, capacity);
        while (reach < radius && (count < capacity || ranked[capacity - 1].Distance > reach * reach))
        {
            reach = MathF.Min(reach * 3.001f, radius);
            count = Rank(centre, radius, reach, layerMask, capacity);
        }
        for (var i = 0; i < count; i++) into.Add(Bodies.Owner(ranked[i].Slot));
        return count;
    }

    /// <summary>Ranks what overlaps a circle, as far as it lies within a reach.</summary>
    static int Rank(Vector2 centre, float radius, float reach, int layerMask, int capacity)
    {
        var found = Bodies.Find((uint)layerMask, centre, reach);
        var (count, few) = (0, capacity <= Few);
        for (var i = 0; i < found; i++)
        {
            var slot = Bodies.Found[i];
            ref readonly var body = ref Bodies.At(slot);
            var next = new Ranked(slot, Vector2.DistanceSquared(body.Centre, centre), body.Id);
            if (few && count == capacity && !next.IsBefore(ranked[count - 1]) || !body.Round && !Shapes.Touch(Bodies.Owner(slot), centre, radius)) continue;
            if (count == ranked.Length) Array.Resize(ref ranked, count * 2);
            var at = few && count == capacity ? count - 1 : count++;
            // few are put in their places at once, and most of those who follow are farther off
            for (; few && at > 0 && next.IsBefore(ranked[at - 1]); at--) ranked[at] = ranked[at - 1];
            ranked[at] = next;
        }
        if (few) return count;
        Array.Sort(ranked, 0, count);
        return Math.Min(count, capacity);
    }

    /// <summary>The shapes that a point lies in, nearest middle first.</summary>
    public static int OverlapPoint(Vector2 point, int layerMask, List<Collider> into, int capacity = int.MaxValue) =>
        OverlapCircle(point, 0, layerMask, into, capacity);

    /// <summary>Where a moving circle gets to that a wall keeps inside, or outside: it slides along.</summary>
    public static Vector2 Slide(Vector2 from, Vector2 to, float radius, Collider wall, bool inside = true)
    {
        wall.Follow();
        walls.Clear();
        walls.Add(wall);
        return Walls.Slide(from, to, radius, walls, inside);
    }

    /// <summary>The same, kept outside of all plain shapes on some layers.</summary>
    public static Vector2 Slide(Vector2 from, Vector2 to, float radius, int layerMask)
    {
        OverlapCircle((from + to) / 2, Vector2.Distance(from, to) / 2 + radius, layerMask, walls);
        walls.RemoveAll(static wall => wall.isTrigger);
        return walls.Count == 0 ? to : Walls.Slide(from, to, radius, walls, inside: false);
    }

    internal static void Reset()
    {
        Bodies.Reset();
        Contacts.Reset();
        Array.Fill(contacts, uint.MaxValue);
    }
}
