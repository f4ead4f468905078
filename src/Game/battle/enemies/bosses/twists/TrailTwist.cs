namespace Lanternhold;

/// <summary>
/// At last the trail can be closed around him. He leaps to open ground, and golden places lie on all sides of him: who rides past all of them, with the fire behind him, leaves him sitting in it.
/// </summary>
partial class TrailTrick
{
    /// <summary>How many places there are, how large they are, and how many fires are laid meanwhile, with more time between them so that one sees the way: enough for a lap and a little more.</summary>
    const int places = 4, fires = 9;
    const float large = .8f, near = .6f, pause = .8f, ever = 60;

    /// <summary>How far from him they lie, beside his shield; and where rocks leave no room for all of them.</summary>
    static readonly Vector2 corner = new(PlacesTrick.Dome + large, 1.7f);
    const float around = 3.2f;

    /// <summary>So far he leaps at most, in such steps he looks for room, and so many seconds he is in the air.</summary>
    const float farthest = 8, stride = 1, leaps = .8f;

    public override string Twisted => "twist_trail";
    public override int Steps => places;

    protected override async Task<bool> Twist()
    {
        Prepare(leaps + pause * fires + Warned(warning));
        await LeapTo(Room());
        var ring = Ring(Object.Position).Select(static place => (Place: place, Mark: (BossMark?)null)).ToList();
        var trail = Burn(fires, pause, () => Step >= places);
        for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            // it burns on the last one, too: then another side closes the ring, so that one always sees where to ride
            if (ring.Count > 0 && ring.TrueForAll(static one => one.Mark == null) && Unburnt() is { } other) ring[0] = (other, null);
            for (var i = ring.Count - 1; i >= 0; i--)
            {
                var (place, mark) = ring[i];
                // where the hero is, or has just been, it burns: that one closes the ring. What he has seen stays, and counts
                mark ??= BossMark.IsUnder(place) || HasReached(place, large + near) ? null : BossMark.LayGoal(place, large, ever, BossMark.There);
                ring[i] = (place, mark);
                if (mark == null || !HasReached(place, large + near)) continue;
                mark.End();
                ring.RemoveAt(i);
                Kept = ++Step;
            }
        }
        foreach (var (_, mark) in ring) mark?.End();
        if (await trail || Step < places) return true;
        Kept = 0;
        for (var turn = 0; turn < 360; turn += 45) Show(Object.Position + Exact.Turn(new(around / 2, 0), turn));
        Backfire();
        return false;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        isServed = false;
    }

    static IEnumerable<Vector2> Corners(Vector2 him) => [him + corner, him + new Vector2(-corner.X, corner.Y), him - corner, him + new Vector2(corner.X, -corner.Y)];

    static bool IsFree(Vector2 him, Vector2 place) => PlacesTrick.IsOpen(him, place) && PlacesTrick.IsRoomy(place, near);

    /// <summary>The side of him that is the farthest from the hero, of those where gold can be seen.</summary>
    Vector2? Unburnt() => Corners(Object.Position).Where(place => IsFree(Object.Position, place) && !BossMark.IsUnder(place) && !HasReached(place, large + near))
        .OrderByDescending(static place => Vector2.Distance(place, HeroPlace)).Cast<Vector2?>().FirstOrDefault();

    /// <summary>Where somebody can ride around him, as near as possible, and best where nothing hides the way; where he is if there is none.</summary>
    Vector2 Room()
    {
        var him = Object.Position;
        List<Vector2> rooms = [];
        for (var far = 0f; far <= farthest; far += stride)
            for (var turn = 0; turn < 360; turn += far == 0 ? 360 : 30)
                if (him + Exact.Turn(new(far, 0), turn) is var place && Corners(place).All(corner => IsFree(place, corner))) rooms.Add(place);
        return rooms.OrderByDescending(static place => Corners(place).Count(PlacesTrick.IsBare)).FirstOrDefault(him);
    }

    async Task LeapTo(Vector2 there)
    {
        var (from, began) = (Object.Position, SkillClock.Now);
        if (there == from) return;
        for (; IsUp && SkillClock.Now < began + leaps; await Wait.Frames(1, SceneLoadAsync.WhileScene)) boss!.Leap(from, there, (float)(SkillClock.Now - began) / leaps);
        if (!IsUp) return;
        boss!.Land(there);
        Above("thump");
    }

    /// <summary>What is left of the ring around him, nearest first.</summary>
    IEnumerable<Vector2> Ring(Vector2 him)
    {
        var all = Corners(him).Where(place => IsFree(him, place)).ToList();
        if (all.Count < places) all = PlacesTrick.Around(him, around, places);
        return all.OrderBy(static place => Vector2.Distance(place, HeroPlace)).Take(places - Kept);
    }
}
