namespace Lanternhold;

/// <summary>A ring of moons rises around him. They fly off one by one, as long as somebody is near.</summary>
[PetSkill(60014)]
sealed class Moons(int countSpawn, float radius, float attackPercent, float speedProjectile, float duration) : PetSkillLogic
{
    const float ring = 2, first = .17f, apart = .1f;
    static readonly Sight sight = new(GameConstant.Faction.Gloam);
    static readonly List<UnitBattleInterface> near = [];

    protected override void OnExecute(UnitBattleInterface? target) => Rise().Forget($"The moons of {Pet}");

    async Task Rise()
    {
        var moons = new List<AutoDisable>();
        for (var i = 0; i < countSpawn; i++)
        {
            var turn = 90 + i * 360f / countSpawn;
            if (Launch(Pet.UnitTransform.Position, Pet.UnitTransform) is not { } moon) continue;
            (moon.Object.LocalPosition, moon.Object.LocalRotation) = (Exact.Turn(Vector2.UnitX, turn) * ring, turn);
            moons.Add(moon);
        }
        await Wait.Seconds(first, cancel: Pet.Unit.WhileActive);
        for (var left = duration; left > 0 && moons.Count > 0; left -= apart)
        {
            sight.Look(Pet.UnitTransform.Position, radius, [], near);
            if (near.Count > 0) Send(moons[^1], Rng.Game.Pick(near));
            await Wait.Seconds(apart, cancel: Pet.Unit.WhileActive);
        }
        foreach (var moon in moons) PoolService.Despawn(moon);

        void Send(AutoDisable moon, UnitBattleInterface to)
        {
            moons.Remove(moon);
            moon.Object.SetParent(null);
            new MoveToTarget().Execute(moon.Object, to.UnitTransform, speedProjectile, () =>
            {
                Hurt(to, Attack * attackPercent);
                moon.ShowImpact(to);
                PoolService.Despawn(moon);
            }, () => PoolService.Despawn(moon));
        }
    }
}

/// <summary>More of him turn up. When they go, each of them and he himself strike at once.</summary>
[PetSkill(60017)]
sealed class Twins(int countSpawn, float duration, float radius, float attackPercent) : PetSkillLogic
{
    const int copy = 61017;

    protected override void OnExecute(UnitBattleInterface? target) => Come(target).Forget($"The company of {Pet}");

    async Task Come(UnitBattleInterface? target)
    {
        if (PetGameplayService.HeroPetGameplayController is not { } leader) return;
        var copies = new List<PetDataContainer>();
        for (var i = 0; i < countSpawn; i++)
            if (PetGameplayService.SpawnPet(copy, Pet.UnitTransform.Position, Pet.Level) is { } twin)
            {
                twin.CountsAs = Pet.UnitId;
                leader.Add(twin);
                copies.Add(twin);
            }
        await Wait.Seconds(duration, cancel: Pet.Unit.WhileActive);
        foreach (var twin in copies)
        {
            Strike(twin, twin.Observer.Target);
            leader.Remove(twin);
        }
        Strike(Pet, target);
    }

    void Strike(PetDataContainer who, UnitBattleInterface? at)
    {
        if (at == null || !BattleManager.IsNight) return;
        Spread(who.UnitTransform.Position, new()
        {
            radius = radius, target = at.UnitTransform, castPoint = who.UnitTransform, OnTriggerAction = one => Hurt(one, Attack * attackPercent),
        });
    }
}
