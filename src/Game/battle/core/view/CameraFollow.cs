namespace Lanternhold;

/// <summary>The camera goes after the hero, a little late, and never shows what lies beyond the map.</summary>
public sealed class CameraFollow : Component
{
    /// <summary>Half the height that a whole window shows, in world units. A wide window shows more to the sides, so it is nearer, and goes out when a fight needs it.</summary>
    const float Upright = 14, Wide = 8.6f;

    /// <summary>Half the width that a wide window shows at the least: the hold, and beside it the small map.</summary>
    const float Sides = 13;

    /// <summary>So many times as far as the rider it may go, to bring him nearer to the middle.</summary>
    public const float Leads = 1.6f;

    /// <summary>Seconds.</summary>
    [Field] public float smoothTime = 0.25f;

    /// <summary>Somebody else moves the camera.</summary>
    public bool stop;

    /// <summary>Half the height that he wants to see.</summary>
    public float? View { get; set { field = value; Look(); } }
    public Vector2 shakeOffset;

    /// <summary>How far from the hero it looks.</summary>
    public Vector2 ahead;

    /// <summary>Where it looks instead, wherever he rides: see <see cref="Lookout"/>.</summary>
    public Vector2? place;

    /// <summary>It shows somebody else for a moment, from near: who presses meanwhile has the picture before that in mind.</summary>
    public bool isElsewhere;

    /// <summary>How many times as much of the land is to be seen, and is.</summary>
    public float wanted = 1;
    float farther = 1;

    /// <summary>A change of the view that moves nothing by half a pixel.</summary>
    const float unseen = .0005f;

    Vector2 velocity, currentFollowPos;

    public static CameraFollow? Instance { get; private set; }

    static CameraFollow() => Host.AtEnd(() => (Instance, Most) = (null, new(float.PositiveInfinity)));

    public override void OnCreate() => Instance = this;
    public override void OnDestroy() { if (Instance == this) Instance = null; }

    /// <summary>Where it is coming to rest.</summary>
    public Vector2? Goal => (place ?? Rider.Position + ahead) is { } middle ? MapEdge.InSight(middle) : null;

    /// <inheritdoc cref="Camera.Cover"/>
    public static void Cover(float pixels)
    {
        var before = Camera.Position;
        Camera.Cover(pixels);
        if (Instance != null) Instance.currentFollowPos += Camera.Position - before;
    }

    /// <summary>What it looks at goes from there to there, and it goes along at once.</summary>
    public void Carry(Vector2 from, Vector2 to) => currentFollowPos += MapEdge.InSight(to) - MapEdge.InSight(from);

    /// <summary>What is seen now stays where it is, as long as the hero does.</summary>
    public bool IsAtRest => stop || Goal is not { } goal || Vector2.Distance(goal, currentFollowPos) < sways && MathF.Abs(wanted - farther) < sways * .1f;
    const float sways = .3f;

    /// <summary>Is at once where the hero is.</summary>
    public void ForceUpdatePosition()
    {
        if (Goal is not { } goal) return;
        Camera.Position = currentFollowPos = goal;
        velocity = Vector2.Zero;
    }

    /// <summary>Half the height that is seen when nothing asks for more.</summary>
    public float Near => Camera.Aspect > 1 ? Math.Max(Wide, Sides / Camera.Aspect) : Upright * Camera.Window.Height / Screen.Size.Y;

    /// <summary>Half of the largest picture that a fight gets, up to where buttons and bars lie over it.</summary>
    public static Vector2 Most { get; set; } = new(float.PositiveInfinity);

    /// <summary>All of it can be seen at once.</summary>
    public static bool Fits(Rect all) => all.Width <= 2 * Most.X && all.Height <= 2 * Most.Y;

    /// <summary>The hero, with his hat.</summary>
    public static Rect Figure(Vector2 feet) => Rect.Between(feet + new Vector2(-1, -.5f), feet + new Vector2(1, 2.6f));

    void Look() => Camera.Size = View ?? Near * farther;

    public override void OnLateFrame()
    {
        farther = MathF.Abs(wanted - farther) < unseen ? wanted : farther + (wanted - farther) * Math.Min(1, Time.Delta * 2);
        Look();
        if (stop || Goal is not { } goal)
        {
            currentFollowPos = Camera.Position - shakeOffset;
            return;
        }
        currentFollowPos = Damp(currentFollowPos, goal, ref velocity, smoothTime, Time.Delta);
        Camera.Position = OnPixels(currentFollowPos + shakeOffset);
    }

    /// <summary>While it comes to rest, or jolts by less than a pixel, the land stands still and need not be painted anew. Going in or out needs every part of a pixel.</summary>
    Vector2 OnPixels(Vector2 at) => farther == wanted ? Vector2.Round(at * Camera.PixelsPerUnit) / Camera.PixelsPerUnit : at;

    /// <summary>Comes to the goal without overshooting, like a door with a closer.</summary>
    static Vector2 Damp(Vector2 from, Vector2 goal, ref Vector2 velocity, float time, float step)
    {
        if (step <= 0) return from;
        var omega = 2 / time;
        var x = omega * step;
        var left = 1 / (1 + x + .48f * x * x + .235f * x * x * x);
        var away = from - goal;
        var push = (velocity + omega * away) * step;
        velocity = (velocity - omega * push) * left;
        var next = goal + (away + push) * left;
        if (Vector2.Dot(goal - from, next - goal) <= 0) return next;
        velocity = Vector2.Zero;
        return goal;
    }
}
