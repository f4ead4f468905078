namespace Lanternhold;

/// <summary>Tells whoever has a mouse that its wheel looks farther, until he has turned it. A press on it shows what is meant.</summary>
public sealed class WheelSign : Panel
{
    public override void OnCreate()
    {
        base.OnCreate();
        opacity = 0;
        Touch.Click = static _ => Lookout.GoFarther();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        blocks = Input.IsMouse && !Lookout.HasTurned;
        opacity = blocks ? 1 : 0;
    }
}
