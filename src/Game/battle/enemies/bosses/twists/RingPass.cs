namespace Lanternhold;

/// <summary>
/// A ring can stick to the hero until he has passed it on. Two come, and the second one only has to be left: whoever brings the first one to the boss, or to his twin, has done both. If the keep lacks light he can take it to the boss's people instead, who let go of some.
/// Mostly they are near, and he has hopped off, or his twin has. In the middle of a duel he can stamp one of two forms with it instead, or else he is near; then he can't wait for his own, and comes for it himself.
/// </summary>
partial class RingTrick
{
    /// <summary>Seconds for which the first one of a fight goes with the hero before it lies still: so he sees that it means him.</summary>
    const float aims = 1.2f;
    bool hasAimed;

    /// <summary>Seconds more than for other ways: he has to see first that it goes with him, and to choose.</summary>
    const float carries = 1.2f;

    /// <summary>So many of them come.</summary>
    const int two = 2;

    /// <summary>So wide is the gold around a boss's own feet; and so far from the hero they stand who are near, or far.</summary>
    const float lap = 1.6f, here = 4.6f, there = 7;

    /// <summary>No more than so much nearer, where houses leave little room: who only stands there has chosen nobody. And so much apart, or he would meet the one on his way to the other.</summary>
    const float nearer = 1, apart = .6f;

    /// <summary>In his first act he only begins with it, and the clocks of twins cross in between.</summary>
    bool IsPassed => Get<BossActs>() is { } acts && (acts.IsAgain || acts.IsStory && (IsDuel || Twin != null) || IsForTwin);

    protected override bool HasOnlookers => true;
    public override string Worth(int guests) => LightWorth;

    Visit visit = new();

    async Task<bool> PassOn()
    {
        var isFound = await InARow(two, async i =>
        {
            if (i > 0) Ask(IsDuel ? Texts.Get("battle", "ring_again") : null);
            if (await (i > 0 ? Strike(Lay(HeroPlace, Unhurried)) : !IsDuel || Get<BossActs>() is { IsStory: false } ? Choose() : Get<BossActs>() is { IsAgain: true } ? LetCome() : HasTwoKinds ? StampOne() : Choose())) return true;
            Step = IsEnough ? two : i + 1;
            return false;
        });
        return isFound;
    }

