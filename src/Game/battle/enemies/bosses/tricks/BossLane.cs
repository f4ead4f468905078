namespace Lanternhold;

/// <summary>The ground over which a golden place wanders, as wide as that is: one sees where it goes before it sets out, and arrows run there for who is with it.</summary>
public sealed class BossLane : View
{
    /// <summary>Between two arrows on it, and how fast they run, in world units.</summary>
    const float apart = 1.2f, fast = 1.2f;

    static readonly Tint glow = Tint.Parse("#FFF0A8");

    readonly Barrier edge = new();

    public Vector2 End { get; set; }

    public BossLane() => layer = Above;

    protected override float Reach => 14;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var mark = Get<BossMark>()!;
        var (way, far) = ((End - mark.Place).Direction(), Vector2.Distance(mark.Place, End));
        edge.Outline(mark.Place, End);
        edge.Fill(list, 0, mark.Radius, glow.Fade(.3f));
        edge.DrawThin(list, mark.Radius, glow);
        if (!BossTrick.HasReached(mark.Place, mark.Radius)) return;
        for (var at = mark.Radius + (float)(SkillClock.Now * fast % apart); at < far + mark.Radius / 2; at += apart) BossWay.DrawArrow(list, mark.Place + way * at, way);
    }
}
