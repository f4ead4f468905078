namespace Lanternhold;

/// <summary>
/// In the middle of his fight he is hungry, and would eat one house after the other. Sausages lie around the hero, and the ground burns wherever he rides over one: so dinner is ready, and flies into the boss's mouth.
/// Who grills them all has saved the house. For who doesn't there is one more fire to get away from. Then he wants no house, but the sausage of his own people: who fetches that sets fire to all of them.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many there are, how far from the hero, and how near he has to ride, seconds until it is too late for dinner, and how fast they fly.</summary>
    const int courses = 2;
    const float table = 4.2f, bite = 1, patient = 10, flies = 9;

    /// <summary>Seconds before it burns where he has just fetched one, or was too late for it: nothing strikes who does as he was told.</summary>
    const float catches = 1;

    const string sausages = "GamePlay/VFX/VFX_ability/boss_sausage", plate = "GamePlay/VFX/VFX_ability/boss_unlit", dinner = "GamePlay/VFX/VFX_ability/boss_dinner";

    readonly BezierAttack flight = new();

    bool IsHungry => Get<BossActs>() is { story: BossStory.Hungry, IsStory: true };

    /// <summary>He has got all of it.</summary>
    bool isFed;

    /// <summary>The last sausage is grilled, or it is too late: the hero only has to get out of the fire.</summary>
    bool isHopping;

    protected override bool IsDone => isHopping && !BossMark.IsUnder(HeroPlace);

    protected override bool IsPleased => !IsHungry || isFed;
    protected override string? Praise => IsHungry && isFed ? "burp" : base.Praise;
    protected override string Backfired => "trail_closed";
    public override string SavesHouse => "sausages_save";
    public override string HasSavedHouse => "sausages_saved";

    async Task<bool> Dinner()
    {
        var seconds = Warned(patient);
        Prepare(seconds);
        // the second time all of it is one, among those who would like some, too
        var heap = Gather();
        AskToSave(heap == null ? "grill_them" : "grill_his");
        var places = heap == null ? PlacesTrick.Around(HeroPlace, table, courses) : [heap.Place];
        var raw = places
            .Select(place => (Sausage: PoolService.Spawn<EffectView>(sausages, place), Mark: BossMark.LayGoal(place, bite, seconds, dinner))).ToList();
        foreach (var (_, mark) in raw) mark?.Get<RunsOut>()?.Begin(seconds, 0);
        var (all, grills) = (raw.Count, new List<Task<bool>>());
        Lies = all;
        for (var until = SkillClock.Now + seconds; Goes && raw.Count > 0 && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (raw.FindIndex(static one => one.Mark != null && HasComeTo(one.Mark.Place, bite)) is >= 0 and var ready)
            {
                Step++;
                Tick(raw[ready].Mark!.Place);
                var (sausage, place) = (raw[ready].Sausage, raw[ready].Mark!);
                raw.RemoveAt(ready);
                grills.Add(Grill(sausage, place, isOnWay: at => raw.Exists(next => next.Mark != null && at.AwayFrom(HeroPlace, next.Mark.Place) < radius)));
            }
        CrossOut(raw.Select(static one => one.Mark).OfType<BossMark>().Select(static mark => mark.Place));
        foreach (var (sausage, mark) in raw)
        {
            if (sausage != null) PoolService.Despawn(sausage);
            mark?.End();
        }
        var isLate = raw.Count > 0 && Goes;
        raw.Clear();
        isHopping = true;
        Ask(Texts.Get("battle", "shield_hop"));
        if (isLate)
        {
            BossWords.Tell(Texts.Get("battle", "gone_cold"), Tint.White);
            await SkillClock.Wait(catches);
        }
        var isFound = isLate && Goes && await Strike(BossMark.Lay(HeroPlace, radius, Warned(warning)));
        foreach (var grill in grills) isFound |= await grill;
        (Lies, isHopping) = (0, false);
        // whoever has burnt himself at it
        isFed = Goes && grills.Count == all;
        return isFound && !isFed;
    }

    /// <summary>Tells whether the hero has waited for it.</summary>
    /// <param name="isOnWay">He would have to ride through it to the next one.</param>
    async Task<bool> Grill(EffectView? sausage, BossMark place, Func<Vector2, bool> isOnWay)
    {
        var (at, burns) = (place.Place, SkillClock.Now + catches);
        place.End();
        while (Goes && (SkillClock.Now < burns || !HasReached(at, radius) && isOnWay(at))) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var isFound = await Strike(BossMark.Lay(at, radius, Warned(warning)));
        if (sausage != null) await Feed(sausage);
        return isFound;
    }

    async Task Feed(EffectView sausage)
    {
        var isEaten = false;
        flight.Run(boss, sausage.Object, flies, () =>
        {
            isEaten = true;
            if (!Goes) return;
            Say(Texts.Get("battle", "yum"), Object.Position + 4 * Vector2.UnitY, Tint.White);
            boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
        }, () => isEaten = true);
        while (!isEaten) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        PoolService.Despawn(sausage);
    }

    /// <summary>While he sees stars one more lies on the fire, so far from his middle, where the hero is in so many seconds; and when he has got that, another on another side. It is told after so many, until he has got the first.</summary>
    const float grill = 2.1f, rides = 1.5f, told = 1;

    /// <summary>It is so hot that he loses at once what so many seconds of his stars are worth, and such a part of his health at most.</summary>
    const float hot = 1.2f, scalds = .05f;

    bool isSnackKnown;

    async Task Snack()
    {
        Vector2? last = null;
        while (IsUp && IsDizzy && PlacesTrick.Beside(Object.Position, grill, rides, but: last) is { } place && BossMark.LayGoal(place, bite, BossGuests.ever, plate) is { } mark)
        {
            var (fire, sausage, began) = (PoolService.Spawn(embers, place), PoolService.Spawn<EffectView>(sausages, place), SkillClock.Now);
            for (; IsUp && IsDizzy && !mark.IsTaken; await Wait.Frames(1, SceneLoadAsync.WhileScene))
                if (!isSnackKnown && SkillClock.Now > began + told) BossWords.Ask(Texts.Get("battle", "grill_one"));
            mark.End();
            PoolService.Despawn(fire);
            if (!IsUp || !IsDizzy || sausage == null)
            {
                // who has won all of it has missed nothing
                if (IsUp && Camera.Sees(place) && Get<BossActs>() is { IsWon: false }) BossWords.Tell(Texts.Get("battle", "gone_cold"), Tint.White);
                PoolService.Despawn(sausage);
                return;
            }
            (isSnackKnown, last) = (true, place);
            Tick(place);
            Win(hot);
            await Feed(sausage);
            if (IsUp && IsDizzy) Scald();
        }
    }

    void Scald()
    {
        Show(Object.Position + Vector2.UnitY);
        BattleManager.TakeDamageRaw(boss!.MaxHealth * scalds, boss, attackUnitBattleInterface: BattleManager.mainHero);
    }
}
