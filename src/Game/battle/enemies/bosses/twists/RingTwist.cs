namespace Lanternhold;

/// <summary>His own rings can come back to him: who stands beside him, and steps out, leaves him in one. Of two each strikes the other.</summary>
partial class RingTrick
{
    /// <summary>How many have to come back; seconds for riding somewhere before each, the same for who is still shown that, and until it comes for who is there.</summary>
    const int copies = 2;
    const float comes = 2.2f, learns = 6, ready = .5f;

    /// <summary>Seconds more for who is still shown that he has to leave again.</summary>
    const float turns = 1.5f;

    /// <summary>A place at his feet, and how near to it, or to him on any side, the hero is with him.</summary>
    const float wide = .9f, byHim = 1.8f, withHim = 2.6f;

    /// <summary>So near to the hero a twin comes who was too far away for him.</summary>
    const float near = 5;

    const string toHim = "twist_ring", atFeet = "GamePlay/VFX/VFX_ability/boss_twin";

    /// <summary>First he reads where to ride, and that he has to leave when there is a ring.</summary>
    public override string Twisted => task;
    public override int Steps => IsDuel ? forms : copies;

    string task = toHim;

    /// <summary>The hero is wanted somewhere before the next ring.</summary>
    bool isSent;

    /// <summary>He has come there: the ring meets whom it should, on whichever side of him that is.</summary>
    bool isThere;

    string ToHim => IsForBoth ? $"{toHim}_both" : Twin is { } other ? $"{toHim}_{other.boss!.UnitId}" : toHim;

    protected override string Missed => IsDuel ? Texts.Get("battle", "form_missed") : IsForBoth ? Texts.Get("battle", "ring_missed_both") : Texts.Get("battle", "ring_missed", Texts.Get("unit", $"unit_{(Twin ?? this).boss!.UnitId}"));

    public override void OnFrame()
    {
        base.OnFrame();
        // who is out of it need not wait for it
        if (IsPlaying && IsDone)
            foreach (var mark in BossMark.Shown)
                if (!mark.IsGoal) mark.Hurry(soon);
    }

    /// <summary>At his feet: beside him it could be anybody's.</summary>
    Vector2 AtHim
    {
        get
        {
            var him = Him;
            return PlacesTrick.At(him, wide, place => place.X == him.X && PlacesTrick.IsOpen(him, place) && PlacesTrick.IsRoomy(place, wide));
        }
    }

    protected override Task<bool> Twist() => IsDuel ? FillIn() : StepByStep(async () => await (Twin is { } other && !IsForBoth ? PassTo(other) : SendBack()) || Goes && met == null, Twin == null ? copies : 1);

    /// <summary>At last twins take turns, ring by ring.</summary>
    protected override bool GoesOn => Twin != null && Kept < Steps;

    /// <summary>One ring, before which there is time to ride to him, or to his twin; tells whether it has found the hero.</summary>
    async Task<bool> SendBack()
    {
        var (other, warned, both) = (Twin, Unhurried, IsForBoth ? Twin : null);
        if (both != null) await StandBeside(both);
        else if (other != null && Vector2.Distance(HeroPlace, Him) > sight && FenceLine.Before(HeroPlace, Him) == null) await other.LeapTo(PlacesTrick.Around(HeroPlace, near, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Him));
        // the second time he can't wait for it, and comes himself; so he does where nobody has room at his feet
        else if (ComesBack && (Get<BossActs>() is { IsAgain: true } || AtHim.X != Him.X) && !IsFenced && !HasReached(Him, withHim)) await LeapTo(PlacesTrick.Around(HeroPlace, byHim, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        var there = AtHim;
        Prepare(BossGuests.ever);
        other?.Prepare(Patience + warned);
        // who is with him already is sent nowhere
        isThere = HasReached(Him, withHim);
        if (!isThere)
        {
            Want(ToHim);
            isThere = await Rides([there], byHim, atFeet);
        }
        if (isThere && ComesBack) Step++;
        Want(!isThere ? Say("shield_hop") : both != null ? "ring_stays_both" : Say("ring_stays"));
        var isFound = both != null && isThere ? await Cross(both, warned) : await Strike(Lay(HeroPlace, warned));
        isThere = false;
        return isFound;
    }

    /// <summary>One ring, which sticks to the hero. It leaps over to those who watch as soon as he touches them; if he dawdles he has to get out of it himself. Tells whether it has found him.</summary>
    async Task<bool> PassOn(BossMark heap)
    {
        Ask(Texts.Get("battle", "share_it"));
        heap.IsAsked = true;
        Prepare(BossMark.Needs(heap.Place, heap.Radius, heap.Radius) + soon);
        if (BossMark.Lay(HeroPlace, radius, BossGuests.ever) is not { } ring) return false;
        ring.TurnTo(ring.Place);
        for (var (until, nearest) = (SkillClock.Now + comes, float.MaxValue); Goes && SkillClock.Now < until && heap is { IsTaken: false, IsOver: false }; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            ring.MoveTo(HeroPlace);
            if (Vector2.Distance(HeroPlace, heap.Place) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, SkillClock.Now + ready));
        }
        if (heap is { IsTaken: true, IsOver: false })
        {
            Tick(heap.Place);
            ring.MoveTo(heap.Place);
            // it is theirs now: nobody else has to get out of it
            IsAwaited = true;
            await SkillClock.Wait(soon);
            IsAwaited = false;
            if (Goes)
            {
                Burst(ring.Place);
                HitOthers(ring);
            }
            ring.End();
            return false;
        }
        var warned = Math.Max(Unhurried, BossMark.Needs(ring.Place, radius, 0));
        Prepare(warned);
        ring.Settle();
        ring.Hurry(warned);
        Ask(Texts.Get("battle", "shield_hop"));
        return await Strike(ring);
    }

    float Patience => IsLed ? learns : comes;

    /// <summary>So long a ring warns whoever has just been sent to where it comes.</summary>
    float Unhurried => Warned(warning) + surprise + (IsLed ? turns : 0);

    /// <summary>Time to ride to one of these places: it waits for who is on his way. Tells whether he has come; from then on only the ring is seen.</summary>
    async Task<bool> Rides(List<Vector2> places, float reach = wide + BossMark.Beside, string template = BossMark.There)
    {
        isSent = true;
        var goals = places.ConvertAll(place => BossMark.LayGoal(place, wide, BossGuests.ever, template));
        var (until, nearest) = (SkillClock.Now + Math.Max(Patience, places.Min(static place => BossMark.Needs(place, wide, wide))), float.MaxValue);
        for (; Goes && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            IsAwaited = IsThere();
            if (IsAwaited)
            {
                until = Math.Min(until, SkillClock.Now + ready);
                BossWords.Teach(Texts.Get("battle", Say("ring_soon")));
            }
            else if (places.Min(static place => Vector2.Distance(HeroPlace, place)) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, SkillClock.Now + ready));
        }
        foreach (var goal in goals) goal?.End();
        (isSent, IsAwaited) = (false, false);
        return IsThere();

        bool IsThere() => places.Exists(place => HasReached(place, reach));
    }

    void Want(string words) => Ask(Texts.Get("battle", task = words));

    public override void OnDisable()
    {
        base.OnDisable();
        (task, isThere, isSent, hasRun) = (toHim, false, false, false);
    }
}
