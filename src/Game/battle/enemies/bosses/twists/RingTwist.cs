namespace Lanternhold;

/// <summary>At last his own rings come back to him: who stands beside him, and steps out, leaves him in one.</summary>
partial class RingTrick
{
    /// <summary>How many there are, after so many seconds, one of which has to come back.</summary>
    const int copies = 2;
    const float comes = 2.2f;

    public override string Twisted => "twist_ring";

    protected override async Task<bool> Twist()
    {
        var (him, warned) = (Object.Position, Warned(warning));
        var all = comes + surprise + copies * warned;
        Prepare(all);
        var goal = BossMark.LayGoal(him, radius, all, BossMark.There);
        await SkillClock.Wait(comes);
        var isFound = false;
        for (var i = 0; i < copies && Goes && !isFound && !isBackfired; i++)
        {
            var ring = BossMark.Lay(HeroPlace, radius, warned + (i == 0 ? surprise : 0));
            isFound = await Strike(ring);
        }
        goal?.End();
        return isFound || !isBackfired;
    }
}
