namespace Lanternhold;

/// <summary>
/// At first she wants everybody to sleep, and has the lantern's light in three candles of hers. While she looks away one can fetch it: who has been to all of them gives her a fright, and who has been to none sits in the frost.
/// The next time she turns round, and one stays where one is: who never stirs bores her to sleep for a moment.
/// </summary>
partial class CandleTrick
{
    /// <summary>It lies around each of them.</summary>
    const string unlit = "GamePlay/VFX/VFX_ability/boss_unlit";

    /// <summary>So many candles.</summary>
    const int dark = 3;

    /// <summary>Seconds for which she looks away, turns round, and looks; how far one can stir meanwhile, how near to a candle one lights it, which part of the way to them they are apart at least, and how long all of them shine.</summary>
    const float away = 8, turns = 2.4f, stares = 1.4f, stirs = 1, near = 1, apart = .6f, shine = 1.2f;

    /// <summary>Who has stood still for so many seconds has read it.</summary>
    const float settles = 1.2f;

    /// <summary>She asks for it now; some light was fetched, so she looks who is up.</summary>
    bool isBedtime, hasFetched;

    /// <summary>She looks whether anybody stirs.</summary>
    bool isWatched;

    /// <summary>All other gold means to go there, and this one to stay.</summary>
    protected override bool IsAlwaysRead => isWatched;
    protected override bool IsNews => isLeft;

    bool IsBedtime => Get<BossActs>() is { story: BossStory.Bedtime, IsStory: true };

    /// <summary>After that she begins anew.</summary>
    protected override bool HasStayed => isBedtime && !hasFetched && Get<BossActs>() is { IsLast: false };

    protected override string Backfired => "surprise";

    public override void OnDisable()
    {
        base.OnDisable();
        (isBedtime, hasFetched, isWatched, isLeft, left, visits, isAwake) = (false, false, false, false, 0, 0, false);
        taken.Clear();
    }

    async Task<bool> Bedtime()
    {
        var seconds = Warned(away);
        Prepare(seconds);
        var candles = Spread(dark);
        Take(candles);
        Ask(Texts.Get("battle", "fetch_light"));
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X > Object.Position.X);
        var lit = await Reach(candles, seconds, candle =>
        {
            Step++;
            Light(candle);
        });
        DrinkRest();
        var (isBright, isFound) = (lit > 0 && lit == candles.Count, lit == 0 && candles.Count > 0);
        if (isFound && Goes) Find();
        if (isBright && Goes)
        {
            Backfire();
            BossWords.Tell(Texts.Get("battle", Backfired), saved);
            await SkillClock.Wait(shine);
            await Tumble();
        }
        // what gave her the fright is seen with her stars
        foreach (var candle in candles) PoolService.Despawn(candle, isBright ? staggers : 0);
        return isFound;
    }

    List<EffectView> Spread(int number) => [.. Around(HeroPlace, far, number, apart).Select(static place => Candle(place)).OfType<EffectView>()];

    /// <summary>Tells to how many of them the hero has come in time. What somebody else does for him meanwhile are all of them, also if he is only about to.</summary>
    async Task<int> Reach(List<EffectView> candles, float seconds, Action<EffectView> does)
    {
        var goals = candles.Select(candle => (Candle: candle, Mark: BossMark.LayGoal(candle.Object.Position, near, seconds, unlit, safe: near))).ToList();
        foreach (var goal in goals) goal.Mark?.Get<RunsOut>()?.Begin(seconds, 0);
        var before = Kept;
        for (var until = SkillClock.Now + seconds; Goes && Kept == before && goals.Count > 0 && (SkillClock.Now < until || Get<BossActs>() is { IsHelped: true }); await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (goals.FindIndex(static goal => HasComeTo(goal.Candle.Object.Position, near)) is >= 0 and var next)
            {
                GetOn(0);
                FindOut();
                does(goals[next].Candle);
                goals[next].Mark?.End();
                goals.RemoveAt(next);
            }
        if (Kept == before) CrossOut(goals.Select(static goal => goal.Candle.Object.Position));
        foreach (var goal in goals) goal.Mark?.End();
        return candles.Count - goals.Count;
    }

    /// <summary>Tells whether she has seen the hero stir.</summary>
    /// <param name="turns">Seconds until she does.</param>
    async Task<bool> Look(float turns = turns)
    {
        var isSudden = Get<BossActs>() is { IsLast: true };
        if (!Goes || BossMark.LayGoal(HeroPlace, stirs, turns + stares, BossMark.There, safe: stirs) is not { } bed) return false;
        // nobody rides there
        bed.Hurry(turns + stares);
        EventGamePlayManager.Emit(EventName.GamePlay.Hush);
        Ask(Texts.Get("battle", "do_not_move"));
        isWatched = true;
        // she drinks nothing from who may not stir
        GetOn(turns + stares);
        Prepare(turns + stares);
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X < Object.Position.X);
        var eyes = Above("looks");
        var isFound = false;
        for (var (stood, from) = (SkillClock.Now, HeroPlace); Goes && SkillClock.Now < bed.Bursts - stares; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (HeroPlace != from) (stood, from) = (SkillClock.Now, HeroPlace);
            // nobody waits for her who has stopped already
            else if (!isSudden && SkillClock.Now > stood + settles) bed.Hurry(stares);
            bed.MoveTo(HeroPlace);
        }
        // whoever was sent somewhere while she turned stops as well: only who sets out before her eyes has stirred
        EventGamePlayManager.Emit(EventName.GamePlay.Hush);
        for (; Goes && !isFound && SkillClock.Now < bed.Bursts; await Wait.Frames(1, SceneLoadAsync.WhileScene)) isFound = !HasReached(bed.Place, stirs);
        if (isFound) Find();
        else if (Goes) Tick(bed.Place);
        bed.End();
        PoolService.Despawn(eyes);
        isWatched = false;
        return isFound;
    }
}
