namespace Lanternhold;

/// <summary>Of twins the ring of each can strike the other: who stands beside him, and steps out, leaves him in it.</summary>
partial class RingTrick
{
    /// <summary>Seconds for riding somewhere before each, the same for who is still shown that, and until it comes for who is there.</summary>
    const float comes = 2.2f, learns = 6, ready = .5f;

    /// <summary>Whoever has been in a place for so many seconds has come to it, also if he never stands still.</summary>
    const float fidgets = 1.2f;

    /// <summary>Seconds more for who is still shown that he has to leave again.</summary>
    const float turns = 1.5f;

    /// <summary>A place at his feet, and how near to it, or to him on any side, the hero is with him.</summary>
    const float wide = .9f, byHim = 1.8f, withHim = 2.6f;

    const string toHim = "twist_ring", atFeet = "GamePlay/VFX/VFX_ability/boss_twin", midway = "GamePlay/VFX/VFX_ability/boss_between";

    /// <summary>First he reads where to ride, and that he has to leave when there is a ring.</summary>
    public override string Twisted => task;

    string task = toHim;

    /// <summary>The hero is wanted somewhere before the next ring.</summary>
    bool isSent;

    /// <summary>He has come there: the ring meets whom it should, on whichever side of him that is.</summary>
    bool isThere;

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

    protected override Task<bool> Twist() => IsDuel ? FillIn() : StepByStep(async () => await (Twin is { } other && !IsForBoth ? PassTo(other) : SendBack()) || Goes && met == null, Twin == null ? Steps : 1);

    /// <summary>At last twins take turns, ring by ring.</summary>
    protected override bool GoesOn => Twin != null && Kept < Steps;

    /// <summary>One ring, before which there is time to ride to him, or between him and his twin; tells whether it has found the hero.</summary>
    async Task<bool> SendBack()
    {
        var (warned, both) = (Unhurried, IsForBoth ? Twin : null);
        if (both != null) await StandBeside(both);
        var there = AtHim;
        Prepare(BossGuests.ever);
        both?.Prepare(Patience + warned);
        // who is with him already is sent nowhere
        isThere = HasReached(Him, withHim);
        if (!isThere)
        {
            Want(both != null ? $"{toHim}_both" : toHim);
            isThere = await Rides([there], byHim, both != null ? midway : atFeet);
        }
        Want(!isThere ? Say("shield_hop") : both != null ? "ring_stays_both" : "clock_ring_stays");
        var isFound = both != null && isThere ? await Cross(both, warned) : await Strike(Lay(HeroPlace, warned));
        isThere = false;
        return isFound;
    }

    float Patience => IsLed ? learns : comes;

    /// <summary>So long a ring warns whoever has just been sent to where it comes.</summary>
    float Unhurried => Warned(warning) + surprise + (IsLed ? turns : 0);

    /// <summary>Time to ride to one of these places: it waits for who is on his way. Tells whether he has come; from then on only the ring is seen.</summary>
    async Task<bool> Rides(List<Vector2> places, float reach = wide + BossMark.Beside, string template = BossMark.There)
    {
        isSent = true;
        var goals = places.ConvertAll(place => BossMark.LayGoal(place, wide, BossGuests.ever, template));
        var (until, onHisWay) = (SkillClock.Now + Math.Max(Patience, places.Min(static place => BossMark.Needs(place, wide, wide))) + Wonders, OnHisWay(ready, goals));
        // who only rides past one wants to go elsewhere, but not who stands there and leans against a boss
        var rests = false;
        // nor does who fidgets there
        var entered = double.MaxValue;
        for (var came = double.MaxValue; Goes && SkillClock.Now < Math.Min(until, came + ready); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            rests = visit.Counts(goals.Find(static goal => goal is { IsTaken: true }), isChoice: true) != null;
            entered = places.Exists(place => HasReached(place, reach)) ? Math.Min(entered, SkillClock.Now) : double.MaxValue;
            rests |= SkillClock.Now > entered + fidgets;
            IsAwaited = IsThere();
            came = IsAwaited ? Math.Min(came, SkillClock.Now) : double.MaxValue;
            if (IsAwaited)
            {
                until = Math.Max(until, came + ready);
                if (ticks) BossWords.Teach(Texts.Get("battle", "clock_ring_soon"));
            }
            else if (onHisWay()) until = Math.Max(until, SkillClock.Now + ready);
        }
        foreach (var goal in goals) goal?.End();
        (isSent, IsAwaited) = (false, false);
        if (!IsThere()) return false;
        // what runs away from him now he has not ridden through
        visit = new();
        return true;

        bool IsThere() => places.Exists(place => HasReached(place, reach) && (rests || !(Bound is { } on && Vector2.Distance(on, place) > reach)));
    }

    void Want(string words) => Ask(Texts.Get("battle", task = words));

    public override void OnDisable()
    {
        base.OnDisable();
        Forget(ref patience);
        (task, isThere, isSent, hasRun, hasAimed, shared) = (toHim, false, false, false, false, 0);
    }
}
