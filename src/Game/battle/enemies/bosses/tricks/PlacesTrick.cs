namespace Lanternhold;

/// <summary>Tricks that are answered by going somewhere: golden places, on open ground, a few steps from the hero.</summary>
public abstract class PlacesTrick : BossTrick
{
    const int turns = 12;

    /// <summary>So much closer together they may lie where houses leave little room.</summary>
    const float close = .6f;

    /// <summary>What of a place has to be seen, from its middle on, in world units; and how far below it a tree or a house still hides it.</summary>
    static readonly Vector2 room = new(1, 1.2f);
    const float hides = 2.4f;

    /// <summary>Whoever only stands there is not to be found at one by chance.</summary>
    const float least = 2.6f;

    /// <summary>Open places around him, apart from each other, in any order, never below a boss, rather those that are seen and where no crowd is, and best on the boss's side; fewer where there is no room.</summary>
    /// <param name="radius">How large one is.</param>
    /// <param name="on">Of equally good ones those come first that lie this way.</param>
    /// <param name="suits">None but these.</param>
    public static List<Vector2> Around(Vector2 middle, float far, int number, float apart = .8f, float radius = 1, Vector2 on = default, Func<Vector2, bool>? suits = null)
    {
        List<Vector2> found = [];
        var any = Rng.Game.Range(0, turns);
        var ways = Enumerable.Range(0, turns).Select(i => Exact.Turn(Vector2.UnitX, (any + i * 5) % turns * (360f / turns))).OrderByDescending(way => Vector2.Dot(way, on)).ToArray();
        // of those without a crowd it is the first, else where the fewest guests are; who wants few looks between the ways, too
        var places = (from between in number > turns / 2 ? (float[])[0] : [0, 180f / turns] from part in (float[])[1, .85f, 1.2f, .7f, 1.4f, .55f] from way in ways select middle + Exact.Turn(way, between) * far * part).OrderBy(Crowd).ToArray();
        var wide = Math.Max(space, radius);
        (float Near, bool IsStraight, Func<Vector2, bool> IsGood)[] choices =
        [
            (1, true, place => IsClear(place, radius) && IsAhead(middle, place) && !IsCrowded(place)),
            (1, true, place => IsClear(place, radius) && !IsCrowded(place)),
            (1, true, place => IsInPicture(place, radius) && IsBare(place) && IsAtHand(place, wide)),
            // rather out of the picture, close together, or around a corner, than in a wood, or behind a bed
            (1, true, place => IsBare(place) && IsAtHand(place, wide)),
            (close, true, static place => IsBare(place) && IsAtHand(place)),
            (close, false, place => middle == HeroPlace && IsBare(place) && IsAtHand(place)),
            (1, true, IsAtHand),
            (close, true, static place => !IsAtKeep(place, walls)),
            (1, true, static _ => true),
        ];
        foreach (var (near, isStraight, isGood) in choices)
            foreach (var place in places)
            {
                if (found.Count == number) return found;
                if (!found.Exists(other => Vector2.Distance(other, place) < far * apart * near) && !IsBelowBoss(place, radius) && suits?.Invoke(place) != false && IsOpen(isStraight ? middle : place, place) && isGood(place)) found.Add(place);
            }
        return found;
    }

