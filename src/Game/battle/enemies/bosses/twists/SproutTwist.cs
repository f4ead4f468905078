namespace Lanternhold;

/// <summary>At last her root runs from her feet under the hill: one sprout comes after the other, and the last one pulls her over.</summary>
partial class SproutTrick
{
    /// <summary>How many there are, seconds for each, and until the next one comes up.</summary>
    const int along = 4;
    const float each = 4, creeps = 1.2f;

    public override string Twisted => "twist_sprouts";
    public override int Steps => along;

    protected override async Task<bool> Twist()
    {
        isHopping = false;
        Prepare(along * each);
        for (var left = along - 1; left >= 0 && Goes; left--)
        {
            Step = along - 1 - left;
            var place = left == 0 ? At(Object.Position, radius) : Around(HeroPlace, far, 1).FirstOrDefault(Object.Position);
            if (BossMark.LayGoal(place, radius, Warned(each), safe: radius) is not { } sprout) continue;
            while (Goes && SkillClock.Now < sprout.Bursts && !HasReached(place, radius + near)) await Wait.Frames(1, SceneLoadAsync.WhileScene);
            var isPulled = HasReached(place, radius + near);
            if (isPulled)
            {
                Show(place);
                Throw(place);
            }
            sprout.End();
            if (isPulled) await SkillClock.Wait(creeps);
            if (isPulled || !Goes) continue;
            Find((left + 1f) / along);
            return true;
        }
        return false;
    }
}
