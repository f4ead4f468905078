namespace Lanternhold;

/// <summary>
/// At last her root runs under the hill, and she hangs on it: wherever the hero pulls a sprout she comes flying after it, and the next one is up as soon as he is out of her way. The last one, at her feet, pulls her over.
/// </summary>
partial class SproutTrick
{
    /// <summary>How many there are, seconds for each, and until the last one comes up.</summary>
    const int along = 3;
    const float each = 5, creeps = .6f;

    /// <summary>There is nothing to pull before she has landed.</summary>
    bool isLanding;

    protected override bool IsDone => isLanding && !BossMark.IsUnder(HeroPlace);

    public override string Twisted => BossMark.IsUnder(HeroPlace) ? "lands_here" : "twist_sprouts";
    public override int Steps => along;

    protected override async Task<bool> Twist()
    {
        (isHopping, hasMost) = (false, false);
        Prepare(along * each);
        var (from, pulled, flight) = (HeroPlace, (Vector2?)null, Task.FromResult(false));
        for (; Step < along && Goes; Step++)
        {
            var isLast = Step == along - 1;
            // one thing at a time: he is out of where she lands before there is anything to pull, and for the last one she is down, so that it comes up where it is seen
            isLanding = isLast;
            while (Goes && !flight.IsCompleted && (isLast || BossMark.IsUnder(HeroPlace))) await Wait.Frames(1, SceneLoadAsync.WhileScene);
            isLanding = false;
            if (IsSatOn(flight)) return true;
            if (!Goes) break;
            if (isLast) await SkillClock.Wait(creeps);
            var place = isLast ? At(Object.Position, radius) : Next(from, pulled);
            if (BossMark.LayGoal(place, radius, Warned(each), vine, safe: radius) is not { } sprout) continue;
            sprout.Get<BossThread>()!.Tie(boss!);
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
            (from, pulled, Kept) = (pulled ?? from, place, Math.Min(Step + 1, along - 1));
            if (isLast) continue;
            // one leap after the other, however fast he pulls
            if (await flight) return true;
            isHopping = true;
            flight = SitDown(place);
        }
        // she still flies if somebody else has pulled the last one
        var isBelow = Goes && await flight;
        isHopping = false;
        return isBelow || !Goes;

        static bool IsSatOn(Task<bool> flight) => flight is { IsCompletedSuccessfully: true, Result: true };
    }

    /// <summary>On open ground beyond where she will land, and will not hide it; rather on than back where the hero comes from, and where there are only woods, nearer to the keep.</summary>
    Vector2 Next(Vector2 from, Vector2? lands)
    {
        var home = (ModeService.CenterPoint - HeroPlace).Direction() * far;
        List<Vector2> places = [.. Around(HeroPlace, far, choice, apart: .5f, on: lands is { } pulled ? pulled - from : default), .. Around(HeroPlace + home, far, choice, apart: .5f, on: home)];
        var seen = places.FindAll(place => lands is not { } there || Vector2.Distance(place, there) > sits + radius && !IsBelow(there, place, radius));
        return seen.Where(static place => IsBare(place) && IsAtHand(place)).Concat(seen).Concat(places).FirstOrDefault(Object.Position);
    }
}
