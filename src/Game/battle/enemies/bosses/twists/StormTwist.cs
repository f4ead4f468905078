namespace Lanternhold;

/// <summary>
/// He has not slept in a hundred years: at last somebody has to bring him sheep to count. They graze on all sides of him, and follow the hero who has come to them; on him his lightning falls meanwhile,
/// but not at the Count's feet, where he was sent.
/// </summary>
partial class StormTrick
{
    /// <summary>How many he counts, how far from him they graze, and seconds for which they wait.</summary>
    const int sheep = 4;
    const float pasture = 7.6f, grazes = 25;

    /// <summary>How large his lightning is, and seconds until the first and between two.</summary>
    const float narrow = 1.5f, first = 2.5f, rests = 1.2f;

    /// <summary>Seconds for which none finds him there after he was sent: nobody waits there for the end of the night.</summary>
    const float spares = 2.5f;

    /// <summary>They stay until he has counted them all, whatever becomes of the hero meanwhile.</summary>
    Flock? flock;

    public override string Twisted => flock is { IsLed: true } ? "sheep_follows" : "twist_storm";
    protected override string Missed => Texts.Get("battle", "storm_missed");
    public override int Steps => sheep;

    protected override async Task<bool> Twist()
    {
        (isEye, rod) = (false, null);
        var (until, thunders, sent) = (SkillClock.Now + grazes, SkillClock.Now + first, double.NegativeInfinity);
        Prepare(grazes);
        if (Kept < sheep) flock ??= new(InPairs(Pastures));
        var (there, bolt, isFound, isLed) = ((BossMark?)null, (BossMark?)null, false, false);
        for (; Goes && !isFound && Kept < sheep && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            // who has one is to bring it to the Count
            if (isLed != (isLed = flock is { IsLed: true })) Forget(ref there);
            if ((isLed ? Object.Position : flock?.Grazing) is { } place)
            {
                there ??= BossMark.LayGoal(place, isLed ? Flock.TakesOff : Flock.Touches, BossGuests.ever, BossMark.There);
                there?.MoveTo(place);
                there?.Leads = Object.Position;
            }
            else Forget(ref there);
            if (isLed) sent = SkillClock.Now;
            if (SkillClock.Now < sent + spares && HasReached(Object.Position, Flock.TakesOff + Large(narrow)))
            {
                bolt?.End();
                (bolt, thunders) = (null, SkillClock.Now + rests);
            }
            if (SkillClock.Now < thunders) continue;
            bolt ??= BossMark.Lay(HeroPlace, Large(narrow), Warned(leaves));
            if (SkillClock.Now < bolt?.Bursts) continue;
            isFound = await Strike(bolt);
            (bolt, thunders) = (null, SkillClock.Now + rests);
        }
        there?.End();
        bolt?.End();
        return Kept < sheep;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (flock == null) return;
        for (var more = flock.Trot(Object.Position); more > 0; more--) Count();
        if (Kept == sheep || !Goes) SendHome();
    }

    void SendHome()
    {
        flock?.End();
        flock = null;
    }

    /// <summary>How far they are from each other, as a part of the way to him: best that each is a ride of its own.</summary>
    const float scattered = .8f, close = .4f, together = .2f;

    /// <summary>Far from each other, but rather close together than behind a hedge. No fence between them, nor before the hero; not so near to him that they follow at once.</summary>
    List<Vector2> Pastures(int count)
    {
        List<Vector2> all = [.. new[] { scattered, close, together }.SelectMany(apart => Around(Object.Position, pasture, places, apart, radius: Flock.Touches)
            .OrderByDescending(place => (IsWhole(place, Flock.Touches) ? 8 : 0) + (HasReached(place, 2 * Flock.Touches) ? 0 : 4) + (Places.IsSeen(place, new(Flock.Touches)) ? 2 : 0) + (IsOpen(HeroPlace, place) ? 1 : 0))
            .ThenBy(static place => Vector2.Distance(place, HeroPlace)))], best = [];
        foreach (var (isSeen, apart) in (ReadOnlySpan<(bool, float)>)[(true, close), (true, together), (false, together), (false, 0)])
            foreach (var place in all)
                if ((!isSeen || IsBare(place)) && !best.Exists(other => Vector2.Distance(other, place) < apart * pasture)) best.Add(place);
        return best[..Math.Min(count, best.Count)];
    }

    /// <summary>He can't help it.</summary>
    void Count()
    {
        Step = ++Kept;
        Say($"{Kept + Owed} …", Object.Position + 4 * Vector2.UnitY, Tint.White);
        boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        SendHome();
        rod = null;
    }
}
