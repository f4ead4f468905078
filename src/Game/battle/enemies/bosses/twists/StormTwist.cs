namespace Lanternhold;

/// <summary>
/// He has not slept in a hundred years: at last somebody has to bring him sheep to count, one after the other. Each grazes a ride away, and follows the hero who has come to it. One gets a fright from his thunder as the hero comes, and runs off once, and the last one
/// runs to his people first. Who takes too long for one hears him thunder at the keep. On the hero his lightning falls meanwhile, but not at the Count's feet, where he was sent.
/// </summary>
partial class StormTrick
{
    /// <summary>How far from him they graze.</summary>
    const float pasture = 9;

    /// <summary>Seconds for bringing one, beside those for the way.</summary>
    const float dawdles = 3;

    /// <summary>How large his lightning is, and seconds until the first and between two.</summary>
    const float narrow = 1.5f, first = 2.5f, rests = 1.2f;

    /// <summary>Who is so far out of it may have to go back that way: it falls in so many seconds, and until then nothing sends him there.</summary>
    const float clear = .4f, falls = .3f;

    /// <summary>Seconds for which none finds him there after he was sent: nobody waits there for the end of the night.</summary>
    const float spares = 2.5f;

    /// <summary>It stays until he has counted it, whatever becomes of the hero meanwhile.</summary>
    Flock? flock;

    /// <summary>So many he has asked for; the one that is there is shy; and what it has just done, as it is read.</summary>
    int asked;
    bool isShy;
    string? ran;
    const string isFrightened = "sheep_frightened", joins = "sheep_joins";

    /// <summary>Since when he waits for it, and when he thunders; and whether he just has.</summary>
    double since, late;
    bool isLate;

    public override string Twisted => IsAimedAt ? "shield_hop" : flock is { IsLed: true } ? "sheep_to_him" : ran ?? "sheep_or_thunder";

    /// <summary>Only a sheep puts him to sleep.</summary>
    public override bool HasMore => Get<BossActs>() is { IsLast: true } && Kept < Steps;

    /// <summary>His lightning is about to find the hero, or to fall so near to him: nothing else is asked for.</summary>
    static bool IsAimedAt => BossMark.IsTight(HeroPlace, beside);

    /// <summary>Lightning comes again and again: of the sheep one only sees where they are, or two orders would take turns.</summary>
    protected override bool IsNews => ran == joins;
    protected override bool Repeats => flock == null || IsAimedAt;

    protected override bool HasOnlookers => base.HasOnlookers || ran == joins;

    protected override async Task<bool> Twist()
    {
        (isEye, rod, isLate) = (false, null, false);
        var (thunders, next, sent) = (SkillClock.Now + first, 0d, double.NegativeInfinity);
        Prepare(BossGuests.ever);
        if (flock != null) Await(flock.Grazing ?? HeroPlace);
        var (there, bolt, isFound, isLed) = ((BossMark?)null, (BossMark?)null, false, false);
        for (; Goes && !isFound && Kept < Steps; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (flock is not { IsGone: false }) LetOut();
            if (isShy && flock!.Grazing is { } shy && HasReached(shy, startled)) RunOff();
            ShowWay(ref there, ref isLed);
            // one that goes to him alone is as good as there
            if (isNearer?.Invoke() == true || flock is { IsLed: false, Grazing: null } || IsBringing) late = Math.Max(late, SkillClock.Now + lingers);
            if (SkillClock.Now >= late)
            {
                (isLate, isFound) = (true, true);
                CrossOut([flock!.Grazing ?? Object.Position]);
                Burst(Object.Position);
                Find(hits: false);
                break;
            }
            if (isLed) sent = SkillClock.Now;
            if (SkillClock.Now < sent + spares && HasReached(Object.Position, Flock.TakesOff + Large(narrow)))
            {
                bolt?.End();
                (bolt, thunders) = (null, SkillClock.Now + rests);
            }
            if (SkillClock.Now < thunders) continue;
            if (bolt == null)
            {
                bolt = BossMark.Lay(HeroPlace, Large(narrow), Warned(leaves));
                next = (bolt?.Bursts ?? SkillClock.Now) + rests;
            }
            if (bolt?.Covers(HeroPlace, clear) == false) bolt.Hurry(falls);
            if (SkillClock.Now < bolt?.Bursts) continue;
            isFound = await Strike(bolt);
            (bolt, thunders) = (null, next);
        }
        there?.End();
        bolt?.End();
        return isFound;
    }

    /// <summary>The next one, or two side by side; the last one likes his people.</summary>
    void LetOut()
    {
        flock?.End();
        var isLast = Steps - Kept == 1;
        (isShy, ran) = (!isLast && asked++ % 2 == 1, isLast ? joins : null);
        var people = isLast ? Gather(suits: IsApart, far: pasture)?.Place : null;
        // they only stand around it
        PassBy();
        if (people == null) ran = null;
        flock = new(boss!, people == null ? InPairs(_ => [Pasture()]) : [Object.Position]);
        if (people is { } there) flock.Flee(there);
        Await(flock.Grazing ?? HeroPlace);
    }

    /// <summary>He waits so long for one that is there: for the ride to it, and on to him.</summary>
    void Await(Vector2 place) => (since, late) = (SkillClock.Now, SkillClock.Now + dawdles + BossMark.Needs(place, Flock.Touches, Flock.Touches) + Vector2.Distance(place, Object.Position) / Math.Max(1, BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? 0));

    /// <summary>He thunders as the hero is so near to it, and so far from him it runs.</summary>
    const float startled = 2.6f, flees = 5;

