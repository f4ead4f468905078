namespace Lanternhold;

/// <summary>Tells whoever has a mouse that its wheel looks farther, until he has turned it.</summary>
public sealed class WheelSign : Group
{
    public override void OnCreate() => opacity = 0;

    public override void OnFrame()
    {
        base.OnFrame();
        opacity = Input.IsMouse && !Lookout.HasTurned ? 1 : 0;
    }
}
