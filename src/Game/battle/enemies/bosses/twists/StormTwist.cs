namespace Lanternhold;

/// <summary>
/// He has not slept in a hundred years: at last somebody has to bring him sheep to count. They graze on all sides of him, and follow the hero who has come to them; on him his lightning falls meanwhile,
/// but not at the Count's feet, where he was sent.
/// </summary>
partial class StormTrick
{
    /// <summary>How many he counts, how far from him they graze, and seconds for which they wait.</summary>
    const int sheep = 4;
    const float pasture = 9, grazes = 30;

    /// <summary>How large his lightning is, and seconds until the first and between two.</summary>
    const float narrow = 1.5f, first = 2.5f, rests = 1.2f;

    /// <summary>Who is so far out of it may have to go back that way: it falls in so many seconds, and until then nothing sends him there.</summary>
    const float clear = .4f, falls = .3f;

    /// <summary>Seconds for which none finds him there after he was sent: nobody waits there for the end of the night.</summary>
    const float spares = 2.5f;

    /// <summary>They stay until he has counted them all, whatever becomes of the hero meanwhile.</summary>
    Flock? flock;

    public override string Twisted => IsAimedAt ? "shield_hop" : flock is { IsLed: true } ? "sheep_follows" : "twist_storm";
    protected override string Missed => Texts.Get("battle", "storm_missed");
    public override int Steps => sheep;

    /// <summary>Only a sheep puts him to sleep.</summary>
    public override bool HasMore => Get<BossActs>() is { IsLast: true } && Kept < sheep;

    /// <summary>His lightning is about to find the hero, or to fall so near to him: nothing else is asked for.</summary>
    static bool IsAimedAt => BossMark.IsTight(HeroPlace, beside);

    /// <summary>Lightning comes again and again: of the sheep one only sees where they are, or two orders would take turns.</summary>
    protected override bool Repeats => flock == null || IsAimedAt;

    protected override async Task<bool> Twist()
    {
        (isEye, rod) = (false, null);
        var (until, thunders, next, sent) = (SkillClock.Now + grazes, SkillClock.Now + first, 0d, double.NegativeInfinity);
        Prepare(grazes);
        if (Kept < sheep) flock ??= new(InPairs(Pastures));
        var (there, bolt, isFound, isLed) = ((BossMark?)null, (BossMark?)null, false, false);
        for (; Goes && !isFound && Kept < sheep && SkillClock.Now < until; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            ShowWay(ref there, ref isLed);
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
        return Kept < sheep;
    }

    /// <summary>One lies in gold; who has one is to bring it to the Count.</summary>
    void ShowWay(ref BossMark? there, ref bool isLed)
    {
        if (isLed != (isLed = flock is { IsLed: true })) Forget(ref there);
        var counts = isLed && Get<BossActs>() is { IsLast: true };
        if (!IsAimedAt && (isLed ? Object.Position : flock?.Grazing) is { } place && !BossMark.Shown.Exists(mark => !mark.IsGoal && mark.Place.AwayFrom(HeroPlace, place) < mark.Radius))
        {
            there ??= BossMark.LayGoal(place, isLed ? Flock.TakesOff : Flock.Touches, BossGuests.ever, counts ? Brings : BossMark.There);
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
        flock.Spare(sheep - Kept, isCounted: true);
        if (Kept == sheep || !Goes) SendHome();
    }

    void SendHome()
    {
        flock?.End();
        flock = null;
    }

    /// <summary>How far they are from each other: best that each is a ride of its own.</summary>
    static readonly float[] scattered = [6, 4.5f, 3.2f, ride, 1.8f, 0];
    const float ride = 2.4f;

    /// <summary>As far from each other as there is room in sight, and rather close together than behind a hedge, or below a button. No fence between them, nor before the hero; not so near to him that they follow at once.</summary>
    List<Vector2> Pastures(int count)
    {
        var him = Object.Position;
        var all = Around(him);
        // where he stands between hedges nothing grazes
        if (all.Count < count) all.AddRange(Around(HeroPlace));
        // up and down his lane they are still a ride each
        if (all.Count < count) all.AddRange(Meadows(him));
        while (all.Count < count) all.Add(HeroPlace);
        var seen = Meadows(him).Concat(all).Where(place => IsBare(place) && IsRoomy(place, 1) && !HasReached(place, 2 * Flock.Touches) && IsInSight(place)).ToList();
        // none lies on the way to him, nor comes along by itself with who brings him another
        var aside = seen.FindAll(place => place.AwayFrom(HeroPlace, Object.Position) > 2 * Flock.Touches);
        var best = aside.FindAll(place => Vector2.Distance(place, him) > aRide);
        return (from some in new[] { (Places: best, Least: ride), (Places: aside, Least: ride), (Places: seen, Least: 0), (Places: all, Least: 0) } from wide in scattered where wide >= some.Least
            let found = Spread(some.Places, wide) where found.Count >= count select found[..count]).FirstOrDefault(all[..count]);

        static List<Vector2> Around(Vector2 middle) => [.. new[] { .8f, .2f }.SelectMany(apart => PlacesTrick.Around(middle, pasture, 2 * places, apart, radius: Flock.Touches))
            .OrderByDescending(place => (IsBare(place) && IsRoomy(place, 1) ? 8 : 0) + (IsWhole(place, Flock.Touches) ? 4 : 0) + (HasReached(place, 2 * Flock.Touches) ? 0 : 2) + (IsOpen(HeroPlace, place) ? 1 : 0))
            .ThenBy(static place => Vector2.Distance(place, HeroPlace))];

        static List<Vector2> Spread(List<Vector2> some, float apart)
        {
            List<Vector2> found = [];
            foreach (var place in some)
                if (!found.Exists(other => Vector2.Distance(other, place) < apart)) found.Add(place);
            return found;
        }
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
        rod = null;
    }
}
