namespace Lanternhold;

/// <summary>When the hero has come to rest, the picture goes aside a little, so that nobody who waits around him stands below a button of home.</summary>
public sealed class RoomToMeet : Component
{
    /// <summary>How far it goes, in which steps it looks for that, and how quickly it gets there.</summary>
    const float across = 3, down = 2, step = .5f, hurry = 3;

    /// <summary>Seconds after which all buttons are at their places again.</summary>
    const double back = .4;

    /// <summary>Of the hero, from his feet to his hat. He counts as much as several others.</summary>
    static readonly Vector2 half = new(.5f, .65f), middle = new(0, .7f);
    const int hero = 4;

    /// <summary>Whoever is farther from him does not wait for him: in most windows he is out of sight.</summary>
    const float around = 10;

    HomeUnits units = null!;
    Vector2 goal;

    /// <summary>When the buttons were last away, or something lay over them.</summary>
    double covered = Time.UnscaledNow;

    bool isFound;

    /// <summary>How far the camera looks beside its place.</summary>
    public Vector2 Aside { get; private set; }

    public override void OnCreate() => units = Get<HomeUnits>()!;

    public override void OnFrame()
    {
        if (Joystick.IsRiding || StepsAside.IsWanted) (covered, isFound, goal) = (Time.UnscaledNow, false, default);
        // what lies over home hides who stands there, and so it does on its way out
        else if (!isFound && (UILoader.TopModal != null || UILoader.IsInTransition || !Ui.TakesInput)) covered = Time.UnscaledNow;
        else if (!isFound && Time.UnscaledNow > covered + back) (isFound, goal) = (true, Find());
        Aside += (goal - Aside) * Math.Min(1, Time.UnscaledDelta * hurry);
    }

    /// <summary>The smallest way from which most are seen.</summary>
    Vector2 Find()
    {
        if (Rider.Position is not { } rider) return default;
        var waiting = units.Waiting.Where(place => Vector2.Distance(place.Middle, rider) < around).ToList();
        var (best, most) = (Vector2.Zero, float.MinValue);
        for (var x = -across; x <= across; x += step)
            for (var y = -down; y <= down; y += step)
            {
                var way = new Vector2(x, y);
                bool IsSeen((Vector2 Middle, Vector2 Half) one) => Places.IsSeen(one.Middle - way + Aside, one.Half);
                var worth = waiting.Count(IsSeen) + (IsSeen((rider + middle, half)) ? hero : 0) - way.Length() / 10;
                if (worth > most) (best, most) = (way, worth);
            }
        return best;
    }
}
