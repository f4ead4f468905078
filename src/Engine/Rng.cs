using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// A random source with a fixed algorithm (xoshiro128**): the same seed gives the same draws on every machine.
/// The game draws from <see cref="Game"/>; what must agree with other machines keeps a source of its own.
/// </summary>
public sealed class Rng
{
    static Rng own = new(1);
    static Rng? lent;

    /// <summary>The one shared source of a run, seeded when the host starts. Nobody reseeds it.</summary>
    public static Rng Game
    {
        get => lent ?? own;
        internal set => (own, lent) = (value, null);
    }

    /// <summary>Puts another source in its place, for what goes alike for everybody; null gives the run its own back, where that had come to.</summary>
    public static void Lend(Rng? other) => lent = other;

    uint a, b, c, d;

    public Rng(ulong seed)
    {
        uint Next()
        {
            seed += 0x9E3779B97F4A7C15;
            var z = seed;
            z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
            z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
            return (uint)(z >> 32);
        }
        (a, b, c, d) = (Next(), Next(), Next(), Next() | 1);
    }

    public uint NextUInt()
    {
        var result = BitOperations.RotateLeft(b * 5, 7) * 9;
        var t = b << 9;
        c ^= a; d ^= b; b ^= c; a ^= d; c ^= t;
        d = BitOperations.RotateLeft(d, 11);
        return result;
    }

    /// <summary>A whole number from <paramref name="min"/> up to but not including <paramref name="max"/>; min when the range is empty.</summary>
    public int Range(int min, int max) => max <= min ? min : min + (int)((NextUInt() * (ulong)((long)max - min)) >> 32);

    /// <summary>A number between both ends, each included.</summary>
    public float Range(float min, float max) => min + (max - min) * (NextUInt() >> 8) / 0xFFFFFF;

    /// <summary>True with the given chance: never at 0, always at 1.</summary>
    public bool Chance(float chance) => chance > 0 && (NextUInt() >> 8) / (float)0xFFFFFF <= chance;

    /// <summary>A point evenly spread over the disc of radius 1.</summary>
    public Vector2 InDisc()
    {
        var (sin, cos) = Exact.SinCos(Range(0, MathF.Tau));
        return new Vector2(cos, sin) * MathF.Sqrt(Range(0f, 1f));
    }

    public T Pick<T>(IReadOnlyList<T> list) => list[Range(0, list.Count)];

    public void Shuffle<T>(IList<T> list)
    {
        for (var i = list.Count - 1; i > 0; i--)
        {
            var j = Range(0, i + 1);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}
