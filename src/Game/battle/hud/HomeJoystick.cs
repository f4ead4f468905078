namespace Lanternhold;

/// <summary>The stick for the thumb. It rests in its corner, and comes to wherever in its area the thumb is set down.</summary>
public sealed class HomeJoystick : Component
{
    /// <summary>How far the knob moves, and so little is no way yet.</summary>
    const float Way = 78, Still = .18f;

    [Field(Required = true)] public Element stick = null!, knob = null!;

    /// <summary>How clearly it is seen at rest.</summary>
    [Field] public float resting = .75f;

    /// <summary>The finger that leads the hero; -1 when none does.</summary>
    int leading = -1;
    Vector2 from;
    double since;

    public override void OnCreate()
    {
        var touch = Get<Element>()!.Touch;
        // who presses a sign beside the stick means the sign, and may hold on to it
        touch.Wants = pixel => !IsSpare && (leading >= 0 || stick.OnWindow.Contains(pixel) || !PressedThings.IsSign(pixel));
        touch.Down += Press;
        touch.Drag += Drag;
        touch.Up += Release;
        touch.Click += PassOn;
        Rest();
    }

    public override void OnDisable() => Rest();
    public override void OnFrame() { if (leading < 0) stick.opacity = IsSpare ? 0 : resting; }

    /// <summary>A mouse leads him without a stick: the corner belongs to the field.</summary>
    bool IsSpare => Input.IsMouse && leading < 0;

    void Press(PointerEvent finger)
    {
        if (leading >= 0) return;
        leading = finger.Pointer;
        (from, since) = (finger.Position, Time.UnscaledNow);
        stick.WindowPosition += from - stick.OnWindow.Centre;
        stick.opacity = 1;
    }

    /// <summary>A short press means what lies below. A thumb that only rested there sends nobody off.</summary>
    void PassOn(PointerEvent finger)
    {
        var press = new WorldPress(finger.Pointer, finger.Position, default, IsTap: true);
        if (Time.UnscaledNow < since + BuildingPresses.Hold) WorldPointer.Pressed?.Invoke(press);
        WorldPointer.Released?.Invoke(press);
    }

    void Drag(PointerEvent finger)
    {
        if (finger.Pointer != leading) return;
        var way = (finger.Position - from) / Screen.Scale / Way;
        if (way.Length() > 1) way = Vector2.Normalize(way);
        knob.Object.LocalPosition = way * Way;
        Joystick.Stick = way.Length() < Still ? Vector2.Zero : way with { Y = -way.Y };
    }

    void Release(PointerEvent finger) { if (finger.Pointer == leading) Rest(); }

    void Rest()
    {
        (leading, Joystick.Stick) = (-1, default);
        stick.Object.LocalPosition = knob.Object.LocalPosition = Vector2.Zero;
        stick.opacity = resting;
    }
}
