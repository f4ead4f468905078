namespace Lanternhold;

/// <summary>A part of the land as a window shows it, also one that the camera does not show yet.</summary>
/// <param name="Half">Of its height, in world units.</param>
readonly record struct Outlook(Vector2 Middle, float Half)
{
    /// <summary>It shows hardly more than the map.</summary>
    public static Outlook Of(Vector2 middle, float half) => new(MapEdge.Inside(middle, new Vector2(half * Camera.Aspect, half) - MapEdge.Beyond), half);

    /// <summary>From its middle to its edges.</summary>
    public Vector2 Reach => new(Half * Camera.Aspect, Half);

    /// <summary>Pixels of the window that a world unit takes.</summary>
    public float PerUnit => Camera.Window.Height / 2 / Half;

    /// <summary>Where something of the land lies in the window, in its pixels: there y is downwards.</summary>
    public Vector2 OnWindow(Vector2 place) => Camera.Window.Centre + (place - Middle) * new Vector2(PerUnit, -PerUnit);

    /// <summary>The land below a part of the window.</summary>
    public Rect OnLand(Rect part) => Rect.Around(Middle + (part.Centre - Camera.Window.Centre) * new Vector2(1, -1) / PerUnit, part.Size / 2 / PerUnit);

    public Rect OnWindow(Vector2 middle, Vector2 half) => OnWindow(middle) is var at && half * PerUnit is var size ? Rect.Around(at, size) : default;
}
