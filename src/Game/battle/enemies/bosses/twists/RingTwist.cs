namespace Lanternhold;

/// <summary>At last his own rings come back to him: who stands beside him, and steps out, leaves him in one. Of two each strikes the other.</summary>
partial class RingTrick
{
    /// <summary>How many there are, one of which has to come back, and seconds for riding to him before each, and until it comes for who is there.</summary>
    const int copies = 2;
    const float comes = 2.2f, ready = .5f;

    /// <summary>A place at his feet: a ring laid there still reaches him.</summary>
    const float wide = .9f;

    /// <summary>One thing at a time: first he rides there, then away.</summary>
    public override string Twisted => task;
    public override int Steps => 2;

    string task = "twist_ring";

    protected override async Task<bool> Twist()
    {
        var (other, warned) = (Twin, Warned(warning) + surprise);
        var there = PlacesTrick.At((other ?? this).Object.Position, wide);
        Prepare(copies * (comes + warned));
        other?.Prepare(copies * (comes + warned));
        for (var i = 0; i < copies && Goes && !isBackfired; i++)
        {
            (Step, task) = (0, other == null ? "twist_ring" : $"twist_ring_{other.boss!.UnitId}");
            var goal = BossMark.LayGoal(there, wide, BossGuests.ever, BossMark.There);
            var (until, nearest) = (SkillClock.Now + Math.Max(comes, BossMark.Needs(there, wide, wide)), float.MaxValue);
            for (; Goes && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            {
                // it waits for who is on his way
                if (HasReached(there, wide)) until = Math.Min(until, SkillClock.Now + ready);
                else if (Vector2.Distance(HeroPlace, there) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, SkillClock.Now + ready));
            }
            goal?.End();
            (Step, task) = HasReached(there, wide) ? (1, "shield_eye") : (0, "shield_hop");
            if (await Strike(BossMark.Lay(HeroPlace, radius, warned))) return true;
        }
        return !isBackfired;
    }
}
