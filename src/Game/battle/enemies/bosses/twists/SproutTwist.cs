namespace Lanternhold;

/// <summary>
/// At last she hangs on her root: the hero pulls a sprout of it, she comes hopping after him until she is out of breath, and the last one, at her feet, pulls her over.
/// </summary>
partial class SproutTrick
{
    /// <summary>How many steps that takes, in which of them she hops, and seconds for each sprout.</summary>
    const int along = 3, chase = 1;
    const float each = 5;

    public override string Twisted => isFollowing ? follows : "twist_sprouts";
    public override int Steps => along;

    protected override Task<bool> Twist()
    {
        hasMost = false;
        return StepByStep(async () =>
        {
            if (Step == chase) return await HopAfter();
            isHopping = false;
            Prepare(each);
            var place = Step == along - 1 ? At(Object.Position, radius, place => !HasReached(place, radius + near)) : Next();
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
            return false;
        });
    }

    /// <summary>On open ground, and where there are only woods, nearer to the keep.</summary>
    Vector2 Next()
    {
        var home = (ModeService.CenterPoint - HeroPlace).Direction() * far;
        List<Vector2> places = [.. Around(HeroPlace, far, choice, apart: .5f), .. Around(HeroPlace + home, far, choice, apart: .5f, on: home)];
        return places.Where(static place => IsBare(place) && IsAtHand(place)).Concat(places).FirstOrDefault(Object.Position);
    }
}
