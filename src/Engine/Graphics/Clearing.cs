using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Trees thin out while a fighter is behind them, and so does who has grown as large as one, so that nobody is lost in a wood or a crowd.</summary>
static class Clearing
{
    /// <summary>A square of the grid on which fighters stand, in world units, and how quickly branches give way.</summary>
    const float Cell = .5f, Hurry = 6;

    /// <summary>How much of a crown goes, and which part of its box hides anybody: the corners are air, and who is only just behind the top is seen.</summary>
    const float Thin = .72f, Broad = .8f, High = .8f;

    /// <summary>Who stands there. Those who yield do so to all others, not to each other.</summary>
    static Stands[] taken = [];
    enum Stands : byte { Nobody, Yielding, Other }
    static int columns, rows;
    static Vector2 origin;
    static float part;
    static double before;

    static Clearing() => Host.AtEnd(static () => before = 0);

    public static void Begin()
    {
        part = Math.Clamp((float)(Time.Now - before) * Hurry, 0, 1);
        before = Time.Now;
        origin = new Vector2(MathF.Floor(Camera.Min.X / Cell), MathF.Floor(Camera.Min.Y / Cell)) * Cell;
        (columns, rows) = ((int)((Camera.Max.X - origin.X) / Cell) + 1, (int)((Camera.Max.Y - origin.Y) / Cell) + 1);
        if (taken.Length < columns * rows) taken = new Stands[columns * rows];
        else Array.Clear(taken, 0, columns * rows);
    }

    public static void Add(Animator who)
    {
        var (x, y) = Square(who.Object.Position);
        if (x < 0 || y < 0 || x >= columns || y >= rows) return;
        ref var there = ref taken[y * columns + x];
        if (there != Stands.Other) there = who is { yields: true, lamplit: false } ? Stands.Yielding : Stands.Other;
    }

    static (int X, int Y) Square(Vector2 place) => ((int)MathF.Floor((place.X - origin.X) / Cell), (int)MathF.Floor((place.Y - origin.Y) / Cell));

    /// <summary>So many times his size a fighter hides others as a tree does; but more is left of him.</summary>
    const float Large = 1.5f, Solid = .75f;

    /// <summary>What is left of a fighter. He himself is not behind him, nor who stands beside him.</summary>
    public static float Left(Vector2 foot, Vector2 size, float scale, ref float thinned) =>
        scale < Large ? 1 : 1 - Solid * (1 - Left(foot + new Vector2(0, Cell), size * scale, ref thinned, Stands.Other));

    /// <summary>What is left of a tree with that foot and size, in world units; <paramref name="thinned"/> is its own, and goes there little by little.</summary>
    public static float Left(Vector2 foot, Vector2 size, ref float thinned) => Left(foot, size, ref thinned, Stands.Yielding);

    static float Left(Vector2 foot, Vector2 size, ref float thinned, Stands least)
    {
        var goal = Hides(foot, size, least) ? Thin : 0;
        if (thinned != goal) thinned = MathF.Abs(goal - thinned) < .01f ? goal : thinned + (goal - thinned) * part;
        return 1 - thinned;
    }

    static bool Hides(Vector2 foot, Vector2 size, Stands least)
    {
        var (left, low) = Square(foot - new Vector2(size.X * Broad / 2, 0));
        var (right, high) = Square(foot + new Vector2(size.X * Broad / 2, size.Y * High));
        (left, right, high) = (Math.Max(left, 0), Math.Min(right, columns - 1), Math.Min(high, rows - 1));
        for (var y = Math.Max(low, 0); y <= high; y++)
            for (var x = left; x <= right; x++)
                if (taken[y * columns + x] >= least) return true;
        return false;
    }
}
