namespace Lanternhold;

/// <summary>
/// He looks at the hero, lowers his head and runs along a lane to where that one stood and beyond. Whoever steps aside sees him run into whatever stands there, and hurt himself: a rock costs nothing,
/// a house breaks. So he is led like a bull: where the hero stands well lies in gold as soon as he gets ready, and stars show what he would hit. The keep is no wall: he gains by it.
/// The second time his own people, who watch, are as good as a rock.
/// Nothing saves who stays in the lane: the ground behind it shakes to the end. Where rocks leave no way out of it he comes from another side.
/// </summary>
public sealed partial class ChargeTrick : BossTrick
{
    [Field] public float width = 1.1f, beyond = 3, longest = 30, warning = 2.6f, speed = 17;

    /// <summary>For so many seconds of the warning he still turns with the hero.</summary>
    [Field] public float looks = 1.8f;

    /// <summary>What a house in his way loses, as a part of his attack; and at least of its own health, unless it is the keep.</summary>
    [Field] public float breaks = 2, wrecks;

    const float reach = .7f;

    /// <summary>Seconds for which the word about what he would hit stays at least, and for which a hero who stands well is told to stay: then he has seen enough.</summary>
    const float reads = .5f, stays = 1.3f;

    /// <summary>For so many seconds he still turns with who has read where to lead him.</summary>
    const float leads = 1.2f;

    /// <summary>From him so many ways are looked at for something to run into, not nearer and not farther than that; what lies behind his back, which is so wide, has to be so much nearer; no pebble counts.</summary>
    const int ways = 32;
    const float near = 3.5f, far = 13, dear = 12, body = 1.5f;

    /// <summary>How large the golden ground is that shows it, and how far before it the hero can stand.</summary>
    const float shown = 1.1f, before = 1.2f;

    /// <summary>So many seconds more he looks at a hero who has to ride there.</summary>
    const float patient = 3;
    const string target = "GamePlay/VFX/VFX_ability/boss_wall", dust = "GamePlay/VFX/VFX_ability/boss_step";

    /// <summary>Seconds from one scrape of his hooves to the next, before he runs.</summary>
    const float scrape = .4f;

    static readonly List<Collider> touched = [];

    UnitBattleInterface? wrecked;

    bool IsKeep => wrecked != null && wrecked == BattleManager.mainBuilding;

    public override string Breaks => "shield_wall";

    /// <summary>Who has only stepped aside has done well; this is what he can do next time.</summary>
    public override string? Before => Breaks;
    protected override bool IsPleased => isBackfired;
    protected override string? Praise => Get<BossActs>() is { IsLast: true } ? base.Praise : "ole";
    protected override bool IsDone => !BossMark.Shown.Exists(static mark => mark.IsTurning) && !BossMark.IsUnder(HeroPlace);
    protected override string Backfired => BattleManager.IsDie(wrecked) && wrecked?.Is(UnitTag.Wall) == false ? "wrecked" : "backfired";

    protected override async Task<bool> Play(int level)
    {
        var isFound = false;
        // in the last act twice
        for (var i = 0; i < (level < BossActs.Acts ? 1 : 2) && Goes && !isFound; i++) isFound = await Charge(Warned(warning) - .3f * i, looks);
        return isFound;
    }

