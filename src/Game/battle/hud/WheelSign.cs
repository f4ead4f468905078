namespace Lanternhold;

/// <summary>Tells whoever has a mouse that its wheel looks farther, and whoever plays with keys which one does, until he has done so. A press on it shows what is meant.</summary>
public sealed class WheelSign : Panel
{
    [Field(Required = true)] public Element wheel = null!, keys = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        opacity = 0;
        Touch.Click = static _ => Lookout.GoFarther();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        // a wide night has its roads there
        blocks = Input.IsMouse && !Lookout.HasTurned && !(Wide.IsNow && BattleManager.IsNight);
        opacity = blocks ? 1 : 0;
        (wheel.opacity, keys.opacity) = Input.IsByKeys ? (0, 1) : (1, 0);
    }
}