    /// <summary>One ring, which sticks to the hero. It leaps over to whom he touches; if he dawdles he has to get out of it himself. Tells whether it has found him.</summary>
    async Task<bool> Choose()
    {
        var (him, acts) = (Twin ?? this, Get<BossActs>()!);
        var isBack = IsDuel && acts.IsStory;
        var (his, theirs) = isBack ? (here, there) : (there, here);
        if (!him.IsFenced && Off(him.Object.Position) > 1) await him.LeapTo(PlacesTrick.Around(HeroPlace, his, sides, apart: .3f, radius: 2, on: him.Object.Position - HeroPlace).DefaultIfEmpty(him.Object.Position).MinBy(place => (!Places.IsSeen(place, new(lap)), Math.Max(1, Off(place)))));
        Prepare(BossGuests.ever);
        if (him != this) him.Prepare(BossGuests.ever);
        // over a fence it is thrown to him from the hero's side
        var from = !him.IsFenced ? him.Object.Position : PlacesTrick.Around(HeroPlace, here, 1, radius: lap, on: him.Object.Position - HeroPlace, suits: IsOnHisSide).FirstOrDefault(him.Object.Position);
        var gold = BossMark.LayGoal(from, lap, BossGuests.ever, "GamePlay/VFX/VFX_ability/boss_himself");
        var people = acts.Guests == null && IsLightWanted && (shared == 0 || shared == acts.Act) ? Gather(far: theirs, suits: IsApart) : null;
        if (IsDuel && people != null) shared = acts.Act;
        PayLight(people);
        gold?.Tell(him.OwnFace, "");
        gold?.IsPromised = people != null;
        BossMark[] all = [.. new[] { gold, people }.OfType<BossMark>()];
        foreach (var one in all) one.IsAsked = true;
        if (people != null) AskWhich(Texts.Get("battle", $"or_{him.boss!.UnitId}", Gain(forLight))); else Ask(Texts.Get("battle", $"take_{him.boss!.UnitId}"));
        // who sees it at once can be at the farther one
        var waits = Math.Max(Patience, Chooses(all)) + carries;
        GetOn(gasps + waits - Patience);
        var ring = Stick();
        var taken = await Carry(ring, waits, all);
        // nobody is sent there and told to get out at once
        if (taken == null || taken == gold) PassBy();
        if (gold != taken) gold?.End();
        var (isHis, isFound) = (taken != null && taken == gold, false);
        IsEnough = taken != null && taken != people;
        if (taken == null) isFound = ring != null && await Fall(ring);
        else
        {
            Tick(taken.Place);
            // what that was worth is seen as it flies over
            Step = IsEnough ? two : 1;
            await HandOver(ring!, taken == gold ? him.Object.Position : taken.Place, soon, ring =>
            {
                HitOthers(ring);
                if (taken == people) FetchLight();
                if (isHis) Backfire(met = him);
            });
        }
        if (taken != people) taken?.End();
        if (him != this) him.Prepare(stands);
        if (isHis) await him.LeapTo(him.Aside);
        return isFound;

        static bool IsOnHisSide(Vector2 place) => FenceLine.Before(HeroPlace, place) == null;

        // one would not see whom he means
        static bool IsClose(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < lap + Onlookers.Wide + nearer;

        bool IsApart(Vector2 place) => IsOnHisSide(place) && !IsClose(place, from) && Vector2.Distance(place, HeroPlace) > theirs - nearer && Vector2.Dot((place - HeroPlace).Direction(), (from - HeroPlace).Direction()) < apart;

        // never behind a fence, nor beside those who hold the shield
        float Off(Vector2 place) => MathF.Abs(Vector2.Distance(HeroPlace, place) - his)
            + (FenceLine.Before(HeroPlace, place) != null || acts.Guests is { } guests && IsClose(place, guests) ? there : 0);
    }

    /// <summary>The act of a duel in which his people were offered one: no other act asks for the same choice.</summary>
    int shared;

    /// <summary>Two forms lie there: one that he would lack at last, and one that holds light. The hero brings the ring to either.</summary>
    async Task<bool> StampOne()
    {
        Prepare(BossGuests.ever);
        // each is a ride, and what they pay is read apart
        var around = PlacesTrick.Around(HeroPlace, here, sides, apart: .3f, radius: lap, suits: static place => !HasReached(place, lap + 1) && FenceLine.Before(HeroPlace, place) == null);
        List<Vector2> places = [.. around.Take(1), .. around.Where(place => Vector2.Distance(place, around[0]) > here + nearer).Take(1)];
        if (places.Count < two) return await Choose();
        var forms = places.ConvertAll(static place => Put(place, isBright: false));
        var both = places.ConvertAll(static place => BossMark.LayGoal(place, lap, BossGuests.ever, Pays));
        PayThing(both[0]);
        PayLight(both[1]);
        AskWhich(oneLess, forLight);
        var waits = Math.Max(Patience, Chooses(both)) + carries;
        GetOn(gasps + waits - Patience);
        foreach (var one in both) one?.Get<RunsOut>()?.Begin(waits, 0);
        var ring = Stick();
        var taken = await Carry(ring, waits, [.. both]);
        foreach (var one in both) one?.End();
        var isFound = taken == null && ring != null && await Fall(ring);
        if (taken != null)
        {
            Tick(taken.Place);
            await HandOver(ring!, taken.Place, soon, _ => Pay(taken == both[1]));
        }
        Clear(forms);
        return isFound;
    }

    /// <summary>For him the hero waits: his face is below him, as long as the ring goes with him.</summary>
    WordsView? patience;
    static readonly Vector2 below = new(1, -1.7f);

    /// <summary>He can't wait for his own, and comes for it: who gets out leaves him in it. Who carries it among his people first brings light home, and gets another one.</summary>
    async Task<bool> LetCome()
    {
        Prepare(BossGuests.ever);
        var people = IsLightWanted ? Gather(far: there, suits: static place => Vector2.Distance(place, HeroPlace) > here) : null;
        PayLight(people);
        people?.IsAsked = true;
        if (people != null) AskWhich(Texts.Get("battle", "he_comes_both", Gain(forLight))); else Ask(Texts.Get("battle", "he_comes"));
        // as on a golden place
        patience = PoolService.Spawn<WordsView>("GamePlay/VFX/VFX_ability/boss_waits", HeroPlace + below);
        patience?.text = "";
        patience?.Object.GetBelow<PictureView>()?.Picture = OwnFace;
        // where nothing else is to be chosen he is there as soon as one has read that
        var waits = people == null ? hastes : Math.Max(comes, Chooses(people)) + carries;
        GetOn(waits);
        var ring = Stick();
        ring?.IsAwaiting = true;
        var taken = await Carry(ring, waits, people);
        Forget(ref patience);
        if (ring == null) return false;
        if (taken != null)
        {
            var there = people!.Place;
            Tick(there);
            if (!IsFenced) await LeapTo(there + (Object.Position - there).UpTo(wide));
            await HandOver(ring, there, soon, ring =>
            {
                HitOthers(ring);
                FetchLight();
                if (ring.Covers(Object.Position)) Backfire(met = this);
            });
            return false;
        }
        PassBy();
        if (Goes && !IsFenced && !HasReached(Object.Position, withHim)) await LeapTo(PlacesTrick.Around(HeroPlace, byHim, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        var isWithHim = HasReached(Object.Position, withHim);
        ring.MoveTo(HeroPlace + (isWithHim ? (Object.Position - HeroPlace).UpTo(wide) : default));
        IsEnough = isWithHim;
        return await Fall(ring, isWithHim ? "ring_stays" : "shield_hop");
    }

    /// <summary>Who has read what else there is, and still stands there after so many seconds, waits for him; and seconds until he comes if there is nothing else.</summary>
    const float decides = 2.5f, hastes = 1.6f;

    /// <summary>It goes with the hero, and waits for who is on his way. Tells to which of these he has come with it.</summary>
    async Task<BossMark?> Carry(BossMark? ring, float seconds, params BossMark?[] all)
    {
        var (began, until, onHisWay, taken) = (SkillClock.Now, SkillClock.Now + seconds, OnHisWay(ready, all), (BossMark?)null);
        if (patience == null) Hang(ring, all);
        for (; Goes && ring != null && taken == null && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            ring.MoveTo(HeroPlace);
            patience?.Object.Position = HeroPlace + below;
            taken = visit.Counts(Array.Find(all, static one => one is { IsTaken: true, IsOver: false }), all.Length > 1);
            if (onHisWay() || visit.IsOn) until = Math.Max(until, SkillClock.Now + ready);
            if (patience == null) continue;
            // one sees that it is right to stand there, and for how long
            var ends = Bound == null && !visit.IsOn ? Math.Min(until, Math.Max(began + decides, SkillClock.Now)) : until;
            ring.Comes = Math.Max(ring.Comes, (float)((SkillClock.Now - began) / (ends - began)));
            if (ends <= SkillClock.Now) break;
        }
        return taken;
    }

    /// <summary>The last one was to be brought to somebody.</summary>
    bool isCarried;

    /// <summary>It is seen that he is to bring it to one of these, and not to get out of it.</summary>
    void Hang(BossMark? ring, params BossMark?[] to)
    {
        isCarried = true;
        ring?.Carried = Pictures.Get(ticks ? Get<BossActs>()!.tally : "stamp");
        ring?.Wants = to;
    }

    /// <summary>One ring that goes with the hero until it falls.</summary>
    BossMark? Stick()
    {
        var ring = Lay(HeroPlace, BossGuests.ever);
        ring?.TurnTo(ring.Place);
        return ring;
    }

    /// <summary>It lies still, and he has to get out of it. Tells whether it has found him.</summary>
    async Task<bool> Fall(BossMark ring, string words = "shield_hop")
    {
        var warned = Math.Max(Unhurried, BossMark.Needs(ring.Place, radius, 0));
        Prepare(warned);
        ring.Carried = null;
        ring.Settle();
        ring.Hurry(warned);
        Ask(Texts.Get("battle", Say(words)));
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

    const float flies = .35f;

    /// <summary>The hero has come there with it, and one sees it fly over: nobody else has to get out of it.</summary>
    async Task HandOver(BossMark ring, Vector2 to, float seconds, Action<BossMark> meets)
    {
        IsAwaited = true;
        var (from, began) = (ring.Place, SkillClock.Now);
        for (; Goes && SkillClock.Now < began + seconds; await Wait.Frames(1, SceneLoadAsync.WhileScene)) ring.MoveTo(Vector2.Lerp(from, to, Math.Min(1, (float)(SkillClock.Now - began) / flies)));
        IsAwaited = false;
        if (Goes)
        {
            Burst(ring.Place);
            meets(ring);
        }
        ring.End();
    }

    /// <summary>His own stamp throws him there: behind the hero nobody would see him.</summary>
    Vector2 Aside => new[] { withHim, -withHim }.Select(far => Object.Position + new Vector2(far, 0)).FirstOrDefault(place => PlacesTrick.IsOpen(Object.Position, place) && PlacesTrick.IsRoomy(place, 1), Object.Position);
}
