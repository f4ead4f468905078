namespace Lanternhold;

/// <summary>At last his own rings come back to him: who stands beside him, and steps out, leaves him in one. Of two each strikes the other.</summary>
partial class RingTrick
{
    /// <summary>How many there are, one of which has to come back, and seconds for riding to him before each.</summary>
    const int copies = 2;
    const float comes = 2.2f;

    /// <summary>A place at his feet: a ring laid there still reaches him.</summary>
    const float wide = .9f;

    /// <summary>One thing at a time: first he rides there, then away.</summary>
    public override string Twisted => Step > 0 ? "shield_eye" : Twin is { boss: { } other } ? $"twist_ring_{other.UnitId}" : "twist_ring";
    public override int Steps => 2;

    protected override async Task<bool> Twist()
    {
        var (there, warned) = (PlacesTrick.At((Twin ?? this).Object.Position, wide), Warned(warning) + surprise);
        Prepare(copies * (comes + warned));
        for (var i = 0; i < copies && Goes && !isBackfired; i++)
        {
            Step = 0;
            var goal = BossMark.LayGoal(there, wide, comes, BossMark.There);
            await SkillClock.Wait((goal?.Bursts ?? SkillClock.Now) - SkillClock.Now);
            goal?.End();
            Step = 1;
            if (await Strike(BossMark.Lay(HeroPlace, radius, warned))) return true;
        }
        return !isBackfired;
    }
}
