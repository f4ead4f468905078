namespace Lanternhold;

/// <summary>
/// He looks at the hero, lowers his head and runs along a lane to where that one stood and beyond. Whoever steps aside sees him run into whatever stands there, and hurt himself: a rock costs nothing,
/// a house breaks, and the keep loses light. So he is led like a bull, to the one place that lies in gold: before a rock, among his own people who watch, or where he at least meets no house.
/// Who comes there before his lane lies still has led him there, wherever in the gold he stands; then it goes out. Stars show what he would hit.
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

    /// <summary>Seconds for which the word about what he would hit stays at least, and for which a hero who stands well is told to stay: then he has seen enough, and at last sooner.</summary>
    const float reads = .5f, stays = 1.3f, knows = .6f;

    /// <summary>For so many seconds he still turns with who has read where to lead him.</summary>
    const float leads = 1.2f;

    /// <summary>So many seconds more he looks at a hero who has to ride there, and once more for who is on his way.</summary>
    const float patient = 4;
    const string dust = "GamePlay/VFX/VFX_ability/boss_step";

    /// <summary>Seconds from one scrape of his hooves to the next, before he runs.</summary>
    const float scrape = .4f;

    static readonly List<Collider> touched = [];

    /// <summary>What has stopped him, if it belongs to the hold, and which part of its health that has cost.</summary>
    UnitBattleInterface? wrecked;
    float cost;

    /// <summary>This time the hero has led him to where he was wanted, or he was wanted nowhere.</summary>
    bool isLed;

    bool IsKeep => wrecked != null && wrecked == BattleManager.mainBuilding;
    bool IsLast => Get<BossActs>() is { IsLast: true };

    /// <summary>A guest who only shows it runs, and is led nowhere.</summary>
    bool IsBull => Get<BossActs>() != null;

    protected override bool IsPleased => isBackfired;
    protected override string? Praise => IsLast ? base.Praise : "ole";
    protected override bool IsDone => !BossMark.Shown.Exists(static mark => mark.IsTurning) && !BossMark.IsUnder(HeroPlace);

    /// <summary>A fence is there for it.</summary>
    protected override string? Price => Percent(cost) == 0 || wrecked == null || wrecked.Is(UnitTag.Wall) ? null
        : BattleManager.IsDie(wrecked) ? Texts.Get("battle", "wrecked") : Texts.Get("battle", "rammed", Texts.Get("building", $"building_name_{wrecked.UnitId}"), Percent(cost));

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
        (wrecked, cost) = (null, 0);
        // from the foot of the keep he could be led nowhere but into it
        if (IsBull && (IsLast || IsAimedAtHouse(Object.Position)) && Wanted(true) == null && Elsewhere is { } open && !IsAimedAtHouse(open)) await LeapTo(open);
        if (!Goes) return false;
        end = End(Object.Position, HeroPlace);
        if (BossMark.Lay(Object.Position, wide, warning + 1, to: end) is not { } lane) return false;
        heap = IsBull ? Gather(suits: IsGoodHeap) : null;
        gold = heap ?? (IsBull ? LayGold(IsLast) : null);
        // whoever rides there has the time for it
        if (gold != null)
        {
            looks += Math.Clamp(Rides(gold) - looks, 0, patient);
            GetOn(Rides(gold));
        }
        Prepare(looks + leaves - 1 + (gold == null ? 0 : patient + saves) + Vector2.Distance(Object.Position, end) / speed + .1f);
        await Lead(lane, looks, leaves);
        if (Goes) await Scrape(lane, leaves);
        Forget(ref stars);
        var isFound = Goes && await Run(lane);
        IsAwaited = false;
        return isFound;
    }

    /// <summary>His lane lies still: nobody who has stepped aside stands and waits, and everybody sees that he is about to come.</summary>
    async Task Scrape(BossMark lane, float leaves)
    {
        Want(aside);
        Settle();
        // up to who stands behind it the ground shakes
        var way = (end - lane.Place).Direction();
        if (Vector2.Dot(HeroPlace - lane.Place, way) is var behind && behind > Vector2.Distance(lane.Place, lane.Ends)) lane.TurnTo(lane.Place + way * behind);
        leaves = Math.Max(leaves, BossMark.Needs(lane.Place, lane.Radius, 0));
        lane.Settle();
        lane.Hurry(leaves);
        lane.Linger(leaves);
        for (var scrapes = SkillClock.Now; Goes && SkillClock.Now < lane.Bursts - 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            IsAwaited = IsDone;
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
    }

    /// <summary>No house, from its foot to its roof, is seen below his lane, which reaches up to who stands behind the rock: there nobody is told that he stands well.</summary>
    bool SparesTown(Vector2 from, Vector2 stops, Vector2 hero)
    {
        var end = Vector2.Distance(from, hero) > Vector2.Distance(from, stops) ? hero : stops;
        return !BattleManager.buildings.Any(house => !BattleManager.IsDie(house) && (house.IsTown() || house.Is(UnitTag.Castle)) && (IsBelow(house.UnitTransform.Position) || IsBelow(house.View.Place(UnitView.HpBarPoint).Position)));

        bool IsBelow(Vector2 part) => part.AwayFrom(from, end) < width + reach;
    }

    /// <summary>Beyond where the hero stands.</summary>
    Vector2 End(Vector2 from, Vector2 hero) => from + (hero - from).Direction() * Math.Min(Vector2.Distance(hero, from) + beyond, longest);

    async Task<bool> Run(BossMark lane)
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
        if (wrecked != null)
        {
            var before = wrecked.CurrentHealth;
            BattleManager.TakeDamageRaw(Math.Max(boss!.GetStat(RPGStatType.Attack) * breaks, IsKeep ? 0 : wrecked.MaxHealth * wrecks), wrecked, attackUnitBattleInterface: boss);
            cost = (before - wrecked.CurrentHealth) / wrecked.MaxHealth;
        }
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
