namespace Lanternhold;

/// <summary>The dragon on a tower spits a fire ball at each of its targets. It takes turns by its own pace, and not by that of the archers.</summary>
public sealed class BuildingTowerSet1BasicAttack : BuildingTowerBasicAttack
{
    readonly HomingCurveMove flight = new();
    BuildingSetDelivery? config;

    [Field(Required = true)] public Template impactTemplate = null!;

    float interval => config![0];
    float scaleImpact => config![1];
    float speedProjectile => config![2];

    protected override float Cooldown => interval;

    public override void SetBattle()
    {
        config = BuildingSetInGameService.Of(unit!);
        base.SetBattle();
    }

    protected override void Shoot()
    {
        if (unit is not { CurrentHealth: > 0 }) return;
        foreach (var target in GetTargetList(TargetCount)) Spit(unit, target);
    }

    void Spit(BuildingDataContainer tower, UnitBattleInterface target)
    {
        var from = GetAttackPoint();
        if (PoolService.Spawn<AutoDisable>(bullet, from) is not { } ball) return;
        SoundManager.PlayTowerAttack("hatchling_spits");
        flight.SetData(ball.Object, from, target.UnitTransform, speedProjectile, () =>
        {
            PoolService.Despawn(ball);
            if (BattleManager.IsDie(target)) return;
            PoolService.Spawn<BattleComponent>(impactTemplate, target.UnitTransform.Position).StartLogic(tower.Unit, radius: scaleImpact);
            BattleManager.TakeDamageByBuilding(tower, tower.GetStat(RPGStatType.RangeDamage), target, DamageType.MeleeDamage);
        }, .3f);
    }
}
