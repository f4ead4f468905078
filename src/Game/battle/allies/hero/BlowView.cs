namespace Lanternhold;

/// <summary>Who has just struck the hero is found in any crowd: a short red thorn comes from his side.</summary>
public sealed class BlowView : View
{
    /// <summary>Seconds for which it is seen; how long it is, how thick, and how far from the hero's middle it ends.</summary>
    const float seen = .6f, longest = 1.3f, shortest = .5f, thick = .22f, rim = .1f, ends = .75f;
    static readonly Vector2 saddle = new(0, .7f);

    static readonly Tint red = Tint.Parse("#FF3B3B"), dark = Tint.Parse("#3A0B1E");

    readonly Listeners own;
    readonly List<(UnitBattleInterface By, double At)> blows = [];

    public BlowView()
    {
        layer = Above + 2;
        own = new() { { UnitEventName.TakeDamageSuccess, Struck } };
    }

    protected override void OnShow() => own.Begin(Get<Unit>()!.Observer);

    protected override void OnHide()
    {
        own.End();
        blows.Clear();
    }

    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.finalDamage <= 0 || hit.GetAttacker() is not { } by) return;
        for (var i = blows.Count - 1; i >= 0; i--) if (blows[i].By == by) blows.RemoveAt(i);
        blows.Add((by, Time.Now));
    }

    public override void OnFrame() { while (blows.Count > 0 && (Time.Now > blows[0].At + seen || BattleManager.IsDie(blows[0].By))) blows.RemoveAt(0); }

    protected override float Reach => ends + longest + 1;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var middle = Object.Position + saddle;
        foreach (var (by, at) in blows)
        {
            if (BattleManager.IsDie(by)) continue;
            var way = by.UnitTransform.Position + saddle - middle;
            var (side, left) = (way.Direction(), 1 - (float)(Time.Now - at) / seen);
            var (tip, end) = (middle + side * ends, middle + side * (ends + Math.Clamp(way.Length() - ends, shortest, longest)));
            Thorn(rim, dark);
            Thorn(0, red);

            void Thorn(float wider, Tint tint) => list.Line(Camera.ToWindow(end + side * wider / 2), Camera.ToWindow(tip - side * wider), (thick + wider) * Camera.PixelsPerUnit, tint.Fade(Math.Min(1, 2 * left)), endWidth: wider / 2 * Camera.PixelsPerUnit);
        }
    }
}
