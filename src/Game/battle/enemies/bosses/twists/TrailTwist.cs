namespace Lanternhold;

/// <summary>At last the trail can be closed around him, past golden places on all sides: then he sits in his own fire.</summary>
partial class TrailTrick
{
    /// <summary>How many places there are, how far from him, how large, and how many may be left out.</summary>
    const int places = 4, left = 1;
    const float around = 2.9f, large = .8f, near = .6f;

    public override string Twisted => "twist_trail";

    protected override async Task<bool> Twist()
    {
        var trail = Play(BossActs.Acts);
        Prepare(gap * (number + more * (BossActs.Acts - 1)) + warning);
        var open = PlacesTrick.Around(Object.Position, around, places).Select(static place => BossMark.LayGoal(place, large, 60, BossMark.There)).OfType<BossMark>().ToList();
        for (; !trail.IsCompleted; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (open.Find(static place => HasReached(place.Place, large + near)) is { } passed)
            {
                open.Remove(passed);
                passed.End();
            }
        foreach (var place in open) place.End();
        if (await trail || open.Count > left) return true;
        for (var turn = 0; turn < 360; turn += 45) Show(Object.Position + Exact.Turn(new(around / 2, 0), turn));
        return false;
    }
}
