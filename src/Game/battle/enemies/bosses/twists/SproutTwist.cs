namespace Lanternhold;

/// <summary>
/// At last her root runs under the hill, and she hangs on it: wherever the hero pulls a sprout she comes flying after it, and the next one is up as soon as he is out of her way. Then he leads her onto her own garden, and the last one, at her feet, pulls her over.
/// </summary>
partial class SproutTrick
{
    /// <summary>How many there are, before which of them she is led instead, and seconds for each.</summary>
    const int along = 3, led = 1;
    const float each = 5;

    public override string Twisted => isLeading ? "lead_her" : BossMark.IsUnder(HeroPlace) ? landsHere : "twist_sprouts";
    public override int Steps => along;

    protected override Task<bool> Twist()
    {
        hasMost = false;
        var (from, pulled) = (HeroPlace, (Vector2?)null);
        return StepByStep(async () =>
        {
            // one thing at a time: there is nothing to pull before she has landed
            isHopping = pulled != null;
            if (pulled is { } there && await SitDown(there)) return true;
            if (Step == led && BossMark.LayGoal(Next(from, pulled), soft, BossGuests.ever, buds) is { } garden)
            {
                (isHopping, pulled) = (true, null);
                return await SitDown(HeroPlace, garden) || Goes && !isSoft;
            }
            (isHopping, isSoft) = (false, false);
            Prepare(each);
            var place = Step == along - 1 ? At(Object.Position, radius, place => !HasReached(place, radius + near)) : Next(from, pulled);
            if (BossMark.LayGoal(place, radius, Warned(each), vine, safe: radius) is not { } sprout) return false;
            sprout.Get<BossThread>()!.Tie(boss!);
            while (Goes && SkillClock.Now < sprout.Bursts && !HasReached(place, radius + near)) await Wait.Frames(1, SceneLoadAsync.WhileScene);
            sprout.End();
            if (!Goes) return false;
            if (!HasReached(place, radius + near))
            {
                CrossOut([place]);
                Find(1 - Math.Max(0, Step) / (float)along);
                return true;
            }
            Tick(place);
            Show(place);
            Throw(place);
            (from, pulled) = (pulled ?? from, place);
            return false;
        });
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