    /// <summary>
    /// That beside a boss, so far from his middle, rather on the hero's side of him, not too far for the hero, nor where he stands already: on open ground, hidden by nothing, behind no fence unless the boss himself is and its gate lies on the way, and where nobody stands. One in a crowd comes last.
    /// Never behind the boss, where his figure would hide it; nowhere if there is no such place.
    /// </summary>
    /// <param name="but">Another place is there already.</param>
    public static Vector2? Beside(Vector2 boss, float far, float seconds, Vector2? but = null)
    {
        var most = Math.Max(seconds * BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0, Vector2.Distance(HeroPlace, boss));
        var isFenced = FenceLine.Before(HeroPlace, boss) != null;
        // no fight sends him the same way each time
        var any = Rng.Game.Range(0, beforeHim);
        return Enumerable.Range(any, beforeHim).Select(turn => boss + Exact.Turn(new(far, 0), -30 * (turn % beforeHim)))
            .Where(place => (but is not { } other || Vector2.Distance(place, other) > 3 * WeakSide.Wide) && MapEdge.Inside(place, MapEdge.Wood) == place && IsRoomy(place, narrow) && IsBare(place) && !BossMark.IsUnder(place) && !StruckGround.IsAt(place) && !IsBelowOther(boss, place))
            .Select(static place => (Place: place, Way: Ride(place))).Where(one => one.Way <= 2 * most && one.Way < around * Vector2.Distance(HeroPlace, one.Place) + paces)
            .Where(one => FenceLine.Before(HeroPlace, one.Place) == null || isFenced && IsStraight(one.Place)).OrderBy(static one => HasReached(one.Place, 2 * WeakSide.Wide)).ThenByDescending(static one => IsRoomy(one.Place, WeakSide.Wide) && !IsInWood(one.Place, WeakSide.Wide))
            .ThenByDescending(static one => Places.IsSeen(one.Place, room)).ThenBy(one => Vector2.Dot(one.Place - boss, HeroPlace - boss) < 0).ThenBy(static one => Crowd(one.Place)).ThenBy(one => Math.Max(0, one.Way - most)).ThenByDescending(static one => IsEmpty(one.Place))
            .Select(static one => one.Place).Cast<Vector2?>().FirstOrDefault();
    }

    /// <summary>So many places lie to his sides and before him.</summary>
    const int beforeHim = 7;

    /// <summary>Around a fence it is too far for him: so much longer than straight his way may be, and some steps more.</summary>
    const float around = 1.5f, paces = 2;

    /// <summary>Also from beside a house, or a tree.</summary>
    internal static float Ride(Vector2 to) => PathGrid.Current is { } ground ? ground.Length(ground.NearestFree(HeroPlace), to) : Vector2.Distance(HeroPlace, to);

    /// <summary>His twin stands there, or so near.</summary>
    static bool IsBelowOther(Vector2 boss, Vector2 place, float near = Dome) => BattleManager.bossList.Exists(one => one.UnitTransform.Position is var at && at != boss && Vector2.Distance(at, place) < near);

    /// <summary>Half as wide is the shield around a boss, so high with the lamps above it, and so far below his feet his words are read.</summary>
    public const float Dome = 2.2f;
    const float tall = 4.6f, foot = 1;

    /// <summary>A boss, or his shield, would lie over some of it.</summary>
    internal static bool IsBelowBoss(Vector2 place, float radius) => BattleManager.bossList.Exists(one => IsBelow(one.UnitTransform.Position, place, radius));

    /// <summary>He would have to ride through a boss, who is so broad.</summary>
    internal static bool IsBehindBoss(Vector2 place) => BattleManager.bossList.Exists(one => one.UnitTransform.Position is var at && Vector2.Dot(at - HeroPlace, place - HeroPlace) > 0 && at.AwayFrom(HeroPlace, place) < broad);
    const float broad = 1.3f;

    /// <summary>The same for one who stands there, or soon will.</summary>
    internal static bool IsBelow(Vector2 boss, Vector2 place, float radius) => place - boss is var way && MathF.Abs(way.X) < Dome + radius && way.Y > -foot - radius && way.Y < tall + radius;

    /// <summary>As near to a boss as all of it is seen, at his feet or beside him: where the hero is.</summary>
    /// <param name="suits">Rather such a one.</param>
    public static Vector2 At(Vector2 boss, float radius, Func<Vector2, bool>? suits = null)
    {
        var (down, aside) = (-foot - radius, Dome + radius);
        Vector2[] places = [new(0, down), new(aside, 0), new(-aside, 0), new(aside, down), new(-aside, down)];
        var best = places.Select(way => boss + way).OrderByDescending(place => IsOpen(boss, place) && !IsBehindKeep(place)).ThenByDescending(place => suits?.Invoke(place) != false).ThenBy(place => IsBuilt(place, Math.Min(radius, space))).ThenByDescending(place => !IsBelowOther(boss, place, Math.Max(Dome, Vector2.Distance(boss, place))))
            .ThenByDescending(place => IsBare(place) && IsAtHand(place, radius)).ThenByDescending(IsAtHand).ThenBy(Crowd).ThenBy(static place => Vector2.Distance(place, HeroPlace)).First();
        // beside a fence all of them may lie in it
        return PathGrid.Current is { } ground && !ground.IsFree(best) ? ground.NearestFree(best) : best;
    }

