namespace Lanternhold;

/// <summary>The ground over which a golden place wanders, as wide as that is: one sees where it goes before it sets out.</summary>
public sealed class BossLane : View
{
    static readonly Tint glow = Tint.Parse("#FFF0A8");

    readonly Barrier edge = new();

    public Vector2 End { get; set; }

    public BossLane() => layer = Above;

    protected override float Reach => 14;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var mark = Get<BossMark>()!;
        edge.Outline(mark.Place, End);
        edge.Fill(list, 0, mark.Radius, glow.Fade(.3f));
        edge.DrawThin(list, mark.Radius, glow);
    }
}
