namespace Lanternhold;

/// <summary>The ground bursts wherever the hero has just been, again and again: he has to keep on walking, and not back.</summary>
public sealed partial class TrailTrick : BossTrick
{
    [Field] public float radius = 1.3f, warning = 2.2f, gap = .55f;

    /// <summary>So many in the first act, and so many more in each other.</summary>
    [Field] public int number = 5, more = 2;

    const string embers = "GamePlay/VFX/VFX_ability/boss_embers";

    /// <summary>Seconds for which that fire still burns which has found the hero.</summary>
    const float smoulders = 1.2f;

    protected override string Costs => "burnt";

    protected override Task<bool> Play(int level)
    {
        if (IsHungry && (isServed = !isServed)) return Dinner();
        Prepare(gap * number);
        return Burn(number + more * (level - 1), gap, static () => false);
    }

    /// <param name="ends">Nothing burns any more.</param>
    async Task<bool> Burn(int count, float gap, Func<bool> ends)
    {
        var (laid, isFound, next) = (new Queue<BossMark>(), false, SkillClock.Now);
        while (Goes && !isFound && !ends() && (count > 0 || laid.Count > 0))
        {
            if (count > 0 && SkillClock.Now >= next)
            {
                (count, next) = (count - 1, next + gap);
                if (BossMark.Lay(HeroPlace, radius, Warned(warning)) is { } mark) laid.Enqueue(mark);
            }
            if (laid.TryPeek(out var oldest) && SkillClock.Now >= oldest.Bursts)
            {
                laid.Dequeue();
                var place = oldest.Place;
                isFound = await Strike(oldest);
                // the hero sees what it was
                if (isFound) PoolService.Despawn(PoolService.Spawn(embers, place), smoulders);
            }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        // one is enough
        foreach (var mark in laid) mark.End();
        return isFound;
    }
}
