namespace Lanternhold;

/// <summary>A ring where something was pressed, in any window: a finger sees that it was felt. The land answers by itself.</summary>
public sealed class TouchHighlight : Component
{
    double seen;

    public override void OnFrame()
    {
        if (Input.PressedAt <= seen) return;
        seen = Input.PressedAt;
        if (Presses.Count > 0 && Input.Pointer is { } at && Ui.At(at) != null) UILoader.Overlay<TouchRipple>("touch_1")?.Show(at);
    }
}

/// <summary>It grows and is gone.</summary>
public sealed class TouchRipple : Image
{
    const float time = .35f, from = .35f;

    public void Show(Vector2 at)
    {
        WindowPosition = at;
        Tween.Run(this, 0f, 1f, time, part => (Object.LocalScale, opacity) = (new(from + (1 - from) * part), 1 - part)).On(Clock.Unscaled).Then(() => Object.SetActive(false));
    }
}
