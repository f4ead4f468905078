namespace Lanternhold;

/// <summary>
/// At last the fire is closed around him, then around the hero (<see cref="Hoop"/>), and around him once more, nearer to the keep: but now his feet are hot, and he hops off in the middle of it. Golden places lie on all sides of him but the one from which the hero comes:
/// who rides past all of them, with the fire behind him, leaves him sitting in it. What was ridden stays ridden: who is hit, or stops, finds the rest where it was.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many sides he has, how large they are, and how many fires are laid meanwhile, with more time between them so that one sees the way: enough for a lap and a little more.</summary>
    const int places = 4, fires = 11;
    const float large = .8f, near = .6f, pause = .8f, ever = 60;

    /// <summary>So near to him the hero is when it begins to burn; and seconds for which who is new to it can stand and read first.</summary>
    const float begins = 5, reads = 2.5f;

    /// <summary>How far from him they lie, beside his shield; and where rocks leave no room for all of them.</summary>
    static readonly Vector2 corner = new(PlacesTrick.Dome + large, 1.7f);
    const float around = 3.2f;

    /// <summary>In such steps he looks for room, and so many of them he leaps at most.</summary>
    const float stride = .8f;
    const int farthest = 18;

    /// <summary>By so much he comes nearer to the keep with each lap, but not to its walls.</summary>
    const float nearer = 6, walls = 9;

    /// <summary>The sides that are still missing of a lap, as they lie from him; and where he has last sat in his fire.</summary>
    readonly List<Vector2> missing = [];
    Vector2? fire;

    public override string Twisted => isHooped ? "blow_it_out" : "twist_trail";
    protected override string Missed => Texts.Get("battle", "trail_missed");

    /// <summary>He knows what the hero is up to: he gets out of it once.</summary>
    bool hasHopped;

    /// <summary>He was closed in last: next he does the same to the hero, and never asks twice in a row to be ridden around.</summary>
    bool isRidden;

    protected override Task<bool> Twist() => StepByStep(() =>
    {
        if (missing.Count == 0) isRidden = !isRidden || !HasSkill;
        return isRidden ? Lap() : Hoop();
    });

    /// <summary>Neither a hit nor a rest ends it for who has got on since the last one; tells whether some of it is left.</summary>
    async Task<bool> Lap()
    {
        // who has to get out of something is sent nowhere else
        while (Goes && (BossMark.IsUnder(HeroPlace) || StruckGround.IsAt(HeroPlace))) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (missing.Count == 0 || fire == Object.Position) await LeapTo(Room());
        var him = Object.Position;
        var (all, sides) = missing.Count > 0 ? (Round.All, StillMissing(Sides(him))) : (0, Ring(Sides(him)));
        var ring = sides.Select(static place => BossMark.LayGoal(place, large, ever, BossMark.There)).OfType<BossMark>().ToList();
        // on which sides they lie nobody can know
        foreach (var place in ring) place.IsPromised = true;
        // who has to ride far has time for it
        var comes = BossMark.Needs(Object.Position, 0, begins);
        Prepare(ever);
        for (var until = SkillClock.Now + comes; Goes && (SkillClock.Now < until || IsCalled) && Vector2.Distance(HeroPlace, Object.Position) > begins;) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        for (var until = SkillClock.Now + reads; Goes && IsNew && fire == null && missing.Count == 0 && Bound == null && SkillClock.Now < until;) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        all = Math.Max(all, ring.Count);
        var (left, hops) = (0, fire != null && !hasHopped);
        do
        {
            left = ring.Count;
            Prepare((float)Math.Max(0, breathes - SkillClock.Now) + pause * fires + Warned(warning));
            var trail = Burn(fires, pause, () => ring.Count == 0 || hops && ring.Count < all);
            for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            {
                foreach (var place in ring.FindAll(IsPassed))
                {
                    Tick(place.Place);
                    place.End();
                    ring.Remove(place);
                    Douse();
                }
                Round = (all, ring.Count);
            }
            await trail;
        } while (Goes && ring.Count > 0 && ring.Count < left && !hops && !BattleManager.IsDie(BattleManager.mainHero));
        missing.Clear();
        missing.AddRange(ring.Select(place => place.Place - him));
        foreach (var place in ring) place.End();
        if (hops && missing.Count > 0 && missing.Count < all)
        {
            (hasHopped, fire) = (true, him);
            BossWords.Tell(Texts.Get("battle", "trail_hops"), advice, isLoud: true);
            return await Lap();
        }
        if (missing.Count > 0) return true;
        (Round, fire) = (default, him);
        for (var turn = 0; turn < 360; turn += 45) Show(Object.Position + Exact.Turn(new(around / 2, 0), turn));
        Backfire();
        return false;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        (isFed, isSnackKnown, isHooped, isRidden, hasHopped, hasSpat, offers, fire, Round) = (false, false, false, false, false, false, 0, null, default);
        missing.Clear();
    }

    /// <summary>All sides but the one from which he comes, or two if he is between them: whatever lies there is seen from the beginning, and none goes without having counted.</summary>
    List<Vector2> Ring(List<Vector2> sides)
    {
        var behind = sides.Count(side => HasReached(side, large + near) || Vector2.Distance(side, HeroPlace) < Burns + large);
        return [.. sides.OrderBy(static side => Vector2.Distance(side, HeroPlace)).Skip(Math.Clamp(behind, 1, sides.Count - 1))];
    }

    /// <summary>Those of them that were missing, also when he has gone a few steps since.</summary>
    List<Vector2> StillMissing(List<Vector2> sides) => [.. sides.OrderBy(side => missing.Min(from => Vector2.Distance(Object.Position + from, side))).Take(missing.Count)];

    /// <summary>He has been there, or so near that it burns there.</summary>
    static bool IsPassed(BossMark place) => HasReached(place.Place, large + near) || BossMark.IsTight(place.Place, large);

    static IEnumerable<Vector2> Corners(Vector2 him) => [him + corner, him + new Vector2(-corner.X, corner.Y), him - corner, him + new Vector2(corner.X, -corner.Y)];

    static bool IsFree(Vector2 him, Vector2 place) => PlacesTrick.IsRoomy(place, near) && PlacesTrick.IsOpen(him, place);

    /// <summary>Where somebody can ride around him: as near as possible, or out of the fire that was closed around him and towards the keep. Best in the picture, and where nothing hides the way; where he is if there is none.</summary>
    Vector2 Room()
    {
        var (him, home) = (Object.Position, ModeService.CenterPoint);
        var wanted = fire == null ? him : him + (home - him).UpTo(Math.Clamp(Vector2.Distance(him, home) - walls, 0, nearer));
        var steps = Enumerable.Range(-farthest, 2 * farthest + 1).Select(static step => step * stride);
        var rooms = from x in steps from y in steps let place = him + new Vector2(x, y) where fire is not { } burns || Vector2.Distance(place, burns) > around orderby Vector2.Distance(place, wanted)
            where Corners(place).All(static corner => PlacesTrick.IsRoomy(corner, near)) && Corners(place).All(corner => PlacesTrick.IsOpen(place, corner)) select place;
        Func<Vector2, bool>[] suits = [static corner => Camera.Sees(corner, -large) && PlacesTrick.IsBare(corner), PlacesTrick.IsBare, static corner => !PlacesTrick.IsBehindKeep(corner), static _ => true];
        return suits.SelectMany(isGood => rooms.Where(place => Corners(place).Append(place).All(isGood))).FirstOrDefault(him);
    }

    /// <summary>The ring around him.</summary>
    static List<Vector2> Sides(Vector2 him) => Corners(him).Where(place => IsFree(him, place)).ToList() is { Count: places } all ? all
        : [.. PlacesTrick.Around(him, around, 2 * places).OrderByDescending(place => IsFree(him, place)).Take(places)];
}
