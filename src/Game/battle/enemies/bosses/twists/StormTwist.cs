namespace Lanternhold;

/// <summary>
/// He has not slept in a hundred years: at last somebody has to bring him sheep to count. They trot ahead of the hero, on whom his lightning falls meanwhile, but not at the Count's feet, where he was sent. One after the other will do;
/// who drives the whole flock at once gets some light back for the lantern.
/// </summary>
partial class StormTrick
{
    /// <summary>How many he counts, how far from him they graze, and seconds for which they wait.</summary>
    const int sheep = 3;
    const float pasture = 6, grazes = 18;

    /// <summary>How large his lightning is, seconds until the first and between two, and how much of his health a flock is worth to the lantern.</summary>
    const float narrow = 1.5f, first = 2.5f, rests = 1.2f, wool = .16f;

    /// <summary>Seconds for which none finds him there after he was sent: nobody waits there for the end of the night.</summary>
    const float spares = 2.5f;

    /// <summary>How far behind a sheep the hero is wanted, and how exactly.</summary>
    const float behind = 1.4f, wide = .8f;

    /// <summary>They stay until he has counted them all, whatever becomes of the hero meanwhile.</summary>
    Flock? flock;

    /// <summary>They came all at once.</summary>
    bool isFlock;

    public override string Twisted => "twist_storm";
    public override int Steps => sheep;

    protected override async Task<bool> Twist()
    {
        (isEye, rod) = (false, null);
        var (until, thunders, sent) = (SkillClock.Now + grazes, SkillClock.Now + first, double.NegativeInfinity);
        Prepare(grazes);
        if (Kept < sheep && flock == null) (flock, isFlock) = (new(Pasture, sheep - Kept), false);
        var (there, bolt, isFound, isDriven) = ((BossMark?)null, (BossMark?)null, false, false);
        for (; Goes && !isFound && Kept < sheep && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            // who has one before him is to bring it to the Count
            if (isDriven != (isDriven = flock?.IsDriven(HeroPlace, Object.Position) == true)) Forget(ref there);
            if ((isDriven ? Object.Position : flock?.Behind(Object.Position, behind)) is { } place)
            {
                there ??= BossMark.LayGoal(place, isDriven ? Flock.TakesOff : wide, BossGuests.ever, BossMark.There);
                there?.MoveTo(place);
                there?.Leads = Object.Position;
            }
            else Forget(ref there);
            if (isDriven) sent = SkillClock.Now;
            if (SkillClock.Now < sent + spares && HasReached(Object.Position, Flock.TakesOff))
            {
                bolt?.End();
                (bolt, thunders) = (null, SkillClock.Now + rests);
            }
            if (SkillClock.Now < thunders) continue;
            bolt ??= BossMark.Lay(HeroPlace, narrow, Warned(leaves));
            if (SkillClock.Now < bolt?.Bursts) continue;
            isFound = await Strike(bolt);
            (bolt, thunders) = (null, SkillClock.Now + rests);
        }
        there?.End();
        bolt?.End();
        if (Kept < sheep) return true;
        Kept = 0;
        if (isFlock) GiveBack(wool);
        return false;
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (flock == null) return;
        for (var more = flock.Trot(HeroPlace, BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0, Object.Position); more > 0; more--) Count();
        if (Kept < sheep && Goes) return;
        isFlock = flock.IsTogether;
        SendHome();
    }

    void SendHome()
    {
        flock?.End();
        flock = null;
    }

    /// <summary>No fence between them, nor before the hero; not so near to him that they trot by themselves, rather on his side, and with room to come up behind them.</summary>
    Vector2 Pasture => FirstWhole(Around(Object.Position, pasture, places, apart: .4f, radius: behind)
        .OrderByDescending(place => (HasReached(place, Flock.Wakes) ? 0 : 8) + (Vector2.Dot(place - Object.Position, HeroPlace - Object.Position) > 0 ? 4 : 0) + (IsOpen(HeroPlace, place) ? 2 : 0)
            + (IsRoomy(Flock.Past(place, Object.Position, 2 * behind), wide) ? 1 : 0))
        .ThenBy(static place => Vector2.Distance(place, HeroPlace)), Flock.Strewn + wide / 2) ?? HeroPlace;

    /// <summary>He can't help it.</summary>
    void Count()
    {
        Step = ++Kept;
        Say($"{Kept} …", Object.Position + 4 * Vector2.UnitY, Tint.White);
        boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        SendHome();
        (isFlock, rod) = (false, null);
    }
}
