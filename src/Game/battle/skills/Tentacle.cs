namespace Lanternhold;

/// <summary>A tentacle that reaches out of the ground. It lashes out at one of those near it, again and again, and at who stands in between.</summary>
public static class Tentacle
{
    /// <summary>Of those near it, as many as it can choose from.</summary>
    const int Choice = 5;

    static readonly List<IUnitBody> near = [];

    /// <param name="path">Its template; a lash is the same with "_attack".</param>
    /// <param name="every">Seconds between two lashes.</param>
    /// <param name="size">Of a lash, which is 2 units long at 1.</param>
    /// <param name="hit">Hears of each lash that meets somebody.</param>
    public static void Grow(string path, Unit owner, Vector2 place, float seconds, float every, float reach, float size, Action<BattleComponent, UnitBattleInterface> hit, Action? gone = null)
    {
        if (PoolService.Spawn<BattleComponent>(path, place) is not { } tentacle) return;
        var animator = tentacle.Get<Animator>()!;
        UnitBattleInterface? victim = null;
        animator.Marked += Strike;
        animator.Restart("Appear");
        var blows = ThreadService.IntervalInBattle(null, every, "tentacle").Subscribe(() =>
        {
            victim = Choose(place, reach);
            if (victim == null) return;
            // it bends towards him
            tentacle.Object.LocalScale = new(victim.UnitTransform.Position.X < place.X ? -1 : 1, 1);
            animator.Restart("Attack");
        }).Start();
        tentacle.StartLogic(owner, existTime: seconds, isShowImpact: false, OnDisableLogic: () =>
        {
            blows.Dispose();
            animator.Marked -= Strike;
            gone?.Invoke();
        });

        void Strike(string mark)
        {
            if (mark != "DoAttack" || BattleManager.IsDie(victim) || PoolService.Spawn<BattleComponent>(path + "_attack", place) is not { } lash) return;
            lash.StartLogic(owner, victim.UnitTransform, radius: size, castPoint: tentacle.Object, isShowImpact: false, OnTriggerAction: one => hit(lash, one));
        }
    }

    static UnitBattleInterface? Choose(Vector2 place, float reach)
    {
        U.GetNearTargets(place, reach, (int)Physics.ContactsOf((int)SkillTargets.Enemies), Choice, near, one => !BattleManager.IsDie(one.UnitOfBody));
        return near.Count == 0 ? null : Rng.Game.Pick(near).UnitOfBody;
    }
}
