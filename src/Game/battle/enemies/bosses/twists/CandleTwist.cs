namespace Lanternhold;

/// <summary>
/// At last a candle goes where her people are, and she comes along behind it. It goes as fast as he rides, and comes after who is ahead; for who has left its way it waits. It stops beside a heap of them, and her frost tucks in everybody there.
/// Who loses it on the way sits in the frost himself, and they stay awake. Then it is to be dark: the hero rides past a candle, and past another if she has ever found him. Then nobody is up but her, see <see cref="StealUp"/>.
/// </summary>
partial class CandleTrick
{
    /// <summary>Seconds for which it waits at most, how fast it goes then if nobody says how fast he rides, the part of his pace at which it goes when he stands in its light and does not lead, and how long its way is, at least and at most.</summary>
    const float stands = 5, walks = 4, creeps = .4f, least = 10, longest = 13;

    /// <summary>So wide is a heap, so far from its middle the candle stops, and so far from there everybody is tucked in. Who bites the keep, or is so near to a house, counts as so many.</summary>
    const float heap = 4, beside = 3, tucks = 7;
    const float knocks = 3.5f;
    const int bites = 3;

    /// <summary>Among so many places it begins where it is seen.</summary>
    const int shifts = 8;

    /// <summary>Seconds until the frost comes there for who is not with it; he always has as many as he needs.</summary>
    const float ends = 1;

    const string wandering = "GamePlay/VFX/VFX_ability/boss_wanders";

    /// <summary>So far ahead of him it goes, and so far outside of its light he has lost it; the last steps it goes alone; and so many times as long as its way takes it burns.</summary>
    const float ahead = .5f, loses = .8f, alone = 4, slack = 2;

    /// <summary>So much faster than he rides it comes after who is ahead of its light: nobody stops for it.</summary>
    const float catches = 1.6f;

    /// <summary>How quickly it flickers while it waits.</summary>
    const float flickers = 12;

    /// <summary>She stays so near to it, and sits down so far away.</summary>
    const float follows = 7, sits = 4.8f;

    static readonly Tint drowsy = Tint.Parse("#FFE04A");
    EffectBase? stay;

    /// <summary>He has left it behind. Else he reads one order, which is true from the first step to the last.</summary>
    bool isLeft;

    /// <summary>So many of them were left when this one began.</summary>
    int left;

    /// <summary>It is that with the candle that wanders; the last one is to steal up on her.</summary>
    bool IsJourney => left % 2 == 1 && !IsLastOne;
    bool IsLastOne => left == 1;

    /// <summary>She has found the hero before: then two candles burn.</summary>
    bool isAwake;
    bool IsDark => !IsJourney && Get<BossActs>() is { IsLast: true };

    public override string Twisted => isWatched ? "do_not_move" : IsLastOne ? "steal_up" : !IsJourney ? "blow_out" : isLeft || BossMark.IsUnder(HeroPlace) ? "candle_waits" : "twist_candle";
    protected override string Missed => Texts.Get("battle", "candle_missed");
    protected override string Shared => Get<BossActs>() is { IsLast: true } ? "tucked_in" : base.Shared;

    protected override Task<bool> Twist()
    {
        // her candles hold none of it any more
        (hasLent, hasDrunk) = (false, false);
        return StepByStep(() =>
        {
            left = Steps - Kept;
            return IsLastOne ? StealUp() : IsJourney ? Lead(Way()) : BlowOut();
        });
    }

    async Task<bool> BlowOut()
    {
        var (candles, seconds, before) = (Spread(isAwake ? 2 : 1), Warned(away), Kept);
        Prepare(seconds);
        if (candles.Count > 1) Round = (candles.Count, candles.Count);
        var blown = await Reach(candles, seconds, candle =>
        {
            candle.Play(isOut);
            Tick(candle.Object.Position);
            if (Round.All > 0) Round = (Round.All, Round.Left - 1);
        });
        Round = default;
        if (Kept > before)
        {
            // that was this step
            Kept = Step = before;
            candles.ForEach(static candle => candle.Play(isOut));
            blown = candles.Count;
        }
        foreach (var candle in candles) PoolService.Despawn(candle, between);
        if (blown == candles.Count || !Goes) return false;
        Find(1 - blown / (float)candles.Count);
        return true;
    }

    /// <summary>It keeps to the hero's, however he rides just now, and however fast the game runs.</summary>
    static float Pace => (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? walks) * Math.Max(1, Time.Scale);

