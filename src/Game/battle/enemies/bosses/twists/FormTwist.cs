namespace Lanternhold;

/// <summary>
/// The Bailiff has a form for everything, also for his own bedtime, in triplicate, and he stamps wherever the hero stands. Who leads him onto each of them gets it approved,
/// and two at once who waits between them.
/// </summary>
partial class RingTrick
{
    /// <summary>How many forms there are, how many stamps at most, how far from the hero they lie, and how far beyond the rim of a stamp it still counts.</summary>
    const int forms = 3, stamps = 5;
    const float desk = 3.6f, smudge = .5f;

    bool IsDuel => Get<BossActs>() is { story: BossStory.Duel };

    async Task<bool> FillIn()
    {
        var open = PlacesTrick.Around(HeroPlace, desk, forms - Kept)
            .Select(static place => (Form: PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_form", place), Mark: BossMark.LayGoal(place, wide, BossGuests.ever, BossMark.There))).ToList();
        var isFound = false;
        for (var i = 0; i < stamps && Goes && !isFound && open.Count > 0; i++)
        {
            var warned = Warned(warning) + surprise;
            Want("twist_form");
            Prepare(comes + warned);
            var until = SkillClock.Now + Math.Max(comes, open.Min(static one => BossMark.Needs(one.Mark?.Place ?? HeroPlace, wide, wide)));
            for (; Goes && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            {
                IsAwaited = open.Exists(static one => one.Mark != null && HasReached(one.Mark.Place, wide));
                if (IsAwaited) until = Math.Min(until, SkillClock.Now + ready);
            }
            IsAwaited = false;
            if (!Goes || BossMark.Lay(HeroPlace, radius, warned) is not { } stamp) break;
            Want("shield_hop");
            var below = open.FindAll(one => one.Mark == null || stamp.Covers(one.Mark.Place, smudge));
            foreach (var (_, mark) in below) mark?.End();
            open.RemoveAll(below.Contains);
            isFound = await Strike(stamp);
            foreach (var (form, _) in below)
            {
                if (!isFound && form != null) Say(Texts.Get("battle", "approved"), form.Object.Position + Vector2.UnitY, saved, isAlone: false);
                if (form != null) PoolService.Despawn(form);
            }
            if (!isFound) Step = Kept += below.Count;
            if (!isFound && below.Count == 0) BossWords.Tell(Texts.Get("battle", "no_form"), Tint.White);
        }
        foreach (var (form, mark) in open)
        {
            mark?.End();
            if (form != null) PoolService.Despawn(form);
        }
        if (isFound || open.Count > 0) return true;
        Kept = 0;
        Backfire();
        return false;
    }
}
