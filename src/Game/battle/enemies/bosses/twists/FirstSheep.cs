namespace Lanternhold;

/// <summary>In the middle of his fight one sheep grazes near the hero, and follows who has come there. He counts it, and nods: so one knows what sheep are for. Who doesn't bring it has a bolt to get away from.</summary>
partial class StormTrick
{
    /// <summary>Seconds for bringing it, and for which he nods.</summary>
    const float brings = 7, nods = 1.6f;

    /// <summary>It is the turn of the one sheep; who has no skill brings him the other one, too.</summary>
    bool IsSleepless => IsThunder && (Get<BossActs>() is { IsAgain: false } || !HasSkill);

    /// <summary>He has counted it.</summary>
    bool hasNodded;

    async Task<bool> FirstSheep()
    {
        (isEye, rod, Lies, flock) = (false, null, 1, new([Near]));
        await Fetch();
        (hasNodded, Lies) = (Step > 0, 0);
        SendHome();
        if (hasNodded) PoolService.Despawn(Above("yawn"), nods);
        if (hasNodded || !Goes) return false;
        isEye = true;
        return await Bolt("shield_hop");
    }

    async Task Fetch()
    {
        var seconds = Warned(brings);
        Prepare(seconds);
        var (there, isLed, until) = ((BossMark?)null, false, SkillClock.Now + seconds);
        // one that goes to him or jumps already is his
        for (; Goes && Step == 0 && (SkillClock.Now < until || isLed || there == null); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (SkillClock.Now >= until) flock?.GoOn();
            ShowWay(ref there, ref isLed);
            Ask(Texts.Get("battle", isLed ? "sheep_follows" : "bring_sheep"));
        }
        there?.End();
    }
}
