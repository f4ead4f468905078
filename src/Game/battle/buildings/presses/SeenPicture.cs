namespace Lanternhold;

/// <summary>What the picture showed a moment ago: a finger comes later than the eye, and it may have moved below it.</summary>
public static class SeenPicture
{
    /// <summary>Seconds from aiming to pressing.</summary>
    const float reaction = .25f;

    /// <summary>Where its upper left corner was on the map, and how many pixels one unit took.</summary>
    static readonly Queue<(double At, Vector2 Corner, float PerUnit)> looks = new();

    static SeenPicture() => Host.AtEnd(looks.Clear);

    /// <summary>Once a frame, of which the oldest one within that time is kept.</summary>
    public static void Look()
    {
        while (looks.Count > 0 && FirstSight.Since(looks.Peek().At) > reaction) looks.Dequeue();
        looks.Enqueue((Time.UnscaledNow, Camera.ToWorld(default), Camera.PixelsPerUnit));
    }

    /// <summary>Where on the map he presses: what can be bought there, or else what could be where it lay when he aimed. While nobody rides, the picture moves by itself, and he means all that he saw.</summary>
    public static Vector2 Pressed(Vector2 pixel)
    {
        var now = Camera.ToWorld(pixel);
        if (looks.Count == 0 || PressedThings.CanBuyAt(now)) return now;
        var (_, corner, perUnit) = looks.Peek();
        var then = corner + pixel / new Vector2(perUnit, -perUnit);
        return PressedThings.CanBuyAt(then) || !Joystick.IsRiding ? then : now;
    }
}
