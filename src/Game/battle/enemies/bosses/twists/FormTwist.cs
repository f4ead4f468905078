namespace Lanternhold;

/// <summary>
/// The Bailiff has a form for everything, also for his own bedtime, with three copies, and he stamps wherever the hero stands. Who waits on one until he does gets it approved,
/// and two at once who waits between them. One of the last two has seen what became of the others: it gets up, and has to be caught.
/// </summary>
partial class RingTrick
{
    /// <summary>How many forms there are, how many stamps at most, how far from the hero they lie and how far beyond the rim of a stamp it still counts.</summary>
    const int forms = 4, stamps = 6;
    const float desk = 3.6f, smudge = .5f;

    /// <summary>With so many left one runs away, so far from the hero, in so many seconds; and whether it has.</summary>
    const int shy = 2;
    const float flees = 3.4f, runs = .9f;
    bool hasRun;

    bool IsDuel => Get<BossActs>() is { story: BossStory.Duel };

    async Task<bool> FillIn()
    {
        var open = InPairs(static count => PlacesTrick.Around(HeroPlace, desk, count)).ConvertAll(static place => (Place: place, Form: PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_form", place)));
        var isFound = false;
        for (var i = 0; i < stamps && Goes && open.Count > 0; i++)
        {
            if (i > 0) await Pause();
            var warned = Unhurried;
            Want("twist_form");
            Prepare(Patience + warned);
            if (await Rides(open.ConvertAll(static one => one.Place)) && !hasRun && open.Count <= shy)
            {
                await RunAway(open);
                Prepare(Patience + warned);
                await Rides(open.ConvertAll(static one => one.Place));
            }
            if (!Goes || BossMark.Lay(HeroPlace, Large(radius), warned) is not { } stamp) break;
            var below = open.FindAll(one => stamp.Covers(one.Place, smudge));
            open.RemoveAll(below.Contains);
            Want(below.Count > 0 ? "form_stays" : "shield_hop");
            isFound = await Strike(stamp);
            Clear(below);
            if (isFound) break;
            foreach (var (place, _) in below) Tick(place);
            Step = Kept += below.Count;
            // the hero's skill may have filled one in
            var spare = open.GetRange(0, Math.Clamp(open.Count + Kept - forms, 0, open.Count));
            open.RemoveAll(spare.Contains);
            Clear(spare);
            if (below.Count > 0) BossWords.Tell(Texts.Get("battle", "approved"), saved);
            else BossWords.Tell(Texts.Get("battle", "no_form"), Tint.White);
        }
        CrossOut(open.Select(static one => one.Place));
        Clear(open);
        if (isFound || open.Count > 0) return true;
        Kept = 0;
        Backfire();
        return false;

        static void Clear(List<(Vector2 Place, EffectView? Form)> forms)
        {
            foreach (var (_, form) in forms) if (form != null) PoolService.Despawn(form);
        }
    }

    /// <summary>That on which he stands gets up on two legs, and runs a few steps from him.</summary>
    async Task RunAway(List<(Vector2 Place, EffectView? Form)> open)
    {
        (hasRun, IsAwaited) = (true, true);
        var (from, form) = open.MinBy(static one => Away(one.Place));
        var to = PlacesTrick.Around(HeroPlace, flees, forms).DefaultIfEmpty(from).MaxBy(place => open.Min(one => Vector2.Distance(place, one.Place)));
        Want("form_runs");
        form?.Play("effect-application-runs");
        SoundManager.PlaySoundGamePlay("form_runs");
        for (var began = SkillClock.Now; Goes && SkillClock.Now < began + runs; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            BossWords.Ask(Texts.Get("battle", "form_runs"));
            form?.Object.Position = Vector2.Lerp(from, to, (float)(SkillClock.Now - began) / runs);
        }
        form?.Play("effect-application");
        open[open.FindIndex(one => one.Form == form)] = (to, form);
        IsAwaited = false;
        GetOn(BossMark.Needs(to, wide, wide));
    }
}
