namespace Lanternhold;

/// <summary>An upright window has its buttons on a bar of their own, and the picture ends above it: so none of them lies on the town.</summary>
public sealed class ButtonBar : Component
{
    public override void OnLateFrame() => CameraFollow.Cover(Get<Element>() is { Parent.opacity: > 0 } bar ? Screen.Size.Y - bar.OnWindow.Top : 0);
    public override void OnDisable() => CameraFollow.Cover(0);
}
