namespace Lanternhold;

/// <summary>
/// The trail can be closed around him: once in his first act, and again and again at last. Golden places lie on all sides of him but the one from which the hero comes: who rides past all of them, with the fire behind him, leaves him sitting in it. Then he leaps out of it to other ground, until the third time. Who was too slow for a lap finds him where he was.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many laps, how many sides he has, how large they are, and how many fires are laid meanwhile, with more time between them so that one sees the way: enough for a lap and a little more.</summary>
    const int laps = 3, places = 4, fires = 11;
    const float large = .8f, near = .6f, pause = .8f, ever = 60;

    /// <summary>So many fires are laid the first time, when he need not close it.</summary>
    const int fewer = 4;

    /// <summary>So near to him the hero is when it begins to burn.</summary>
    const float begins = 5;

    /// <summary>How far from him they lie, beside his shield; and where rocks leave no room for all of them.</summary>
    static readonly Vector2 corner = new(PlacesTrick.Dome + large, 1.7f);
    const float around = 3.2f;

    /// <summary>In such steps he looks for room, and so many of them he leaps at most.</summary>
    const float stride = .8f;
    const int farthest = 11;

    /// <summary>How many laps were done when he last leapt.</summary>
    int? leapt;

    public override string Twisted => "twist_trail";
    protected override string Missed => Texts.Get("battle", "trail_missed");
    public override int Steps => laps;

    protected override Task<bool> Twist() => StepByStep(Lap);

    async Task<bool> Lap()
    {
        if (leapt != Kept)
        {
            leapt = Kept;
            await LeapTo(Room());
        }
        return await Close(fires, BossMark.There) != Trail.Closed;
    }

    /// <summary>In his first act it is one, guests make room for it, and who only gets away from the fire has answered as well.</summary>
    async Task<bool> FirstLap()
    {
        Ask(Texts.Get("battle", Twisted));
        await LeapTo(Room());
        return await Close(fewer, plate) == Trail.Burnt;
    }

    /// <summary>What became of the fire: it has found the hero, has gone out, or burns all around the boss.</summary>
    enum Trail { Burnt, Out, Closed }

    async Task<Trail> Close(int fires, string template)
    {
        var ring = Ring(Sides(Object.Position)).Select(place => BossMark.LayGoal(place, large, ever, template)).OfType<BossMark>().ToList();
        // who has to ride far has time for it
        var comes = BossMark.Needs(Object.Position, 0, begins);
        Prepare(comes + pause * fires + Warned(warning));
        for (var until = SkillClock.Now + comes; Goes && SkillClock.Now < until && Vector2.Distance(HeroPlace, Object.Position) > begins;) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var all = ring.Count;
        var trail = Burn(fires, pause, () => ring.Count == 0);
        for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            foreach (var place in ring.FindAll(IsPassed))
            {
                Tick(place.Place);
                place.End();
                ring.Remove(place);
            }
            Round = (all, ring.Count);
        }
        Round = default;
        CrossOut(ring.Select(static place => place.Place));
        foreach (var place in ring) place.End();
        if (await trail) return Trail.Burnt;
        if (ring.Count > 0) return Trail.Out;
        for (var turn = 0; turn < 360; turn += 45) Show(Object.Position + Exact.Turn(new(around / 2, 0), turn));
        Backfire();
        return Trail.Closed;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        (isFed, isSnackKnown, leapt, Round) = (false, false, null, default);
    }

    /// <summary>All sides but the one from which he comes, or two if he is between them: whatever lies there is seen from the beginning, and none goes without having counted.</summary>
    List<Vector2> Ring(List<Vector2> sides)
    {
        var behind = sides.Count(side => HasReached(side, large + near) || Vector2.Distance(side, HeroPlace) < radius + large);
        return [.. sides.OrderBy(static side => Vector2.Distance(side, HeroPlace)).Skip(Math.Clamp(behind, 1, sides.Count - 1))];
    }

    /// <summary>He has been there, or so near that it burns there.</summary>
    static bool IsPassed(BossMark place) => HasReached(place.Place, large + near) || BossMark.IsTight(place.Place, large);

    static IEnumerable<Vector2> Corners(Vector2 him) => [him + corner, him + new Vector2(-corner.X, corner.Y), him - corner, him + new Vector2(corner.X, -corner.Y)];

    static bool IsFree(Vector2 him, Vector2 place) => PlacesTrick.IsRoomy(place, near) && PlacesTrick.IsOpen(him, place);

    /// <summary>Where somebody can ride around him, as near as possible, but out of the fire that was closed around him, and best where nothing hides the way; where he is if there is none.</summary>
    Vector2 Room()
    {
        var him = Object.Position;
        var steps = Enumerable.Range(-farthest, 2 * farthest + 1).Select(static step => step * stride);
        var rooms = from x in steps from y in steps let way = new Vector2(x, y) where Step == 0 || way.Length() > around orderby way.Length() select him + way into place
            where Corners(place).All(static corner => PlacesTrick.IsRoomy(corner, near)) && Corners(place).All(corner => PlacesTrick.IsOpen(place, corner)) select place;
        return rooms.Where(static place => Corners(place).All(PlacesTrick.IsBare)).Concat(rooms.Where(static place => !Corners(place).Any(PlacesTrick.IsBehindKeep))).Concat(rooms).FirstOrDefault(him);
    }

    /// <summary>The ring around him.</summary>
    static List<Vector2> Sides(Vector2 him) => Corners(him).Where(place => IsFree(him, place)).ToList() is { Count: places } all ? all
        : [.. PlacesTrick.Around(him, around, 2 * places).OrderByDescending(place => IsFree(him, place)).Take(places)];
}