    /// <summary>Who is so near to a boss can go to any side.</summary>
    const float beyond = 6;

    /// <summary>The picture turns to the boss, and the hero wants to be near him afterwards, but not below him.</summary>
    static bool IsAhead(Vector2 hero, Vector2 place)
    {
        if (hero != HeroPlace || BattleManager.bossList.FirstOrDefault() is not { } one) return true;
        var boss = one.UnitTransform.Position;
        return Vector2.Distance(hero, boss) < beyond || Vector2.Dot(place - hero, boss - hero) > 0;
    }

    /// <summary>A few steps off, with no button or banner over it, or over any of it.</summary>
    static bool IsInPicture(Vector2 place, float radius = 0) => !HasReached(place, least) && Places.IsSeen(place, Vector2.Max(room, new(radius)));

    /// <summary>Whoever stands so near hides it.</summary>
    const float beside = .9f;

    /// <summary>More than so many guests look like a crowd into which nobody wants to ride, nor through it; who comes so near to a place within so many seconds is one of them, and who stands so near to the way there.</summary>
    const int few = 2;
    const float crowded = 2.5f, comes = 3, aside = 2;

    /// <summary>How many guests are there, or between it and the hero; all that are no crowd count alike.</summary>
    protected static int Crowd(Vector2 place)
    {
        var hero = HeroPlace;
        return Math.Max(few, BattleManager.enemyList.Count(one => !BattleManager.IsBoss(one) && one.UnitTransform.Position is var from
            && (place.AwayFrom(from, from + comes * (one.Unit.Get<PathAgent>()?.Velocity ?? default)) < crowded || Vector2.Dot(from - hero, place - hero) > 0 && from.AwayFrom(hero, place) < aside)));
    }

    protected static bool IsCrowded(Vector2 place) => Crowd(place) > few;

    static bool IsEmpty(Vector2 place) => !BattleManager.enemyList.Exists(one => Vector2.Distance(place, one.UnitTransform.Position) < beside) && BattleManager.GetAllAllyInDistance(place, beside).Count == 0;

    /// <summary>Nor is there a tree or a house before it, or in it.</summary>
    static bool IsClear(Vector2 place, float radius) => IsInPicture(place, radius) && IsEmpty(place) && IsBare(place) && IsAtHand(place, Math.Max(space, radius)) && !IsInWood(place, radius);

    /// <summary>A house stands there, or a field is: one sees less of it.</summary>
    protected static bool IsBuilt(Vector2 place, float radius)
    {
        Physics.OverlapCircle(place, radius, Sight.Buildings, built, 1);
        return built.Count > 0;
    }
    static readonly List<Collider> built = [];

    /// <summary>Some of it lies under trees, or in the wood that closes the map: there one is slow.</summary>
    protected static bool IsInWood(Vector2 place, float radius) => MapEdge.Inside(place, MapEdge.Wood + radius) != place || Enumerable.Range(0, 8).Any(turn => Crowns.Cover(place + Exact.Turn(new(radius, 0), turn * 45)));

    /// <summary>So far around it nothing stands; and so much longer, and some steps more, the hero's way there is than a straight one.</summary>
    const float space = 1, narrow = .5f, longer = 1.3f, steps = 1;

    protected static bool IsAtHand(Vector2 place) => IsAtHand(place, space);

    /// <summary>No fence runs through it, nor lies between it and the hero.</summary>
    protected static bool IsAtHand(Vector2 place, float space) => IsRoomy(place, space) && IsStraight(place);

    internal static bool IsStraight(Vector2 place) => Ride(place) <= longer * Vector2.Distance(HeroPlace, place) + steps;

