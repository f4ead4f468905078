namespace Lanternhold;

/// <summary>A golden place that a boss will have soon: a red ring around it runs out until then, and below it one reads how much of the keep's light that costs.</summary>
public sealed class RunsOut : View
{
    /// <summary>So far around the place it lies, how thick it is, in world units, and of how many pieces it consists.</summary>
    const float around = 1.22f, thick = .16f;
    const int pieces = 48;

    static readonly Tint dark = Tint.Parse("#3A0B4A");

    double began, ends;

    public RunsOut() => layer = Above + 1;

    /// <param name="costs">In hundredths.</param>
    public void Begin(float seconds, int costs)
    {
        (began, ends) = (SkillClock.Now, SkillClock.Now + seconds);
        Object.GetBelow<WordsView>()?.text = costs > 0 ? $"−{U.FormatPercent(costs / 100f)}" : "";
        Object.GetBelow<PictureView>()?.Picture = costs > 0 ? Pictures.Get("stronghold") : null;
    }

    protected override void OnHide() => Begin(0, 0);

    protected override float Reach => 2;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (SkillClock.Now >= ends || Get<BossMark>() is not { } mark) return;
        var (left, far) = ((float)((ends - SkillClock.Now) / (ends - began)), around * mark.Radius * Object.LocalScale.X);
        Ring(1, thick + .1f, dark);
        Ring(left, thick, BossTrick.lost);

        void Ring(float part, float wide, Tint tint)
        {
            for (var i = 0; i < pieces * part; i++) list.Line(At(i), At(Math.Min(i + 1, pieces * part)), wide * Camera.PixelsPerUnit, tint);
        }
        Vector2 At(float piece) => Camera.ToWindow(mark.Place + Exact.Turn(new(0, far), 360 * piece / pieces));
    }
}
