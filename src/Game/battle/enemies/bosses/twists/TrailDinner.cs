namespace Lanternhold;

/// <summary>
/// In the middle of his fight he is hungry, and would eat one house after the other. Sausages lie around the hero, and the ground burns wherever he rides over one: so dinner is ready, and flies into the boss's mouth.
/// Who grills them all has saved the house, and so has who fetches the one that counts for all: that lies among his own people, and sets fire to them, too. For who does neither there is one more fire to get away from.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many there are, and from how many places one more is chosen; how far from the hero they and that of his people are, how near he has to ride, seconds until it is too late for dinner, and how fast they fly.</summary>
    const int courses = 2, choice = 12;
    const float table = 4.2f, grate = 7, bite = 1, patient = 10, flies = 9;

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

    /// <summary>What their sausage counts for is read on that.</summary>
    public override string Worth(int guests) => IsHungry ? "" : base.Worth(guests);

    public override string SavesHouse => "sausages_save";
    public override string HasSavedHouse => "sausages_saved";

    /// <summary>One that lies there, and for how many it counts: it waits for who is on his way to it.</summary>
    sealed class Course
    {
        /// <summary>Seconds for which it does so.</summary>
        const float waits = .6f;

        public readonly int Counts;
        public readonly EffectView? Sausage;
        public readonly Vector2 Place;
        readonly BossMark? mark;
        readonly Func<bool> onHisWay;
        double until;

        public Course(Vector2 place, float seconds, int counts)
        {
            (Place, Counts, Sausage, mark, until) = (place, counts, Raw(place, counts > 1 ? $"×{counts}" : ""), BossMark.LayGoal(place, bite, seconds, dinner), SkillClock.Now + seconds);
            mark?.Get<RunsOut>()?.Begin(seconds, 0);
            onHisWay = OnHisWay(waits, mark);
        }

        public bool IsCold()
        {
            if (onHisWay())
            {
                until = Math.Max(until, SkillClock.Now + waits);
                mark!.Linger(waits);
            }
            return SkillClock.Now > until;
        }

        public void End()
        {
            mark?.End();
            Sausage?.Object.GetBelow<WordsView>()?.text = "";
        }
    }

    /// <param name="worth">For how many it counts, if not for itself alone.</param>
    static EffectView? Raw(Vector2 place, string worth = "")
    {
        var sausage = PoolService.Spawn<EffectView>(sausages, place);
        sausage?.Object.GetBelow<WordsView>()?.text = worth;
        return sausage;
    }

    async Task<bool> Dinner()
    {
        var seconds = Warned(patient);
        Prepare(seconds);
        AskToSave("grill_them");
        var raw = PlacesTrick.Around(HeroPlace, table, courses, suits: static place => !PlacesTrick.IsBehindBoss(place)).ConvertAll(place => new Course(place, seconds, 1));
        var (all, grills) = (raw.Count, new List<Task<bool>>());
        // one more counts for all of them, but is farther away, and sooner cold: best that of his people
        if ((Gather(suits: IsApart, far: grate)?.Place ?? PlacesTrick.Around(HeroPlace, grate, choice, apart: .3f).Where(IsApart).Select(static place => (Vector2?)place).FirstOrDefault()) is { } best)
            raw.Add(new Course(best, Math.Max(seconds / 2, BossMark.Needs(best, bite, bite)), all));
        Lies = all;
        for (; Goes && Step < all && raw.Count > 0; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            foreach (var one in raw.ToArray())
                if (Step < all && HasComeTo(one.Place, bite))
                {
                    Step = Math.Min(all, Step + one.Counts);
                    Tick(one.Place);
                    raw.Remove(one);
                    grills.Add(Grill(one, isOnWay: at => Step < all && raw.Exists(next => at.AwayFrom(HeroPlace, next.Place) < radius)));
                }
                else if (one.IsCold())
                {
                    raw.Remove(one);
                    CrossOut([one.Place]);
                    one.End();
                    PoolService.Despawn(one.Sausage);
                    if (one.Counts > 1) PassBy();
                }
        var (isReady, isLate) = (Step >= all, Step < all && Goes);
        // nothing is gone without being seen to go: he takes whatever else is there
        foreach (var one in raw)
        {
            one.End();
            if (IsUp && one.Sausage != null) Feed(one.Sausage).Forget("A sausage that nobody had to grill");
            else PoolService.Despawn(one.Sausage);
        }
        isHopping = true;
        if (isLate)
        {
            BossWords.Tell(Texts.Get("battle", "gone_cold"), Tint.White);
            await SkillClock.Wait(catches);
        }
        Ask(Texts.Get("battle", "shield_hop"));
        var isFound = isLate && Goes && await Strike(BossMark.Lay(HeroPlace, radius, Warned(warning)));
        foreach (var grill in grills) isFound |= await grill;
        (Lies, isHopping) = (0, false);
        // whoever has burnt himself at it
        isFed = Goes && isReady;
        return isFound && !isFed;

        // nobody fetches others on his way to it, nor stands before the boss
        bool IsApart(Vector2 place) => !PlacesTrick.IsBehindBoss(place) && raw.TrueForAll(one => one.Place.AwayFrom(HeroPlace, place) > Onlookers.Wide + bite);
    }

    /// <summary>Tells whether the hero has waited for it.</summary>
    /// <param name="isOnWay">He would have to ride through it to the next one.</param>
    async Task<bool> Grill(Course one, Func<Vector2, bool> isOnWay)
    {
        var burns = SkillClock.Now + catches;
        one.End();
        while (Goes && (SkillClock.Now < burns || !HasReached(one.Place, radius) && isOnWay(one.Place))) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var isFound = await Strike(BossMark.Lay(one.Place, radius, Warned(warning)));
        if (one.Sausage != null) await Feed(one.Sausage);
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
            var (fire, sausage, began) = (PoolService.Spawn(embers, place), Raw(place), SkillClock.Now);
            for (; IsUp && IsDizzy && !mark.IsTaken; await Wait.Frames(1, SceneLoadAsync.WhileScene))
                if (!isSnackKnown && SkillClock.Now > began + told) BossWords.Teach(Texts.Get("battle", "grill_one"));
            mark.End();
            PoolService.Despawn(fire);
            if (!IsUp || !IsDizzy || sausage == null)
            {
                // who has won all of it has missed nothing: he gets it all the same
                if (IsUp && sausage != null && Get<BossActs>() is { IsWon: true })
                {
                    await Feed(sausage);
                    return;
                }
                PoolService.Despawn(sausage);
                if (!IsUp) return;
                CrossOut([place]);
                BossWords.Tell(Texts.Get("battle", "gone_cold"), Tint.White);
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
