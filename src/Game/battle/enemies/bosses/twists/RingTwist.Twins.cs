namespace Lanternhold;

// What the clocks of twins do. For the first one the other comes himself, the next has to ring for him where he stands; in the middle of the fight both ring at once, where the hero stands between them. At last each goes with the hero
// until he has brought it to whom it is for, and the last ones cross again: each strikes whom the other has meant.
partial class RingTrick
{
    /// <summary>So far apart they stand for it, no nearer and no farther than that, and about side by side.</summary>
    const float arms = 4.4f, nearest = 3.4f, farthest = 6, level = 1.5f;

    /// <summary>The middle of each ring is so far beside the hero.</summary>
    const float across = .9f;

    /// <summary>Seconds for which one sees somebody on a clock before it rings for him.</summary>
    const float stands = .6f;

    /// <summary>So far from the hero he leaps who is to get one, to the farthest of so many places, behind no fence, and nearer once he knows the way of it; and seconds more for who has only just read that.</summary>
    const float flight = 9, again = 6, reads = 1;
    const int sides = 8;

    /// <summary>So many seconds before it rings for the hero one sees that it does.</summary>
    const float late = 1.5f;

    /// <summary>So far below him is the place at his feet: no button or map lies over it.</summary>
    static readonly Vector2 feet = new(0, 1.9f);

    /// <summary>The next one has to ring for the other, or for both.</summary>
    bool IsForTwin => Twin != null && Get<BossActs>() is { IsLast: false, IsFurther: true };

    /// <summary>Nothing else is left of either, or half of their health is.</summary>
    bool IsForBoth => Twin is { } other && Get<BossActs>() is { HasDone: false, Twin.HasDone: false } acts && (acts.IsLast ? Steps - Kept == 1 && other.Steps - other.Kept == 1 : acts.IsStory && IsForTwin && !IsFenced);

    /// <summary>Who wants to be there when it rings.</summary>
    RingTrick? Comes => Get<BossActs>() is { IsStory: false } && Twin is { IsDizzy: false } other && !EffectInGameService.IsHeld(other.boss) ? other : null;

    /// <summary>As soon as the hero is off the clock his twin takes his place, since he is always on time. Tells whether it has found the hero.</summary>
    async Task<bool> Tempt(RingTrick other)
    {
        Prepare(warning);
        if (Lay(HeroPlace, Warned(warning) + surprise) is not { } clock) return false;
        while (Goes && !IsDone && SkillClock.Now < clock.Bursts) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (Goes && IsDone && FenceLine.Before(other.Object.Position, clock.Place) == null)
        {
            clock.Linger(leaps + stands);
            await other.LeapTo(clock.Place);
            other.Prepare(stands);
        }
        return await Strike(clock);
    }

    /// <summary>The clock goes with the hero, and rings for him if he doesn't bring it in time to the other, who has seen it, and leaves. Tells whether it has found him.</summary>
    async Task<bool> PassTo(RingTrick other)
    {
        var before = Kept;
        // where houses leave no such place rather one in sight, or else near him
        var far = HasBegun || other.HasBegun ? again : flight;
        var places = Near(far, static place => IsAtHand(place - feet));
        if (places.Count == 0) places = Near(far, static place => Places.IsSeen(place - feet, new(wide)));
        if (places.Count == 0) places = Near(flight / 2, static _ => true);
        await other.LeapTo(places.OrderBy(static place => FenceLine.Before(HeroPlace, place) != null).ThenByDescending(static place => PlacesTrick.IsRoomy(place - feet, wide)).ThenByDescending(static place => Vector2.Distance(place, HeroPlace)).FirstOrDefault(Him));
        var there = AtHim;
        var seconds = BossMark.Needs(there, wide, wide) + (IsLed ? turns : reads);
        Prepare(seconds);
        other.Prepare(seconds + stands);
        GetOn(seconds);
        Want($"take_{other.boss!.UnitId}");
        if (Lay(HeroPlace, seconds) is not { } clock) return false;
        var goal = BossMark.LayGoal(there, wide, BossGuests.ever, atFeet);
        goal?.IsAsked = true;
        clock.TurnTo(clock.Place);
        isSent = true;
        var (isBrought, onHisWay) = (false, OnHisWay(ready, goal));
        for (; Goes && !isBrought && Kept == before && SkillClock.Now < clock.Bursts; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            clock.MoveTo(HeroPlace);
            isBrought = HasReached(there, wide + BossMark.Beside) || HasReached(Him, byHim);
            // it waits for who is on his way; to who is late it shows its teeth
            var isComing = onHisWay();
            if (isComing) clock.Linger(ready);
            if (isComing || clock.Bursts > SkillClock.Now + late) Hang(clock, goal);
            else clock.Carried = null;
        }
        goal?.End();
        isSent = false;
        if (!isBrought && Kept == before) return await Strike(clock);
        if (isBrought)
        {
            Tick(there);
            await HandOver(clock, Him, stands, ring =>
            {
                HitOthers(ring);
                Backfire(met = other);
            });
        }
        else
        {
            clock.End();
            met = other;
        }
        // whoever has helped meanwhile has stopped this one, and not one more
        Kept = Step = before;
        return false;
    }