    /// <summary>It gets away once, and is to be fetched there.</summary>
    void RunOff()
    {
        Burst(Object.Position);
        var place = Around(HeroPlace, flees, 1, radius: Flock.Touches, on: HeroPlace - Object.Position, suits: IsApart).FirstOrDefault(HeroPlace);
        (ran, isShy) = (isFrightened, false);
        BossWords.Tell(Texts.Get("battle", isFrightened), advice, isLoud: true);
        // that says it all
        Grasp(isFrightened);
        flock!.Flee(place);
        Await(place);
    }

    /// <summary>Or it would come along again at once, or be with him already.</summary>
    bool IsApart(Vector2 place) => !HasReached(place, flees - 1) && Vector2.Distance(place, Object.Position) > pasture / 2;

    /// <summary>Gold around one that grazes, and at his feet, where one sees how long he waits, and what it costs when that is over.</summary>
    const string grazes = "GamePlay/VFX/VFX_ability/boss_grazes", awaited = "GamePlay/VFX/VFX_ability/boss_awaited";

    /// <summary>The hero rides on to there.</summary>
    Func<bool>? isNearer;

    /// <summary>The hero has one with him, and his way leads to the Count: it is never too late for that, also when lightning has sent him around.</summary>
    bool IsBringing => flock is { IsLed: true } && Bound is { } on && Object.Position.AwayFrom(HeroPlace, on) < Flock.TakesOff;

    /// <summary>One lies in gold; who has one is to bring it to the Count.</summary>
    void ShowWay(ref BossMark? there, ref bool isLed)
    {
        if (isLed != (isLed = flock is { IsLed: true })) Forget(ref there);
        var counts = isLed && Get<BossActs>() is { IsLast: true };
        if (!IsAimedAt && (isLed ? Object.Position : flock?.Grazing) is { } place && !BossMark.Shown.Exists(mark => !mark.IsGoal && mark.Place.AwayFrom(HeroPlace, place) < mark.Radius))
        {
            if (there == null)
            {
                there = BossMark.LayGoal(place, isLed ? Flock.TakesOff : Flock.Touches, BossGuests.ever, counts ? awaited : grazes);
                isNearer = OnHisWay(lingers, there);
                if (Get<BossActs>() is { IsLast: true } acts) there?.Get<RunsOut>()?.Begin((float)(late - since), Forgives ? 0 : Percent(Dues() * acts.Spared), (float)(SkillClock.Now - since));
            }
            // one sees that it is enough to come with these
            if (counts) there?.Tell(Pictures.Get(Get<BossActs>()!.tally), $"−{flock!.Led}");
            there?.MoveTo(place);
            there?.Leads = Object.Position;
            there?.IsAsked = true;
        }
        else Forget(ref there);
    }

    public override void OnFrame()
    {
        base.OnFrame();
        if (flock == null) return;
        // whoever leads one does not dawdle, and is awaited
        if (flock.IsLed && Bound != null) GetOn(0);
        for (var more = flock.Trot(Object.Position); more > 0; more--) Count();
        if (Kept == Steps || !Goes) SendHome();
    }

    void SendHome()
    {
        flock?.End();
        (flock, isShy, ran) = (null, false, null);
    }

    /// <summary>A ride from the hero, and from there to him, also up and down a lane: open, in sight, and not on the way to him. The best one, and of equal ones any; where the hero is already he would answer by chance.</summary>
    Vector2 Pasture()
    {
        var him = Object.Position;
        return Around(him, pasture, 2 * places, apart: .2f, radius: Flock.Touches).Concat(Meadows(him)).Concat(Around(HeroPlace, pasture, places, apart: .2f, radius: Flock.Touches))
            .OrderByDescending(place => (IsBare(place) && IsRoomy(place, Flock.Touches) ? 32 : 0) + (Places.IsSeen(place, shown) ? 16 : 0) + (HasReached(place, aRide / 2) ? 0 : 64) + (Vector2.Distance(place, him) > aRide ? 4 : 0) + (IsInSight(place) ? 2 : 0) + (place.AwayFrom(HeroPlace, him) > 2 * Flock.Touches ? 1 : 0))
            .ThenBy(static _ => Rng.Game.Range(0, 1f)).FirstOrDefault(HeroPlace);
    }

    /// <summary>On all sides of him, also behind a hedge or statues, around which they find their way: each is a ride there and back.</summary>
    static IEnumerable<Vector2> Meadows(Vector2 him) => PathGrid.Current is not { } ground ? []
        : from part in (float[])[.85f, 1, 1.2f] from turn in Enumerable.Range(0, 2 * places) select him + Exact.Turn(new(part * pasture, 0), turn * 105) into place
          where IsOpen(place, place) && ground.Length(ground.NearestFree(him), place) < around * Vector2.Distance(him, place) select place;
    const float around = 1.5f;

    /// <summary>One that is nearer to him is there as soon as the hero has come to it.</summary>
    const float aRide = 7.3f;

    /// <summary>Nothing lies over it, neither now nor when the hero comes back to it from the Count.</summary>
    bool IsInSight(Vector2 place)
    {
        var him = Object.Position;
        return Places.IsSeen(place, shown) && Places.IsSeen(place + Camera.Position - MapEdge.InSight(him + (place - him).UpTo(Flock.TakesOff)), shown);
    }
    static readonly Vector2 shown = new(1);

    /// <summary>He can't help it.</summary>
    void Count()
    {
        Step++;
        if (!IsSleepless) Kept = Step;
        boss!.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        SendHome();
        (rod, asked, isLate) = (null, 0, false);
    }
}
