using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>Lets a figure be seen through what hides it. Where nothing does, painting it once more changes nothing.</summary>
public sealed class ThroughView : View
{
    [Field] public float part = .5f;

    Animator? figure;

    public ThroughView() => layer = Above - 1;

    protected override void OnShow()
    {
        figure = Get<Animator>();
        figure?.isSeenThrough = true;
    }

    protected internal override float Reach => figure?.Reach ?? 0;

    protected internal override void Draw(DrawList list, in Matrix3x2 place) { if (figure is { IsActive: true }) figure.DrawFaint(list, part); }
}
