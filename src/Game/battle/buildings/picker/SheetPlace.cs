namespace Lanternhold;

/// <summary>
/// Where the panel of a building lies: always at the same place at the lower edge, whatever is built, so that its button is found without looking.
/// The picture of the day leaves that place free (<see cref="StillView"/>), and gives way where the building would be hidden all the same: once, and not back as the panel closes.
/// </summary>
static class SheetPlace
{
    /// <summary>Its width, and its height where there is nothing to choose.</summary>
    public const float Width = 860, Single = 186;

    /// <summary>So much more the picture of the day leaves free: a choice is a little higher.</summary>
    const float spare = 10;

    /// <summary>What its ribbon takes above it, with some air.</summary>
    const float ribbon = 62;

    /// <summary>From its middle to that of a wide window: between the hero's buttons and that of the night.</summary>
    const float aside = -20;

    /// <summary>An upright window has its buttons below it, and is as wide as it.</summary>
    static float Scale => Wide.IsNow ? 1 : 1.2f;
    static float Below => Wide.IsNow ? 10 : 186;

    /// <summary>How much of the picture such a one leaves free above it.</summary>
    public static float Above => Area(Single).Top * Screen.Scale / Camera.Window.Height;

    /// <summary>What it takes of the window where there is nothing to choose, in pixels.</summary>
    public static Rect OnWindow => Area(Single + spare) is var area ? Rect.Between(area.Min * Screen.Scale, area.Max * Screen.Scale) : default;

    /// <summary>What a sheet takes that is open, with its ribbon, in units of the interface.</summary>
    public static Rect Of(PickStraitManager sheet) => Area(sheet.panel!.height);

    static Rect Area(float height) => new((Ui.Size.X - Width * Scale) / 2 + (Wide.IsNow ? aside : 0), Ui.Size.Y - Below - (height + ribbon) * Scale, Width * Scale, (height + ribbon) * Scale);

    /// <summary>Where the camera comes to rest, since it still follows the hero. What makes room for the panel does not count.</summary>
    static Vector2 View => CameraFollow.Instance is { Goal: { } goal } camera ? goal - camera.aside : Camera.Position;

    /// <summary>Puts it there, in the window as it is now.</summary>
    public static void Lay(Element sheet) =>
        (sheet.anchor, sheet.x, sheet.y, sheet.Object.LocalScale) = (Anchor.Bottom, Wide.IsNow ? aside : 0, -Below, new(Scale));

    /// <summary>Of a building with its sign, in units of the world.</summary>
    static readonly (Vector2 Min, Vector2 Max) seen = (new(-1.2f, -1.2f), new(1.2f, 1.2f));

    /// <summary>So much of the window lies beside the ribbon of the day.</summary>
    const float top = .13f;

    /// <summary>The land goes to the other side, and in a window y is downwards.</summary>
    static readonly Vector2 flip = new(-1, 1);

    /// <summary>How far the camera has to go aside for a building to be seen whole beside a panel of that height. For nothing else the land moves, and from where another building has moved it no farther than needed: somebody aims there.</summary>
    public static Vector2 ToSee(Vector2 building, float height, Vector2 now)
    {
        var (min, max) = (OnScreen(building + seen.Min), OnScreen(building + seen.Max));
        var (place, area) = (Rect.Between(Vector2.Min(min, max), Vector2.Max(min, max)), Area(height));
        var lowest = place.Right > area.Left && place.Left < area.Right ? area.Top : Ui.Size.Y;
        // upright the ribbon is as wide as the window: what does not lie below it is not to come there
        var highest = Wide.IsNow ? 0 : Math.Clamp(place.Top, 0, Ui.Size.Y * top);
        var perUnit = Camera.PixelsPerUnit / Screen.Scale;
        // how far what is seen may go to the right, and down
        var (least, most) = (new Vector2(-place.Left, highest - place.Top), new Vector2(Ui.Size.X - place.Right, lowest - place.Bottom));
        return Vector2.Min(Vector2.Max(now * flip * perUnit, least), most) * flip / perUnit;

        // where it comes to rest
        static Vector2 OnScreen(Vector2 at) => Camera.ToWindow(at - View + Camera.Position) / Screen.Scale;
    }
}
