namespace Lanternhold;

/// <summary>
/// When all others sleep she hops away with her own candle, and the hero steals up on her. Once she looks round, and he stands still. Who comes to her feet gives her the fright of her night.
/// </summary>
partial class CandleTrick
{
    /// <summary>So far away she sits down: nobody who has to read first is with her before she looks. Seconds for which she looks away, also from who has only just set out; and for which one sees her eyes before it counts.</summary>
    const float shy = 12, hums = 1, hears = 1.8f;

    /// <summary>She may look at any moment, or does: whoever lets go of the hero wants him to stand.</summary>
    public static bool IsStealthy => BattleManager.bossList.Exists(static one => one.Unit.Get<BossTrick>() is CandleTrick { IsPlaying: true } her && (her.isWatched || her.IsLastOne));

    async Task<bool> StealUp()
    {
        await LeapTo(Around(HeroPlace, shy, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        // wherever he is when she has looked, it lies where it lay
        var feet = At(Object.Position, near, IsBehind);
        for (var hasLooked = false; !await Steal(feet, isLast: hasLooked); hasLooked = true)
        {
            if (!Goes) return false;
            if (hasLooked) Find();
            if (hasLooked || await Look(hears)) return true;
        }
        if (Goes) Backfire();
        return false;
    }

    /// <summary>He has to go around her, and finds nothing in his way.</summary>
    bool IsBehind(Vector2 place) => IsBare(place) && IsAtHand(place) && Vector2.Distance(HeroPlace, place) > Vector2.Distance(HeroPlace, Object.Position);

    /// <summary>Tells whether he has come to her before she looks.</summary>
    async Task<bool> Steal(Vector2 place, bool isLast)
    {
        if (BossMark.LayGoal(place, near, hums, unlit) is not { } feet) return false;
        var until = isLast ? feet.Bursts : SkillClock.Now + hums;
        Prepare((float)(until - SkillClock.Now) + hums);
        GetOn(0);
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X > Object.Position.X);
        var (hasCome, from, onHisWay) = (false, (Vector2?)HeroPlace, OnHisWay(hums, feet));
        // the last time she doesn't look: one sees how long he has
        if (isLast) feet.Get<RunsOut>()?.Begin((float)(until - SkillClock.Now), 0);
        for (; Goes && !hasCome && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            hasCome = HasComeTo(feet.Place, near);
            if (from is { } stood && HeroPlace != stood) (from, until) = (null, isLast ? until : SkillClock.Now + hums);
            if (!isLast || !onHisWay()) continue;
            until = Math.Max(until, SkillClock.Now + hums);
            feet.Linger(hums);
        }
        if (hasCome) Tick(feet.Place);
        feet.End();
        return hasCome;
    }
}
