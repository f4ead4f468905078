namespace Lanternhold;

/// <summary>What the picture showed a moment ago: a finger comes later than the eye, and it may have moved below it.</summary>
public static class SeenPicture
{
    /// <summary>Seconds from aiming to pressing: mostly, and at the most.</summary>
    const float reaction = .25f, slowest = .4f;

    /// <summary>So near to the middle of a price, as a part of where its sign can be pressed, nobody presses by chance.</summary>
    const float aimed = .2f;

    /// <summary>When it was seen, where its upper left corner was on the map, and how many pixels one unit took.</summary>
    readonly record struct Sight(double Since, Vector2 Corner, float PerUnit)
    {
        public Vector2 At(Vector2 pixel) => Corner + pixel / new Vector2(PerUnit, -PerUnit);
    }

    static readonly Queue<Sight> looks = new();

    /// <summary>When it last slid by itself, as it does to make room for a sheet; else it only goes along with the rider.</summary>
    static double slid = double.MinValue;

    static SeenPicture() => Host.AtEnd(static () =>
    {
        looks.Clear();
        slid = double.MinValue;
    });

    /// <summary>Once a frame.</summary>
    public static void Look()
    {
        while (looks.Count > 0 && FirstSight.Since(looks.Peek().Since) > slowest) looks.Dequeue();
        if (!BattleManager.IsNight && CameraFollow.Instance is { IsAtRest: false }) slid = Time.UnscaledNow;
        looks.Enqueue(new(Time.UnscaledNow, Camera.ToWorld(default), Camera.PixelsPerUnit));
    }

    /// <summary>
    /// Where on the map he presses. A picture that goes along with the rider he follows with his finger, and means what can be bought there now, or else what could be when he aimed.
    /// Below one that slides by itself he means what he saw there; how long ago that was tells the price which he hits best.
    /// </summary>
    public static Vector2 Pressed(Vector2 pixel)
    {
        var (now, slides) = (Camera.ToWorld(pixel), FirstSight.IsNew(slid, reaction));
        if (looks.Count == 0 || !slides && PressedThings.CanBuyAt(now)) return now;
        var then = looks.MinBy(static look => Math.Abs(FirstSight.Since(look.Since) - reaction)).At(pixel);
        if (!slides) return PressedThings.CanBuyAt(then) || !Joystick.IsRiding ? then : now;
        var best = looks.Select(look => look.At(pixel)).Append(now).MinBy(Far);
        return Far(best) < aimed ? best : then;
    }

    static float Far(Vector2 at) => PressedThings.SignAt(at)?.DistanceTo(at) ?? float.PositiveInfinity;
}
