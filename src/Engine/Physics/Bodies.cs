using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// All active shapes, in one grid a layer. A grid has levels of ever larger cells; a shape lies in the one cell of its middle,
/// on the first level whose cells are at least twice its reach, so that a search looks half a cell beyond its own edge and misses none.
/// Shapes outside the world lie in its border cells.
/// </summary>
static class Bodies
{
    const float World = 256;
    const int Levels = 4;
    static readonly float[] cellSizes = [2, 8, 32, World], cellsPerUnit = [1 / 2f, 1 / 8f, 1 / 32f, 1 / World];
    /// <summary>Cells along a side of the world.</summary>
    static readonly int[] sides = [128, 32, 8, 1];

    public struct Body
    {
        public Vector2 Centre;
        public float Reach;
        /// <summary>Of its object.</summary>
        public int Id;
        /// <summary>A circle: its reach says all about it.</summary>
        public bool Round;
        public int Next, Previous, Cell;
        public int Layer, Level;
    }

    /// <summary>
    /// An active shape in its turn, and how its object was when it was last looked at. Plain ones, circles about the middle of an object
    /// of its own, are followed from here alone: neither they nor their objects are touched. Those of fixed objects rest.
    /// </summary>
    struct Member
    {
        public Collider? Owner;
        public Spot Spot;
        public Vector2 At, Scale;
        public int Slot;
        public bool Plain, Rests, Attends;
    }

    /// <summary>Per level the first body of each cell, and how many there are.</summary>
    sealed class Grid
    {
        public readonly int[]?[] First = new int[]?[Levels];
        public readonly int[] Count = new int[Levels];
    }

    static readonly Grid?[] grids = new Grid?[32];
    static readonly Stack<int> free = new();
    static readonly List<Collider> fresh = [];
    static Body[] bodies = new Body[256];
    static Collider?[] owners = new Collider?[256];
    static int[] uses = new int[256];
    static int top;
    static long followed = -1;

    // active shapes in the order in which they became active, with gaps until the next contact step
    static Member[] members = new Member[256];

    /// <summary>How many there are, gaps included.</summary>
    public static int Count { get; private set; }

    /// <summary>Slots found by the last <see cref="Find"/>.</summary>
    public static int[] Found = new int[256];

    public static int Capacity => bodies.Length;

    public static void Add(Collider c)
    {
        if (!free.TryPop(out var slot)) slot = top++;
        if (slot == bodies.Length)
        {
            Array.Resize(ref bodies, slot * 2);
            Array.Resize(ref owners, slot * 2);
            Array.Resize(ref uses, slot * 2);
        }
        (owners[slot], uses[slot]) = (c, ++NewestUse);
        if (Count == members.Length) Array.Resize(ref members, Count * 2);
        members[Count] = new Member { Owner = c, Spot = c.Object.Spot, Slot = slot, Attends = true };
        (c.Slot, c.ActiveAt) = (slot, Count++);
        fresh.Add(c);
        c.Follow();
        Enter(c);
    }

    public static void Remove(Collider c)
    {
        if (c.Slot < 0) return;
        Contacts.End(c);
        Leave(c.Slot);
        (owners[c.Slot], uses[c.Slot]) = (null, 0);
        free.Push(c.Slot);
        members[c.ActiveAt] = default;
        c.Slot = -1;
    }

    /// <summary>The shape, as of the last contact step or question.</summary>
    public static Collider Owner(int slot)
    {
        var owner = owners[slot]!;
        ref var body = ref bodies[slot];
        if (body.Round) (owner.centre, owner.reach) = (body.Centre, body.Reach);
        return owner;
    }

    /// <summary>The shape whose turn it is, if somebody listens to it or must hear what it leaves.</summary>
    public static Collider? Attentive(int turn)
    {
        ref var member = ref members[turn];
        if (!member.Attends && !(member.Spot is { ContactListeners: > 0 }) || member.Owner == null) return null;
        var owner = Owner(member.Slot);
        member.Attends = owner.HasListeners || owner.Contacts.Count > 0;
        return member.Attends ? owner : null;
    }

    /// <summary>Somebody listens to it from now on.</summary>
    public static void Attend(Collider c) { if (c.Slot >= 0) members[c.ActiveAt].Attends = true; }

    /// <summary>Its own measures have changed.</summary>
    public static void Reshape(Collider c) { if (c.Slot >= 0) members[c.ActiveAt].Plain = members[c.ActiveAt].Rests = false; }

    public static int NewestUse { get; private set; }

    public static ref readonly Body At(int slot) => ref bodies[slot];

    /// <summary>A number for this one spell of activity of a shape; 0 when it has ended.</summary>
    public static int Use(int slot) => uses[slot];

