namespace Lanternhold;

/// <summary>Shoots at whom it sees.</summary>
[PetAttack(60001, 60002, 60007, 60012)]
sealed class PetShot : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Shoot(target, _ => Hurt(target, Attack));
}

/// <summary>Three rockets, one after the other.</summary>
[PetAttack(60005)]
sealed class Rockets : PetSkillLogic
{
    const int count = 3;
    const float apart = .1f;

    protected override void OnExecute(UnitBattleInterface? target) => Each(count, apart, _ => Shoot(target, _ => Hurt(target, Attack)));
}

/// <summary>Who falls by his news makes others feel unwell.</summary>
[PetAttack(60015)]
sealed class BadNews(float radius, float attackPercent, float interval, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Shoot(target, _ =>
    {
        if (BattleManager.IsDie(target)) return;
        Hurt(target, Attack, AttackType.BasicAttack);
        if (!BattleManager.IsDie(target)) return;
        var poison = Poison(Attack * attackPercent, duration, interval);
        Spread(target.UnitTransform.Position, new() { radius = radius, OnTriggerAction = one => EffectInGameService.AddEffect(poison, one) }, "_explosion");
    });
}

/// <summary>Whatever it throws goes off where it lands.</summary>
[PetAttack(60016)]
sealed class BurstingShot(float speedProjectile, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Shoot(target, place =>
        Spread(place, new() { radius = radius, OnTriggerAction = one => Hurt(one, Attack) }, "_explosion"), speedProjectile, bursts: true);
}

/// <summary>A cloud that follows somebody and rains on all below it.</summary>
[PetAttack(60020)]
sealed class RainCloud(float duration, float speedProjectile, float attackPercent, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var damage = Attack * attackPercent;
        if (target != null && Spread(Pet.UnitTransform.Position, new() { radius = radius, existTime = duration, intervalOnOffCollider = 1, OnTriggerAction = one => Hurt(one, damage) }) is { } cloud)
            new MoveToTarget().Execute(cloud.Object, target.UnitTransform, speedProjectile, isRotate: false);
    }
}

/// <summary>At several at once, and some of them freeze.</summary>
[PetAttack(60024)]
sealed class Snowballs(int targetNumber, float damagePercent, float freezeRate, float freezeTime) : PetSkillLogic
{
    const float speed = 30;

    protected override void OnExecute(UnitBattleInterface? target)
    {
        var ice = Effect(EffectID.Freeze, freezeTime);
        foreach (var one in Pet.GetDetectTargetToAttackList(targetNumber)) Shoot(one, _ =>
        {
            if (Rng.Game.Chance(freezeRate)) EffectInGameService.AddEffect(ice, one);
            Hurt(one, Attack * damagePercent);
        }, speed);
    }
}
