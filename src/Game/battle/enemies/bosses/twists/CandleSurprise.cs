namespace Lanternhold;

/// <summary>
/// When all others sleep she hops away with her own candle, and the hero steals up on her. Now and then she looks round, and he stands still. Who comes to her feet gives her the fright of her night.
/// </summary>
partial class CandleTrick
{
    /// <summary>So far away she sits down: nobody who has to read first is with her before she looks. Seconds for which she looks away, and until she has turned round.</summary>
    const float shy = 12, hums = 1.6f, hears = 1.2f;

    /// <summary>So much longer she hums at least for who has only just set out, and so long before she turns round one sees her blink.</summary>
    const float more = 1, blinks = .5f;

    /// <summary>So often she looks round; then he has as long as he needs.</summary>
    const int peeps = 2;

    async Task<bool> StealUp()
    {
        await LeapTo(Around(HeroPlace, shy, 1, radius: 2, on: Object.Position - HeroPlace).FirstOrDefault(Object.Position));
        // wherever he is when she has looked, it lies where it lay
        var feet = At(Object.Position, near, IsBehind);
        for (var peep = 0; !await Steal(feet, peep < peeps ? hums : null); peep++)
        {
            if (!Goes) return false;
            if (peep == peeps) Find();
            if (peep == peeps || await Look(hears)) return true;
        }
        if (Goes) Backfire();
        return false;
    }

    /// <summary>He has to go around her, and finds nothing in his way.</summary>
    bool IsBehind(Vector2 place) => IsBare(place) && IsAtHand(place) && Vector2.Distance(HeroPlace, place) > Vector2.Distance(HeroPlace, Object.Position);

    /// <summary>Tells whether he has come to her before she looks.</summary>
    async Task<bool> Steal(Vector2 place, float? seconds)
    {
        if (BossMark.LayGoal(place, near, hums, unlit) is not { } feet) return false;
        var until = seconds is { } soon ? SkillClock.Now + soon : feet.Bursts;
        Prepare((float)(until - SkillClock.Now) + more);
        GetOn(0);
        boss!.Observer.Emit(UnitEventName.Rotate, HeroPlace.X > Object.Position.X);
        var (hasCome, from, eyes) = (false, (Vector2?)HeroPlace, (EffectView?)null);
        for (; Goes && !hasCome && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            hasCome = HasComeTo(feet.Place, near);
            if (from is { } stood && HeroPlace != stood) (from, until) = (null, Math.Max(until, SkillClock.Now + more));
            if (seconds != null && SkillClock.Now > until - blinks) (eyes ??= Above("looks"))?.Clear = .5f;
        }
        Forget(ref eyes);
        if (hasCome) Tick(feet.Place);
        feet.End();
        return hasCome;
    }
}
