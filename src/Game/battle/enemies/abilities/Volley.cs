namespace Lanternhold;

/// <summary>
/// Shots at the hero that are no scratch come down where he stood as they were loosed, on ground that he sees. A whole line of archers aims at one place: it is to be read, and left, at a glance.
/// </summary>
static class Volley
{
    const string template = "GamePlay/VFX/VFX_enemy/volley";

    /// <summary>Seconds for which it warns, and which a shot needs at least: who looses later aims anew. How wide it is, and how high they fly.</summary>
    const float warns = .95f, flies = .4f, radius = 1, high = 2.4f;

    static readonly BezierAttack arc = new();
    static Use mark;
    static double falls;

    static Volley() => Host.AtEnd(static () => (mark, falls) = (default, 0));

    public static void Send(UnitBattleInterface by, UnitBattleInterface hero, AutoDisable shot)
    {
        var there = hero.UnitTransform.Position;
        if (!mark.Lasts || SkillClock.Now > falls - flies || Vector2.Distance(mark.Thing!.Position, there) > radius)
        {
            var ground = PoolService.Spawn<BattleComponent>(template, there);
            ground?.StartLogic(by.Unit);
            (mark, falls) = (new(ground?.Object), SkillClock.Now + warns);
        }
        var place = mark.Thing?.Position ?? there;
        var seconds = (float)(falls - SkillClock.Now) * Math.Max(1, Time.Scale);
        arc.Run(mark.Thing, shot.Object, Vector2.Distance(shot.Object.Position, place) / seconds, Land, Land, high);

        void Land()
        {
            var isHit = !BattleManager.IsDie(hero) && Vector2.Distance(hero.UnitTransform.Position, place) < radius;
            if (isHit) shot.ShowImpact(hero);
            else shot.ShowImpact(place);
            shot.Object.SetActive(false);
            if (isHit) BattleManager.TakeDamage(by, hero);
        }
    }
}
