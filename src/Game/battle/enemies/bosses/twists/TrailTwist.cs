namespace Lanternhold;

/// <summary>At last the trail can be closed around him, past golden places at all four corners: then he sits in his own fire.</summary>
partial class TrailTrick
{
    /// <summary>How many places he has to pass, how far from him, how large, and how many fires are laid meanwhile, with more time between them so that one sees the way: enough for a lap and a little more.</summary>
    const int places = 4, fires = 9;
    const float around = 3.2f, large = .8f, near = .6f, pause = .8f, ever = 60;

    /// <summary>So many he has passed already, the times before: who is slow goes on from there.</summary>
    int passed;

    public override string Twisted => "twist_trail";
    public override int Steps => places;

    protected override async Task<bool> Twist()
    {
        Step = passed;
        Prepare(pause * fires + Warned(warning));
        var him = Object.Position;
        var open = new List<BossMark>();
        var trail = Burn(fires, pause, () => Step == places);
        for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            // where rocks leave no room for all, he rides there again
            if (open.Count == 0) open = Open();
            // they stay around him, wherever somebody pushes him
            foreach (var place in open) place.MoveTo(place.Place + Object.Position - him);
            him = Object.Position;
            if (open.Find(static place => HasReached(place.Place, large + near)) is not { } next) continue;
            open.Remove(next);
            next.End();
            passed = ++Step;
        }
        foreach (var place in open) place.End();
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

    /// <summary>One at each of his corners, but not where the hero is: that one closes the lap. Where rocks leave no corners, those that there are.</summary>
    List<BossMark> Open()
    {
        var corners = Enumerable.Range(0, places).Select(corner => Object.Position + Exact.Turn(new(around, 0), 45 + corner * 360f / places)).Where(place => PlacesTrick.IsOpen(Object.Position, place)).ToList();
        if (corners.Count < places - 1) corners = PlacesTrick.Around(Object.Position, around, places);
        return corners.FindAll(static place => !HasReached(place, large + near)).OrderBy(BossMark.IsUnder).Take(places - Step).Select(static place => BossMark.LayGoal(place, large, ever, BossMark.There)).OfType<BossMark>().ToList();
    }
}
