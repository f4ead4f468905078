namespace Lanternhold;

/// <summary>A golden place that a boss will have soon: a red ring around it runs out until then. When half of it is gone, and the hero is not on his way, one reads how much of the keep's light that costs: before that only what he wins there is seen.</summary>
public sealed class RunsOut : View
{
    /// <summary>So far around the place it lies, how thick it is and how far its dark rim reaches, in world units; and of how many pieces it consists.</summary>
    const float around = .2f, thick = .16f, rim = .05f;
    const int pieces = 48;

    static readonly Tint dark = Tint.Parse("#3A0B4A");

    /// <summary>What is read below it, and whose light it is.</summary>
    [Field] public WordsView? price;
    [Field] public PictureView? keep;

    double began, ends, waits;
    bool isDear;

    public RunsOut() => layer = Above + 1;

    /// <param name="costs">In hundredths.</param>
    /// <param name="over">So many of the seconds are over already.</param>
    public void Begin(float seconds, int costs, float over = 0)
    {
        (began, ends, waits, isDear) = (SkillClock.Now - over, SkillClock.Now + seconds - over, 0, costs > 0);
        price?.text = costs > 0 ? $"−{U.FormatPercent(costs / 100f)}" : "";
        Warn();
    }

    public override void OnFrame() => Warn();

    void Warn()
    {
        var isLate = isDear && SkillClock.Now > Math.Max(waits, (began + ends) / 2);
        keep?.Object.SetActive(isLate);
        price?.Object.SetActive(isLate);
    }

    /// <summary>It is not over before so many seconds have passed.</summary>
    public void Linger(float seconds) => (ends, waits) = (Math.Max(ends, SkillClock.Now + seconds), SkillClock.Now + seconds);

    /// <summary>It is over in just so many seconds: what it waits for may change that.</summary>
    public void Last(float seconds) => ends = SkillClock.Now + seconds;

    protected override void OnHide() => Begin(0, 0);

    protected override float Reach => 4;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        // who has to get out of something sees nothing else that is red, and nobody hurries who is to find out what it is for
        if (SkillClock.Now >= ends || BossTrick.IsFinding || Get<BossMark>() is not { } mark || BossMark.Shown.Exists(static other => other is { IsGoal: false, IsTurning: false, Safe: 0 } && BossTrick.IsIn(other))) return;
        var far = mark.Radius * Object.LocalScale.X + around;
        Ring(pieces, thick + 2 * rim, dark);
        Ring((float)(pieces * (ends - SkillClock.Now) / (ends - began)), thick, BossTrick.lost);

        void Ring(float until, float wide, Tint tint)
        {
            for (var i = 0; i < until; i++) list.Line(At(i), At(Math.Min(i + 1, until)), wide * Camera.PixelsPerUnit, tint);
        }
        Vector2 At(float piece) => Camera.ToWindow(mark.Place + Exact.Turn(new(0, far), 360 * piece / pieces));
    }
}
