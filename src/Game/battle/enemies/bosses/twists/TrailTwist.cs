namespace Lanternhold;

/// <summary>At last the trail can be closed around him, from one golden place to the next, past all four corners: then he sits in his own fire.</summary>
partial class TrailTrick
{
    /// <summary>How many places he has to pass, how large they are, and how many fires are laid meanwhile, with more time between them so that one sees the way: enough for a lap and a little more.</summary>
    const int places = 4, fires = 9;
    const float large = .8f, near = .6f, pause = .8f, ever = 60;

    /// <summary>How far from him they lie, beside his shield; and where rocks leave no room for two of them.</summary>
    static readonly Vector2 corner = new(PlacesTrick.Dome + large, 1.7f);
    const float around = 3.2f;

    /// <summary>So many he has passed already, the times before: who is slow goes on from there.</summary>
    int passed;

    public override string Twisted => "twist_trail";
    public override int Steps => places;

    protected override async Task<bool> Twist()
    {
        Step = passed;
        Prepare(pause * fires + Warned(warning));
        var (lap, at, next) = (Lap(), 0, (BossMark?)null);
        var trail = Burn(fires, pause, () => Step == places);
        for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            if (lap.Count == 0 || Step == places) continue;
            // it stays beside him, wherever somebody pushes him
            var place = Object.Position + lap[at % lap.Count];
            if (next != null) next.MoveTo(place);
            else if (!HasReached(place, large + near)) next = BossMark.LayGoal(place, large, ever, BossMark.There);
            if (next == null || !HasReached(place, large + near)) continue;
            next.End();
            next = null;
            at++;
            passed = ++Step;
        }
        next?.End();
        if (await trail || Step < places) return true;
        passed = 0;
        for (var turn = 0; turn < 360; turn += 45) Show(Object.Position + Exact.Turn(new(around / 2, 0), turn));
        Backfire();
        return false;
    }

    public override void OnDisable()
    {
        base.OnDisable();
        passed = 0;
    }

    /// <summary>The ways from him to his corners, one after the other; that where the hero is closes the lap. Those in rocks are left out, and he rides to the others again.</summary>
    List<Vector2> Lap()
    {
        var him = Object.Position;
        List<Vector2> lap = [corner, new(-corner.X, corner.Y), -corner, new(corner.X, -corner.Y)];
        lap.RemoveAll(way => !PlacesTrick.IsOpen(him, him + way) || !PlacesTrick.IsRoomy(him + way, large));
        if (lap.Count < 2) lap = [.. PlacesTrick.Around(him, around, places).Select(place => place - him).OrderBy(static way => way.Angle())];
        if (lap.Count == 0) return lap;
        var first = lap.IndexOf(lap.MinBy(way => Vector2.Distance(him + way, HeroPlace))) + 1;
        return [.. lap.Skip(first), .. lap.Take(first)];
    }
}
