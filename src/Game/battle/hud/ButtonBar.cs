namespace Lanternhold;

/// <summary>An upright window has its buttons on a bar of their own, and the picture ends above it: so none of them lies on the town.</summary>
public sealed class ButtonBar : Component
{
    public override void OnLateFrame()
    {
        var bar = Get<Element>()!;
        CameraFollow.Cover(bar.Parent is { opacity: > 0 } ? Screen.Size.Y - bar.OnWindow.Top : 0);
        Camera.IsCoverSolid = bar.Parent is { opacity: >= 1 };
    }

    public override void OnDisable() => CameraFollow.Cover(0);
}
