namespace Lanternhold;

/// <summary>The ground over which a golden place wanders, as wide as that is: one sees where it goes before it sets out.</summary>
public sealed class BossLane : View
{
    static readonly Tint glow = Tint.Parse("#FFF0A8");

    readonly Barrier edge = new();

    /// <summary>Its corners, up to the end.</summary>
    public IReadOnlyList<Vector2> Way { get; set; } = [];

    public BossLane() => layer = Above;

    protected override float Reach => 20;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var (mark, from) = (Get<BossMark>()!, Object.Position);
        foreach (var corner in Way)
        {
            edge.Outline(from, corner);
            edge.Fill(list, 0, mark.Radius, glow.Fade(.3f));
            edge.DrawThin(list, mark.Radius, glow);
            from = corner;
        }
    }
}
