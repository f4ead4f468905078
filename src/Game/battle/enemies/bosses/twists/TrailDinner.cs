namespace Lanternhold;

/// <summary>
/// In the middle of his fight he is hungry, and would eat one house after the other. Sausages lie around the hero, and the ground burns wherever he rides over one: so dinner is ready, and flies into the boss's mouth.
/// Who grills them all has saved the house. Or there are two, and one is enough: that near the hero saves the house, or else he will lack it at last; that among his own people saves none, but they let go of light, or go to bed with it if the keep lacks none.
/// For who fetches none there is one more fire to get away from.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many there are; how far from the hero they and that of his people are, how near he has to ride, seconds until it is too late for dinner, and how fast they fly.</summary>
    const int courses = 2;
    const float table = 4.2f, grate = 7, bite = 1, patient = 10, flies = 9;

    /// <summary>Seconds before it burns where he has just fetched one, or was too late for it: nothing strikes who does as he was told.</summary>
    const float catches = 1;

    /// <summary>Seconds at least for getting out of the fire, once he is told to: he was sent there.</summary>
    const float hops = 2.2f;

    const string sausages = "GamePlay/VFX/VFX_ability/boss_sausage", plate = "GamePlay/VFX/VFX_ability/boss_unlit", dinner = "GamePlay/VFX/VFX_ability/boss_dinner";

    readonly BezierAttack flight = new();
    readonly Visit visit = new() { Leaves = 1.2f };

    bool IsHungry => Get<BossActs>() is { story: BossStory.Hungry, IsStory: true };

    /// <summary>He has got all of it; the hero has rather given it to his people; and they have light for that.</summary>
    bool isFed, isForThem, haveLight;

    /// <summary>The last sausage is grilled, or it is too late: the hero only has to get out of the fire.</summary>
    bool isHopping;

    protected override bool IsDone => isHopping && !BossMark.IsUnder(HeroPlace);

    protected override bool IsPleased => !IsHungry || isFed && !isForThem;
    protected override string? Praise => IsHungry && isFed ? "burp" : base.Praise;
    protected override string Backfired => "trail_closed";

    public override string Worth(int guests) => IsHungry && haveLight ? LightWorth : base.Worth(guests);

    /// <summary>Who has no light to let go of is in bed with it.</summary>
    protected override bool IsShaking => base.IsShaking && (!IsHungry || haveLight);
    protected override string Shared => IsHungry && !haveLight ? "tucked_in" : base.Shared;

    public override string SavesHouse => "sausages_save";
    public override string HasSavedHouse => "sausages_saved";

    BossWish? House => Get<BossWish>() is { IsOn: true } wish ? wish : null;

    /// <summary>One that lies there, and what it pays, if there is a choice: it waits for who is on his way to it.</summary>
    sealed class Course
    {
        /// <summary>Seconds for which it does so.</summary>
        public const float Waits = .6f;

        public readonly bool? IsTheirs;
        public readonly EffectView? Sausage;
        public readonly Vector2 Place;
        public readonly BossMark? Mark;
        readonly Func<bool> onHisWay;
        double until;

        public Course(Vector2 place, float seconds, BossMark? mark, bool? isTheirs = null)
        {
            (Place, IsTheirs, Sausage, Mark, until) = (place, isTheirs, PoolService.Spawn<EffectView>(sausages, place), mark, SkillClock.Now + seconds);
            mark?.Get<RunsOut>()?.Begin(seconds, 0);
            onHisWay = OnHisWay(Waits, mark);
        }

        /// <summary>Also for who comes back to it, or has not stopped there yet.</summary>
        public bool IsAwaited() => onHisWay() || HasComeTo(Place, bite) || Bound is { } goal && Vector2.Distance(goal, Place) < bite;

        public bool IsCold()
        {
            if (IsAwaited())
            {
                until = Math.Max(until, SkillClock.Now + Waits);
                Mark?.Linger(Waits);
                Mark?.Get<RunsOut>()?.Linger(Waits);
            }
            return SkillClock.Now > until;
        }

        public void End() => Mark?.End();
    }

    async Task<bool> Dinner()
    {
        var seconds = Warned(patient);
        Prepare(seconds);
        AskToSave("grill_them");
        (isForThem, haveLight) = (false, IsLightWanted);
        var near = PlacesTrick.Around(HeroPlace, table, courses, suits: static place => IsNear(place) && LooksFree(place));
        if (near.Count < courses) near = PlacesTrick.Around(HeroPlace, table, courses, suits: IsNear);
        var hasChoice = (House != null || Get<BossActs>() is { CanLose: true }) && (haveLight || Onlookers.AreThere(HeroPlace));
        var people = hasChoice ? Gather(suits: IsApart, far: grate) : null;
        if (haveLight) PayLight(people);
        else people?.then?.Picture = Pictures.Get("effect-sleep");
        // the nearer one would lie on his way to theirs
        if (people != null) near = [near.Find(one => IsAside(one, people.Place))];
        var raw = near.ConvertAll(place => new Course(place, seconds, BossMark.LayGoal(place, bite, seconds, people == null ? dinner : Pays), people == null ? null : false));
        var all = Lies = raw.Count;
        if (people != null)
        {
            if (House is { } house)
            {
                raw[0].Mark?.Tell(Pictures.Get("home"), "");
                AskWhich(Texts.Get("battle", haveLight ? "house_or_light" : "either", house.Prey, Gain(haveLight ? forLight : inBed)));
            }
            else
            {
                PayThing(raw[0].Mark);
                AskWhich(oneLess, haveLight ? forLight : inBed);
            }
            raw.Add(new Course(people.Place, seconds, BossMark.LayGoal(people.Place, bite, seconds, dinner), isTheirs: true));
        }
        var grills = new List<Task<bool>>();
        for (; Goes && Step < all && raw.Count > 0; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            var taken = visit.Counts(raw.Find(static one => HasComeTo(one.Place, bite))?.Mark, isChoice: people != null);
            foreach (var one in raw.ToArray())
                if (Step < all && taken != null && taken == one.Mark)
                {
                    Step++;
                    Tick(one.Place);
                    raw.Remove(one);
                    isForThem = one.IsTheirs == true;
                    if (isForThem ? haveLight : one.IsTheirs == false && House == null && Get<BossActs>() is { CanLose: true }) Pay(isForThem);
                    if (isForThem)
                    {
                        // nothing burns below who has set fire to others
                        Singe(people!);
                        grills.Add(Serve(one));
                    }
                    else grills.Add(Grill(one, isOnWay: at => Step < all && raw.Exists(next => at.AwayFrom(HeroPlace, next.Place) < Burns)));
                }
                else if (one.IsCold())
                {
                    raw.Remove(one);
                    CrossOut([one.Place]);
                    BossWords.Tell(Texts.Get("battle", "gone_cold"), lost);
                    one.End();
                    PoolService.Despawn(one.Sausage);
                    if (one.IsTheirs != true) continue;
                    PassBy();
                    AskToSave("grill_them");
                }
        }
        var (isReady, isLate) = (Step >= all, Step < all && Goes);
        PassBy();
        // whatever the hero casts from now on has not saved it
        if (isReady && !isForThem) House?.Save(HasSavedHouse);
        // nothing is gone without being seen to go: he takes whatever else is there
        foreach (var one in raw)
        {
            one.End();
            if (IsUp && one.Sausage != null) Feed(one.Sausage).Forget("A sausage that nobody had to grill");
            else PoolService.Despawn(one.Sausage);
        }
        isHopping = true;
        if (isLate) await SkillClock.Wait(catches);
        Ask(Texts.Get("battle", "shield_hop"));
        // what burns below him already waits until he has read it
        foreach (var mark in BossMark.Shown) if (!mark.IsGoal) mark.Linger(hops);
        var isFound = isLate && Goes && await Strike(BossMark.Lay(HeroPlace, Burns, Math.Max(hops, Warned(warning))), isOnce: true);
        foreach (var grill in grills) isFound |= await grill;
        (Lies, isHopping) = (0, false);
        // whoever has burnt himself at it
        isFed = Goes && isReady;
        return isFound && !isFed;

        static bool IsNear(Vector2 place) => !PlacesTrick.IsBehindBoss(place) && !HasComeTo(place, bite);

        // nobody stands before the boss, or a rock, nor fetches the other on his way to it
        bool IsApart(Vector2 place) => !PlacesTrick.IsBehindBoss(place) && LooksFree(place) && near.Exists(one => IsAside(one, place));
        static bool IsAside(Vector2 one, Vector2 place) => one.AwayFrom(HeroPlace, place) > Onlookers.Wide + bite;
    }

    /// <summary>So much ground around it is free that nobody takes it for a part of the rocks, and nothing fixed on the picture lies over it.</summary>
    static bool LooksFree(Vector2 place) => PlacesTrick.IsBare(place) && PlacesTrick.IsRoomy(place, lawn) && PlacesTrick.IsStraight(place) && (!Camera.Sees(place) || Places.IsSeen(place, new(bite)));
    const float lawn = 1.6f;

    /// <summary>His people have it.</summary>
    void Singe(BossMark people)
    {
        if (BossMark.Lay(people.Place, tightest, 0) is not { } gust) return;
        HitOthers(gust);
        gust.End();
    }

    async Task<bool> Serve(Course one)
    {
        one.End();
        if (one.Sausage != null) await Feed(one.Sausage);
        return false;
    }

    /// <summary>Tells whether the hero has waited for it.</summary>
    /// <param name="isOnWay">He would have to ride through it to the next one.</param>
    async Task<bool> Grill(Course one, Func<Vector2, bool> isOnWay)
    {
        var burns = SkillClock.Now + catches;
        one.End();
        while (Goes && (SkillClock.Now < burns || !HasReached(one.Place, Burns) && isOnWay(one.Place))) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var isFound = await Strike(BossMark.Lay(one.Place, Burns, Math.Max(hops, Warned(warning))), isOnce: true);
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

    /// <summary>While he sees stars one more lies on the fire, at first beside another that pays in another kind, so far from his middle, where the hero is in so many seconds; and when he has got that, another on another side. It is told after so many, until he has got the first.</summary>
    const float grill = 2.1f, rides = 1.5f, told = 1;

    /// <summary>It is so hot that he loses at once what so many seconds of his stars are worth, and such a part of his health at most.</summary>
    const float hot = 1.2f, scalds = .05f;

    bool isSnackKnown;

    /// <summary>Until then both wait for who still reads what they pay.</summary>
    double offers;
    public override bool Offers => SkillClock.Now < offers;

    /// <summary>Who waits for his good night gets only the sausage that is for that.</summary>
    bool Grills => IsUp && IsDizzy && Get<BossActs>() is not { IsBeaten: true };

    async Task Snack()
    {
        Vector2? last = null;
        // where nothing is left to be won his stars end at once
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        while (Grills && PlacesTrick.Beside(Object.Position, grill, rides, but: last) is { } place)
        {
            var beside = last == null ? Other(place) : null;
            if (BossMark.LayGoal(place, bite, BossGuests.ever, beside == null ? plate : Pays) is not { } mark) return;
            var other = beside is { } there ? BossMark.LayGoal(there, bite, BossGuests.ever, Pays) : null;
            if (other != null) mark.Tell(OwnFace, Less(scalds));
            if (haveLight) PayLight(other);
            else PayThing(other);
            var (fire, one, began) = (PoolService.Spawn(embers, place), new Course(place, StarsLeft, mark), SkillClock.Now);
            var (sausage, second, taken) = (one.Sausage, other == null ? null : new Course(other.Place, StarsLeft, other), (BossMark?)null);
            offers = other == null ? 0 : began + Chooses(mark, other);
            for (; Grills && taken == null; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            {
                taken = visit.Counts(mark.IsTaken ? mark : other is { IsTaken: true } ? other : null, isChoice: other != null);
                if (one.IsAwaited() | second?.IsAwaited() == true || Offers) KeepStars(Course.Waits);
                mark.Get<RunsOut>()?.Last(StarsLeft);
                other?.Get<RunsOut>()?.Last(StarsLeft);
                if (!isSnackKnown && SkillClock.Now > began + told) BossWords.Teach(other != null ? Either(hurtsHim, haveLight ? forLight : oneLess) : Texts.Get("battle", "grill_one"));
            }
            offers = 0;
            mark.End();
            other?.End();
            PoolService.Despawn(fire);
            if (taken != null && taken == other)
            {
                isSnackKnown = true;
                Tick(other.Place);
                Pay(haveLight);
                PoolService.Despawn(sausage);
                if (second!.Sausage != null) await Feed(second.Sausage);
                return;
            }
            PoolService.Despawn(second?.Sausage);
            if (!Grills || sausage == null)
            {
                // who has won all of it has missed nothing: he gets it all the same
                if (IsUp && sausage != null && Get<BossActs>() is { IsWon: true } or { IsBeaten: true })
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

    /// <summary>So far apart what they pay does not run into each other.</summary>
    const float legible = 3.6f;

    /// <summary>Beside the first lies one for which light flies home; or it makes him half full, if the keep lacks none. He gets one of the two.</summary>
    Vector2? Other(Vector2 but)
    {
        WeighLight();
        haveLight = IsLightWanted;
        if (Get<BossActs>() is not { IsLast: false } acts || !haveLight && !acts.CanLose) return null;
        // between rocks and houses there may be no room so near to him; and what they pay is to be read apart
        return new[] { grill, 2 * grill }.Select(far => PlacesTrick.Beside(Object.Position, far, 2 * rides, but)).Where(static place => place is { } at && PlacesTrick.IsRoomy(at, bite))
            .OrderBy(place => Vector2.Distance(place!.Value, but) < legible).FirstOrDefault();
    }

    void Scald()
    {
        Show(Object.Position + Vector2.UnitY);
        BattleManager.TakeDamageRaw(boss!.MaxHealth * scalds, boss, attackUnitBattleInterface: BattleManager.mainHero);
    }
}
