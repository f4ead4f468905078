namespace Lanternhold;

/// <summary>A mark of something on the land: it lies there, or at the edge of the window on the way, with an arrow that leads on.</summary>
public abstract class EdgeMark : Panel
{
    [Field(Required = true)] public Element arrow = null!;

    /// <summary>By night, when the picture moves with the hero, whoever comes goes so far along its edge before his mark does.</summary>
    protected const float stays = 300;

    /// <summary>Beside another call it only tells: it is so much smaller, and has no arrow.</summary>
    const float small = .7f;

    protected readonly Floating place;

    Vector2 lies;
    double moved;

    /// <summary>It lies where it lay a moment ago.</summary>
    internal bool IsStill => !FirstSight.IsNew(moved, FirstSight.Surprise);

    protected bool IsQuiet
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Object.LocalScale = new(place.Scale = value ? small : 1);
        }
    }

    protected EdgeMark(Floats kind) => place = new(this, kind) { Arrow = 24 };

    /// <summary>In interface units.</summary>
    /// <param name="beckons">How far the arrow is from its usual place.</param>
    protected void Lie(Vector2 wanted, Vector2 about, float beckons = 0)
    {
        var way = about - place.Lay(wanted);
        if (OnWindow.Centre is var now && Vector2.DistanceSquared(now, lies) > 1) (lies, moved) = (now, Time.UnscaledNow);
        var isFar = !IsQuiet && way.LengthSquared() > 4;
        if (arrow.Object.ActiveSelf != isFar) arrow.Object.SetActive(isFar);
        if (!isFar) return;
        way = Vector2.Normalize(way);
        var reach = Inside.Size / 2 + new Vector2(12 + beckons);
        arrow.Object.LocalPosition = way * Math.Min(reach.X / Math.Max(MathF.Abs(way.X), .001f), reach.Y / Math.Max(MathF.Abs(way.Y), .001f));
        arrow.Object.LocalRotation = MathF.Atan2(-way.Y, way.X) * (180 / MathF.PI);
    }
}
