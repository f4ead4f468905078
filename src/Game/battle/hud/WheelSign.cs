namespace Lanternhold;

/// <summary>Tells whoever has a mouse that its wheel looks farther, and whoever plays with keys which one does. A press on it does so, too, and the next one goes back. After the first day of a battle he knows, and only the way back is still told.</summary>
public sealed class WheelSign : Panel
{
    [Field(Required = true)] public Element wheel = null!;
    [Field(Required = true)] public KeyRow keys = null!;
    [Field(Required = true)] public Text direction = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        opacity = 0;
        Touch.Click = static _ => Zoom.GoThereOrBack();
    }

    public override void OnFrame()
    {
        base.OnFrame();
        // a wide night has its roads there, and an upright window is a thumb's
        blocks = Input.IsMouse && Wide.IsNow && !BattleManager.IsNight && (ModeService.CurrentWave == 0 || Zoom.IsFar);
        opacity = blocks ? 1 : 0;
        (wheel.opacity, keys.opacity) = Input.IsByKeys ? (0, 1) : (1, 0);
        (keys.keys[0], direction.text) = Zoom.IsFar ? ("+", Texts.Get("battle", "nearer")) : ("-", Texts.Get("battle", "farther"));
    }
}
