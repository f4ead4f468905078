using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Trees thin out while a fighter is behind them, so that nobody is lost in a wood.</summary>
static class Clearing
{
    /// <summary>A square of the grid on which fighters stand, in world units, and how quickly branches give way.</summary>
    const float Cell = .5f, Hurry = 6;

    /// <summary>How much of a crown goes, and which part of its box hides anybody: the corners are air, and who is only just behind the top is seen.</summary>
    const float Thin = .72f, Broad = .8f, High = .8f;

    static bool[] taken = [];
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
        if (taken.Length < columns * rows) taken = new bool[columns * rows];
        else Array.Clear(taken, 0, columns * rows);
    }

    public static void Add(Vector2 foot)
    {
        var (x, y) = Square(foot);
        if (x >= 0 && y >= 0 && x < columns && y < rows) taken[y * columns + x] = true;
    }

    static (int X, int Y) Square(Vector2 place) => ((int)MathF.Floor((place.X - origin.X) / Cell), (int)MathF.Floor((place.Y - origin.Y) / Cell));

    /// <summary>What is left of a tree with that foot and size, in world units; <paramref name="thinned"/> is its own, and goes there little by little.</summary>
    public static float Left(Vector2 foot, Vector2 size, ref float thinned)
    {
        var goal = Hides(foot, size) ? Thin : 0;
        if (thinned != goal) thinned = MathF.Abs(goal - thinned) < .01f ? goal : thinned + (goal - thinned) * part;
        return 1 - thinned;
    }

    static bool Hides(Vector2 foot, Vector2 size)
    {
        var (left, low) = Square(foot - new Vector2(size.X * Broad / 2, 0));
        var (right, high) = Square(foot + new Vector2(size.X * Broad / 2, size.Y * High));
        (left, right, high) = (Math.Max(left, 0), Math.Min(right, columns - 1), Math.Min(high, rows - 1));
        for (var y = Math.Max(low, 0); y <= high; y++)
            for (var x = left; x <= right; x++)
                if (taken[y * columns + x]) return true;
        return false;
    }
}