    async Task<bool> Lead(List<Vector2> way)
    {
        var end = way[^1];
        // there is time to come to it, and to lose it once
        if (BossMark.LayGoal(way[0], warm, Warned(stands) + BossMark.Needs(way[0], warm, warm) + slack * Length(way) / Pace, wandering, safe: warm) is not { } light) return false;
        way.RemoveAt(0);
        (light.Leads, light.Get<BossLane>()!.Way) = (end, way);
        Prepare((float)(light.Bursts - SkillClock.Now));
        GetOn(BossMark.Needs(light.Place, warm, warm));
        var (comes, flame, stop) = (ComeAlong(light), light.Object.GetBelow<EffectView>(), PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_candle_stop", end));
        stop?.Play(isOut);
        // who bites goes on with it, and the others wait for their blanket
        foreach (var guest in Heap(end, tucks))
            if (!IsBusy(guest)) EffectInGameService.AddEffect((stay ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration((float)(light.Bursts - SkillClock.Now) * Math.Max(1, Time.Scale), this), guest);
        for (var (last, isWith, hasGone) = (SkillClock.Now, false, false); Goes && SkillClock.Now < light.Bursts && way.Count > 0; last = SkillClock.Now)
        {
            // where it has to go is seen from the beginning
            stop?.Object.Position = Camera.Sees(end) ? end : BossFace.AtEdge(end);
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            var people = Heap(end, tucks);
            foreach (var guest in people) guest.Unit.Get<Animator>()?.Shine(drowsy);
            stop?.Object.GetBelow<WordsView>()?.text = people.Count > 0 ? $"×{people.Count}" : "";
            isWith = HasReached(light.Place, warm + (isWith ? loses : 0));
            hasGone |= isWith;
            var there = way[0] - light.Place;
            var leads = Vector2.Dot(HeroPlace - light.Place, there.Direction());
            var isComing = hasGone && !isWith && leads > 0;
            var isNearlyThere = hasGone && Vector2.Distance(light.Place, end) < alone;
            light.IsAsked = hasGone && !isWith && !isComing && !isNearlyThere;
            isLeft = light.IsAsked;
            flame?.Clear = isLeft ? .6f + .4f * MathF.Sin(flickers * (float)SkillClock.Now) : 1;
            if (!isWith && !isComing && !isNearlyThere) continue;
            // however long its way is, he is on it
            GetOn(0);
            light.MoveTo(light.Place + there.UpTo((float)(SkillClock.Now - last) * Pace * (isComing ? catches : leads < -ahead ? creeps : 1)));
            if (Vector2.Distance(light.Place, way[0]) < .01f) way.RemoveAt(0);
        }
        isLeft = false;
        flame?.Clear = 1;
        Forget(ref stop);
        var stopped = light.Place;
        light.End();
        await comes;
        // while she was in the air it has gone on
        await SitBeside(stopped);
        if (!Goes) return false;
        // one that was left behind on its way is no step, whoever is warm there
        var (isLost, usual) = (way.Count > 0, friends);
        if (isLost) CrossOut([stopped]);
        // who looks after the keep meanwhile pays there
        if (isLost && IsCalled) return true;
        friends = isLost ? 0 : asleep;
        var candle = Candle(stopped);
        var isFound = candle != null && await Freeze(candle, ends, tucks);
        Forget(ref candle);
        friends = usual;
        if (!isFound && !isLost) Tick(stopped);
        return isFound || isLost;
    }

    /// <summary>She hops after it, and lies over neither its light nor the frost.</summary>
    async Task ComeAlong(BossMark light)
    {
        for (; Goes && BossMark.Shown.Contains(light); await Wait.Frames(1, SceneLoadAsync.WhileScene)) await SitBeside(light.Place);
    }

    async Task SitBeside(Vector2 light)
    {
        if (IsBelow(Object.Position, light, warm) || Vector2.Distance(Object.Position, light) > follows) await LeapTo(Behind(light));
    }

    /// <summary>Where she can sit beside it, as near as possible to where she comes from.</summary>
    Vector2 Behind(Vector2 light)
    {
        var places = Enumerable.Range(0, 12).Select(turn => light + Exact.Turn(new(sits, 0), turn * 30)).Where(place => !IsBelow(place, light, warm)).OrderBy(place => Vector2.Distance(place, Object.Position)).ToList();
        return places.Where(static place => IsRoomy(place, 1)).Concat(places).First();
    }

    /// <summary>The corners of its way from a few steps beside the hero to a heap.</summary>
    List<Vector2> Way()
    {
        var (ground, from) = (PathGrid.Current, HeroPlace);
        // where nobody is left to be tucked in it goes for a walk over open ground
        var (middle, around) = Largest() is { } heap ? (ground?.NearestFree(heap) ?? heap, new[] { beside }) : (from, [least + 1, least / 2]);
        var end = around.SelectMany(far => Ring(middle, far)).OrderBy(place => Lacks(place, from)).ThenBy(place => Vector2.Distance(place, from)).FirstOrDefault(middle);
        // nobody turns round for a candle that comes towards him, and past him: it leads away from him
        from = Ring(from, far).Concat(Ring(end, least + 1)).OrderBy(place => HeroPlace.AwayFrom(place, end) < Math.Max(warm + loses, Vector2.Distance(HeroPlace, place) - 1)).ThenBy(place => Lacks(place, end)).ThenBy(place => Vector2.Distance(place, HeroPlace) + Vector2.Distance(place, end)).FirstOrDefault(from);
        List<Vector2> way = [];
        ground?.Route(from, end, way);
        if (way.Count == 0) way.Add(end);
        way.Insert(0, from);
        // straight on wherever nothing stands there
        for (var i = 0; i + 2 < way.Count;)
            if (ground!.IsClear(way[i], way[i + 2], throughDoors: true)) way.RemoveAt(i + 1);
            else i++;
        // who has to go far finds it on his way, and hidden by nothing
        var lasts = Enumerable.Range(0, shifts).Select(shift => Last(way, longest - shift * (longest - least) / shifts)).ToList();
        return lasts.Find(static last => IsBare(last[0]) && IsRoomy(last[0], 1)) ?? lasts[0];
    }

    /// <summary>By so much that is too near for a way; in a narrow town it goes as far as it can.</summary>
    static float Lacks(Vector2 one, Vector2 other) => Math.Max(0, least - Vector2.Distance(one, other));

    /// <summary>Where it can be so far from there, also below her: she makes room.</summary>
    static List<Vector2> Ring(Vector2 middle, float far)
    {
        var all = Enumerable.Range(0, 12).Select(turn => middle + Exact.Turn(new(far, 0), turn * 30)).Where(place => IsOpen(middle, place) && IsRoomy(place, 1)).ToList();
        return all.FindAll(IsBare) is { Count: > 0 } seen ? seen : all;
    }

    /// <summary>So much of a way, up to its end.</summary>
    static List<Vector2> Last(List<Vector2> way, float left)
    {
        var i = way.Count - 1;
        for (; i > 0 && Vector2.Distance(way[i], way[i - 1]) is var far && far < left; i--) left -= far;
        return i == 0 ? [.. way] : [way[i] + (way[i - 1] - way[i]).UpTo(left), .. way[i..]];
    }

    static float Length(List<Vector2> way) => way.Zip(way.Skip(1), Vector2.Distance).Sum();

    static List<EnemyDataContainer> Heap(Vector2 middle, float wide) =>
        [.. Guests.Where(guest => Vector2.Distance(guest.UnitTransform.Position, middle) < wide)];

    /// <summary>He bites the keep, or is near a house. Fences and fields are there to be trampled.</summary>
    static bool IsBusy(EnemyDataContainer guest) => IsWorthIt(guest.GetTargetToAttack()) || BattleManager.buildings.Any(house => IsWorthIt(house) && Vector2.Distance(house.UnitTransform.Position, guest.UnitTransform.Position) < knocks);
    static bool IsWorthIt(UnitBattleInterface? house) => house is UnitContainer { IsStanding: true } && (house.IsTown() || house.Is(UnitTag.Castle));

    /// <summary>Where most of her people are, and rather those who bite.</summary>
    static Vector2? Largest()
    {
        var guests = Heap(default, float.MaxValue).ConvertAll(static guest => (Place: guest.UnitTransform.Position, Counts: IsBusy(guest) ? bites : 1));
        return guests.OrderByDescending(one => guests.Sum(other => Vector2.Distance(one.Place, other.Place) < heap ? other.Counts : 0)).Select(static one => (Vector2?)one.Place).FirstOrDefault();
    }
}
