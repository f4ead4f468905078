namespace Lanternhold;

/// <summary>In the middle of his fight a sheep grazes some way from him, and follows who has come there. He counts it, and nods: so one knows what sheep are for. If the keep lacks light there are two, and he counts one: either he has counted that for his last act as well, or it brings light home. Who doesn't bring it has a bolt to get away from.</summary>
partial class StormTrick
{
    /// <summary>Seconds for bringing it, for which it waits for who is on his way, and for which he nods.</summary>
    const float brings = 7, lingers = .5f, nods = 1.6f;

    /// <summary>It is the turn of the one sheep; who has no skill brings him the other one, too.</summary>
    bool IsSleepless => IsThunder && (Get<BossActs>() is { IsAgain: false } || !HasSkill);

    /// <summary>He has counted it.</summary>
    bool hasNodded;

    async Task<bool> FirstSheep()
    {
        // it is a ride to each, and from there to him
        var around = Around(HeroPlace, far, StormTrick.places, apart: .4f, radius: Flock.Touches).FindAll(place => !HasReached(place, 2 * Flock.Touches) && Vector2.Distance(place, Object.Position) > 2 * Flock.TakesOff);
        List<Vector2> places = [around.Count > 0 ? around[0] : Pasture()];
        if (HasTwoKinds && around.Find(place => Vector2.Distance(place, places[0]) > far) is var other && other != default) places.Add(other);
        (isEye, rod, Lies, flock) = (false, null, 1, new(boss!, places));
        if (await Fetch(places) is { } isLight) Pay(isLight);
        (hasNodded, Lies) = (Step > 0, 0);
        SendHome();
        if (hasNodded)
        {
            PoolService.Despawn(Above("yawn"), nods);
            Grasp("sheep_to_him");
        }
        if (hasNodded || !Goes) return false;
        isEye = true;
        return await Bolt("shield_hop");
    }

    /// <summary>Tells what the one pays that he has counted, if there was a choice.</summary>
    async Task<bool?> Fetch(List<Vector2> places)
    {
        var both = places.Count < 2 ? [] : places.ConvertAll(static place => BossMark.LayGoal(place, Flock.Touches, BossGuests.ever, Pays));
        var seconds = Math.Max(Warned(brings), both.Count > 0 ? Chooses(both) : BossMark.Needs(places[0], Flock.Touches, Flock.Touches));
        Prepare(seconds);
        var (there, isLed, until, isLight) = ((BossMark?)null, false, SkillClock.Now + seconds, (bool?)null);
        foreach (var one in both) one?.Get<RunsOut>()?.Begin(seconds, 0);
        if (both.Count > 0)
        {
            PayThing(both[0]);
            PayLight(both[1]);
        }
        Func<bool>? onHisWay = null;
        // one that goes to him or jumps already is his
        for (; Goes && Step == 0 && (SkillClock.Now < until || isLed || there == null && both.Count == 0); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (SkillClock.Now >= until) flock?.GoOn();
            if (both.Count > 0 && flock is { IsLed: true })
            {
                isLight = Away(places[1]) < Away(places[0]);
                flock.Spare(1);
                Leave();
            }
            if (both.Count == 0) ShowWay(ref there, ref isLed);
            if ((onHisWay ??= OnHisWay(lingers, [there, .. both]))()) until = Math.Max(until, SkillClock.Now + lingers);
            if (isLed || both.Count == 0) Ask(Texts.Get("battle", isLed ? "sheep_follows" : "bring_sheep")); else AskWhich(oneLess, forLight);
        }
        there?.End();
        Leave();
        if (Step == 0 && Goes)
        {
            CrossOut(places);
            BossWords.Tell(Texts.Get("battle", "too_late"), lost);
        }
        return Step > 0 ? isLight : null;

        void Leave()
        {
            foreach (var one in both) one?.End();
            both.Clear();
        }
    }
}
