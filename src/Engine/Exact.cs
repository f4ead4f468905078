using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// What battles reckon with. The functions of MathF, Vector2.Lerp, Vector2.Transform and products of matrices differ in their last digit from one
/// processor or system to the next, and after a minute somebody else has fallen. These only add, multiply, divide and take roots, one after another,
/// which gives the same everywhere. What is only drawn may use either.
/// </summary>
public static class Exact
{
    public static Vector2 Lerp(Vector2 from, Vector2 to, float part) => from + (to - from) * part;

    /// <summary>Of an angle in radians.</summary>
    public static (float Sin, float Cos) SinCos(float angle)
    {
        var quarters = Math.Round(angle / (Math.PI / 2));
        var x = angle - quarters * (Math.PI / 2);
        var square = x * x;
        var sin = x * (1 - square / 6 * (1 - square / 20 * (1 - square / 42 * (1 - square / 72 * (1 - square / 110)))));
        var cos = 1 - square / 2 * (1 - square / 12 * (1 - square / 30 * (1 - square / 56 * (1 - square / 90 * (1 - square / 132)))));
        return ((long)quarters & 3) switch
        {
            0 => ((float)sin, (float)cos),
            1 => ((float)cos, (float)-sin),
            2 => ((float)-sin, (float)-cos),
            _ => ((float)-cos, (float)sin),
        };
    }

    /// <summary>The direction in radians, counter-clockwise from the right.</summary>
    public static float Atan2(float y, float x)
    {
        if (x == 0 && y == 0) return 0;
        var (wide, high) = (Math.Abs((double)x), Math.Abs((double)y));
        // the angle halved twice, so that few steps are enough
        var slope = Math.Min(wide, high) / Math.Max(wide, high);
        for (var i = 0; i < 2; i++) slope /= 1 + Math.Sqrt(1 + slope * slope);
        var square = slope * slope;
        var angle = 4 * slope * (1 - square * (1d / 3 - square * (1d / 5 - square * (1d / 7 - square * (1d / 9 - square * (1d / 11 - square * (1d / 13)))))));
        if (high > wide) angle = Math.PI / 2 - angle;
        if (x < 0) angle = Math.PI - angle;
        return (float)(y < 0 ? -angle : angle);
    }

    /// <summary>Counter-clockwise about (0,0).</summary>
    public static Vector2 Turn(Vector2 v, float degrees)
    {
        if (degrees == 0) return v;
        var (sin, cos) = SinCos(degrees * (MathF.PI / 180));
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }
}
