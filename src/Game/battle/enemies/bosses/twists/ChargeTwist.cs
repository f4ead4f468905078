namespace Lanternhold;

/// <summary>At last he runs three times, and bounces: a second lane leads back, past one side of the first, and both are seen before he runs. A wall only spares the hero the way back.</summary>
partial class ChargeTrick
{
    const int runs = 3;

    /// <summary>How far the way back is turned, in degrees, and seconds for which he stands at its end.</summary>
    const float turned = 32, turns = .7f;

    /// <summary>Who has not come so near to the end of his lane was stopped.</summary>
    const float there = 1.5f;

    public override string Twisted => "twist_charge";
    public override int Steps => runs;

    protected override async Task<bool> Twist()
    {
        while (Step < runs && Goes)
        {
            var (from, end, warned) = (Object.Position, End, Warned(warning));
            var back = end + Exact.Turn(from - end, Rng.Game.Range(0, 2) == 0 ? turned : -turned);
            var run = Vector2.Distance(from, end) / speed;
            var second = Step == runs - 1 ? null : BossMark.Lay(end, width, warned + run + turns, to: back);
            if (await Charge(warned))
            {
                second?.End();
                return true;
            }
            Dodge();
            if (second == null || !Goes || Vector2.Distance(Object.Position, end) > there)
            {
                second?.End();
                continue;
            }
            Prepare(turns + run + .1f);
            await SkillClock.Wait(turns);
            if (!Goes) break;
            if (await Run(second, back)) return true;
            Dodge();
        }
        return false;

        void Dodge() => Kept = Math.Min(++Step, runs - 1);
    }
}
