namespace Lanternhold;

/// <summary>Two fingers, or the wheel of a mouse, bring the map nearer.</summary>
public sealed class PinchZoom : Component
{
    /// <summary>Half the height that is seen, in world units.</summary>
    [Field] public float minZoom = 5.5f, maxZoom = 30;

    /// <summary>World units for a pixel between the fingers, and pixels for a notch of the wheel.</summary>
    [Field] public float orthoZoomSpeed = .1f;
    const float notch = 15;

    readonly Dictionary<int, Vector2> fingers = [];

    public override void OnCreate() => Input.Happened += OnInput;
    public override void OnDestroy() => Input.Happened -= OnInput;

    void OnInput(InputEvent e)
    {
        if (e.Kind == InputKind.Scroll) Zoom(-e.Amount * notch);
        else if (e.Kind == InputKind.PointerDown) fingers[e.Pointer] = e.Position;
        else if (e.Kind == InputKind.PointerUp) fingers.Remove(e.Pointer);
        else if (e.Kind == InputKind.PointerMove && fingers.ContainsKey(e.Pointer))
        {
            var before = Between();
            fingers[e.Pointer] = e.Position;
            if (fingers.Count == 2) Zoom(before - Between());
        }
    }

    float Between() => fingers.Count == 2 ? Vector2.Distance(fingers.Values.First(), fingers.Values.Last()) : 0;

    public void Zoom(float by)
    {
        var size = Camera.Size + orthoZoomSpeed * by;
        if (size < maxZoom) Camera.Size = Math.Max(size, minZoom);
    }
}