    /// <summary>Neither rocks nor fences reach into it, and the keep is some steps away.</summary>
    internal static bool IsRoomy(Vector2 place, float space) => !IsAtKeep(place, space + walls) && (PathGrid.Current is not { } ground || Enumerable.Range(0, 8).All(turn => ground.IsClear(place, place + Exact.Turn(new(space, 0), turn * 45))));

    /// <summary>One looks to so many sides of a place, and minds no statues on so many of them; so much longer than straight a way is around one of those, but not around a fence.</summary>
    const int sides = 12, statues = 2;
    const float detour = 1.4f;

    /// <summary>The best one through which no fence runs, or else that of which least lies behind one.</summary>
    internal static Vector2? FirstWhole(IEnumerable<Vector2> best, float radius) => best.Select(static place => (Vector2?)place).MinBy(place => Math.Max(statues, Barred(place!.Value, radius)));

    /// <summary>From its middle one soon is at its rim on nearly all sides. Statues may stand there.</summary>
    protected static bool IsWhole(Vector2 place, float radius) => Barred(place, radius) <= statues;

    /// <summary>On so many sides one is not.</summary>
    static int Barred(Vector2 place, float radius) =>
        PathGrid.Current is not { } ground ? 0 : Enumerable.Range(0, sides).Count(side => ground.Length(place, place + Exact.Turn(new(radius, 0), side * 360f / sides)) > detour * radius);

    /// <summary>Half as wide is the keep with its towers, and so high with its lantern and what is read there; so much ground is free around its walls, which are so deep: along them one would slide.</summary>
    static readonly Vector2 keep = new(2.6f, 5.4f);
    const float walls = .4f, deep = 3.9f;

    internal static bool IsBehindKeep(Vector2 place) => IsAtKeep(place, 0);

    /// <summary>Behind it, or so near to its walls.</summary>
    internal static bool IsAtKeep(Vector2 place, float near) => BattleManager.mainBuilding?.UnitTransform.Position is { } foot && place - foot is var up && up.Y > -near && up.Y < keep.Y && MathF.Abs(up.X) < keep.X + (up.Y < deep ? near : 0);

    /// <summary>Whoever stands there stands behind nothing, and not in a wood.</summary>
    internal static bool IsBare(Vector2 place)
    {
        if (IsBehindKeep(place)) return false;
        if (PathGrid.Current is not { } ground) return true;
        for (var down = 0f; down <= hides; down += ground.CellSize)
            for (var aside = -1; aside <= 1; aside++)
                if (place + new Vector2(aside * room.X / 2, -down) is var before && (!ground.IsFree(before) || Crowns.Cover(before))) return false;
        return true;
    }

    /// <summary>He can ride there, also from beside a house, and on to its far side: the road comes from beyond his map.</summary>
    internal static bool IsOpen(Vector2 from, Vector2 to) => MapEdge.Inside(to, MapEdge.Wood + 1) == to
        && (PathGrid.Current is not { } ground || ground.IsFree(to) && ground.IsClear(ground.NearestFree(from), to) && !ground.IsEnclosed(to));
}

/// <summary>
/// Frost comes over the whole field, but for her candles. All of them are seen from the beginning, and the hero rides from one to the next: who is there stays warm, and sees the others freeze at once.
/// </summary>
public sealed partial class CandleTrick : PlacesTrick
{
    [Field] public float radius = 12, warm = 1.8f, far = 5.6f, warning = 4.4f;

    /// <summary>So many candles she has for the hero the second time, each at the best of so many places, and so many times as far from all others as one is wide; and seconds by which the frost comes later with each: who has been with her in between has farther to ride.</summary>
    const int row = 2, choice = 12;
    const float sooner = .4f, aside = 2.1f;

    /// <summary>Seconds until a candle burns.</summary>
    const float kindles = .5f;

    /// <summary>So small one is before it goes out, and before it is its turn.</summary>
    const float stub = .4f, unripe = .6f;

    const string burns = "effect-night-candle", isLit = "effect-night-candle-lit", isOut = "effect-night-candle-out";

