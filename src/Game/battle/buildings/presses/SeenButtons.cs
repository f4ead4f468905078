namespace Lanternhold;

/// <summary>Where each button of the battle was last seen, and when. One that moves or goes leaves its place only when nobody can be on his way to it any more.</summary>
public static class SeenButtons
{
    static readonly Dictionary<Element, (Rect Place, double At)> seen = [];

    static SeenButtons() => Host.AtEnd(seen.Clear);

    /// <summary>Whoever shows one says so in each frame.</summary>
    public static void Look(Element button)
    {
        var now = button.OnWindow;
        if (!seen.TryGetValue(button, out var last) || last.Place == now || !FirstSight.IsNew(last.At, FirstSight.Surprise)) seen[button] = (now, Time.UnscaledNow);
    }

    /// <summary>A button lay there until just now: who presses there means it, and not the ground.</summary>
    public static bool HasJustGone(Vector2 pixel)
    {
        foreach (var (place, at) in seen.Values) if (FirstSight.IsNew(at, FirstSight.Surprise) && place.Contains(pixel)) return true;
        return false;
    }
}
