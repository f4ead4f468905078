namespace Lanternhold;

/// <summary>
/// In the middle of her fight she has blown out the candles, and wants everybody to sleep. While she looks away one can light them again; when she turns round one stays where one is.
/// Who never stirs bores her to sleep for a moment. Who has lit them all before she is content gives her a fright.
/// </summary>
partial class CandleTrick
{
    /// <summary>So many candles, and so often she looks.</summary>
    const int dark = 3, looks = 3;

    /// <summary>Seconds for which she looks away, turns round, and looks; how far one can stir meanwhile, how near to a candle one lights it, and how much of one is seen that is out.</summary>
    const float away = 3.2f, turns = 1, stares = 1.4f, stirs = 1, near = 1, faint = .45f;

    bool IsBedtime => Get<BossActs>() is { story: BossStory.Bedtime, Act: 2 };

    protected override string Backfired => "surprise";
    protected override string? Praise => IsBedtime ? "not_a_sound" : base.Praise;

    async Task<bool> Bedtime()
    {
        Prepare(looks * (away + turns + stares));
        var candles = Around(HeroPlace, far, 2 * dark).OrderBy(place => Vector2.Distance(place, Object.Position) < Girth).Take(dark).Select(Light).OfType<EffectView>().ToList();
        foreach (var candle in candles) candle.Clear = faint;
        var (isFound, isBright) = (false, false);
        for (var i = 0; i < looks && Goes && !isFound && !isBright; i++)
        {
            await LightUp(candles);
            isBright = candles.Count > 0 && candles.TrueForAll(IsLit);
            if (!isBright) isFound = await Look();
            // nothing happens, again: that is enough for her
            if (i > 0 && !candles.Exists(IsLit)) break;
        }
        if (Goes && isBright)
        {
            Backfire();
            BossWords.Tell(Texts.Get("battle", Backfired), saved);
        }
        foreach (var candle in candles)
        {
            candle.Clear = 1;
            PoolService.Despawn(candle);
        }
        return isFound;
    }

    static bool IsLit(EffectView candle) => candle.Clear == 1;

    async Task LightUp(List<EffectView> candles)
    {
        Ask(Texts.Get("battle", "light_them"));
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X > Object.Position.X);
        var goals = candles.FindAll(static candle => !IsLit(candle)).Select(candle => BossMark.LayGoal(candle.Object.Position, near, away, BossMark.There, safe: near)).OfType<BossMark>().ToList();
        for (var until = SkillClock.Now + away; Goes && goals.Count > 0 && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (goals.Find(static goal => HasReached(goal.Place, goal.Radius)) is { } goal)
            {
                candles.Find(candle => candle.Object.Position == goal.Place)?.Clear = 1;
                SoundManager.PlaySoundGamePlay("boss_goal");
                goals.Remove(goal);
                goal.End();
            }
        foreach (var goal in goals) goal.End();
    }

    /// <summary>Tells whether she has seen the hero stir.</summary>
    async Task<bool> Look()
    {
        if (!Goes || BossMark.LayGoal(HeroPlace, stirs, turns + stares, BossMark.There, safe: stirs) is not { } bed) return false;
        EventGamePlayManager.Emit(EventName.GamePlay.Hush);
        Ask(Texts.Get("battle", "do_not_move"));
        Murmurs = Texts.Get("battle", "all_asleep");
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X < Object.Position.X);
        var eyes = Above("looks");
        var isFound = false;
        for (; Goes && !isFound && SkillClock.Now < bed.Bursts; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (SkillClock.Now < bed.Bursts - stares) bed.MoveTo(HeroPlace);
            else isFound = !HasReached(bed.Place, stirs);
        if (isFound) Find();
        bed.End();
        PoolService.Despawn(eyes);
        Murmurs = null;
        return isFound;
    }
}
