namespace Lanternhold;

/// <summary>His own rings can come back to him: who stands beside him, and steps out, leaves him in one. At last of two each strikes the other.</summary>
partial class RingTrick
{
    /// <summary>How many there are, one of which has to come back, and seconds for riding to him before each, and until it comes for who is there.</summary>
    const int copies = 2;
    const float comes = 2.2f, ready = .5f;

    /// <summary>A place at his feet.</summary>
    const float wide = .9f;

    const string toHim = "twist_ring";

    /// <summary>One thing at a time: first he rides there, then away.</summary>
    public override string Twisted => task;
    public override int Steps => IsDuel ? forms : 2;

    string task = toHim;

    /// <summary>Where the hero is wanted before the next ring.</summary>
    BossMark? goal;

    /// <summary>He has come there: the ring meets whom it should, on whichever side of him that is.</summary>
    bool isThere;

    protected override async Task<bool> Twist()
    {
        if (IsDuel) return await FillIn();
        for (var i = 0; i < copies && Goes && !isBackfired; i++)
        {
            Step = 0;
            if (await SendBack()) return true;
        }
        return !isBackfired;
    }

    /// <summary>One ring, before which there is time to ride to him, or to his twin; tells whether it has found the hero.</summary>
    async Task<bool> SendBack()
    {
        var (other, warned) = (Twin, Warned(warning) + surprise);
        var there = PlacesTrick.At((other ?? this).Object.Position, wide);
        Prepare(comes + warned);
        other?.Prepare(comes + warned);
        Want(other == null ? toHim : $"{toHim}_{other.boss!.UnitId}");
        goal = BossMark.LayGoal(there, wide, BossGuests.ever, BossMark.There);
        var (until, nearest) = (SkillClock.Now + Math.Max(comes, BossMark.Needs(there, wide, wide)), float.MaxValue);
        for (; Goes && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            // it waits for who is on his way
            IsAwaited = HasReached(there, wide);
            if (IsAwaited) until = Math.Min(until, SkillClock.Now + ready);
            else if (Vector2.Distance(HeroPlace, there) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, SkillClock.Now + ready));
        }
        Forget(ref goal);
        IsAwaited = false;
        isThere = HasReached(there, wide);
        if (isThere) Step++;
        Want(isThere ? "ring_stays" : "shield_hop");
        var isFound = await Strike(BossMark.Lay(HeroPlace, radius, warned));
        isThere = false;
        return isFound;
    }

    void Want(string words) => Ask(Texts.Get("battle", task = words));

    public override void OnDisable()
    {
        base.OnDisable();
        Forget(ref goal);
        (task, isThere, IsAwaited) = (toHim, false, false);
    }
}
