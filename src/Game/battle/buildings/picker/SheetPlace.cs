namespace Lanternhold;

/// <summary>
/// Where the panel of a building lies: always at the same place at the lower edge, whatever is built, so that its button is found without looking.
/// The picture of the day leaves that place free (<see cref="StillView"/>), and stays as it is: somebody aims at the next price.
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

    /// <summary>What it takes of the window where there is nothing to choose, and at the most, in pixels.</summary>
    public static Rect OnWindow => Pixels(Single + spare);
    public static Rect Highest => Pixels(PickStraitManager.Highest);

    /// <summary>Where somebody may still reach for a sheet, and since when it is not there: a price was enough to buy without it, or it was answered and has closed by itself.</summary>
    static (Rect Window, double Since) missed = (default, double.MinValue);

    /// <summary>Seconds after which nobody reaches for its buttons any more.</summary>
    const float reaches = 1.5f;

    static SheetPlace() => Host.AtEnd(static () => missed = (default, double.MinValue));

    public static void Miss(float height = Single + spare) => missed = (Pixels(height), Time.UnscaledNow);

    /// <summary>A press there means one of them, and nothing below it.</summary>
    public static bool IsMissed(Vector2 pixel) => FirstSight.IsNew(missed.Since, reaches) && missed.Window.Contains(pixel);

    static Rect Pixels(float height) => Area(height) is var area ? Rect.Between(area.Min * Screen.Scale, area.Max * Screen.Scale) : default;

    /// <summary>What a sheet takes that is open, with its ribbon, in units of the interface.</summary>
    public static Rect Of(PickStraitManager sheet) => Area(sheet.panel!.height);

    static Rect Area(float height) => new((Ui.Size.X - Width * Scale) / 2 + (Wide.IsNow ? aside : 0), Ui.Size.Y - Below - (height + ribbon) * Scale, Width * Scale, (height + ribbon) * Scale);

    /// <summary>Puts it there, in the window as it is now.</summary>
    public static void Lay(Element sheet) =>
        (sheet.anchor, sheet.x, sheet.y, sheet.Object.LocalScale) = (Anchor.Bottom, Wide.IsNow ? aside : 0, -Below, new(Scale));
}
