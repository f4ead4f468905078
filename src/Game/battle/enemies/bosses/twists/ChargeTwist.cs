namespace Lanternhold;

/// <summary>At last he bounces: a second lane leads back, past one side of the first, and both are seen before he runs.</summary>
partial class ChargeTrick
{
    /// <summary>How far the way back is turned, in degrees, and seconds for which he stands at its end.</summary>
    const float turned = 32, turns = .7f;

    /// <summary>Who has not come so near to the end of his lane was stopped by a house, and has had enough.</summary>
    const float there = 1.5f;

    public override string Twisted => "twist_charge";

    protected override async Task<bool> Twist()
    {
        var (from, end, warned) = (Object.Position, End, Warned(warning));
        var back = end + Exact.Turn(from - end, Rng.Game.Range(0, 2) == 0 ? turned : -turned);
        var run = Vector2.Distance(from, end) / speed;
        var second = BossMark.Lay(end, width, warned + run + turns, to: back);
        var isFound = await Charge(warned);
        if (isFound || second == null || !Goes || Vector2.Distance(Object.Position, end) > there)
        {
            second?.End();
            return isFound;
        }
        Prepare(turns + run + .1f);
        await SkillClock.Wait(turns);
        return Goes && await Run(second, back);
    }
}