    /// <summary>All of it is seen, with no button near, and he rides straight there.</summary>
    static bool IsAtHand(Vector2 place) => Places.IsSeen(place, new(2 * wide)) && PlacesTrick.IsRoomy(place, wide) && PlacesTrick.IsBare(place) && PlacesTrick.IsStraight(place);

    /// <summary>Around the hero, and rather towards him for whom he waits.</summary>
    List<Vector2> Near(float far, Func<Vector2, bool> suits) => PlacesTrick.Around(HeroPlace, far, sides, apart: .3f, radius: 2, on: Him - HeroPlace, suits: suits);

    /// <summary>There has to be room for the hero between them, where he is soon: rather one of them leaps there than both.</summary>
    async Task StandBeside(RingTrick other)
    {
        var (from, way) = (Object.Position, other.Object.Position - Object.Position);
        var isBeside = MathF.Abs(way.Y) < level && MathF.Abs(way.X) is > nearest and < farthest;
        if (isBeside && IsAtHand(AtHim)) return;
        var arm = new Vector2(way.X < 0 ? -arms / 2 : arms / 2, 0);
        Vector2[] beside = [from + arm, from - arm];
        if (beside.Where(IsGood).Concat(Near(here, IsGood)).Concat(isBeside ? [] : beside.Where(HasRoom)).Cast<Vector2?>().FirstOrDefault() is not { } place) return;
        if (Vector2.Distance(from, place + arm) < Vector2.Distance(from, place - arm)) arm = -arm;
        await LeapTo(place - arm);
        await other.LeapTo(place + arm);

        bool IsGood(Vector2 place) => HasRoom(place) && IsAtHand(place - feet);
        bool HasRoom(Vector2 place) => PlacesTrick.IsRoomy(place - arm, 1) && PlacesTrick.IsRoomy(place + arm, 1);
    }

    /// <summary>Both rings, one from each; tells whether one of them has found the hero.</summary>
    async Task<bool> Cross(RingTrick other, float warned)
    {
        var (place, aside) = (HeroPlace, new Vector2(Object.Position.X < other.Object.Position.X ? across : -across, 0));
        // also for who leaves through the other one
        warned = Math.Max(warned, BossMark.Needs(place, radius + across, 0));
        var mine = Lay(place + aside, warned);
        BossMark.By = other.boss;
        var his = Lay(place - aside, warned);
        BossMark.By = boss;
        // whom the one has found is spared by the other
        if (await Strike(mine))
        {
            his?.End();
            return true;
        }
        other.isThere = true;
        var isFound = await other.Strike(his);
        other.isThere = false;
        if (isFound || !Goes || !other.IsUp || Get<BossActs>() is not { IsLast: true }) return isFound;
        other.Kept = other.Step = other.Steps;
        other.Get<BossActs>()!.Played(false);
        return false;
    }
}
