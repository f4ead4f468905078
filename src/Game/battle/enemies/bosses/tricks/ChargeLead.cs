namespace Lanternhold;

// He turns with the hero, who leads him: until his lane lies still.
partial class ChargeTrick
{
    /// <summary>Where he is to be led, which may be his own people; and the stars at what he would hit.</summary>
    BossMark? gold, heap;
    EffectView? stars;

    /// <summary>Where he would run to, if nothing stopped him.</summary>
    Vector2 end;

    /// <summary>What the hero was told last, and when.</summary>
    string says = "";
    double since;

    /// <summary>Seconds for which he still turns with who has just read that he would hit a house.</summary>
    const float saves = 1.5f;

    /// <summary>When the lane lies still, and when at the latest; and how near to the gold the hero has come.</summary>
    double until, latest;
    float nearest;

    /// <summary>Here he was told that he stands well, and as long as he is so near the lane does not turn with each step of his.</summary>
    Vector2? good;
    const float keeps = 1.5f;

    async Task Lead(BossMark lane, float looks, float leaves)
    {
        (says, since, nearest, until, latest) = ("", SkillClock.Now, float.MaxValue, SkillClock.Now + looks, SkillClock.Now + looks + patient);
        good = null;
        for (var hasMoved = false; Goes; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            lane.Linger(1);
            if (heap is { IsOver: true }) heap = gold = null;
            var (from, isThere) = (Object.Position, gold is { IsTaken: true });
            if (good is { } stood && !HasReached(stood, keeps)) good = null;
            var hero = isThere ? gold!.Place : good ?? HeroPlace;
            end = End(from, hero);
            var (at, house) = InTheWay(from, end);
            // what lies behind that is in no danger
            lane.TurnTo(at ?? end);
            // at last only the place counts that he asks for
            isLed = isThere || heap == null && !IsLast && at is { } rock && house == null && SparesTown(from, rock, hero);
            if (gold != null && Vector2.Distance(HeroPlace, gold.Place) is var far && far < nearest) (nearest, until) = (far, Math.Max(until, Math.Min(SkillClock.Now + reads, latest)));
            if (IsBull) Tell(house, isThere);
            if (at == null) Forget(ref stars);
            else (stars ??= PoolService.Spawn<EffectView>("GamePlay/VFX/VFX_ability/boss_bump", at.Value))?.Object.Position = at.Value;
            if (SkillClock.Now < until && !(isLed && says == "aim_rock" && SkillClock.Now > since + (IsLast ? knows : stays))) continue;
            // whoever was led here stands well, and is led nowhere else
            if (hasMoved || isThere || CanStepOut(from, HeroPlace) || Elsewhere is not { } side) break;
            hasMoved = true;
            await ComeFrom(side, lane, leaves);
        }
        IsAwaited = false;
    }

    /// <summary>What would become of it if he ran now, and where to lead him instead. Each word stays long enough to be read.</summary>
    void Tell(UnitBattleInterface? house, bool isThere)
    {
        var now = isLed ? "aim_rock" : IsLast && gold != null ? "twist_gold" : house == null ? "into_gold" : house == BattleManager.mainBuilding ? "aim_keep" : "aim_house";
        // whoever rides into the gold reads nothing else, nor is he stopped before it
        if (now == says || SkillClock.Now > latest || says != "" && (SkillClock.Now <= since + reads || gold is { IsTaken: false } && SkillClock.Now < Led + reads)) return;
        (says, since, good) = (now, SkillClock.Now, isLed && !isThere ? HeroPlace : null);
        if (isLed) until = Math.Max(until, Math.Min(since + stays, latest));
        else if (house != null) until = Math.Max(until, since + saves);
        // where he stands well nothing leads him away
        if (isLed && !isThere) Forget(ref gold);
        else if (!isLed && gold == null && LayGold(house != null) is { } place) (gold, nearest, until) = (place, float.MaxValue, Math.Max(until, Math.Min(SkillClock.Now + Rides(place), latest)));
        Want(says);
        // where there is only to step aside, that helps nobody as long as the lane goes with him
        IsAwaited = gold == null && !isLed;
    }

    /// <summary>Where the hero stands between rocks he comes from another side, from which what was a good place before need not be one.</summary>
    async Task ComeFrom(Vector2 side, BossMark lane, float leaves)
    {
        await LeapTo(side);
        good = null;
        Scatter();
        if (heap == null) gold?.End();
        (heap, gold, nearest) = (null, IsLast ? LayGold(true) : null, float.MaxValue);
        Prepare(leaves + 2 * patient + longest / speed);
        lane.MoveTo(Object.Position);
        (until, latest) = (SkillClock.Now + (gold == null ? leads : Rides(gold)), SkillClock.Now + 2 * patient);
        if (gold != null) GetOn(Rides(gold));
    }
}