    async Task<bool> Charge(float warning, float looks)
    {
        var wide = Large(width);
        // he may only look for less time, but never so little that nobody can lead him: whoever sees where he will run can always step out of it
        var steps = BossMark.Needs(Object.Position, wide, 0);
        looks = Math.Min(looks, Math.Max(leads, warning - steps));
        warning = Math.Max(warning, looks + steps);
        var leaves = warning + 1 - looks;
        var isBull = Get<BossActs>() is { IsLast: false };
        var aim = isBull ? Stand : null;
        // whoever rides there has the time for it
        var longer = aim is { } there ? Math.Clamp(BossMark.Needs(there, shown, shown) - looks, 0, patient) : 0;
        (warning, looks) = (warning + longer, looks + longer);
        var end = End(Object.Position);
        Prepare(warning + Vector2.Distance(Object.Position, end) / speed + .1f);
        if (BossMark.Lay(Object.Position, wide, warning + 1, to: end) is not { } lane) return false;
        var heap = Gather();
        BossMark? gold = null;
        EffectView? stars = null;
        var (says, since) = ("", SkillClock.Now);
        // where there is only to step aside, that helps nobody as long as the lane goes with him
        IsAwaited = !isBull;
        // who gets there at the last moment still has time to read that he stands well
        var latest = SkillClock.Now + looks + stays;
        for (var (until, hasMoved) = (SkillClock.Now + looks, false); Goes; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (SkillClock.Now >= until || says == "aim_rock" && SkillClock.Now > since + stays)
            {
                if (hasMoved || Elsewhere is not { } side) break;
                hasMoved = true;
                await LeapTo(side);
                Prepare(warning + longest / speed);
                lane.MoveTo(Object.Position);
                lane.Linger(warning + 1);
                until = SkillClock.Now + leads;
            }
            var from = Object.Position;
            end = End(from);
            var (at, house) = InTheWay(from, end);
            // what lies behind that is in no danger
            lane.TurnTo(at ?? end);
            var isOnHisWay = gold is { IsTaken: false } && SkillClock.Now < Led + reads;
            var now = house != null ? house == BattleManager.mainBuilding ? "aim_keep" : "aim_house"
                : (at != null || heap != null && lane.Covers(heap.Place)) && SparesTown(from, at ?? end, HeroPlace) ? "aim_rock" : "aim_nothing";
            // whoever rides into the gold is not stopped before it
            if (now != says && !(now == "aim_rock" && isOnHisWay) && (says == "" || SkillClock.Now > since + reads))
            {
                (says, since) = (now, SkillClock.Now);
                if (says is "aim_nothing" or "aim_keep" && looks > 0) until = Math.Max(until, Math.Min(since + leads, latest));
                // where he stands well nothing leads him away
                if (says == "aim_rock")
                {
                    until = Math.Max(until, Math.Min(since + stays, latest));
                    Forget(ref gold);
                }
                else if (aim is { } place) gold ??= BossMark.LayGoal(place, shown, BossGuests.ever, target);
                if (isBull) Ask(Texts.Get("battle", gold == null ? says : "into_gold"));
            }
            if (at == null) Forget(ref stars);
            else (stars ??= PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_bump", at.Value))?.Object.Position = at.Value;
        }
        Ask(null);
        IsAwaited = false;
        gold?.End();
        // up to who stands behind it the ground shakes
        if (Vector2.Distance(lane.Place, HeroPlace) > Vector2.Distance(lane.Place, lane.Ends)) lane.TurnTo(HeroPlace);
        leaves = Math.Max(leaves, BossMark.Needs(lane.Place, wide, 0));
        lane.Settle();
        lane.Hurry(leaves);
        lane.Linger(leaves);
        // nobody who has stepped aside stands and waits, and everybody sees that he is about to come
        for (var scrapes = SkillClock.Now; Goes && SkillClock.Now < lane.Bursts - 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (IsDone)
            {
                lane.Hurry(soon + 1);
                BossWords.Advise(Texts.Get("battle", "charge_comes"));
            }
            if (SkillClock.Now < scrapes) continue;
            scrapes += scrape;
            boss!.Unit.Get<Animator>()?.Jolt(Object.Position - lane.Ends);
            PoolService.Spawn<EffectView>(dust, Object.Position);
        }
        Forget(ref stars);
        return Goes && await Run(lane, end);
    }

    /// <summary>Where the hero stands well soonest: before something that costs nobody a house.</summary>
    Vector2? Stand
    {
        get
        {
            var from = Object.Position;
            var (best, least) = (default(Vector2?), float.MaxValue);
            for (var i = 0; i < ways; i++)
            {
                var way = Exact.Turn(Vector2.UnitX, i * 360f / ways);
                var (at, house) = InTheWay(from, from + way * far);
                if (at is not { } stop || house != null || Vector2.Distance(from, stop) < near || PathGrid.Current?.IsFree(stop + way) != false) continue;
                var (place, aside) = (stop - way * before, Exact.Turn(way, 90) * shown / 2);
                // wherever in the gold he stands
                if (!IsGood(place + aside) || !IsGood(place - aside)) continue;
                // nobody likes to ride past him
                var ride = Vector2.Distance(HeroPlace, place) + (from.AwayFrom(HeroPlace, place) < Math.Min(body, Vector2.Distance(HeroPlace, from)) ? dear : 0);
                if (ride < least && Places.IsSeen(stop, new(shown)) && PlacesTrick.IsOpen(HeroPlace, place)) (best, least) = (place, ride);
            }
            return best;

            bool IsGood(Vector2 hero) => InTheWay(from, End(from, hero)) is ({ } stops, null) && SparesTown(from, stops, hero) && CanStepOut(from, hero);
        }
    }

    /// <summary>To one side of his lane at least the ground is open.</summary>
    bool CanStepOut(Vector2 from, Vector2 hero) => PathGrid.Current is not { } ground || ground.NearestFree(hero) is var stands
        && Array.Exists(aside, turn => ground.IsClear(stands, stands + Exact.Turn((hero - from).Direction(), turn) * Large(width) * detour));
    static readonly float[] aside = [90, -90, 60, -60, 120, -120];
    const float detour = 1.2f;

    /// <summary>From where he can come instead, if the hero could not step out: as near as possible, and rather not through a house.</summary>
    Vector2? Elsewhere
    {
        get
        {
            var (hero, from) = (HeroPlace, Object.Position);
            if (CanStepOut(from, hero)) return null;
            var away = Math.Clamp(Vector2.Distance(from, hero), 2 * near, far);
            return Enumerable.Range(0, ways).Select(turn => hero + Exact.Turn(new(away, 0), turn * 360f / ways))
                .Where(place => CanStepOut(place, hero) && PlacesTrick.IsRoomy(place, 1) && PlacesTrick.IsOpen(place, place) && FenceLine.Before(from, place) == null)
                .OrderBy(place => InTheWay(place, hero).House != null).ThenBy(place => Vector2.Distance(place, from)).Cast<Vector2?>().FirstOrDefault();
        }
    }

    /// <summary>No house, from its foot to its roof, is seen below his lane, which reaches up to who stands behind the rock: there nobody is told that he stands well.</summary>
    bool SparesTown(Vector2 from, Vector2 stops, Vector2 hero)
    {
        var end = Vector2.Distance(from, hero) > Vector2.Distance(from, stops) ? hero : stops;
        return !BattleManager.buildings.Any(house => !BattleManager.IsDie(house) && (house.IsTown() || house.Is(UnitTag.Castle)) && (IsBelow(house.UnitTransform.Position) || IsBelow(house.View.Place(UnitView.HpBarPoint).Position)));

        bool IsBelow(Vector2 part) => part.AwayFrom(from, end) < width + reach;
    }

    /// <summary>Beyond where the hero stands now.</summary>
    Vector2 End(Vector2 from) => End(from, HeroPlace);
    Vector2 End(Vector2 from, Vector2 hero) => from + (hero - from).Direction() * Math.Min(Vector2.Distance(hero, from) + beyond, longest);

    async Task<bool> Run(BossMark lane, Vector2 end)
    {
        // a crowd may have pushed him aside meanwhile
        var (from, way) = (lane.Place, end - lane.Place);
        boss!.Observer.Emit(UnitEventName.Rotate, way.X < 0);
        (var stops, wrecked) = InTheWay(from, end);
        var (isFound, isStopped, far) = (false, stops != null, Vector2.Distance(from, stops ?? end) - (stops != null ? reach : 0));
        for (var run = 0f; Goes && run < far; run += speed * Time.Delta)
        {
            var place = from + way.Direction() * run;
            boss?.Observer.Emit(UnitEventName.Teleport, place);
            if (!isFound && Vector2.Distance(place, HeroPlace) < lane.Radius) { Find(); isFound = true; }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        if (!Goes) return false;
        if (!isFound && isStopped && lane.Covers(HeroPlace) && Vector2.Dot(HeroPlace - Object.Position, way) > 0)
        {
            var left = Vector2.Dot(HeroPlace - Object.Position, way.Direction());
            for (var run = 0f; run < left; run += width) Show(Object.Position + way.Direction() * run);
            Show(HeroPlace);
            Find();
            isFound = true;
        }
        HitOthers(lane);
        lane.End();
        Show(Object.Position);
        if (wrecked != null) BattleManager.TakeDamageRaw(Math.Max(boss!.GetStat(RPGStatType.Attack) * breaks, IsKeep ? 0 : wrecked.MaxHealth * wrecks), wrecked, attackUnitBattleInterface: boss);
        if (isStopped && !IsKeep) Backfire();
        if (isStopped && !isFound && Get<BossActs>() is { } acts) await acts.Pile(Bump);
        if (!Goes) return isFound;
        if (PathGrid.Current is { } ground) boss!.Observer.Emit(UnitEventName.Teleport, ground.NearestFree(Object.Position));
        return isFound;
    }

    /// <summary>One of his own people runs into his back.</summary>
    void Bump(Vector2 at)
    {
        Show(at);
        SoundManager.PlaySoundGamePlay(sound);
        Say(Texts.Get("battle", "bump"), at + 2 * Vector2.UnitY, Tint.White);
        boss!.Unit.Get<Animator>()?.Jolt(Object.Position - at);
        Share(1);
    }

    /// <summary>What he would run into, if it is a house, and where.</summary>
    static (Vector2? At, UnitBattleInterface? House) InTheWay(Vector2 from, Vector2 end)
    {
        var ahead = (end - from).Direction();
        for (var run = 3 * reach; run < Vector2.Distance(from, end) + reach; run += reach / 2)
            if (Stops(from + ahead * run, out var house)) return (from + ahead * run, house);
        return default;
    }

    static bool Stops(Vector2 place, out UnitBattleInterface? house)
    {
        var isBlocked = PathGrid.Current?.IsFree(place) == false;
        // what blocks the way is wider than the house itself
        Physics.OverlapCircle(place, isBlocked ? 2 * reach : reach, Sight.Buildings, touched);
        house = touched.Select(static thing => thing.Unit()).FirstOrDefault(static unit => unit != null && !BattleManager.IsDie(unit));
        return isBlocked || house != null;
    }
}