    public override string Breaks => "shield_candle";
    public override string Worth(int guests) => LightWorth;
    protected override string Costs => isWatched ? "seen" : Bound != null || IsLastOne ? "too_late" : "frozen";
    protected override string? Praise => IsDark ? null : isBedtime ? "not_a_sound" : isWarm ? "warm" : base.Praise;

    /// <summary>The frost has met him at the candle, and not outside of it.</summary>
    bool isWarm;

    /// <summary>So often in a row frost has come over the field, and so often it does at most: then everybody is to sleep.</summary>
    int visits;
    const int most = 2;

    protected override async Task<bool> Play(int level)
    {
        (hasLent, hasDrunk) = (false, false);
        if (Get<BossActs>() == null) return await Visit(level);
        isBedtime = IsBedtime || visits == most;
        visits = isBedtime ? 0 : visits + 1;
        var isFound = !isBedtime ? await Visit(Get<BossActs>() is { IsAgain: true } ? row : 1) : hasFetched ? await Look() : await Bedtime();
        if (isBedtime) hasFetched ^= !isFound;
        isAwake |= isFound;
        return isFound;
    }

    /// <summary>The second time there are more, or the choice between two: near the hero one that she will lack at last, and one among her people, who fall asleep there and let go of light. That burns down sooner.</summary>
    async Task<bool> Visit(int number)
    {
        var among = number > 1 && HasTwoKinds ? Gather(isCalm: true) : null;
        PayLight(among);
        var places = Row(among == null ? number : 1, among?.Place);
        var candles = places.Select(static place => Candle(place)).OfType<EffectView>().ToList();
        foreach (var candle in candles.Skip(1)) candle.Object.LocalScale = new(unripe);
        var bold = among == null ? null : Candle(among.Place);
        var hers = among == null ? null : BossMark.LayGoal(places[0], warm, BossGuests.ever, Pays);
        PayThing(hers);
        if (among != null) AskWhich(oneLess, forLight, "candle_or");
        Take(candles);
        var chooses = among == null ? 0 : Chooses(hers, among);
        if (bold != null) BurnDown(bold, among!, chooses).Forget("A candle that burns down");
        BossMark? next = null;
        var isFound = await InARow(candles.Count, async i =>
        {
            next?.End();
            candles[i].Object.LocalScale = Vector2.One;
            var isHit = await Freeze(candles[i], warning - (candles.Count - 1 - i) * sooner, least: chooses);
            var isBold = among is { IsOver: false } && HasReached(among.Place, among.Safe);
            if (isBold) candles.ForEach(BringHome);
            if (among != null && (isBold || isWarm && HasReached(places[i], warm))) Pay(isLight: isBold);
            hers?.End();
            Scatter();
            Forget(ref bold);
            // who has nothing to do there rides on at once, and not to her
            if (!isHit && Goes && i + 1 < candles.Count) next = BossMark.LayGoal(places[i + 1], warm, BossGuests.ever, unlit);
            next?.IsAsked = true;
            return isHit;
        });
        next?.End();
        DrinkRest();
        foreach (var candle in candles) PoolService.Despawn(candle);
        return isFound;
    }

    /// <summary>Each a short ride from the one before, and from the hero as he stands now; where woods leave no room for it, beside her.</summary>
    List<Vector2> Row(int number, Vector2? but)
    {
        List<Vector2> places = [];
        while (places.Count < number)
        {
            var from = places.LastOrDefault(HeroPlace);
            var next = Around(from, far, choice, apart: .3f, radius: warm).Concat(Around(HeroPlace, far, choice, apart: .3f, radius: warm)).Where(place => IsFree(place) && IsBare(place) && IsAtHand(place))
                .OrderBy(place => IsInWood(place, warm)).ThenByDescending(place => Places.IsSeen(place, new(warm))).ThenBy(place => MathF.Abs(Vector2.Distance(place, from) - far)).Append(At(Object.Position, warm, IsFree)).First();
            if (places.Count > 0 && !IsFree(next)) break;
            places.Add(next);
        }
        return places;

        bool IsFree(Vector2 place) => places.Append(but ?? new(float.MaxValue)).All(other => Vector2.Distance(place, other) > aside * warm);
    }

