namespace Lanternhold;

/// <summary>How long the hero still has for his skill: a clock, or a ring that closes. Nobody has to leave it, so it is no <see cref="BossMark"/>, and as green as the button that helps.</summary>
public sealed class SkillTime : View
{
    [Field] public float radius = 2.5f;
    [Field] public bool isClock;

    readonly Barrier edge = new();

    /// <summary>How much of it is over, and with which part of it the moment to press begins: from there on the clock is green.</summary>
    public float Age { get; set; }
    public float Opens { get; set; }

    protected override void OnShow() => (Age, Opens) = (0, 0);

    protected override float Reach => radius + Barrier.Rim;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        var at = Object.Position;
        if (isClock)
        {
            ClockFace.Draw(list, at, radius, Age, 1, Opens);
            ClockFace.DrawHand(list, at, radius, Age, 1);
            return;
        }
        edge.Outline(at, at);
        edge.DrawRim(list, radius * (1 - Age), 1, Tint.White, BossTrick.saved);
    }
}
