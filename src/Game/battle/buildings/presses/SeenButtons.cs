namespace Lanternhold;

/// <summary>Where each button of the battle was last seen, and when. One that moves or goes leaves its place only when nobody can be on his way to it any more.</summary>
public static class SeenButtons
{
    static readonly Dictionary<Element, (Rect Place, double At)> seen = [];

    /// <summary>When and where the night was last called. Its button is gone at once, but the night takes its time to come: whoever presses there again still means that.</summary>
    static (double At, Vector2 Pixel) night = (double.MinValue, default);

    /// <summary>For so many seconds, and so far around that press.</summary>
    const float falls = 2.5f, around = 40;

    static SeenButtons() => Host.AtEnd(static () => { seen.Clear(); night = (double.MinValue, default); });

    /// <summary>Whoever shows one says so in each frame. One that swells stays where it is.</summary>
    public static void Look(Element button)
    {
        var now = button.OnWindow;
        if (!seen.TryGetValue(button, out var last) || Vector2.Distance(last.Place.Centre, now.Centre) < 1 || !FirstSight.IsNew(last.At, FirstSight.Surprise)) seen[button] = (now, Time.UnscaledNow);
    }

    public static void CallNight() => night = (Time.UnscaledNow, Input.IsByKeys ? new(float.NaN) : Input.Pointer ?? new(float.NaN));

    /// <summary>Some lie there, or did until just now.</summary>
    public static bool HaveLain(Rect area)
    {
        foreach (var (place, at) in seen.Values) if (FirstSight.IsNew(at, FirstSight.Surprise) && place.Overlaps(area)) return true;
        return false;
    }

    /// <summary>This one lay there until just now.</summary>
    public static bool HasJustGone(Element button, Vector2 pixel) => seen.TryGetValue(button, out var last) && FirstSight.IsNew(last.At, FirstSight.Surprise) && last.Place.Contains(pixel);

    /// <summary>A button lay there until just now: who presses there means it, and not the ground.</summary>
    public static bool HasJustGone(Vector2 pixel)
    {
        foreach (var (place, at) in seen.Values) if (FirstSight.IsNew(at, FirstSight.Surprise) && place.Contains(pixel)) return true;
        return FirstSight.IsNew(night.At, falls) && Vector2.Distance(pixel, night.Pixel) < around * Screen.Scale;
    }
}
