using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>What could be pressed over the world a moment ago, and where: a finger comes later than the eye, and what it was for may have gone or moved on.</summary>
static class SeenControls
{
    /// <summary>Seconds from one look to the next, and from aiming to pressing: it may have been there until just before the next look.</summary>
    const float look = .1f, reaction = .4f + look;

    static readonly Queue<(double At, Element Control, Rect Place)> seen = new();
    static readonly Action<Element> note = static control => { if (!KeySteps.IsGround(control)) seen.Enqueue((looked, control, control.OnWindow)); };
    static double looked = double.MinValue;

    /// <summary>Interface units by which a finger may miss one where there is nothing else to press.</summary>
    const float miss = 14;

    public static void Forget()
    {
        seen.Clear();
        looked = double.MinValue;
    }

    /// <summary>Once a frame.</summary>
    public static void Look()
    {
        while (seen.Count > 0 && Time.UnscaledNow > seen.Peek().At + reaction) seen.Dequeue();
        if (Time.UnscaledNow < looked + look) return;
        looked = Time.UnscaledNow;
        for (var i = 0; i < Ui.Canvases.Count; i++) Ui.Canvases[i].TellControls(note);
    }

    /// <summary>What lay there last, and in front.</summary>
    public static Element? At(Vector2 pixel)
    {
        Element? last = null;
        foreach (var (_, control, place) in seen) if (control.Exists() && place.Contains(pixel) && control.Wants(pixel)) last = control;
        return last;
    }

    /// <summary>It lay there already when somebody aimed who presses now.</summary>
    public static bool IsKnown(Element control, Vector2 pixel)
    {
        foreach (var (at, other, place) in seen) if (other == control && FirstSight.Since(at) >= FirstSight.Reaction && place.Contains(pixel)) return true;
        return false;
    }

    /// <summary>What is seen right beside it.</summary>
    public static Element? Beside(Vector2 pixel)
    {
        foreach (var (_, control, place) in seen)
            if (control.Exists() && place.Grow(miss * Screen.Scale).Contains(pixel) && Presses.Reacting(Ui.At(Vector2.Clamp(pixel, place.Min + Vector2.One, place.Max - Vector2.One))) == control) return control;
        return null;
    }
}
