namespace Lanternhold;

/// <summary>A golden arrow over the hero, as long as somebody hides him (<see cref="GiantGlass"/>): by night nobody has to look for himself.</summary>
public sealed class HereView : View
{
    /// <summary>Over his bar; how far it swings, how often a second, and how quickly it comes and goes.</summary>
    const float high = 2.75f, swings = .12f, pace = 1.6f, grows = 8;

    float seen;

    public HereView() => layer = Above;

    protected override float Reach => high + 1;

    public override void OnFrame() => seen = Math.Clamp(seen + (GiantGlass.IsHeroHidden ? grows : -grows) * Time.Delta, 0, 1);

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (seen <= 0 || Pictures.Get("fx-here") is not { } arrow) return;
        var at = Object.Position + new Vector2(0, high + swings * (float)Math.Sin(Time.UnscaledNow * pace * Math.Tau));
        list.Add(arrow, Matrix3x2.CreateScale(seen * Camera.PixelsPerUnit / 50) * Matrix3x2.CreateTranslation(Camera.ToWindow(at)), Tint.White);
    }
}
