namespace Lanternhold;

/// <summary>
/// At last her root runs under the hill, and she hangs on it: wherever the hero pulls a sprout she comes flying after it, while the next one is up already. The last one, at her feet, pulls her over.
/// </summary>
partial class SproutTrick
{
    /// <summary>How many there are, seconds for each, and until the last one comes up.</summary>
    const int along = 4;
    const float each = 5, creeps = .6f;

    public override string Twisted => "twist_sprouts";
    public override int Steps => along;

    protected override async Task<bool> Twist()
    {
        isHopping = false;
        Prepare(along * each);
        List<Vector2> pulled = [];
        var flight = Task.FromResult(false);
        for (; Step < along && Goes; Step++)
        {
            var isLast = Step == along - 1;
            // she lands first, so that it comes up where it is seen
            if (isLast && await flight) return true;
            if (isLast) await SkillClock.Wait(creeps);
            var place = isLast ? At(Object.Position, radius) : Next(pulled);
            if (BossMark.LayGoal(place, radius, Warned(each), safe: radius) is not { } sprout) continue;
            while (Goes && SkillClock.Now < sprout.Bursts && !HasReached(place, radius + near) && !IsSatOn(flight)) await Wait.Frames(1, SceneLoadAsync.WhileScene);
            sprout.End();
            if (IsSatOn(flight)) return true;
            if (!Goes) break;
            if (!HasReached(place, radius + near))
            {
                await flight;
                isHopping = false;
                Find(1 - Step / (float)along);
                return true;
            }
            Show(place);
            Throw(place);
            pulled.Add(place);
            if (isLast) continue;
            // one leap after the other, however fast he pulls
            if (await flight) return true;
            isHopping = true;
            flight = SitDown(place);
        }
        isHopping = false;
        return !Goes;

        static bool IsSatOn(Task<bool> flight) => flight is { IsCompletedSuccessfully: true, Result: true };
    }

    /// <summary>Out of the way of her landing, neither where she will hide it, nor back where the hero comes from.</summary>
    Vector2 Next(List<Vector2> pulled)
    {
        var open = Around(HeroPlace, far, choice, apart: .5f);
        if (pulled.Count == 0) return open.FirstOrDefault(Object.Position);
        var clear = open.FindAll(place => Vector2.Distance(place, pulled[^1]) > sits + radius && !IsBelow(pulled[^1], place, radius));
        return (clear.Count > 0 ? clear : open).OrderByDescending(place => pulled.Min(old => Vector2.Distance(old, place))).FirstOrDefault(Object.Position);
    }
}