    /// <summary>It waits for who is on his way, and so does the frost.</summary>
    async Task BurnDown(EffectView candle, BossMark among, float seconds)
    {
        var (began, onHisWay) = (SkillClock.Now, OnHisWay(kindles, among));
        among.Get<RunsOut>()?.Begin(seconds, 0);
        for (var until = began + seconds; Goes && !among.IsOver && !HasReached(among.Place, among.Safe); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            candle.Object.LocalScale = new(1 - Math.Min(1, (float)(SkillClock.Now - began) / seconds) * (1 - stub));
            if (onHisWay())
            {
                until = Math.Max(until, SkillClock.Now + kindles);
                // and nothing falls before he can have turned round
                foreach (var mark in BossMark.Shown) if (!mark.IsGoal) mark.Linger(2 * kindles);
            }
            if (SkillClock.Now < until) continue;
            candle.Play(isOut);
            BossWords.Tell(Texts.Get("battle", "too_late"), Tint.White);
            CrossOut([among.Place]);
            PassBy();
            // whoever has trusted in it can still ride to the other one
            foreach (var mark in BossMark.Shown) if (mark is { IsGoal: false, Spares: false }) mark.Linger(BossMark.Needs(mark.Place, warm, warm));
        }
    }

    async Task<bool> Freeze(EffectView candle, float seconds, float? chills = null, float least = 0)
    {
        var (place, warned) = (candle.Object.Position, Math.Max(least, Warned(seconds)));
        Prepare(warned);
        // nobody is out of it sooner than with the candle
        var away = Vector2.Distance(place, HeroPlace);
        var frost = BossMark.Lay(place, chills is { } wide ? Math.Max(wide, away + warm) : Math.Max(radius, 2 * away + warm), warned, safe: warm);
        frost?.IsCold = true;
        // who only rides through it has not come to stay
        var (at, onHisWay) = ((Vector2?)null, OnHisWay(kindles, frost));
        while (Goes && SkillClock.Now < frost?.Bursts && !(frost.Spares && HeroPlace == at))
        {
            if (onHisWay()) frost.Linger(kindles);
            at = HeroPlace;
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        if (frost?.Spares == true)
        {
            IsAwaited = true;
            if (HasReached(place, warm)) Light(candle);
            frost.Hurry(kindles);
        }
        var isFound = await Strike(frost);
        // also who has come at the last moment
        if (isWarm && HasReached(place, warm)) BringHome(candle);
        IsAwaited = false;
        return isFound;
    }

    /// <summary>In ice, or with other stars than those of an answer, she would look as if she had to be struck.</summary>
    public override void OnFrame()
    {
        base.OnFrame();
        if (Get<BossActs>() != null && !IsDizzy && EffectInGameService.IsCC(boss)) Thaw(boss!);
    }

    static void Thaw(UnitBattleInterface one)
    {
        foreach (var cold in EffectInGameService.GetAllEffect(one).Where(static effect => effect.type is EffectID.Freeze or EffectID.Stun).ToArray()) EffectInGameService.RemoveEffect(cold, one);
    }

    static EffectView? Candle(Vector2 place, string looks = burns)
    {
        var candle = PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_candle", place);
        candle?.Object.LocalScale = Vector2.One;
        if (candle != null) Hold(candle, 0);
        candle?.Play(looks);
        return candle;
    }

    /// <summary>The hero's own doing shines farther than any lantern.</summary>
    void Light(EffectView candle)
    {
        candle.Play(isLit);
        candle.Object.Swell(1.5f, .4f);
        SoundManager.PlaySoundGamePlay("boss_goal");
        Thaw(candle.Object.Position);
        BringHome(candle);
    }

    /// <summary>Whoever stands in its light is warm, the hero's people as well.</summary>
    void Thaw(Vector2 place)
    {
        foreach (var one in BattleManager.GetAllAllyInDistance(place, warm)) Thaw(one);
    }

    protected override void OnStruck(BossMark mark)
    {
        isWarm = mark.Spares;
        if (isWarm) Thaw(mark.Place);
    }
}
