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

    static Camera() => Host.AtEnd(() => (Position, Size, Covered, IsCoverSolid) = (default, First, 0, false));

    /// <summary>So many pixels at the lower edge of the window lie below a bar that can't be seen through: the picture ends above it.</summary>
    public static float Covered { get; private set; }

    /// <summary>Whether that bar hides all below it already; it fades in and out.</summary>
    public static bool IsCoverSolid { get; set; }

    /// <summary>The part of the window in which the world is seen, in pixels.</summary>
    public static Rect Window => new(0, 0, Screen.Size.X, Screen.Size.Y - Covered);

    /// <summary>All of the window but what the bar hides: its upper edge is soft.</summary>
    public static Rect Open => new(0, 0, Screen.Size.X, IsCoverSolid ? Math.Min(Window.Height + Edge, Screen.Size.Y) : Screen.Size.Y);
    const float Edge = 16;

    /// <summary>A bar has come, grown or gone. All that is seen stays where it is.</summary>
    public static void Cover(float pixels)
    {
        if (pixels == Covered) return;
        var (corner, height) = (ToWorld(default), Window.Height);
        Covered = pixels;
        Size *= Window.Height / height;
        Position += corner - ToWorld(default);
    }

    public static float Aspect => Window.Width / Window.Height;
    public static Vector2 Half => new(Size * Aspect, Size);
    public static Vector2 Min => Position - Half;
    public static Vector2 Max => Position + Half;

    /// <summary>Pixels of the window that a world unit takes.</summary>
    public static float PixelsPerUnit => Window.Height / (2 * Size);

    public static Vector2 ToWindow(Vector2 world) => Window.Centre + (world - Position) * new Vector2(PixelsPerUnit, -PixelsPerUnit);
    /// <summary>What lies around a place.</summary>
    public static Rect ToWindow(Vector2 centre, Vector2 half) => Rect.Between(ToWindow(centre + half with { X = -half.X }), ToWindow(centre + half with { Y = -half.Y }));
    public static Vector2 ToWorld(Vector2 pixel) => Position + (pixel - Window.Centre) / new Vector2(PixelsPerUnit, -PixelsPerUnit);

    /// <summary>Shares of the picture, from 0 to 1 within it, (0,0) at its lower left.</summary>
    public static Vector2 ToViewport(Vector2 world) => (world - Min) / (2 * Half);
    public static Vector2 FromViewport(Vector2 share) => Min + share * 2 * Half;

    /// <summary>Whether something of that radius around the place could be seen.</summary>
    public static bool Sees(Vector2 place, float radius = 0)
    {
        var (away, half) = (Vector2.Abs(place - Position), Half);
        return away.X <= half.X + radius && away.Y <= half.Y + radius;
    }
}
