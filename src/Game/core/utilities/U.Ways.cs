namespace Lanternhold;

public static partial class U
{
    /// <summary>Direction in degrees, counter-clockwise from the right.</summary>
    public static float Angle(this Vector2 way) => Exact.Atan2(way.Y, way.X) * (180 / MathF.PI);

    /// <summary>The same direction with length 1; zero for next to nothing.</summary>
    public static Vector2 Direction(this Vector2 way) => way.Length() is > 1e-5f and var length ? way / length : Vector2.Zero;

    /// <summary>The same way, but no longer than that.</summary>
    public static Vector2 UpTo(this Vector2 way, float most) => way.Direction() * Math.Min(most, way.Length());

    /// <summary>How far it is to the nearest point of a way between two places.</summary>
    public static float AwayFrom(this Vector2 place, Vector2 from, Vector2 to)
    {
        var way = to - from;
        return Vector2.Distance(place, way == Vector2.Zero ? from : from + way * Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1));
    }
}
