using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>
/// What the window shows of the world. World units, y upwards; following and shaking belong to the game, which sets <see cref="Position"/>.
/// </summary>
public static class Camera
{
    /// <summary>The middle of what is seen.</summary>
    public static Vector2 Position { get; set; }

    /// <summary>Half the visible height in world units. At first 1080 pixels of width show 13.8 units.</summary>
    public static float Size { get; set; } = First;

    const float First = 12.3f;

    static Camera() => Host.AtEnd(() => (Position, Size) = (default, First));

    public static float Aspect => Screen.Size.X / Screen.Size.Y;
    public static Vector2 Half => new(Size * Aspect, Size);
    public static Vector2 Min => Position - Half;
    public static Vector2 Max => Position + Half;

    /// <summary>Pixels of the window that a world unit takes.</summary>
    public static float PixelsPerUnit => Screen.Size.Y / (2 * Size);

    public static Vector2 ToWindow(Vector2 world) => Screen.Size / 2 + (world - Position) * new Vector2(PixelsPerUnit, -PixelsPerUnit);
    public static Vector2 ToWorld(Vector2 pixel) => Position + (pixel - Screen.Size / 2) / new Vector2(PixelsPerUnit, -PixelsPerUnit);

    /// <summary>Shares of the window, from 0 to 1 within it, (0,0) at its lower left.</summary>
    public static Vector2 ToViewport(Vector2 world) => (world - Min) / (2 * Half);
    public static Vector2 FromViewport(Vector2 share) => Min + share * 2 * Half;

    /// <summary>Whether something of that radius around the place could be seen.</summary>
    public static bool Sees(Vector2 place, float radius = 0)
    {
        var (away, half) = (Vector2.Abs(place - Position), Half);
        return away.X <= half.X + radius && away.Y <= half.Y + radius;
    }
}
