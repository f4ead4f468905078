namespace Lanternhold;

/// <summary>Keeps the player waiting. It takes all presses at once, but is only seen when the answer takes its time.</summary>
public sealed class ScreenWaiting : Panel
{
    const float patience = .4f;

    Listeners? heard;
    double since;

    public ScreenWaiting() => stretch = 0;

    public override void OnEnable()
    {
        base.OnEnable();
        (since, opacity) = (Time.UnscaledNow, .005f);
        (heard ??= new() { { EventName.Ui.CloseWaiting, Return }, { EventName.Ui.LoginCloseWaiting, Return } }).Begin(EventManager);
    }

    public override void OnDisable()
    {
        heard?.End();
        base.OnDisable();
    }

    void Return() => Object.SetActive(false);

    public override void OnFrame() => opacity = Math.Clamp((float)(Time.UnscaledNow - since - patience) / .12f, .005f, 1);
}

/// <summary>Eight sparks that run around a lamp, the newest one brightest.</summary>
public sealed class Sparks : Element
{
    static readonly Tint light = Tint.Parse("#FFD27A"), glow = Tint.Parse("#FFA23C");

    protected override void Draw(Brush brush, Vector2 size)
    {
        brush.Part(Pictures.Light, new Rect(0, 0, size.X, size.Y).Grow(60), Vector2.Zero, Vector2.One, glow, 1);
        var newest = (int)(Time.UnscaledNow * 8);
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((newest + i) * MathF.PI / 4);
            var (at, radius) = (size / 2 + new Vector2(sin, -cos) * (size.X / 2 - 18), 7 + i * 1.3f);
            brush.Fit(Pictures.Disc, Rect.Between(at - new Vector2(radius), at + new Vector2(radius)), light.Fade((40 + i * 30) / 255f));
        }
    }
}
