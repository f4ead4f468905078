namespace Lanternhold;

/// <summary>A frame of light around one place, which it follows: all else is seen and used as ever. Whoever presses elsewhere sees it beat.</summary>
public sealed class TutorialFocus : Group
{
    /// <summary>Between what is shown and the frame, and how thick that is.</summary>
    const float room = 10, rim = 14;
    const float fading = .15f;

    /// <summary>What moves less than so many pixels in a frame stands, and has to for so many seconds.</summary>
    const float still = 2, calm = .1f;

    [Field(Required = true)] public Element frame = null!;

    Func<Rect> target = static () => default;
    double seen, moved;
    Vector2 lay;

    /// <summary>It is in the window, and doesn't move.</summary>
    public bool Stands => Time.UnscaledNow >= moved + calm && Rect.Between(default, Screen.Size).Contains(lay);

    Rect Place => target().Grow(room * Screen.Scale);

    public void Show(Func<Rect> target)
    {
        this.target = target;
        if (!IsActive) opacity = 0;
        seen = Time.UnscaledNow;
        Object.SetActive(true);
        Follow();
    }

    public override void OnFrame()
    {
        opacity = Math.Min(1, opacity + Time.UnscaledDelta / fading);
        Follow();
        if (Input.PressedAt <= seen) return;
        seen = Time.UnscaledNow;
        if (Input.Pointer is { } at && !Place.Contains(at)) frame.Object.Swell(1.06f, .35f).On(Clock.Unscaled);
    }

    void Follow()
    {
        var place = Place;
        if (Vector2.Distance(place.Centre, lay) > still * Screen.Scale) moved = Time.UnscaledNow;
        lay = place.Centre;
        (frame.width, frame.height) = (place.Width / Screen.Scale + 2 * rim, place.Height / Screen.Scale + 2 * rim);
        frame.WindowPosition += place.Centre - frame.OnWindow.Centre;
    }
}
