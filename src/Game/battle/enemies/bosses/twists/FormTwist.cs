namespace Lanternhold;

/// <summary>
/// The Bailiff has a form for everything, also for his own bedtime, with three copies, and he stamps wherever the hero stands. Who waits on one until he does gets it approved:
/// one stamp, one form. The first lies still. The next has seen what becomes of them: it gets up, and has to be caught. The last one can't wait, and runs after the hero. If the keep lacks light another lies farther away that brings some home, and is shy as well.
/// </summary>
partial class RingTrick
{
    /// <summary>How many stamps there are at most, how far from the hero the forms lie, and the one that holds light, and how far beyond the rim of a stamp they still count.</summary>
    const int stamps = 6;
    const float desk = 3.6f, shelf = 6.6f, smudge = .5f;

    /// <summary>So near to each other two are one.</summary>
    const float stapled = 1;

    /// <summary>So far from the hero it runs away, to one of so many places, in so many seconds; and whether it has.</summary>
    const float flees = 3.4f, runs = .9f;
    const int ways = 4;
    bool hasRun;

    /// <summary>The last one comes so fast, as a part of the hero's pace, so that he can be at the bright one before it, and lies down so near to him; who runs from it for so many seconds has none.</summary>
    const float eager = .8f, lies = .4f, tires = 8;

    bool IsDuel => Get<BossActs>() is { story: BossStory.Duel };

    sealed record Form(EffectView? Seen, bool IsBright)
    {
        public Vector2 Place { get; set; }
    }

    static Form Put(Vector2 place, bool isBright)
    {
        var seen = PoolService.Spawn<EffectView>($"GamePlay/VFX/VFX_ability/boss_form{(isBright ? "_bright" : "")}", place);
        if (isBright) seen?.Object.GetBelow<WordsView>()?.text = LightWorth;
        return new(seen, isBright) { Place = place };
    }

    async Task<bool> FillIn()
    {
        var open = InPairs(static count => PlacesTrick.Around(HeroPlace, desk, count)).ConvertAll(static place => Put(place, isBright: false));
        if (IsLightWanted) open.AddRange(PlacesTrick.Around(HeroPlace, shelf, 1, suits: place => open.TrueForAll(one => Vector2.Distance(one.Place, place) > 2 * wide)).Select(static place => Put(place, isBright: true)));
        var (isFound, isNext) = (false, true);
        for (var i = 0; i < stamps && Goes && Kept < Steps && open.Count > 0; i++)
        {
            if (i > 0) await Pause();
            var warned = Unhurried;
            Want("twist_form");
            Prepare(Patience + warned);
            // who has just done one, or been found, looks for the next before he dawdles
            if (isNext) GetOn(gasps);
            if (Steps - Kept == 1 && open.Find(static one => !one.IsBright) is { } last) await ComeRunning(last, open.Find(static one => one.IsBright));
            else if (await Rides(open.ConvertAll(static one => one.Place)) && !hasRun && open.MinBy(static one => Away(one.Place)) is { } shy && (shy.IsBright || Steps - Kept == 2))
            {
                await RunAway(shy, open);
                Prepare(Patience + warned);
                await Rides(open.ConvertAll(static one => one.Place));
            }
            if (!Goes || BossMark.Lay(HeroPlace, Large(radius), warned) is not { } stamp) break;
            var nearest = open.FindAll(one => stamp.Covers(one.Place, smudge)).MinBy(one => Vector2.Distance(one.Place, stamp.Place));
            var below = nearest == null ? [] : open.FindAll(one => Vector2.Distance(one.Place, nearest.Place) < stapled);
            // gold there would say that it is the next one's turn
            stamp.Spoils = [.. open.Select(static one => one.Place)];
            isNext = below.Count > 0;
            Want(isNext ? "form_stays" : "shield_hop");
            isFound = await Strike(stamp);
            open.RemoveAll(below.Contains);
            Clear(below);
            if (isFound) break;
            foreach (var one in below) Tick(one.Place);
            Step = Kept = Math.Min(Steps, Kept + below.Count);
            if (below.Exists(static one => one.IsBright)) FetchLight();
            if (isNext) BossWords.Tell(Texts.Get("battle", "approved"), saved);
            else BossWords.Tell(Texts.Get("battle", "no_form"), Tint.White);
        }
        var isDone = !isFound && Kept >= Steps;
        if (!isDone) CrossOut(open.Select(static one => one.Place));
        Clear(open);
        if (!isDone) return true;
        Kept = 0;
        Backfire();
        return false;
    }

    static void Clear(List<Form> forms)
    {
        foreach (var one in forms) if (one.Seen != null) PoolService.Despawn(one.Seen);
    }

    /// <summary>It gets up on two legs, and runs a few steps from the hero.</summary>
    async Task RunAway(Form shy, List<Form> open)
    {
        (hasRun, IsAwaited) = (true, true);
        var (from, others) = (shy.Place, open.FindAll(one => one != shy));
        var to = PlacesTrick.Around(HeroPlace, flees, ways).DefaultIfEmpty(from).MaxBy(place => others.Select(one => Vector2.Distance(place, one.Place)).DefaultIfEmpty().Min());
        Want("form_runs");
        // that says it all
        Grasp("form_runs");
        shy.Seen?.Play("effect-application-runs");
        SoundManager.PlaySoundGamePlay("form_runs");
        for (var began = SkillClock.Now; Goes && SkillClock.Now < began + runs; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            BossWords.Ask(Texts.Get("battle", "form_runs"));
            shy.Seen?.Object.Position = Vector2.Lerp(from, to, (float)(SkillClock.Now - began) / runs);
        }
        shy.Seen?.Play("effect-application");
        shy.Place = to;
        IsAwaited = false;
        GetOn(BossMark.Needs(to, wide, wide));
    }

    /// <summary>It is with him soon, wherever he is, unless he has gone to the other one.</summary>
    async Task ComeRunning(Form last, Form? other)
    {
        IsAwaited = true;
        Prepare(tires + Unhurried);
        last.Seen?.Play("effect-application-runs");
        SoundManager.PlaySoundGamePlay("form_runs");
        var gold = other == null ? null : BossMark.LayGoal(other.Place, wide, BossGuests.ever, BossMark.There);
        var until = SkillClock.Now + tires;
        for (var now = SkillClock.Now; Goes && now < until && Away(last.Place) > lies && !(gold is { IsTaken: true } && Bound == null); now = SkillClock.Now)
        {
            BossWords.Ask(Texts.Get("battle", "form_comes"));
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            last.Place += (HeroPlace - last.Place).UpTo((float)(SkillClock.Now - now) * eager * (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0));
            last.Seen?.Object.Position = last.Place;
        }
        gold?.End();
        last.Seen?.Play("effect-application");
        IsAwaited = false;
    }
}
