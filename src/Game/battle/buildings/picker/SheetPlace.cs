namespace Lanternhold;

/// <summary>
/// Where the panel of a building lies: always at the same place at the lower edge, whatever is built, so that its button is found without looking.
/// The picture of the day leaves that place free (<see cref="StillView"/>), and rises where somebody stands below it all the same.
/// </summary>
static class SheetPlace
{
    /// <summary>Its width, and its height where there is nothing to choose.</summary>
    public const float Width = 860, Single = 186;

    /// <summary>What its ribbon takes above it, with some air.</summary>
    const float ribbon = 62;

    /// <summary>From its middle to that of a wide window: between the hero's buttons and that of the night.</summary>
    const float aside = -20;

    /// <summary>An upright window has its buttons below it, and is as wide as it.</summary>
    static float Scale => Wide.IsNow ? 1 : 1.2f;
    static float Below => Wide.IsNow ? 20 : 186;

    /// <summary>How much of the picture such a one leaves free above it.</summary>
    public static float Above => Area(Single).Top * Screen.Scale / Camera.Window.Height;

    /// <summary>What it takes of the window where there is nothing to choose, in pixels.</summary>
    public static Rect OnWindow => Area(Single) is var area ? Rect.Between(area.Min * Screen.Scale, area.Max * Screen.Scale) : default;

    static Rect Area(float height) => new((Ui.Size.X - Width * Scale) / 2 + (Wide.IsNow ? aside : 0), Ui.Size.Y - Below - (height + ribbon) * Scale, Width * Scale, (height + ribbon) * Scale);

    /// <summary>Where the camera comes to rest, since it still follows the hero. What makes room for the panel does not count.</summary>
    static Vector2 View => CameraFollow.Instance is { Goal: { } goal } camera ? goal + new Vector2(0, camera.lifted) : Camera.Position;

    /// <summary>Puts it there, in the window as it is now.</summary>
    public static void Lay(Element sheet) =>
        (sheet.anchor, sheet.x, sheet.y, sheet.Object.LocalScale) = (Anchor.Bottom, Wide.IsNow ? aside : 0, -Below, new(Scale));

    /// <summary>By how many units of the world the picture has to rise for a panel of that height below who stands there.</summary>
    public static float Lift(Vector2 stands, float height)
    {
        // half of a rider with his sign
        const float beside = 80;
        var (at, area) = (Camera.ToWindow(stands - View + Camera.Position) / Screen.Scale, Area(height));
        return at.X < area.Left - beside || at.X > area.Right + beside ? 0 : Math.Max(0, at.Y - area.Top + beside) * Screen.Scale / Camera.PixelsPerUnit;
    }
}
