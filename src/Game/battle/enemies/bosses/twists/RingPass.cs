namespace Lanternhold;

/// <summary>
/// A stamp can stick to the hero until he has passed it on: to those who watch, and in the middle of a duel to the Bailiff himself, who hops away from it. The next time he can't wait for his own, and comes to fetch it.
/// </summary>
partial class RingTrick
{
    /// <summary>Seconds for which the first one of a fight goes with the hero before it lies still: so he sees that it means him.</summary>
    const float aims = 1.2f;
    bool hasAimed;

    /// <summary>Seconds more than for other ways: he has to see first that it goes with him.</summary>
    const float carries = .7f;

    /// <summary>So wide is the gold around the boss's own feet, and so far from the hero he hops who was with him.</summary>
    const float lap = 1.6f, hopsOff = 5.5f;

    /// <summary>He has got his own, and fetches the next one himself.</summary>
    bool hasHis;

    /// <summary>One ring that goes with the hero until it falls.</summary>
    BossMark? Stick()
    {
        var ring = BossMark.Lay(HeroPlace, radius, BossGuests.ever);
        ring?.TurnTo(ring.Place);
        return ring;
    }

    /// <summary>It lies still, and he has to get out of it. Tells whether it has found him.</summary>
    async Task<bool> Fall(BossMark ring)
    {
        var warned = Math.Max(Unhurried, BossMark.Needs(ring.Place, radius, 0));
        Prepare(warned);
        ring.Settle();
        ring.Hurry(warned);
        Ask(Texts.Get("battle", "shield_hop"));
        return await Strike(ring);
    }

    async Task<bool> Aim()
    {
        hasAimed = true;
        Prepare(BossGuests.ever);
        if (Stick() is not { } ring) return false;
        IsAwaited = true;
        for (var until = SkillClock.Now + aims; Goes && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene)) ring.MoveTo(HeroPlace);
        IsAwaited = false;
        return await Fall(ring);
    }

    /// <summary>One ring, which sticks to the hero. It leaps over to whom it is for as soon as he touches them; if he dawdles he has to get out of it himself. Tells whether it has found him.</summary>
    async Task<bool> PassOn(BossMark to, string words, Action<BossMark> meets)
    {
        Ask(Texts.Get("battle", words));
        to.IsAsked = true;
        Prepare(BossGuests.ever);
        GetOn(gasps + carries);
        if (Stick() is not { } ring) return false;
        for (var (until, nearest) = (SkillClock.Now + Patience + carries, float.MaxValue); Goes && SkillClock.Now < until && to is { IsTaken: false, IsOver: false }; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            ring.MoveTo(HeroPlace);
            if (Vector2.Distance(HeroPlace, to.Place) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, SkillClock.Now + ready));
        }
        if (to is not { IsTaken: true, IsOver: false })
        {
            // nobody is sent there and told to get out at once
            to.End();
            return await Fall(ring);
        }
        return await HandOver(ring, to.Place, to.Place, soon, meets);
    }

    /// <summary>The hero has come there with it, and it leaps over: nobody else has to get out of it.</summary>
    async Task<bool> HandOver(BossMark ring, Vector2 there, Vector2 to, float seconds, Action<BossMark> meets)
    {
        Tick(there);
        ring.MoveTo(to);
        IsAwaited = true;
        await SkillClock.Wait(seconds);
        IsAwaited = false;
        if (Goes)
        {
            Burst(ring.Place);
            meets(ring);
        }
        ring.End();
        return false;
    }

    /// <summary>He stands in gold himself, and has it back from who comes to him.</summary>
    async Task<bool> HandBack()
    {
        if (!IsFenced && HasReached(Object.Position, lap + withHim)) await LeapTo(PlacesTrick.Around(HeroPlace, hopsOff, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        if (BossMark.LayGoal(Object.Position, lap, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_himself") is not { } his) return false;
        his.Object.GetBelow<PictureView>()?.Picture = Portrait.Of($"unit-{boss!.UnitId}", "main=red");
        var isFound = await PassOn(his, "give_back", ring =>
        {
            HitOthers(ring);
            Backfire();
            hasHis = true;
        });
        his.End();
        if (hasHis) await LeapTo(Aside);
        return isFound;
    }

    /// <summary>His own stamp throws him there: behind the hero nobody would see him.</summary>
    Vector2 Aside => new[] { withHim, -withHim }.Select(far => Object.Position + new Vector2(far, 0)).FirstOrDefault(place => PlacesTrick.IsOpen(Object.Position, place) && PlacesTrick.IsRoomy(place, 1), Object.Position);

    /// <summary>It lies below both, and the hero leaves him in it.</summary>
    async Task<bool> FetchIt()
    {
        hasHis = false;
        if (!IsFenced && !HasReached(Object.Position, withHim)) await LeapTo(PlacesTrick.Around(HeroPlace, byHim, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        var isWithHim = HasReached(Object.Position, withHim);
        var warned = Unhurried;
        Prepare(BossGuests.ever);
        Ask(Texts.Get("battle", isWithHim ? "ring_stays" : "shield_hop"));
        return await Strike(BossMark.Lay(HeroPlace + (isWithHim ? (Object.Position - HeroPlace).UpTo(wide) : default), radius, warned));
    }
}
