namespace Lanternhold;

/// <summary>
/// Leaves the picture to the country while something is shown there, and upright while the hero rides through it, by the nearest edge, and comes back when he has stood for a moment.
/// Where the mouse points at its place it is there, and so it is for a press as soon as he stands.
/// </summary>
public sealed class StepsAside : Component
{
    /// <summary>A few steps hide nothing; who presses on and on rides on.</summary>
    const float begins = .5f, stands = .4f, way = .22f;

    /// <summary>Badges stick out so far.</summary>
    const float badge = 40;

    static double rodeSince = double.MaxValue, rodeLast = double.MinValue, shownUntil = double.MinValue;
    static long looked = -1;

    static StepsAside() => Host.AtEnd(() => (rodeSince, rodeLast, shownUntil, looked) = (double.MaxValue, double.MinValue, double.MinValue, -1));

    /// <summary>For so many seconds there is something to see in the country.</summary>
    public static void Show(double seconds) => shownUntil = Time.UnscaledNow + seconds;

    /// <summary>The player looks at the country.</summary>
    public static bool IsWanted
    {
        get
        {
            var now = Time.UnscaledNow;
            if (looked != Time.Frame)
            {
                looked = Time.Frame;
                if (now > rodeLast + stands || UILoader.TopModal != null) rodeSince = double.MaxValue;
                if (UILoader.TopModal == null && Joystick.IsRiding) (rodeSince, rodeLast) = (Math.Min(rodeSince, now), now);
            }
            // who goes to the doors by keys looks at them
            return !Ui.IsLed && (now < shownUntil || now > rodeSince + begins);
        }
    }

    /// <summary>A wide picture has room for him between the buttons.</summary>
    static bool IsInTheWay => IsWanted && (!Wide.IsNow || Time.UnscaledNow < shownUntil);

    Element part = null!;
    float gone;

    public override void OnCreate() => part = Get<Element>()!;
    public override void OnEnable() => Presses.Beginning += Return;
    public override void OnDisable() => Presses.Beginning -= Return;

    /// <summary>What it covers while it is there.</summary>
    Rect Home => part.OnWindow is var seen && part.Object.LocalPosition is var shift ? seen with { X = seen.X - shift.X * Screen.Scale, Y = seen.Y - shift.Y * Screen.Scale } : default;

    /// <summary>Who presses there knows what comes.</summary>
    void Return(Vector2 pixel)
    {
        if (gone == 0 || Joystick.IsRiding || !Home.Contains(pixel)) return;
        (gone, rodeSince, shownUntil, part.Object.LocalPosition) = (0, double.MaxValue, double.MinValue, default);
    }

    public override void OnFrame()
    {
        if (!IsInTheWay && gone == 0) return;
        var (home, whole) = (Home, Ui.Size * Screen.Scale);
        var isPointedAt = Input.IsMouse && Input.Pointer is { } mouse && home.Contains(mouse);
        gone = Math.Clamp(gone + (IsInTheWay && !isPointedAt ? 1 : -1) * Time.UnscaledDelta / way, 0, 1);
        home = home.Grow(badge * Screen.Scale);
        var ways = (ReadOnlySpan<Vector2>)[new(-home.Right, 0), new(whole.X - home.Left, 0), new(0, -home.Bottom), new(0, whole.Y - home.Top)];
        var nearest = ways[0];
        foreach (var other in ways) if (other.Length() < nearest.Length()) nearest = other;
        part.Object.LocalPosition = nearest / Screen.Scale * (gone * gone * (3 - 2 * gone));
    }
}
