namespace Lanternhold;

public static partial class U
{
    /// <summary>Direction in degrees, counter-clockwise from the right.</summary>
    public static float Angle(this Vector2 way) => Exact.Atan2(way.Y, way.X) * (180 / MathF.PI);

    /// <summary>The same direction with length 1; zero for next to nothing.</summary>
    public static Vector2 Direction(this Vector2 way) => way.Length() is > 1e-5f and var length ? way / length : Vector2.Zero;
}
