namespace Lanternhold;

/// <summary>What the picture showed a moment ago: a finger comes later than the eye, and it may have moved below it.</summary>
public static class SeenPicture
{
    /// <summary>Seconds from aiming to pressing.</summary>
    const float reaction = .25f;

    /// <summary>Where its upper left corner was on the map, and how many pixels one unit took.</summary>
    static readonly Queue<(double At, Vector2 Corner, float PerUnit)> looks = new();

    /// <summary>When it last slid by itself, as it does to make room for a sheet; else it only goes along with the rider.</summary>
    static double slid = double.MinValue;

    static SeenPicture() => Host.AtEnd(static () =>
    {
        looks.Clear();
        slid = double.MinValue;
    });

    /// <summary>Once a frame, of which the oldest one within that time is kept.</summary>
    public static void Look()
    {
        while (looks.Count > 0 && FirstSight.Since(looks.Peek().At) > reaction) looks.Dequeue();
        if (!BattleManager.IsNight && CameraFollow.Instance is { IsAtRest: false }) slid = Time.UnscaledNow;
        looks.Enqueue((Time.UnscaledNow, Camera.ToWorld(default), Camera.PixelsPerUnit));
    }

    /// <summary>Where on the map he presses. Below a picture that slides by itself that is what he saw there; one that goes along with the rider he follows with his finger, and means what can be bought there now, or else what could be when he aimed.</summary>
    public static Vector2 Pressed(Vector2 pixel)
    {
        var now = Camera.ToWorld(pixel);
        var slides = FirstSight.IsNew(slid, reaction);
        if (looks.Count == 0 || !slides && PressedThings.CanBuyAt(now)) return now;
        var (_, corner, perUnit) = looks.Peek();
        var then = corner + pixel / new Vector2(perUnit, -perUnit);
        return slides || PressedThings.CanBuyAt(then) || !Joystick.IsRiding ? then : now;
    }
}