    /// <summary>Brings all shapes to where their objects are, and closes the gaps.</summary>
    public static void Follow()
    {
        followed = Time.Frame;
        fresh.Clear();
        var kept = 0;
        for (var i = 0; i < Count; i++)
        {
            if (members[i].Owner is not { } c) continue;
            if (kept != i) members[c.ActiveAt = kept] = members[i];
            Follow(ref members[kept++]);
        }
        Array.Clear(members, kept, Count - kept);
        Count = kept;
    }

    /// <summary>
    /// For a question between two contact steps: the first one in a step brings all shapes up to date, later ones only those
    /// that are new, since most are switched on first and placed then.
    /// </summary>
    public static void FollowNew()
    {
        if (followed != Time.Frame) Follow();
        else foreach (var c in fresh) if (c.Slot >= 0) Follow(ref members[c.ActiveAt]);
    }

    static void Follow(ref Member member)
    {
        if (member.Rests) return;
        var spot = member.Spot;
        ref var body = ref bodies[member.Slot];
        if (member.Plain && spot.Parent == null && spot.Scale == member.Scale && spot.Layer == body.Layer)
        {
            if (spot.At == member.At) return;
            member.At = spot.At;
            if (body.Cell == CellOf(spot.At, body.Level)) { body.Centre = spot.At; return; }
        }
        var c = member.Owner!;
        c.Follow();
        (member.Plain, member.Rests) = (c.IsPlain && spot.Parent == null, spot.IsFixed);
        (member.At, member.Scale) = (spot.At, spot.Scale);
        if (body.Centre == c.centre && body.Reach == c.reach && body.Layer == c.Layer) return;
        var level = LevelOf(c.reach);
        if (body.Layer == c.Layer && body.Level == level && body.Cell == CellOf(c.centre, level)) (body.Centre, body.Reach) = (c.centre, c.reach);
        else
        {
            Leave(c.Slot);
            Enter(c);
        }
    }

    static int LevelOf(float reach)
    {
        var level = 0;
        while (level < Levels - 1 && reach * 2 > cellSizes[level]) level++;
        return level;
    }

    static int Along(float at, int level) => Math.Clamp((int)((at + World / 2) * cellsPerUnit[level]), 0, sides[level] - 1);

    static int CellOf(Vector2 at, int level) => Along(at.Y, level) * sides[level] + Along(at.X, level);

    static void Enter(Collider c)
    {
        var level = LevelOf(c.reach);
        var grid = grids[c.Layer] ??= new Grid();
        if (grid.First[level] is not { } first)
        {
            grid.First[level] = first = new int[sides[level] * sides[level]];
            Array.Fill(first, -1);
        }
        var cell = CellOf(c.centre, level);
        var next = first[cell];
        bodies[c.Slot] = new Body { Centre = c.centre, Reach = c.reach, Id = c.Object.Id, Round = c.Corners == null, Next = next, Previous = -1, Cell = cell, Layer = c.Layer, Level = level };
        if (next >= 0) bodies[next].Previous = c.Slot;
        first[cell] = c.Slot;
        grid.Count[level]++;
    }

    static void Leave(int slot)
    {
        ref var body = ref bodies[slot];
        var grid = grids[body.Layer]!;
        if (body.Previous >= 0) bodies[body.Previous].Next = body.Next; else grid.First[body.Level]![body.Cell] = body.Next;
        if (body.Next >= 0) bodies[body.Next].Previous = body.Previous;
        grid.Count[body.Level]--;
    }

    /// <summary>Finds the shapes on some layers whose surrounding circles overlap a circle, in no order that means anything.</summary>
    public static int Find(uint layers, Vector2 centre, float radius)
    {
        var found = 0;
        for (; layers != 0; layers &= layers - 1)
        {
            if (grids[BitOperations.TrailingZeroCount(layers)] is not { } grid) continue;
            for (var level = 0; level < Levels; level++)
            {
                if (grid.Count[level] == 0) continue;
                if (Found.Length < found + grid.Count[level]) Array.Resize(ref Found, (found + grid.Count[level]) * 2);
                var edge = radius + cellSizes[level] / 2;
                var (left, right, bottom, top) = (Along(centre.X - edge, level), Along(centre.X + edge, level), Along(centre.Y - edge, level), Along(centre.Y + edge, level));
                var (first, side) = (grid.First[level]!, sides[level]);
                for (var y = bottom; y <= top; y++)
                    for (var x = left; x <= right; x++)
                        for (var slot = first[y * side + x]; slot >= 0; slot = bodies[slot].Next)
                        {
                            ref var body = ref bodies[slot];
                            var far = body.Reach + radius;
                            if (Vector2.DistanceSquared(body.Centre, centre) <= far * far) Found[found++] = slot;
                        }
            }
        }
        return found;
    }

    public static void Reset()
    {
        Array.Clear(members);
        fresh.Clear();
        free.Clear();
        Array.Clear(owners);
        Array.Clear(uses);
        Array.Clear(grids);
        (Count, top, followed) = (0, 0, -1);
    }
}
