using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// Where an object is, apart from all else about it. Spots are made in blocks and so lie side by side in memory:
/// what looks at the places of thousands of objects in a row, as physics does in each step, reads little else.
/// </summary>
sealed class Spot
{
    const int Most = 256;

    static Spot[] block = [];
    static int used;

    public Vector2 At, Scale = Vector2.One;
    public float Turn;
    public int Layer;
    /// <summary>How many active components of the object want to hear of contacts.</summary>
    public int ContactListeners;
    public Spot? Parent;
    /// <summary>See <see cref="SceneObject.IsFixed"/>.</summary>
    public bool IsFixed;

    Spot() { }

    public static Spot New()
    {
        if (used == block.Length)
        {
            block = new Spot[Most];
            for (var i = 0; i < block.Length; i++) block[i] = new();
            used = 0;
        }
        var next = block[used];
        block[used++] = null!;
        return next;
    }

    public Vector2 Position
    {
        get => Parent == null ? At : Parent.ToWorld(At);
        set => At = Parent == null ? value : Parent.ToLocal(value);
    }

    public Vector2 ToWorld(Vector2 local)
    {
        for (var spot = this; spot != null; spot = spot.Parent) local = Exact.Turn(local * spot.Scale, spot.Turn) + spot.At;
        return local;
    }

    public Vector2 ToLocal(Vector2 world)
    {
        var p = Exact.Turn((Parent == null ? world : Parent.ToLocal(world)) - At, -Turn);
        return new Vector2(Scale.X == 0 ? 0 : p.X / Scale.X, Scale.Y == 0 ? 0 : p.Y / Scale.Y);
    }
}
